import { View } from 'react-native';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import type { IconSource } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { type Tone, useTone } from '@/ui/look/tones';
import { Caption } from '@/ui/text/Caption';
import { Text } from '@/ui/text/Text';

type TokenCardProps = {
  icon: IconSource;
  tone: Tone;
  title: string;
  description: string;
  /** What it brings or costs. */
  tokens: string;
  status: string;
  /** Hers to take now: the card is outlined and its button filled. */
  isReady: boolean;
  action: Pick<ButtonProps, 'label' | 'disabled' | 'busy' | 'haptic' | 'onPress'>;
};

/** A gift to open or a reward to buy. */
export function TokenCard({ icon, tone, title, description, tokens, status, isReady, action }: TokenCardProps) {
  const { border } = useTone(tone);
  return (
    <Card className="gap-3 rounded-3xl" style={isReady && { borderColor: border }}>
      <View className="flex-row items-start gap-3">
        <IconTile icon={icon} tone={tone} size={44} />
        <View className="flex-1 gap-0.5">
          <Text className="text-[15px] font-bold leading-[22px]">{title}</Text>
          {description ? <Caption>{description}</Caption> : null}
        </View>
      </View>
      <View className="flex-row items-center gap-3">
        <View className="flex-1 flex-row flex-wrap items-center gap-x-2 gap-y-1">
          <Badge label={tokens} tone={tone} />
          <Caption className="font-medium">{status}</Caption>
        </View>
        <Button
          {...action}
          accessibilityLabel={`${action.label}: ${title}`}
          variant={isReady ? 'primary' : 'secondary'}
          size="sm"
          className="min-w-[84px]"
        />
      </View>
    </Card>
  );
}

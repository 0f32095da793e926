import { Ticket } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Caption } from '@/ui/text/Caption';
import { Text } from '@/ui/text/Text';
import { RuledRows, SectionCard } from '../parts/cards';
import { rewardTextInHindi } from '../rewardCatalog';
import type { RewardRedemption } from '../types';

type RedemptionsCardProps = {
  redemptions: RewardRedemption[];
  cancelling: RewardRedemption['id'][];
  onCancel: (id: RewardRedemption['id']) => void;
};

export function RedemptionsCard({ redemptions, cancelling, onCancel }: RedemptionsCardProps) {
  const { pick } = useLanguage();
  const cancel = pick('Cancel', 'रद्द करें');
  const titlesOf = (items: RewardRedemption['items'] = []) =>
    items
      .map(({ title, quantity }) => pick(title, rewardTextInHindi(title)) + (quantity > 1 ? ` ×${quantity}` : ''))
      .join(', ');
  return (
    <SectionCard icon={Ticket} title={pick('Redemption History', 'रिडेम्पशन इतिहास')}>
      <RuledRows>
        {redemptions.map(({ id, status, items, total_tokens, fulfillment_payload }) => {
          const code = fulfillment_payload?.voucher_code;
          const isPending = status === 'pending';
          return (
            <View key={id} className="gap-1">
              <View className="flex-row items-start gap-3">
                <Text className="flex-1 text-sm font-semibold">{titlesOf(items)}</Text>
                <Badge
                  uppercase
                  size="sm"
                  label={status}
                  variant={isPending ? 'outline' : 'solid'}
                  tone={isPending || status === 'fulfilled' ? 'accent' : 'destructive'}
                />
              </View>
              <View className="flex-row items-center gap-3">
                <Caption selectable className="flex-1">
                  {`-${total_tokens} ${pick('tokens', 'टोकन')}${code ? ` · Code: ${code}` : ''}`}
                </Caption>
                {isPending && (
                  <Button
                    label={cancel}
                    accessibilityLabel={`${cancel}: ${titlesOf(items)}`}
                    variant="outline"
                    size="sm"
                    busy={cancelling.includes(id)}
                    onPress={() => onCancel(id)}
                  />
                )}
              </View>
            </View>
          );
        })}
      </RuledRows>
    </SectionCard>
  );
}

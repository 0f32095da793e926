import { Cloud, Droplets, ExternalLink, Tag, UserCheck, Users } from 'lucide-react-native';
import { View } from 'react-native';
import { isOwnKey } from '@/base/guards';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { FilledHeart } from '@/ui/display/FilledHeart';
import type { IconComponent } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { cn } from '@/ui/look/cn';
import { type Tone, useTone } from '@/ui/look/tones';
import { Text } from '@/ui/text/Text';
import type { InboxNotification } from '../serverMessages';
import { formatRelativeDate, timeOf } from './inboxEntries';

type Look = { icon: IconComponent; tone: Tone; hi?: string };

const LOOKS = {
  partner_invite: { icon: Users, tone: 'purple', hi: 'पार्टनर निमंत्रण' },
  partner_connected: { icon: UserCheck, tone: 'success', hi: 'पार्टनर जुड़े' },
  reminder: { icon: Droplets, tone: 'info', hi: 'रिमाइंडर' },
  update: { icon: Cloud, tone: 'success', hi: 'अपडेट' },
  promotion: { icon: Tag, tone: 'warning', hi: 'ऑफ़र' },
} satisfies Record<string, Look>;

const PLAIN_LOOK: Look = { icon: FilledHeart, tone: 'accent' };

type InboxCardProps = {
  entry: InboxNotification;
  isUnread: boolean;
  now: number;
  onRead: () => void;
  onAction: () => void;
};

export function InboxCard({ entry, isUnread, now, onRead, onAction }: InboxCardProps) {
  const { isHi, pick } = useLanguage();
  const { colors } = useTheme();
  const accent = useTone();
  const { icon, tone, hi }: Look = isOwnKey(LOOKS, entry.type) ? LOOKS[entry.type] : PLAIN_LOOK;
  const type = (entry.type || 'Alert').replace(/_/g, ' ');
  const age = formatRelativeDate(timeOf(entry), now, isHi);

  return (
    <Card className="gap-0 rounded-3xl p-0" style={isUnread && { borderColor: accent.strong }}>
      <Touchable className="gap-3 p-4" onPress={onRead}>
        <View className="flex-row items-center gap-3">
          <IconTile icon={icon} tone={tone} size={38} />
          <View className="flex-1">
            <Text className="text-[11px] font-bold uppercase leading-4 tracking-wider text-muted-foreground">
              {pick(type, hi ?? type)}
            </Text>
            {age ? <Text className="text-xs leading-[18px] text-muted-foreground">{age}</Text> : null}
          </View>
          {isUnread && <Badge label={pick('New', 'नया')} variant="solid" />}
        </View>
        <View className="gap-1">
          {entry.title ? (
            <Text className={cn('text-[15px] leading-[22px]', isUnread ? 'font-bold' : 'font-semibold')}>
              {entry.title}
            </Text>
          ) : null}
          {entry.message ? (
            <Text className="text-sm leading-[21px]" style={{ color: colors.textSecondary }}>
              {entry.message}
            </Text>
          ) : null}
        </View>
      </Touchable>
      {entry.action_url ? (
        <View className="flex-row px-4 pb-4">
          <Button
            label={entry.action_text || pick('Open', 'देखें')}
            variant="soft"
            size="sm"
            trailingIcon={ExternalLink}
            className="shrink"
            onPress={onAction}
          />
        </View>
      ) : null}
    </Card>
  );
}

import { History } from 'lucide-react-native';
import { View } from 'react-native';
import { localDateOf } from '@/base/dates';
import { isOwnKey } from '@/base/guards';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Badge } from '@/ui/display/Badge';
import { useTone } from '@/ui/look/tones';
import { Caption } from '@/ui/text/Caption';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { RuledRows, SectionCard } from '../parts/cards';
import type { ReferralHistoryItem } from '../types';

const LOOKS = {
  default: { variant: 'solid', tone: 'accent' },
  secondary: { variant: 'soft', tone: 'neutral' },
  outline: { variant: 'outline', tone: 'neutral' },
  destructive: { variant: 'solid', tone: 'destructive' },
} as const;

type StatusLabel = Bilingual & { look: keyof typeof LOOKS };

export const REFERRAL_STATUS_LABELS = {
  rewarded: { en: 'Credited', hi: 'क्रेडिट हुआ', look: 'default' },
  partially_rewarded: { en: 'Credited', hi: 'क्रेडिट हुआ', look: 'default' },
  qualified: { en: 'Qualified', hi: 'योग्य', look: 'default' },
  pending_hold: { en: 'Checking', hi: 'जांच जारी', look: 'outline' },
  held_budget: { en: 'Queued', hi: 'प्रतीक्षा में', look: 'outline' },
  verified: { en: 'Verified', hi: 'सत्यापित', look: 'secondary' },
  attributed: { en: 'Joined', hi: 'जुड़ा', look: 'secondary' },
  rejected: { en: 'Ineligible', hi: 'अपात्र', look: 'destructive' },
  reversed: { en: 'Reversed', hi: 'वापस लिया', look: 'destructive' },
} satisfies Record<string, StatusLabel>;

const labelOf = (status: string): StatusLabel =>
  isOwnKey(REFERRAL_STATUS_LABELS, status)
    ? REFERRAL_STATUS_LABELS[status]
    : { en: status, hi: status, look: 'outline' };

export function HistoryCard({ history }: { history: ReferralHistoryItem[] }) {
  const { pick, language } = useLanguage();
  const credit = useTone('success');
  return (
    <SectionCard icon={History} title={pick('Referral History', 'रेफरल इतिहास')}>
      <RuledRows>
        {history.map(({ id, status, referred_label, granted_tokens, created_at }) => {
          const label = labelOf(status);
          return (
            <View key={id} accessible className="flex-row items-center gap-2.5">
              <View className="flex-1">
                <Text className="text-sm font-semibold">{referred_label}</Text>
                {created_at ? <Caption>{localDateOf(created_at)}</Caption> : null}
              </View>
              {granted_tokens > 0 && (
                <Label className="font-extrabold" style={{ color: credit.text }}>{`+${granted_tokens}`}</Label>
              )}
              <Badge uppercase size="sm" className="max-w-[45%]" label={label[language]} {...LOOKS[label.look]} />
            </View>
          );
        })}
      </RuledRows>
    </SectionCard>
  );
}

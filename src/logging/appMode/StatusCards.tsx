import { Baby, CalendarDays, Minus, Plus, Sparkles } from 'lucide-react-native';
import { View } from 'react-native';
import { type DateKey, formatDate, isDateKey } from '@/base/dates';
import { dayCount } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { progressOn } from '@/partner/pregnancyProgress';
import type { AppMode } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { PanelCard } from '@/ui/display/PanelCard';
import { RowLabel } from '@/ui/display/RowLabel';
import { useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import { shiftedDueDate } from './dueDate';

const SHIFTS = [
  { weeks: -1, icon: Minus, en: '1 wk earlier', hi: '1 सप्ताह पहले' },
  { weeks: 1, icon: Plus, en: '1 wk later', hi: '1 सप्ताह बाद' },
];

export function ModeCard({ mode }: { mode: AppMode }) {
  const { t, pick } = useLanguage();
  return (
    <PanelCard className="flex-row">
      <RowLabel
        icon={Sparkles}
        title={t(`appMode.${mode}Title`)}
        subtitle={pick('Switch tracking mode anytime.', 'अपना अनुभव मोड कभी भी बदलें।')}
      />
    </PanelCard>
  );
}

type PregnancyCardProps = {
  /** Empty until she has told of one. */
  dueDate: string;
  today: DateKey;
  onEdit: () => void;
  onShift: (weeks: number) => void;
};

export function PregnancyCard({ dueDate, today, onEdit, onShift }: PregnancyCardProps) {
  const { t, language, pick } = useLanguage();
  const { colors } = useTheme();
  const purple = useTone('purple');
  const isDated = isDateKey(dueDate);
  const progress = isDated ? progressOn(today, dueDate) : undefined;
  const weekLine =
    progress &&
    pick(
      `Week ${progress.week} · ${dayCount(progress.daysLeft)} left`,
      `सप्ताह ${progress.week} • ${progress.daysLeft} दिन शेष`,
    );

  return (
    <PanelCard className="gap-4" style={{ borderColor: purple.strong }}>
      <View className="flex-row items-center gap-2">
        <RowLabel icon={Baby} tone="purple" title={t('appMode.motherTitle')} subtitle={weekLine} />
        <Badge label={pick('Active', 'सक्रिय')} tone="purple" />
      </View>
      <View className="gap-3 rounded-2xl p-3" style={{ backgroundColor: purple.soft }}>
        <View className="flex-row items-center gap-2 pl-1">
          <View accessible accessibilityLiveRegion="polite" className="flex-1">
            <Label className="text-xs font-semibold leading-[18px]" style={{ color: colors.textSecondary }}>
              {pick('Due Date', 'प्रसव तिथि')}
            </Label>
            <Label className="text-xl font-extrabold">
              {isDated ? formatDate(dueDate, 'dd MMM yyyy') : dueDate || pick('Set date', 'सेट करें')}
            </Label>
          </View>
          <Button label={pick('Edit', 'बदलें')} icon={CalendarDays} tone="purple" size="sm" onPress={onEdit} />
        </View>
        {dueDate ? (
          <View className="flex-row gap-2">
            {SHIFTS.map((shift) => (
              <Button
                key={shift.weeks}
                label={pick('1 wk', '1 सप्ताह')}
                accessibilityLabel={shift[language]}
                icon={shift.icon}
                variant="outline"
                tone="purple"
                className="flex-1 px-2"
                style={{ backgroundColor: colors.card }}
                disabled={shiftedDueDate(dueDate, shift.weeks, today) === dueDate}
                onPress={() => onShift(shift.weeks)}
              />
            ))}
          </View>
        ) : null}
      </View>
    </PanelCard>
  );
}

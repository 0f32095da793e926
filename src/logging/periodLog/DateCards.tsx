import { CalendarDays } from 'lucide-react-native';
import { View } from 'react-native';
import { addDays, type DateKey, formatDate, isDateKey } from '@/base/dates';
import { useLogPalette } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Touchable } from '@/ui/controls/Touchable';
import { useToday } from '@/ui/lifecycle/useToday';
import { Label } from '@/ui/text/Label';
import type { DateTarget, Entry } from './entry';
import { DATE_TITLES } from './labels';

const QUICK_CHIP = { size: 'sm', variant: 'soft', className: 'min-w-12 px-2.5' } as const;

type DatesProps = {
  entry: Entry;
  onSet: (target: DateTarget, date: DateKey) => void;
  onPick: (target: DateTarget) => void;
};

export function PeriodDates({ entry, onSet, onPick }: DatesProps) {
  const { language, pick } = useLanguage();
  const { period, pms } = useLogPalette();
  const today = useToday();
  const { start, end } = DATE_TITLES;

  return (
    <View className="gap-2">
      <View className="flex-row gap-2">
        <DateCard label={start[language]} date={entry.start} color={period.stroke} onPress={() => onPick('start')} />
        <DateCard label={end[language]} date={entry.end} color={pms.stroke} onPress={() => onPick('end')} />
      </View>
      {/* In the middle of a period "Today" would read as the day that she logs, and move the period's start. */}
      {!entry.opened && (
        <View className="flex-row flex-wrap gap-1.5">
          <RecentDayChips selection={entry.start} onSelect={(date) => onSet('start', date)} />
        </View>
      )}
      {/* A row of their own: "Clear End" must not push down what she is about to tap. */}
      <View className="flex-row flex-wrap gap-1.5">
        <Chip
          {...QUICK_CHIP}
          label={pick('Ended Today', 'आज समाप्त')}
          tone={pms.stroke}
          selected={entry.end === today}
          onPress={() => onSet('end', today)}
        />
        {entry.end ? (
          <Chip {...QUICK_CHIP} label={pick('Clear End', 'समाप्ति हटाएं')} onPress={() => onSet('end', '')} />
        ) : null}
      </View>
    </View>
  );
}

export function DayDate({ entry, onSet, onPick }: DatesProps) {
  const { language, pick } = useLanguage();
  const { colors } = useTheme();
  const today = useToday();
  return (
    <View className="flex-row items-center gap-2">
      <DateCard
        label={pick('Date', 'तिथि')}
        accessibilityLabel={DATE_TITLES.day[language]}
        date={entry.start}
        color={colors.primary}
        onPress={() => onPick('day')}
      />
      <Chip
        variant="soft"
        label={pick('Today', 'आज')}
        selected={entry.start === today}
        onPress={() => onSet('day', today)}
      />
    </View>
  );
}

/** "Today" and "Yesterday", for a row of chips. */
export function RecentDayChips({ selection, onSelect }: { selection: DateKey; onSelect: (date: DateKey) => void }) {
  const { pick } = useLanguage();
  const { period } = useLogPalette();
  const today = useToday();
  return [
    { date: today, label: pick('Today', 'आज') },
    { date: addDays(today, -1), label: pick('Yesterday', 'कल') },
  ].map(({ date, label }) => (
    <Chip
      key={label}
      {...QUICK_CHIP}
      label={label}
      tone={period.stroke}
      selected={selection === date}
      onPress={() => onSelect(date)}
    />
  ));
}

type DateCardProps = { label: string; accessibilityLabel?: string; date: DateKey; color: string; onPress: () => void };

function DateCard({ label, accessibilityLabel, date, color, onPress }: DateCardProps) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const written = isDateKey(date) ? formatDate(date, 'dd MMM yyyy') : date;
  return (
    <Touchable
      accessibilityLabel={accessibilityLabel}
      haptic="light"
      className="flex-1 rounded-2xl border px-3 py-2"
      style={{ backgroundColor: colors.cardSecondary, borderColor: colors.border }}
      onPress={onPress}
    >
      <View className="flex-row items-center gap-1.5">
        <CalendarDays size={14} color={color} />
        <Label className="shrink text-xs font-semibold leading-[18px]" style={{ color: colors.textSecondary }}>
          {label}
        </Label>
      </View>
      <Label
        className="text-[15px] font-bold leading-[22px]"
        style={{ color: written ? colors.textPrimary : colors.textMuted }}
      >
        {written || pick('Ongoing', 'जारी है')}
      </Label>
    </Touchable>
  );
}

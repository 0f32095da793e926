import type { DateKey } from '@/base/dates';
import { useLogPalette } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import { statusOf } from '@/prediction/trackedCycle';
import { MonthPanel } from '@/ui/calendar/MonthPanel';
import { useToday } from '@/ui/lifecycle/useToday';
import { CalendarDay } from './CalendarDay';
import type { CalendarData } from './calendarData';

const LEGEND = [
  { key: 'calendar.period', phase: 'period', isHollow: false },
  { key: 'calendar.predicted', phase: 'period', isHollow: true },
  { key: 'calendar.fertile', phase: 'ovulation', isHollow: false },
  { key: 'calendar.ovulation', phase: 'ovulation', isHollow: true },
  { key: 'calendar.pms', phase: 'pms', isHollow: false },
] as const;

type MonthCardProps = {
  data: CalendarData;
  selectedDay: DateKey;
  onSelectDay: (day: DateKey) => void;
  onOpenDay: (day: DateKey) => void;
};

export function MonthCard({ data, selectedDay, onSelectDay, onOpenDay }: MonthCardProps) {
  const { t, pick } = useLanguage();
  const palette = useLogPalette();
  const today = useToday();
  return (
    <MonthPanel
      firstDay={selectedDay}
      arrowLabels={{ previous: pick('Previous Month', 'पिछला महीना'), next: pick('Next Month', 'अगला महीना') }}
      legend={LEGEND.map(({ key, phase, isHollow }) => ({ label: t(key), color: palette[phase].stroke, isHollow }))}
      renderDay={(day, press) => (
        <CalendarDay
          day={day}
          status={statusOf(day.date, data) ?? 'normal'}
          isSelected={day.key === selectedDay}
          isToday={day.key === today}
          hasRecord={day.key in data.days}
          onPress={press}
        />
      )}
      onPressDay={onOpenDay}
      onToday={onSelectDay}
    />
  );
}

/*
 * Fills the month panel with the cycle: each day gets its status, its record mark and whether it
 * is chosen or today, and the legend explains the colours. A press on a day goes to `onOpenDay`,
 * while the way back to today only selects, so no sheet opens there.
 */
import type { DateKey } from '@/base/dates';
import { useLogPalette } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import { isCyclePaused } from '@/prediction/cyclePause';
import { statusOf } from '@/prediction/trackedCycle';
import { MonthPanel } from '@/ui/calendar/MonthPanel';
import { useToday } from '@/ui/lifecycle/useToday';
import { CalendarDay } from './CalendarDay';
import type { CalendarData } from './calendarData';

/**
 * Two entries can share a colour and differ only in being hollow. This has to agree with the dots
 * in `dayLook`, where predicted and ovulation days are the hollow ones.
 */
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
  const { profile, prediction } = data;
  // Without a prediction this is undefined, which counts as not paused and keeps the full legend.
  const isPaused = prediction && isCyclePaused({ profile, prediction });
  // In a pause only the entry for logged periods is left of the five, as the others explain
  // forecasts.
  const legend = LEGEND.filter(({ key }) => !isPaused || key === 'calendar.period');
  return (
    <MonthPanel
      chosenDay={selectedDay}
      arrowLabels={{ previous: pick('Previous Month', 'पिछला महीना'), next: pick('Next Month', 'अगला महीना') }}
      legend={legend.map(({ key, phase, isHollow }) => ({ label: t(key), color: palette[phase].stroke, isHollow }))}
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

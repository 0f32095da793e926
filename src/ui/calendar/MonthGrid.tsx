import type { ReactNode } from 'react';
import { View } from 'react-native';
import { addDays, type DateKey, type Day, daysInMonth, SHORT_WEEKDAY_NAMES, startOfDay, toDateKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { cn } from '../look/cn';
import { Label } from '../text/Label';

export type GridDay = {
  key: DateKey;
  /** Local midnight. */
  date: Date;
  /** False for the days of the months before and after that fill the first and last week. */
  inMonth: boolean;
};

/** The four to six weeks, Sunday first, that hold a month. */
export function weeksOfMonth(month: Day): GridDay[][] {
  const day = startOfDay(month);
  const first = addDays(day, 1 - day.getDate());
  const lead = first.getDay();
  const weekCount = Math.ceil((lead + daysInMonth(first.getFullYear(), first.getMonth())) / 7);
  return Array.from({ length: weekCount }, (_, week) =>
    Array.from({ length: 7 }, (_, weekday) => {
      const date = addDays(first, week * 7 + weekday - lead);
      return { key: toDateKey(date), date, inMonth: date.getMonth() === first.getMonth() };
    }),
  );
}

type MonthGridProps = {
  /** Any day of the month to show. */
  month: Day;
  /** Draws one day, as wide as its column; null leaves the place empty. */
  renderDay: (day: GridDay) => ReactNode;
  /** Seven heads, Sunday first; "Sun" to "Sat" in the user's language when absent. */
  weekdays?: readonly string[];
  /** The space between days, across and down. */
  gap?: number;
  className?: string;
  weekdayRowClassName?: string;
};

export function MonthGrid({ month, renderDay, weekdays, gap = 4, className, weekdayRowClassName }: MonthGridProps) {
  const { language } = useLanguage();
  return (
    <View className={className} style={{ gap }}>
      <View aria-hidden className={cn('flex-row pb-1', weekdayRowClassName)} style={{ gap }}>
        {(weekdays ?? SHORT_WEEKDAY_NAMES[language]).map((name, weekday) => (
          <Label
            key={SHORT_WEEKDAY_NAMES.en[weekday]}
            numberOfLines={1}
            className="flex-1 text-center text-xs font-semibold leading-5 text-muted-foreground"
          >
            {name}
          </Label>
        ))}
      </View>
      {weeksOfMonth(month).map((week, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: by place, so that a new month redraws the cells instead of building them anew
        <View key={row} className="flex-row" style={{ gap }}>
          {week.map((day) => (
            <View key={day.date.getDay()} className="flex-1">
              {renderDay(day)}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

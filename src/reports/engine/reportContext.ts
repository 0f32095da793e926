/*
 * Decides which days a report covers and gathers the records inside them. A complete custom range
 * wins; otherwise the window ends on the target day and starts at a recorded date or a fixed
 * number of days earlier. The full records travel along beside the filtered ones. Date keys are
 * compared as strings throughout, which needs a format whose text order is its date order.
 */
import { addDays, type DateKey, toDateKey } from '@/base/dates';
import { lastDayOf } from '@/storage/periodCoverage';
import type { DailyLogs, PeriodLog, UserProfile } from '@/storage/types';
import type { DateRange, ReportContext, ReportTimeframe } from '../types';
import { periodsOldestFirst } from './chronology';

export const DEFAULT_TIMEFRAME: ReportTimeframe = '6m';

/** `days` is how far back the window reaches where the records or the caller give no start. */
const TIMEFRAMES: Record<ReportTimeframe, { days: number; label: string; labelHi: string }> = {
  current_cycle: { days: 28, label: 'Current Cycle', labelHi: 'वर्तमान चक्र' },
  '3m': { days: 90, label: 'Last 3 Months', labelHi: 'पिछले 3 माह' },
  '6m': { days: 180, label: 'Last 6 Months', labelHi: 'पिछले 6 माह' },
  '1y': { days: 365, label: 'Last 1 Year', labelHi: 'पिछला 1 वर्ष' },
  all_time: { days: 180, label: 'All Time History', labelHi: 'पूरा इतिहास' },
  custom: { days: 90, label: 'Custom Range', labelHi: 'कस्टम अवधि' },
};

function recordedStart(timeframe: ReportTimeframe, periods: PeriodLog[], days: DailyLogs): DateKey | undefined {
  // The list is oldest first, so the last entry is the latest period and its start opens the
  // current cycle.
  if (timeframe === 'current_cycle') return periods.at(-1)?.startDate;
  if (timeframe !== 'all_time') return undefined;
  // Sorting puts undefined last, so without periods the earliest logged day wins. With no records
  // at all the result is undefined and the 180 days apply.
  return [periods[0]?.startDate, ...Object.keys(days)].sort()[0];
}

function windowEndingOn(endDate: DateKey, timeframe: ReportTimeframe, start: DateKey | undefined) {
  const { days, ...names } = TIMEFRAMES[timeframe];
  return { startDate: start ?? addDays(endDate, -days), endDate, ...names };
}

function customWindow({ startDate, endDate }: Partial<DateRange> = {}) {
  // A range with only one date counts as none, and the caller falls back to the 90 days before the
  // target day.
  if (!startDate || !endDate) return null;
  return { startDate, endDate, label: `${startDate} to ${endDate}`, labelHi: `${startDate} से ${endDate}` };
}

/** Turns a timeframe into a window of days and picks the records that fall into it. */
export function buildReportContext(
  user: UserProfile | null,
  periodLogs: readonly PeriodLog[],
  dailyLogs: DailyLogs,
  timeframe = DEFAULT_TIMEFRAME,
  customDateRange?: Partial<DateRange>,
  targetDate = new Date(),
): ReportContext {
  const allPeriodLogs = periodsOldestFirst(periodLogs);
  const range =
    (timeframe === 'custom' && customWindow(customDateRange)) ||
    windowEndingOn(toDateKey(targetDate), timeframe, recordedStart(timeframe, allPeriodLogs, dailyLogs));
  // Both ends are inclusive. A period from 28 May to 2 June belongs to a window that starts on 1
  // June, since a single shared day is enough.
  const overlaps = (first: DateKey, last: DateKey) => first <= range.endDate && last >= range.startDate;
  // When nothing would be dropped, the filtered logs are the very same object as the full ones, so
  // neither may be changed in place.
  const isEveryDayInside = Object.keys(dailyLogs).every((day) => overlaps(day, day));

  return {
    user,
    timeframe,
    ...range,
    filteredPeriodLogs: allPeriodLogs.filter((log) => overlaps(log.startDate, lastDayOf(log))),
    allPeriodLogs,
    filteredDailyLogs: isEveryDayInside
      ? dailyLogs
      : Object.fromEntries(Object.entries(dailyLogs).filter(([day]) => overlaps(day, day))),
    allDailyLogs: dailyLogs,
    targetDate,
  };
}

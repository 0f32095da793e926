import { type DateKey, daysBetween } from '@/base/dates';
import { isCycle } from '@/prediction/history';
import { MAX_PERIOD_DAYS } from '@/storage/periodDates';
import { isBleeding } from '@/storage/pregnancy';
import type { DailyLog, DailyLogs, PeriodLog } from '@/storage/types';

/** A number of days, filed under the start of the period that it belongs to. */
export type Span = { startDate: DateKey; days: number };

export function compareDays(a: DateKey, b: DateKey): number {
  // A record that can't be placed in time would bend every figure without a sign of it.
  if (typeof a !== 'string' || typeof b !== 'string') throw new Error('A stored record has no date.');
  return Number(a > b) - Number(a < b);
}

export const periodsOldestFirst = (logs: readonly PeriodLog[]): PeriodLog[] =>
  [...logs].sort((a, b) => compareDays(a.startDate, b.startDate));

export const daysOldestFirst = (days: DailyLogs): DailyLog[] =>
  Object.values(days).sort((a, b) => compareDays(a.date, b.date));

/** Null where what lies between the two is no cycle. */
export function cycleGap(earlier: PeriodLog | undefined, later: PeriodLog): number | null {
  const days = earlier ? daysBetween(earlier.startDate, later.startDate) : 0;
  return earlier && isCycle(earlier, later, days) ? days : null;
}

/** Both ends counted; 0 for a period without a readable end. */
export const durationOf = ({ startDate, endDate }: PeriodLog): number =>
  (endDate && daysBetween(startDate, endDate) + 1) || 0;

/** The cycles between periods that are given oldest first, each under the period that ended it. */
export function validGaps(periods: PeriodLog[]): Span[] {
  return periods.flatMap((period, index) => {
    const days = cycleGap(periods[index - 1], period);
    return days === null ? [] : { startDate: period.startDate, days };
  });
}

export function validDurations(periods: PeriodLog[]): Span[] {
  return periods
    .filter((period) => !isBleeding(period))
    .map((period) => ({ startDate: period.startDate, days: durationOf(period) }))
    .filter(({ days }) => days >= 1 && days <= MAX_PERIOD_DAYS);
}

export const daysOf = (spans: Span[]): number[] => spans.map(({ days }) => days);

import { addDays, type DateKey } from '@/base/dates';
import type { PeriodLog } from './types';

type PeriodDays = Pick<PeriodLog, 'startDate' | 'endDate'>;

/** A period without an end covers its first day only. */
export function lastDayOf(period: PeriodDays): string {
  return period.endDate || period.startDate;
}

/** A period without an end is taken to last as long as hers usually do. */
export const lastDayWith = ({ startDate, endDate }: PeriodDays, usualDays: number): DateKey =>
  endDate || addDays(startDate, usualDays - 1);

export function coversDate(period: PeriodDays, date: string): boolean {
  return period.startDate <= date && date <= lastDayOf(period);
}

export const findPeriodStarting = (periods: readonly PeriodLog[], date: string): PeriodLog | undefined =>
  periods.find((period) => period?.startDate === date);

/** The first period of the list that covers the date. */
export function findPeriodCovering<T extends PeriodDays>(periods: readonly T[], date: string) {
  return periods.find((period) => coversDate(period, date));
}

/** Of periods oldest first, the latest that has begun by the date, if it lasts until then. */
export function findPeriodLasting<T extends PeriodDays>(periods: readonly T[], date: DateKey, usualDays: number) {
  const latest = periods.filter(({ startDate }) => startDate <= date).at(-1);
  return latest && date <= lastDayWith(latest, usualDays) ? latest : undefined;
}

import type { PeriodLog } from './types';

type PeriodDays = Pick<PeriodLog, 'startDate' | 'endDate'>;

/** A period without an end covers its first day only. */
export function lastDayOf(period: PeriodDays): string {
  return period.endDate || period.startDate;
}

export function coversDate(period: PeriodDays, date: string): boolean {
  return period.startDate <= date && date <= lastDayOf(period);
}

export const findPeriodStarting = (periods: readonly PeriodLog[], date: string): PeriodLog | undefined =>
  periods.find((period) => period?.startDate === date);

/** The first period of the list that covers the date. */
export function findPeriodCovering<T extends PeriodDays>(periods: readonly T[], date: string) {
  return periods.find((period) => coversDate(period, date));
}

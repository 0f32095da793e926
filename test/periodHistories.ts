import { addDays, type DateKey } from '@/base/dates';
import type { PeriodLog } from '@/storage/types';

/** Periods whose starts lie `gaps` days apart, each lasting `days`; 0 days leaves them without an end. */
export function periodsWithGaps(gaps: number[], days = 5, firstStart: DateKey = '2024-01-03'): PeriodLog[] {
  let startDate = firstStart;
  return [0, ...gaps].map((gap, index) => {
    startDate = addDays(startDate, gap);
    return { id: String(index), startDate, endDate: days > 0 ? addDays(startDate, days - 1) : undefined };
  });
}

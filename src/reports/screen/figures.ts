import type { PeriodLog } from '@/storage/types';
import type { CycleReport, PeriodHistoryEntry } from '../types';

export const NO_FIGURE = '—';

/** "2/10" where the timeframe leaves periods out, else "10". */
export function periodCountText({ reportingPeriod, periodHistory, cycleMetrics }: CycleReport): string {
  const total = cycleMetrics.allTimePeriodsCount;
  const isPartial = reportingPeriod.timeframe !== 'all_time' && periodHistory.length !== total;
  return isPartial ? `${periodHistory.length}/${total}` : String(total);
}

/** The period behind a row. An ongoing row holds a word where the end date would be. */
export function periodOf({ id, startDate, endDate, isOngoing, flow, notes }: PeriodHistoryEntry): PeriodLog {
  return { id, startDate, ...(!isOngoing && { endDate }), flow, notes };
}

/*
 * Lists the recorded periods as display rows, filling in a wording or default where a log has no
 * end or flow.
 */
import type { PeriodLog } from '@/storage/types';
import type { PeriodHistoryEntry } from '../types';
import { compareDays, cycleGap, durationOf } from './chronology';

/** The periods newest first, each with the cycle that led up to it. */
export function buildPeriodHistory(logs: readonly PeriodLog[], isHi: boolean): PeriodHistoryEntry[] {
  // Sorts a copy, so the caller's array keeps its order.
  const periods = [...logs].sort((a, b) => compareDays(b.startDate, a.startDate));
  // With the newest first, index + 1 is the preceding period; the oldest row has none.
  return periods.map((period, index) => ({
    id: period.id,
    startDate: period.startDate,
    endDate: period.endDate || (isHi ? 'चालू' : 'Ongoing'),
    durationDays: Math.max(1, durationOf(period)),
    cycleGapDays: cycleGap(periods[index + 1], period),
    flow: period.flow || 'medium',
    notes: period.notes,
    isOngoing: !period.endDate,
  }));
}

// What the screen, the PDF and the CSV may state of a report. Its metrics hold stand-ins where nothing was measured.

import { daysBetween } from '@/base/dates';
import { MAX_PERIOD_DAYS } from '@/storage/periodDates';
import type { PeriodLog } from '@/storage/types';
import type { CycleReport, PeriodHistoryEntry } from './types';

/** The cycle's figures; null where her records hold none. A spread takes two cycles, a duration an ended period. */
export function measuredFigures({ cycleMetrics, dataQuality }: Pick<CycleReport, 'cycleMetrics' | 'dataQuality'>) {
  const afterCycles = <T>(needed: number, figure: T) => (cycleMetrics.totalCyclesAnalyzed >= needed ? figure : null);
  // A period without an end counts as one day there.
  const isNoneEnded = dataQuality.totalPeriodDaysLogged === dataQuality.incompleteCyclesCount;
  return {
    average: afterCycles(1, cycleMetrics.averageCycleLength),
    median: afterCycles(1, cycleMetrics.medianCycleLength),
    recent: afterCycles(1, cycleMetrics.recentCycleAverage),
    historical: afterCycles(1, cycleMetrics.historicalCycleAverage),
    spread: afterCycles(2, cycleMetrics.cycleVariabilityStdDev),
    regularity: afterCycles(2, cycleMetrics.regularity),
    duration: isNoneEnded ? null : cycleMetrics.averagePeriodDuration,
  };
}

export type HistoryRow = {
  entry: PeriodHistoryEntry;
  /** Null for a period that she never ended, and that can't be running any more. */
  end: string | null;
  days: number | null;
  /** Since the period before, also where that was no cycle. */
  gap: number | 'pregnancy' | null;
  isBleeding: boolean;
  /** Null where she never chose one. */
  flow: string | null;
};

export function historyRows(report: CycleReport): HistoryRow[] {
  const { periodHistory, breaks, bleedings, unknownFlows, reportingPeriod } = report;
  return periodHistory.map((entry, index) => {
    const { startDate, endDate, isOngoing, durationDays, cycleGapDays } = entry;
    const isOver = isOngoing && (index > 0 || daysBetween(startDate, reportingPeriod.endDate) >= MAX_PERIOD_DAYS);
    const before = breaks?.find(({ until }) => until === startDate);
    const isBleeding = Boolean(bleedings?.includes(startDate));
    return {
      entry,
      end: isOver ? null : endDate,
      days: isOngoing ? null : durationDays,
      gap: isBleeding || before?.isPregnancy ? 'pregnancy' : (before?.days ?? cycleGapDays),
      isBleeding,
      flow: unknownFlows?.includes(startDate) ? null : entry.flow,
    };
  });
}

/** "2/10" where the timeframe leaves periods out, else "10". */
export function periodCountText({ reportingPeriod, cycleMetrics }: CycleReport): string {
  const { totalPeriodsCount: count, allTimePeriodsCount: total } = cycleMetrics;
  const isPartial = reportingPeriod.timeframe !== 'all_time' && count !== total;
  return isPartial ? `${count}/${total}` : String(total);
}

/** The period behind a row. An ongoing row holds a word where the end date would be. */
export function periodOf({ id, startDate, endDate, isOngoing, flow, notes }: PeriodHistoryEntry): PeriodLog {
  return { id, startDate, ...(!isOngoing && { endDate }), flow, notes };
}

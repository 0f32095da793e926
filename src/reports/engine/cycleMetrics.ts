import { ascending, mean } from '@/base/numbers';
import { roundHalfUp, roundToTenth } from '@/base/rounding';
import { deviationAround, regularityOf } from '@/prediction/statistics';
import { DEFAULT_CYCLE_DAYS, DEFAULT_PERIOD_DAYS } from '@/storage/defaultLengths';
import type { PeriodLog } from '@/storage/types';
import type { CycleMetrics } from '../types';
import { daysOf, periodsOldestFirst, validDurations, validGaps } from './chronology';

export const RECENT_CYCLES = 3;

/** One log for each start date, the later one of the list, oldest first. */
export function normalizePeriodLogs(logs: readonly PeriodLog[]): PeriodLog[] {
  if (!Array.isArray(logs)) return [];
  const byStart = new Map<string, PeriodLog>(logs.filter((log) => log?.startDate).map((log) => [log.startDate, log]));
  return periodsOldestFirst([...byStart.values()]);
}

export const calculateMean = (values?: number[]): number => (values?.length ? roundToTenth(mean(values)) : 0);

export function calculateMedian(values?: number[]): number {
  const sorted = ascending(values ?? []);
  const half = Math.floor(sorted.length / 2);
  return sorted.length % 2 === 1 ? (sorted[half] ?? 0) : calculateMean(sorted.slice(half - 1, half + 1));
}

export function calculateStdDev(values: number[], centre = calculateMean(values)): number {
  return values.length < 2 ? 0 : roundToTenth(deviationAround(centre, values));
}

/** In whole days, rounded from the figure with one decimal; the baseline stands in for no values. */
function summarize(values: number[], baseline: number) {
  if (values.length === 0) return { average: baseline, median: baseline, min: baseline, max: baseline };
  return {
    average: roundHalfUp(calculateMean(values)),
    median: roundHalfUp(calculateMedian(values)),
    min: Math.min(...values),
    max: Math.max(...values),
  };
}

export function calculateCycleMetrics(
  logs: readonly PeriodLog[],
  baselineCycle = DEFAULT_CYCLE_DAYS,
  baselinePeriod = DEFAULT_PERIOD_DAYS,
): CycleMetrics {
  const periods = normalizePeriodLogs(logs);
  const gaps = daysOf(validGaps(periods));
  const cycle = summarize(gaps, baselineCycle);
  const recentAverage = summarize(gaps.slice(-RECENT_CYCLES), baselineCycle).average;
  const duration = summarize(daysOf(validDurations(periods)), baselinePeriod);
  const spread = calculateStdDev(gaps, cycle.average);

  return {
    averageCycleLength: cycle.average,
    medianCycleLength: cycle.median,
    minCycleLength: cycle.min,
    maxCycleLength: cycle.max,
    cycleVariabilityStdDev: spread,
    recentCycleAverage: recentAverage,
    historicalCycleAverage: cycle.average,
    cycleLengthDelta: recentAverage - cycle.average,
    averagePeriodDuration: duration.average,
    minPeriodDuration: duration.min,
    maxPeriodDuration: duration.max,
    regularity: regularityOf(spread),
    totalCyclesAnalyzed: gaps.length,
    totalPeriodsCount: periods.length,
    allTimePeriodsCount: periods.length,
  };
}

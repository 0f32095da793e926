import { daysBetween, isDateKey, parseDateKey } from '@/base/dates';
import { roundHalfUp } from '@/base/rounding';
import { DEFAULT_CYCLE_DAYS } from '@/storage/defaultLengths';
import { isBleeding, type Marks } from '@/storage/pregnancy';
import type { PeriodLog } from '@/storage/types';
import type { GapNormalization } from './types';

export const SHORTEST_CYCLE_GAP = 15;
export const LONGEST_CYCLE_GAP = 120;

export type Period = Marks & {
  start: Date;
  end: Date | null;
  /** In milliseconds, by the id that the app gives a period; NaN for one with an id of another kind. */
  loggedAt: number;
};

/** The days from one start to the next, with the month (0 to 11) in which they ended. */
export type Gap = GapNormalization & { month: number };

/** Starts that lie closer are one period logged twice; further apart, a break in the records. */
export const isCycleGap = (days: number): boolean => days >= SHORTEST_CYCLE_GAP && days <= LONGEST_CYCLE_GAP;

/** Whether the days from one start to the next were a cycle: neither a pregnancy nor the time up to other bleeding. */
export const isCycle = (earlier: Marks, later: Marks, days: number): boolean =>
  !earlier.beforePregnancy && !isBleeding(later) && isCycleGap(days);

/** The periods oldest first, without the entries whose start can't be read. */
export function readPeriods(logs: readonly PeriodLog[]): Period[] {
  return logs
    .filter((log) => isDateKey(log?.startDate))
    .map(({ id, startDate, endDate, beforePregnancy, inPregnancy }) => ({
      start: parseDateKey(startDate),
      end: isDateKey(endDate) ? parseDateKey(endDate) : null,
      loggedAt: Number(id),
      ...(beforePregnancy && { beforePregnancy, inPregnancy }),
    }))
    .sort((a, b) => a.start.getTime() - b.start.getTime());
}

/** The period that her present cycle counts from: the latest, unless a pregnancy has followed it. */
export function periodToCountFrom(periods: Period[]): Period | undefined {
  const latest = periods.at(-1);
  return latest?.beforePregnancy ? undefined : latest;
}

function cyclesWithin(gap: number, cycleLength: number): number {
  // Where long cycles are usual, a long gap says nothing about a forgotten log.
  if (cycleLength > 34 || gap < roundHalfUp(1.6 * cycleLength)) return 1;
  if (gap <= roundHalfUp(2.4 * cycleLength)) return 2;
  return gap <= roundHalfUp(3.4 * cycleLength) ? 3 : 1;
}

/** Takes a gap of about two or three usual cycles for one in which periods went unlogged. */
export function normalizeGapForMissedLogs(
  rawGap: number,
  baseline = DEFAULT_CYCLE_DAYS,
  isEnabled = false,
): GapNormalization {
  const cycles = isEnabled ? cyclesWithin(rawGap, baseline > 0 ? baseline : DEFAULT_CYCLE_DAYS) : 1;
  return {
    rawGap,
    effectiveGap: cycles > 1 ? roundHalfUp(rawGap / cycles) : rawGap,
    missedLogCount: cycles - 1,
    isMissedLogInferred: cycles > 1,
  };
}

export function gapsBetween(periods: Period[], baseline: number, infersMissedLogs = false): Gap[] {
  return periods.flatMap((period, index) => {
    const previous = periods[index - 1];
    const days = previous ? daysBetween(previous.start, period.start) : 0;
    if (!previous || !isCycle(previous, period, days)) return [];
    return { ...normalizeGapForMissedLogs(days, baseline, infersMissedLogs), month: period.start.getMonth() };
  });
}

export function durationsOf(periods: Period[]): number[] {
  return periods
    .flatMap(({ start, end, inPregnancy }) => (end && !inPregnancy ? daysBetween(start, end) + 1 : []))
    .filter((days) => days >= 2 && days <= 14);
}

export const lengthsOf = (gaps: Gap[]): number[] => gaps.map((gap) => gap.effectiveGap);

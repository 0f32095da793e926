import { addDays, type DateKey, daysBetween, toDateKey } from '@/base/dates';
import { coversDate, findPeriodCovering, findPeriodLasting } from '@/storage/periodCoverage';
import { datedPeriods, isBleeding, pregnanciesOf } from '@/storage/pregnancy';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, PeriodLog, UserProfile } from '@/storage/types';
import { isCyclePaused } from './cyclePause';
import { calculateCyclePrediction } from './cyclePrediction';
import { expectedPhase, isCutOffByPregnancy } from './dayStatus';
import { isCycleGap } from './history';
import type { CyclePrediction, DayStatus } from './types';

/** What the marks on a calendar are made from: periods oldest first, and no prediction until the first load has ended. */
export type TrackedCycle = { profile?: UserProfile | null; periods: PeriodLog[]; prediction?: CyclePrediction };

/** A day's status, with the unmarked days after ovulation told from those before it. */
export type DayPhase = DayStatus | 'luteal' | 'unknown';

export async function loadTrackedCycle(language: AppLanguage): Promise<TrackedCycle> {
  const [profile, logs] = await Promise.all([StorageService.getProfile(), StorageService.getPeriodLogs()]);
  const periods = datedPeriods(logs);
  return { profile, periods, prediction: calculateCyclePrediction(profile, periods, new Date(), language) };
}

/** The day for which a prediction was made. */
const dayOf = ({ nextPeriodDate, daysUntilNextPeriod, daysLate }: CyclePrediction): DateKey =>
  toDateKey(addDays(nextPeriodDate, daysLate - daysUntilNextPeriod));

/** A period without an end has come no further than today or the next period, or than its first day. */
export function findPeriodOn(day: DateKey, { periods, prediction }: TrackedCycle): PeriodLog | undefined {
  if (!prediction) return undefined;
  const logged = findPeriodCovering(periods, day);
  if (logged || day > dayOf(prediction)) return logged;
  const running = findPeriodLasting(periods, day, prediction.calculatedAvgPeriodLength);
  return running && !isBleeding(running) ? running : undefined;
}

/**
 * A day's place in its own cycle. One that is over has lasted until the next period, the present one lasts as long as hers
 * usually do. Once that next period is overdue, nobody knows when a cycle begins, and only periods are still expected.
 */
function placeOf(day: DateKey, periods: readonly PeriodLog[], prediction: CyclePrediction) {
  const { lastPeriodStartDate, calculatedAvgCycleLength, calculatedAvgPeriodLength, lutealPhaseLength } = prediction;
  const lastStart = lastPeriodStartDate ? toDateKey(lastPeriodStartDate) : '';
  const previous = periods.filter(({ startDate }) => startDate <= day).at(-1);
  const next = periods.find(({ startDate }) => day < startDate && startDate <= lastStart);
  const { startDate = day } = previous ?? next ?? {};
  const sinceStart = daysBetween(startDate, day);
  const gap = previous && next ? daysBetween(startDate, next.startDate) : 0;
  const cycle = isCycleGap(gap) ? gap : calculatedAvgCycleLength;
  const period = previous?.endDate && sinceStart < cycle ? 0 : calculatedAvgPeriodLength;
  return {
    phase: expectedPhase(sinceStart, { cycle, period, luteal: lutealPhaseLength }),
    isOverdue: prediction.isLate && !next && sinceStart >= cycle,
  };
}

/**
 * Undefined where nothing is predicted: before the first load, while paused, up to the end of a past pregnancy, and
 * while a period is late, but for the days on which it was or is expected.
 */
export function statusOf(date: Date, cycle: TrackedCycle): DayStatus | undefined {
  const { profile, periods, prediction } = cycle;
  if (!prediction) return undefined;
  const day = toDateKey(date);
  if (findPeriodOn(day, cycle)) return 'period-logged';
  if (isCyclePaused({ profile, prediction }) || isCutOffByPregnancy(date, periods)) return undefined;
  // Since she has flown west, the period that is here may begin only tomorrow.
  if (day === dayOf(prediction) && prediction.currentPhase === 'menstrual') return 'period-logged';
  const { phase, isOverdue } = placeOf(day, periods, prediction);
  if (isOverdue && phase !== 'period-predicted') return undefined;
  return phase === 'luteal' ? 'normal' : phase;
}

/** What she logs within a pregnancy keeps its mark, but is no phase of a cycle. */
function isWithinPregnancy(day: DateKey, { profile, periods }: TrackedCycle): boolean {
  const isNow = pregnanciesOf(profile).some(({ from, until }) => !until && from <= day);
  return isNow || periods.some((period) => isBleeding(period) && coversDate(period, day));
}

export function phaseOf(date: Date, cycle: TrackedCycle): DayPhase {
  const { periods, prediction } = cycle;
  const day = toDateKey(date);
  const status = statusOf(date, cycle);
  if (!status || !prediction) return 'unknown';
  if (status === 'period-logged') return isWithinPregnancy(day, cycle) ? 'unknown' : status;
  const { phase, isOverdue } = placeOf(day, periods, prediction);
  return isOverdue && day <= dayOf(prediction) ? 'unknown' : phase;
}

/** The period that a log button edits. As a new one it would be refused, or restart her cycle. */
export function findRunningPeriod(periods: readonly PeriodLog[], prediction: CyclePrediction): PeriodLog | undefined {
  const start = prediction.isPeriodActive && prediction.lastPeriodStartDate;
  return start ? periods.find((period) => period?.startDate === toDateKey(start)) : undefined;
}

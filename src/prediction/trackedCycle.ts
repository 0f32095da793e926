import { type DateKey, dayNumber, toDateKey } from '@/base/dates';
import { coversDate } from '@/storage/periodCoverage';
import { isBleeding, pregnanciesOf } from '@/storage/pregnancy';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, PeriodLog, UserProfile } from '@/storage/types';
import { isCyclePaused } from './cyclePause';
import { calculateCyclePrediction } from './cyclePrediction';
import { getDayStatusType, isAfterOvulation, isCutOffByPregnancy } from './dayStatus';
import type { CyclePrediction, DayStatus } from './types';

/** What the marks on a calendar are made from. There is no prediction until the first load has ended. */
export type TrackedCycle = { profile?: UserProfile | null; periods: PeriodLog[]; prediction?: CyclePrediction };

/** A day's status, with the unmarked days after ovulation told from those before it. */
export type DayPhase = DayStatus | 'luteal' | 'unknown';

export async function loadTrackedCycle(language: AppLanguage): Promise<TrackedCycle> {
  const [profile, periods] = await Promise.all([StorageService.getProfile(), StorageService.getPeriodLogs()]);
  return { profile, periods, prediction: calculateCyclePrediction(profile, periods, new Date(), language) };
}

/** From the day on which a late period was expected until today, no new cycle has begun. */
function isOverdue(date: Date, { isLate, daysLate, nextPeriodDate }: CyclePrediction): boolean {
  const sinceExpected = dayNumber(date) - dayNumber(nextPeriodDate);
  return isLate && sinceExpected >= 0 && sinceExpected <= daysLate;
}

/**
 * Undefined where nothing is predicted: before the first load, while paused, up to the end of a past pregnancy, and
 * while a period is late, but for the days on which it was expected.
 */
export function statusOf(date: Date, { profile, periods, prediction }: TrackedCycle): DayStatus | undefined {
  if (!prediction) return undefined;
  const status = getDayStatusType(date, periods, prediction);
  if (status === 'period-logged') return status;
  if (status !== 'period-predicted' && isOverdue(date, prediction)) return undefined;
  return isCyclePaused({ profile, prediction }) || isCutOffByPregnancy(date, periods) ? undefined : status;
}

/** What she logs within a pregnancy keeps its mark, but is no phase of a cycle. */
function isWithinPregnancy(day: DateKey, { profile, periods }: TrackedCycle): boolean {
  const isNow = pregnanciesOf(profile).some(({ from, until }) => !until && from <= day);
  return isNow || periods.some((period) => isBleeding(period) && coversDate(period, day));
}

export function phaseOf(date: Date, cycle: TrackedCycle): DayPhase {
  const { prediction } = cycle;
  const status = statusOf(date, cycle);
  if (status === 'period-logged' && isWithinPregnancy(toDateKey(date), cycle)) return 'unknown';
  if (status === 'period-predicted' && prediction && isOverdue(date, prediction)) return 'unknown';
  const isLuteal = status === 'normal' && prediction && isAfterOvulation(date, prediction);
  return isLuteal ? 'luteal' : (status ?? 'unknown');
}

/** The period that a log button edits. As a new one it would be refused, or restart her cycle. */
export function findRunningPeriod(periods: readonly PeriodLog[], prediction: CyclePrediction): PeriodLog | undefined {
  const start = prediction.isPeriodActive && prediction.lastPeriodStartDate;
  return start ? periods.find((period) => period?.startDate === toDateKey(start)) : undefined;
}

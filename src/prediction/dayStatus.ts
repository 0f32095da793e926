import { dayNumber, toDateKey } from '@/base/dates';
import { coversDate } from '@/storage/periodCoverage';
import type { PeriodLog } from '@/storage/types';
import { DEFAULT_LUTEAL_DAYS, FERTILE_DAYS_BEFORE_OVULATION, PMS_DAYS } from './forecast';
import type { CyclePrediction, DayStatus } from './types';

const MIN_PROJECTED_CYCLE_DAYS = 20;

/** Where a day falls in the predicted cycle, repeated both ways. */
function placeInCycle(day: Date, prediction: CyclePrediction) {
  const { lastPeriodStartDate, nextPeriodDate, calculatedAvgCycleLength } = prediction;
  const anchor = lastPeriodStartDate
    ? dayNumber(lastPeriodStartDate)
    : dayNumber(nextPeriodDate) - calculatedAvgCycleLength;
  const cycleLength = Math.max(MIN_PROJECTED_CYCLE_DAYS, calculatedAvgCycleLength);
  const sinceAnchor = dayNumber(day) - anchor;
  const sinceStart = sinceAnchor - Math.floor(sinceAnchor / cycleLength) * cycleLength;
  const untilPeriod = cycleLength - sinceStart;
  const untilOvulation = untilPeriod - (prediction.lutealPhaseLength || DEFAULT_LUTEAL_DAYS);
  return { sinceStart, untilPeriod, untilOvulation };
}

export const isAfterOvulation = (day: Date, prediction: CyclePrediction): boolean =>
  placeInCycle(day, prediction).untilOvulation < 0;

/** Whether a pregnancy lies between this day and the latest period, so that no cycle can be counted back to it. */
export function isCutOffByPregnancy(day: Date, logs: readonly PeriodLog[]): boolean {
  const key = toDateKey(day);
  return logs.some(
    (marked) =>
      marked?.beforePregnancy && !logs.some((log) => log?.startDate > marked.startDate && log.startDate <= key),
  );
}

/** What a calendar shows for a day: what was logged, or else what is predicted. */
export function getDayStatusType(day: Date, logs: readonly PeriodLog[], prediction: CyclePrediction): DayStatus {
  const key = toDateKey(day);
  if (logs.some((log) => log && coversDate(log, key))) return 'period-logged';
  if (logs.length === 0 && !prediction.lastPeriodStartDate) return 'normal';
  if (isCutOffByPregnancy(day, logs)) return 'normal';

  const { sinceStart, untilPeriod, untilOvulation } = placeInCycle(day, prediction);
  if (sinceStart < Math.max(1, prediction.calculatedAvgPeriodLength)) return 'period-predicted';
  if (untilOvulation === 0) return 'ovulation';
  if (untilOvulation > 0 && untilOvulation <= FERTILE_DAYS_BEFORE_OVULATION) return 'fertile';
  return untilPeriod <= PMS_DAYS ? 'pms' : 'normal';
}

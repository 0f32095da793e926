import { addDays, daysBetween, toDateKey } from '@/base/dates';
import { coversDate } from '@/storage/periodCoverage';
import type { PeriodLog } from '@/storage/types';
import { DEFAULT_LUTEAL_DAYS, FERTILE_DAYS_BEFORE_OVULATION, PMS_DAYS } from './forecast';
import type { CyclePrediction, DayStatus } from './types';

const MIN_PROJECTED_CYCLE_DAYS = 20;

type Lengths = { cycle: number; period: number; luteal?: number };

/** What is expected so many days after a period's start, or before it. Tells the days after ovulation from the others. */
export function expectedPhase(
  sinceStart: number,
  { cycle, period, luteal }: Lengths,
): Exclude<DayStatus, 'period-logged'> | 'luteal' {
  const place = sinceStart - Math.floor(sinceStart / cycle) * cycle;
  const untilPeriod = cycle - place;
  const untilOvulation = untilPeriod - (luteal || DEFAULT_LUTEAL_DAYS);
  if (place < period) return 'period-predicted';
  if (untilOvulation === 0) return 'ovulation';
  if (untilOvulation > 0 && untilOvulation <= FERTILE_DAYS_BEFORE_OVULATION) return 'fertile';
  if (untilPeriod <= PMS_DAYS) return 'pms';
  return untilOvulation < 0 ? 'luteal' : 'normal';
}

/** Whether a pregnancy lies between this day and the latest period, so that no cycle can be counted back to it. */
export function isCutOffByPregnancy(day: Date, logs: readonly PeriodLog[]): boolean {
  const key = toDateKey(day);
  return logs.some(
    (marked) =>
      marked?.beforePregnancy && !logs.some((log) => log?.startDate > marked.startDate && log.startDate <= key),
  );
}

/** What was logged for a day, or else its place in the predicted cycle, repeated both ways from the latest period. */
export function getDayStatusType(day: Date, logs: readonly PeriodLog[], prediction: CyclePrediction): DayStatus {
  const key = toDateKey(day);
  if (logs.some((log) => log && coversDate(log, key))) return 'period-logged';
  if (logs.length === 0 && !prediction.lastPeriodStartDate) return 'normal';
  if (isCutOffByPregnancy(day, logs)) return 'normal';

  const { lastPeriodStartDate, nextPeriodDate, calculatedAvgCycleLength: cycleLength } = prediction;
  const phase = expectedPhase(daysBetween(lastPeriodStartDate ?? addDays(nextPeriodDate, -cycleLength), day), {
    cycle: Math.max(MIN_PROJECTED_CYCLE_DAYS, cycleLength),
    period: Math.max(1, prediction.calculatedAvgPeriodLength),
    luteal: prediction.lutealPhaseLength,
  });
  return phase === 'luteal' ? 'normal' : phase;
}

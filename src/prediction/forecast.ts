import { addDays, type Day, daysBetween, formatDate, startOfDay } from '@/base/dates';
import { clamp, roundHalfUp } from '@/base/rounding';
import type { CyclePrediction, FutureCycleForecast } from './types';

export const DEFAULT_LUTEAL_DAYS = 14;
export const FERTILE_DAYS_BEFORE_OVULATION = 5;
export const PMS_DAYS = 5;

/** Cut to midnight anew: where the clocks jump at midnight, one day a year begins at one o'clock. */
export const dayAfter = (day: Date, days: number): Date => startOfDay(addDays(day, days));

/** The days that follow from the start of an expected period. */
export function datesAround(expectedStartDate: Date, periodLength: number, lutealLength: number) {
  const ovulationDate = dayAfter(expectedStartDate, -lutealLength);
  return {
    expectedStartDate,
    expectedEndDate: dayAfter(expectedStartDate, periodLength - 1),
    ovulationDate,
    fertileWindowStart: dayAfter(ovulationDate, -FERTILE_DAYS_BEFORE_OVULATION),
    fertileWindowEnd: ovulationDate,
    pmsWindowStart: dayAfter(expectedStartDate, -PMS_DAYS),
  };
}

export type CycleDates = ReturnType<typeof datesAround>;

/** The cycles after the one that began on `lastStart`, each less certain than the one before. */
export function generateFutureCycleForecasts(
  lastStart: Date,
  cycleLength: number,
  periodLength: number,
  lutealLength = DEFAULT_LUTEAL_DAYS,
  spread = 2,
  count = 6,
): FutureCycleForecast[] {
  return Array.from({ length: count }, (_, index) => {
    const start = dayAfter(lastStart, (index + 1) * cycleLength);
    const margin = clamp(roundHalfUp(spread + index * 0.8), 1, 8);
    return {
      cycleIndex: index + 1,
      ...datesAround(start, periodLength, lutealLength),
      confidenceWindowStart: dayAfter(start, -margin),
      confidenceWindowEnd: dayAfter(start, margin),
      monthName: formatDate(start, 'MMMM yyyy'),
    };
  });
}

/** The next six cycles that lie ahead. While a period is late, the first ones of the prediction are already past. */
export function forecastsAhead(prediction: CyclePrediction, today: Day): FutureCycleForecast[] {
  const { lastPeriodStartDate, calculatedAvgCycleLength: cycleLength, futureCycles } = prediction;
  if (!lastPeriodStartDate) return futureCycles;
  const passed = Math.max(0, Math.ceil(daysBetween(lastPeriodStartDate, today) / cycleLength) - 1);
  return generateFutureCycleForecasts(
    lastPeriodStartDate,
    cycleLength,
    prediction.calculatedAvgPeriodLength,
    prediction.lutealPhaseLength,
    prediction.cycleLengthStdDev,
    futureCycles.length + passed,
  ).slice(passed);
}

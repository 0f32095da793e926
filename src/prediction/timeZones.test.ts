import { periodsWithGaps } from '@test/periodHistories';
import { inTimeZone } from '@test/timeZone';
import { addDays, daysBetween, startOfDay } from '@/base/dates';
import { calculateCyclePrediction } from './cyclePrediction';
import { getDayStatusType } from './dayStatus';
import type { CyclePrediction } from './types';

const datesOf = (prediction: CyclePrediction): Date[] =>
  [prediction, ...prediction.futureCycles].flatMap(Object.values).filter((value) => value instanceof Date);

/** What she is told at a time of day, with each date as its distance from the last period's start. */
function cycleFrom(lastStart: string, time: string) {
  const logs = periodsWithGaps([28, 28], 5, addDays(lastStart, -56));
  return Array.from({ length: 31 }, (_, index) => {
    const now = new Date(`${addDays(lastStart, index)}T${time}`);
    const prediction = calculateCyclePrediction(null, logs, now);
    const dates = datesOf(prediction);
    const { currentCycleDay, currentPhase, daysUntilNextPeriod, daysLate, isPeriodActive } = prediction;
    return {
      figures: [currentCycleDay, currentPhase, daysUntilNextPeriod, daysLate, isPeriodActive],
      status: getDayStatusType(now, logs, prediction),
      distances: dates.map((date) => daysBetween(lastStart, date)),
      areDayStarts: dates.every((date) => date.getTime() === startOfDay(date).getTime()),
    };
  });
}

// Worked out before any zone is set, in weeks in which no country changes its clocks.
const QUIET_CYCLE = cycleFrom('2024-07-15', '12:00');

describe.each([
  ['America/Los_Angeles', '2024-03-10', 60],
  ['America/Los_Angeles', '2024-11-03', -60],
  ['America/Santiago', '2024-09-08', 60], // this day has no midnight
  ['Australia/Lord_Howe', '2024-10-06', 30], // far east, and by half an hour
])('in %s, around %s', (zone, changeDay, minutesForward) => {
  inTimeZone(zone);

  it.each([
    ['the first day of the period', 0],
    ['ovulation', 14],
    ['the expected day', 28],
  ])('a change of the clocks on %s moves nothing', (_case, daysSinceStart) => {
    const offsetAt = (days: number) => new Date(`${addDays(changeDay, days)}T12:00`).getTimezoneOffset();
    expect(offsetAt(-1) - offsetAt(1)).toBe(minutesForward);
    for (const time of ['00:05', '23:55']) {
      expect(cycleFrom(addDays(changeDay, -daysSinceStart), time)).toEqual(QUIET_CYCLE);
    }
  });
});

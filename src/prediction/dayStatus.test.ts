import { periodsWithGaps } from '@test/periodHistories';
import { addDays, parseDateKey as day } from '@/base/dates';
import { StorageService } from '@/storage/storageService';
import { calculateCyclePrediction } from './cyclePrediction';
import { getDayStatusType } from './dayStatus';
import { findPeriodOn, loadTrackedCycle, phaseOf, statusOf } from './trackedCycle';
import type { CyclePrediction } from './types';

const LOGS = periodsWithGaps([28, 29, 27, 29]);
const PREDICTION = calculateCyclePrediction(null, LOGS, day('2024-05-01'));

it.each([
  ['2023-12-06', 'pms'], // before the first log
  ['2023-12-07', 'period-predicted'],
  ['2024-04-29', 'period-logged'],
  ['2024-05-03', 'normal'],
  ['2024-05-04', 'fertile'],
  ['2024-05-09', 'ovulation'],
  ['2024-05-10', 'normal'],
  ['2024-05-17', 'normal'],
  ['2024-05-18', 'pms'],
  ['2024-05-27', 'period-predicted'],
  ['2024-05-28', 'normal'],
  ['2024-06-06', 'ovulation'],
])('%s is %s', (key, status) => {
  expect(getDayStatusType(day(key), LOGS, PREDICTION)).toBe(status);
});

it.each<[Partial<CyclePrediction>, string, string]>([
  [{ lutealPhaseLength: undefined }, '2024-05-09', 'ovulation'],
  [{ lutealPhaseLength: 8 }, '2024-05-15', 'ovulation'],
  [{ calculatedAvgCycleLength: 18 }, '2024-05-14', 'pms'], // repeated every 20 days
  [{ calculatedAvgCycleLength: 20, lutealPhaseLength: 18 }, '2024-04-27', 'period-predicted'],
  [{ lastPeriodStartDate: null }, '2024-05-09', 'normal'],
])('without logs and with %j, %s is %s', (change, key, status) => {
  expect(getDayStatusType(day(key), [], { ...PREDICTION, ...change })).toBe(status);
});

it('marks only the first day of a period without an end as logged', () => {
  const logs = periodsWithGaps([], 0, '2024-04-25');
  expect(getDayStatusType(new Date(2024, 3, 25, 23, 30), logs, PREDICTION)).toBe('period-logged');
  expect(getDayStatusType(day('2024-04-26'), logs, PREDICTION)).toBe('period-predicted');
});

it.each([
  ['2024-05-22', 'pms', 'pms'],
  ['2024-05-23', 'period-predicted', 'unknown'], // when it was expected
  ['2024-06-04', undefined, 'unknown'],
  ['2024-06-05', undefined, 'unknown'],
  ['2024-06-20', 'period-predicted', 'period-predicted'],
])('with a period 12 days late on 4 June, %s is marked %s and in the phase %s', (key, status, phase) => {
  const cycle = { periods: LOGS, prediction: calculateCyclePrediction(null, LOGS, day('2024-06-04')) };
  expect([statusOf(day(key), cycle), phaseOf(day(key), cycle)]).toEqual([status, phase]);
});

it.each([
  ['2024-04-30', 'normal'], // the day after the period before
  ['2024-05-15', 'normal'], // a usual cycle before it
  ['2024-05-23', 'normal'], // when it was expected
  ['2024-05-29', 'ovulation'],
  ['2024-06-11', 'pms'],
])('once a late period has come, on 12 June, %s is %s', (key, status) => {
  const periods = [...LOGS, { id: 'late', startDate: '2024-06-12' }];
  const prediction = calculateCyclePrediction(null, periods, day('2024-06-12'));
  expect(statusOf(day(key), { periods, prediction })).toBe(status);
});

it.each([
  ['runs', undefined, 'period-logged', 'next'],
  ['is over', '2024-04-27', 'normal', undefined],
])('lets a period without an end run no longer than to the next, which %s', (_, endDate, status, id) => {
  const periods = [...periodsWithGaps([], 0, '2024-04-25'), { id: 'next', startDate: '2024-04-27', endDate }];
  const cycle = { periods, prediction: calculateCyclePrediction(null, periods, day('2024-04-28')) };
  expect([statusOf(day('2024-04-28'), cycle), findPeriodOn('2024-04-28', cycle)?.id]).toEqual([status, id]);
});

it('is the same for periods that a backup has brought in another order', async () => {
  await StorageService.savePeriodLogs([...LOGS].reverse());
  expect(statusOf(day('2024-01-17'), await loadTrackedCycle('en'))).toBe('ovulation');
});

it("takes a month's marks no longer after ten years of periods without an end than after one", () => {
  function movedDates(years: number): number {
    const gaps = Array.from({ length: 13 * years }, () => 28);
    const periods = periodsWithGaps(gaps, 0, addDays('2024-04-25', -28 * gaps.length));
    const prediction = calculateCyclePrediction(null, periods, day('2024-05-01'));
    const moves = jest.spyOn(Date.prototype, 'setDate').mockClear();
    for (let date = 1; date <= 31; date++) statusOf(new Date(2024, 4, date), { periods, prediction });
    return moves.mock.calls.length;
  }
  expect(movedDates(10)).toBe(movedDates(1));
});

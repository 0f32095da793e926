import { periodsWithGaps } from '@test/periodHistories';
import { sampleDays } from '@test/sampleData';
import { parseDateKey } from '@/base/dates';
import { periodDaysOfMonth, streakDays, weekBits } from './widgetDays';

const APRIL_16 = parseDateKey('2025-04-16');

it.each([
  ['2025-04-15', 4, 4], // today is still to be logged
  ['2025-04-14', 4, 1],
  ['2025-04-16', 45, 30],
])('logs that end on %s after %i days make a streak of %i', (lastDay, count, streak) => {
  expect(streakDays(sampleDays(lastDay, count), APRIL_16)).toBe(streak);
});

it.each([
  ['2025-04-14', {}, 0b1000000],
  ['2025-04-16', sampleDays('2025-04-19', 1), 0b1110010],
  ['2025-04-20', {}, 0b1111111], // Sunday ends the week
])('lights the week of %s', (today, dailyLogs, bits) => {
  expect(weekBits(dailyLogs, parseDateKey(today))).toBe(bits);
});

it.each([
  ['2025-04-14', undefined, [14, 15, 16]], // still running
  ['2025-04-03', undefined, [3, 4, 5, 6, 7]],
  ['2025-04-03', '2025-04-12', [3, 4, 5, 6, 7, 8, 9, 10, 11, 12]],
  ['2025-04-03', '2025-04-03', [3]],
  ['2025-03-28', '2025-04-02', [1, 2]],
  ['2024-04-03', '2024-04-05', []],
])('marks a period from %s to %s as %j on 16 April 2025', (startDate, endDate, days) => {
  expect(periodDaysOfMonth([{ id: 'a', startDate, endDate }], 5, APRIL_16)).toEqual(days);
});

it('marks a month without reckoning an end for each of the periods of ten years', () => {
  const gaps = Array.from({ length: 130 }, () => 28);
  const periods = periodsWithGaps(gaps, 0, '2015-04-18');
  const moves = jest.spyOn(Date.prototype, 'setDate').mockClear();
  expect(periodDaysOfMonth(periods, 5, APRIL_16)).toEqual([5, 6, 7, 8, 9]);
  expect(moves.mock.calls.length).toBeLessThan(periods.length);
});

/*
 * Checks calendar arithmetic where it is easiest to get wrong: leap days, short months, year
 * borders and texts that name no day.
 */
import { addDays, addMonths, daysBetween, formatDate, isDateKey } from './dates';

it.each([
  ['2024-02-29', true],
  ['2023-02-29', false],
  ['2024-13-01', false],
  ['2024-1-01', false],
  ['2024-01-01T00:00', false],
  [20240101, false],
])('%s is a date key: %s', (value, expected) => {
  expect(isDateKey(value)).toBe(expected);
});

// January has index 0, so 13 months back is index -13, which `Date` reads as December two years
// earlier.
it.each([
  ['2024-01-31', 1, '2024-02-29'],
  ['2023-03-31', -1, '2023-02-28'],
  ['2024-11-30', 3, '2025-02-28'],
  ['2024-01-15', -13, '2022-12-15'],
])('%s plus %i months is %s', (day, months, expected) => {
  expect(addMonths(day, months)).toBe(expected);
});

it('counts calendar days, whatever the hour', () => {
  expect(addDays('2024-02-28', 2)).toBe('2024-03-01');
  // Little more than 24 hours pass here, yet two midnights do, so the answer is 2.
  expect(daysBetween(new Date(2024, 2, 9, 23, 59), new Date(2024, 2, 11, 0, 1))).toBe(2);
  expect(daysBetween('2025-01-01', '2024-01-01')).toBe(-366);
});

it.each([
  ['2024-12-04', 'EEEE, MMM d', 'en', 'Wednesday, Dec 4'],
  ['2024-12-04', 'dd MMMM yy', 'hi', '04 दिसंबर 24'],
  ['nonsense', 'MMM d', 'en', ''],
] as const)('writes %s as "%s" in %s', (day, pattern, language, expected) => {
  expect(formatDate(day, pattern, language)).toBe(expected);
});

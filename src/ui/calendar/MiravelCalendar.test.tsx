/*
 * Tests the calendar through what a user can tap, and the week grid through its plain function.
 * The clock is set to 17 June 2026, which settles what counts as today and which month opens by
 * default.
 */
import { renderInApp } from '@test/render';
import { fireEvent, screen } from '@testing-library/react-native';
import { toDateKey } from '@/base/dates';
import { MiravelCalendar } from './MiravelCalendar';
import { weeksOfMonth } from './MonthGrid';

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 17) }));
afterEach(() => jest.useRealTimers());

it.each([
  ['2026-02-14', 4, '2026-02-01', '2026-02-28'], // fills its weeks exactly
  ['2026-08-31', 6, '2026-07-26', '2026-09-05'], // begins on a Saturday
  ['2025-12-01', 5, '2025-11-30', '2026-01-03'], // runs into the next year
])('the month of %s has %i weeks, from %s to %s', (day, count, first, last) => {
  const weeks = weeksOfMonth(day);
  expect([weeks.length, weeks[0]?.[0]?.key, weeks.at(-1)?.[6]?.key]).toEqual([count, first, last]);
});

it('reports only the days that are allowed', async () => {
  const onSelectDate = jest.fn();
  await renderInApp(
    <MiravelCalendar
      minDate="2026-06-10"
      maxDate="2026-06-17"
      isDateDisabled={(key) => key === '2026-06-12'}
      onSelectDate={onSelectDate}
    />,
  );
  // The pattern matches only the start of the label, since a disabled day has " (disabled)" after
  // its key. The 10th and 17th pass because both bounds are themselves allowed; the 12th is
  // refused by the callback.
  for (const day of ['09', '10', '12', '17', '18'])
    fireEvent.press(screen.getByLabelText(new RegExp(`^2026-06-${day}`)));
  expect(onSelectDate.mock.calls).toEqual([
    ['2026-06-10', new Date(2026, 5, 10)],
    ['2026-06-17', new Date(2026, 5, 17)],
  ]);
});

// A day that the target month lacks becomes that month's last: 31 January leads to 29 February in
// 2024, and 29 February to the 28th in 2023.
it.each([
  [new Date(2024, 0, 31), ['Next Month'], '2024-02-29'],
  [new Date(2024, 0, 31), ['January', 'April'], '2024-04-30'],
  [new Date(2024, 1, 29), ['2024', '2023'], '2023-02-28'],
])('from %s, tapping %j leads to %s', async (month, taps, expected) => {
  const onMonthChange = jest.fn();
  await renderInApp(
    <MiravelCalendar currentMonth={month} minYear={2022} onMonthChange={onMonthChange} onSelectDate={jest.fn()} />,
  );
  // The arrows show only an icon, so they are found by label; the month and year are found by
  // their text.
  for (const tap of taps) fireEvent.press(screen.queryByLabelText(tap) ?? screen.getByText(tap));
  expect(onMonthChange.mock.calls.map(([date]) => toDateKey(date))).toEqual([expected]);
});

it.each([
  ['1995-03-09', 'March'],
  ['1995-02-30', 'June'], // no such day: this month
])('with %s selected it opens on %s', async (selectedDate, month) => {
  await renderInApp(<MiravelCalendar selectedDate={selectedDate} onSelectDate={jest.fn()} />);
  expect(screen.getByText(month)).toBeOnTheScreen();
});

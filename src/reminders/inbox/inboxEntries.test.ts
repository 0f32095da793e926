import { formatRelativeDate } from './inboxEntries';

it.each([
  ['2025-04-17T12:00', 'Now', 'अभी'], // the server's clock is ahead
  ['2025-04-16T06:30', '5h', '5 घं'],
  ['2025-04-14T12:01', '1d', 'कल'],
  ['2025-04-09T12:01', '6d', '6 दि'],
  ['2025-03-09T12:00', 'Mar 9', '9 मार्च'],
  ['soon', '', ''],
])('at noon on 16 April, %s reads "%s"', (time, en, hi) => {
  const now = new Date('2025-04-16T12:00').getTime();
  expect([false, true].map((isHi) => formatRelativeDate(time, now, isHi))).toEqual([en, hi]);
});

import { isPeriodDayDisabled, validatePeriodDates } from './periodDates';

const LOGS = [
  { id: 'ongoing', startDate: '2024-07-30' },
  { id: 'early', startDate: '2024-07-20', endDate: '2024-07-24' },
  { id: 'broken', startDate: '' },
];

beforeEach(() => jest.useFakeTimers({ now: new Date(2024, 7, 20, 23, 59) }));
afterEach(() => jest.useRealTimers());

it.each([
  [' 2024-08-20 ', ''],
  ['2024-02-29', '2024-02-29'],
  ['2024-08-01', '2024-08-14'],
  ['2024-07-25', '2024-07-29'],
])('accepts "%s" to "%s"', (start, end) => {
  expect(validatePeriodDates(start, end, LOGS)).toEqual({ isValid: true });
});

it.each([
  [' ', '', 'Please select a valid start date'],
  ['2023-02-29', '', 'Start date must be in'],
  ['2024-08-21', 'soon', 'Start date cannot be in the future'],
  ['2024-08-01', '2024-8-2', 'End date must be in'],
  ['2024-08-02', '2024-08-01', 'earlier than start date'],
  ['2024-08-01', '2024-08-21', 'End date cannot be in the future'],
  ['2024-08-01', '2024-08-15', 'cannot exceed 14 days'],
  ['2024-07-24', '', '(2024-07-20 to 2024-07-24)'],
  ['2024-07-22', '2024-07-30', '(2024-07-30 to 2024-07-30)'],
])('refuses "%s" to "%s": %s', (start, end, message) => {
  expect(validatePeriodDates(start, end, LOGS)).toEqual({ isValid: false, error: expect.stringContaining(message) });
});

it('lets an edited period overlap itself but not its neighbour, and says so in Hindi', () => {
  expect(validatePeriodDates('2024-07-22', '2024-07-30', LOGS, 'ongoing', true).error).toContain(
    '(2024-07-20 से 2024-07-24)',
  );
  expect(isPeriodDayDisabled('2024-07-22', 'start', null, LOGS, 'early')).toBe(false);
});

it.each([
  ['2024-08-21', 'start', true],
  ['2024-07-24', 'start', true],
  ['2024-07-31', 'start', false],
  ['2024-07-31', 'end', true],
  ['2024-08-14', 'end', false],
  ['2024-08-15', 'end', true],
] as const)('with a start on 1 August, %s as the %s is disabled: %s', (day, mode, isDisabled) => {
  expect(isPeriodDayDisabled(day, mode, '2024-08-01', LOGS)).toBe(isDisabled);
});

/*
 * Tests how the questionnaire's answers, or an account laid over a stored profile, become the
 * first profile. Two helpers fill a blank form with just the fields under test and pin the current
 * day, so the results don't depend on when the tests run.
 */
import { SAMPLE_PROFILE } from '@test/sampleData';
import { inTimeZone } from '@test/timeZone';
import { ageOn, nameOf, profileFromAccount, profileFromAnswers, type SignedIn } from './firstProfile';
import { initialForm, type OnboardingForm } from './form';

/**
 * Months count from 0, so this is 1 January, at local midnight.
 */
const NOW = new Date(2026, 0, 1);

const answers = (fields: Partial<OnboardingForm>, now = NOW) =>
  profileFromAnswers({ ...initialForm(), ...fields }, 'en', now);

const signedIn = (fields: Partial<OnboardingForm>, user?: SignedIn['user']): SignedIn => ({
  user,
  form: { ...initialForm(), ...fields },
  appMode: 'mother',
  onboarded: true,
  language: 'hi',
  now: NOW,
  periods: [],
});

// The same text goes into both fields, so a refused one shows each field's own default, 28 and 5.
// The limit lies between 100 and 101.
it.each([
  [' 35 days', 35, 35],
  ['3.5', 3, 3],
  ['100', 100, 100],
  ['101', 28, 5],
  ['-5', 28, 5],
  ['0', 28, 5],
  ['abc', 28, 5],
])('a length typed as "%s" is a cycle of %i and a period of %i days', (typed, avgCycleLength, avgPeriodLength) => {
  expect(answers({ cycleLengthInput: typed, periodLengthInput: typed })).toMatchObject({
    avgCycleLength,
    avgPeriodLength,
  });
});

describe('in India before sunrise', () => {
  inTimeZone('Asia/Kolkata');

  it('the due date counts from the local day', () => {
    // Half past one on 1 January in India is still 20:00 on 31 December in UTC. Counted by the UTC
    // day, this period would have begun today, which gives no due date.
    const yesterday = { selectedAppMode: 'mother', lastPeriodStartInput: '2025-12-31' } as const;
    expect(answers(yesterday, new Date(2026, 0, 1, 1, 30)).pregnancyDueDate).toBe('2026-10-07');
  });
});

// The first row is 280 days: 42 up to 1 January and 238 after it. The last would have been due on
// 6 December 2025.
it.each([
  ['2025-11-20', '2026-08-27'], // six weeks ago
  ['', undefined],
  ['2026-01-01', undefined], // today
  ['2025-03-01', undefined], // would be overdue
])('a last period on "%s" makes %s the due date', (lastPeriodStartInput, dueDate) => {
  const fields = { selectedAppMode: 'mother', lastPeriodStartInput } as const;
  expect(answers(fields).pregnancyDueDate).toBe(dueDate);
  // With nothing stored and no periods logged, the account's way has only the typed date to go by
  // and must agree with the answers' way.
  expect(profileFromAccount(signedIn(fields), {}).pregnancyDueDate).toBe(dueDate);
});

it('invents no birth date', () => {
  expect([answers({}).birthDate, profileFromAccount(signedIn({}), {}).birthDate]).toEqual(['', '']);
});

it('makes a period profile of a partner without an account', () => {
  expect(answers({ selectedAppMode: 'partner' })).toMatchObject({ appMode: 'period', pregnancyDueDate: undefined });
});

// The birthday itself already counts as the new age.
it.each([
  ['2026-05-14', 27],
  ['2026-05-15', 28],
  ['2026-06-01', 28],
])('on %s someone born on 15 May 1998 is %i', (today, age) => {
  expect(ageOn(today, '1998-05-15')).toBe(age);
});

it("takes the account's name and what she has just entered, and keeps the stored profile's other fields", () => {
  const kept = { avatarUri: 'lotus', lutealPhaseLength: 12, pcosMode: true, pregnancyDueDate: '2026-03-03' };
  const stored = { ...SAMPLE_PROFILE, ...kept, nickname: 'Ashu', avgCycleLength: 31 };
  const entered = { nameInput: 'Ash', periodLengthInput: '4', birthDateInput: '2001-02-03' };
  const account = signedIn(entered, { id: 1, name: ' Asha V ', email: 'asha@example.com' });
  // The nickname and the cycle of 31 days survive because their fields were left untouched, while
  // the typed 4 replaces the stored period length. The theme is taken from the form, so the
  // sample's must equal the form's default.
  expect(profileFromAccount(account, stored)).toEqual({
    ...stored,
    name: 'Asha V',
    avgPeriodLength: 4,
    birthDate: '2001-02-03',
    appMode: 'mother',
    isPregnancyMode: true,
    language: 'hi',
  });
});

// Each row removes the source that won before it. In the last one nothing stands before the @,
// which leaves the fixed name.
it.each([
  [{ registerName: ' Meera ' }, { name: 'Asha' }, 'Meera'],
  [{ email: 'meera@example.com' }, { name: 'Asha' }, 'Asha'],
  [{ email: 'meera@example.com' }, {}, 'meera'],
  [{ email: '@example.com' }, {}, 'User'],
])('greets an account without a name by %j and %j as %s', (typed, stored, name) => {
  expect(nameOf(signedIn(typed), stored)).toBe(name);
});

/*
 * Follows her through ordinary use: the first start, reminders, the PIN lock, the back key, links,
 * and language and theme. Each test goes through the screens as she would and checks both the
 * texts and what was stored or scheduled. Where something must last, the process is ended and
 * opened again, so that only stored data can explain what is seen.
 */
import assert from 'node:assert/strict';
import { STORAGE_KEYS } from '@/storage/keys';
import type { DailyLogs, PeriodLog, UserProfile } from '@/storage/types';
import { SAMPLE_DAY } from '../../e2e/support/scenarios';
import { expectTexts, phoneTest, tapEach } from './phoneTest';

const { PROFILE, PERIOD_LOGS, DAILY_LOGS } = STORAGE_KEYS;

phoneTest('her first day: a headache, water, and a period only when she says so', { data: 'firstRun' }, (phone) => {
  phone.tap('Continue without login');
  phone.type('Name', 'Asha');
  tapEach(phone, 'Next', 'Next', 'Get Started');
  expectTexts(phone, 'Asha', 'Ready to Track');
  assert.equal(phone.stored<UserProfile>(PROFILE)?.onboarded, true);

  tapEach(phone, 'Log Period / Symptoms', 'Water, Symptoms & More', 'Headache', 'Save', 'Only save the day');
  expectTexts(phone, 'Ready to Track');
  phone.tap('Add 250ml water');
  // Undefined, not an empty list: saving the headache and the water must not have written the key
  // at all.
  assert.equal(phone.stored(PERIOD_LOGS), undefined);
  const today = phone.stored<DailyLogs>(DAILY_LOGS)?.[SAMPLE_DAY];
  assert.deepEqual([today?.physicalSymptoms, today?.waterMl], [['Headache'], 250]);

  // This time no symptom is picked, and the same button starts a period on the sample day, with
  // its end left open.
  tapEach(phone, 'Log Period / Symptoms', 'Save');
  expectTexts(phone, 'Day 1');
  assert.deepEqual(
    phone.stored<PeriodLog[]>(PERIOD_LOGS)?.map(({ startDate, endDate }) => [startDate, endDate]),
    [[SAMPLE_DAY, undefined]],
  );
});

phoneTest(
  'a reminder reaches the phone once she allows it, and goes when she turns it off',
  { data: 'regular' },
  (phone) => {
    tapEach(phone, 'Notifications', 'Reminders', /^Notifications disabled/, 'Period reminder', 'Daily check-in');
    expectTexts(phone, '2 scheduled');
    // A Map keeps the order of insertion, so the period reminder comes first because it was tapped
    // first.
    const [period, daily] = phone.device.alarms.values();
    // Months count from 0 in a Date, so this is 2 July 2026 at 9:00 local time.
    assert.deepEqual(new Date(Number(period?.trigger?.timestamp)), new Date(2026, 6, 2, 9));
    assert.deepEqual([daily?.trigger?.type, daily?.trigger?.hour], ['daily', 21]);

    phone.tap('Period reminder');
    assert.deepEqual([...phone.device.alarms.keys()], ['miravel-daily-log']);
  },
);

phoneTest('the lock hides everything until her PIN, whenever she comes back', { data: 'regular' }, (phone) => {
  phone.navigate('ProfileSecurity');
  tapEach(phone, 'Security', 'App Lock');
  phone.type('New PIN', '2468');
  phone.type('Confirm PIN', '2468');
  phone.tap('Save PIN');

  phone.leave();
  assert.deepEqual(phone.texts(), []);
  phone.open();
  // On the lock screen the back key leaves the app and must not uncover the page behind it.
  phone.pressBack();
  assert.equal(phone.device.appState, 'background');
  phone.open();
  tapEach(phone, '1', '1', '1', '1');
  expectTexts(phone, 'Incorrect PIN · 4 attempts left before lockout');
  tapEach(phone, '2', '4', '6', '8');
  // After a stay in the background she returns to the page she had left. After the end of the
  // process, below, the PIN leads to the home screen instead.
  expectTexts(phone, 'Profile & Sync');

  phone.end();
  phone.open();
  expectTexts(phone, 'Enter your security PIN to unlock');
  tapEach(phone, '2', '4', '6', '8');
  expectTexts(phone, 'Day 12');
});

phoneTest(
  'the back key leads home step by step, and out of the app only after a question',
  { data: 'regular' },
  (phone) => {
    tapEach(phone, 'Settings', 'Language & appearance', 'App theme');
    phone.pressBack();
    expectTexts(phone, 'Language & appearance');
    phone.pressBack();
    phone.pressBack();
    expectTexts(phone, 'Day 12');
    // The first press raises the exit question and the second one closes it, so the home screen is
    // still there. The third asks again, and only then is it answered.
    phone.pressBack();
    phone.pressBack();
    expectTexts(phone, 'Day 12');
    phone.pressBack();
    phone.tap('Exit');
    assert.equal(phone.device.appState, 'background');
  },
);

phoneTest('links open what they name, in the running app and from its icon on', { data: 'regular' }, (phone) => {
  phone.openLink('miravel://calendar');
  expectTexts(phone, 'June 2026');
  phone.end();
  // The process has ended here, so the link has to start the app and still reach its page.
  phone.openLink('miravel://todo');
  expectTexts(phone, 'To-Do List');
});

phoneTest('language and theme change at once, and stay', { data: 'regular' }, (phone) => {
  phone.navigate('LanguageAppearance');
  // The theme's label is already Hindi, so the second tap finds it only if the language changed at
  // once.
  tapEach(phone, 'हिन्दी', 'डार्क');
  const { language, theme } = phone.stored<UserProfile>(PROFILE) ?? {};
  assert.deepEqual([language, theme], ['hi', 'dark']);
  phone.end();
  phone.open();
  expectTexts(phone, 'नमस्ते,', 'दिन 12');
});

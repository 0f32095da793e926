/*
 * Takes the app on a simulated phone through troubles that Android can bring: a stay in the
 * background, a double tap, a remade activity, a process ended during a save, a full disk and a
 * refused permission. Each test works the screens by their texts, then compares what is shown with
 * what reached the store or the device.
 */
import assert from 'node:assert/strict';
import { HOUR_MS } from '@/base/dates';
import { STORAGE_KEYS } from '@/storage/keys';
import type { DailyLogs, PeriodLog } from '@/storage/types';
import { SAMPLE_DAY } from '../../e2e/support/scenarios';
import type { Phone } from './phone';
import { expectTexts, phoneTest, tapEach } from './phoneTest';

const { PERIOD_LOGS, DAILY_LOGS } = STORAGE_KEYS;

const periodsOn = (phone: Phone) => phone.stored<PeriodLog[]>(PERIOD_LOGS) ?? [];

phoneTest('back from the background she finds what she was typing, and the new day', { data: 'regular' }, (phone) => {
  phone.tap('Log Period / Symptoms');
  phone.type('Notes', 'Slept badly');
  phone.leave();
  // Fifteen hours carry the clock past midnight: without the wait, the same data shows Day 12.
  phone.wait(15 * HOUR_MS);
  phone.open();
  // The back key raises the question because the typed note is still in the form.
  phone.pressBack();
  expectTexts(phone, 'Discard your changes?');
  phone.tap('Discard');
  expectTexts(phone, 'Day 13');
});

phoneTest('a quick tap counts, but the second half of a double tap saves nothing', { data: 'empty' }, (phone) => {
  phone.tap('Log Period / Symptoms', 150);
  phone.tap('Save', 270);
  assert.deepEqual(periodsOn(phone), []);
  phone.tap('Save');
  assert.equal(periodsOn(phone).length, 1);
});

phoneTest('an activity made anew in the same process does everything once', { data: 'locked' }, (phone) => {
  const unlock = () => tapEach(phone, '2', '4', '6', '8');
  unlock();
  phone.navigate('Calendar');
  phone.remakeActivity();
  expectTexts(phone, 'Enter your security PIN to unlock');
  unlock();
  const before = phone.stored<DailyLogs>(DAILY_LOGS)?.[SAMPLE_DAY]?.waterMl ?? 0;
  phone.tap('Add 250ml water');
  assert.equal(phone.stored<DailyLogs>(DAILY_LOGS)?.[SAMPLE_DAY]?.waterMl, before + 250);
  phone.pressBack();
  expectTexts(phone, 'Exit Miravel Care?');
});

phoneTest('ended at any moment of a save, it starts again on whole records', { data: 'tenYears' }, (phone) => {
  const days = () => phone.stored<DailyLogs>(DAILY_LOGS) ?? {};
  const before = days()[SAMPLE_DAY]?.waterMl ?? 0;
  let waterMl = before;
  for (const ms of [0, 2, 4, 6, 8, 10, 12]) {
    phone.tap('Add 250ml water', ms);
    phone.end();
    phone.open();
    const found = days()[SAMPLE_DAY]?.waterMl ?? 0;
    // Both outcomes are whole: from 500 ml the next start may find 500 or 750, but nothing else.
    assert.ok(found === waterMl || found === waterMl + 250, `${waterMl} ml became ${found} ml`);
    assert.deepEqual([Object.keys(days()).length, periodsOn(phone).length], [3650, 130]);
    // The next round builds on what was found, so a tap lost at one moment doesn't fail the later
    // ones.
    waterMl = found;
  }
  // Without this the loop would also pass if none of the seven saves ever reached the disk.
  assert.ok(waterMl > before);
});

phoneTest('a full disk loses nothing that she has entered', { data: 'empty' }, (phone) => {
  phone.tap('Log Period / Symptoms');
  phone.device.isDiskFull = true;
  tapEach(phone, 'Heavy', 'Save');
  assert.deepEqual(periodsOn(phone), []);
  phone.device.isDiskFull = false;
  // The flow isn't chosen again, so 'heavy' in the record shows that the form kept it through the
  // failed save.
  phone.tap('Save');
  assert.deepEqual(
    periodsOn(phone).map(({ startDate, flow }) => [startDate, flow]),
    [[SAMPLE_DAY, 'heavy']],
  );
});

phoneTest(
  'without the permission no reminder claims to be set',
  { data: 'regular', isPermissionGiven: false },
  (phone) => {
    tapEach(phone, 'Notifications', 'Reminders', /^Notifications disabled/, 'Period reminder');
    expectTexts(phone, 'Enable notifications in device settings.', 'Notifications disabled');
    assert.equal(phone.device.alarms.size, 0);
  },
);

import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Locator, Page } from 'playwright-core';
import type { DateKey } from '@/base/dates';
import { GIFT_CLAIMS_STORAGE_KEY } from '@/rewards/giftClaims';
import { STORAGE_KEYS } from '@/storage/keys';
import type { DailyLogs, PeriodLog } from '@/storage/types';
import { phoneWithPet } from './support/pet';
import { middleOf, NARROW, type PhoneOptions, readRecord, tapQuickly } from './support/phone';
import { scenario } from './support/scenarios';
import { browserSuite, button, see, seeNo, sheet, tab, tapInSheet } from './support/suite';

const app = browserSuite();

/** Every period as its dates, and of every day what it holds. */
async function storedIn(page: Page) {
  const periods = await readRecord<PeriodLog[]>(page, STORAGE_KEYS.PERIOD_LOGS);
  const days = await readRecord<DailyLogs>(page, STORAGE_KEYS.DAILY_LOGS);
  const held = Object.values(days ?? {}).map(({ date, physicalSymptoms = [], waterMl, waterGlasses, ...rest }) => {
    const others = Object.entries(rest).flatMap(([name, value]) => (`${value}` ? `${name} ${value}` : []));
    return [date, ...physicalSymptoms, ...(waterMl ? [`${waterMl} ml`] : []), ...others].join(', ');
  });
  return [...(periods ?? []).map(({ startDate, endDate }) => `${startDate} to ${endDate}`), ...held];
}

test('a week in a hurry leaves nothing in the store that she has not said', async () => {
  const page = await app.open({ ...scenario('firstRun'), reducedMotion: 'reduce' });
  const holds = async (...records: string[]) => assert.deepEqual(await storedIn(page), records);

  async function saveInSheet(...names: (string | RegExp)[]) {
    await tapInSheet(page, ...names);
    await seeNo(sheet(page));
  }
  async function comeBackOn(day: DateKey) {
    await page.clock.setSystemTime(new Date(`${day}T08:00`));
    await page.reload();
  }

  await button(page, 'Continue without login').click();
  await page.getByLabel('Name', { exact: true }).fill('Asha');
  await button(page, 'Next').click();
  await tapQuickly(page, await middleOf(button(page, /^Last Period Start Date/)));
  await page.goBack();
  await seeNo(sheet(page));
  for (const name of ['Next', 'Get Started']) await button(page, name).click();
  await see(page.getByText('Ready to Track'));
  await holds();

  // A headache, first given up half-way.
  await button(page, 'Log Period / Symptoms').tap();
  await tapInSheet(page, /^Water, Symptoms/, 'Headache', 'Save');
  await see(page.getByText('Did your period start today?'));
  await page.goBack();
  await seeNo(page.getByText('Did your period start today?'));
  // Its second half would open the calendar.
  await button(page, 'Cancel').tap({ trial: true });
  await tapQuickly(page, await middleOf(button(page, 'Cancel')));
  await seeNo(sheet(page));
  await see(page.getByTestId('screen-Dashboard'));
  await holds();
  await button(page, 'Log Period / Symptoms').tap();
  await saveInSheet(/^Water, Symptoms/, 'Headache', 'Save', 'Only save the day');
  await button(page, 'Add 250ml water').tap();
  await see(page.getByText('13% • 1 glass'));
  await holds('2026-06-17, Headache, 250 ml');

  // A period, logged on the wrong day and deleted.
  await comeBackOn('2026-06-18');
  await tapQuickly(page, await middleOf(button(page, 'Log Period / Symptoms')));
  await saveInSheet('Save');
  await holds('2026-06-18 to undefined', '2026-06-17, Headache, 250 ml');
  await button(page, 'Update Period Log').tap();
  await saveInSheet('Delete period from 18 June', 'Delete');
  await holds('2026-06-17, Headache, 250 ml');
  await button(page, 'Log Period / Symptoms').tap();
  await saveInSheet('Yesterday', 'Save');
  const firstDay = '2026-06-17, Headache, 250 ml';
  await holds('2026-06-17 to undefined', firstDay);

  // A note in the middle of it, dropped and then written again.
  await comeBackOn('2026-06-19');
  await button(page, 'Update Period Log').tap();
  await page.getByLabel('Notes').fill('Tired');
  await page.goBack();
  await saveInSheet('Discard');
  await holds('2026-06-17 to undefined', firstDay);
  await button(page, 'Update Period Log').tap();
  await page.getByLabel('Notes').fill('Tired');
  await saveInSheet('Save');
  const thirdDay = '2026-06-19, notes Tired';
  await holds('2026-06-17 to undefined', firstDay, thirdDay);

  // It lasts longer than the app expects, and a double tap is no answer.
  await comeBackOn('2026-06-23');
  await tab(page, 'Calendar').tap();
  await button(page, 'Log').tap();
  // Its second half would open the home.
  await button(page, 'Cancel').tap({ trial: true });
  await tapQuickly(page, await middleOf(button(page, 'Cancel')));
  await seeNo(sheet(page));
  await see(page.getByTestId('screen-Calendar'));
  await button(page, 'Log').tap();
  // Once the sheet has come to rest.
  await button(page, 'Save').tap({ trial: true });
  await tapQuickly(page, await middleOf(button(page, 'Save')));
  await see(page.getByText('Is this a new period?'));
  await holds('2026-06-17 to undefined', firstDay, thirdDay);
  await saveInSheet('Same period, until 23 June');
  await holds('2026-06-17 to 2026-06-23', firstDay, thirdDay);
});

test('on a small phone both keys of the lock count that she hits quickly and close together', async () => {
  const page = await app.open({ ...scenario('locked'), viewport: NARROW });
  const [one, two] = [await middleOf(button(page, '1')), await middleOf(button(page, '2'))];
  await tapQuickly(page, { ...one, x: one.x + 20 }, [{ ...two, x: two.x - 20 }]);
  await see(page.getByLabel('2 of 4 digits entered'));
});

type Walk = { phone?: PhoneOptions; at?: string; taps: (string | RegExp)[]; ends: string | RegExp };

const CUDDLE = 'Send Gentle Cuddle';
const tokens = { ...scenario('empty').records, [GIFT_CLAIMS_STORAGE_KEY]: { localTokenBalance: 40 } };

const WALKS: Record<string, Walk> = {
  'a period, logged by the date picker and deleted again': {
    // biome-ignore format: one line for each sheet
    taps: [
      'Log Period / Symptoms', 'Yesterday', /^Start Date/, '2026-06-15', 'Confirm', 'Heavy', 'Save',
      'Update Period Log', 'Delete period from 15 June', 'Delete',
    ],
    ends: 'Ready to Track',
  },
  "a day of the calendar, and the daily log's marks": {
    at: '/#calendar',
    // biome-ignore format: one line for each sheet
    taps: [
      'Tuesday, 16 June 2026', 'Headache', 'Cancel',
      'Open daily log', 'Period Start', 'Period End', 'Add 500 ml', 'Add 500 ml', 'Save Log',
    ],
    ends: '1.0L water',
  },
  'three cuddles': {
    phone: phoneWithPet(),
    taps: ['Pet Companion', 'Claim', 'Give Affection', CUDDLE, CUDDLE, CUDDLE, /^Complete/],
    ends: /^Ziru radiates warmth/,
  },
  'three to-dos, ticked as they leave': {
    // biome-ignore format: one line for each part of the screen
    taps: [
      'Open To-Do List', /^\+ Drink/, /^\+ Take iron/, /^\+ 15-min/,
      'Pending', /^15-min/, /^Take iron/, /^Drink/,
    ],
    ends: '0 pending · 3 completed',
  },
  'a game, paused, finished and played again': {
    at: '/#game',
    taps: ['Bubble Popper', 'Pearl orb', 'Pause', 'Resume', 'Pause', 'Resume', 'Finish (1)', 'Play Again'],
    ends: /^Finish$/,
  },
  'a reward': {
    phone: { ...scenario('empty'), records: tokens },
    at: '/rewards-catalog',
    taps: ['Redeem', /^Redeem: Wellness/, 'Confirm Redemption', 'Done'],
    ends: 'Your Redeemed Rewards',
  },
  'the dialogs of the settings, and messages': {
    phone: scenario('regular'),
    // biome-ignore format: one line for each screen
    taps: [
      'Period info', 'OK', 'PMS info', 'OK',
      'Settings', /^App Experience/, 'Close', /^Profile & Security/, 'Security', 'App Lock', 'Cancel', 'App Lock',
    ],
    ends: 'Save PIN',
  },
};

/** Where she sees the control: no sheet lies above it, nor one on its way out. */
async function placeInSight(page: Page, control: Locator) {
  const place = await middleOf(control);
  await page.waitForFunction(
    ({ element, x, y }) =>
      document.elementFromPoint(x, y)?.closest('[role=dialog]') === element?.closest('[role=dialog]'),
    { element: await control.elementHandle(), ...place },
  );
  return place;
}

for (const [name, { phone = scenario('empty'), at, taps, ends }] of Object.entries(WALKS)) {
  test(`at a tap every 400 ms the first one counts: ${name}`, async () => {
    const page = await app.open({ ...phone, reducedMotion: 'reduce' }, at);
    const control = (name: string | RegExp) =>
      (['tab', 'checkbox', 'switch'] as const)
        .reduce((any, role) => any.or(page.getByRole(role, { name, exact: true })), button(page, name))
        .last();

    let rested: unknown;
    for (const name of taps) {
      const [{ x, y }] = await Promise.all([placeInSight(page, control(name)), rested]);
      await page.touchscreen.tap(x, y);
      rested = sleep(400);
    }
    await see(page.getByText(ends));
  });
}

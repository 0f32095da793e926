import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { STORAGE_KEYS } from '@/storage/keys';
import type { DailyLogs, PeriodLog } from '@/storage/types';
import { middleOf, readRecord, swipe, tapQuickly } from './support/phone';
import { SAMPLE_DAY, scenario } from './support/scenarios';
import { browserSuite, button, calendarDay, see, seeNo, sheet, tapInSheet } from './support/suite';

const app = browserSuite();

const storedPeriods = async (page: Page) => (await readRecord<PeriodLog[]>(page, STORAGE_KEYS.PERIOD_LOGS)) ?? [];

test('two taps log a period, which is still there after a restart', async () => {
  const page = await app.open(scenario('empty'), '/#calendar');
  await button(page, 'Log').tap();
  await tapInSheet(page, 'Save');
  await seeNo(sheet(page));
  await see(page.getByText('Today · Menstrual Phase'));

  await page.reload();
  await see(page.getByText('Today · Menstrual Phase'));
  await see(page.getByText('Jul 15 – Jul 19'));
});

test('ending the period today moves nothing that she taps next', async () => {
  const page = await app.open({ ...scenario('empty'), viewport: { width: 360, height: 700 } }, '/#calendar');
  await button(page, 'Log').tap();
  const flow = button(page, 'Heavy');
  const before = await middleOf(flow);
  await tapInSheet(page, 'Ended Today');
  await see(button(page, 'Clear End'));
  assert.deepEqual(await middleOf(flow), before);
});

test('a period is ended through the date picker, and deleted', async () => {
  const page = await app.open(scenario('onePeriod'), '/#calendar');
  await calendarDay(page, '2026-06-11').tap();
  await tapInSheet(page, /^End Date/, '2026-06-10');
  await page.goBack();
  await see(sheet(page).getByText('13 Jun 2026'));

  await tapInSheet(page, /^End Date/, '2026-06-15');
  await button(page, 'Confirm').tap({ trial: true });
  await tapQuickly(page, await middleOf(button(page, 'Confirm')));
  await tapInSheet(page, 'Heavy', 'Save');
  await seeNo(sheet(page));
  assert.deepEqual(await storedPeriods(page), [
    { id: '1001', startDate: '2026-06-09', endDate: '2026-06-15', flow: 'medium' },
  ]);
  assert.equal((await readRecord<DailyLogs>(page, STORAGE_KEYS.DAILY_LOGS))?.['2026-06-11']?.flow, 'heavy');

  await calendarDay(page, '2026-06-15').tap();
  await tapInSheet(page, 'Delete period from 9 June to 15 June', 'Delete');
  await see(button(page, 'Log this day'));
  assert.deepEqual(await storedPeriods(page), []);
});

test('a day is logged in Hindi and summed up on its card', async () => {
  const page = await app.open(scenario('onePeriod', { language: 'hi' }), '/#calendar');
  await button(page, 'इस दिन को दर्ज करें').tap();
  await tapInSheet(page, '500 मिली जोड़ें', '250 मिली जोड़ें', 'थकान', 'वजन, तापमान व नींद');
  await page.getByLabel('नींद (घंटे)').fill('7.5');
  await tapInSheet(page, 'सहेजें');
  await seeNo(sheet(page));

  for (const chip of ['0.75L पानी', '1 लक्षण', '7.5h नींद']) await see(page.getByText(chip));
  const days = await readRecord<DailyLogs>(page, STORAGE_KEYS.DAILY_LOGS);
  assert.deepEqual(days?.[SAMPLE_DAY]?.physicalSymptoms, ['थकान']);
  assert.equal((await storedPeriods(page)).length, 1);
});

test('a period that overlaps another is refused, and what she typed stays', async () => {
  const page = await app.open(scenario('regular'), '/#log');
  await page.getByLabel('Notes').fill('Second day');
  await tapInSheet(page, /^Start Date/, '2026-06-05', 'Confirm', 'Ended Today', 'Save');
  await see(sheet(page).getByText(/overlaps with an existing period \(2026-06-06/));
  assert.equal(await page.getByLabel('Notes').inputValue(), 'Second day');
  assert.equal((await storedPeriods(page)).length, 7);
});

test('"Log" edits the period that is running, and files the extras under today', async () => {
  const page = await app.open(scenario('empty'), '/#calendar');
  await button(page, 'Log').tap();
  await tapInSheet(page, 'Yesterday', 'Save');
  await seeNo(sheet(page));

  await button(page, 'Log').tap();
  await see(sheet(page).getByText('Edit Period'));
  await tapInSheet(page, /^Water, Symptoms/, 'Add 500 ml', 'Save');
  await see(page.getByText('0.5L water'));
  assert.equal((await storedPeriods(page)).length, 1);
});

/** Right of the middle, where a question has its yes. */
async function doubleTapRightOn(page: Page, target: Locator) {
  await target.tap({ trial: true });
  const { x, y } = await middleOf(target);
  await tapQuickly(page, { x: x + 30, y });
}

test('the second half of a double tap answers no question', async () => {
  const { records, now } = scenario('empty');
  const periods = [{ id: '1', startDate: '2026-06-12' }];
  const page = await app.open({ now, records: { ...records, [STORAGE_KEYS.PERIOD_LOGS]: periods } }, '/#calendar');
  await button(page, 'Log').tap();
  await doubleTapRightOn(page, button(page, 'Save'));
  await tapInSheet(page, 'Same period, until 17 June');
  await seeNo(sheet(page));

  await calendarDay(page, '2026-06-12').tap();
  await doubleTapRightOn(page, button(page, 'Delete period from 12 June to 17 June'));
  await button(page, 'Delete').tap({ trial: true });
  assert.deepEqual(await storedPeriods(page), [{ ...periods[0], endDate: SAMPLE_DAY }]);
});

test('a swipe turns the month without opening the day under the finger', async () => {
  const page = await app.open(scenario('regular'), '/#calendar');
  const day = await calendarDay(page, '2026-06-19').boundingBox();
  assert.ok(day);
  await swipe(page, { x: day.x + 20, y: day.y + 20 }, -160);
  await see(page.getByRole('heading', { name: 'July 2026', exact: true }));
  // A browser takes a tap so soon after a flick for the wish to stop it.
  await button(page, 'Jump to today').click();
  await see(page.getByRole('heading', { name: 'June 2026', exact: true }));
  assert.equal(await sheet(page).count(), 0);
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import { STORAGE_KEYS } from '@/storage/keys';
import type { DailyLogs } from '@/storage/types';
import { readRecord, swipe } from './support/phone';
import { scenario } from './support/scenarios';
import { browserSuite, button, calendarDay, see, seeNo, sheet, tab, tapInSheet } from './support/suite';

const app = browserSuite();

test('a day is logged from the calendar, and the report counts it', async () => {
  const page = await app.open(scenario('onePeriod'), '/#calendar');
  await button(page, 'Open daily log').tap();
  await button(page, 'Add 500 ml').tap();
  await button(page, 'Symptoms').tap();
  await page.getByRole('checkbox', { name: 'Headache' }).tap();
  await see(page.getByText('2 logged'));
  await button(page, 'Save Log').last().tap();

  await see(page.getByText('0.5L water'));
  await see(page.getByText('1 symptom'));
  await tab(page, 'Reports').tap();
  await see(page.getByText(/Headache/));
});

test('the log opens on the chosen day, turns by a swipe, and closes onto that day', async () => {
  const page = await app.open(scenario('onePeriod'), '/#calendar');
  await button(page, 'Previous Month').tap();
  await calendarDay(page, '2026-05-20').tap();
  await see(sheet(page));
  await page.goBack();
  await button(page, 'Open daily log').tap();
  await see(page.getByText('Wed, 20 May'));

  const title = await page.getByTestId('month-title').boundingBox();
  assert.ok(title);
  await swipe(page, { x: title.x + 10, y: title.y + 20 }, 100);
  await see(page.getByText('Fri, 20 Mar'));
  await page.getByLabel('Enter ml').fill('900');
  // Chromium takes a touch just after a swipe for the end of its fling, not for a tap.
  await button(page, 'Close').click();

  await see(page.getByText('Wednesday, 20 May 2026'));
  await see(calendarDay(page, '2026-05-12'));
  const days = await readRecord<DailyLogs>(page, STORAGE_KEYS.DAILY_LOGS);
  assert.deepEqual(
    Object.values(days ?? {}).map(({ date, waterMl }) => [date, waterMl]),
    [['2026-03-20', 900]],
  );
});

test('pregnant, she moves the due date and sees no predictions until she has logged a period again', async () => {
  const page = await app.open(scenario('pregnant'));
  const countColours = () =>
    button(page, / June 2026/).evaluateAll(
      (days) => new Set(days.map((day) => getComputedStyle(day).backgroundColor)).size,
    );

  await button(page, 'Manage Pregnancy Mode').tap();
  await button(page, '1 wk later').tap();
  await see(page.getByText('03 Nov 2026'));
  await button(page, 'Back').tap();

  await tab(page, 'Calendar').tap();
  await see(page.getByText('Cycle insights'));
  await see(page.getByText('Track daily symptoms and wellness status.'));
  assert.equal(await countColours(), 2); // the selected day, and all the others

  await tab(page, 'Dashboard').tap();
  await button(page, 'Manage Pregnancy Mode').tap();
  await page.getByRole('radio', { name: /Period Tracking/ }).tap();
  await see(page.getByText('Period tracking restored.'));
  await page.goBack();
  await tab(page, 'Calendar').tap();
  await see(page.getByText('Cycle insights'));
  await see(page.getByText('Track daily symptoms and wellness status.'));

  await button(page, 'Log').tap();
  await tapInSheet(page, 'Save', 'Yes, my period');
  await seeNo(page.getByText('Track daily symptoms and wellness status.'));
  assert.ok((await countColours()) > 2);
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { STORAGE_KEYS } from '@/storage/keys';
import type { DailyLogs, PeriodLog } from '@/storage/types';
import { middleOf, readRecord } from './support/phone';
import { SAMPLE_DAY, scenario } from './support/scenarios';
import { browserSuite, button, see, seeNo, sheet, until } from './support/suite';

const app = browserSuite();

const ring = (page: Page, name: RegExp) => page.getByRole('img', { name });

async function storedToday(page: Page) {
  return (await readRecord<DailyLogs>(page, STORAGE_KEYS.DAILY_LOGS))?.[SAMPLE_DAY];
}

async function dragDeck(page: Page, dx: number) {
  const deck = page.getByTestId('insight-deck');
  await deck.hover();
  const { x, y } = await middleOf(deck);
  await page.mouse.down();
  await page.mouse.move(x + dx, y, { steps: 10 });
  await page.mouse.up();
}

test('two taps log a period, and the late warning gives way to day 1', async () => {
  const page = await app.open(scenario('late1'));
  await see(page.getByText('Period 1 Day Late', { exact: true }));
  await button(page, 'Log Period / Symptoms').tap();
  await button(page, /^Save/).tap();

  await see(ring(page, /^Day 1 of \d+ day cycle\. Period Active/));
  await seeNo(page.getByText(/Day Late/));
  await seeNo(sheet(page));
  const periods = await readRecord<PeriodLog[]>(page, STORAGE_KEYS.PERIOD_LOGS);
  assert.equal(periods?.at(-1)?.startDate, SAMPLE_DAY);
});

test('quick taps on water and the supplement all count, and survive a reload', async () => {
  const page = await app.open(scenario('regular'));
  await button(page, 'Add 250ml water').dblclick();
  await button(page, /Iron \/ Vit/).tap();
  await see(page.getByText('75% • 6 glasses'));
  // A tap shows before it is stored, and the reload must not overtake the last one.
  await until(async () => (await storedToday(page))?.physicalSymptoms?.length === 2);

  await page.reload();
  await see(page.getByText('75% • 6 glasses'));
  await see(page.getByText('Taken ✓'));
  assert.deepEqual((await storedToday(page))?.physicalSymptoms, ['Cramps', 'iron_supplement']);
});

test('a short drag leaves the insight in front and opens nothing; a long one brings the next', async () => {
  const page = await app.open(scenario('regular'));
  await dragDeck(page, 40);
  await dragDeck(page, -140);
  await see(button(page, /Nourishment & Body Care/));
  assert.equal(await sheet(page).count(), 0);
});

test('with the backend down the home is complete, forecast included', async () => {
  const page = await app.prepare(scenario('regular'));
  await page.route('**/api/**', (route) => route.abort());
  const refused = page.waitForEvent('requestfailed', (request) => request.url().includes('/broadcasts'));
  await page.goto('/');
  await refused;

  await see(ring(page, /^Day 12 of 28 day cycle\. 17 days until period/));
  await see(button(page, '1 day streak'));
  await see(page.getByText('Your Progress'));
  assert.equal(await page.getByRole('alert').count(), 0);

  await button(page, /Ovulation & Peak Vitality/).tap();
  await see(page.getByText('Jul 4 – Jul 8'));
  await page.goBack();
  await seeNo(sheet(page));
});

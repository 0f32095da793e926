import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { STORAGE_KEYS } from '@/storage/keys';
import type { DailyLogs } from '@/storage/types';
import { createAccount } from './support/accounts';
import { readRecord } from './support/phone';
import { scenario } from './support/scenarios';
import { browserSuite, button, openFromMenu, see, tapInSheet } from './support/suite';

const app = browserSuite();
const TAPS = 8;

const water = (page: Page) => page.getByLabel('Add 250ml water');

/** Another tab of the same browser, which shares the store. */
async function openTab(page: Page) {
  const other = await page.context().newPage();
  await other.goto('/');
  await see(water(other));
  return other;
}

/** Quicker than any finger, so that the two tabs meet in the store. */
const drink = (page: Page) =>
  page.evaluate(async (taps) => {
    for (let tap = 0; tap < taps; tap++) {
      document.querySelector<HTMLElement>('[aria-label="Add 250ml water"]')?.click();
      await new Promise((rested) => setTimeout(rested, 40));
    }
  }, TAPS);

async function glassesOf(page: Page) {
  const days = Object.values((await readRecord<DailyLogs>(page, STORAGE_KEYS.DAILY_LOGS)) ?? {});
  return days.map(({ waterMl = 0 }) => waterMl / 250);
}

test('two tabs lose no glass of water, though both are tapped at once while one of them syncs', async () => {
  const { now, records } = scenario('empty');
  const account = await createAccount(app.server(), 'Asha Verma', 'two.tabs@example.org');
  const page = await app.open({ now, records: { ...records, ...account.records } });
  await see(water(page));
  const other = await openTab(page);
  const third = await openTab(page);
  await openFromMenu(third, /Profile & Security$/);
  const uploaded = third.waitForResponse('**/sync/vault/push');
  await button(third, /^Sync/).tap();
  await Promise.all([drink(page), drink(other)]);
  assert.ok((await uploaded).ok());
  await page.waitForFunction((text) => document.body.textContent.includes(text), `${(TAPS * 2) / 4}.0L`);
  assert.deepEqual(await glassesOf(page), [TAPS * 2]);
});

test('what she logs in one tab shows in the other, and signing out ends both', async () => {
  const page = await app.open(scenario('empty'));
  await see(water(page));
  const other = await openTab(page);
  await button(page, 'Log Period / Symptoms').tap();
  await tapInSheet(page, 'Save');
  await see(other.getByText('Day 1'));

  await openFromMenu(page, /Profile & Security$/);
  await button(page, 'Logout').tap();
  await tapInSheet(page, /Erase Records/);
  await see(other.getByText(/Continue without login/i));
});

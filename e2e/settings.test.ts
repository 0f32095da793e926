import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { STORAGE_KEYS } from '@/storage/keys';
import type { UserProfile } from '@/storage/types';
import { readRecord } from './support/phone';
import { type ScenarioName, scenario } from './support/scenarios';
import { browserSuite, button, see, seeNo, sheet, tab, until } from './support/suite';

const app = browserSuite();

const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name });
const row = (page: Page, title: string) => page.getByRole('button', { name: title });
const storedProfile = (page: Page) => readRecord<UserProfile>(page, STORAGE_KEYS.PROFILE);

async function openSettings(data: ScenarioName = 'regular') {
  const page = await app.open(scenario(data));
  await tab(page, 'Settings').click();
  return page;
}

test('every row of the legal hub opens its page and comes back', async () => {
  const page = await openSettings();
  await button(page, 'About & legal').click();
  for (const [title, landmark] of [
    ['Privacy Policy (In-App)', '1. Data We Collect'],
    ['Terms of Service', '1. Acceptance of Terms'],
    ['About Miravel Care', 'Core Features'],
    ['About Tamrel Infotech', 'Company Profile'],
  ] as const) {
    await row(page, title).click();
    await see(heading(page, landmark));
    await button(page, 'Back').click();
  }
  await row(page, 'Medical Disclaimer').click();
  await button(page, 'Understood').click();
  await seeNo(sheet(page));
});

test('Hindi and a dark theme outlive a reload', async () => {
  const page = await openSettings();
  await button(page, 'Language & appearance').click();
  await page.getByRole('radio', { name: 'Midnight' }).click();
  await page.getByRole('radio', { name: 'हिन्दी' }).click();
  await see(page.getByText('भाषा बदलकर हिंदी कर दी गई है।'));
  // The choices are stored in the background.
  await until(async () => (await storedProfile(page))?.language === 'hi');
  await page.reload();
  await tab(page, 'सेटिंग्स').click();
  await see(page.getByText('हिन्दी · डार्क'));
});

test('a burst of the sky is offered only while there is a sky', async () => {
  const page = await openSettings();
  await button(page, 'Language & appearance').click();
  await button(page, 'App theme').click();
  const burst = button(page, /^Trigger Sky Shoot Burst/);
  await see(page.getByRole('switch', { name: /^Festive Snow/ }));
  assert.equal(await burst.count(), 0);
  await page.getByRole('radio', { name: /^Christmas Winter/ }).click();
  await burst.click();
  await see(page.getByTestId('burst-spark'));
});

test('from periods to pregnancy to partner and back, the due date stays', async () => {
  const page = await openSettings();
  await button(page, 'App Experience').click();
  await row(page, 'Mother & Pregnancy').click();
  await see(page.getByText('13 Mar'));
  await row(page, 'Partner Mode').click();
  await seeNo(sheet(page));
  await see(page.getByText('Live Shared View'));
  await button(page, 'App Experience').click();
  await row(page, 'Period Tracking').click();
  await see(tab(page, 'Reports'));
  assert.equal((await storedProfile(page))?.pregnancyDueDate, '2027-03-13');
});

test('a ticket fails offline, keeps its text, and then reaches the server', async () => {
  const page = await openSettings();
  await button(page, 'Help & support').click();
  await page.getByLabel('Email Address').fill('asha@example.com');
  await page.getByLabel('Subject').fill('My calendar');
  await page.getByLabel('Details').fill('It shows the wrong week.');
  await page.context().setOffline(true);
  await button(page, 'Submit Ticket').click();
  await see(page.getByText(/^Unable to connect/));
  await page.context().setOffline(false);

  const reply = page.waitForResponse('**/report');
  await button(page, 'Submit Ticket').click();
  assert.ok((await reply).ok());
  assert.equal((await reply).request().postDataJSON().message, 'It shows the wrong week.');
  await see(page.getByText('Ticket submitted. We will reply to asha@example.com.'));
});

import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import { test } from 'node:test';
import { isDeepStrictEqual } from 'node:util';
import type { Page } from 'playwright-core';
import { STORAGE_KEYS } from '@/storage/keys';
import { createAccount, PASSWORD } from './support/accounts';
import { readRecord } from './support/phone';
import { scenario } from './support/scenarios';
import {
  browserSuite,
  button,
  exactText,
  fill,
  openFromMenu,
  see,
  seeNo,
  sheet,
  tab,
  tapAndSee,
  tapInSheet,
  until,
} from './support/suite';

const app = browserSuite();

const records = (page: Page) =>
  Promise.all([readRecord(page, STORAGE_KEYS.PERIOD_LOGS), readRecord(page, STORAGE_KEYS.DAILY_LOGS)]);

async function openBackupScreen(page: Page) {
  await tab(page, 'Settings').tap();
  await button(page, /^Backup & restore/).tap();
}

async function logWaterAndReturn(page: Page) {
  await button(page, 'Back').tap();
  await button(page, 'Add 250ml water').tap();
  await openFromMenu(page, /Profile & Security$/);
  await see(exactText(page, 'Changes not synced'));
}

async function register(page: Page, email: string) {
  await openFromMenu(page, /Profile & Security$/);
  await tab(page, 'Create Account').tap();
  await fill(page, { 'Full Name': 'Asha Rao', Email: email, Password: PASSWORD });
  await tapAndSee(page, 'Create Account & Send OTP', 'OTP sent to your email.');
  await fill(page, { '6-Digit OTP Code': ` ${await app.server().lastCode(email)}` });
  await tapAndSee(page, 'Verify & Sync', 'Account verified & linked to your profile!');
}

test('she registers, syncs what she logs, signs out, and finds everything again', async () => {
  const email = 'asha@example.org';
  const page = await app.open(scenario('regular'));
  await register(page, email);
  await see(exactText(page, 'Synced'));

  await logWaterAndReturn(page);
  await tapAndSee(page, 'Restore Vault', 'will be lost: 1 day. Syncing first keeps them.');
  await tapInSheet(page, 'Cancel');
  await tapAndSee(page, 'Sync Now', 'Profile & cloud synced!');
  await see(exactText(page, 'Synced'));
  const synced = await records(page);

  await button(page, 'Sign Out').tap();
  await tapInSheet(page, 'Sign Out');
  await page.getByTestId('login-email').fill(email);
  assert.deepEqual(await records(page), [undefined, undefined]);
  await page.getByTestId('login-password').fill(PASSWORD);
  await page.keyboard.press('Enter');
  await see(page.getByTestId('screen-Dashboard'));
  // The home may stand before the last record is written.
  await until(async () => isDeepStrictEqual(await records(page), synced));
});

test('what says "Log In" opens the form on it, and "Create Account" on the other, from where Back returns', async () => {
  const page = await app.open(scenario('lonePartner'));
  const isChosen = (name: string) => see(page.getByRole('tab', { name, selected: true }));
  await button(page, 'Sign In & Connect').tap();
  await isChosen('Log In');
  await button(page, 'Back').tap();

  await tab(page, 'Sharing').tap();
  for (const name of ['Log In', 'Create Account']) {
    await button(page, 'Sign In or Create Account').tap();
    await tapInSheet(page, name);
    await isChosen(name);
    await button(page, 'Back').tap();
  }
});

test('a first backup that breaks off goes up at the next start', async () => {
  const page = await app.open(scenario('regular'));
  await page.route('**/sync/vault/push', (route) => route.abort());
  await register(page, 'rani@example.org');
  await see(exactText(page, 'Not synced yet'));
  await page.unroute('**/sync/vault/push');
  await page.goto('/');
  await openFromMenu(page, /Profile & Security$/);
  await see(exactText(page, 'Synced'));
});

test('with the server away a sign-out waits, and a restore brings the vault back', async () => {
  await createAccount(app.server(), 'Meera', 'meera@example.org');
  const page = await app.open(scenario('regular'));
  await openBackupScreen(page);
  await button(page, /^Local Storage/).tap();
  await tapInSheet(page, 'Log In');
  await fill(page, { Email: 'meera@example.org', Password: PASSWORD });
  await tapAndSee(page, 'Log In & Sync', /^Signed in/);
  const synced = await records(page);

  await page.goto('/');
  await openFromMenu(page, /Profile & Security$/);
  await logWaterAndReturn(page);
  const changed = await records(page);
  await page.route('**/api/**', (route) => route.abort());
  await button(page, 'Sign Out').tap();
  await tapInSheet(page, 'Sign Out');
  await see(exactText(page, 'Your latest changes are not backed up. Signing out erases them.'));
  await tapInSheet(page, 'Cancel');
  await seeNo(sheet(page));
  assert.deepEqual(await records(page), changed);

  await page.unroute('**/api/**');
  await button(page, 'Restore Vault').tap();
  await tapAndSee(page, 'Restore', 'Cloud vault restored!');
  await see(exactText(page, 'Synced'));
  assert.deepEqual(await records(page), synced);
});

test('after a change to an account without a backup the first run goes on with its questions', async () => {
  await createAccount(app.server(), 'Tara', 'tara@example.org');
  const { records, now } = scenario('regular');
  const page = await app.open({ now, records: { ...records, [STORAGE_KEYS.ACCOUNT_OWNER_EMAIL]: 'old@example.org' } });
  await openFromMenu(page, /Profile & Security$/);
  await fill(page, { Email: 'tara@example.org', Password: PASSWORD });
  await button(page, 'Log In & Sync').tap();
  await tapInSheet(page, 'Continue');
  await button(page, 'OK').tap();
  assert.equal(await page.getByTestId('q-name').inputValue(), 'Tara');
});

test('a backup file brings back what an erase has taken', async () => {
  const page = await app.open(scenario('regular'));
  await openBackupScreen(page);
  const before = await records(page);
  await button(page, 'Create backup').tap();
  await fill(page, { 'Encryption password (min 4 chars)': 'rose' });
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'Create .miravel').tap()]);
  const file = { name: download.suggestedFilename(), mimeType: '', buffer: await readFile(await download.path()) };

  await button(page, 'Reset All Data').tap();
  await fill(page, { 'Type DELETE to confirm': ' delete ' });
  await button(page, 'Delete All').tap();
  await button(page, 'Continue without login').tap();
  assert.deepEqual(await records(page), [undefined, undefined]);
  await page.getByTestId('q-name').fill('Asha');
  await button(page, /^Next/).tap();
  await button(page, /^Next/).tap();
  await button(page, /^(Get Started|Finish|Start)/).tap();

  await openBackupScreen(page);
  await button(page, 'Restore backup').tap();
  page.on('filechooser', (chooser) => chooser.setFiles(file));
  await fill(page, { 'Backup file password': 'lily' });
  await tapAndSee(page, 'Pick & Restore', 'Incorrect password for this backup.');
  await fill(page, { 'Backup file password': 'rose' });
  await tapAndSee(page, 'Pick & Restore', 'Backup restored successfully!');
  assert.deepEqual(await records(page), before);
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { STORAGE_KEYS } from '@/storage/keys';
import type { AppLockState } from '@/storage/types';
import { createAccount } from './support/accounts';
import { enlargeText, NARROW, readRecord, setTabVisible } from './support/phone';
import { scenario } from './support/scenarios';
import {
  browserSuite,
  button,
  enterPin,
  fill,
  openFromMenu,
  reloadAndStay,
  see,
  seeNo,
  sheet,
  tab,
  tapAndSee,
  tapInSheet,
} from './support/suite';

const app = browserSuite();

async function openSecurityTab(page: Page) {
  await openFromMenu(page, /Profile & Security$/);
  await tab(page, 'Security').tap();
}

async function setPin(page: Page) {
  await openSecurityTab(page);
  await page.getByRole('switch', { name: 'App Lock' }).tap();
  await fill(sheet(page), { 'New PIN': '1357', 'Confirm PIN': '1357' });
  await tapAndSee(page, 'Save PIN', 'PIN saved');
}

async function passGate(page: Page, password: string) {
  await fill(page, { 'Enter Vault Password': password });
  await button(page, 'Unlock Vault').tap();
}

const newPassword = (password: string) => ({ 'New Password': password, 'Confirm Password': password });

test('a PIN just set covers the app while she is away, and opens it again', async () => {
  const page = await app.open(scenario('regular'));
  await setPin(page);
  await fill(page, { Answer: 'half typed' });

  await setTabVisible(page, false);
  await see(page.getByTestId('splash'));
  await seeNo(page.getByText('Recovery Question'));

  await setTabVisible(page, true);
  for (const digit of '1357') await button(page, digit).tap();
  await see(page.getByText('Recovery Question'));
  assert.equal(await page.getByLabel('Answer', { exact: true }).inputValue(), 'half typed');
});

test('the keys of the lock stay under her thumb while it tells her of a wrong PIN', async () => {
  const page = await app.open({ ...scenario('locked'), viewport: NARROW });
  const keyAt = async () => {
    await enlargeText(page);
    return (await button(page, '5').boundingBox())?.y;
  };
  await see(button(page, /^Forgot PIN/));
  const before = await keyAt();
  await enterPin(page, '1111');
  await see(page.getByText('4 attempts left'));
  assert.equal(await keyAt(), before);
});

test('a lock turned on again after months never shuts her out by a PIN that she has forgotten', async () => {
  const { records, now } = scenario('locked');
  const lock = { ...(records[STORAGE_KEYS.APP_LOCK] as AppLockState), enabled: false };
  const page = await app.open({ records: { ...records, [STORAGE_KEYS.APP_LOCK]: lock }, now });
  await openSecurityTab(page);
  await page.getByRole('switch', { name: 'App Lock' }).tap();
  await see(button(page, 'Keep my earlier PIN'));
  await setTabVisible(page, false);
  await setTabVisible(page, true);

  await fill(sheet(page), { 'New PIN': '1357', 'Confirm PIN': '1357' });
  await tapAndSee(page, 'Save PIN', 'PIN saved');
  await setTabVisible(page, false);
  await setTabVisible(page, true);
  await enterPin(page, '1357');
  await see(page.getByText('Recovery Question'));
});

test('a half-written note waits behind the lock and the gate', async () => {
  const page = await app.open(scenario('regular'));
  await setPin(page);
  await fill(page, newPassword('Secret1'));
  await tapAndSee(page, 'Set Password', 'Password set');
  await button(page, 'Back').click();
  await openFromMenu(page, /^Secret Diary/);
  await passGate(page, 'Secret1');
  await button(page, 'New Entry').first().tap();
  await fill(page, { 'Secret Content': 'Half a thought' });
  await reloadAndStay(page);

  await setTabVisible(page, false);
  await setTabVisible(page, true);
  await see(button(page, '1'));
  await reloadAndStay(page);
  await enterPin(page, '1357');
  await passGate(page, 'Secret1');
  assert.equal(await page.getByLabel('Secret Content').inputValue(), 'Half a thought');

  // A stored note that she has opened and left as it was waits too, but a reload loses nothing.
  await fill(page, { Title: 'On the bus' });
  await tapAndSee(page, 'Save Encrypted', /encrypted & saved!$/);
  await button(page, 'Edit note').tap();
  await see(sheet(page).getByText('Edit Entry'));
  await setTabVisible(page, false);
  await setTabVisible(page, true);
  await see(button(page, '1'));
  const questions: string[] = [];
  page.on('dialog', (question) => {
    questions.push(question.type());
    return question.accept();
  });
  await page.reload();
  assert.deepEqual(questions, []);
});

test('a note outlives a change of the password and a reset by the question', async () => {
  const page = await app.open(scenario('regular'));
  await openFromMenu(page, /^Secret Diary/);
  await fill(page, newPassword('Secret1'));
  await button(page, 'Set Password').tap();
  await button(page, 'New Entry').first().tap();
  await tapAndSee(page, 'Save Encrypted', 'Please enter both a title and note content.');
  await see(sheet(page).getByText('Please enter both a title and note content.'));
  await fill(page, { Title: 'On the bus', 'Secret Content': 'Nobody else reads this.' });
  await tapAndSee(page, 'Save Encrypted', 'Diary note for 17 Jun 2026 encrypted & saved!');
  await button(page, 'Back').click();

  await openSecurityTab(page);
  await fill(page, { Answer: 'Pune', 'Diary Password': 'secret1' });
  await tapAndSee(page, 'Save Question', 'Recovery question saved');
  await fill(page, { 'Current Password': 'Secret1', ...newPassword('second') });
  await tapAndSee(page, 'Update Password', 'Password updated');
  await button(page, 'Forgot password? Reset').tap();
  await fill(sheet(page), { 'Your Answer': ' pune ', ...newPassword('third') });
  await tapAndSee(page, 'Reset', /^Password reset$/);

  await page.reload();
  await openFromMenu(page, /^Secret Diary/);
  await fill(page, { 'Enter Vault Password': 'Secret1' });
  await tapAndSee(page, 'Unlock Vault', 'Incorrect app security password.');
  await passGate(page, 'third');
  await page.getByText('[17 Jun 2026] On the bus').tap();
  await see(sheet(page).getByText('Nobody else reads this.'));
});

test('the home greets her by her new name, and logging out erases the phone', async () => {
  const page = await app.open(scenario('regular'));
  await openFromMenu(page, /Profile & Security$/);
  await button(page, 'Edit basic details').tap();
  await fill(page, { 'Full Name': ' Meera Nair ', Nickname: '' });
  await tapAndSee(page, 'Save', 'Profile updated');
  await page.reload();
  await see(page.getByText(/Meera/));

  await openFromMenu(page, /Profile & Security$/);
  await tapAndSee(page, 'Logout', /^You have no cloud backup\. Your profile, logs/);
  await button(page, 'Erase Records').tap();
  await seeNo(page.getByText('Profile & Sync'));
  assert.equal(await readRecord(page, STORAGE_KEYS.PERIOD_LOGS), undefined);
});

test('signed in, she finds herself on the board, and logging out waits for a backup', async () => {
  const { records, now } = scenario('regular');
  const account = await createAccount(app.server(), 'Asha Verma', 'asha@example.org');
  const page = await app.open({ now, records: { ...records, ...account.records } });
  await openFromMenu(page, /Leaderboard/);
  await see(page.getByText('You are in Top 10 (#1)'));
  await see(page.getByText('Others see you as "Asha Verma".'));
  // Saving her profile uploads a backup, too.
  await page.route('**/sync/**', (route) => route.abort());
  await button(page, 'Change nickname').tap();
  await fill(sheet(page), { Nickname: 'Ashi' });
  await tapInSheet(page, 'Save');
  await see(page.getByText('Others see you as "Ashi".'));

  await button(page, 'Logout').tap();
  await tapAndSee(page, 'Log Out', /^You have no cloud backup, and none could be made/);
  assert.ok(await readRecord(page, STORAGE_KEYS.PERIOD_LOGS));

  await page.unroute('**/sync/**');
  const upload = page.waitForResponse('**/sync/vault/push');
  await button(page, 'Try again').tap();
  assert.ok((await upload).ok());
  await seeNo(page.getByText('Profile & Sync'));
  assert.equal(await readRecord(page, STORAGE_KEYS.PERIOD_LOGS), undefined);
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import { sampleDays, samplePeriods } from '@test/sampleData';
import type { Page } from 'playwright-core';
import { STORAGE_KEYS } from '@/storage/keys';
import type { DailyLogs, PeriodLog, UserProfile } from '@/storage/types';
import { createAccount, PASSWORD } from './support/accounts';
import { middleOf, readRecord, tapQuickly } from './support/phone';
import { scenario } from './support/scenarios';
import { browserSuite, button, see, seeNo, sheet, tab } from './support/suite';

const app = browserSuite();
const { PROFILE, PERIOD_LOGS, DAILY_LOGS } = STORAGE_KEYS;

const choice = (page: Page, name: string) => page.getByRole('radio', { name });
const home = (page: Page) => page.getByRole('tab', { name: /Dashboard|Home|Partner|होम|डैशबोर्ड/, selected: true });
const profileOf = (page: Page) => readRecord<UserProfile>(page, PROFILE);
const newPhone = (records = {}) => app.open({ ...scenario('firstRun'), records, reducedMotion: 'reduce' });

async function answerPopup(page: Page, text: string | RegExp, answer = 'OK') {
  const popup = sheet(page).filter({ hasText: text });
  await popup.getByRole('button', { name: answer }).click();
  await seeNo(popup);
}

async function register(page: Page, email: string, referralCode = '') {
  await tab(page, 'Create Account').click();
  await page.getByLabel('Full Name').fill('Asha Verma');
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password (6+ chars)').fill(PASSWORD);
  await page.getByLabel('Referral Code').fill(referralCode);
  await button(page, 'Send Verification Code').click();
}

async function enterCode(page: Page, code: string) {
  await page.getByLabel('Enter 6-digit code').fill(code);
  await button(page, 'Verify & Continue').click();
}

async function signIn(page: Page, email: string, password = PASSWORD) {
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password or OTP').fill(password);
  await button(page, /^Sign In/).click();
}

async function choosePartnerMode(page: Page) {
  await button(page, 'Select App Experience').click();
  await choice(page, 'Partner Mode').click();
  await seeNo(sheet(page));
}

const account = async (name: string, email: string) => (await createAccount(app.server(), name, email)).call;

async function inviteFrom(trackerName: string, partnerEmail: string): Promise<string> {
  const asTracker = await account(trackerName, `${trackerName}.${partnerEmail}`);
  const shared_payload = { trackerName, currentCycleDay: 12 };
  return (await asTracker('/partner-sharing/invite', { partner_email: partnerEmail, shared_payload })).invite_code;
}

test('the questionnaire keeps its answers across pages and languages, and ends at home without the server', async () => {
  // Before sunrise in India the UTC date is still yesterday's.
  const page = await app.prepare({ timezoneId: 'Asia/Kolkata', now: new Date('2026-06-16T20:00:00Z') });
  await page.route('**/api/**', (route) => route.abort());
  await page.goto('/');
  await button(page, 'Continue without login').click();
  await page.getByLabel('Name', { exact: true }).fill('Asha');
  await button(page, /Birth Date/).click();
  await button(page, '1998-05-20').click();
  await see(page.getByText('20 May 1998'));
  await page.goBack();
  await button(page, 'Back').click();
  await button(page, 'Continue without login').click();
  await button(page, 'Next').click();

  await page.getByLabel('Average Cycle Length').fill('31');
  await button(page, /Last Period Start Date/).click();
  await see(button(page, '2026-06-17'));
  await see(button(page, '2026-06-18 (disabled)'));
  await button(page, '2026-06-10').click();
  await button(page, 'Select Language').click();
  await choice(page, 'Hindi').click();
  await button(page, 'अगला').click();
  await choice(page, 'Dark Theme').click();
  await tapQuickly(page, await middleOf(button(page, 'शुरू करें')));
  await see(home(page));
  // Home opens with the profile; the period is stored a moment later.
  await see(page.getByText('दिन 8'));

  await page.reload();
  await see(home(page));
  const { name, birthDate, theme, language } = (await profileOf(page)) ?? {};
  assert.deepEqual([name, birthDate, theme, language], ['Asha', '1998-05-20', 'dark', 'hi']);
  const periods = await readRecord<PeriodLog[]>(page, PERIOD_LOGS);
  assert.deepEqual(
    periods?.map(({ startDate }) => startDate),
    ['2026-06-10'],
  );
});

test('five wrong codes spend the code; a fresh one confirms the account and its referral', async () => {
  const asFriend = await account('Meera', 'meera@example.com');
  const email = 'new@example.com';
  const page = await newPhone();
  await register(page, email, (await asFriend('/referrals/summary')).referral_code);
  await answerPopup(page, 'Verification Code Sent');

  const code = await app.server().lastCode(email);
  for (const typed of [...Array(5).fill(code === '000000' ? '111111' : '000000'), code]) {
    await enterCode(page, typed);
    await answerPopup(page, 'This code is incorrect or has expired.');
  }
  await button(page, 'Resend Code').click();
  await answerPopup(page, 'OTP Resent');
  const applied = page.waitForResponse('**/referrals/apply-code');
  await enterCode(page, await app.server().lastCode(email));
  await answerPopup(page, 'Welcome to ZididevOved, Asha Verma!');
  await see(home(page));
  await applied;
  assert.equal((await asFriend('/referrals/summary')).qualified_referrals, 1);
});

test('the records of two phones meet in one account, and a third phone gets them all', async () => {
  const email = 'two.phones@example.com';
  const [early, late] = samplePeriods('2026-06-06', 2);
  const [earlyDays, lateDays] = [sampleDays('2026-05-12', 3), sampleDays('2026-06-10', 3)];
  async function assertHoldsEverything(page: Page) {
    assert.deepEqual(await readRecord<PeriodLog[]>(page, PERIOD_LOGS), [early, late]);
    assert.deepEqual(await readRecord<DailyLogs>(page, DAILY_LOGS), { ...earlyDays, ...lateDays });
  }

  const [first, second, third] = await Promise.all([
    newPhone({ [PERIOD_LOGS]: [early], [DAILY_LOGS]: earlyDays }),
    newPhone({ [PERIOD_LOGS]: [late], [DAILY_LOGS]: lateDays }),
    newPhone(),
  ]);
  await register(first, email);
  await answerPopup(first, 'Verification Code Sent');
  const backup = first.waitForResponse('**/sync/vault/push');
  await enterCode(first, await app.server().lastCode(email));
  await see(first.getByText('Welcome!'));
  await backup;

  await second.route('**/sync/vault/pull', (route) => route.abort(), { times: 1 });
  await signIn(second, email);
  await button(second, 'Try again').click();
  await answerPopup(second, 'Welcome back Asha Verma!');
  await assertHoldsEverything(second);

  await choosePartnerMode(third);
  await button(third, 'Forgot Password').click();
  await third.getByLabel('Email').fill(email);
  await button(third, 'Send Reset Code').click();
  await answerPopup(third, 'If this email has an account');
  await enterCode(third, await app.server().lastCode(email));
  await answerPopup(third, 'Welcome back Asha Verma!');
  await assertHoldsEverything(third);
  assert.equal((await profileOf(third))?.appMode, 'period');
});

test('a reload at the code step loses nothing: the code also opens the sign-in, and her password the next', async () => {
  const email = 'reload@example.com';
  const page = await newPhone();
  await register(page, email);
  await see(page.getByText('Verification Code Sent'));
  await page.reload();
  await signIn(page, email, ` ${await app.server().lastCode(email)} `);
  await answerPopup(page, 'Welcome!');
  await see(home(page));

  const second = await newPhone();
  await signIn(second, email);
  await answerPopup(second, 'Welcome!');
});

test('a partner with two invitations is asked again after a reload, and gets in by his code', async () => {
  const email = 'rohan@example.com';
  const [code] = await Promise.all([inviteFrom('Asha', email), inviteFrom('Meera', email), account('Rohan', email)]);
  const page = await newPhone();
  await signIn(page, email);
  await see(page.getByText('Partner Sharing Invite Detected!'));

  await page.reload();
  await choosePartnerMode(page);
  await seeNo(button(page, 'Continue without login'));
  await signIn(page, email);
  await see(page.getByText(`Invite Code: ${code}`));
  for (const [typed, outcome] of [
    ['abc', 'Invite Code Required'],
    ['WRONG234', 'Could Not Connect'],
    [`${code.toLowerCase()} `, 'Connected with your partner!'],
  ] as const) {
    await page.getByLabel('Partner Invite Code').fill(typed);
    await button(page, 'Connect & Open Partner View').click();
    await answerPopup(page, outcome);
  }
  await see(home(page));
  assert.equal((await profileOf(page))?.appMode, 'partner');
  assert.equal(
    (await readRecord<{ tracker_name: string }>(page, STORAGE_KEYS.PARTNER_CYCLE_DATA))?.tracker_name,
    'Asha',
  );
});

test('a partner reads who has invited him before he accepts', async () => {
  const email = 'dev@example.com';
  await Promise.all([inviteFrom('Priya', email), account('Dev', email)]);
  const page = await newPhone();
  await choosePartnerMode(page);
  await signIn(page, email);
  await see(page.getByText('Priya', { exact: true }));
  await button(page, 'Accept').click();
  await answerPopup(page, 'Connected with your partner!');
  await see(home(page));
});

// Last, since the server stays stopped.
test('every step says that the server has gone, and leaves a way on', async () => {
  const unreachable = 'Unable to connect to ZididevOved server.';
  await account('Kabir', 'kabir@example.com');
  const [atStart, atCode, atInvite] = await Promise.all([newPhone(), newPhone(), newPhone()]);
  await register(atCode, 'gone@example.com');
  await answerPopup(atCode, 'Verification Code Sent');
  await choosePartnerMode(atInvite);
  await signIn(atInvite, 'kabir@example.com');
  await atInvite.getByLabel('Partner Invite Code', { exact: true }).fill('ABCD2345');
  await see(button(atStart, 'Sign In'));
  await app.server().stop('SIGKILL');

  await signIn(atStart, 'gone@example.com');
  await answerPopup(atStart, 'Connection Error', 'Try Again');
  await register(atStart, 'gone@example.com');
  await answerPopup(atStart, 'Connection Error', 'Continue Offline');
  await atStart.getByLabel('Name', { exact: true }).fill('Asha');
  for (const name of ['Next', 'Next', 'Get Started']) await button(atStart, name).click();
  await see(home(atStart));

  await enterCode(atCode, '123456');
  await answerPopup(atCode, unreachable);
  await button(atCode, 'Resend Code').click();
  await answerPopup(atCode, unreachable);

  await button(atInvite, 'Connect & Open Partner View').click();
  await answerPopup(atInvite, unreachable);
  await button(atInvite, /Link Later/).click();
  await answerPopup(atInvite, 'Partner Companion Mode is active!');
  const { appMode, onboarded } = (await profileOf(atInvite)) ?? {};
  assert.deepEqual([appMode, onboarded], ['partner', true]);
});

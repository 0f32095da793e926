import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { AMAZON_ASSOCIATE_TAG, WEB_URL } from '@/base/config';
import { STORAGE_KEYS } from '@/storage/keys';
import type { UserProfile } from '@/storage/types';
import { createAccount, PASSWORD } from './support/accounts';
import { middleOf, readRecord, tapQuickly } from './support/phone';
import { type ScenarioName, scenario } from './support/scenarios';
import { browserSuite, button, see, seeNo, sheet, tab, until } from './support/suite';

const app = browserSuite();

const hisCopy = (page: Page) => readRecord<{ shared_payload: object } | null>(page, STORAGE_KEYS.PARTNER_CYCLE_DATA);
const lastLetterTo = async (email: string) => (await app.server().lettersTo(email)).at(-1)?.body ?? '';

async function person(name: string, email: string, data: ScenarioName) {
  const account = await createAccount(app.server(), name, email);
  const { records, now } = scenario(data);
  const page = await app.open({ records: { ...records, ...account.records }, now, reducedMotion: 'reduce' });
  return { page, email, call: account.call };
}

/** She invites him on her phone, and he types the letter's code into his. */
async function connectedCouple(domain: string) {
  const [her, him] = await Promise.all([
    person('Asha Verma', `asha@${domain}`, 'pms'),
    person('Rohan Verma', `rohan@${domain}`, 'lonePartner'),
  ]);
  await button(her.page, 'Partner Care').click();
  await button(her.page, /Add Partner/).click();
  await her.page.getByLabel("Partner's Email Address").fill(` Rohan@${domain}`);
  await button(her.page, 'Send Partner Invitation').click();
  await button(her.page, 'Got It').click();

  const letter = await lastLetterTo(him.email);
  assert.ok(letter.includes(`${WEB_URL}\n`));
  await him.page.getByLabel('Enter invite code').fill(/invite code (\w+)/.exec(letter)?.[1]?.toLowerCase() ?? '');
  await button(him.page, 'Connect Now').click();
  await button(him.page, 'OK').click();
  await see(him.page.getByRole('img', { name: /^Day 26/ }));
  return { her, him };
}

test('he follows her day on his home and his calendar, hides one gift and opens another', async () => {
  const { page } = (await connectedCouple('gifts.example')).him;
  await see(page.getByText('Asha Verma • Spouse'));

  const firstGift = page.getByTestId('gift-pick').first();
  const title = await firstGift.getByRole('heading').innerText();
  await tapQuickly(page, await middleOf(firstGift.getByLabel('Hide suggestion')));
  await seeNo(page.getByText(title));
  assert.equal((await readRecord<{ ids: string[] }>(page, '@miravel_dismissed_gifts'))?.ids.length, 1);

  await page.context().route(/amazon/, (route) => route.fulfill({ body: '' }));
  const opened = page.context().waitForEvent('request', (request) => request.url().includes('amazon'));
  await button(page, 'View on Amazon').first().click();
  assert.ok((await opened).url().includes(`tag=${AMAZON_ASSOCIATE_TAG}`));

  await page.bringToFront();
  await button(page, 'Shared Calendar').click();
  await see(page.getByText('PMS Window'));
  await button(page, '2026-06-20').click();
  await see(page.getByText('Predicted Period', { exact: true }));
  // What the day's colour says, for who can't see it.
  assert.equal(await button(page, '2026-06-20').getAttribute('aria-description'), 'Predicted Period');
});

const SWITCHES = [
  {
    name: 'Mood & Partner Support Tips',
    shown: /Today's Mood|How You Can/,
    sent: /moodToday|partnerTip/,
    told: /Mood|help/,
  },
  {
    name: 'Next Period Expected Date',
    shown: /Next Period|PMS|until period/,
    sent: /nextPeriod|pms/i,
    told: /Next period|PMS/,
  },
  {
    name: 'Cycle Phase & Ovulation Window',
    shown: /Fertility|Luteal|Cycle Day/,
    sent: /phase|ovulat|CycleDay/i,
    told: /Phase|ovulat/,
  },
];

test('what she switches off leaves his screens, his phone, the reply and the letter; so does all at the end', async () => {
  const { her, him } = await connectedCouple('switches.example');
  await button(her.page, /Add Partner/).click();

  for (const { name, shown, sent, told } of SWITCHES) {
    await see(him.page.getByText(shown));
    assert.match(JSON.stringify((await hisCopy(him.page))?.shared_payload), sent);
    await her.page.getByRole('switch', { name }).click();
    const applied = her.page.waitForResponse((reply) => /"permissions"/.test(reply.request().postData() ?? ''));
    await button(her.page, 'Sync').click();
    await applied;
    await button(him.page, 'Refresh partner status').click();
    await seeNo(him.page.getByText(shown));
    await Promise.all([her.page.waitForResponse('**/email-summary'), button(her.page, /Email Cycle Summary/).click()]);

    assert.doesNotMatch(JSON.stringify((await hisCopy(him.page))?.shared_payload), sent);
    assert.doesNotMatch(JSON.stringify((await him.call('/partner-sharing/cycle-status')).shared_payload), sent);
    assert.doesNotMatch(await lastLetterTo(him.email), told);
  }
  for (const name of ['Calendar', 'Sharing', 'Partner']) {
    await tab(him.page, name).click();
    await see(tab(him.page, name).and(him.page.locator('[aria-selected=true]')));
    await see(him.page.getByText('She keeps these details private.'));
  }

  await button(her.page, 'Disconnect').click();
  await sheet(her.page).getByRole('button', { name: 'Disconnect' }).click();
  await see(her.page.getByText('Partner disconnected.'));
  await see(him.page.getByText('Asha Verma • Spouse'));
  await him.page.clock.fastForward(20_000);
  await see(button(him.page, 'Connect Now'));
  await until(async () => !(await hisCopy(him.page)));

  await him.page.route('**/api/**', (route) => route.abort());
  await him.page.reload();
  await see(button(him.page, 'Connect Now'));
  await seeNo(him.page.getByText(/Asha/));
});

test('a run of taps does not agree to show him a pregnancy', async () => {
  const page = await app.open({ ...scenario('sharing'), reducedMotion: 'reduce' });
  await tab(page, 'Settings').tap();
  await button(page, /^App Experience/).tap();
  const option = button(page, /Mother & Pregnancy/);
  await option.tap({ trial: true });
  // The clock stands still, so that the next tap follows at once however busy the machine is.
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 5000));
  await option.tap({ force: true });
  await until(() => page.clock.runFor(16).then(() => button(page, 'Continue').isVisible()));
  await page.clock.runFor(200);
  await button(page, 'Continue').tap({ force: true });

  await page.clock.resume();
  await page.clock.runFor(2000);
  await button(page, 'Continue').tap();
  await until(async () => (await readRecord<UserProfile>(page, STORAGE_KEYS.PROFILE))?.appMode === 'mother');
});

test('her empty second phone, whose restore fails, leaves his view as it was', async () => {
  const { her, him } = await connectedCouple('second.example');
  await her.page.route('**/api/**', (route) => route.abort());
  const before = await him.call('/partner-sharing/cycle-status');

  const second = await app.open({ ...scenario('firstRun'), reducedMotion: 'reduce' });
  await second.route('**/sync/vault/pull*', (route) => route.abort());
  await second.getByLabel('Email').fill(her.email);
  await second.getByLabel('Password or OTP').fill(PASSWORD);
  await button(second, /^Sign In/).click();
  await see(button(second, 'Try again'));
  await second.clock.runFor(1000);
  await second.waitForLoadState('networkidle');

  await button(him.page, 'Refresh partner status').click();
  await see(him.page.getByText('Partner updates synced'));
  await see(him.page.getByRole('img', { name: /^Day 26/ }));
  assert.deepEqual(await him.call('/partner-sharing/cycle-status'), before);
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { USER_STREAK_STORAGE_KEY } from '@/games/streakRecord';
import { GIFT_CLAIMS_STORAGE_KEY } from '@/rewards/giftClaims';
import { createAccount } from './support/accounts';
import { middleOf, type Records, tapQuickly } from './support/phone';
import { SAMPLE_DAY, scenario } from './support/scenarios';
import { browserSuite, button, see, seeNo, sheet, tab } from './support/suite';

const app = browserSuite();

const balance = (page: Page, tokens: number) =>
  page.getByTestId('token-figure').filter({ hasText: new RegExp(`^${tokens}$`) });

function openAt(address: string, more: Records) {
  const { records, now } = scenario('empty');
  return app.open({ now, records: { ...records, ...more } }, address);
}

test('without an account three gifts buy one voucher, however often she taps, and it survives a reload', async () => {
  const streak = { currentStreak: 3, longestStreak: 3, lastCheckInDate: SAMPLE_DAY };
  const page = await openAt('/', { [USER_STREAK_STORAGE_KEY]: streak });
  await button(page, /Gifts/).first().tap();
  await see(page.getByText('• 3d streak'));
  for (const gift of ['Daily', 'Miravel Welcome', '3-Day'])
    await button(page, new RegExp(`^Claim Gift: ${gift}`)).tap();
  await see(balance(page, 20));

  await tab(page, 'Redeem').tap();
  await button(page, /^Redeem: Vurur/).tap();
  await button(page, 'Confirm Redemption').tap({ trial: true });
  await tapQuickly(page, await middleOf(button(page, 'Confirm Redemption')));
  const code = (await page.getByText(/^Your single-use code/).innerText()).match(/MIRA-\S+/)?.[0];
  await button(page, 'Done').tap();
  await seeNo(sheet(page));

  await page.goto('/rewards-catalog');
  await see(balance(page, 5));
  await button(page, 'Care Perks & Upgrades').tap();
  await see(page.getByText("Treats for watching an ad aren't available on this device."));
  await page.goBack();
  await tab(page, 'Redeem').tap();
  await see(page.getByText('Your Redeemed Rewards'));
  assert.deepEqual(await page.getByText(/^Code: /).allInnerTexts(), [`Code: ${code}`]);

  await button(page, 'Wallet').tap();
  await see(page.getByText('Gift Tokens kept on this phone: 5.'));
  await see(button(page, 'Sign In or Create Account'));
});

test('a double tap on "Redeem" pays for nothing', async () => {
  const page = await openAt('/rewards-catalog', { [GIFT_CLAIMS_STORAGE_KEY]: { localTokenBalance: 40 } });
  await tab(page, 'Redeem').tap();
  const redeem = button(page, /^Redeem: Wellness/);
  // Down to where the sheet's own button comes up.
  await redeem.evaluate((one: HTMLElement) => {
    one.style.scrollMarginBottom = '16px';
    one.scrollIntoView({ block: 'end' });
  });
  await tapQuickly(page, await middleOf(redeem));
  await button(page, 'Confirm Redemption').tap();
  await see(balance(page, 20));
});

test("a friend's link brings both 50 tokens, and an order whose answer is lost is paid once", async () => {
  const [asha, bina] = await Promise.all([
    createAccount(app.server(), 'Asha', 'asha@example.com'),
    createAccount(app.server(), 'Bina', 'bina@example.com'),
  ]);
  const inviter = await openAt('/rewards-catalog', asha.records);
  await button(inviter, 'Refer').tap();
  const code = await inviter.getByTestId('referral-code').innerText();
  // A browser that refuses the clipboard, by both of its doors.
  await inviter.evaluate('navigator.clipboard.writeText = () => Promise.reject(); document.execCommand = () => false');
  await button(inviter, 'Copy').tap();
  await see(inviter.getByText(`Couldn't copy the code: ${code}`));
  await button(inviter, 'Invite Contacts').tap();
  await see(inviter.getByText('Contacts need the phone app'));
  await see(sheet(inviter).getByRole('button', { name: 'Share Link' }));
  await inviter.goBack();

  const friend = await openAt(`/refer/${code}`, bina.records);
  await button(friend, /Enter Code/).tap();
  assert.equal(await friend.getByRole('textbox').inputValue(), code);
  await button(friend, 'Apply Referral Code').tap();
  await seeNo(button(friend, /Enter Code/));
  for (const page of [inviter, friend]) {
    await button(page, 'Wallet').tap();
    await see(balance(page, 50));
  }

  // It leaves too little for a second one, so the next try must be known as the same order.
  await button(friend, 'Browse Catalogue').tap();
  await tab(friend, 'Redeem').tap();
  await button(friend, /^Redeem: 14-Day/).tap();
  await friend.route('**/rewards/redeem', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await button(friend, 'Confirm Redemption').tap();
  await see(sheet(friend).getByText(/^Unable to connect/));
  await see(balance(friend, 20));
  await button(friend, 'Confirm Redemption').tap();
  await button(friend, 'View in Wallet').tap();

  await see(friend.getByText('Redemption History'));
  await see(balance(friend, 20));
  assert.equal((await bina.call('/rewards/redemptions')).items.length, 1);
});

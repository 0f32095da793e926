import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { renderInApp, tap, wait } from '@test/render';
import { firstPage, orderOf, payload, walletOf } from '@test/rewardFixtures';
import { storeRecords } from '@test/storeFaults';
import { screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { GIFT_CLAIMS_STORAGE_KEY } from '../giftClaims';
import { RewardService } from '../rewardService';
import { GiftTokenWalletScreen } from './GiftTokenWalletScreen';

const WALLET = 'GET /tokens/wallet';
const ORDERS = 'GET /rewards/redemptions?page=1';
const LEDGER = 'GET /tokens/transactions?page=1';

let server: ReturnType<typeof fakeServer>;
const onNavigate = jest.fn();

async function open() {
  await renderInApp(<GiftTokenWalletScreen onBack={jest.fn()} onNavigate={onNavigate} />);
  await wait();
}

beforeEach(async () => {
  jest.useFakeTimers();
  await apiService.setToken('session');
  server = fakeServer({
    [WALLET]: payload(walletOf({ available_tokens: 40 })),
    [LEDGER]: firstPage([]),
    [ORDERS]: firstPage([orderOf(1, 'Tea', 'pending', 2), orderOf(2, 'Halo', 'pending'), orderOf(3, 'Pack', 'lost')]),
    'GET /tokens/expiring': payload([]),
  });
});

it('opens past the cache, with its warnings and a ledger in which 0 is a credit', async () => {
  await RewardService.getWallet();
  server.routes[WALLET] = payload(
    walletOf({ available_tokens: 90, is_frozen: true, expiring_within_7_days: 4, pending_referrals_count: 1 }),
  );
  server.routes[LEDGER] = firstPage([
    { id: 1, tx_type: 'birthday', tokens_delta: 0, balance_after: 90, created_at: '2026-06-16T08:00:00Z' },
    { id: 2, tx_type: 'redeem', tokens_delta: -15, balance_after: 90, created_at: '2026-06-15T08:00:00Z' },
  ]);
  await open();
  expect(screen.getByTestId('token-figure')).toHaveTextContent('90');
  for (const text of [
    /temporarily restricted/,
    /^4 tokens expiring/,
    '1 pending check',
    'birthday',
    '+0',
    'Reward Redeemed',
    '-15',
  ]) {
    expect(screen.getByText(text)).toBeOnTheScreen();
  }
});

it.each([
  [5, 8, 63],
  [0, 0, 0],
  [3, 0, 100],
])('fills the bar for %i of %i tokens to %i percent', async (earned_this_month, monthly_limit, percent) => {
  server.routes[WALLET] = payload(walletOf({ earned_this_month, monthly_limit }));
  await open();
  expect(screen.getByRole('progressbar')).toHaveAccessibilityValue({ now: percent });
});

it('holds each order until its own cancel has ended, and keeps the figures when the reload fails', async () => {
  const [tea, halo] = [lateAnswer(), lateAnswer()];
  server.routes['POST /rewards/redemptions/1/cancel'] = tea.route;
  server.routes['POST /rewards/redemptions/2/cancel'] = halo.route;
  await open();
  expect(screen.queryByRole('button', { name: 'Cancel: Pack' })).toBeNull();
  await tap('Cancel: Tea ×2');
  await tap('Cancel: Halo');

  halo.answer({ status: 409, body: { message: 'Already delivered.' } });
  await wait();
  expect(screen.getByText('Already delivered.')).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'Cancel: Halo' })).toBeEnabled();
  expect(screen.getByRole('button', { name: 'Cancel: Tea ×2' })).toBeDisabled();

  server.routes[WALLET] = OFFLINE;
  tea.answer({ body: { success: true } });
  await wait();
  expect(screen.getByTestId('token-figure')).toHaveTextContent('40');

  server.routes[WALLET] = payload(walletOf({ available_tokens: 55 }));
  await tap('Retry');
  expect(screen.getByTestId('token-figure')).toHaveTextContent('55');
});

it('offers another try after a failed first load', async () => {
  server.routes[LEDGER] = { status: 500, body: { message: 'Down for a moment.' } };
  await open();
  expect(screen.getByText('Down for a moment.')).toBeVisible();
  server.routes[LEDGER] = firstPage([]);
  await tap('Retry');
  expect(screen.getByText('No token transactions recorded yet.')).toBeVisible();
});

it('leads to the sign-in without an account, and names the tokens on the phone', async () => {
  await apiService.setToken(null);
  storeRecords({ [GIFT_CLAIMS_STORAGE_KEY]: { localTokenBalance: 12 } });
  await open();
  expect(screen.getByText(/kept on this phone: 12/)).toBeVisible();
  await tap('Sign In or Create Account');
  expect(onNavigate).toHaveBeenCalledWith('CloudSync');
});

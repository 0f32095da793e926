/*
 * Tests the whole rewards screen through what it displays, with a fake server, seeded storage and
 * fake timers. Two balances run through the cases: tokens kept on the device, and the online
 * wallet, and the header figure is their sum. The claim tests check that a gift is never counted
 * in both. The redeem tests check that one confirmation pays once and that a lost answer is
 * retried as the same order. Each case starts through open, which has to seed the store and the
 * session before rendering.
 */
import { fakeAds } from '@test/device/ads';
import { fakeServer, lateAnswer, OFFLINE, type SentRequest } from '@test/fakeServer';
import { renderInApp, tap, wait } from '@test/render';
import { firstPage, orderOf, payload, walletOf } from '@test/rewardFixtures';
import { failNextWrite, STORE_FAILURE, storeRecords } from '@test/storeFaults';
import { act, screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { todayKey } from '@/base/dates';
import { petCompanionService } from '@/pet/petCompanionService';
import { StorageService } from '@/storage/storageService';
import { GIFT_CLAIMS_STORAGE_KEY, type GiftClaimsState } from '../giftClaims';
import { GiftRewardHubService } from '../giftRewardHubService';
import { REWARD_CATALOG_FALLBACK } from '../rewardCatalog';
import type { RewardRedemption } from '../types';
import { RewardsCatalogueScreen } from './RewardsCatalogueScreen';

/**
 * Built from the first fallback reward so that it has all the fields of a catalogue item. The
 * price of 15 is the basis of the sums in the redeem tests.
 */
const HALO = { ...REWARD_CATALOG_FALLBACK[0], id: 1, title: 'Halo', token_cost: 15 };
const WALLET = 'GET /tokens/wallet';
const REDEEM = 'POST /rewards/redeem';
const CLAIM = 'POST /rewards/claim-gift';
const NOT_LOADED = "Your online balance couldn't be loaded.";

const total = () => screen.getByTestId('token-figure');
const holding = (available_tokens: number) => payload(walletOf({ available_tokens }));

/** Signed in when there are routes. */
async function open(hub: Partial<GiftClaimsState>, routes?: Parameters<typeof fakeServer>[0]) {
  // Storage, token and routes are in place before the render, because the screen loads its data as
  // soon as it mounts.
  storeRecords({ [GIFT_CLAIMS_STORAGE_KEY]: hub });
  // The random part gives each call a different session, so a second open in the same test is not
  // the same session as the first.
  await apiService.setToken(routes ? `session-${Math.random()}` : null);
  // Without routes, undefined is passed on instead of a route table. The caller's routes are
  // spread last, so a test can replace the default catalogue.
  const server = fakeServer(routes && { 'GET /rewards/catalog': payload([HALO]), ...routes });
  const onNavigate = jest.fn();
  await renderInApp(<RewardsCatalogueScreen onBack={jest.fn()} onNavigate={onNavigate} />);
  await wait();
  return { server, onNavigate };
}

async function confirmFirstReward() {
  // The pattern is anchored at both ends so that it matches the tab itself and not the buttons
  // that read "Redeem: ...".
  await tap(/^Redeem$/, 'tab');
  await tap(/^Redeem: .*Halo/);
  await tap('Confirm Redemption');
}

beforeEach(() => {
  jest.useFakeTimers();
  // The pet service is silenced because these tests are about tokens, not about companion XP.
  jest.spyOn(petCompanionService, 'grantBonusReward').mockImplementation();
});

describe('claiming', () => {
  it('works without an account and asks the server nothing', async () => {
    const { server } = await open({});
    expect(screen.getByText('• 1d streak')).toBeOnTheScreen();
    expect(screen.getByText('Progress: 1/7 days')).toBeVisible();
    // The badge count follows the label directly in the text: "Claim Gifts2" means two gifts are
    // ready, and claiming one brings it down to 1.
    expect(screen.getByRole('tab', { name: /Claim Gifts/ })).toHaveTextContent('Claim Gifts2');

    await tap(/^Claim Gift: Daily/);
    expect(screen.getByText('Claimed! +5 Gift Tokens & +25 Companion XP!')).toBeOnTheScreen();
    expect(total()).toHaveTextContent('5');
    expect(screen.getByRole('tab', { name: /Claim Gifts/ })).toHaveTextContent('Claim Gifts1');
    expect(screen.queryByText(NOT_LOADED)).toBeNull();
    expect(server.sent()).toEqual([]);
  });

  it('counts a gift once when the server confirms it late', async () => {
    const claim = lateAnswer();
    // The claim request stays open until the test answers it, so the screen can be checked while
    // the outcome is still unknown.
    const { server } = await open({}, { [WALLET]: holding(40), [CLAIM]: claim.route });
    await tap(/^Claim Gift: Daily/);
    await wait(7000);
    // The wallet's 40 plus the gift of 5, though the server has not confirmed it yet.
    expect(total()).toHaveTextContent('45');

    // The wallet now includes the gift. If the local copy were kept as well, the total would read
    // 50, so the local balance has to drop to 0.
    server.routes[WALLET] = holding(45);
    claim.answer(payload({ tokens_granted: 5 }));
    await wait(1000);
    expect(total()).toHaveTextContent('45');
    expect(await GiftRewardHubService.getHubState()).toMatchObject({ localTokenBalance: 0 });
  });

  it('holds every gift while one is under way, and counts it before the wallet has answered', async () => {
    const claim = lateAnswer();
    const { server } = await open({}, { [WALLET]: holding(40), [CLAIM]: claim.route });
    await tap(/^Claim Gift: Daily/);
    expect(screen.getByRole('button', { name: /^Claim Gift: Miravel/ })).toBeDisabled();

    // The reload of the wallet never gets its answer, so the new total can't come from there.
    server.routes[WALLET] = lateAnswer().route;
    claim.answer(payload({ tokens_granted: 7 }));
    await wait();
    // 40 plus the 7 tokens the server says it granted, not the 5 the offer promised. The answer of
    // the server decides the amount.
    expect(total()).toHaveTextContent('47');
    expect(screen.getByRole('button', { name: /^Claim Gift: Miravel/ })).toBeEnabled();
  });

  it('says so when the account had the gift before', async () => {
    await open({}, { [WALLET]: holding(40), [CLAIM]: payload({ tokens_granted: 0, already_claimed: true }) });
    await tap(/^Claim Gift: Daily/);
    expect(screen.getByText('Gift already claimed.')).toBeOnTheScreen();
    expect(screen.getByRole('button', { name: /^Claimed: Daily/ })).toBeDisabled();
  });

  it('leaves the gift unopened when it cannot be stored', async () => {
    await open({});
    // Armed after open, so that the write that fails is the one made by the claim.
    failNextWrite();
    await tap(/^Claim Gift: Daily/);
    expect(screen.getByText(STORE_FAILURE.message)).toBeOnTheScreen();
    expect(screen.getByRole('button', { name: /^Claim Gift: Daily/ })).toBeEnabled();
  });

  it("promises no more tokens after the day's fifth ad", async () => {
    // Four ads are already counted for today, which leaves one that still brings tokens. The fifth
    // adds 3, and the card then has to promise XP alone.
    await open({ adClaimsByDate: { [todayKey()]: 4 } });
    expect(screen.getByText('+3 Tokens • +30 XP')).toBeOnTheScreen();
    await tap('Watch Short Ad for Free Bonus');
    fakeAds.rewarded[0]?.watchToTheEnd();
    await wait();
    expect(total()).toHaveTextContent('3');
    expect(screen.getByText('+30 XP')).toBeOnTheScreen();
    expect(screen.queryByText(/\+3 (Gift )?Tokens/)).toBeNull();
  });
});

it('keeps the online balance through a failed reload, and makes no request for a notice of the store', async () => {
  // The gift can't reach the server, so its tokens stay on the device.
  const { server } = await open({ localTokenBalance: 2 }, { [WALLET]: holding(40), [CLAIM]: OFFLINE });
  server.routes[WALLET] = OFFLINE;
  await tap(/^Claim Gift: Daily/);
  // 2 stored locally, 5 from the gift, and the 40 last seen online, which must survive the failed
  // reload.
  expect(total()).toHaveTextContent('47');
  expect(screen.getByText(NOT_LOADED)).toBeVisible();

  server.routes[WALLET] = holding(100);
  await tap('Retry');
  expect(screen.queryByText(NOT_LOADED)).toBeNull();

  // Clears the log so that the last check sees only requests caused by the store notice.
  server.requests.length = 0;
  // Written to storage behind the screen's back; the notice below is what makes the screen read it
  // again.
  storeRecords({ [GIFT_CLAIMS_STORAGE_KEY]: { localTokenBalance: 9 } });
  await act(async () => StorageService.notifyDataMutation());
  // 9 from the store plus the online 100 still held in memory, reached without a request.
  expect(total()).toHaveTextContent('109');
  expect(server.sent()).toEqual([]);
});

describe('redeeming', () => {
  it('filters the built-in rewards when the server has none of a category', async () => {
    await open({}, { 'GET /rewards/catalog': payload([{ ...HALO, stock_remaining: 0 }]) });
    await tap(/^Redeem$/, 'tab');
    expect(screen.getByRole('button', { name: 'Unavailable: Halo' })).toBeDisabled();
    await tap('Gifts');
    // Halo is the server's only reward and is out of stock, so it would read "Unavailable". The
    // two found here come from the built-in list.
    expect(screen.getAllByRole('button', { name: /^Need More/ })).toHaveLength(2);
    await tap('Discounts');
    expect(screen.getByText('No rewards available in this category yet.')).toBeVisible();
  });

  it('lists five orders: her local ones first, each once, none that was cancelled', async () => {
    // Order 2 is cancelled and drops out. Order 3 exists both locally and online and is kept once,
    // in its local place. That leaves six, and the limit of five cuts off Order 6.
    const orders = [1, 2, 3, 4, 5, 6].map((id) => orderOf(id, `Order ${id}`, id === 2 ? 'cancelled' : 'pending'));
    const localRedemptions = [orderOf('local_rdm_1', 'Order here'), orderOf(3, 'Order 3')];
    await open({ localRedemptions }, { 'GET /rewards/redemptions?page=1': firstPage(orders) });
    await tap(/^Redeem$/, 'tab');
    const titles = screen.getAllByText(/^Order /).map((title) => title.props.children);
    expect(titles).toEqual(['Order here', 'Order 3', 'Order 1', 'Order 4', 'Order 5']);
  });

  it('pays once for a confirmation, also while its sheet slides away', async () => {
    await open({ localTokenBalance: 40 });
    await tap(/^Redeem$/, 'tab');
    await tap(/^Redeem: .*Halo/);
    // The handler as a slow phone still holds it at the second tap.
    const { onPress } = screen.UNSAFE_getByProps({ label: 'Confirm Redemption' }).props;
    // Both calls use the same handler, taken from one render, so a busy flag read from that render
    // would still be false at the second call. The guard must not depend on a new render.
    await act(async () => onPress());
    await act(async () => onPress());
    await wait(500);

    // One payment takes 40 down to 25; a second one would leave 10.
    expect((await GiftRewardHubService.getHubState()).localTokenBalance).toBe(25);
    expect(screen.getByText(/^Your single-use code: MIRA-/)).toBeOnTheScreen();
    expect(screen.queryByText('View in Wallet')).toBeNull();
  });

  it('stays open with the reason when neither balance can pay alone', async () => {
    // Together the balances make 20, enough for the price of 15 to enable the button, but an order
    // is paid from one of them. Each is 5 short, which is the figure in the message.
    await open({ localTokenBalance: 10 }, { [WALLET]: holding(10) });
    await confirmFirstReward();
    expect(screen.getByTestId('bottom-sheet')).toHaveTextContent(/Earn 5 more claim tokens.*20 → 5/);
    expect(screen.getByRole('button', { name: 'Confirm Redemption' })).toBeEnabled();
  });

  it('sends an order without an answer again, unless she has come back since and found it listed', async () => {
    const orders = new Map<unknown, RewardRedemption>();
    // Behaves like a server that stores the order but loses the answer. A new key records an order
    // and reports a failure, except for the third; a key seen before returns the order it already
    // has.
    function placeOrder({ body }: SentRequest) {
      const earlier = orders.get(body?.idempotency_key);
      const order = earlier ?? orderOf(orders.size + 1, 'Halo');
      orders.set(body?.idempotency_key, order);
      return earlier || order.id === 3 ? payload(order) : OFFLINE;
    }
    // Built at the time of each request, so the list contains the orders placed so far.
    const history = () => firstPage([...orders.values()]);
    const routes = { [WALLET]: holding(40), [REDEEM]: placeOrder, 'GET /rewards/redemptions?page=1': history };

    await open({}, routes);
    await confirmFirstReward();
    await tap('Confirm Redemption');
    await tap('View in Wallet');
    // The second tap sent the same key, so the retry found the first order and didn't make
    // another.
    expect(orders.size).toBe(1);

    // This places order 2 and loses its answer. After the screen is reopened the history lists
    // that order, so the next confirmation counts as a new purchase with its own key and becomes
    // order 3.
    await confirmFirstReward();
    screen.unmount();
    await open({}, routes);
    await confirmFirstReward();
    expect(orders.size).toBe(3);
  });

  it("can't be closed until the server has answered, and then leads to the wallet", async () => {
    const order = lateAnswer();
    const { onNavigate } = await open({}, { [WALLET]: holding(40), [REDEEM]: order.route });
    await confirmFirstReward();
    await tap('Close sheet');
    // Long enough for a sheet that was closing to have gone; the busy button must still be there.
    await wait(500);
    expect(screen.getByRole('button', { name: 'Redeeming...' })).toBeDisabled();

    order.answer(payload(orderOf(7, 'Halo', 'pending')));
    await wait();
    await wait(500);
    expect(screen.getByText('Your reward request is queued for fulfillment.')).toBeOnTheScreen();
    await tap('View in Wallet');
    expect(onNavigate).toHaveBeenCalledWith('GiftTokenWallet');
  });
});

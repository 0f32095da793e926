// Claims, ads, redemptions and sign-outs overlap at random while the store and the server fail at random.
// After each round the books are compared with what the callers were told.

import { type FakeReply, fakeServer, OFFLINE, type SentRequest } from '@test/fakeServer';
import { seededRandom } from '@test/seededRandom';
import { STORE_FAILURE } from '@test/storeFaults';
import { apiService } from '@/api/apiService';
import { addDays } from '@/base/dates';
import { sum } from '@/base/numbers';
import { GameService } from '@/games/gameService';
import { petCompanionService } from '@/pet/petCompanionService';
import { keyValueStore } from '@/platform/keyValueStore';
import { createEmptyGiftHubState, GIFT_CLAIMS_STORAGE_KEY, isLocalRedemption } from './giftClaims';
import { AD_GIFT, tokensOfGift } from './giftOffers';
import { GiftRewardHubService as Hub } from './giftRewardHubService';
import { REWARD_CATALOG_FALLBACK } from './rewardCatalog';
import { findSentOrder, SENT_ORDERS_STORAGE_KEY } from './sentOrders';
import type { RewardCatalogItem, RewardRedemption } from './types';

/** Add the seed of any run that fails. */
const SEEDS = [1, 20_250_310];
const ROUNDS = 500;
const STEPS_PER_ROUND = 10;
const COST = 15;
const HALO = REWARD_CATALOG_FALLBACK[0] as RewardCatalogItem;

type Random = ReturnType<typeof seededRandom>;
type Account = ReturnType<typeof newAccount>;

function newAccount() {
  return {
    /** An order's key is its id too. */
    server: { balance: 0, gifts: new Map<string, number>(), orders: new Set<string>() },
    /** Results by identity, since callers that share a claim get the same one. */
    grants: new Set<{ tokensGranted: number; syncedToServer: boolean }>(),
    redemptions: new Set<RewardRedemption>(),
  };
}

function answerClaim({ server }: Account, key: string): FakeReply {
  // A key credited before brings 0, so a repeat after a lost answer doesn't raise the balance. An
  // unknown key gives NaN, which passes the check below and equals no claim in `audit`.
  const tokens = server.gifts.has(key) ? 0 : (tokensOfGift(key, Hub.getTodayDateKey()) ?? Number.NaN);
  if (tokens !== 0) server.gifts.set(key, tokens);
  server.balance += tokens;
  return { body: { data: { tokens_granted: tokens } } };
}

function answerOrder({ server }: Account, key: string): FakeReply {
  // A known key is answered without charging again, so an order repeated after a lost answer costs
  // its 15 tokens once.
  if (!server.orders.has(key)) {
    if (server.balance < COST) return { status: 409 };
    server.balance -= COST;
    server.orders.add(key);
  }
  return { body: { data: { id: key } } };
}

function createWorld(random: Random) {
  const first = newAccount();
  const accounts = [first];
  const world = { day: '2025-03-10', isFailing: true, accounts, account: first, pause };

  // Yields for a random number of microtask turns rather than for a time, so the way calls
  // interleave follows from the seed.
  async function pause() {
    for (let turns = random(40); turns > 0; turns--) await null;
  }

  async function reachStore(key: string) {
    const isOurs = key === GIFT_CLAIMS_STORAGE_KEY || key === SENT_ORDERS_STORAGE_KEY;
    if (!isOurs || !world.isFailing) return;
    await pause();
    if (random(12) === 0) throw STORE_FAILURE;
  }

  const unreliable = (field: string, answer: typeof answerClaim) => async (request: SentRequest) => {
    // The token that follows the scheme in the header is the account's index in `accounts`.
    const account = accounts[Number(request.headers.Authorization?.split(' ')[1])];
    await pause();
    // Two kinds of failure: the 500 comes before anything is booked, the lost connection after the
    // server has credited or charged, which the phone then can't know.
    if (!account || random(8) === 0) return { status: 500 };
    const reply = answer(account, String(request.body?.[field]));
    await pause();
    if (random(8) === 0) throw OFFLINE;
    return reply;
  };

  // Taken before the spies replace them, or the fakes would call themselves.
  const { getItem, setItem } = keyValueStore;
  jest.spyOn(keyValueStore, 'getItem').mockImplementation((key) => reachStore(key).then(() => getItem(key)));
  jest
    .spyOn(keyValueStore, 'setItem')
    .mockImplementation((key, text) => reachStore(key).then(() => setItem(key, text)));
  jest.spyOn(Hub, 'getTodayDateKey').mockImplementation(() => world.day);
  jest.spyOn(GameService, 'grantBonusXP').mockImplementation();
  jest.spyOn(petCompanionService, 'grantBonusReward').mockImplementation();
  fakeServer({
    'POST /rewards/claim-gift': unreliable('gift_key', answerClaim),
    'POST /rewards/redeem': unreliable('idempotency_key', answerOrder),
  });
  return world;
}

async function claim(account: Account, random: Random) {
  // Offers built from an empty state include gifts already claimed, so repeats occur too.
  const offer = Hub.buildClaimableOffers(null, createEmptyGiftHubState())[random(6)];
  account.grants.add(await (offer && random(3) > 0 ? Hub.claimGiftOffer(offer) : Hub.claimRewardedAdGift()));
}

/** As on the screen, a confirmation that fails is tried once more with the same figures. */
async function redeem(account: Account, random: Random) {
  // A retry after a sign-out would spend the next account's tokens, so it depends on the session
  // the order began in.
  const isSameSession = apiService.rememberSession();
  // Both ids stand for the same reward, so a lost order for one is found through the other. The
  // balance is read once and may be outdated when the order arrives.
  const order = {
    item: { ...HALO, id: random(2) ? HALO.id : 1, token_cost: COST },
    serverTokensAvailable: account.server.balance,
  };
  const { redemption } = await Hub.redeemRewardItem(order).catch((failure) =>
    isSameSession() ? Hub.redeemRewardItem(order) : Promise.reject(failure),
  );
  account.redemptions.add(redemption);
}

async function audit({ server, grants, redemptions }: Account) {
  const state = await Hub.getHubState();
  const told = [...redemptions];
  const spentLocally = COST * told.filter(isLocalRedemption).length;
  const claims = Object.values(state.claimed);
  const earned = sum([...grants].map((grant) => grant.tokensGranted));
  const earnedLocally = sum([...grants].map((grant) => (grant.syncedToServer ? 0 : grant.tokensGranted)));
  const adGifts = Object.values(state.adClaimsByDate);

  // Tokens credited by the server don't belong here: with 18 from the phone's ads and one local
  // redemption, 18 - 15 = 3 must be left.
  expect(state.localTokenBalance).toBe(earnedLocally - spentLocally);
  expect(state.localLifetimeRedeemed).toBe(spentLocally);
  expect(state.localLifetimeEarned).toBe(earned);
  // A gift credited twice would show here, as it has only one record.
  expect(sum(claims.map((one) => one.tokensGranted))).toBe(earned);
  expect(claims.filter((one) => one.syncedToServer && server.gifts.get(one.key) !== one.tokensGranted)).toEqual([]);
  expect(claims.filter((one) => one.key.startsWith('rewarded_ad'))).toHaveLength(sum(adGifts));
  expect(Math.max(0, ...adGifts)).toBeLessThanOrEqual(AD_GIFT.perDay);
  // What she has paid for without a word stays noted, for the next try to find.
  const untold = [...server.orders].filter((key) => !told.some(({ id }) => id === key));
  // At most one order may be unknown to the callers, and it must be the noted one. None is fine as
  // well, even if a noted order never reached the server.
  expect([[], [(await findSentOrder(HALO))?.key]]).toContainEqual(untold);
}

/** A shortfall, or a failure that this test made. Anything else is a fault. */
function expected(failure: Error) {
  if (failure !== STORE_FAILURE && failure.name !== 'ApiError' && !/^(You need|Earn) /.test(failure.message)) {
    // Thrown again, it rejects the round's `Promise.all` and fails the test.
    throw failure;
  }
}

it.each(SEEDS)('no token is made or lost (seed %d)', async (seed) => {
  const random = seededRandom(seed);
  const world = createWorld(random);
  await apiService.setToken('0');

  for (let round = 0; round < ROUNDS; round++) {
    const running: Promise<void>[] = [];
    world.isFailing = true;
    for (let step = 0; step < STEPS_PER_ROUND; step++) {
      await world.pause();
      if (random(50) > 0) {
        running.push((random(4) > 0 ? claim : redeem)(world.account, random).catch(expected));
        continue;
      }
      // Does not wait for `running`, so the sign-out overtakes whatever is under way. Those
      // results still go to the account they were started with.
      await apiService.clearSessionAndLocalAccountData();
      world.account = newAccount();
      // `push` returns the new length, so the second account gets index 1 and token '1'. Otherwise
      // she stays signed out and the phone credits everything itself.
      if (random(3) > 0) await apiService.setToken(String(world.accounts.push(world.account) - 1));
    }
    await Promise.all(running);
    // A failed read would show the audit an empty state.
    world.isFailing = false;
    await audit(world.account);
    if (random(2)) world.day = addDays(world.day, 1);
  }

  const redeemed = world.accounts.flatMap(({ redemptions }) => [...redemptions]);
  // Both ways of paying must have occurred, or the rounds would have tested just one of them.
  expect(new Set(redeemed.map(isLocalRedemption)).size).toBe(2);
});

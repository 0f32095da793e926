/*
 * Runs claims, ad gifts and redemptions against a fake server and a fake device store, then
 * compares what the caller is told with what the stored record holds. Tests start signed out, so
 * one that needs the server first sets a token and then names the routes it answers. Two balances
 * matter throughout: tokens the server credited stay out of `localTokenBalance`, while those the
 * phone credited itself go into it.
 */
import { fakeStores } from '@test/device/stores';
import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { countNotices, failNextRead, failNextWrite, STORE_FAILURE, storedTexts, storeRecords } from '@test/storeFaults';
import { apiService } from '@/api/apiService';
import { ignoreFailure } from '@/base/failures';
import { GameService } from '@/games/gameService';
import { petCompanionService } from '@/pet/petCompanionService';
import { StorageService } from '@/storage/storageService';
import { createEmptyGiftHubState, GIFT_CLAIMS_STORAGE_KEY } from './giftClaims';
import { GiftRewardHubService as Hub } from './giftRewardHubService';
import { REWARD_CATALOG_FALLBACK } from './rewardCatalog';

const CLAIM = 'POST /rewards/claim-gift';
const REDEEM = 'POST /rewards/redeem';
const HAD_BEFORE = { body: { data: { tokens_granted: 0, already_claimed: true } } };
/**
 * An amount of 0 without `already_claimed` still counts as credited: the service then books the
 * offer's own worth.
 */
const granting = (tokens_granted: number) => ({ body: { data: { tokens_granted } } });
const storeHub = (state: object) => storeRecords({ [GIFT_CLAIMS_STORAGE_KEY]: state });

function claim(id: string) {
  // The empty state hides earlier claims from the offer, so a repeated claim has to be caught by
  // the service from its record.
  const offer = Hub.buildClaimableOffers(null, createEmptyGiftHubState()).find((one) => one.id === id);
  if (!offer) throw new Error(`There is no offer "${id}".`);
  return Hub.claimGiftOffer(offer);
}

/** Redeems the Golden Halo, which costs 15: 900101 is the built-in one, 1 the server's. */
function redeem(id: number, serverTokensAvailable: number) {
  const [halo] = REWARD_CATALOG_FALLBACK;
  if (!halo) throw new Error('The catalogue is empty.');
  return Hub.redeemRewardItem({ item: { ...halo, id }, serverTokensAvailable });
}

beforeEach(async () => {
  // Month 2 is March, and the half hour before local midnight lets a test cross into the next
  // day's claim key.
  jest.useFakeTimers({ now: new Date(2025, 2, 10, 23, 30), advanceTimers: true });
  // Both fail in every test, which must never undo a claim or a redemption.
  jest.spyOn(GameService, 'grantBonusXP').mockRejectedValue(STORE_FAILURE);
  jest.spyOn(petCompanionService, 'grantBonusReward').mockRejectedValue(STORE_FAILURE);
  await apiService.setToken(null);
});
afterEach(() => jest.useRealTimers());

describe('offers', () => {
  // The longer of the two streaks counts, and no streak at all counts as one day. 8 days meet the
  // goals of 3 and 7, which adds two to the two offers open without a goal; 14 days meet a third.
  it.each([
    [null, ['1/3 days', '1/7 days', '1/14 days', '1/30 days'], 2],
    [{ currentStreak: 0, longestStreak: 8 }, ['3/3 days', '7/7 days', '8/14 days', '8/30 days'], 4],
    [{ currentStreak: 14 }, ['3/3 days', '7/7 days', '14/14 days', '14/30 days'], 5],
  ])('follow the best streak of %j', (streak, labels, unlocked) => {
    const offers = Hub.buildClaimableOffers(streak, createEmptyGiftHubState());
    expect(offers.flatMap((offer) => offer.progressLabelEn ?? [])).toEqual(labels);
    expect(offers.filter((offer) => offer.unlocked)).toHaveLength(unlocked);
  });

  it.each([
    ['credits them late', granting(5), 0],
    ['says late that the account had them before', HAD_BEFORE, 5],
  ])('are credited on the phone when the server %s', async (_, answer, localTokenBalance) => {
    await apiService.setToken('asha');
    const late = lateAnswer();
    fakeServer({ [CLAIM]: late.route });
    const claiming = claim('welcome_gift');
    await late.asked;
    // Uses up the service's wait of 6000 ms, so the phone credits the 5 tokens itself.
    // `late.asked` has to come first, since the wait begins with the request.
    jest.advanceTimersByTime(6000);
    expect(await claiming).toMatchObject({ tokensGranted: 5, syncedToServer: false });

    late.answer(answer);
    // Nobody awaits the correction that a late answer starts, so it gets time to pass through the
    // store's queue. A late credit takes the phone's 5 back out of the balance but leaves the
    // lifetime sum at 5; `already_claimed` changes nothing.
    await jest.advanceTimersByTimeAsync(100);
    expect(await Hub.getHubState()).toMatchObject({ localTokenBalance, localLifetimeEarned: 5 });
  });

  it('give the daily gift once for each local day', async () => {
    expect(await countNotices(() => claim('daily_checkin'))).toBe(1);
    expect(await claim('daily_checkin')).toMatchObject({ alreadyClaimed: true, tokensGranted: 0 });
    expect(jest.mocked(GameService.grantBonusXP).mock.calls).toEqual([[25]]);

    // Just 35 minutes later, but a new local day and hence a new claim key.
    jest.setSystemTime(new Date(2025, 2, 11, 0, 5));
    const { hubState } = await claim('daily_checkin');
    expect(Object.keys(hubState.claimed)).toEqual(['daily_checkin_2025-03-10', 'daily_checkin_2025-03-11']);
    expect(hubState.localTokenBalance).toBe(10);
    expect(Hub.buildClaimableOffers(null, hubState)[0]?.claimed).toBe(true);
  });

  // A refusal and a dead connection end alike: the phone credits the 10 tokens and they enter its
  // balance. When the server answers, the balance stays 0, as the tokens are in the wallet.
  it.each([
    ['grants 7', granting(7), { tokensGranted: 7, syncedToServer: true }, 0],
    ['names no amount', granting(0), { tokensGranted: 10, syncedToServer: true }, 0],
    ['refuses', { status: 409 }, { tokensGranted: 10, syncedToServer: false }, 10],
    ['is out of reach', OFFLINE, { tokensGranted: 10, syncedToServer: false }, 10],
  ])('are credited on one side when the server %s', async (_, answer, grant, localTokenBalance) => {
    await apiService.setToken('asha');
    fakeServer({ [CLAIM]: answer });
    const hubState = { localTokenBalance, localLifetimeEarned: grant.tokensGranted };
    expect(await claim('streak_3')).toMatchObject({ ...grant, hubState });
  });

  it('that the account had before are marked as claimed, without tokens or bonus', async () => {
    await apiService.setToken('asha');
    fakeServer({ [CLAIM]: HAD_BEFORE });
    const hubState = { claimed: { welcome_gift: { tokensGranted: 0 } }, localTokenBalance: 0, localLifetimeEarned: 0 };
    expect(await claim('welcome_gift')).toMatchObject({ alreadyClaimed: true, tokensGranted: 0, hubState });
    expect(GameService.grantBonusXP).not.toHaveBeenCalled();
  });
});

// After 2 ads elsewhere, keys 1 and 2 come back as had before, are noted with 0 tokens, and key 3
// is credited by the server, which leaves 5 - 3 = 2. After 5, the first four are noted the same
// way; at the fifth just one gift is left, so the phone pays its 3 tokens itself.
it.each([
  [2, 2, { localTokenBalance: 0 }],
  [5, 0, { localTokenBalance: 3 }], // from the phone, which had promised them
])('brings the tokens of an ad also after %i on another phone', async (watched, remainingToday, hubState) => {
  await apiService.setToken('asha');
  const hadBefore = [1, 2, 3, 4, 5].slice(0, watched).map((number) => `rewarded_ad_2025-03-10_${number}`);
  fakeServer({ [CLAIM]: ({ body }) => (hadBefore.includes(String(body?.gift_key)) ? HAD_BEFORE : granting(3)) });
  expect(await Hub.claimRewardedAdGift()).toMatchObject({ tokensGranted: 3, remainingToday, hubState });
  expect(jest.mocked(GameService.grantBonusXP).mock.calls).toEqual([[30]]);
});

it('gives tokens for five ads a day, also when they overlap, and bonuses for every one', async () => {
  await apiService.setToken('asha');
  const server = fakeServer({ [CLAIM]: OFFLINE });
  expect(await Hub.claimRewardedAdGift()).toMatchObject({ tokensGranted: 3, remainingToday: 4 });
  // With one gift already stored, four of these five calls find a free key. Keys reserved by the
  // other calls count as taken, so none is sent twice, and the fifth call makes no request.
  await Promise.all(Array.from({ length: 5 }, Hub.claimRewardedAdGift));
  expect(server.requests.map(({ body }) => body?.gift_key)).toEqual(
    [1, 2, 3, 4, 5].map((number) => `rewarded_ad_2025-03-10_${number}`),
  );

  const hubState = { localTokenBalance: 15, adClaimsByDate: { '2025-03-10': 5 } };
  expect(await Hub.claimRewardedAdGift()).toMatchObject({ tokensGranted: 0, remainingToday: 0, hubState });
  expect(GameService.grantBonusXP).toHaveBeenCalledTimes(7);
  expect(petCompanionService.grantBonusReward).toHaveBeenLastCalledWith(
    expect.objectContaining({ xpDelta: 30, messageEn: 'Companion cheered up (+30 XP)!' }),
  );
});

describe('redeeming', () => {
  // The two balances are not added up, since one side pays the whole price: 5 online and 10 on the
  // phone make 15, yet the order is refused. The 100 tokens online don't help the first item,
  // because the wallet can't pay for built-in ids.
  it.each([
    [900101, 100, 0, 'Earn 15 more claim tokens (or redeem once your online wallet has 15 tokens).'],
    [1, 5, 10, 'Earn 10 more claim tokens (or redeem once your online wallet has 15 tokens).'],
    [1, 10, 10, 'Earn 5 more claim tokens (or redeem once your online wallet has 15 tokens).'],
    [1, 4, 10, 'You need 15 Gift Tokens to redeem this reward.'],
  ])('item %d is refused with %d tokens online and %d on the phone', async (id, online, localTokenBalance, message) => {
    storeHub({ localTokenBalance });
    await expect(redeem(id, online)).rejects.toThrow(message);
  });

  it('pays locally what the wallet cannot, once for a double tap, and lists the newest 30', async () => {
    storeHub({ localTokenBalance: 35, localRedemptions: Array.from({ length: 30 }, (_, id) => ({ id })) });
    // Both taps start before either has paid, so the second joins the first one's promise. 35 - 15
    // leaves 20; paying twice would leave 5.
    const [{ redemption }] = await Promise.all([redeem(1, 14), redeem(1, 14)]);
    const { localRedemptions, ...totals } = await Hub.getHubState();

    expect(redemption.fulfillment_payload?.voucher_code).toMatch(/^MIRA-[0-9A-Z]{4}-\d{4}$/);
    expect(totals).toMatchObject({ localTokenBalance: 20, localLifetimeRedeemed: 15 });
    expect([localRedemptions[0], localRedemptions.at(-1)]).toEqual([redemption, { id: 28 }]);
    expect(jest.mocked(GameService.grantBonusXP).mock.calls).toEqual([[80]]);
  });

  it('one item twice from the wallet places two orders and leaves the local balance alone', async () => {
    storeHub({ localTokenBalance: 20 });
    const server = fakeServer({ [REDEEM]: { body: { data: { id: 4 } } } });
    // Awaited to its end, this order is forgotten before the next begins, which therefore gets a
    // key of its own.
    await redeem(1, 30);
    expect(await redeem(1, 15)).toMatchObject({ redemption: { id: 4 }, hubState: { localTokenBalance: 20 } });
    expect(new Set(server.requests.map(({ body }) => body?.idempotency_key)).size).toBe(2);
    expect(GameService.grantBonusXP).not.toHaveBeenCalled();
    expect(petCompanionService.grantBonusReward).toHaveBeenCalledTimes(2);
  });

  // A noted order is sent again before any balance is looked at. Otherwise a wallet showing 0
  // would make the phone pay 15 for something the server may already have charged.
  it.each([
    ['the wallet still pays', 1, 15],
    ['the wallet shows too little, perhaps for this very order', 1, 0],
    ['the phone shows its built-in reward instead', 900101, 0],
  ])('asks for an order whose answer was lost again when %s', async (_, id, online) => {
    storeHub({ localTokenBalance: 20 });
    const server = fakeServer({ [REDEEM]: OFFLINE });
    await expect(redeem(1, 15)).rejects.toMatchObject({ isNetworkError: true });
    server.routes[REDEEM] = { body: { data: { id: 4 } } };

    expect(await redeem(id, online)).toMatchObject({ redemption: { id: 4 }, hubState: { localTokenBalance: 20 } });
    const [first, second] = server.requests.map(({ body }) => body);
    expect(first).toMatchObject({ catalog_item_id: 1, quantity: 1 });
    // The same key lets the server recognise the order, and the item stays 1 even where the screen
    // now offers 900101.
    expect(second).toEqual(first);
  });

  // A 409 proves that the server has no such order, so the phone pays and 20 - 15 = 5 remain. A
  // 401 leaves that open: the order stays noted and nothing is spent.
  it.each([
    ['is refused', { status: 409 }, 5],
    ['is not looked at', { status: 401 }, 20],
  ])('pays locally only when an order whose answer was lost %s', async (_, answer, localTokenBalance) => {
    storeHub({ localTokenBalance: 20 });
    const server = fakeServer({ [REDEEM]: OFFLINE });
    await expect(redeem(1, 15)).rejects.toThrow();
    server.routes[REDEEM] = answer;
    await redeem(1, 0).catch(ignoreFailure);
    expect(await Hub.getHubState()).toMatchObject({ localTokenBalance });
  });

  // The screen's 35 is out of date by then. If the wallet still holds 15, the refusal is passed on
  // with the phone's 20 untouched; with 5 left online, the phone pays and keeps 5.
  it.each([
    ['can still pay', 15, 20],
    ['was spent on another phone', 5, 5],
  ])('after a refusal asks the wallet, which %s', async (_, available_tokens, localTokenBalance) => {
    storeHub({ localTokenBalance: 20 });
    fakeServer({ [REDEEM]: { status: 409 }, 'GET /tokens/wallet': { body: { data: { available_tokens } } } });
    await redeem(1, 35).catch(ignoreFailure);
    expect(await Hub.getHubState()).toMatchObject({ localTokenBalance });
  });

  it('orders anew when the order whose answer was lost has been cancelled', async () => {
    const server = fakeServer({ [REDEEM]: OFFLINE });
    await expect(redeem(1, 15)).rejects.toThrow();
    const lostKey = server.requests[0]?.body?.idempotency_key;
    // Answers by key, so the repeated order comes back cancelled while the one placed after it
    // under a new key goes through.
    server.routes[REDEEM] = ({ body }) => ({
      body: { data: body?.idempotency_key === lostKey ? { id: 4, status: 'cancelled' } : { id: 5, status: 'pending' } },
    });
    expect((await redeem(1, 15)).redemption).toEqual({ id: 5, status: 'pending' });
    expect(petCompanionService.grantBonusReward).toHaveBeenCalledTimes(1);
  });

  it('asks once for a cancelled order that it fails to forget', async () => {
    const server = fakeServer({ [REDEEM]: OFFLINE });
    await expect(redeem(1, 15)).rejects.toThrow();
    server.routes[REDEEM] = { body: { data: { id: 4, status: 'cancelled' } } };
    failNextWrite();
    await redeem(1, 15);
    // The lost order, its repetition and one new order make three. The new attempt skips the
    // lookup of noted orders; otherwise the one it failed to forget would be found again and
    // again.
    expect(server.requests).toHaveLength(3);
  });
});

describe('the record', () => {
  it.each([
    'null',
    '{"claimed":',
    '{"localTokenBalance":-4,"localLifetimeEarned":"many","claimed":null,"adClaimsByDate":null,"localRedemptions":1}',
  ])('reads %s as empty and can be claimed into', async (text) => {
    fakeStores.values.set(GIFT_CLAIMS_STORAGE_KEY, text);
    expect(await Hub.getHubState()).toEqual(createEmptyGiftHubState());
    expect((await Hub.claimRewardedAdGift()).hubState).toMatchObject({ localTokenBalance: 3, localLifetimeEarned: 3 });
  });

  it.each([
    ['claim', () => claim('welcome_gift')],
    ['ad gift', Hub.claimRewardedAdGift],
    ['redemption', () => redeem(900101, 0)],
  ])('is unharmed by a %s whose read or write fails', async (_, change) => {
    storeHub({ localTokenBalance: 40 });
    const before = await Hub.getHubState();
    for (const failNext of [failNextRead, failNextWrite]) {
      failNext();
      await expect(change()).rejects.toBe(STORE_FAILURE);
      expect(await Hub.getHubState()).toEqual(before);
    }
    // For display a failed read gives an empty state. The changes above reject instead, because
    // going on from an empty record would overwrite the 40 tokens.
    failNextRead();
    expect(await Hub.getHubState()).toEqual(createEmptyGiftHubState());
  });

  it('does not come back after an erase', async () => {
    await claim('streak_7');
    await StorageService.clearAllData();
    expect((await claim('welcome_gift')).hubState.localTokenBalance).toBe(5);
  });

  it.each([
    ['an offer that was granted', () => claim('welcome_gift'), granting(5)],
    ['an ad gift that was refused', Hub.claimRewardedAdGift, { status: 401 }],
  ])('takes nothing of %s after a sign-out', async (_, start, reply) => {
    await apiService.setToken('asha');
    const late = lateAnswer();
    fakeServer({ [CLAIM]: late.route });
    const claiming = start();
    await late.asked;
    // The request is still out when the session ends. Normally a 401 would make the phone credit
    // the gift itself, but now the record belongs to whoever uses the phone next.
    await apiService.clearSessionAndLocalAccountData();
    late.answer(reply);

    expect((await claiming).tokensGranted).toBe(0);
    expect(storedTexts()).toEqual({});
    expect(petCompanionService.grantBonusReward).not.toHaveBeenCalled();
  });
});

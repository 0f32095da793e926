import { answerWithin } from '@/api/answerWithin';
import { statusOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { type DateKey, todayKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { isFiniteNumber, isRecord } from '@/base/guards';
import { changeRecords, readRecord, type StoreTurn } from '@/storage/records';
import { StorageService } from '@/storage/storageService';
import {
  adGiftsLeft,
  createEmptyGiftHubState,
  createLocalRedemption,
  GIFT_CLAIMS_STORAGE_KEY,
  type GiftClaimRecord,
  type GiftClaimsState,
  nextAdGiftKey,
  normalizeGiftHubState,
  shortfallMessage,
  withAdGift,
  withClaim,
  withLateCredit,
  withRedemption,
} from './giftClaims';
import { AD_GIFT, type GiftOffer, offersOn, type StreakLengths } from './giftOffers';
import { FIRST_BUILT_IN_ITEM_ID } from './rewardCatalog';
import { createRedemptionKey, isSignedIn, RewardService } from './rewardService';
import { adBonus, grantSideBonus, localRedemptionBonus, offerBonus, serverRedemptionBonus } from './sideBonuses';
import type { RewardCatalogItem, RewardRedemption } from './types';

/** A claim that a sign-out overtakes is dropped and grants 0 tokens. */
type Grant = { tokensGranted: number; syncedToServer: boolean; hubState: GiftClaimsState };
export type OfferClaimResult = Grant & { alreadyClaimed: boolean };
export type AdGiftResult = Grant & { remainingToday: number };

export type RedemptionRequest = {
  item: RewardCatalogItem;
  /** The wallet's `available_tokens`; 0 when it could not be read. */
  serverTokensAvailable: number;
  /** From `createRedemptionKey`. Without one, every try for an item carries the same key until one has succeeded. */
  idempotencyKey?: string;
};
export type RedemptionResult = { redemption: RewardRedemption; hubState: GiftClaimsState };

const GIFT_WAIT_MS = 6000;
const NO_GRANT = { tokensGranted: 0, syncedToServer: false };

function nothingUnderWay() {
  return {
    isSameSession: apiService.rememberSession(),
    offers: new Map<string, Promise<OfferClaimResult>>(),
    redemptions: new Map<string, Promise<RedemptionResult>>(),
    adGiftKeys: new Set<string>(),
    /** By item id. Kept here, so that a try after a lost reply is the same order, whichever screen sends it. */
    orderKeys: new Map<number, string>(),
    /** The keys of orders that the server may have taken although no answer came. */
    unansweredOrders: new Set<string>(),
  };
}

type UnderWay = ReturnType<typeof nothingUnderWay>;

let underWay: UnderWay | undefined;

/** What the current session has begun. Work of an earlier one ends on its own and is never joined. */
function underWayNow(): UnderWay {
  if (!underWay?.isSameSession()) underWay = nothingUnderWay();
  return underWay;
}

function joinOrStart<Result>(running: Map<string, Promise<Result>>, key: string, start: () => Promise<Result>) {
  const result = running.get(key) ?? start().finally(() => running.delete(key));
  running.set(key, result);
  return result;
}

/** Always from the store, so that an erase is seen. Rejects when the read fails. */
async function readGiftHubState(turn?: StoreTurn): Promise<GiftClaimsState> {
  const stored = turn
    ? turn.read<GiftClaimsState>(GIFT_CLAIMS_STORAGE_KEY, isRecord)
    : readRecord<GiftClaimsState>(GIFT_CLAIMS_STORAGE_KEY, isRecord);
  return normalizeGiftHubState(await stored);
}

async function writeGiftHubState(turn: StoreTurn, state: GiftClaimsState): Promise<GiftClaimsState> {
  await turn.write(GIFT_CLAIMS_STORAGE_KEY, state);
  StorageService.notifyDataMutation();
  return state;
}

/** Null without an answer in time. One that comes later takes the phone's credit back, or the gift would count twice. */
function claimOnServer(key: string, { isSameSession }: UnderWay) {
  const request = RewardService.claimGift(key);
  const takeBack = async (turn: StoreTurn) =>
    isSameSession() && writeGiftHubState(turn, withLateCredit(await readGiftHubState(turn), key));
  return answerWithin(GIFT_WAIT_MS, request).catch(() => {
    request.then(() => changeRecords(takeBack)).catch(ignoreFailure);
    return null;
  });
}

/** Asks the server to credit a gift. Whatever it doesn't take, for whatever reason, is the phone's to credit. */
async function requestGift(key: string, tokens: number, session: UnderWay): Promise<GiftClaimRecord> {
  const reply = (await isSignedIn()) && session.isSameSession() ? await claimOnServer(key, session) : null;
  const credited = reply?.tokens_granted;
  const worth = isFiniteNumber(credited) && credited > 0 ? credited : tokens;
  return {
    key,
    tokensGranted: reply?.already_claimed === true ? 0 : worth,
    claimedAt: new Date().toISOString(),
    syncedToServer: reply !== null,
  };
}

async function claimOffer(offer: GiftOffer, session: UnderWay): Promise<OfferClaimResult> {
  const before = await readGiftHubState();
  const earlier = before.claimed[offer.claimKey];
  if (earlier) return { ...NO_GRANT, alreadyClaimed: true, syncedToServer: earlier.syncedToServer, hubState: before };

  // The server is awaited outside the store's queue, which a slow reply would hold up for the whole app.
  const claim = await requestGift(offer.claimKey, offer.tokens, session);
  const { tokensGranted, syncedToServer } = claim;
  const grant = await changeRecords(async (turn): Promise<Grant> => {
    const state = await readGiftHubState(turn);
    if (!session.isSameSession() || state.claimed[claim.key]) return { ...NO_GRANT, hubState: state };
    return { tokensGranted, syncedToServer, hubState: await writeGiftHubState(turn, withClaim(state, claim)) };
  });
  if (grant.tokensGranted > 0 && session.isSameSession()) await grantSideBonus(offerBonus(offer, tokensGranted));
  // Every offer is worth something, so a claim of 0 is one that the server knew already.
  return { ...grant, alreadyClaimed: tokensGranted === 0 };
}

/** A key is taken and given back inside the store's queue, so that no gift counts as both stored and under way. */
async function claimAdGift(day: DateKey, session: UnderWay): Promise<Grant> {
  const key = await changeRecords(async (turn) => {
    const next = nextAdGiftKey(await readGiftHubState(turn), day, session.adGiftKeys);
    if (next) session.adGiftKeys.add(next);
    return next;
  });
  const claim = key ? await requestGift(key, AD_GIFT.tokens, session) : null;
  return changeRecords(async (turn) => {
    if (key) session.adGiftKeys.delete(key);
    const state = await readGiftHubState(turn);
    if (!session.isSameSession()) return { ...NO_GRANT, hubState: state };
    const { tokensGranted, syncedToServer } = claim ?? NO_GRANT;
    const hubState = await writeGiftHubState(turn, claim ? withAdGift(state, day, claim) : state);
    return { tokensGranted, syncedToServer, hubState };
  });
}

async function redeemOnServer(item: RewardCatalogItem, key: string, session: UnderWay): Promise<RedemptionResult> {
  const redemption = await RewardService.redeemReward(item.id, 1, key).catch((failure) => {
    const status = statusOf(failure);
    if (status === undefined || status >= 500) session.unansweredOrders.add(key);
    throw failure;
  });
  if (session.isSameSession() && redemption.status !== 'cancelled') await grantSideBonus(serverRedemptionBonus(item));
  return { redemption, hubState: await GiftRewardHubService.getHubState() };
}

async function redeemLocally(item: RewardCatalogItem, serverTokens: number, session: UnderWay) {
  const result = await changeRecords(async (turn): Promise<RedemptionResult> => {
    const state = await readGiftHubState(turn);
    const shortfall = shortfallMessage(item.token_cost, state.localTokenBalance, serverTokens);
    if (shortfall) throw new Error(shortfall);
    const redemption = createLocalRedemption(item, new Date());
    return { redemption, hubState: await writeGiftHubState(turn, withRedemption(state, redemption)) };
  });
  if (session.isSameSession()) await grantSideBonus(localRedemptionBonus(item));
  return result;
}

/** Earning and spending gift tokens, with or without an account. */
export const GiftRewardHubService = {
  getHubState: (): Promise<GiftClaimsState> => readGiftHubState().catch(createEmptyGiftHubState),

  getTodayDateKey: todayKey,

  /** A screen passes the day of `useToday`, so that the daily gift comes back at midnight. */
  buildClaimableOffers(streak: StreakLengths | null, hubState: GiftClaimsState, day?: DateKey): GiftOffer[] {
    return offersOn(day ?? GiftRewardHubService.getTodayDateKey(), streak, hubState.claimed);
  },

  /** Rejects only when the store fails. Whether the offer is unlocked is the caller's to check. */
  claimGiftOffer(offer: GiftOffer): Promise<OfferClaimResult> {
    const session = underWayNow();
    return joinOrStart(session.offers, offer.claimKey, () => claimOffer(offer, session));
  },

  /** For an ad watched to its end. After the day's last token gift, the games and the companion still get theirs. */
  async claimRewardedAdGift(): Promise<AdGiftResult> {
    const session = underWayNow();
    const day = GiftRewardHubService.getTodayDateKey();
    const grant = await claimAdGift(day, session);
    if (session.isSameSession()) await grantSideBonus(adBonus(grant.tokensGranted));
    return { ...grant, remainingToday: adGiftsLeft(grant.hubState, day) };
  },

  /** Paid by the server's wallet when that can, else by the local balance; rejects with a message when neither can. */
  redeemRewardItem({ item, serverTokensAvailable, idempotencyKey }: RedemptionRequest): Promise<RedemptionResult> {
    const session = underWayNow();
    const key = idempotencyKey || session.orderKeys.get(item.id) || createRedemptionKey();
    session.orderKeys.set(item.id, key);
    const canServerPay = item.id < FIRST_BUILT_IN_ITEM_ID && serverTokensAvailable >= item.token_cost;
    // The wallet may have shrunk by this very order; paid locally as well, it would be paid twice.
    const isRepeat = session.unansweredOrders.has(key);
    const goesToServer = canServerPay || isRepeat;
    return joinOrStart(session.redemptions, key, async () => {
      const result = await (goesToServer
        ? redeemOnServer(item, key, session)
        : redeemLocally(item, serverTokensAvailable, session));
      session.orderKeys.delete(item.id);
      // The kept key has fetched an order that she has cancelled since, so this one is still to be placed.
      const isStillToPlace = isRepeat && result.redemption.status === 'cancelled' && session.isSameSession();
      return isStillToPlace ? GiftRewardHubService.redeemRewardItem({ item, serverTokensAvailable }) : result;
    });
  },

  /** Lets go of what an ended session left under way; the record itself is never held in memory. */
  resetLocalCache(): void {
    if (!underWay?.isSameSession()) underWay = undefined;
  },
};

apiService.registerSessionResetHook(() => GiftRewardHubService.resetLocalCache());

import { answerWithin } from '@/api/answerWithin';
import { connectionError, statusOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { type DateKey, todayKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { isFiniteNumber, isRecord } from '@/base/guards';
import { inAppLanguage } from '@/i18n/inAppLanguage';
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
import { isSignedIn, RewardService } from './rewardService';
import { findSentOrder, forgetSentOrder, noteSentOrder, rewardOf } from './sentOrders';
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
  /** The server's orders that her history has shown her: this one is none of them. */
  knownOrders?: RewardRedemption['id'][];
};
export type RedemptionResult = { redemption: RewardRedemption; hubState: GiftClaimsState };

const GIFT_WAIT_MS = 6000;
/** Signed out, too slow, or too many requests: the server hasn't looked at the order. */
const ANSWERED_UNREAD = [401, 408, 429];
const NO_GRANT = { tokensGranted: 0, syncedToServer: false };

function nothingUnderWay() {
  return {
    isSameSession: apiService.rememberSession(),
    offers: new Map<string, Promise<OfferClaimResult>>(),
    redemptions: new Map<string, Promise<RedemptionResult>>(),
    adGiftKeys: new Set<string>(),
  };
}

type UnderWay = ReturnType<typeof nothingUnderWay>;

let underWay: UnderWay | undefined;

/** What the current session has begun. Work of an earlier one ends on its own and is never joined. */
function underWayNow(): UnderWay {
  if (!underWay?.isSameSession()) underWay = nothingUnderWay();
  return underWay;
}

/** The tokens of whoever uses the phone next are not this order's to spend. */
function stopAfterSignOut({ isSameSession }: UnderWay) {
  if (!isSameSession()) throw connectionError('The session has ended.');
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

/** Null without an answer in time. A credit that comes later replaces the phone's, or the gift would count twice. */
function claimOnServer(key: string, { isSameSession }: UnderWay) {
  const request = RewardService.claimGift(key);
  const takeBack = async (turn: StoreTurn) =>
    isSameSession() && writeGiftHubState(turn, withLateCredit(await readGiftHubState(turn), key));
  return answerWithin(GIFT_WAIT_MS, request).catch(() => {
    request.then(({ already_claimed }) => !already_claimed && changeRecords(takeBack)).catch(ignoreFailure);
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
  const hadItBefore = claim?.tokensGranted === 0;
  const grant = await changeRecords(async (turn) => {
    if (key) session.adGiftKeys.delete(key);
    const state = await readGiftHubState(turn);
    if (!session.isSameSession()) return { ...NO_GRANT, hubState: state };
    // Her other phone has used the day up, which this one couldn't know: it pays for the ad that she has watched.
    const isOwed = hadItBefore && adGiftsLeft(state, day) === 1;
    const paid = isOwed ? { ...claim, tokensGranted: AD_GIFT.tokens, syncedToServer: false } : claim;
    const { tokensGranted, syncedToServer } = paid ?? NO_GRANT;
    const hubState = await writeGiftHubState(turn, paid ? withAdGift(state, day, paid) : state);
    return { tokensGranted, syncedToServer, hubState };
  });
  return hadItBefore && grant.tokensGranted === 0 ? claimAdGift(day, session) : grant;
}

async function redeemLocally(item: RewardCatalogItem, serverTokens: number, session: UnderWay) {
  const result = await changeRecords(async (turn): Promise<RedemptionResult> => {
    const state = await readGiftHubState(turn);
    stopAfterSignOut(session);
    const shortfall = shortfallMessage(item, state.localTokenBalance, serverTokens);
    if (shortfall) throw new Error(inAppLanguage(shortfall));
    const redemption = createLocalRedemption(item, new Date());
    return { redemption, hubState: await writeGiftHubState(turn, withRedemption(state, redemption)) };
  });
  if (session.isSameSession()) await grantSideBonus(localRedemptionBonus(item));
  return result;
}

const canServerPay = ({ id, token_cost }: RewardCatalogItem, serverTokens: number) =>
  id < FIRST_BUILT_IN_ITEM_ID && serverTokens >= token_cost;

/** Proves that the server has no such order. After any other failure it may have taken it, now or at an earlier try. */
function isRefusal(failure: unknown): boolean {
  const status = statusOf(failure) ?? 0;
  return status >= 400 && status < 500 && !ANSWERED_UNREAD.includes(status);
}

async function redeem(request: RedemptionRequest, session: UnderWay, isAnew = false): Promise<RedemptionResult> {
  const { item, serverTokensAvailable } = request;
  const sent = isAnew ? undefined : await findSentOrder(item);
  if (!sent && !canServerPay(item, serverTokensAvailable)) return redeemLocally(item, serverTokensAvailable, session);

  const order = sent ?? (await noteSentOrder(item));
  stopAfterSignOut(session);
  let redemption: RewardRedemption;
  try {
    redemption = await RewardService.redeemReward(order.itemId, 1, order.key);
  } catch (failure) {
    if (!isRefusal(failure)) throw failure;
    await forgetSentOrder(item);
    // The wallet may have shrunk since the screen read it.
    const wallet = await answerWithin(GIFT_WAIT_MS, RewardService.getWallet(true)).catch(ignoreFailure);
    const serverTokens = wallet?.available_tokens ?? serverTokensAvailable;
    if (canServerPay(item, serverTokens)) throw failure;
    return redeemLocally(item, serverTokens, session);
  }
  await forgetSentOrder(item);
  // It was an earlier order, which she has cancelled since or knows of, so this one is still to be placed.
  const isKnown = redemption.status === 'cancelled' || request.knownOrders?.includes(redemption.id);
  if (sent && isKnown) return redeem(request, session, true);
  if (session.isSameSession()) await grantSideBonus(serverRedemptionBonus(item));
  return { redemption, hubState: await GiftRewardHubService.getHubState() };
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
  redeemRewardItem(request: RedemptionRequest): Promise<RedemptionResult> {
    const session = underWayNow();
    return joinOrStart(session.redemptions, rewardOf(request.item), () => redeem(request, session));
  },

  /** Lets go of what an ended session left under way; the record itself is never held in memory. */
  resetLocalCache(): void {
    if (!underWay?.isSameSession()) underWay = undefined;
  },
};

apiService.registerSessionResetHook(() => GiftRewardHubService.resetLocalCache());

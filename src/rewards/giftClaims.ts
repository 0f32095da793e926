import type { DateKey } from '@/base/dates';
import { isRecord } from '@/base/guards';
import { randomBase36 } from '@/base/random';
import type { Bilingual } from '@/base/text';
import { SERVICE_KEYS } from '@/storage/keys';
import { AD_GIFT, adGiftKeys } from './giftOffers';
import { FIRST_BUILT_IN_ITEM_ID, numberOrNull } from './rewardCatalog';
import type { RewardCatalogItem, RewardRedemption } from './types';

export const GIFT_CLAIMS_STORAGE_KEY = SERVICE_KEYS.GIFT_CLAIMS;

const KEPT_REDEMPTIONS = 30;
const LOCAL_ID_PREFIX = 'local_rdm_';

export type GiftClaimRecord = {
  key: string;
  tokensGranted: number;
  claimedAt: string;
  /** The server credited its own wallet, so the local balance was not raised. */
  syncedToServer: boolean;
};

export type GiftClaimsState = {
  claimed: Record<string, GiftClaimRecord>;
  localTokenBalance: number;
  /** Counts the gifts that the server credited too. */
  localLifetimeEarned: number;
  localLifetimeRedeemed: number;
  adClaimsByDate: Record<DateKey, number>;
  /** Newest first. */
  localRedemptions: RewardRedemption[];
};

const asCount = (value: unknown) => Math.max(0, numberOrNull(value) ?? 0);

/** Mends what is missing or of the wrong kind in a stored record. */
export function normalizeGiftHubState(stored: Partial<GiftClaimsState> | null): GiftClaimsState {
  return {
    claimed: isRecord(stored?.claimed) ? stored.claimed : {},
    localTokenBalance: asCount(stored?.localTokenBalance),
    localLifetimeEarned: asCount(stored?.localLifetimeEarned),
    localLifetimeRedeemed: asCount(stored?.localLifetimeRedeemed),
    adClaimsByDate: isRecord(stored?.adClaimsByDate) ? stored.adClaimsByDate : {},
    localRedemptions: Array.isArray(stored?.localRedemptions) ? stored.localRedemptions : [],
  };
}

export const createEmptyGiftHubState = (): GiftClaimsState => normalizeGiftHubState(null);

export function withClaim(state: GiftClaimsState, claim: GiftClaimRecord): GiftClaimsState {
  return {
    ...state,
    claimed: { ...state.claimed, [claim.key]: claim },
    localTokenBalance: state.localTokenBalance + (claim.syncedToServer ? 0 : claim.tokensGranted),
    localLifetimeEarned: state.localLifetimeEarned + claim.tokensGranted,
  };
}

/** The server has credited a gift that the phone had credited meanwhile. What she has spent of it stays hers. */
export function withLateCredit(state: GiftClaimsState, key: string): GiftClaimsState {
  const claim = state.claimed[key];
  if (!claim || claim.syncedToServer) return state;
  return {
    ...state,
    claimed: { ...state.claimed, [key]: { ...claim, syncedToServer: true } },
    localTokenBalance: Math.max(0, state.localTokenBalance - claim.tokensGranted),
  };
}

const adGiftsOn = (state: GiftClaimsState, day: DateKey) => asCount(state.adClaimsByDate[day]);

export const adGiftsLeft = (state: GiftClaimsState, day: DateKey): number =>
  Math.max(0, AD_GIFT.perDay - adGiftsOn(state, day));

/** The key of the day's next ad gift; nothing when the stored ones and those under way use the day up. */
export function nextAdGiftKey(state: GiftClaimsState, day: DateKey, underWay: ReadonlySet<string>): string | undefined {
  const keys = adGiftKeys(day);
  const used = adGiftsOn(state, day) + keys.filter((key) => underWay.has(key)).length;
  if (used >= AD_GIFT.perDay) return undefined;
  // A gift that failed while a later one went through has left a gap, which is filled last.
  return [...keys.slice(used), ...keys].find((key) => !state.claimed[key] && !underWay.has(key));
}

export function withAdGift(state: GiftClaimsState, day: DateKey, claim: GiftClaimRecord): GiftClaimsState {
  return { ...withClaim(state, claim), adClaimsByDate: { ...state.adClaimsByDate, [day]: adGiftsOn(state, day) + 1 } };
}

/** Why the local balance can't pay, or null when it can. One redemption never draws on both balances. */
export function shortfallMessage(
  { id, token_cost: cost }: RewardCatalogItem,
  localTokens: number,
  serverTokens: number,
): Bilingual | null {
  if (localTokens >= cost) return null;
  if (localTokens + serverTokens < cost) {
    return {
      en: `You need ${cost} Gift Tokens to redeem this reward.`,
      hi: `इस रिवॉर्ड के लिए ${cost} गिफ्ट टोकन चाहिए।`,
    };
  }
  // Who has tokens online earns them there, where they pay for the server's rewards alone.
  const missing = cost - (id < FIRST_BUILT_IN_ITEM_ID ? serverTokens : localTokens);
  return {
    en: `Earn ${missing} more claim tokens (or redeem once your online wallet has ${cost} tokens).`,
    hi: `${missing} टोकन और क्लेम करें (या ऑनलाइन वॉलेट में ${cost} टोकन होने पर रिडीम करें)।`,
  };
}

export function createLocalRedemption({ title, sku, token_cost }: RewardCatalogItem, now: Date): RewardRedemption {
  const voucherCode = `MIRA-${randomBase36(4).toUpperCase()}-${String(now.getTime()).slice(-4)}`;
  return {
    id: `${LOCAL_ID_PREFIX}${now.getTime()}`,
    total_tokens: token_cost,
    status: 'fulfilled',
    fulfillment_payload: { voucher_code: voucherCode, sku },
    fulfilled_at: now.toISOString(),
    cancelled_at: null,
    created_at: now.toISOString(),
    items: [{ title, quantity: 1, tokens_subtotal: token_cost }],
  };
}

export const isLocalRedemption = ({ id }: RewardRedemption): boolean => String(id).startsWith(LOCAL_ID_PREFIX);

export function withRedemption(state: GiftClaimsState, redemption: RewardRedemption): GiftClaimsState {
  return {
    ...state,
    localTokenBalance: state.localTokenBalance - redemption.total_tokens,
    localLifetimeRedeemed: state.localLifetimeRedeemed + redemption.total_tokens,
    localRedemptions: [redemption, ...state.localRedemptions].slice(0, KEPT_REDEMPTIONS),
  };
}

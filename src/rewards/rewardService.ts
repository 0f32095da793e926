import { answerWithin } from '@/api/answerWithin';
import { ApiError } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { idSegment, post } from '@/api/requestParts';
import { runServerAction } from '@/api/runServerAction';
import type { ApiRequestOptions } from '@/api/types';
import { randomBase36 } from '@/base/random';
import { StorageService } from '@/storage/storageService';
import { clearPendingReferralCode, getPendingReferralCode, savePendingReferralCode } from './referralCode';
import { sanitizeCatalogItem } from './rewardCatalog';
import type {
  ExpiringTokenLot,
  GiftClaimReply,
  GiftTokenWallet,
  PageResult,
  ReferralHistoryItem,
  ReferralSummary,
  RewardCatalogItem,
  RewardRedemption,
  TokenTransaction,
} from './types';

const FRESH = { bypassCache: true };

/** How long she is kept waiting at a tap. */
const WAIT_MS = 15_000;

const listOf = <Item>(items: Item[] | undefined): Item[] => (Array.isArray(items) ? items : []);

async function payloadOf<Payload>(path: string, options: ApiRequestOptions, failureMessage: string): Promise<Payload> {
  const call = () => apiService.callEndpoint<{ data?: Payload }>(path, options);
  const { data, message } = await runServerAction(call, failureMessage);
  if (!data) throw new ApiError(message || failureMessage);
  return data;
}

async function getList<Item>(path: string, options: ApiRequestOptions): Promise<Item[]> {
  return listOf((await apiService.callEndpoint<{ data?: Item[] }>(path, options)).data);
}

async function getPage<Item>(path: string, page: number): Promise<PageResult<Item>> {
  type Fields = { data?: { items?: Item[]; pagination?: { total?: number } } };
  const { data } = await apiService.callEndpoint<Fields>(`${path}?page=${page}`, FRESH);
  return { items: listOf(data?.items), total: data?.pagination?.total ?? 0 };
}

export const isSignedIn = (): Promise<boolean> => apiService.getToken().then(Boolean, () => false);

/** Fails as the server would, without the trip, and also while she is offline. */
export async function requireAccount(): Promise<void> {
  if (!(await isSignedIn())) throw new ApiError('', { status: 401 });
}

/** However often an order is sent with one key, the reward is paid for once. */
export const createRedemptionKey = (): string => `mob_${Date.now()}_${randomBase36(8)}`;

/** The server's referrals, tokens and rewards. Every failure reaches the caller. */
export const RewardService = {
  savePendingReferralCode,
  getPendingReferralCode,
  clearPendingReferralCode,

  getReferralSummary: (bypassCache = false): Promise<ReferralSummary> =>
    payloadOf('/referrals/summary', { cacheTtlMs: 30_000, bypassCache }, 'Unable to load referral summary.'),

  getReferralHistory: (page = 1) => getPage<ReferralHistoryItem>('/referrals/history', page),

  async applyReferralCode(code: string): Promise<object> {
    const body = { code: code.trim().toUpperCase(), device_uuid: await StorageService.getDeviceId() };
    const reply = payloadOf<object>('/referrals/apply-code', post(body), 'Could not apply referral code.');
    const referral = await answerWithin(WAIT_MS, reply);
    await RewardService.clearPendingReferralCode();
    return referral;
  },

  getWallet: (bypassCache = false): Promise<GiftTokenWallet> =>
    payloadOf('/tokens/wallet', { cacheTtlMs: 20_000, bypassCache }, 'Unable to load gift token wallet.'),

  getTransactions: (page = 1) => getPage<TokenTransaction>('/tokens/transactions', page),

  getExpiringLots: () => getList<ExpiringTokenLot>('/tokens/expiring', FRESH),

  async getCatalog(category = 'all'): Promise<RewardCatalogItem[]> {
    const query = category === 'all' ? '' : `?category=${encodeURIComponent(category)}`;
    const items = await getList<unknown>(`/rewards/catalog${query}`, { cacheTtlMs: 30_000 });
    return items.flatMap((item) => sanitizeCatalogItem(item) ?? []);
  },

  claimGift(giftKey: string, idempotencyKey?: string): Promise<GiftClaimReply> {
    const key = idempotencyKey || `gift_${giftKey}_${Date.now()}_${randomBase36(6)}`;
    const body = { gift_key: giftKey, idempotency_key: key };
    return payloadOf('/rewards/claim-gift', post(body), 'Could not claim gift.');
  },

  redeemReward(catalogItemId: number, quantity = 1, idempotencyKey?: string): Promise<RewardRedemption> {
    const body = { catalog_item_id: catalogItemId, quantity, idempotency_key: idempotencyKey || createRedemptionKey() };
    return answerWithin(WAIT_MS, payloadOf('/rewards/redeem', post(body), 'Redemption failed.'));
  },

  getRedemptions: (page = 1) => getPage<RewardRedemption>('/rewards/redemptions', page),

  async cancelRedemption(id: RewardRedemption['id']): Promise<void> {
    const cancel = () => apiService.callEndpoint(`/rewards/redemptions${idSegment(id)}/cancel`, post());
    await answerWithin(WAIT_MS, runServerAction(cancel, 'Unable to cancel redemption.'));
  },
};

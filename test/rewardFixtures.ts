/*
 * Builds server replies and reward records for tests, with defaults that a test overrides where it
 * cares.
 */
import type { GiftTokenWallet, RewardRedemption } from '@/rewards/types';

export const payload = (data: unknown) => ({ body: { success: true, data } });

/**
 * The total equals the items given, so no further page seems to follow.
 */
export const firstPage = (items: unknown[]) => payload({ items, pagination: { total: items.length } });

export const walletOf = (fields: Partial<GiftTokenWallet>): GiftTokenWallet => ({
  available_tokens: 0,
  is_frozen: false,
  expiring_within_7_days: 0,
  earned_this_month: 0,
  monthly_limit: 500,
  monthly_remaining: 500,
  pending_referrals_count: 0,
  ...fields,
});

/**
 * The tokens stay at 15 whatever the `quantity`.
 */
export const orderOf = (id: number | string, title: string, status = 'fulfilled', quantity = 1): RewardRedemption => ({
  id,
  status,
  total_tokens: 15,
  fulfillment_payload: null,
  fulfilled_at: null,
  cancelled_at: null,
  created_at: '2026-06-16T08:00:00Z',
  items: [{ title, quantity, tokens_subtotal: 15 }],
});

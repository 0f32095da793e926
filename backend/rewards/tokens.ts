import { DAY_MS, utcDayOf } from '@/base/dates';
import { tokensOfGift } from '@/rewards/giftOffers';
import type { GiftClaimReply, GiftTokenWallet } from '@/rewards/types';
import { HttpError } from '../core/errors';
import type { Context } from '../core/subject';
import { MONTHLY_LIMIT, withWallet } from './wallets';

/** A gift's key holds the phone's local day, which may be one before or after the day of UTC. */
function worthOf(giftKey: string, now: Date): number {
  for (const shift of [-1, 0, 1]) {
    const day = utcDayOf(new Date(now.getTime() + shift * DAY_MS));
    const tokens = tokensOfGift(giftKey, day);
    if (tokens) return tokens;
  }
  throw new HttpError(422, 'This gift is not on offer.');
}

export function createTokenService(context: Context) {
  const { db, now } = context;

  return {
    wallet: (accountId: number) =>
      withWallet(context, accountId, async (wallet): Promise<GiftTokenWallet> => {
        const { pending } = await db.one<{ pending: number }>`
          SELECT count(*) AS pending FROM referral_bonuses WHERE account_id = ${accountId} AND owed_tokens > 0`;
        return {
          available_tokens: await wallet.balance(),
          is_frozen: wallet.isFrozen,
          expiring_within_7_days: await wallet.tokensExpiringWithin(7),
          earned_this_month: await wallet.earnedThisMonth(),
          monthly_limit: MONTHLY_LIMIT,
          monthly_remaining: await wallet.leftThisMonth(),
          pending_referrals_count: pending,
        };
      }),

    ledger: (accountId: number, page: number) => withWallet(context, accountId, (wallet) => wallet.ledger(page)),

    lots: (accountId: number) => withWallet(context, accountId, (wallet) => wallet.lots()),

    claimGift: (accountId: number, giftKey: string, idempotencyKey: string) =>
      withWallet(context, accountId, async (wallet): Promise<GiftClaimReply> => {
        const earlier = await db.first<{ idempotency_key: string; tokens: number }>`
          SELECT idempotency_key, tokens FROM gift_claims WHERE account_id = ${accountId} AND gift_key = ${giftKey}`;
        if (earlier?.idempotency_key === idempotencyKey) return { tokens_granted: earlier.tokens };
        // Not a refusal: the phone credits a refused gift itself, and it would count twice after all.
        if (earlier) return { tokens_granted: 0, already_claimed: true };

        const tokens = worthOf(giftKey, now());
        if (tokens > (await wallet.leftThisMonth())) {
          throw new HttpError(409, "You have reached this month's limit of Gift Tokens.");
        }
        await db.run`
          INSERT INTO gift_claims (account_id, gift_key, idempotency_key, tokens)
          VALUES (${accountId}, ${giftKey}, ${idempotencyKey}, ${tokens})`;
        await wallet.credit(/^(daily|streak)_/.test(giftKey) ? 'earn_engagement' : 'earn_promo', tokens);
        return { tokens_granted: tokens };
      }),
  };
}

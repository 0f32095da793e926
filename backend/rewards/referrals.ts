import { WEB_URL } from '@/base/config';
import { REFERRAL_TOKENS } from '@/rewards/giftOffers';
import type { ReferralHistoryItem, ReferralSummary } from '@/rewards/types';
import { sha256 } from '../accounts/secrets';
import { HttpError } from '../core/errors';
import { randomCode } from '../core/randomCode';
import type { Context } from '../core/subject';
import { PAGE_SIZE, pageOf, rowsBefore } from './pages';
import { withWallet } from './wallets';

const CODE_LENGTH = 8;

export function createReferralService(context: Context) {
  const { db, now } = context;

  async function codeOf(accountId: number): Promise<string> {
    const stored = await db.first<{ code: string }>`SELECT code FROM referral_codes WHERE account_id = ${accountId}`;
    if (stored) return stored.code;
    // Should the code be somebody else's, nothing is stored and the next round draws another.
    await db.run`
      INSERT INTO referral_codes (account_id, code) VALUES (${accountId}, ${randomCode(CODE_LENGTH)})
      ON CONFLICT DO NOTHING`;
    return codeOf(accountId);
  }

  async function countReferredBy(accountId: number): Promise<number> {
    const { total } = await db.one<{ total: number }>`
      SELECT count(*) AS total FROM referrals WHERE referrer_id = ${accountId}`;
    return total;
  }

  const referralOf = (accountId: number) =>
    db.first<{ referrer_id: number | null }>`SELECT referrer_id FROM referrals WHERE referred_id = ${accountId}`;

  async function record(referrerId: number, referredId: number, deviceId: string) {
    if (await referralOf(referredId)) throw new HttpError(409, 'You have already used a referral code.');
    if ((await referralOf(referrerId))?.referrer_id === referredId) {
      throw new HttpError(409, 'This code belongs to a friend whom you invited.');
    }
    const referral = await db.first<{ id: number }>`
      INSERT INTO referrals (referrer_id, referred_id, device_hash, created_at)
      VALUES (${referrerId}, ${referredId}, ${sha256(deviceId)}, ${now()})
      ON CONFLICT (device_hash) DO NOTHING RETURNING id`;
    if (!referral) throw new HttpError(409, 'A referral code has already been used on this phone.');

    for (const accountId of [referrerId, referredId]) {
      await db.run`
        INSERT INTO referral_bonuses (account_id, referral_id, owed_tokens)
        VALUES (${accountId}, ${referral.id}, ${REFERRAL_TOKENS})`;
      // Opening a wallet pays what it is owed.
      await withWallet(context, accountId, async () => {});
    }
    return referral;
  }

  return {
    summary: (accountId: number) =>
      withWallet(context, accountId, async (wallet): Promise<ReferralSummary> => {
        const code = await codeOf(accountId);
        const friends = await countReferredBy(accountId);
        return {
          referral_code: code,
          share_url: `${WEB_URL}/refer/${code}`,
          eligible: true,
          eligibility_note: '',
          was_referred: Boolean(await referralOf(accountId)),
          qualified_referrals: friends,
          stats: {
            successful_referrals: friends,
            tokens_earned_this_month: await wallet.earnedThisMonth('earn_referral'),
          },
        };
      }),

    /** Names a friend by her initial alone: a code travels, and who uses this app is her own to tell. */
    history: (accountId: number, page: number) =>
      withWallet(context, accountId, async () => {
        const items = await db.rows<ReferralHistoryItem>`
          SELECT referrals.id, granted_tokens, referrals.created_at,
            trim('Friend ' || upper(left(accounts.name, 1))) AS referred_label,
            CASE WHEN owed_tokens = 0 THEN 'rewarded'
                 WHEN granted_tokens > 0 THEN 'partially_rewarded'
                 ELSE 'held_budget' END AS status
          FROM referrals
          JOIN accounts ON accounts.id = referred_id
          JOIN referral_bonuses ON referral_id = referrals.id AND account_id = referrer_id
          WHERE referrer_id = ${accountId}
          ORDER BY referrals.id DESC LIMIT ${PAGE_SIZE} OFFSET ${rowsBefore(page)}`;
        return pageOf(items, page, await countReferredBy(accountId));
      }),

    async applyCode(accountId: number, code: string, deviceId: string) {
      const owner = await db.first<{ id: number }>`SELECT account_id AS id FROM referral_codes WHERE code = ${code}`;
      if (!owner) throw new HttpError(422, 'This referral code is not valid.');
      if (owner.id === accountId) throw new HttpError(422, 'You cannot use your own referral code.');
      // Always the lower id first, or two friends who enter each other's code would wait for each other.
      return withWallet(context, Math.min(owner.id, accountId), () =>
        withWallet(context, Math.max(owner.id, accountId), () => record(owner.id, accountId, deviceId)),
      );
    },
  };
}

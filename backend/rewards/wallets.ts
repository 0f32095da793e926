import { DAY_MS } from '@/base/dates';
import { sum } from '@/base/numbers';
import type { ExpiringTokenLot, TokenTransaction } from '@/rewards/types';
import { HttpError } from '../core/errors';
import type { Context } from '../core/subject';
import { PAGE_SIZE, pageOf, rowsBefore } from './pages';

export const MONTHLY_LIMIT = 500;
const TOKEN_LIFE_DAYS = 60;

type Earning = 'earn_referral' | 'earn_engagement' | 'earn_promo';

export type Wallet = ReturnType<typeof lockedWallet>;

/** An account's tokens, for whoever holds the lock on its wallet. */
function lockedWallet({ db, now }: Context, accountId: number, isFrozen: boolean) {
  const inDays = (days: number) => new Date(now().getTime() + days * DAY_MS);

  const lots = () => db.rows<ExpiringTokenLot>`
    SELECT id, remaining_tokens, expires_at FROM token_lots WHERE account_id = ${accountId} ORDER BY expires_at, id`;

  async function tokensExpiringWithin(days: number | null): Promise<number> {
    const { tokens } = await db.one<{ tokens: number }>`
      SELECT coalesce(sum(remaining_tokens), 0) AS tokens FROM token_lots
      WHERE account_id = ${accountId} AND expires_at <= coalesce(${days === null ? null : inDays(days)}, expires_at)`;
    return tokens;
  }

  const balance = () => tokensExpiringWithin(null);

  /** Months are those of UTC. */
  async function earnedThisMonth(type?: Earning): Promise<number> {
    const monthStart = new Date(Date.UTC(now().getUTCFullYear(), now().getUTCMonth()));
    const { tokens } = await db.one<{ tokens: number }>`
      SELECT coalesce(sum(tokens_delta), 0) AS tokens FROM token_transactions
      WHERE account_id = ${accountId} AND created_at >= ${monthStart} AND starts_with(tx_type, ${type ?? 'earn_'})`;
    return tokens;
  }

  /** Enters a movement that the lots already show. */
  async function enterInLedger(type: string, delta: number) {
    await db.run`
      INSERT INTO token_transactions (account_id, tx_type, tokens_delta, balance_after, created_at)
      VALUES (${accountId}, ${type}, ${delta}, ${await balance()}, ${now()})`;
  }

  return {
    accountId,
    isFrozen,
    lots,
    balance,
    tokensExpiringWithin,
    earnedThisMonth,

    leftThisMonth: async () => Math.max(0, MONTHLY_LIMIT - (await earnedThisMonth())),

    async credit(type: Earning | 'reverse', tokens: number) {
      await db.run`
        INSERT INTO token_lots (account_id, remaining_tokens, expires_at)
        VALUES (${accountId}, ${tokens}, ${inDays(TOKEN_LIFE_DAYS)})`;
      await enterInLedger(type, tokens);
    },

    /** Takes the tokens that would expire first. */
    async spend(tokens: number) {
      if (isFrozen) throw new HttpError(409, 'This wallet is temporarily restricted pending review.');
      if ((await balance()) < tokens) throw new HttpError(409, `You need ${tokens} Gift Tokens to redeem this reward.`);
      let due = tokens;
      for (const { id, remaining_tokens } of await lots()) {
        if (due <= 0) break;
        if (remaining_tokens <= due) await db.run`DELETE FROM token_lots WHERE id = ${id}`;
        else await db.run`UPDATE token_lots SET remaining_tokens = ${remaining_tokens - due} WHERE id = ${id}`;
        due -= remaining_tokens;
      }
      await enterInLedger('redeem', -tokens);
    },

    async dropExpiredLots() {
      const expired = await db.rows<{ remaining_tokens: number }>`
        DELETE FROM token_lots WHERE account_id = ${accountId} AND expires_at <= ${now()} RETURNING remaining_tokens`;
      const tokens = sum(expired.map((lot) => lot.remaining_tokens));
      if (tokens > 0) await enterInLedger('expire', -tokens);
    },

    async ledger(page: number) {
      const lines = await db.rows<TokenTransaction>`
        SELECT id, tx_type, tokens_delta, balance_after, created_at FROM token_transactions
        WHERE account_id = ${accountId} ORDER BY id DESC LIMIT ${PAGE_SIZE} OFFSET ${rowsBefore(page)}`;
      const { total } = await db.one<{ total: number }>`
        SELECT count(*) AS total FROM token_transactions WHERE account_id = ${accountId}`;
      return pageOf(lines, page, total);
    },
  };
}

/** Pays what referrals owe, as far as the month's limit allows. */
async function payReferralBonuses({ db }: Context, wallet: Wallet) {
  const bonuses = await db.rows<{ referral_id: number; owed_tokens: number }>`
    SELECT referral_id, owed_tokens FROM referral_bonuses
    WHERE account_id = ${wallet.accountId} AND owed_tokens > 0 ORDER BY referral_id`;
  for (const { referral_id, owed_tokens } of bonuses) {
    const tokens = Math.min(owed_tokens, await wallet.leftThisMonth());
    if (tokens === 0) return;
    await wallet.credit('earn_referral', tokens);
    await db.run`
      UPDATE referral_bonuses SET granted_tokens = granted_tokens + ${tokens}, owed_tokens = owed_tokens - ${tokens}
      WHERE account_id = ${wallet.accountId} AND referral_id = ${referral_id}`;
  }
}

/**
 * Runs `work` in a transaction that has the account's wallet to itself. The wallet is brought up to date
 * first, so no timer has to expire tokens or pay bonuses when a month begins.
 */
export function withWallet<Result>(context: Context, accountId: number, work: (wallet: Wallet) => Promise<Result>) {
  const { db } = context;
  return db.transaction(async () => {
    await db.run`INSERT INTO wallets (account_id) VALUES (${accountId}) ON CONFLICT DO NOTHING`;
    const { is_frozen } = await db.one<{ is_frozen: boolean }>`
      SELECT is_frozen FROM wallets WHERE account_id = ${accountId} FOR UPDATE`;
    const wallet = lockedWallet(context, accountId, is_frozen);
    await wallet.dropExpiredLots();
    await payReferralBonuses(context, wallet);
    return work(wallet);
  });
}

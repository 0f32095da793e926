import type { RewardCatalogItem, RewardRedemption } from '@/rewards/types';
import { HttpError } from '../core/errors';
import { randomCode } from '../core/randomCode';
import type { Context } from '../core/subject';
import { PAGE_SIZE, pageOf, rowsBefore } from './pages';
import { withWallet } from './wallets';

type Order = { catalog_item_id: number; quantity: number; idempotency_key: string };
type Row = Omit<RewardRedemption, 'items'> & { item_id: number; title: string; quantity: number };

function toRedemption(row: Row): RewardRedemption {
  const { id, total_tokens, status, fulfillment_payload, fulfilled_at, cancelled_at, created_at } = row;
  const items = [{ title: row.title, quantity: row.quantity, tokens_subtotal: total_tokens }];
  return { id, total_tokens, status, fulfillment_payload, fulfilled_at, cancelled_at, created_at, items };
}

function fulfilmentOf({ sku, fulfillment_type }: RewardCatalogItem): RewardRedemption['fulfillment_payload'] {
  if (fulfillment_type !== 'digital_voucher') return { sku };
  return { sku, voucher_code: `MIRA-${randomCode(4)}-${randomCode(4)}-${randomCode(4)}` };
}

export function createRedemptionService(context: Context) {
  const { db, now } = context;

  /** The lock on the item makes two orders for the last one take turns. */
  async function takeFromStock(accountId: number, { catalog_item_id, quantity }: Order): Promise<RewardCatalogItem> {
    const item = await db.first<RewardCatalogItem>`SELECT * FROM reward_items WHERE id = ${catalog_item_id} FOR UPDATE`;
    if (!item) throw new HttpError(404, 'This reward is no longer available.');
    if ((item.stock_remaining ?? quantity) < quantity) throw new HttpError(409, 'This reward is out of stock.');

    const { owned } = await db.one<{ owned: number }>`
      SELECT coalesce(sum(quantity), 0) AS owned FROM redemptions
      WHERE account_id = ${accountId} AND item_id = ${item.id} AND status <> 'cancelled'`;
    if (item.max_per_user !== null && owned + quantity > item.max_per_user) {
      throw new HttpError(409, 'You have reached the limit for this reward.');
    }
    await db.run`UPDATE reward_items SET stock_remaining = stock_remaining - ${quantity} WHERE id = ${item.id}`;
    return item;
  }

  return {
    catalog: (category?: string) => db.rows<RewardCatalogItem>`
      SELECT * FROM reward_items WHERE category = coalesce(${category}, category) ORDER BY token_cost, id`,

    /** An order that is sent again gets its first answer and costs nothing more. */
    redeem: (accountId: number, order: Order) =>
      withWallet(context, accountId, async (wallet) => {
        const { quantity, idempotency_key } = order;
        const earlier = await db.first<Row>`
          SELECT * FROM redemptions WHERE account_id = ${accountId} AND idempotency_key = ${idempotency_key}`;
        if (earlier?.item_id === order.catalog_item_id && earlier.quantity === quantity) return toRedemption(earlier);
        if (earlier) throw new HttpError(409, 'This request was already used for another reward.');

        const item = await takeFromStock(accountId, order);
        const cost = item.token_cost * quantity;
        await wallet.spend(cost);
        const isInstant = !item.requires_fulfillment;
        const row = await db.one<Row>`
          INSERT INTO redemptions (account_id, idempotency_key, item_id, title, quantity, total_tokens, created_at,
                                   status, fulfillment_payload, fulfilled_at)
          VALUES (${accountId}, ${idempotency_key}, ${item.id}, ${item.title}, ${quantity}, ${cost}, ${now()},
                  ${isInstant ? 'fulfilled' : 'pending'}, ${isInstant ? JSON.stringify(fulfilmentOf(item)) : null},
                  ${isInstant ? now() : null})
          RETURNING *`;
        return toRedemption(row);
      }),

    async list(accountId: number, page: number) {
      const rows = await db.rows<Row>`
        SELECT * FROM redemptions WHERE account_id = ${accountId}
        ORDER BY id DESC LIMIT ${PAGE_SIZE} OFFSET ${rowsBefore(page)}`;
      const { total } = await db.one<{ total: number }>`
        SELECT count(*) AS total FROM redemptions WHERE account_id = ${accountId}`;
      return pageOf(rows.map(toRedemption), page, total);
    },

    /** Gives the tokens and the item back. A second cancel, as after a lost reply, succeeds and changes nothing. */
    cancel: (accountId: number, id: number) =>
      withWallet(context, accountId, async (wallet) => {
        const row = await db.first<Row>`
          SELECT * FROM redemptions WHERE id = ${id} AND account_id = ${accountId} FOR UPDATE`;
        if (!row) throw new HttpError(404, 'This redemption was not found.');
        if (row.status === 'cancelled') return;
        if (row.status !== 'pending') throw new HttpError(409, 'This reward has already been delivered.');

        await db.run`UPDATE redemptions SET status = 'cancelled', cancelled_at = ${now()} WHERE id = ${id}`;
        await db.run`
          UPDATE reward_items SET stock_remaining = stock_remaining + ${row.quantity} WHERE id = ${row.item_id}`;
        await wallet.credit('reverse', row.total_tokens);
      }),
  };
}

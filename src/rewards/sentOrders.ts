import { ignoreFailure } from '@/base/failures';
import { SERVICE_KEYS } from '@/storage/keys';
import { changeRecord, readRecord } from '@/storage/records';
import { createRedemptionKey } from './rewardService';
import type { RewardCatalogItem } from './types';

export const SENT_ORDERS_STORAGE_KEY = SERVICE_KEYS.SENT_ORDERS;

/** An order whose answer is still to come, or was lost: the server may have taken her tokens for it. */
export type SentOrder = { itemId: number; key: string };

type SentOrders = Record<string, SentOrder>;

/** A built-in reward and the server's own of the same kind have different ids. */
export const rewardOf = ({ sku, id }: RewardCatalogItem) => sku || String(id);

export async function findSentOrder(item: RewardCatalogItem): Promise<SentOrder | undefined> {
  return (await readRecord<SentOrders>(SENT_ORDERS_STORAGE_KEY))?.[rewardOf(item)];
}

/** Stored before it is sent, so that a restart forgets no order that may be paid for. */
export async function noteSentOrder(item: RewardCatalogItem): Promise<SentOrder> {
  const order = { itemId: item.id, key: createRedemptionKey() };
  await changeRecord<SentOrders>(SENT_ORDERS_STORAGE_KEY, {}, (all) => ({ ...all, [rewardOf(item)]: order }));
  return order;
}

/** Never rejects: an order that stays noted is only asked for once more. */
export async function forgetSentOrder(item: RewardCatalogItem): Promise<void> {
  await changeRecord<SentOrders>(SENT_ORDERS_STORAGE_KEY, {}, (all) => {
    const { [rewardOf(item)]: answered, ...others } = all;
    return answered ? others : all;
  }).catch(ignoreFailure);
}

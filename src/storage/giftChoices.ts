import { ignoreFailure } from '@/base/failures';
import { isRecord } from '@/base/guards';
import { STORAGE_KEYS, type StoreKey } from './keys';
import { changeRecords, readRecordOr } from './records';
import type { DismissedGiftState } from './types';

const { DISMISSED_GIFTS, FAVORITE_STORE_ITEMS } = STORAGE_KEYS;

function textsOf(stored: unknown): string[] {
  return Array.isArray(stored) ? stored.filter((entry) => typeof entry === 'string') : [];
}

function toDismissedGifts(stored: unknown): DismissedGiftState {
  const { ids, subCategoryCounts } = (stored ?? {}) as Partial<DismissedGiftState>;
  return {
    ids: Array.isArray(ids) ? ids : [],
    subCategoryCounts: isRecord(subCategoryCounts) ? subCategoryCounts : {},
  };
}

/** Gives the changed choice even when the store fails; after a failed read nothing is written. */
function changeQuietly<T>(key: StoreKey, change: (stored: unknown) => T): Promise<T> {
  return changeRecords(async (turn) => {
    const read = await turn.inspect(key);
    const changed = change(read.status === 'value' ? read.value : null);
    if (read.status !== 'failed') await turn.write(key, changed).catch(ignoreFailure);
    return changed;
  });
}

export const giftChoiceStore = {
  getDismissedGiftState: async () => toDismissedGifts(await readRecordOr(DISMISSED_GIFTS, null)),

  dismissGift: (id: string, subCategory?: string | null) =>
    changeQuietly(DISMISSED_GIFTS, (stored): DismissedGiftState => {
      const { ids, subCategoryCounts: counts } = toDismissedGifts(stored);
      return {
        ids: ids.includes(id) ? ids : [...ids, id],
        subCategoryCounts: subCategory ? { ...counts, [subCategory]: (counts[subCategory] ?? 0) + 1 } : counts,
      };
    }),

  getFavoriteStoreIds: async () => textsOf(await readRecordOr(FAVORITE_STORE_ITEMS, null)),

  toggleFavoriteStoreId: (id: string) =>
    changeQuietly(FAVORITE_STORE_ITEMS, (stored) => {
      const ids = textsOf(stored);
      return ids.includes(id) ? ids.filter((other) => other !== id) : [id, ...ids];
    }),
};

import { keyValueStore } from '@/platform/keyValueStore';
import { StorageService } from '@/storage/storageService';
import { fakeStores } from './device/stores';

export const STORE_FAILURE = new Error('The disk is full.');

/** Makes the next read of the key-value store fail. */
export const failNextRead = () => jest.spyOn(keyValueStore, 'getItem').mockRejectedValueOnce(STORE_FAILURE);

/** Makes every read of this one key fail. */
export function failReadsOf(failingKey: string) {
  return jest.spyOn(keyValueStore, 'getItem').mockImplementation(async (key) => {
    if (key === failingKey) throw STORE_FAILURE;
    return fakeStores.values.get(key) ?? null;
  });
}

/** Makes the next write to the key-value store fail. */
export const failNextWrite = () => jest.spyOn(keyValueStore, 'setItem').mockRejectedValueOnce(STORE_FAILURE);

/** Every stored text by its key. */
export const storedTexts = () => Object.fromEntries(fakeStores.values);

export function storeRecords(records: Record<string, unknown>): void {
  for (const [key, value] of Object.entries(records)) fakeStores.values.set(key, JSON.stringify(value));
}

/** How many change notices the action sent. */
export async function countNotices(action: () => Promise<unknown>): Promise<number> {
  const listener = jest.fn();
  const unsubscribe = StorageService.subscribe(listener);
  await action().finally(unsubscribe);
  return listener.mock.calls.length;
}

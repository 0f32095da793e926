import { ignoreFailure } from '@/base/failures';
import { randomBase36 } from '@/base/random';
import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS, type StoreKey } from './keys';
import { notifyListeners } from './notices';
import { changeRecords, readRecordOr, readTextOrNull, removeRecord, writeText } from './records';
import type { CloudUser } from './types';

const { CLOUD_USER, ACCOUNT_OWNER_EMAIL, API_BASE_URL, LAST_SYNC_AT, LAST_VAULT_HASH, DEVICE_ID } = STORAGE_KEYS;

function saveOrRemoveQuietly(key: StoreKey, text?: string): Promise<void> {
  return (text ? writeText(key, text) : removeRecord(key)).catch(ignoreFailure);
}

async function readOrCreateDeviceId(): Promise<string> {
  const known = await readTextOrNull(DEVICE_ID);
  if (known?.trim()) return known;
  return changeRecords(async (turn) => {
    const stored = await turn.readText(DEVICE_ID);
    if (stored?.trim()) return stored;
    const id = `mv_${Date.now().toString(36)}_${randomBase36(8)}`;
    await turn.writeText(DEVICE_ID, id);
    return id;
  });
}

async function readAccountOwnerEmail(): Promise<string | null> {
  return (await keyValueStore.getItem(ACCOUNT_OWNER_EMAIL))?.trim().toLowerCase() || null;
}

export const accountStore = {
  getCloudUser: () => readRecordOr<CloudUser | null>(CLOUD_USER, null),

  saveCloudUser: (user?: CloudUser | null) =>
    changeRecords(async (turn) => {
      await (user ? turn.write(CLOUD_USER, user) : turn.remove(CLOUD_USER));
      notifyListeners();
    }),

  /** Rejects when the read fails, for callers that must not take that for "nobody's records". */
  readAccountOwnerEmail,

  getAccountOwnerEmail: () => readAccountOwnerEmail().catch(() => null),

  saveAccountOwnerEmail: (email?: string | null) =>
    saveOrRemoveQuietly(ACCOUNT_OWNER_EMAIL, email?.trim().toLowerCase()),

  getApiBaseUrl: () => readTextOrNull(API_BASE_URL),

  saveApiBaseUrl: (url: string) => writeText(API_BASE_URL, url.trim()),

  getLastSyncAt: () => readTextOrNull(LAST_SYNC_AT),

  saveLastSyncAt: (time: string) =>
    changeRecords(async (turn) => {
      await turn.writeText(LAST_SYNC_AT, time);
      notifyListeners();
    }),

  getLastVaultHash: async () => (await readTextOrNull(LAST_VAULT_HASH))?.trim() || null,

  saveLastVaultHash: (hash?: string | null) => saveOrRemoveQuietly(LAST_VAULT_HASH, hash?.trim()),

  /** When the store fails, the id serves this one call and the next call tries again. */
  getDeviceId: () => readOrCreateDeviceId().catch(() => `mv_fallback_${Date.now().toString(36)}`),

  saveDeviceId: (id: string) => writeText(DEVICE_ID, id.trim()).catch(ignoreFailure),
};

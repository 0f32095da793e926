import { ignoreFailure, logFailure } from '@/base/failures';
import { keyValueStore } from '@/platform/keyValueStore';
import { otherTabs } from '@/platform/otherTabs';
import { removeLeftoverFiles } from './keptFiles';
import {
  AUTH_TOKEN_KEY,
  EXTERNAL_USER_KEYS,
  LASTING_KEYS,
  LEGACY_AUTH_TOKEN_KEY,
  SERVICE_KEYS,
  STORAGE_KEYS,
  setAsideKey,
  WIDGET_SETTINGS_KEY,
} from './keys';
import { lockListeners, notifyListeners } from './notices';
import { changeRecords } from './records';
import { secretStore } from './secrets';
import { eraseSyncMemory } from './syncMemory';
import type { EraseOptions } from './types';

const PREFERENCE_KEYS = [STORAGE_KEYS.SETTINGS, STORAGE_KEYS.DEVICE_ID, STORAGE_KEYS.API_BASE_URL];

const ACCOUNT_KEYS = [
  STORAGE_KEYS.CLOUD_USER,
  STORAGE_KEYS.VAULT_SECRET,
  STORAGE_KEYS.ACCOUNT_OWNER_EMAIL,
  AUTH_TOKEN_KEY,
  LEGACY_AUTH_TOKEN_KEY,
];

const TABLE_KEYS = [...Object.values(STORAGE_KEYS), ...Object.values(EXTERNAL_USER_KEYS), WIDGET_SETTINGS_KEY];

/** Texts put aside from the lasting records go too. */
function knownKeys(): string[] {
  const keys = [...TABLE_KEYS, AUTH_TOKEN_KEY, LEGACY_AUTH_TOKEN_KEY, ...Object.values(SERVICE_KEYS)];
  return [...keys, ...[...keys, ...Object.values(LASTING_KEYS)].map(setAsideKey)];
}

async function eraseExcept(spared: readonly string[], onScanFailure: (error: unknown) => void): Promise<void> {
  async function remove(keys: string[]) {
    // First and by itself: if it outlived the records, the next sync would take them all for deleted.
    await eraseSyncMemory();
    await keyValueStore.multiRemove([...new Set(keys)].filter((key) => !spared.includes(key)));
  }
  try {
    const listed = (await keyValueStore.getAllKeys()).filter((key) => /^@?miravel_/.test(key));
    await remove([...listed, ...TABLE_KEYS]);
  } catch (error) {
    onScanFailure(error);
    await remove(knownKeys());
  }
  lockListeners.notify();
  // The records are gone for the app, which has to go on to its first run whatever happens here.
  await keyValueStore.wipeRemoved().catch(logFailure('Failed to wipe the erased records from the file:'));
}

export const eraseStore = {
  clearAllData(options?: EraseOptions | null): Promise<void> {
    // Started at once, so that a sign-in that follows this call keeps its token.
    const secretsRemoved = Promise.allSettled([
      secretStore.saveVaultSecret(null),
      secretStore.saveAuthToken(null),
      secretStore.saveRegistration(null),
    ]);
    return changeRecords(async () => {
      otherTabs.tell('erase');
      await secretsRemoved;
      const spared = options?.preservePreferences ? PREFERENCE_KEYS : [];
      await eraseExcept(spared, logFailure('Failed to clear all data via key scan, falling back:'));
      otherTabs.tell('erased');
      await removeLeftoverFiles();
      if (!options?.silent) notifyListeners();
    });
  },

  /** Erases the records but leaves the user signed in. Sends no notice. */
  clearAccountDataBeforeRestore: () =>
    changeRecords(() => eraseExcept([...PREFERENCE_KEYS, ...ACCOUNT_KEYS], ignoreFailure)),
};

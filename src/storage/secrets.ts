import { ignoreFailure } from '@/base/failures';
import { createTaskQueue } from '@/base/taskQueue';
import { keyValueStore } from '@/platform/keyValueStore';
import { protectedStorage } from '@/platform/protectedStorage';
import { AUTH_TOKEN_KEY, SERVICE_KEYS, STORAGE_KEYS } from './keys';
import { readTextOrNull } from './records';

const REGISTRATION_KEY = SERVICE_KEYS.REGISTRATION;

// Not the records' queue: a task that holds that one may still ask who is signed in.
const runSerialized = createTaskQueue();

/** The readable copy goes only once the protected one is safe; until then it keeps serving. */
async function protect(key: string, secret: string): Promise<void> {
  await protectedStorage.setItem(key, secret);
  await keyValueStore.removeItem(key).catch(ignoreFailure);
}

function readSecret(key: string): Promise<string | null> {
  return runSerialized(async () => {
    const secret = (await protectedStorage.getItem(key))?.trim();
    if (secret) return secret;
    const leftByOlderVersion = (await readTextOrNull(key))?.trim();
    if (!leftByOlderVersion) return null;
    await protect(key, leftByOlderVersion).catch(ignoreFailure);
    return leftByOlderVersion;
  });
}

function saveSecret(key: string, value?: string | null): Promise<void> {
  const secret = value?.trim();
  return runSerialized(async () => {
    if (secret) return protect(key, secret);
    try {
      await protectedStorage.removeItem(key);
    } finally {
      await keyValueStore.removeItem(key);
    }
  });
}

/** What she has asked for an account with, and when. `isCodeSent` once the server has said so. */
export type Registration = { email: string; password: string; askedAt: number; isCodeSent?: boolean };

export const secretStore = {
  getVaultSecret: () => readSecret(STORAGE_KEYS.VAULT_SECRET).catch(() => null),

  saveVaultSecret: (secret?: string | null) => saveSecret(STORAGE_KEYS.VAULT_SECRET, secret).catch(ignoreFailure),

  getAuthToken: () => readSecret(AUTH_TOKEN_KEY).catch(() => null),

  /** Nothing or an empty text removes the token. Rejects when it can't be stored or removed. */
  saveAuthToken: (token?: string | null) => saveSecret(AUTH_TOKEN_KEY, token),

  getRegistration: (): Promise<Registration | null> =>
    readSecret(REGISTRATION_KEY)
      .then((text) => text && JSON.parse(text))
      .catch(() => null),

  saveRegistration: (registration: Registration | null) =>
    saveSecret(REGISTRATION_KEY, registration && JSON.stringify(registration)).catch(ignoreFailure),
};

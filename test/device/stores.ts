/*
 * Holds the phone's key-value store, its secure store and its cryptography in memory. Removing a
 * value moves it to `remnants`, and only a vacuum of the right database empties that list, so a
 * test can tell whether deleted data is really gone from the file. Random bytes and digests are
 * real ones, made by Node.
 */
import { createHash, randomFillSync } from 'node:crypto';
import { fakePackage, fakeState } from './fake';

export const fakeStores = fakeState(() => ({
  values: new Map<string, string>(),
  /** Removed values that the database's file still holds. */
  remnants: [] as string[],
  secrets: new Map<string, string>(),
}));

function remove(key: string) {
  const value = fakeStores.values.get(key);
  // A key that holds nothing leaves no remnant, while an empty text does, hence the comparison
  // with undefined.
  if (value !== undefined) fakeStores.remnants.push(value);
  fakeStores.values.delete(key);
}

fakePackage('expo-sqlite', {
  openDatabaseAsync: async (name: string) => ({
    async execAsync(statement: string) {
      // Any other database name or statement is accepted and does nothing.
      if (name === 'ExpoSQLiteStorage' && statement === 'VACUUM') fakeStores.remnants = [];
    },
    closeAsync: async () => {},
  }),
});

fakePackage('expo-sqlite/kv-store', {
  Storage: {
    getItem: async (key: string) => fakeStores.values.get(key) ?? null,
    getItemSync: (key: string) => fakeStores.values.get(key) ?? null,
    setItem: async (key: string, value: string) => void fakeStores.values.set(key, value),
    removeItem: async (key: string) => remove(key),
    getAllKeys: async () => [...fakeStores.values.keys()],
    async multiRemove(keys: string[]) {
      for (const key of keys) remove(key);
    },
  },
});

function checked(name: string): string {
  // Letters, digits, "_", "." and "-" pass: "user.token-1" is fine, while "user:token" and an
  // empty name throw. The callers are async, so the app sees a rejected promise.
  if (!/^[\w.-]+$/.test(name)) throw new Error('Invalid key provided to SecureStore.');
  return name;
}

fakePackage('expo-secure-store', {
  getItemAsync: async (name: string) => fakeStores.secrets.get(checked(name)) ?? null,
  setItemAsync: async (name: string, value: string) => void fakeStores.secrets.set(checked(name), value),
  deleteItemAsync: async (name: string) => void fakeStores.secrets.delete(checked(name)),
});

export const fakeCrypto = fakeState(() => ({ hasDigest: true }));

fakePackage('expo-crypto', {
  CryptoDigestAlgorithm: { SHA256: 'sha256' },
  // Fills the array it is given and returns that same array.
  getRandomValues: (bytes: Uint8Array) => randomFillSync(bytes),
  async digest(algorithm: string, bytes: Uint8Array) {
    if (!fakeCrypto.hasDigest) throw new Error('No digest on this device.');
    // A Node buffer can be a view of a larger block of memory. The copy has a block of its own, so
    // `buffer` is exactly the digest, 32 bytes for SHA-256.
    return Uint8Array.from(createHash(algorithm).update(bytes).digest()).buffer;
  },
});

import * as SecureStore from 'expo-secure-store';
import type { KeyValueStore } from './keyValueStore';

/** Small secrets, encrypted under a key of the phone's keystore. */
export type ProtectedStorage = Pick<KeyValueStore, 'getItem' | 'setItem' | 'removeItem'>;

/** The keystore refuses "@" and the like. The dot is escaped too, so that no two names meet. */
const keystoreName = (name: string) => name.replace(/[^\w-]/g, (sign) => `.${sign.charCodeAt(0).toString(16)}.`);

export const protectedStorage: ProtectedStorage = {
  getItem: (name) => SecureStore.getItemAsync(keystoreName(name)),
  setItem: (name, value) => SecureStore.setItemAsync(keystoreName(name), value),
  removeItem: (name) => SecureStore.deleteItemAsync(keystoreName(name)),
};

import { keyValueStore } from './keyValueStore';
import type { ProtectedStorage } from './protectedStorage';

// A browser has no keystore. The prefix keeps a secret apart from the record of the same name.
const keyOf = (name: string) => `protected:${name}`;

export const protectedStorage: ProtectedStorage = {
  getItem: (name) => keyValueStore.getItem(keyOf(name)),
  setItem: (name, value) => keyValueStore.setItem(keyOf(name), value),
  removeItem: (name) => keyValueStore.removeItem(keyOf(name)),
};

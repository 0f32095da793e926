/*
 * Reports no address book: permission is refused without another chance, and reading rejects.
 */
import type { Contacts } from './contacts';

export const contacts: Contacts = {
  isAvailable: false,
  requestPermission: async () => ({ granted: false, canAskAgain: false }),
  getAll: () => Promise.reject(new Error('A browser cannot read the address book.')),
};

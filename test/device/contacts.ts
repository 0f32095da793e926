/*
 * Gives the app an address book, a permission and a message composer that live in `fakeContacts`.
 * The test sets the answers there beforehand and reads afterwards what was asked and composed.
 */
import type { PhoneContact } from '@/platform/contacts';
import type { ComposeResult } from '@/platform/textMessages';
import { fakePackage, fakeState } from './fake';

export const fakeContacts = fakeState(() => ({
  permission: { granted: true, canAskAgain: true },
  timesAsked: 0,
  addressBook: [] as PhoneContact[],
  hasComposer: true,
  composeResult: 'unknown' as ComposeResult,
  composed: [] as { recipients: string[]; message: string }[],
}));

fakePackage('expo-contacts', {
  ContactField: { FULL_NAME: 'fullName', GIVEN_NAME: 'givenName', PHONES: 'phones' },
  ContactsSortOrder: { GivenName: 'givenName' },
  getPermissionsAsync: async () => fakeContacts.permission,
  async requestPermissionsAsync() {
    // Asking only raises the count. The answer is the same `permission` that a mere look gives, so
    // the test decides it beforehand.
    fakeContacts.timesAsked += 1;
    return fakeContacts.permission;
  },
  Contact: {
    async getAllDetails() {
      // Throwing in an async method makes this a rejected promise, which the app meets if it reads
      // before it has permission.
      if (!fakeContacts.permission.granted) throw new Error('Missing READ_CONTACTS permission.');
      return fakeContacts.addressBook.map(({ id, name, firstName, phoneNumbers }) => ({
        id,
        fullName: name ?? null,
        givenName: firstName ?? null,
        phones: phoneNumbers,
      }));
    },
  },
});

fakePackage('expo-sms', {
  isAvailableAsync: async () => fakeContacts.hasComposer,
  async sendSMSAsync(recipients: string[], message: string) {
    // Recorded whatever `composeResult` says, so an entry here doesn't prove that the message was
    // sent.
    fakeContacts.composed.push({ recipients, message });
    return { result: fakeContacts.composeResult };
  },
});

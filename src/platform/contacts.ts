export type PhoneContact = {
  id: string;
  /** The display name. */
  name?: string;
  firstName?: string;
  phoneNumbers: { id?: string; number?: string }[];
};

export type Contacts = {
  /** False in a browser, which has no address book to ask for. */
  isAvailable: boolean;
  /** The phone asks the user only while she hasn't decided. */
  requestPermission(): Promise<{ granted: boolean; canAskAgain: boolean }>;
  /** Names and numbers only, sorted by first name. Rejects without the permission. */
  getAll(): Promise<PhoneContact[]>;
};

const load = () => import('expo-contacts');

export const contacts: Contacts = {
  isAvailable: true,

  async requestPermission() {
    const { getPermissionsAsync, requestPermissionsAsync } = await load();
    // Asking pauses the app, and so brings the lock, even when no prompt shows.
    const held = await getPermissionsAsync();
    const { granted, canAskAgain } = held.granted ? held : await requestPermissionsAsync();
    return { granted, canAskAgain };
  },

  async getAll() {
    const { Contact, ContactField, ContactsSortOrder } = await load();
    const fields = [ContactField.FULL_NAME, ContactField.GIVEN_NAME, ContactField.PHONES] as const;
    const entries = await Contact.getAllDetails(fields, { sortOrder: ContactsSortOrder.GivenName });
    return entries.map(({ id, fullName, givenName, phones }) => ({
      id,
      name: fullName ?? undefined,
      firstName: givenName ?? undefined,
      phoneNumbers: phones ?? [],
    }));
  },
};

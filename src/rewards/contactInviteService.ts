import { firstCharacter } from '@/base/text';
import { contacts, type PhoneContact } from '@/platform/contacts';
import { openExternal } from '@/platform/links';
import { share } from '@/platform/share';
import { textMessages } from '@/platform/textMessages';

export type ContactsPermissionResult = { granted: boolean; canAskAgain: boolean };

/** One number that can be invited; a contact with three numbers gives three of these. */
export type DeviceContact = { id: string; name: string; phoneNumber: string; initials: string };

/** Anything shorter is a service code or an extension. */
const MIN_NUMBER_DIGITS = 7;

export const INVITATION_TITLE = { en: 'ZididevOved Invitation', hi: 'मिरावेल केयर आमंत्रण' };

const INVITATION = {
  en: (code: string, link: string) =>
    `Hi! I'm using ZididevOved for calm, private wellness and cycle tracking. Use my code ${code} to join and unlock rewards: ${link}`,
  hi: (code: string, link: string) =>
    `नमस्ते! मिरावेल केयर (ZididevOved) में चक्र और वेलनेस की ट्रैकिंग सुरक्षित और निजी रहती है। मुफ़्त गिफ्ट पाने के लिए मेरा कोड ${code} इस्तेमाल करें: ${link}`,
};

function initialsOf(name: string): string {
  return name.split(' ').filter(Boolean).slice(0, 2).map(firstCharacter).join('').toUpperCase() || 'MC';
}

/** A number that several contacts hold belongs to the first of them. */
function invitableNumbers(addressBook: PhoneContact[]): DeviceContact[] {
  const byDigits = new Map<string, DeviceContact>();
  for (const contact of addressBook) {
    const name = (contact.name || contact.firstName || 'Friend').trim();
    for (const { number } of contact.phoneNumbers) {
      const phoneNumber = number?.trim() ?? '';
      const digits = phoneNumber.replace(/\D/g, '');
      if (digits.length < MIN_NUMBER_DIGITS || byDigits.has(digits)) continue;
      byDigits.set(digits, { id: `${contact.id || digits}_${digits}`, name, phoneNumber, initials: initialsOf(name) });
    }
  }
  return [...byDigits.values()];
}

async function compose(recipient: string, message: string) {
  return (await textMessages.hasComposer()) ? textMessages.compose(recipient, message) : null;
}

async function openMessagingLink(recipient: string, message: string): Promise<boolean> {
  const target = `${recipient}?body=${encodeURIComponent(message)}`;
  return (await openExternal(`sms:${target}`)) || openExternal(`smsto:${target}`);
}

/** Contacts stay on the phone: nothing of them is stored, logged or sent. No operation throws. */
export const ContactInviteService = {
  requestContactsPermission: (): Promise<ContactsPermissionResult> =>
    contacts.requestPermission().catch(() => ({ granted: false, canAskAgain: false })),

  /** Doesn't ask for the permission. */
  async getDeviceContacts(): Promise<DeviceContact[]> {
    try {
      return invitableNumbers(await contacts.getAll());
    } catch (error) {
      console.warn('Failed to load local contacts:', error);
      return [];
    }
  },

  /** True when the invitation was handed to another app; the user sends it herself. */
  async sendSmsInvite(phoneNumber: string, code: string, link: string, hindi = false): Promise<boolean> {
    const language = hindi ? 'hi' : 'en';
    const message = INVITATION[language](code, link);
    const recipient = phoneNumber.replace(/[^\d+]/g, '');

    const result = await compose(recipient, message).catch(() => null);
    if (result === 'cancelled') return false;
    if (result === 'sent' || result === 'unknown') return true;
    if (await openMessagingLink(recipient, message).catch(() => false)) return true;
    return share.text(message, INVITATION_TITLE[language]).catch(() => false);
  },
};

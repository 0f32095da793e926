import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { contacts as addressBook } from '@/platform/contacts';
import { useToast } from '@/ui/overlays/useToast';
import { ContactInviteService, type DeviceContact } from '../contactInviteService';
import type { Invitation } from './useInvitation';

/** The address book is held here alone, and goes with the screen. */
export function useContactInvites({ code, link }: Invitation) {
  const { pick, isHi } = useLanguage();
  const toast = useToast();
  const [isOpen, setOpen] = useState(false);
  const [isLoading, setLoading] = useState(false);
  const [contacts, setContacts] = useState<DeviceContact[]>([]);
  const [invitedNumbers, setInvitedNumbers] = useState<string[]>([]);

  async function readContacts() {
    const { granted } = await ContactInviteService.requestContactsPermission();
    if (granted) return setContacts(await ContactInviteService.getDeviceContacts());
    toast.warning(pick('Contact permission is required to select friends.', 'संपर्क सूची देखने के लिए अनुमति आवश्यक है।'));
  }

  async function handleOpenContacts() {
    toast.hide();
    setOpen(true);
    if (!addressBook.isAvailable) return;
    setLoading(true);
    await readContacts().catch(() => toast.error(pick('Unable to read device contacts.', 'संपर्क सूची लोड करने में असमर्थ।')));
    setLoading(false);
  }

  async function handleInviteContact({ name, phoneNumber }: DeviceContact) {
    if (!code) return;
    if (!(await ContactInviteService.sendSmsInvite(phoneNumber, code, link, isHi))) {
      return toast.error(pick('Could not open SMS messenger.', 'SMS संदेश खोलने में असमर्थ।'));
    }
    setInvitedNumbers((numbers) => [...numbers, phoneNumber]);
    toast.success(pick(`SMS opened for ${name}!`, `${name} के लिए SMS संदेश खुला।`));
  }

  const close = () => setOpen(false);
  return { isOpen, isLoading, contacts, invitedNumbers, toast, handleOpenContacts, handleInviteContact, close };
}

export type ContactInvites = ReturnType<typeof useContactInvites>;

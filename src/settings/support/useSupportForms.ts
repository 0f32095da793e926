import { useEffect, useState } from 'react';
import { messageOf } from '@/api/apiError';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import { Haptics } from '@/ui/motion/haptics';
import type { Toast } from '@/ui/overlays/useToast';
import {
  type Category,
  type Entries,
  type FieldErrors,
  type FieldName,
  FORMS,
  type FormKey,
  NO_ENTRIES,
  validateFields,
} from './forms';

async function readSender() {
  const [account, profile] = await Promise.all([StorageService.getCloudUser(), StorageService.getProfile()]);
  return { name: (account ?? profile)?.name ?? '', email: account?.email ?? '' };
}

/** Each form keeps its own entries; the errors and the one request under way belong to both. */
export function useSupportForms(toast: Toast) {
  const { language } = useLanguage();
  const [tab, setTab] = useState<FormKey>('ticket');
  const [entries, setEntries] = useState({ ticket: NO_ENTRIES, contact: NO_ENTRIES });
  const [category, setCategory] = useState<Category>('sync_issue');
  const [errors, setErrors] = useState<FieldErrors>({});
  const [isSending, setSending] = useState(false);

  useEffect(() => {
    readSender().then(({ name, email }) => {
      const filled = (typed: Entries) => ({ ...typed, name: typed.name || name, email: typed.email || email });
      setEntries(({ ticket, contact }) => ({ ticket: filled(ticket), contact: filled(contact) }));
    });
  }, []);

  const change = (typed: Partial<Entries>) => setEntries((all) => ({ ...all, [tab]: { ...all[tab], ...typed } }));

  function type(field: FieldName, text: string) {
    change({ [field]: text });
    setErrors((shown) => ({ ...shown, [field]: undefined }));
  }

  function handleTabSwitch(key: FormKey) {
    setErrors({});
    setTab(key);
  }

  async function submit() {
    const found = validateFields(entries[tab]);
    setErrors(found);
    if (Object.keys(found).length > 0) return Haptics.warning();
    const { send, sent, notSent } = FORMS[tab];
    setSending(true);
    await send(entries[tab], category).then(
      () => {
        change({ subject: '', message: '' });
        toast.success(sent(entries[tab].email.trim())[language]);
      },
      (failure) => toast.error(messageOf(failure) || notSent[language]),
    );
    setSending(false);
  }

  return { tab, handleTabSwitch, entries: entries[tab], type, category, setCategory, errors, isSending, submit };
}

import { useEffect, useState } from 'react';
import { messageOf } from '@/api/apiError';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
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

/** She may have written on while the request was out. */
function unsentPart(typed: Entries, sent: Entries): Pick<Entries, 'subject' | 'message'> {
  const isContinued = typed.message.startsWith(sent.message);
  const message = isContinued ? typed.message.slice(sent.message.length).trimStart() : typed.message;
  return { message, subject: message || typed.subject !== sent.subject ? typed.subject : '' };
}

/** Each form keeps its own entries; the errors and the one request under way belong to both. */
export function useSupportForms(toast: Toast) {
  const { language } = useLanguage();
  const [tab, setTab] = useState<FormKey>('ticket');
  const [entries, setEntries] = useState({ ticket: NO_ENTRIES, contact: NO_ENTRIES });
  const [category, setCategory] = useState<Category>('sync_issue');
  const [errors, setErrors] = useState<FieldErrors>({});
  const [isSending, run] = useOneAtATime();

  useEffect(() => {
    readSender().then(({ name, email }) => {
      const filled = (typed: Entries) => ({ ...typed, name: typed.name || name, email: typed.email || email });
      setEntries(({ ticket, contact }) => ({ ticket: filled(ticket), contact: filled(contact) }));
    });
  }, []);

  const change = (form: FormKey, typed: Partial<Entries>) =>
    setEntries((all) => ({ ...all, [form]: { ...all[form], ...typed } }));

  function type(field: FieldName, text: string) {
    change(tab, { [field]: text });
    setErrors((shown) => ({ ...shown, [field]: undefined }));
  }

  function handleTabSwitch(key: FormKey) {
    setErrors({});
    setTab(key);
  }

  async function submitForm(form: FormKey) {
    const found = validateFields(entries[form]);
    setErrors(found);
    if (Object.keys(found).length > 0) return Haptics.warning();
    const { send, sent, notSent } = FORMS[form];
    const sentEntries = entries[form];
    await run(() =>
      send(sentEntries, category).then(
        () => {
          setEntries((all) => ({ ...all, [form]: { ...all[form], ...unsentPart(all[form], sentEntries) } }));
          toast.success(sent(sentEntries.email.trim())[language]);
        },
        (failure) => toast.error(messageOf(failure) || notSent[language]),
      ),
    );
  }

  const handleSubmitTicket = () => submitForm('ticket');
  const handleSubmitContact = () => submitForm('contact');
  const submit = tab === 'ticket' ? handleSubmitTicket : handleSubmitContact;

  const hasUnsent = () => Object.values(entries).some(({ subject, message }) => subject.trim() || message.trim());

  return {
    tab,
    handleTabSwitch,
    hasUnsent,
    entries: entries[tab],
    type,
    category,
    setCategory,
    errors,
    isSending,
    submit,
  };
}

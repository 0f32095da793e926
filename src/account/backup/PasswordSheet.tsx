/*
 * Draws the one dialog that serves both export and restore. It holds no password or error of its
 * own: usePasswordSheet keeps them, and the mode picks the wording, icon and tone. In restore mode
 * the notice grows when this phone has an account, since the file then reaches further than the
 * phone.
 */
import { FolderOpen, Lock } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useStoreReload } from '@/storage/useStoreReload';
import { Field } from '@/ui/controls/Field';
import { Notice } from '@/ui/display/Notice';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { readHasAccount } from '../signOut/lastBackup';
import type { PasswordSheetState } from './usePasswordSheet';

/**
 * The keys are the modes of usePasswordSheet, so a new mode needs an entry here. The notes tell
 * what the file covers: diary notes are neither saved nor replaced.
 */
const MODES = {
  export: {
    icon: Lock,
    title: { en: 'Backup Password', hi: 'बैकअप पासवर्ड सेट करें' },
    label: { en: 'Encryption password (min 4 chars)', hi: 'एन्क्रिप्शन पासवर्ड (न्यूनतम 4 अक्षर)' },
    submit: { en: 'Create .miravel', hi: 'बैकअप बनाएँ' },
    tone: 'info',
    note: {
      en: 'The file holds your profile, periods and daily logs, but no diary notes.',
      hi: 'फ़ाइल में आपकी प्रोफ़ाइल, पीरियड और दैनिक लॉग होते हैं, डायरी के नोट्स नहीं।',
    },
  },
  restore: {
    icon: FolderOpen,
    title: { en: 'Restore Backup', hi: 'बैकअप रीस्टोर करें' },
    label: { en: 'Backup file password', hi: 'बैकअप फ़ाइल का पासवर्ड' },
    submit: { en: 'Pick & Restore', hi: 'फ़ाइल चुनें' },
    tone: 'warning',
    note: {
      en: 'The file replaces the profile, periods and daily logs on this phone, newer ones too.',
      hi: 'फ़ाइल इस फ़ोन की प्रोफ़ाइल, पीरियड और दैनिक लॉग की जगह ले लेगी, नए रिकॉर्ड की भी।',
    },
  },
};

const REACHES_CLOUD = {
  en: 'At the next sync, its older entries can also replace newer ones in your cloud backup and on your other phones.',
  hi: 'अगले सिंक पर इसके पुराने रिकॉर्ड आपके क्लाउड बैकअप और दूसरे फ़ोनों में भी नए रिकॉर्ड की जगह ले सकते हैं।',
};

export function PasswordSheet({ sheet }: { sheet: PasswordSheetState }) {
  const { language, pick } = useLanguage();
  const { icon, title, label, submit, tone, note } = MODES[sheet.mode];
  const hasAccount = useStoreReload(readHasAccount);
  // An export changes no records, so the cloud warning is left to restores.
  const reachesCloud = sheet.mode === 'restore' && hasAccount;
  // The key gives each mode a field of its own, so nothing the input keeps internally carries over
  // from export to restore. The keyboard's done key and the confirm button call the same submit,
  // so both pass the same password checks.
  return (
    <MiravelDialog
      visible={sheet.isOpen}
      onClose={sheet.close}
      icon={icon}
      title={title[language]}
      busy={sheet.isBusy}
      busyLabel={submit[language]}
      confirmLabel={submit[language]}
      confirmHaptic="selection"
      onConfirm={sheet.handlePasswordSheetSubmit}
    >
      <Field
        key={sheet.mode}
        secureTextEntry
        autoComplete="off"
        returnKeyType="done"
        label={label[language]}
        placeholder={pick('Enter password', 'पासवर्ड दर्ज करें')}
        value={sheet.password}
        error={sheet.error?.[language]}
        onChangeText={sheet.type}
        onSubmitEditing={sheet.handlePasswordSheetSubmit}
      />
      <Notice tone={tone} message={reachesCloud ? `${note[language]} ${REACHES_CLOUD[language]}` : note[language]} />
    </MiravelDialog>
  );
}

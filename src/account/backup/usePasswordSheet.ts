/*
 * Holds the state of the password sheet and runs what its button starts. A submit is checked
 * first, then goes through run, so an export and a restore can't overlap. Refusals appear under
 * the field and keep the sheet open for another try, while a failed export is told in a toast.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { Haptics } from '@/ui/motion/haptics';
import type { Toast } from '@/ui/overlays/useToast';
import { restoreBackupFile, shareBackupFile, writeBackupFile } from './backupFile';

/**
 * Applies to exports alone. A restore asks just for a password that isn't empty.
 */
const SHORTEST_PASSWORD = 4;

/**
 * Apart from the two password checks, the keys match the outcomes of a restore, so refuse can take
 * an outcome as it is.
 */
const ERRORS = {
  'too-short': { en: 'Enter at least 4 characters.', hi: 'कम से कम 4 अक्षरों का पासवर्ड लिखें।' },
  'no-password': { en: 'Enter your backup password.', hi: 'बैकअप पासवर्ड दर्ज करें।' },
  'not-a-backup': { en: 'Please select a .miravel backup file only.', hi: 'कृपया केवल .miravel बैकअप फ़ाइल चुनें।' },
  empty: { en: 'Selected file is empty.', hi: 'चयनित फ़ाइल खाली है।' },
  'wrong-password': { en: 'Incorrect password for this backup.', hi: 'इस फ़ाइल के लिए गलत पासवर्ड।' },
  error: { en: 'Could not restore backup file.', hi: 'बैकअप फ़ाइल पढ़ी नहीं जा सकी।' },
  unreadable: { en: 'Error reading selected file.', hi: 'फ़ाइल पढ़ने में त्रुटि।' },
};

type Mode = 'export' | 'restore';
type SheetState = { isOpen: boolean; mode: Mode; password: string; error?: Bilingual };

type Options = {
  toast: Toast;
  incomingBackupUri?: string;
  onBackupRestored?: () => void;
  loadDataOverview: () => unknown;
};

export type PasswordSheetState = ReturnType<typeof usePasswordSheet>;

export function usePasswordSheet({ toast, incomingBackupUri, onBackupRestored, loadDataOverview }: Options) {
  const { pick, language } = useLanguage();
  const [isBusy, run] = useOneAtATime();
  const [state, setState] = useState<SheetState>({ isOpen: false, mode: 'export', password: '' });
  const { mode, password } = state;
  const change = (fields: Partial<SheetState>) => setState((held) => ({ ...held, ...fields }));
  // Replaces the whole state, which also drops an error left from the last time.
  const open = (wanted: Mode) => setState({ isOpen: true, mode: wanted, password: '' });
  const close = () => change({ isOpen: false, password: '' });

  // An effect event sees the current language and toast without being a dependency, so changing
  // the language doesn't open the sheet again for the same file.
  const receiveFile = useEffectEvent(() => {
    Haptics.selection();
    open('restore');
    toast.info(
      pick('Backup file detected! Enter your password to restore.', 'बैकअप फ़ाइल प्राप्त हुई! रीस्टोर के लिए पासवर्ड दर्ज करें।'),
    );
  });
  useEffect(() => {
    if (incomingBackupUri) receiveFile();
  }, [incomingBackupUri]);

  function refuse(reason: keyof typeof ERRORS) {
    Haptics.error();
    change({ error: ERRORS[reason] });
  }

  async function exportFile() {
    const file = await writeBackupFile(password);
    // The sheet closes once the file is written and before sharing starts. If writing fails, it
    // stays open with the password still in it.
    close();
    const title = pick('Save or Open Miravel Care Backup (.miravel)', 'मिरावेल केयर बैकअप (.miravel) खोलें या सहेजें');
    if (await shareBackupFile(file, title)) toast.success(pick('Backup file generated!', 'बैकअप फ़ाइल तैयार है!'));
  }

  async function restoreFile() {
    change({ error: undefined });
    // The incoming address is used on each try, so a file that couldn't be read can be tried again
    // without picking it.
    const outcome = await restoreBackupFile(password, language, incomingBackupUri).catch(() => 'unreadable' as const);
    // Leaving the picker is no error: the sheet stays as it was, password included.
    if (outcome === 'cancelled') return;
    // Also after a failure: an import that stops midway keeps what it has written.
    loadDataOverview();
    if (outcome !== 'ok') return refuse(outcome);
    close();
    onBackupRestored?.();
    toast.success(pick('Backup restored successfully!', 'बैकअप सफलतापूर्वक रीस्टोर हो गया!'));
  }

  // With an export, 'abc' is refused and 'rose' goes through, since the limit is four.
  function handlePasswordSheetSubmit() {
    if (mode === 'restore') return password ? run(restoreFile) : refuse('no-password');
    if (password.length < SHORTEST_PASSWORD) return refuse('too-short');
    return run(() => exportFile().catch(() => toast.error(pick('Error generating backup.', 'बैकअप बनाने में त्रुटि।'))));
  }

  // Typing clears the error, which belonged to the password before the change.
  const type = (text: string) => change({ password: text, error: undefined });
  return { ...state, isBusy, open, close, type, handlePasswordSheetSubmit };
}

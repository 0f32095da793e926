/*
 * Asks for a typed word, then erases the records on this phone and, when she is signed in, her
 * cloud account too. The account goes first, because deleting it needs the session that the local
 * erase ends. A failed account deletion doesn't hold up the local erase and is told in a popup,
 * while a failed local erase keeps the sheet open with an error.
 */
import { Trash2, TriangleAlert } from 'lucide-react-native';
import { useState } from 'react';
import { apiService } from '@/api/apiService';
import { runServerAction } from '@/api/runServerAction';
import { useLanguage } from '@/i18n/LanguageProvider';
import { removePhotoFiles } from '@/storage/keptFiles';
import { StorageService } from '@/storage/storageService';
import { useStoreReload } from '@/storage/useStoreReload';
import { Field } from '@/ui/controls/Field';
import { Notice } from '@/ui/display/Notice';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { showGlobalPopup } from '@/ui/overlays/CustomPopupProvider';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { readHasAccount } from '../signOut/lastBackup';
import { NOT_ERASED, TODOS_STAY } from '../signOut/texts';

/**
 * Compared after trimming and upper-casing, so ' delete ' passes and 'DELET' doesn't. The Hindi
 * label asks for the same Latin word.
 */
const WORD = 'DELETE';
const ERASED = { en: 'Your records are erased for good.', hi: 'आपका डेटा हमेशा के लिए मिट जाएगा।' };
const ACCOUNT_GOES = {
  en: 'Your cloud account and its backup will be deleted too.',
  hi: 'आपका क्लाउड खाता और उसका बैकअप भी हटा दिया जाएगा।',
};
/** Her session has run out, and only its owner may delete an account. */
const ACCOUNT_STAYS = {
  en: 'You are signed out, so your cloud account and its backup stay. To delete them too, sign in first.',
  hi: 'आप लॉगआउट हैं, इसलिए आपका क्लाउड खाता और उसका बैकअप बने रहेंगे। उन्हें भी हटाने के लिए पहले लॉगिन करें।',
};

type EraseSheetProps = { visible: boolean; isSignedIn: boolean; onClose: () => void; onErased: () => void };

export function EraseSheet({ visible, isSignedIn, onClose, onErased }: EraseSheetProps) {
  const { language, pick } = useLanguage();
  const [typed, setTyped] = useState('');
  const [hasFailed, setFailed] = useState(false);
  const [isBusy, run] = useOneAtATime();
  const hasOwner = useStoreReload(readHasAccount);
  // Signed in, she reads that the account goes too. With just a known owner on this phone, she
  // reads that it stays. With neither, there is no notice.
  const hasAccount = isSignedIn || hasOwner;

  // The sheet stays mounted while hidden, so the word has to be cleared here, or the next opening
  // would start already confirmed.
  function close() {
    setTyped('');
    setFailed(false);
    onClose();
  }

  /** In the popup, since the erase takes this screen away. */
  const tellAccountRemains = () =>
    showGlobalPopup({
      type: 'warning',
      title: pick('Your account may still exist', 'आपका खाता शायद अब भी मौजूद है'),
      message: pick(
        'The server did not confirm the deletion of your cloud account and its backup. To delete them, sign in and reset all data once more.',
        'सर्वर ने आपके क्लाउड खाते और बैकअप के हटने की पुष्टि नहीं की। उन्हें हटाने के लिए लॉगिन करें और डेटा फिर से रीसेट करें।',
      ),
    });

  async function erase() {
    setFailed(false);
    // The catch turns a refusal, a lost connection or a missing answer into the popup and lets the
    // erase go on.
    if (isSignedIn) await runServerAction(() => apiService.deleteAccount()).catch(tellAccountRemains);
    await StorageService.clearAllData();
    await removePhotoFiles();
    // Reached only when the records and photos are gone. If a step above throws, the hooks don't
    // run and onErased isn't called.
    apiService.runSessionResetHooks();
    close();
    onErased();
  }

  // A second press during a running erase must not start another, which is why it goes through
  // run.
  const handleConfirmDelete = () => run(() => erase().catch(() => setFailed(true)));

  return (
    <MiravelDialog
      visible={visible}
      onClose={close}
      destructive
      icon={TriangleAlert}
      title={pick('Erase All Data', 'डेटा हटाने की पुष्टि')}
      description={`${ERASED[language]} ${TODOS_STAY[language]}`}
      errorMessage={hasFailed ? NOT_ERASED[language] : undefined}
      busy={isBusy}
      confirmIcon={Trash2}
      confirmLabel={pick('Delete All', 'मिटाएँ')}
      confirmDisabled={typed.trim().toUpperCase() !== WORD}
      onConfirm={handleConfirmDelete}
    >
      {hasAccount && (
        <Notice
          tone={isSignedIn ? 'destructive' : 'warning'}
          message={(isSignedIn ? ACCOUNT_GOES : ACCOUNT_STAYS)[language]}
        />
      )}
      <Field
        label={pick('Type DELETE to confirm', 'पुष्टि करने के लिए DELETE लिखें')}
        placeholder={WORD}
        autoCapitalize="characters"
        autoCorrect={false}
        value={typed}
        onChangeText={setTyped}
      />
    </MiravelDialog>
  );
}

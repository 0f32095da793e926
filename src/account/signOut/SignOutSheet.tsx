import { LogOut, RefreshCw } from 'lucide-react-native';
import { isRealCloudAccount } from '@/api/accountEmail';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import { useStoreReload } from '@/storage/useStoreReload';
import { Button } from '@/ui/controls/Button';
import { Notice } from '@/ui/display/Notice';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { Progress } from '../Progress';
import { NOT_ERASED, useSignOut } from './useSignOut';

type SignOutSheetProps = {
  visible: boolean;
  onClose: () => void;
  title: string;
  /** What signing out means for someone with an account. */
  description: string;
  confirmLabel: string;
  onSignedOut?: () => void;
};

/** A session that has run out leaves the owner's address behind, and her backup is still there. */
async function readHasAccount(): Promise<boolean> {
  const [user, email] = await Promise.all([StorageService.getCloudUser(), StorageService.getAccountOwnerEmail()]);
  return isRealCloudAccount(user) || isRealCloudAccount({ email });
}

/** The whole sign-out: the question, the last upload, what to do when that fails, and the erase. */
export function SignOutSheet({ visible, onClose, title, description, confirmLabel, onSignedOut }: SignOutSheetProps) {
  const { language, pick } = useLanguage();
  const hasAccount = useStoreReload(readHasAccount, visible);
  const { step, backUpAndErase, erase, cancel } = useSignOut(() => {
    onClose();
    onSignedOut?.();
  });

  const tryAgain = { confirmLabel: pick('Try again', 'फिर से कोशिश करें'), confirmIcon: RefreshCw };
  const steps = {
    asking: {
      description: hasAccount ? description : undefined,
      confirmDisabled: hasAccount === undefined,
      onConfirm: hasAccount ? backUpAndErase : erase,
      children: hasAccount !== undefined && <WhatIsLost hasAccount={hasAccount} />,
    },
    uploading: {
      confirmDisabled: true,
      children: <Progress text={pick('Backing up your latest changes…', 'आपके नए बदलावों का बैकअप हो रहा है…')} />,
    },
    notBackedUp: {
      ...tryAgain,
      destructive: false,
      onConfirm: backUpAndErase,
      children: (
        <Notice
          tone="destructive"
          message={pick(
            'Your latest changes are not backed up. Signing out erases them.',
            'आपके नए बदलावों का बैकअप नहीं हुआ है। लॉगआउट करने पर वे मिट जाएँगे।',
          )}
        />
      ),
      footer: (
        <Button
          label={pick('Sign out anyway', 'फिर भी लॉगआउट करें')}
          variant="outline"
          tone="destructive"
          size="lg"
          haptic="warning"
          onPress={erase}
        />
      ),
    },
    erasing: { busy: true, children: <Progress text={pick('Signing out…', 'लॉगआउट हो रहा है…')} /> },
    notErased: {
      ...tryAgain,
      children: <Notice tone="destructive" message={NOT_ERASED[language]} />,
    },
  };

  return (
    <MiravelDialog
      visible={visible}
      onClose={() => {
        cancel();
        onClose();
      }}
      icon={LogOut}
      title={title}
      destructive
      confirmLabel={confirmLabel}
      confirmIcon={LogOut}
      onConfirm={erase}
      {...steps[step]}
    />
  );
}

function WhatIsLost({ hasAccount }: { hasAccount: boolean }) {
  const { pick } = useLanguage();
  const message = hasAccount
    ? pick(
        'No backup holds your game progress or the tokens kept on this phone. They will be erased.',
        'गेम की प्रगति और इस फ़ोन पर रखे टोकन किसी बैकअप में नहीं हैं। वे मिट जाएँगे।',
      )
    : pick(
        'You have no cloud backup. All records on this phone will be erased for good.',
        'आपका कोई क्लाउड बैकअप नहीं है। इस फ़ोन का सारा डेटा हमेशा के लिए मिट जाएगा।',
      );
  return <Notice tone={hasAccount ? 'warning' : 'destructive'} message={message} />;
}

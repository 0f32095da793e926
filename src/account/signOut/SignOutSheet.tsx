import { LogOut, RefreshCw, Trash2 } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useStoreReload } from '@/storage/useStoreReload';
import { Button } from '@/ui/controls/Button';
import { Notice } from '@/ui/display/Notice';
import { Skeleton } from '@/ui/display/Skeleton';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { Text } from '@/ui/text/Text';
import { Progress } from '../Progress';
import { type KnownBackup, readKnownBackup } from './lastBackup';
import { CHECKED_FIRST, IN_NO_BACKUP, NO_PROMISE, NOT_ERASED, RISKS, TODOS_STAY } from './texts';
import { useSignOut } from './useSignOut';

type SignOutSheetProps = {
  visible: boolean;
  onClose: () => void;
  title: string;
  /** What signing out means for someone whose backup is there, as far as the phone knows. */
  description: string;
  confirmLabel: string;
  onSignedOut?: () => void;
};

/** The whole sign-out: the question, the last upload, what to do when that fails, and the erase. */
export function SignOutSheet({ visible, onClose, title, description, confirmLabel, onSignedOut }: SignOutSheetProps) {
  const { language, pick } = useLanguage();
  const { step, risks, backUpAndErase, erase, cancel } = useSignOut(() => {
    onClose();
    onSignedOut?.();
  });
  // It compares every record with the last sync, so it is read only while the question shows.
  const isAsking = visible && step === 'asking';
  const backup = useStoreReload(async () => (isAsking ? readKnownBackup() : undefined), isAsking);
  const hasAccount = backup !== 'no-account';

  const tryAgain = { confirmLabel: pick('Try again', 'फिर से कोशिश करें'), confirmIcon: RefreshCw };
  const descriptions = {
    held: description,
    none: NO_PROMISE.none[language],
    doubtful: NO_PROMISE.doubtful[language],
    'no-account': undefined,
  };
  const steps = {
    asking: {
      ...(!hasAccount && { confirmLabel: pick('Erase Records', 'डेटा मिटाएं'), confirmIcon: Trash2 }),
      description: backup && descriptions[backup],
      confirmDisabled: !backup,
      onConfirm: hasAccount ? backUpAndErase : erase,
      children: backup ? <WhatIsLost backup={backup} /> : <Skeleton className="h-32 rounded-2xl" />,
    },
    uploading: {
      confirmDisabled: true,
      children: <Progress text={pick('Backing up your latest changes…', 'आपके नए बदलावों का बैकअप हो रहा है…')} />,
    },
    notBackedUp: {
      ...tryAgain,
      destructive: false,
      // No further try brings a session back.
      onConfirm: risks.includes('signed-out') ? undefined : backUpAndErase,
      children: risks.map((risk) => <Notice key={risk} tone="destructive" message={RISKS[risk][language]} />),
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

function WhatIsLost({ backup }: { backup: KnownBackup }) {
  const { language, pick } = useLanguage();
  const hasAccount = backup !== 'no-account';
  const message = hasAccount
    ? IN_NO_BACKUP[language]
    : pick(
        'You have no cloud backup. Your profile, logs, diary, reminders, companion and game progress will be erased for good.',
        'आपका कोई क्लाउड बैकअप नहीं है। आपकी प्रोफ़ाइल, लॉग, डायरी, रिमाइंडर, पालतू और गेम की प्रगति हमेशा के लिए मिट जाएगी।',
      );
  return (
    <>
      <Notice tone={hasAccount ? 'warning' : 'destructive'} message={message} />
      <Text className="text-xs leading-[18px] text-muted-foreground">
        {backup === 'held' && `${CHECKED_FIRST[language]} `}
        {TODOS_STAY[language]}
      </Text>
    </>
  );
}

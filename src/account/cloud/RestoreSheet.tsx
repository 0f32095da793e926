import { CloudDownload, KeyRound, UserRound } from 'lucide-react-native';
import { useEffect, useEffectEvent, useState } from 'react';
import { apiService } from '@/api/apiService';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Notice } from '@/ui/display/Notice';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { Progress } from '../Progress';
import { restoreLosses } from './restoreLosses';
import type { CloudAccount } from './useCloudAccount';

/** Looks at the vault each time it opens, and lets her restore only once it has said what that would cost. */
export function RestoreSheet({ account }: { account: CloudAccount }) {
  const { language, pick } = useLanguage();
  const visible = account.sheet === 'restore';
  const [losses, setLosses] = useState<ReturnType<typeof restoreLosses>>();
  const close = () => account.openSheet(undefined);

  const giveUp = useEffectEvent((failure: unknown) => {
    close();
    account.failRestore(failure);
  });
  useEffect(() => {
    if (!visible) return;
    let isAwaited = true;
    setLosses(undefined);
    apiService.previewVaultRestore(undefined, { silent: true }).then(
      (preview) => isAwaited && setLosses(restoreLosses(preview)),
      (failure) => isAwaited && giveUp(failure),
    );
    return () => {
      isAwaited = false;
    };
  }, [visible]);

  return (
    <MiravelDialog
      visible={visible}
      onClose={close}
      icon={CloudDownload}
      title={pick('Restore Vault?', 'डेटा रीस्टोर करें?')}
      description={account.texts.restoreWarning[language]}
      confirmLabel={pick('Restore', 'रीस्टोर')}
      confirmDisabled={!losses || !visible}
      onConfirm={() => account.restore(losses?.startsPregnancy)}
    >
      {!losses && <Progress text={pick('Looking at your backup…', 'आपका बैकअप देखा जा रहा है…')} />}
      {losses?.records && <Notice tone="destructive" message={losses.records[language]} />}
      {losses?.profile && <Notice tone="warning" icon={UserRound} message={losses.profile[language]} />}
      {losses?.locks.map((change) => (
        <Notice key={change.en} tone="warning" icon={KeyRound} message={change[language]} />
      ))}
    </MiravelDialog>
  );
}

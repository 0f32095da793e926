import { useState } from 'react';
import { messageOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import type { SyncFailure } from '@/api/vault/syncFailure';
import { ignoreFailure } from '@/base/failures';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { agreesToSharePregnancy } from '@/partner/pregnancyNotice';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import type { ToastType } from '@/ui/overlays/useToast';
import { CloudSyncService } from '../cloudSyncService';
import { restoreAccount, tellPinCame } from '../entry/restoreAccount';
import { type ReadUser, useAccountStatus } from './useAccountStatus';

type Action = 'form' | 'sync' | 'restore' | 'replace';
type Sheet = 'logout' | 'restore' | 'replace';

type CloudAccountOptions = {
  texts: Record<'synced' | 'restored' | 'signOutWarning' | 'signedOut' | 'restoreWarning', Bilingual>;
  readUser?: ReadUser;
  /** Goes up beside each sync, and after each restore. */
  sendStats?: () => Promise<unknown>;
  onShowToast: (message: string, type: ToastType) => void;
  onAccountSynced?: () => void;
};

const SYNC_FAILED = { en: 'Sync failed.', hi: 'सिंक विफल रहा।' };
const RESTORE_FAILED = { en: 'Restore failed.', hi: 'रीस्टोर विफल।' };
const NO_BACKUP = { en: 'No cloud backup found on your account.', hi: 'आपके खाते में कोई क्लाउड बैकअप नहीं मिला।' };
const REPLACED = { en: 'Your backup has been replaced.', hi: 'आपका बैकअप बदल दिया गया।' };

export type CloudAccount = ReturnType<typeof useCloudAccount>;

/** The account's status and what she can do with it, one action at a time. */
export function useCloudAccount({ texts, readUser, sendStats, onShowToast, onAccountSynced }: CloudAccountOptions) {
  const { language } = useLanguage();
  const [isBusy, runAlone] = useOneAtATime();
  const { status, backupState, loadAccountStatus } = useAccountStatus(readUser, isBusy);
  const [lastAction, setLastAction] = useState<Action>();
  const [sheet, openSheet] = useState<Sheet>();
  const [isUnreadable, setUnreadable] = useState(false);

  const run = (action: Action, work: () => Promise<unknown>) =>
    runAlone(() => {
      setLastAction(action);
      openSheet(undefined);
      // A failed upload sends no notice.
      return work().finally(loadAccountStatus);
    });

  /** Only the latest answer can say that the vault won't open. */
  const noteOutcome = (failure?: SyncFailure) => setUnreadable(failure === 'unreadable-vault');
  const fail = (fallback: Bilingual, failure: unknown) =>
    onShowToast(messageOf(failure) || fallback[language], 'error');

  function succeed(text: Bilingual) {
    noteOutcome();
    onShowToast(text[language], 'success');
    onAccountSynced?.();
  }

  function finishRestore() {
    sendStats?.().catch(ignoreFailure);
    succeed(texts.restored);
  }

  const handleSyncNow = () =>
    run('sync', async () => {
      const [upload] = await Promise.all([CloudSyncService.upload(true), sendStats?.().catch(ignoreFailure)]);
      if (upload.status !== 'failed') return succeed(texts.synced);
      noteOutcome(upload.reason);
      fail(SYNC_FAILED, upload);
    });

  const failRestore = (failure: unknown) => fail(RESTORE_FAILED, failure);

  const restore = (startsPregnancy = false) =>
    run('restore', async () => {
      if (startsPregnancy && !(await agreesToSharePregnancy(language))) return;
      await apiService.pullVault().then(finishRestore, failRestore);
    });

  /** It merges, so there is nothing to ask first. */
  const catchUpOnRestore = () =>
    run('restore', async () => {
      const result = await restoreAccount();
      noteOutcome(result.reason);
      if (result.status === 'restored') finishRestore();
      else if (result.status === 'no_backup') onShowToast(NO_BACKUP[language], 'info');
      else failRestore(result);
      if (result.bringsPin) tellPinCame(language);
      await CloudSyncService.sendOwedUpload();
    });

  const replaceBackup = () =>
    run('replace', () =>
      apiService.pushVault(undefined, { replaceBackup: true }).then(
        () => succeed(REPLACED),
        (failure) => fail(SYNC_FAILED, failure),
      ),
    );

  return {
    texts,
    onShowToast,
    onAccountSynced,
    status,
    backupState,
    isUnreadable,
    isBusy,
    running: isBusy ? lastAction : undefined,
    run,
    noteOutcome,
    sheet,
    openSheet,
    handleSyncNow,
    startRestore: () => (backupState === 'restore-owed' ? catchUpOnRestore() : openSheet('restore')),
    restore,
    failRestore,
    replaceBackup,
  };
}

import type { SyncState } from '@/api/vault/syncState';
import { thenPause } from '@/platform/slices';
import { StorageService } from '@/storage/storageService';
import type { CloudUser } from '@/storage/types';
import { useStoreLoad } from '@/storage/useStoreReload';
import { CloudSyncService } from '../cloudSyncService';

export type BackupState = SyncState['status'] | 'restore-owed';

export type RecordCounts = Record<'periods' | 'daily' | 'notes' | 'appLockLogs', number>;

export type ReadUser = () => Promise<CloudUser | null>;

async function loadStatus(readUser: ReadUser) {
  const [user, lastSyncAt, periods, days, notes, lockLogs] = await Promise.all([
    readUser(),
    StorageService.getLastSyncAt(),
    StorageService.getPeriodLogs(),
    thenPause(() => StorageService.getDailyLogs()),
    StorageService.getEncryptedNotes(),
    StorageService.getAppLockLogs(),
  ]);
  const counts: RecordCounts = {
    periods: periods.length,
    daily: Object.keys(days).length,
    notes: notes.length,
    appLockLogs: lockLogs.length,
  };
  return { user, lastSyncAt, counts };
}

async function readBackupState(): Promise<BackupState | undefined> {
  if (!(await StorageService.getCloudUser())) return undefined;
  if (await CloudSyncService.isRestoreOwed()) return 'restore-owed';
  return (await CloudSyncService.getSyncState()).status;
}

/**
 * Who is signed in, what the phone holds, and whether the vault holds it too; each is undefined until read.
 * `isWorking` keeps the many notices of a sync from each starting a reading: call `loadAccountStatus` at its end.
 */
export function useAccountStatus(readUser: ReadUser = StorageService.getCloudUser, isWorking = false) {
  const status = useStoreLoad(() => loadStatus(readUser));
  // Apart from the rest, which doesn't wait for it: it compares every record with the last sync.
  const backup = useStoreLoad(readBackupState, null, () => isWorking);
  const loadAccountStatus = () => Promise.all([status.reload(), backup.reload()]);
  return { status: status.value, backupState: backup.value, loadAccountStatus };
}

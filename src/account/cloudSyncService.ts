import { isRealCloudAccount } from '@/api/accountEmail';
import { messageOf, statusOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { hasSubstantialLocalData } from '@/api/vault/diff';
import { VAULT_ALGORITHM_V2 } from '@/api/vault/envelope';
import { RESTORE_FAILED } from '@/api/vault/pull';
import { SessionEndedError } from '@/api/vault/sessionGuard';
import { noteVaultStanding } from '@/api/vault/standing';
import { type SyncFailure, syncFailureOf } from '@/api/vault/syncFailure';
import { hasAnythingToUpload, readSyncState, type SyncState } from '@/api/vault/syncState';
import { areUploadsOnHold, holdUploads, isUploadOwed, releaseUploads } from '@/api/vault/uploadHold';
import { createSingleFlight } from '@/base/singleFlight';
import { inAppLanguage } from '@/i18n/inAppLanguage';
import { StorageService } from '@/storage/storageService';
import type { CloudUser } from '@/storage/types';
import { fetchLegacySnapshot, mergeLegacySnapshot } from './cloudSyncSnapshot';

export type EmailLoginRestoreResult = {
  /** After "error" uploads stay on hold until a restore succeeds or the user chooses to replace her backup. */
  status: 'skipped' | 'restored' | 'error' | 'no_backup';
  hasOnboardedProfile: boolean;
  message?: string;
  /** Set for "error". */
  reason?: SyncFailure;
};

export type UploadResult =
  | { status: 'uploaded' | 'unchanged' }
  /** `message` is the failure's own English text, and may be empty. */
  | { status: 'failed'; reason: SyncFailure; message: string };

type RestoreOptions = {
  /** Made a moment ago, so there is nothing to download. */
  isNewAccount?: boolean;
  /** She needn't wait for it, so the caller goes on and then calls `sendOwedUpload`. */
  leavesUpload?: boolean;
};

type Restore = Omit<EmailLoginRestoreResult, 'hasOnboardedProfile'> & {
  /** An upload that is not owed follows after so many milliseconds: it only gives the vault its newer form. */
  pushAfterMs?: number;
};

const RESEAL_DELAY_MS = 1200;
const SNAPSHOT_UPLOAD_DELAY_MS = 800;

let isRestoring = false;
const pushInFlight = createSingleFlight<boolean>();

const refused = (reason: SyncFailure): UploadResult => ({ status: 'failed', reason, message: '' });

async function pushIfChanged(force: boolean): Promise<UploadResult> {
  const isSameSession = apiService.rememberSession();
  const [token, user] = await Promise.all([apiService.getToken(), StorageService.getCloudUser()]);
  if (!token || !isRealCloudAccount(user)) return refused('signed-out');
  // Even with nothing new: the vault that wouldn't open may be no backup at all.
  if (isRestoring || (await areUploadsOnHold())) return refused('restore-owed');
  if (!force && !(await hasAnythingToUpload())) return { status: 'unchanged' };
  if (!isSameSession()) return refused('signed-out');
  await apiService.pushVault();
  return { status: 'uploaded' };
}

async function restoreVault(): Promise<Restore> {
  const { message, merged, algorithm } = await apiService.pullVault(undefined, { silent: true, mode: 'merge' });
  const isOlderForm = !merged && algorithm && algorithm !== VAULT_ALGORITHM_V2;
  return { status: 'restored', message, pushAfterMs: isOlderForm ? RESEAL_DELAY_MS : undefined };
}

async function restoreWithoutVault(
  user: CloudUser,
  isSameSession: () => boolean,
  isNewAccount: boolean,
): Promise<Restore> {
  // Whatever the phone once shared with the server, the server no longer has it.
  await StorageService.forgetLastSync();
  const snapshot = isNewAccount ? null : await fetchLegacySnapshot();
  if (snapshot) {
    const outcome = await StorageService.restoreMergedVaultBundle(
      (local) => mergeLegacySnapshot(local, snapshot, user),
      isSameSession,
    );
    if (outcome === 'failed') throw new Error(inAppLanguage(RESTORE_FAILED));
  }
  const local = await StorageService.getReadableVaultBundle().catch(() => null);
  if (!isSameSession()) throw new SessionEndedError();
  await releaseUploads(!snapshot && hasSubstantialLocalData(local));
  if (!snapshot) return { status: 'no_backup' };
  const message = 'Account records restored from cloud.';
  return { status: 'restored', message, pushAfterMs: SNAPSHOT_UPLOAD_DELAY_MS };
}

async function restore(user: CloudUser, isSameSession: () => boolean, isNewAccount: boolean): Promise<Restore> {
  try {
    if (!isNewAccount) {
      await holdUploads();
      return await restoreVault();
    }
    await noteVaultStanding('none');
  } catch (failure) {
    if (statusOf(failure) !== 404 || !isSameSession()) throw failure;
  }
  return restoreWithoutVault(user, isSameSession, isNewAccount);
}

/** Decides when the vault is uploaded and downloaded. None of its operations ever rejects. */
export const CloudSyncService = {
  /** Uploads when the records have changed since the last sync, or when forced. True when it has uploaded. */
  pushIfDirty(force = false): Promise<boolean> {
    if (isRestoring) return Promise.resolve(false);
    return pushInFlight.run(async () => (await CloudSyncService.upload(force)).status === 'uploaded');
  },

  /**
   * As `pushIfDirty`, for a caller that acts on the answer. It waits for an upload under way and never takes that
   * one's answer: unless it has failed, the vault holds all that was stored when it was called.
   */
  upload(force = false): Promise<UploadResult> {
    return pushIfChanged(force).catch((failure) => ({
      status: 'failed',
      reason: syncFailureOf(failure),
      message: messageOf(failure),
    }));
  },

  /** Whether the vault holds her records. An unlock, a read notification or a learned length doesn't count. */
  getSyncState: (): Promise<SyncState> =>
    readSyncState().catch(async () => ({ status: 'ahead', lastSyncAt: await StorageService.getLastSyncAt() })),

  /** Brings the account's records onto the phone, or makes the phone's the account's first vault. */
  async restoreOnEmailLogin(
    cloudUser?: CloudUser | null,
    { isNewAccount = false, leavesUpload = false }: RestoreOptions = {},
  ): Promise<EmailLoginRestoreResult> {
    const user = cloudUser ?? (await StorageService.getCloudUser());
    if (!isRealCloudAccount(user)) return { status: 'skipped', hasOnboardedProfile: false };

    const isSameSession = apiService.rememberSession();
    isRestoring = true;
    // An upload from before the sign-in can't stand in for the one that follows the restore.
    pushInFlight.forget();
    const { pushAfterMs, ...outcome } = await restore(user, isSameSession, isNewAccount).catch(
      (failure): Restore => ({ status: 'error', message: messageOf(failure), reason: syncFailureOf(failure) }),
    );
    isRestoring = false;

    if (pushAfterMs) setTimeout(() => CloudSyncService.pushIfDirty(true), pushAfterMs);
    if (!leavesUpload) await CloudSyncService.sendOwedUpload();
    return { ...outcome, hasOnboardedProfile: Boolean((await StorageService.getProfile())?.onboarded) };
  },

  /** What a sign-in has left to upload. It stays owed until the server has it, and is tried again at the next start. */
  async sendOwedUpload(): Promise<void> {
    if (await isUploadOwed().catch(() => false)) await CloudSyncService.pushIfDirty(true);
  },

  /**
   * Whether the restore at sign-in has yet to succeed. The ways on are `restoreOnEmailLogin` once more or, after
   * asking the user, `apiService.pushVault` with `replaceBackup`.
   */
  isRestoreOwed: (): Promise<boolean> => areUploadsOnHold().catch(() => true),
};

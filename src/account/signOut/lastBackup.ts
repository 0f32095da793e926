import { isRealCloudAccount } from '@/api/accountEmail';
import { apiService } from '@/api/apiService';
import type { SyncFailure } from '@/api/vault/syncFailure';
import { PartnerService } from '@/partner/partnerService';
import { petCompanionService } from '@/pet/petCompanionService';
import { StorageService } from '@/storage/storageService';
import { CloudSyncService, type UploadResult } from '../cloudSyncService';

/** What an erase would cost her, because the server has not taken it. */
export type Risk =
  | 'no-backup'
  | 'latest-changes'
  | 'offline'
  | 'unconfirmed'
  | 'signed-out'
  | 'restore-owed'
  | 'unreadable-vault'
  | 'pet';

/** A session that has run out leaves the owner's address behind, and a sign-in leads back to her backup. */
export async function readHasAccount(): Promise<boolean> {
  const [user, email] = await Promise.all([StorageService.getCloudUser(), StorageService.getAccountOwnerEmail()]);
  return isRealCloudAccount(user) || isRealCloudAccount({ email });
}

export type KnownBackup = 'no-account' | 'none' | 'doubtful' | 'held';

/** What the phone knows of her backup before it has asked the server. */
export async function readKnownBackup(): Promise<KnownBackup> {
  if (!(await readHasAccount())) return 'no-account';
  if (await CloudSyncService.isRestoreOwed()) return 'doubtful';
  const { status } = await CloudSyncService.getSyncState();
  if (status === 'never') return 'none';
  return status === 'unconfirmed' || !(await apiService.getToken().catch(() => null)) ? 'doubtful' : 'held';
}

async function riskAfter(reason: SyncFailure): Promise<Risk> {
  if (reason === 'restore-owed' || reason === 'unreadable-vault') return reason;
  const { status } = await CloudSyncService.getSyncState();
  if (status === 'never') return 'no-backup';
  if (reason === 'signed-out') return reason;
  if (status === 'ahead') return 'latest-changes';
  return reason === 'offline' ? reason : 'unconfirmed';
}

async function risksAfter(upload: UploadResult): Promise<Risk[]> {
  if (upload.status === 'failed') return [await riskAfter(upload.reason)];
  // The server has confirmed only what was stored when the upload left.
  return (await CloudSyncService.getSyncState()).status === 'ahead' ? ['latest-changes'] : [];
}

async function sendPet(): Promise<boolean> {
  // Not `loadState`, which takes a failed read for no companion.
  const { selectedPet } = await petCompanionService.runSerialized(() => petCompanionService.readAndRecoverInternal());
  if (!selectedPet) return true;
  const { synced, state } = await petCompanionService.syncWithServer();
  // It may have joined a push that left before her latest change.
  return synced && (state.syncStatus === 'synced' || (await petCompanionService.syncWithServer()).synced);
}

/** Her partner may have yet to hear of a pregnancy, or of its end. After the erase no phone would know that. */
async function sendCycle(): Promise<void> {
  await PartnerService.autoSyncIfChanged((await StorageService.getProfile())?.language);
}

/**
 * Sends all that the account can hold, changed or not: only the server's answer shows that it still holds it.
 * Gives nothing when it has confirmed everything. Never rejects.
 */
export async function makeLastBackup(): Promise<Risk[]> {
  const sending = [CloudSyncService.upload(true), sendPet().catch(() => false), sendCycle()] as const;
  const [upload, isPetSafe] = await Promise.all(sending);
  // A failed upload sends no notice, and the badge behind the sheet would go on saying "Synced".
  if (upload.status === 'failed') StorageService.notifyListeners();
  const risks = await risksAfter(upload);
  return isPetSafe ? risks : [...risks, 'pet'];
}

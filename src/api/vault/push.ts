import { Platform } from 'react-native';
import { randomBytes } from '@/platform/crypto';
import { bytesToHex } from '@/platform/encodings';
import { inSlices, thenPause } from '@/platform/slices';
import { readBaseline } from '@/storage/baseline';
import { changeRecords, DamagedRecordError } from '@/storage/records';
import { StorageService } from '@/storage/storageService';
import { EMPTY_SYNC_MEMORY, readSyncMemory, type SyncMark, writeSyncMark, writeSyncMemory } from '@/storage/syncMemory';
import type { VaultBundle } from '@/storage/types';
import { assertMainRecordsIntact, readForSync } from '@/storage/vaultBundle';
import { areDifferentAccounts, normalizeAccountEmail } from '../accountEmail';
import type { AccountSession } from '../accountSession';
import { statusOf } from '../apiError';
import { post } from '../requestParts';
import { runServerAction } from '../runServerAction';
import { baselineAfter } from './baseline';
import { computeBundleContentHash, encryptVaultPayload } from './envelope';
import { fingerprintBundle } from './fingerprints';
import { lineageOf, withUpload } from './lineage';
import { KEY_UNAVAILABLE, resolvePassphraseCandidates } from './passphrases';
import { pullVault } from './pull';
import { SessionEndedError, writeInSession } from './sessionGuard';
import { noteVaultStanding } from './standing';
import type { VaultPushOptions, VaultPushReply, VaultPushRequest } from './types';
import { areUploadsOnHold, releaseUploads, settleUpload, UploadOnHoldError } from './uploadHold';

/** Of the vault's protocol, not of the app. */
const CLIENT_VERSION = '3.0.0';
const VAULT_IS_NEWER = 412;
const ANY_VAULT = '*';
const UPLOAD_ID_BYTES = 12;
const NO_VAULT = 404;
/** A second phone that syncs at the same moment may get ahead at the first try, and once more during the merge. */
const TRIES = 3;

/** Whose records these are. A phone that has no owner yet gets one. */
async function settleOwner(api: AccountSession, isSameSession: () => boolean) {
  const [{ user }, storedOwner] = await Promise.all([api.resolveSessionUser(), StorageService.readAccountOwnerEmail()]);
  const sessionEmail = normalizeAccountEmail(user?.email);
  const owner = normalizeAccountEmail(storedOwner);
  if (areDifferentAccounts(sessionEmail, owner)) {
    throw new Error('Account mismatch blocked: local data belongs to a different account and cannot be uploaded.');
  }
  if (sessionEmail && !owner && isSameSession()) await StorageService.saveAccountOwnerEmail(sessionEmail);
  return { ownerEmail: sessionEmail ?? owner, ownerUserId: user?.id ?? null };
}

/**
 * Gathers the bundle and notes the upload in one turn of the queue, before anything is sent: its answer may be lost,
 * and another phone may still build on it.
 */
function beginUpload(id: string, isSameSession: () => boolean) {
  return changeRecords(async (turn) => {
    const { bundle, memory, lastSyncAt } = await readForSync(turn);
    assertMainRecordsIntact(turn);
    const fingerprints = await inSlices(fingerprintBundle)(bundle);
    if (!isSameSession()) throw new SessionEndedError();
    await writeSyncMemory(withUpload(memory ?? EMPTY_SYNC_MEMORY, id, fingerprints));
    return {
      bundle,
      fingerprints,
      baseline: baselineAfter(await readBaseline(), id, fingerprints),
      // Without the memory of that sync, nothing tells whether records have vanished since.
      lastSyncAt: memory?.shared ? lastSyncAt : null,
      lineage: lineageOf(memory ?? EMPTY_SYNC_MEMORY),
    };
  });
}

/** After an erase, an import or damage the upload is no longer noted, and says nothing of the records now stored. */
function finishUpload(id: string, mark: SyncMark) {
  return changeRecords(async () => {
    if (!(await readSyncMemory())?.unanswered.some((upload) => upload.id === id)) return;
    await writeSyncMark(mark);
    StorageService.notifyListeners();
  });
}

async function seal(bundle: VaultBundle, passphrase: string): Promise<VaultPushRequest> {
  const vault = await encryptVaultPayload(await thenPause(() => JSON.stringify(bundle)), passphrase);
  const lockLogs = await encryptVaultPayload(JSON.stringify(bundle.appLockLogs), passphrase, vault.keySalt);
  return {
    encrypted_vault_blob: vault.ciphertext,
    encrypted_app_lock_logs: lockLogs.ciphertext,
    encryption_algorithm: vault.algorithm,
    initialization_vector: vault.iv,
    auth_tag: vault.authTag,
    checksum: vault.checksum,
    key_salt: vault.keySalt,
    client_version: CLIENT_VERSION,
    device_uuid: await StorageService.getDeviceId(),
    device_id: `android-${Number(Platform.Version) || 0}`,
  };
}

async function upload(
  api: AccountSession,
  passphrase: string | undefined,
  { replaceBackup }: VaultPushOptions,
  isSameSession: () => boolean,
): Promise<VaultPushReply> {
  async function assertAllowed() {
    if (!replaceBackup && (await areUploadsOnHold())) throw new UploadOnHoldError();
    if (!isSameSession()) throw new SessionEndedError();
  }

  await assertAllowed();
  const owner = await settleOwner(api, isSameSession);
  const { primary } = await resolvePassphraseCandidates(api, passphrase, { toSeal: true });
  if (!primary) throw new Error(KEY_UNAVAILABLE);

  const sentBy = bytesToHex(randomBytes(UPLOAD_ID_BYTES));
  const { bundle, fingerprints, baseline, ...known } = await beginUpload(sentBy, isSameSession);
  const lastSeen = replaceBackup ? ANY_VAULT : known.lastSyncAt;
  const lineage = replaceBackup ? [] : known.lineage;
  const hash = await computeBundleContentHash(bundle);
  const sealed = await seal({ ...bundle, ...owner, sentBy, lineage }, primary);
  const options = post(sealed, { silent: true, isTransfer: true, headers: lastSeen ? { 'If-Match': lastSeen } : {} });

  await assertAllowed();
  const reply = await runServerAction(
    () => api.request<VaultPushReply>('/sync/vault/push', options),
    'The server did not accept the backup.',
  );
  const memory = { shared: { uploadIds: [sentBy, ...lineage], fingerprints }, unanswered: [] };
  await writeInSession(isSameSession, [
    () => reply.vault_secret && StorageService.saveVaultSecret(reply.vault_secret),
    () => noteVaultStanding('held'),
    () => finishUpload(sentBy, { memory, baseline, hash, syncedAt: reply.synced_at || new Date().toISOString() }),
    replaceBackup ? releaseUploads : settleUpload,
  ]);
  return reply;
}

export async function pushVault(
  api: AccountSession,
  passphrase: string | undefined,
  options: VaultPushOptions,
  isSameSession: () => boolean,
  triesLeft = TRIES,
): Promise<VaultPushReply> {
  try {
    return await upload(api, passphrase, options, isSameSession);
  } catch (failure) {
    const isDamaged = failure instanceof DamagedRecordError && !options.replaceBackup;
    const isMendable = isDamaged || statusOf(failure) === VAULT_IS_NEWER;
    if (!isMendable || triesLeft === 1 || !isSameSession()) throw failure;
    // The vault holds what another phone has sent since, or what this one has lost: take it in, then try again.
    await pullVault(api, passphrase, { silent: true, mode: 'merge' }, isSameSession).catch((pullFailure) =>
      Promise.reject(isDamaged && statusOf(pullFailure) === NO_VAULT ? failure : pullFailure),
    );
    return pushVault(api, passphrase, options, isSameSession, triesLeft - 1);
  }
}

import { Platform } from 'react-native';
import { StorageService } from '@/storage/storageService';
import type { VaultBundle } from '@/storage/types';
import { areDifferentAccounts, normalizeAccountEmail } from '../accountEmail';
import type { AccountSession } from '../accountSession';
import { statusOf } from '../apiError';
import { post } from '../requestParts';
import { runServerAction } from '../runServerAction';
import { computeBundleContentHash, encryptVaultPayload } from './envelope';
import { KEY_UNAVAILABLE, resolvePassphraseCandidates } from './passphrases';
import { pullVault } from './pull';
import { SessionEndedError, writeInSession } from './sessionGuard';
import type { VaultPushOptions, VaultPushReply, VaultPushRequest } from './types';
import { areUploadsOnHold, releaseUploads, UploadOnHoldError } from './uploadHold';

/** Of the vault's protocol, not of the app. */
const CLIENT_VERSION = '3.0.0';
const VAULT_IS_NEWER = 412;
const ANY_VAULT = '*';

/** Stamps the bundle with its owner, and the phone too if it has none yet. */
async function withOwner(api: AccountSession, bundle: VaultBundle, isSameSession: () => boolean): Promise<VaultBundle> {
  const [{ user }, storedOwner] = await Promise.all([api.resolveSessionUser(), StorageService.readAccountOwnerEmail()]);
  const sessionEmail = normalizeAccountEmail(user?.email);
  const owner = normalizeAccountEmail(bundle.ownerEmail || storedOwner);
  if (areDifferentAccounts(sessionEmail, owner)) {
    throw new Error('Account mismatch blocked: local data belongs to a different account and cannot be uploaded.');
  }
  if (sessionEmail && !owner && isSameSession()) await StorageService.saveAccountOwnerEmail(sessionEmail);
  return {
    ...bundle,
    ownerEmail: sessionEmail ?? owner ?? bundle.ownerEmail ?? null,
    ownerUserId: user?.id ?? bundle.ownerUserId ?? null,
  };
}

async function seal(bundle: VaultBundle, passphrase: string): Promise<VaultPushRequest> {
  const vault = await encryptVaultPayload(JSON.stringify(bundle), passphrase);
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
  // Read before the bundle: a pull in between must not make older records pass for ones that know its vault.
  const lastSeen = replaceBackup ? ANY_VAULT : await StorageService.getLastSyncAt();
  const bundle = await StorageService.getFullVaultBundle();
  const owned = await withOwner(api, bundle, isSameSession);
  const hash = await computeBundleContentHash(bundle);
  const { primary } = await resolvePassphraseCandidates(api, passphrase, { toSeal: true });
  if (!primary) throw new Error(KEY_UNAVAILABLE);
  const options = post(await seal(owned, primary), { silent: true, headers: lastSeen ? { 'If-Match': lastSeen } : {} });

  await assertAllowed();
  const reply = await runServerAction(
    () => api.request<VaultPushReply>('/sync/vault/push', options),
    'The server did not accept the backup.',
  );
  await writeInSession(isSameSession, [
    () => reply.vault_secret && StorageService.saveVaultSecret(reply.vault_secret),
    () => StorageService.saveLastVaultHash(hash),
    () => replaceBackup && releaseUploads(),
    () => StorageService.saveLastSyncAt(reply.synced_at || new Date().toISOString()),
  ]);
  return reply;
}

export async function pushVault(
  api: AccountSession,
  passphrase: string | undefined,
  options: VaultPushOptions,
  isSameSession: () => boolean,
): Promise<VaultPushReply> {
  try {
    return await upload(api, passphrase, options, isSameSession);
  } catch (failure) {
    if (statusOf(failure) !== VAULT_IS_NEWER || !isSameSession()) throw failure;
  }
  // Another phone has uploaded since: take in what it sent, then try once more.
  await pullVault(api, passphrase, { silent: true, mode: 'merge', isCatchingUp: true });
  return upload(api, passphrase, options, isSameSession);
}

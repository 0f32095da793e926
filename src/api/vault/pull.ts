import { isRecord } from '@/base/guards';
import { inSlices, type Steps } from '@/platform/slices';
import { StorageService } from '@/storage/storageService';
import type { VaultBundle } from '@/storage/types';
import { areDifferentAccounts, normalizeAccountEmail } from '../accountEmail';
import type { AccountSession } from '../accountSession';
import { messageOf } from '../apiError';
import { summarizeVaultDiff } from './diff';
import { computeBundleContentHash, decryptVaultPayload } from './envelope';
import { firstLocks, mergeVaultBundles } from './merge';
import { assertBundleOwnershipMatches } from './ownership';
import { resolvePassphraseCandidates } from './passphrases';
import type { Fields } from './sections';
import { SessionEndedError, writeInSession } from './sessionGuard';
import type {
  CloudVaultRecord,
  VaultPullOptions,
  VaultPullReply,
  VaultRestorePreview,
  VaultRestoreResult,
} from './types';
import { releaseUploads } from './uploadHold';

type PullOptions = VaultPullOptions & {
  /** A push has met a newer vault: what the phone has changed since its last sync decides whose values win. */
  isCatchingUp?: boolean;
};

export const RESTORE_FAILED = 'Failed to restore decrypted records into device storage.';
const DECRYPTION_FAILED = 'Decryption failed. Please check your encryption credentials.';

async function openVault(vault: CloudVaultRecord, passphrases: string[]): Promise<Fields> {
  const envelope = {
    ciphertext: vault.encrypted_vault_blob ?? '',
    iv: vault.initialization_vector,
    keySalt: vault.key_salt,
    authTag: vault.auth_tag,
    algorithm: vault.algorithm,
  };
  try {
    const bundle: unknown = JSON.parse(await decryptVaultPayload(envelope, passphrases));
    if (isRecord(bundle)) return bundle;
  } catch (failure) {
    if (messageOf(failure)) throw failure;
  }
  throw new Error(DECRYPTION_FAILED);
}

/** Downloads, opens and checks the vault, and compares it with the phone. Writes no record. */
export async function previewVaultRestore(
  api: AccountSession,
  passphrase?: string,
  { silent }: Pick<VaultPullOptions, 'silent'> = {},
): Promise<VaultRestorePreview> {
  const isSameSession = api.rememberSession();
  const { vault, vault_secret } = await api.request<VaultPullReply>('/sync/vault/pull', { silent, bypassCache: true });
  if (!isSameSession()) throw new SessionEndedError();
  if (vault_secret) await StorageService.saveVaultSecret(vault_secret);
  if (!vault?.encrypted_vault_blob) throw new Error('No cloud backup found on your account.');

  const { user } = await api.resolveSessionUser();
  const expectedOwnerEmail = normalizeAccountEmail(user?.email);
  const { fallbacks } = await resolvePassphraseCandidates(api, passphrase);
  const remoteBundle = await openVault(vault, fallbacks);
  assertBundleOwnershipMatches(remoteBundle, expectedOwnerEmail);

  const [localBundle, storedOwner] = await Promise.all([
    StorageService.getReadableVaultBundle(),
    StorageService.readAccountOwnerEmail(),
  ]);
  if (areDifferentAccounts(localBundle.ownerEmail || storedOwner, expectedOwnerEmail)) {
    throw new Error(
      'Account mismatch blocked: local device records belong to another email account and cannot be mixed.',
    );
  }
  return {
    remoteBundle,
    localBundle,
    syncedAt: vault.synced_at,
    algorithm: vault.algorithm,
    expectedOwnerEmail,
    expectedOwnerUserId: user?.id ?? null,
    diff: summarizeVaultDiff(localBundle, remoteBundle),
  };
}

/** Sees what the comparison with the vault doesn't, such as a new name or PIN. Undefined before the first sync. */
async function sinceLastSync(local: VaultBundle): Promise<'changed' | 'unchanged' | undefined> {
  if (!(await StorageService.getLastSyncAt())) return undefined;
  const hash = await computeBundleContentHash(local);
  return hash === (await StorageService.getLastVaultHash()) ? 'unchanged' : 'changed';
}

async function writeVault(preview: VaultRestorePreview, options: PullOptions, isSameSession: () => boolean) {
  const { remoteBundle: remote, expectedOwnerEmail, expectedOwnerUserId } = preview;
  let merged = false;

  // Decided afresh inside the store's queue: she may have logged something since the preview.
  function* bundleToWrite(local: VaultBundle, phone?: 'changed' | 'unchanged'): Steps<Fields> {
    if (options.mode !== 'merge') return remote;
    merged = phone === 'changed' || summarizeVaultDiff(local, remote).hasLocalUnsyncedData;
    yield;
    if (!merged) return { ...remote, ...firstLocks(remote, local) };
    // Where an unchanged phone differs from the vault, it is the other phone that has corrected something.
    const [newer, older] = phone === 'unchanged' ? [remote, local] : [local, remote];
    return mergeVaultBundles(newer, older, expectedOwnerEmail, expectedOwnerUserId);
  }
  const merge = async (local: VaultBundle) =>
    inSlices(bundleToWrite)(local, options.isCatchingUp ? await sinceLastSync(local) : undefined);

  // Queued together, so that no entry made just after the restore can count as already uploaded.
  const [outcome, restored] = await Promise.all([
    StorageService.restoreMergedVaultBundle(merge, isSameSession),
    StorageService.getReadableVaultBundle().catch(() => null),
  ]);
  if (outcome === 'abandoned') throw new SessionEndedError();
  if (outcome === 'failed') throw new Error(RESTORE_FAILED);
  // After a merge the vault is behind the phone; without a hash the next check uploads.
  return { merged, hash: restored && !merged ? await computeBundleContentHash(restored) : null };
}

export async function pullVault(
  api: AccountSession,
  passphrase?: string,
  options: PullOptions = {},
): Promise<VaultRestoreResult> {
  const isSameSession = api.rememberSession();
  const preview = await previewVaultRestore(api, passphrase, options);
  const { syncedAt, algorithm, expectedOwnerEmail } = preview;
  const { merged, hash } = await writeVault(preview, options, isSameSession);
  await writeInSession(isSameSession, [
    () => expectedOwnerEmail && StorageService.saveAccountOwnerEmail(expectedOwnerEmail),
    () => StorageService.saveLastVaultHash(hash),
    releaseUploads,
    () => StorageService.saveLastSyncAt(syncedAt || new Date().toISOString()),
  ]);
  const message = merged
    ? 'Offline device records matched and safely merged with your cloud backup.'
    : 'All records and encrypted backups restored successfully.';
  return { success: true, message, syncedAt, algorithm, merged };
}

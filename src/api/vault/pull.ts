import { isRecord } from '@/base/guards';
import { inSlices, type Steps } from '@/platform/slices';
import { StorageService } from '@/storage/storageService';
import { EMPTY_SYNC_MEMORY, type Fingerprints, type SyncMark, type SyncMemory } from '@/storage/syncMemory';
import type { VaultBundle } from '@/storage/types';
import { areDifferentAccounts, normalizeAccountEmail } from '../accountEmail';
import type { AccountSession } from '../accountSession';
import { ApiError, messageOf } from '../apiError';
import { summarizeVaultDiff } from './diff';
import { buildAccountVaultPassphrase, computeBundleContentHash, decryptVaultPayload } from './envelope';
import { areSameFingerprints, fingerprintBundle } from './fingerprints';
import { withoutLearnedLengths } from './learnedLengths';
import { commonAncestor, withVault } from './lineage';
import { firstLocks, mergeVaultBundles } from './merge';
import { mergeThreeWays } from './mergeThreeWays';
import { assertBundleOwnershipMatches } from './ownership';
import { resolvePassphraseCandidates } from './passphrases';
import type { Fields } from './sections';
import { SessionEndedError, writeInSession } from './sessionGuard';
import { UnreadableVaultError } from './syncFailure';
import type {
  CloudVaultRecord,
  VaultPullOptions,
  VaultPullReply,
  VaultRestorePreview,
  VaultRestoreResult,
} from './types';
import { releaseUploads } from './uploadHold';

type PullOptions = VaultPullOptions & {
  /** A push has met a newer vault. The phone may then hold what the diff doesn't see, such as a new name or PIN. */
  isBeforeUpload?: boolean;
};

export const RESTORE_FAILED = 'Failed to restore decrypted records into device storage.';
const DECRYPTION_FAILED = 'Decryption failed. Please check your encryption credentials.';

async function openVault(vault: CloudVaultRecord, passphrases: string[], ownerEmail: string | null): Promise<Fields> {
  const envelope = {
    ciphertext: vault.encrypted_vault_blob ?? '',
    iv: vault.initialization_vector,
    keySalt: vault.key_salt,
    authTag: vault.auth_tag,
    algorithm: vault.algorithm,
  };
  try {
    const bundle: unknown = JSON.parse(await decryptVaultPayload(envelope, passphrases));
    if (!isRecord(bundle)) throw new Error(DECRYPTION_FAILED);
    assertBundleOwnershipMatches(bundle, ownerEmail);
    return bundle;
  } catch (failure) {
    const message = messageOf(failure) || DECRYPTION_FAILED;
    // Without the account's address no key could be formed, which says nothing of the vault.
    throw ownerEmail ? new UnreadableVaultError(message) : new Error(message);
  }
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
  if (!vault?.encrypted_vault_blob) throw new ApiError('No cloud backup found on your account.');

  const { user } = await api.resolveSessionUser();
  const expectedOwnerEmail = normalizeAccountEmail(user?.email);
  const { fallbacks } = await resolvePassphraseCandidates(api, passphrase);
  // A phone that fails to store the secret must not make a sound vault look spoiled.
  const fromReply =
    expectedOwnerEmail && vault_secret ? buildAccountVaultPassphrase(expectedOwnerEmail, vault_secret) : '';
  const remoteBundle = await openVault(vault, [...fallbacks, fromReply], expectedOwnerEmail).catch(async (failure) => {
    // Nor must a secret that couldn't be fetched: then that is the failure.
    if (!vault_secret) await resolvePassphraseCandidates(api, passphrase, { toSeal: true });
    throw failure;
  });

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

function* mergeWithPhone(
  { remoteBundle: remote, expectedOwnerEmail, expectedOwnerUserId }: VaultRestorePreview,
  vaultFingerprints: Fingerprints,
  local: VaultBundle,
  memory: SyncMemory,
  { isBeforeUpload }: PullOptions,
): Steps<Fields> {
  const ancestor = commonAncestor(memory, remote);
  if (ancestor) {
    const bundle = withoutLearnedLengths(local, ancestor);
    const ours = { bundle, fingerprints: yield* fingerprintBundle(bundle) };
    return mergeThreeWays(ancestor, ours, { bundle: remote, fingerprints: vaultFingerprints });
  }
  const mustUnite = isBeforeUpload || summarizeVaultDiff(local, remote).hasLocalUnsyncedData;
  yield;
  if (mustUnite) return mergeVaultBundles(local, remote, expectedOwnerEmail, expectedOwnerUserId);
  return { ...remote, ...firstLocks(remote, local) };
}

/** Gives whether a merge has left the phone with something other than the vault holds. */
async function writeVault(preview: VaultRestorePreview, options: PullOptions, isSameSession: () => boolean) {
  const { remoteBundle: remote, syncedAt } = preview;
  const isMerge = options.mode === 'merge';
  // Of the vault as it came: what a merge adds to it is not shared until it has been uploaded.
  const fingerprints = await inSlices(fingerprintBundle)(remote);
  let merged = false;

  async function markOf(restored: VaultBundle, memory: SyncMemory): Promise<SyncMark> {
    merged = isMerge && !areSameFingerprints(fingerprints, await inSlices(fingerprintBundle)(restored));
    return {
      // Records that were replaced no longer build on the phone's unanswered uploads.
      memory: withVault(isMerge ? memory : EMPTY_SYNC_MEMORY, remote, fingerprints),
      hash: merged ? null : await computeBundleContentHash(restored),
      syncedAt: syncedAt || new Date().toISOString(),
    };
  }

  // Decided afresh inside the store's queue: she may have logged something since the preview.
  const outcome = await StorageService.restoreMergedVaultBundle(
    (local, memory) => (isMerge ? inSlices(mergeWithPhone)(preview, fingerprints, local, memory, options) : remote),
    isSameSession,
    markOf,
  );
  if (outcome === 'abandoned') throw new SessionEndedError();
  if (outcome === 'failed') throw new Error(RESTORE_FAILED);
  return merged;
}

export async function pullVault(
  api: AccountSession,
  passphrase: string | undefined,
  options: PullOptions,
  isSameSession: () => boolean,
): Promise<VaultRestoreResult> {
  if (!isSameSession()) throw new SessionEndedError();
  const preview = await previewVaultRestore(api, passphrase, options);
  const { syncedAt, algorithm, expectedOwnerEmail } = preview;
  const merged = await writeVault(preview, options, isSameSession);
  await writeInSession(isSameSession, [
    () => expectedOwnerEmail && StorageService.saveAccountOwnerEmail(expectedOwnerEmail),
    releaseUploads,
    // Once more, for the screens that say whether a restore is owed.
    StorageService.notifyListeners,
  ]);
  const message = merged
    ? 'Offline device records matched and safely merged with your cloud backup.'
    : 'All records and encrypted backups restored successfully.';
  return { success: true, message, syncedAt, algorithm, merged };
}

import { isRecord } from '@/base/guards';
import { inAppLanguage } from '@/i18n/inAppLanguage';
import { inSlices, thenPause } from '@/platform/slices';
import { type Baseline, EMPTY_BASELINE } from '@/storage/baseline';
import { StorageService } from '@/storage/storageService';
import { EMPTY_SYNC_MEMORY, type SyncMark, type SyncMemory } from '@/storage/syncMemory';
import type { VaultBundle } from '@/storage/types';
import { areDifferentAccounts, normalizeAccountEmail } from '../accountEmail';
import type { AccountSession } from '../accountSession';
import { messageOf } from '../apiError';
import { baselineAfter } from './baseline';
import { summarizeVaultDiff } from './diff';
import { buildAccountVaultPassphrase, computeBundleContentHash, decryptVaultPayload } from './envelope';
import { areSameFingerprints, fingerprintBundle } from './fingerprints';
import { withVault } from './lineage';
import { assertBundleOwnershipMatches } from './ownership';
import { resolvePassphraseCandidates } from './passphrases';
import type { Fields } from './sections';
import { SessionEndedError, writeInSession } from './sessionGuard';
import { noteVaultStanding } from './standing';
import { EmptyVaultError, standingAfter, UnreadableVaultError } from './syncFailure';
import { mergeWithPhone, replaceOnPhone } from './takeIn';
import type {
  CloudVaultRecord,
  VaultPullOptions,
  VaultPullReply,
  VaultRestorePreview,
  VaultRestoreResult,
} from './types';
import { releaseUploads } from './uploadHold';

type FetchedVault = Omit<VaultRestorePreview, 'localBundle' | 'diff'>;

export const RESTORE_FAILED = {
  en: 'Failed to restore decrypted records into device storage.',
  hi: 'आपके बैकअप का डेटा इस फ़ोन पर सहेजा नहीं जा सका।',
};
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
    const text = await decryptVaultPayload(envelope, passphrases);
    const bundle: unknown = await thenPause(() => JSON.parse(text));
    if (!isRecord(bundle)) throw new Error(DECRYPTION_FAILED);
    assertBundleOwnershipMatches(bundle, ownerEmail);
    return bundle;
  } catch (failure) {
    const message = messageOf(failure) || DECRYPTION_FAILED;
    // Without the account's address no key could be formed, which says nothing of the vault.
    throw ownerEmail ? new UnreadableVaultError(message) : new Error(message);
  }
}

async function downloadVault(api: AccountSession, passphrase?: string, silent?: boolean): Promise<FetchedVault> {
  const isSameSession = api.rememberSession();
  const options = { silent, bypassCache: true, needsJson: true, isTransfer: true };
  const { vault, vault_secret } = await api.request<VaultPullReply>('/sync/vault/pull', options);
  if (!isSameSession()) throw new SessionEndedError();
  if (vault_secret) await StorageService.saveVaultSecret(vault_secret);
  if (!vault?.encrypted_vault_blob) throw new EmptyVaultError();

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

  if (areDifferentAccounts(await StorageService.readAccountOwnerEmail(), expectedOwnerEmail)) {
    throw new Error(
      'Account mismatch blocked: local device records belong to another email account and cannot be mixed.',
    );
  }
  return {
    remoteBundle,
    syncedAt: vault.synced_at,
    algorithm: vault.algorithm,
    expectedOwnerEmail,
    expectedOwnerUserId: user?.id ?? null,
  };
}

/** A vault that is missing or won't open is noted, whoever has asked for it. */
function fetchVault(api: AccountSession, passphrase?: string, silent?: boolean): Promise<FetchedVault> {
  const isSameSession = api.rememberSession();
  return downloadVault(api, passphrase, silent).catch(async (failure) => {
    const standing = standingAfter(failure);
    if (standing && isSameSession()) await noteVaultStanding(standing);
    throw failure;
  });
}

/** Downloads, opens and checks the vault, and compares it with the phone. Writes no record. */
export async function previewVaultRestore(
  api: AccountSession,
  passphrase?: string,
  { silent }: Pick<VaultPullOptions, 'silent'> = {},
): Promise<VaultRestorePreview> {
  const vault = await fetchVault(api, passphrase, silent);
  const localBundle = await thenPause(StorageService.getReadableVaultBundle);
  return { ...vault, localBundle, diff: summarizeVaultDiff(localBundle, vault.remoteBundle) };
}

/** Gives whether a merge has left the phone with something other than the vault holds. */
async function writeVault(vault: FetchedVault, options: VaultPullOptions, isSameSession: () => boolean) {
  const { remoteBundle: remote, syncedAt } = vault;
  const isMerge = options.mode === 'merge';
  // Of the vault as it came: what a merge adds to it is not shared until it has been uploaded.
  const fingerprints = await inSlices(fingerprintBundle)(remote);
  let merged = false;
  let baseline = EMPTY_BASELINE;

  async function takeIn(local: VaultBundle, memory: SyncMemory, stored: Baseline | null) {
    const theirs = { bundle: remote, fingerprints };
    const phone = { local, memory, baseline: stored };
    const { bundle, outdated } = await (isMerge
      ? inSlices(mergeWithPhone)(phone, theirs)
      : inSlices(replaceOnPhone)(local, theirs));
    baseline = { ...baselineAfter(stored, remote.sentBy, fingerprints), outdated };
    return bundle;
  }

  async function markOf(restored: VaultBundle, memory: SyncMemory): Promise<SyncMark> {
    merged = isMerge && !areSameFingerprints(fingerprints, await inSlices(fingerprintBundle)(restored));
    return {
      // Records that were replaced no longer build on the phone's unanswered uploads.
      memory: withVault(isMerge ? memory : EMPTY_SYNC_MEMORY, remote, fingerprints),
      baseline: { ...baseline, outdated: {} },
      hash: merged ? null : await computeBundleContentHash(restored),
      syncedAt: syncedAt || new Date().toISOString(),
    };
  }

  // Decided inside the store's queue, so that nothing she logs can come in between.
  const outcome = await StorageService.restoreMergedVaultBundle(takeIn, isSameSession, {
    baseline: () => baseline,
    markOf,
  });
  if (outcome === 'abandoned') throw new SessionEndedError();
  if (outcome === 'failed') throw new Error(inAppLanguage(RESTORE_FAILED));
  return merged;
}

export async function pullVault(
  api: AccountSession,
  passphrase: string | undefined,
  options: VaultPullOptions,
  isSameSession: () => boolean,
): Promise<VaultRestoreResult> {
  if (!isSameSession()) throw new SessionEndedError();
  const vault = await fetchVault(api, passphrase, options.silent);
  const { syncedAt, algorithm, expectedOwnerEmail } = vault;
  const merged = await writeVault(vault, options, isSameSession);
  await writeInSession(isSameSession, [
    () => expectedOwnerEmail && StorageService.saveAccountOwnerEmail(expectedOwnerEmail),
    () => noteVaultStanding('held'),
    () => releaseUploads(merged),
    // Once more, for the screens that say whether a restore is owed.
    StorageService.notifyListeners,
  ]);
  const message = merged
    ? 'Offline device records matched and safely merged with your cloud backup.'
    : 'All records and encrypted backups restored successfully.';
  return { success: true, message, syncedAt, algorithm, merged };
}

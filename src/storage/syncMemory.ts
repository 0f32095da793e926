// What the phone remembers of its syncs. A merge takes whatever is remembered but no longer stored for deleted, so
// the memory must go before the records change by any hand but hers. Every step here needs the store's queue.

import { ignoreFailure } from '@/base/failures';
import { isRecord } from '@/base/guards';
import { keyValueStore } from '@/platform/keyValueStore';
import { type Baseline, writeBaseline } from './baseline';
import { STORAGE_KEYS } from './keys';

const { PROFILE, PERIOD_LOGS, DAILY_LOGS, NOTES, SECURITY, APP_LOCK } = STORAGE_KEYS;
const { VAULT_FINGERPRINTS, LAST_SYNC_AT, LAST_VAULT_HASH } = STORAGE_KEYS;

/** One for each entry of a bundle, under "<section>:<name>"; those of a record's fields, as JSON, under "fields:<entry>". */
export type Fingerprints = Record<string, string>;

export type SharedVault = {
  /** The upload that made this vault, then those it builds on, newest first. Empty for a vault that names none. */
  uploadIds: string[];
  fingerprints: Fingerprints;
};

/** Holds what differs from the upload before it, or from the shared vault; null for an entry that has gone. */
export type UnansweredUpload = { id: string; changes: Record<string, string | null> };

export type SyncMemory = { shared?: SharedVault; unanswered: UnansweredUpload[] };

/** What a finished upload or download leaves behind. Without a hash the next check uploads. */
export type SyncMark = { memory: SyncMemory; baseline: Baseline; hash: string | null; syncedAt: string };

export const EMPTY_SYNC_MEMORY: SyncMemory = { unanswered: [] };

/** The records that the vault can mend, each with its section of the fingerprints. */
export const SYNCED_RECORDS = new Map<string, string>([
  [PROFILE, 'profile'],
  [PERIOD_LOGS, 'period'],
  [DAILY_LOGS, 'day'],
  [NOTES, 'note'],
  [SECURITY, 'security'],
  [APP_LOCK, 'lock'],
]);

function isSyncMemory(value: unknown): value is SyncMemory {
  if (!isRecord(value) || !Array.isArray(value.unanswered)) return false;
  const { shared, unanswered } = value;
  const isSharedSound = isRecord(shared) && Array.isArray(shared.uploadIds) && isRecord(shared.fingerprints);
  return (!shared || isSharedSound) && unanswered.every((upload) => isRecord(upload) && isRecord(upload.changes));
}

function parseMemory(text: string): SyncMemory | null {
  try {
    const value: unknown = JSON.parse(text);
    return isSyncMemory(value) ? value : null;
  } catch {
    return null;
  }
}

/** Null on a phone that has never tried to sync. Rejects when the read fails. */
export async function readSyncMemory(): Promise<SyncMemory | null> {
  const text = await keyValueStore.getItem(VAULT_FINGERPRINTS);
  if (!text) return null;
  const memory = parseMemory(text);
  if (!memory) await forgetSync();
  return memory ?? EMPTY_SYNC_MEMORY;
}

export const writeSyncMemory = (memory: SyncMemory) =>
  keyValueStore.setItem(VAULT_FINGERPRINTS, JSON.stringify(memory));

/** The time comes last: it is what lets the next upload replace the vault without a merge. */
export async function writeSyncMark({ memory, baseline, hash, syncedAt }: SyncMark): Promise<void> {
  await writeBaseline(baseline);
  await writeSyncMemory(memory);
  await (hash ? keyValueStore.setItem(LAST_VAULT_HASH, hash) : keyValueStore.removeItem(LAST_VAULT_HASH));
  await keyValueStore.setItem(LAST_SYNC_AT, syncedAt);
}

export const eraseSyncMemory = () => keyValueStore.multiRemove([VAULT_FINGERPRINTS, LAST_SYNC_AT, LAST_VAULT_HASH]);

/** After this, the next upload first unites the phone's records with the vault's. */
export async function forgetSync(): Promise<void> {
  const hasSynced = (await keyValueStore.getItem(LAST_SYNC_AT)) || (await keyValueStore.getItem(VAULT_FINGERPRINTS));
  await eraseSyncMemory();
  // An empty memory only tells "ahead of the vault" from "never synced".
  if (hasSynced) await writeSyncMemory(EMPTY_SYNC_MEMORY).catch(ignoreFailure);
}

/** Whether the record under this key held anything when it was last sent or received. */
export function isFingerprinted(memory: SyncMemory | null, key: string): boolean {
  if (!memory) return false;
  const prefix = `${SYNCED_RECORDS.get(key)}:`;
  return [memory.shared?.fingerprints ?? {}, ...memory.unanswered.map(({ changes }) => changes)].some((entries) =>
    Object.keys(entries).some((name) => name.startsWith(prefix)),
  );
}

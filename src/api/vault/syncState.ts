import { inSlices } from '@/platform/slices';
import { changeRecords } from '@/storage/records';
import { readForSync } from '@/storage/vaultBundle';
import { computeBundleContentHash } from './envelope';
import { areSameFingerprints, fingerprintBundle } from './fingerprints';
import { withoutLearnedLengths } from './learnedLengths';

export type SyncState = {
  /** "synced" holds as of `lastSyncAt`: another phone may have uploaded since. */
  status: 'never' | 'ahead' | 'synced';
  lastSyncAt: string | null;
};

type Phone = Awaited<ReturnType<typeof readForSync>>;

async function statusOfPhone({ bundle, memory, lastSyncAt }: Phone): Promise<SyncState['status']> {
  if (!memory && !lastSyncAt) return 'never';
  if (!memory?.shared || memory.unanswered.length > 0 || !lastSyncAt) return 'ahead';
  const shared = memory.shared.fingerprints;
  const present = await inSlices(fingerprintBundle)(withoutLearnedLengths(bundle, shared));
  return areSameFingerprints(shared, present) ? 'synced' : 'ahead';
}

/** Rejects when a read fails. */
export async function readSyncState(): Promise<SyncState> {
  const phone = await changeRecords(readForSync);
  return { status: await statusOfPhone(phone), lastSyncAt: phone.lastSyncAt };
}

/** Stricter than the state: an unlock or a read notification counts too. Rejects when a read fails. */
export async function hasAnythingToUpload(): Promise<boolean> {
  const phone = await changeRecords(readForSync);
  if (phone.lastHash !== (await computeBundleContentHash(phone.bundle))) return true;
  return (await statusOfPhone(phone)) !== 'synced';
}

import { inSlices } from '@/platform/slices';
import { changeRecords } from '@/storage/records';
import { readForSync } from '@/storage/vaultBundle';
import { computeBundleContentHash } from './envelope';
import { areSameFingerprints, fingerprintBundle } from './fingerprints';
import { withoutLearnedLengths } from './learnedLengths';
import { readVaultStanding } from './standing';

export type SyncState = {
  /**
   * "never": the phone knows of no vault that it has shared.
   * "unconfirmed": it has shared one, but the server's latest answer, or its silence, doesn't vouch for it.
   * "synced" holds as of `lastSyncAt`: another phone may have uploaded since.
   */
  status: 'never' | 'unconfirmed' | 'ahead' | 'synced';
  lastSyncAt: string | null;
};

const readPhone = () =>
  changeRecords(async (turn) => ({ standing: await readVaultStanding(turn), ...(await readForSync(turn)) }));

type Phone = Awaited<ReturnType<typeof readPhone>>;

async function statusOfPhone({ standing, bundle, memory, lastSyncAt }: Phone): Promise<SyncState['status']> {
  if (standing === 'none') return 'never';
  if (standing === 'doubted') return 'unconfirmed';
  if (!memory?.shared || !lastSyncAt) return 'ahead';
  const shared = memory.shared.fingerprints;
  const present = await inSlices(fingerprintBundle)(withoutLearnedLengths(bundle, shared));
  if (!areSameFingerprints(shared, present)) return 'ahead';
  return memory.unanswered.length > 0 ? 'unconfirmed' : 'synced';
}

/** Rejects when a read fails. */
export async function readSyncState(): Promise<SyncState> {
  const phone = await readPhone();
  return { status: await statusOfPhone(phone), lastSyncAt: phone.lastSyncAt };
}

/** Stricter than the state: an unlock or a read notification counts too. Rejects when a read fails. */
export async function hasAnythingToUpload(): Promise<boolean> {
  const phone = await readPhone();
  if (phone.lastHash !== (await computeBundleContentHash(phone.bundle))) return true;
  return (await statusOfPhone(phone)) !== 'synced';
}

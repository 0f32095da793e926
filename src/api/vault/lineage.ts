// Which earlier state a vault and this phone have in common. Each upload has a random id and names those it builds
// on; a counter would be fooled by a server that was put back to an older state and then built on.

import { isRecord } from '@/base/guards';
import { usableCycleRecords } from '@/storage/cycleRecords';
import type { Fingerprints, SyncMemory } from '@/storage/syncMemory';
import { changesBetween } from './fingerprints';
import { type Fields, listOf } from './sections';

const LINEAGE_LENGTH = 200;

/** The uploads that the phone's next one builds on, newest first. */
export const lineageOf = ({ shared }: SyncMemory): string[] => shared?.uploadIds.slice(0, LINEAGE_LENGTH) ?? [];

function uploadIdsOf({ sentBy, lineage }: Fields): string[] {
  if (typeof sentBy !== 'string') return [];
  return [sentBy, ...listOf(lineage).filter((id) => typeof id === 'string')];
}

/** The fingerprints of the shared vault, with the changes of so many unanswered uploads. */
function fingerprintsAfter({ shared, unanswered }: SyncMemory, uploadCount: number): Fingerprints {
  const fingerprints = { ...shared?.fingerprints };
  for (const { changes } of unanswered.slice(0, uploadCount)) {
    for (const [name, fingerprint] of Object.entries(changes)) {
      if (fingerprint === null) delete fingerprints[name];
      else fingerprints[name] = fingerprint;
    }
  }
  return fingerprints;
}

export function withUpload(memory: SyncMemory, id: string, fingerprints: Fingerprints): SyncMemory {
  const changes = changesBetween(fingerprintsAfter(memory, memory.unanswered.length), fingerprints);
  return { ...memory, unanswered: [...memory.unanswered, { id, changes }] };
}

/** The fingerprints of the latest state that both the vault and the phone build on, if there is one. */
export function commonAncestor(memory: SyncMemory, vault: Fields): Fingerprints | undefined {
  for (const id of uploadIdsOf(vault)) {
    const index = memory.unanswered.findIndex((upload) => upload.id === id);
    if (index >= 0) return fingerprintsAfter(memory, index + 1);
    if (id === memory.shared?.uploadIds[0]) return memory.shared.fingerprints;
  }
  return undefined;
}

/** Of these uploads, newest first, those that this vault doesn't build on, though it does on an earlier one. */
export function uploadsLostBy(vault: Fields, met: string[]): string[] {
  const theirs = uploadIdsOf(vault);
  const fork = met.findIndex((id) => theirs.includes(id));
  return fork < 0 ? [] : met.slice(0, fork);
}

/** Whether a vault has been through so many uploads that it may no longer name any that the phone knows. */
export const isLineageFull = (vault: Fields): boolean => listOf(vault.lineage).length >= LINEAGE_LENGTH;

/** Only a list that is all there can tell what was deleted. */
export const arePeriodsWhole = (bundle: Fields): boolean =>
  Array.isArray(bundle.periodLogs) &&
  usableCycleRecords({ periodLogs: bundle.periodLogs }).periodLogs?.length === bundle.periodLogs.length;

export const areNotesWhole = ({ notes }: Fields): boolean => Array.isArray(notes) && notes.every(isRecord);

function isWhole(vault: Fields): boolean {
  const records = [vault.profile ?? {}, vault.dailyLogs, vault.security, vault.appLock];
  return arePeriodsWhole(vault) && areNotesWhole(vault) && records.every(isRecord);
}

/** What the phone remembers once it has taken this vault in. */
export function withVault(memory: SyncMemory, vault: Fields, fingerprints: Fingerprints): SyncMemory {
  const uploadIds = uploadIdsOf(vault);
  // Nobody has replaced the vault, so an upload that is still on its way may yet do so.
  if (uploadIds[0] && uploadIds[0] === memory.shared?.uploadIds[0]) return memory;
  // An upload that builds on a broken vault must not tell the phones from before it that its gaps are deletions.
  return { shared: { uploadIds: isWhole(vault) ? uploadIds : uploadIds.slice(0, 1), fingerprints }, unanswered: [] };
}

// Who has changed what, for a phone and a vault whose common ancestor is not known.

import { type Baseline, RECORD_SECTIONS, withoutSections } from '@/storage/baseline';
import type { Fingerprints, SyncMemory } from '@/storage/syncMemory';
import { changesBetween, ENTRY } from './fingerprints';
import { hasOutrun, uploadsLostBy } from './lineage';
import { type Judge, judgeBetween, type Side } from './mergeThreeWays';

const BLANKS = [undefined, '""', 'null'];

/** The baseline once the phone has sent or received the vault of this upload. */
export function baselineAfter(earlier: Baseline | null, uploadId: unknown, vault: Fingerprints): Baseline {
  const settings = withoutSections(vault, RECORD_SECTIONS);
  const since = { ...earlier?.since };
  for (const entry of Object.keys(changesBetween(earlier?.settings ?? {}, settings))) since[entry] = String(uploadId);
  return { settings, since, outdated: {} };
}

/** What the phone holds of the entries that go the vault's way. A record that it lacks can't win anyway. */
export function outdatedEntries(ours: Fingerprints, vault: Fingerprints, judge: Judge): Baseline['outdated'] {
  const settings = withoutSections(vault, RECORD_SECTIONS);
  const differing = Object.keys({ ...settings, ...ours }).filter((entry) => ours[entry] !== vault[entry]);
  return Object.fromEntries(
    differing.filter((entry) => judge(entry) === 'remote').map((entry) => [entry, ours[entry] ?? null]),
  );
}

export function judgeByBaseline(
  { settings, since, outdated }: Baseline,
  memory: SyncMemory,
  ours: Fingerprints,
  vault: Side,
): Judge {
  const lostUploads = uploadsLostBy(vault.bundle, memory);
  const before = { ...(hasOutrun(vault.bundle, memory) && memory.shared?.fingerprints), ...settings };
  const judge = judgeBetween(before, ours, vault.fingerprints);
  return (entry) => {
    if (outdated[entry] === (ours[entry] ?? null)) return 'remote';
    // The server has been put back to before this change.
    return lostUploads.includes(since[entry] ?? '') ? 'both' : judge(entry);
  };
}

/** The profile of a phone that has never synced holds the first run's answers, which only fill the vault's gaps. */
export function judgeForNewcomer(ours: Fingerprints, vault: Fingerprints): Judge {
  const judge = judgeBetween({}, ours, vault);
  return (entry) => {
    if (!ENTRY.isProfile(entry)) return judge(entry);
    return BLANKS.includes(vault[entry]) ? 'both' : 'remote';
  };
}

// Who has changed what, for a phone and a vault whose common ancestor is not known.

import { toDateKey, todayKey } from '@/base/dates';
import { type Baseline, RECORD_SECTIONS, withoutSections } from '@/storage/baseline';
import { isSlip, pregnanciesOf } from '@/storage/pregnancy';
import { isInPregnancyMode } from '@/storage/profile';
import type { Fingerprints, SyncMemory } from '@/storage/syncMemory';
import { changesBetween, ENTRY, fingerprintOf } from './fingerprints';
import { isLineageFull, uploadsLostBy } from './lineage';
import { type Fields, fieldsOf } from './sections';
import { type Judge, judgeBetween } from './settle';

export type Vault = { bundle: Fields; fingerprints: Fingerprints };

const BLANKS = [undefined, '""', 'null'];
const HINDI = fingerprintOf('hi');

/** The baseline once the phone has sent or received the vault of this upload. */
export function baselineAfter(earlier: Baseline | null, uploadId: unknown, vault: Fingerprints): Baseline {
  const settings = withoutSections(vault, RECORD_SECTIONS);
  const since = { ...earlier?.since };
  for (const entry of Object.keys(changesBetween(earlier?.settings ?? {}, settings))) {
    delete since[entry]; // the latest stand last
    since[entry] = String(uploadId);
  }
  return { settings, since, outdated: {} };
}

/** What the phone holds of the entries that go the vault's way. A record that it lacks can't win anyway. */
export function outdatedEntries(ours: Fingerprints, vault: Fingerprints, judge: Judge): Baseline['outdated'] {
  const entries = Object.keys({ ...withoutSections(vault, RECORD_SECTIONS), ...ours });
  const isOutdated = (entry: string) =>
    !ENTRY.isFields(entry) && ours[entry] !== vault[entry] && judge(entry) === 'remote';
  return Object.fromEntries(entries.filter(isOutdated).map((entry) => [entry, ours[entry] ?? null]));
}

function judgeByBaseline(
  { settings, since, outdated }: Baseline,
  { shared }: SyncMemory,
  ours: Fingerprints,
  vault: Vault,
): Judge {
  const lostUploads = uploadsLostBy(vault.bundle, [...(shared?.uploadIds ?? []), ...Object.values(since).reverse()]);
  const hasOutrunPhone = isLineageFull(vault.bundle) && lostUploads.length === 0;
  const judge = judgeBetween({ ...(hasOutrunPhone && shared?.fingerprints), ...settings }, ours, vault.fingerprints);
  return (entry) => {
    if (outdated[entry] === (ours[entry] ?? null)) return 'remote';
    // The server has been put back to before this change.
    return lostUploads.includes(since[entry] ?? '') ? 'both' : judge(entry);
  };
}

/** Entries in which the phone is right if a pregnancy has begun or ended on it since the backup. */
const OF_HER_LIFE = [ENTRY.profile('appMode'), ENTRY.profile('birthDate')];

/** One that has just begun may be a slip of the first run. */
function hasLivedOn({ profile }: Fields, backedUpAt: unknown): boolean {
  const backedUpOn = toDateKey(new Date(String(backedUpAt)));
  const changes = pregnanciesOf(fieldsOf(profile)).map(({ from, until }) => until ?? from);
  return changes.some((day) => day > backedUpOn && !isSlip(day, todayKey()));
}

export function judgeWithoutAncestor(
  baseline: Baseline | null,
  memory: SyncMemory,
  { bundle: local, fingerprints: ours }: Vault,
  vault: Vault,
): Judge {
  const judge = baseline ? judgeByBaseline(baseline, memory, ours, vault) : judgeBetween({}, ours, vault.fingerprints);
  // The profile of a first run that was never finished displaces nothing.
  const isFinished = fieldsOf(vault.bundle.profile).onboarded;
  const ownEntries = hasLivedOn(local, vault.bundle.bundledAt) ? OF_HER_LIFE : [];
  return (entry) => {
    if (!ENTRY.isProfile(entry) || (baseline && isFinished)) return judge(entry);
    // On a phone that has never synced, it holds the first run's answers, which only fill the vault's gaps. Hindi was
    // chosen there, since the app begins in English, and whoever reads it may not read the vault's language.
    const isChosen = entry === ENTRY.profile('language') && ours[entry] === HINDI;
    // Whoever brings a pregnancy to her account has just been asked whether a partner may see it.
    const isAnswered = entry === ENTRY.profile('isPregnancyPrivate') && isInPregnancyMode(local.profile);
    if (isChosen || isAnswered || ownEntries.includes(entry)) return 'both';
    return isFinished && !BLANKS.includes(vault.fingerprints[entry]) ? 'remote' : 'both';
  };
}

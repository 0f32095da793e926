// What the phone makes of a vault that has arrived.

import { isRecord } from '@/base/guards';
import type { Steps } from '@/platform/slices';
import type { Baseline } from '@/storage/baseline';
import type { SyncMemory } from '@/storage/syncMemory';
import type { VaultBundle } from '@/storage/types';
import { judgeByBaseline, judgeForNewcomer, outdatedEntries } from './baseline';
import { summarizeVaultDiff } from './diff';
import { ENTRY, fingerprintBundle, periodsOf } from './fingerprints';
import { withoutLearnedLengths } from './learnedLengths';
import { commonAncestor } from './lineage';
import { mergeDailyEntry, mergeVaultBundles } from './merge';
import { uniteAppLocks, uniteSecurity, withOwnGuesses } from './mergeLocks';
import { type Judge, judgeBetween, mergeProfile, mergeThreeWays, type Side } from './mergeThreeWays';
import { type Fields, fieldsOf, recordsOf } from './sections';

type Phone = { local: VaultBundle; memory: SyncMemory; baseline: Baseline | null };

/** The parts to write, and what the phone holds that they make outdated. */
type Intake = Pick<Baseline, 'outdated'> & { bundle: Fields };

/** Nothing counts as deleted. But where both sides have the same field, a record that is outdated here gives way. */
function uniteRecords(local: Fields, remote: Fields, outdated: Intake['outdated']): Fields {
  // The later of two copies wins, so an outdated one goes ahead of the vault's.
  const inOrder = (ours: Fields[], theirs: Fields[], entryOf: (record: Fields) => string) => {
    const isOutdated = (record: Fields) => entryOf(record) in outdated;
    return { ours: ours.filter((record) => !isOutdated(record)), theirs: [...ours.filter(isOutdated), ...theirs] };
  };
  const periods = inOrder(periodsOf(local), periodsOf(remote), ENTRY.period);
  const notes = inOrder(recordsOf(local.notes), recordsOf(remote.notes), ENTRY.note);
  const dailyLogs = { ...fieldsOf(local.dailyLogs) };
  for (const [date, day] of Object.entries(fieldsOf(remote.dailyLogs))) {
    if (ENTRY.day(date) in outdated) dailyLogs[date] = mergeDailyEntry(day, dailyLogs[date]);
  }
  return mergeVaultBundles(
    { ...local, periodLogs: periods.ours, notes: notes.ours, dailyLogs },
    { ...remote, periodLogs: periods.theirs, notes: notes.theirs },
  );
}

function uniteSettings(local: Fields, remote: Fields, judge: Judge): Fields {
  const preferredFirst = (entry: string, section: string): [unknown, unknown] =>
    judge(entry) === 'remote' ? [remote[section], local[section]] : [local[section], remote[section]];
  return {
    profile: mergeProfile(local.profile, remote.profile, judge),
    security: uniteSecurity(...preferredFirst(ENTRY.security, 'security')),
    appLock: withOwnGuesses(uniteAppLocks(...preferredFirst(ENTRY.lock, 'appLock')), local.appLock),
    widgetSettings: preferredFirst(ENTRY.widgets, 'widgetSettings').find(isRecord),
  };
}

/** The profile of a first run that was never finished displaces nothing. */
function guardingProfile(judge: Judge, remote: Fields): Judge {
  return fieldsOf(remote.profile).onboarded ? judge : (entry) => (ENTRY.isProfile(entry) ? 'both' : judge(entry));
}

function* uniteWithPhone({ local, memory, baseline }: Phone, vault: Side, isBeforeUpload?: boolean): Steps<Intake> {
  const { bundle: remote, fingerprints: theirs } = vault;
  const bundle = baseline ? withoutLearnedLengths(local, baseline.settings) : local;
  const ours = yield* fingerprintBundle(bundle);
  const judge = guardingProfile(
    baseline ? judgeByBaseline(baseline, memory, ours, vault) : judgeForNewcomer(ours, theirs),
    remote,
  );
  const outdated = outdatedEntries(ours, theirs, judge);
  yield;
  const hasOwnRecords = isBeforeUpload || summarizeVaultDiff(bundle, remote).hasLocalUnsyncedData;
  yield;
  const records = hasOwnRecords ? uniteRecords(bundle, remote, outdated) : remote;
  return { bundle: { ...records, ...uniteSettings(bundle, remote, judge) }, outdated };
}

export function* mergeWithPhone(phone: Phone, vault: Side, isBeforeUpload?: boolean): Steps<Intake> {
  const ancestor = commonAncestor(phone.memory, vault.bundle);
  if (!ancestor) return yield* uniteWithPhone(phone, vault, isBeforeUpload);
  const bundle = withoutLearnedLengths(phone.local, ancestor);
  const fingerprints = yield* fingerprintBundle(bundle);
  const judge = judgeBetween(ancestor, fingerprints, vault.fingerprints);
  const outdated = outdatedEntries(fingerprints, vault.fingerprints, judge);
  yield;
  return { bundle: mergeThreeWays(ancestor, { bundle, fingerprints }, vault), outdated };
}

export function* replaceOnPhone(local: VaultBundle, { bundle: remote, fingerprints }: Side): Steps<Intake> {
  const settings = yield* fingerprintBundle({ ...local, dailyLogs: {}, notes: [] });
  return {
    bundle: { ...remote, appLock: withOwnGuesses(remote.appLock, local.appLock) },
    outdated: outdatedEntries(settings, fingerprints, () => 'remote'),
  };
}

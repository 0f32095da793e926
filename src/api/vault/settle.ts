// How a sync unites the phone's records with a vault that another phone may have changed.
//
// The phone remembers the vault that it last shared, by a fingerprint of each record (`storage/syncMemory.ts`), and each
// vault names the uploads that it builds on (`lineage.ts`). So both sides can be held against what they had in common. A
// record goes the way of the side that has changed or deleted it; if both have, each of its fields does. Only what both
// have changed is left to the rules of the union (`merge.ts`). Where nothing in common is known, nothing counts as
// deleted (`baseline.ts`).
//
// So fingerprints are taken of a bundle as it was sent or received, never of the store afterwards: a record that she has
// added meanwhile would count as shared and then, missing from the vault, as deleted.

import { isRecord } from '@/base/guards';
import { textOf } from '@/base/text';
import { isInPregnancyMode } from '@/storage/profile';
import type { Fingerprints } from '@/storage/syncMemory';
import {
  daysByKey,
  ENTRY,
  fingerprintFields,
  MODE_FIELDS,
  notesByKey,
  periodsByKey,
  type Records,
} from './fingerprints';
import { areNotesWhole, arePeriodsWhole } from './lineage';
import type { Fields } from './sections';

type Winner = 'local' | 'remote' | 'both';
export type Judge = (name: string) => Winner;

/** The preferred one takes the phone's place in the union, where it wins ties. */
type Copies<T> = [preferred: T, other: T];

/** The app removes neither of these, so a copy without them has lost them. */
const LASTING_SECRETS = ['passwordHash', 'securityAnswerHash'];

export function judgeBetween(ancestor: Fingerprints, ours: Fingerprints, theirs: Fingerprints): Judge {
  return (name) => {
    const [before, here, there] = [ancestor[name], ours[name], theirs[name]];
    if (here === before || here === there) return 'remote';
    return there === before ? 'local' : 'both';
  };
}

/** Gives each copy the fields that only the other side has changed. */
function exchange(ours: Fields, theirs: Fields, judge: Judge): Copies<Fields> {
  const names = Object.keys({ ...theirs, ...ours });
  const take = (own: Fields, other: Fields, otherSide: Winner) =>
    Object.fromEntries(names.map((name) => [name, (judge(name) === otherSide ? other : own)[name]]));
  return [take(ours, theirs, 'remote'), take(theirs, ours, 'local')];
}

function settleFields(ours: Fields, theirs: Fields, before: string): Copies<Fields> {
  const judge = judgeBetween(JSON.parse(before), fingerprintFields(ours), fingerprintFields(theirs));
  const copies = exchange(ours, theirs, judge);
  // One side may have moved a period beyond the end that the other has given it.
  const areInOrder = copies.every(({ startDate, endDate }) => !endDate || String(startDate) <= String(endDate));
  return areInOrder ? copies : [ours, theirs];
}

/** The side on which she has entered or left the pregnancy mode last, where that is what they differ in. */
function laterMode(local: Fields, remote: Fields): Winner | undefined {
  const [ours, theirs] = [textOf(local.modeChangedAt), textOf(remote.modeChangedAt)];
  if (ours === theirs || isInPregnancyMode(local) === isInPregnancyMode(remote)) return undefined;
  return ours > theirs ? 'local' : 'remote';
}

function settleProfile(local: unknown, remote: unknown, judge: Judge): Copies<unknown> {
  if (!isRecord(local) || !isRecord(remote)) return [local, remote];
  return exchange(local, remote, (field) => {
    // Each phone may have begun or ended one.
    if (field === 'pregnancies' || field === 'modeChangedAt') return 'both';
    const winner = judge(ENTRY.profile(field));
    // Whether a pregnancy is private she has told the side that knows of it.
    if (field !== 'isPregnancyPrivate' && !MODE_FIELDS.includes(field)) return winner;
    return laterMode(local, remote) ?? (winner === 'both' ? 'local' : winner);
  });
}

/**
 * Without an ancestor, the latest state that both build on, nobody knows for certain what has changed. Then the judge
 * only says whose copy is preferred, and nothing is dropped.
 */
export function settle(local: Fields, remote: Fields, judge: Judge, ancestor?: Fingerprints): Copies<Fields> {
  function settleRecord(
    entry: string,
    our: unknown,
    their: unknown,
    isAbsenceDeletion = false,
  ): Copies<Fields | undefined> {
    const [ours, theirs] = [our, their].map((copy) => (isRecord(copy) ? copy : undefined));
    const winner = judge(entry);
    const before = ancestor?.[ENTRY.fields(entry)];
    if (winner === 'both') return ours && theirs && before ? settleFields(ours, theirs, before) : [ours, theirs];

    const [preferred, other] = winner === 'remote' ? [theirs, ours] : [ours, theirs];
    const isOtherOutdated = preferred
      ? !LASTING_SECRETS.some((name) => other?.[name] && !preferred[name])
      : isAbsenceDeletion;
    return [preferred, ancestor && isOtherOutdated ? undefined : other];
  }

  function settleRecords(
    entryOf: (key: string) => string,
    byKey: (bundle: Fields) => Records,
    isWhole: (bundle: Fields) => boolean = () => false,
  ) {
    const [ours, theirs] = [byKey(local), byKey(remote)];
    const areBothWhole = isWhole(local) && isWhole(remote);
    const copies: Copies<Records> = [{}, {}];
    for (const key of Object.keys({ ...theirs, ...ours })) {
      const settled = settleRecord(entryOf(key), ours[key], theirs[key], areBothWhole);
      for (const side of [0, 1] as const) if (settled[side]) copies[side][key] = settled[side];
    }
    return copies;
  }

  const sections: Record<string, unknown[]> = {
    profile: settleProfile(local.profile, remote.profile, judge),
    periodLogs: settleRecords(ENTRY.period, periodsByKey, arePeriodsWhole).map(Object.values),
    // The app never removes a day, so a missing one is no deletion.
    dailyLogs: settleRecords(ENTRY.day, daysByKey),
    notes: settleRecords(ENTRY.note, notesByKey, areNotesWhole).map(Object.values),
    security: settleRecord(ENTRY.security, local.security, remote.security),
    appLock: settleRecord(ENTRY.lock, local.appLock, remote.appLock),
    widgetSettings: settleRecord(ENTRY.widgets, local.widgetSettings, remote.widgetSettings),
  };
  const sideOf = (bundle: Fields, side: 0 | 1): Fields => ({
    ...bundle,
    ...Object.fromEntries(Object.entries(sections).map(([name, copies]) => [name, copies[side]])),
  });
  return [sideOf(local, 0), sideOf(remote, 1)];
}

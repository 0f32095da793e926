// An entry that one side has changed or deleted since their common ancestor, and the other has left alone, goes the
// way of the first. Where both have touched it, the rules of the union decide, and nothing is deleted.

import { isRecord } from '@/base/guards';
import type { Fingerprints } from '@/storage/syncMemory';
import { withBothChanges } from './bothChanges';
import { ENTRY, MODE_FIELDS, periodsOf, periodsWithOwnId } from './fingerprints';
import { areNotesWhole, arePeriodsWhole } from './lineage';
import { mergeDailyEntry, mergeNotes, mergePeriodLogs, mergeProfiles } from './merge';
import { uniteLocks, withOwnGuesses } from './mergeLocks';
import { type Fields, fieldsOf, recordsOf } from './sections';

export type Side = { bundle: Fields; fingerprints: Fingerprints };

type Winner = 'local' | 'remote' | 'both';
export type Judge = (entry: string) => Winner;

const periodsByEntry = (periods: Fields[]) =>
  new Map(periodsWithOwnId(periods).map((period) => [ENTRY.period(period), period]));

/** One side's periods, each with the changes that the other side has made to other fields of it. */
function withOtherChanges(own: Fields[], other: Fields[], judge: Judge, ancestor: Fingerprints): Fields[] {
  const otherCopies = periodsByEntry(other);
  const merged = new Map<Fields, Fields>();
  for (const period of periodsWithOwnId(own)) {
    const entry = ENTRY.period(period);
    const copy = otherCopies.get(entry);
    if (!copy || judge(entry) !== 'both') continue;
    const changed = withBothChanges(period, copy, ancestor[entry]);
    const isInOrder = !changed?.endDate || String(changed.endDate) >= String(changed.startDate);
    if (changed && isInOrder) merged.set(period, changed);
  }
  return own.map((period) => merged.get(period) ?? period);
}

function mergePeriods(local: Fields, remote: Fields, judge: Judge, ancestor: Fingerprints): Fields[] {
  const [here, there] = [periodsOf(local), periodsOf(remote)];
  const ours = withOtherChanges(here, there, judge, ancestor);
  const theirs = withOtherChanges(there, here, judge, ancestor);
  const followed = new Set([...periodsWithOwnId(ours), ...periodsWithOwnId(theirs)]);
  const doubtful = new Set([...ours, ...theirs].filter((period) => !followed.has(period)).map(ENTRY.period));
  const areWhole = arePeriodsWhole(local) && arePeriodsWhole(remote);
  const winnerOf = (entry: string) => (areWhole && !doubtful.has(entry) ? judge(entry) : 'both');
  return mergePeriodLogs(
    ours.filter((period) => winnerOf(ENTRY.period(period)) !== 'remote'),
    theirs.filter((period) => winnerOf(ENTRY.period(period)) !== 'local'),
  ).sort((a, b) => (String(a.startDate) < String(b.startDate) ? -1 : 1));
}

function mergeDiary(local: Fields, remote: Fields, judge: Judge): Fields[] {
  const areWhole = areNotesWhole(local) && areNotesWhole(remote);
  const winnerOf = (note: Fields) => (areWhole ? judge(ENTRY.note(note)) : 'both');
  const theirs = recordsOf(remote.notes);
  const notes = mergeNotes(
    recordsOf(local.notes).filter((note) => winnerOf(note) !== 'remote'),
    theirs.filter((note) => winnerOf(note) !== 'local'),
  );
  // The vault's order, below the notes that are new to it: the diary lists the newest first.
  const places = new Map(theirs.map((note, place) => [ENTRY.note(note), place]));
  const placeOf = (note: Fields) => places.get(ENTRY.note(note)) ?? -1;
  return notes
    .map((note, index) => ({ note, index, place: placeOf(note) }))
    .sort((a, b) => a.place - b.place || a.index - b.index)
    .map(({ note }) => note);
}

/**
 * One side's days, without the first day's copy of a flow or note that only the other side has rewritten in the period.
 * A glass of water on that day would otherwise bring the old one back.
 */
function daysWithoutOldCopies(own: Fields, other: Fields, otherSide: Winner, judge: Judge): Fields {
  const days = { ...fieldsOf(own.dailyLogs) };
  const otherCopies = periodsByEntry(periodsOf(other));
  for (const period of periodsWithOwnId(periodsOf(own))) {
    const date = String(period.startDate);
    const [day, newer] = [days[date], otherCopies.get(ENTRY.period(period))];
    if (!isRecord(day) || newer?.startDate !== date || judge(ENTRY.period(period)) !== otherSide) continue;
    const old = ['flow', 'notes'].filter((name) => day[name] === period[name] && newer[name] !== period[name]);
    days[date] = Object.fromEntries(Object.entries(day).filter(([name]) => !old.includes(name)));
  }
  return days;
}

/** The app never removes a day, so a missing one is no deletion. */
function mergeDays(local: Fields, remote: Fields, judge: Judge, ancestor: Fingerprints): Fields {
  const days = { ...remote };
  for (const [date, day] of Object.entries(local)) {
    if (!isRecord(day)) continue;
    const entry = ENTRY.day(date);
    const winner = isRecord(remote[date]) ? judge(entry) : 'local';
    if (winner === 'local') days[date] = day;
    if (winner === 'both') {
      days[date] = withBothChanges(day, fieldsOf(remote[date]), ancestor[entry]) ?? mergeDailyEntry(day, remote[date]);
    }
  }
  return days;
}

export function mergeProfile(local: unknown, remote: unknown, judge: Judge): unknown {
  if (!isRecord(local) || !isRecord(remote)) return [local, remote].find(isRecord);
  const united = mergeProfiles(local, remote);
  const fields = Object.keys({ ...remote, ...local }).map((field) => {
    const sides = { local, remote, both: MODE_FIELDS.includes(field) ? local : united };
    const winner = field === 'pregnancies' ? 'both' : judge(ENTRY.profile(field));
    return [field, sides[winner][field]];
  });
  return Object.fromEntries(fields);
}

function mergeLocks(local: Fields, remote: Fields, judge: Judge) {
  const united = uniteLocks(local, remote);
  const sides = { local, remote, both: united };
  const { security } = sides[judge(ENTRY.security)];
  const hasLostPassword = fieldsOf(united.security).passwordHash && !fieldsOf(security).passwordHash;
  const isEmpty = Object.keys(fieldsOf(security)).length === 0;
  const lock = sides[judge(ENTRY.lock)].appLock;
  return {
    // The app removes neither password nor question.
    security: hasLostPassword || isEmpty ? united.security : security,
    appLock: withOwnGuesses(isRecord(lock) ? lock : united.appLock, local.appLock),
  };
}

export function judgeBetween(ancestor: Fingerprints, ours: Fingerprints, theirs: Fingerprints): Judge {
  return (entry) => {
    const [before, here, there] = [ancestor[entry], ours[entry], theirs[entry]];
    if (here === before || here === there) return 'remote';
    return there === before ? 'local' : 'both';
  };
}

/** The parts to write to the phone. Its log of the lock stays, and the store itself unites the read marks. */
export function mergeThreeWays(ancestor: Fingerprints, ours: Side, theirs: Side): Fields {
  const judge = judgeBetween(ancestor, ours.fingerprints, theirs.fingerprints);
  const [local, remote] = [ours.bundle, theirs.bundle];
  return {
    profile: mergeProfile(local.profile, remote.profile, judge),
    periodLogs: mergePeriods(local, remote, judge, ancestor),
    dailyLogs: mergeDays(
      daysWithoutOldCopies(local, remote, 'remote', judge),
      daysWithoutOldCopies(remote, local, 'local', judge),
      judge,
      ancestor,
    ),
    notes: mergeDiary(local, remote, judge),
    ...mergeLocks(local, remote, judge),
    widgetSettings: (judge(ENTRY.widgets) === 'remote' ? remote : local).widgetSettings,
    readNotifications: remote.readNotifications,
  };
}

// An entry that one side has changed or deleted since their common ancestor, and the other has left alone, goes the
// way of the first. Where both have touched it, the rules of the union decide, and nothing is deleted.

import { isRecord } from '@/base/guards';
import type { Fingerprints } from '@/storage/syncMemory';
import { ENTRY, MODE_FIELDS, periodsOf, periodsWithOwnId } from './fingerprints';
import { areNotesWhole, arePeriodsWhole } from './lineage';
import { firstLocks, mergeDailyEntry, mergeNotes, mergePeriodLogs, mergeProfiles } from './merge';
import { type Fields, fieldsOf, recordsOf } from './sections';

export type Side = { bundle: Fields; fingerprints: Fingerprints };

type Winner = 'local' | 'remote' | 'both';
type Judge = (entry: string) => Winner;

function mergePeriods(local: Fields, remote: Fields, judge: Judge): Fields[] {
  const [ours, theirs] = [periodsOf(local), periodsOf(remote)];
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

/** The app never removes a day, so a missing one is no deletion. */
function mergeDays(local: Fields, remote: Fields, judge: Judge): Fields {
  const days = { ...remote };
  for (const [date, day] of Object.entries(local)) {
    if (!isRecord(day)) continue;
    const winner = isRecord(remote[date]) ? judge(ENTRY.day(date)) : 'local';
    if (winner !== 'remote') days[date] = winner === 'local' ? day : mergeDailyEntry(day, remote[date]);
  }
  return days;
}

function mergeProfile(local: unknown, remote: unknown, judge: Judge): unknown {
  if (!isRecord(local) || !isRecord(remote)) return [local, remote].find(isRecord);
  const united = mergeProfiles(local, remote);
  const fields = Object.keys({ ...remote, ...local }).map((field) => {
    const sides = { local, remote, both: MODE_FIELDS.includes(field) ? local : united };
    return [field, sides[judge(ENTRY.profile(field))][field]];
  });
  return Object.fromEntries(fields);
}

function mergeLocks(local: Fields, remote: Fields, judge: Judge) {
  const united = firstLocks(local, remote);
  const sides = { local, remote, both: united };
  const { security } = sides[judge(ENTRY.security)];
  const hasLostPassword = fieldsOf(united.security).passwordHash && !fieldsOf(security).passwordHash;
  const isEmpty = Object.keys(fieldsOf(security)).length === 0;
  const lock = sides[judge(ENTRY.lock)].appLock;
  // Wrong guesses are counted against the phone on which they were made.
  const { failedAttempts, lockedUntil } = fieldsOf(local.appLock);
  return {
    // The app removes neither password nor question.
    security: hasLostPassword || isEmpty ? united.security : security,
    appLock: { ...fieldsOf(isRecord(lock) ? lock : united.appLock), failedAttempts, lockedUntil },
  };
}

/** The parts to write to the phone. Its log of the lock stays, and the store itself unites the read marks. */
export function mergeThreeWays(ancestor: Fingerprints, ours: Side, theirs: Side): Fields {
  function judge(entry: string): Winner {
    const [before, here, there] = [ancestor[entry], ours.fingerprints[entry], theirs.fingerprints[entry]];
    if (here === before || here === there) return 'remote';
    return there === before ? 'local' : 'both';
  }
  const [local, remote] = [ours.bundle, theirs.bundle];
  return {
    profile: mergeProfile(local.profile, remote.profile, judge),
    periodLogs: mergePeriods(local, remote, judge),
    dailyLogs: mergeDays(fieldsOf(local.dailyLogs), fieldsOf(remote.dailyLogs), judge),
    notes: mergeDiary(local, remote, judge),
    ...mergeLocks(local, remote, judge),
    widgetSettings: (judge(ENTRY.widgets) === 'remote' ? remote : local).widgetSettings,
    readNotifications: remote.readNotifications,
  };
}

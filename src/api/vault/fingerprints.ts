import { isRecord } from '@/base/guards';
import type { Steps } from '@/platform/slices';
import { withoutMarks } from '@/storage/pregnancy';
import { resolveAppMode } from '@/storage/profile';
import { DEFAULT_APP_LOCK } from '@/storage/security';
import type { Fingerprints } from '@/storage/syncMemory';
import { DEFAULT_WIDGET_SETTINGS } from '@/storage/widgetPreferences';
import { type Fields, fieldsOf, hasId, noteKey, periodKey, recordsOf } from './sections';

const HASH_LENGTH = 16;
const ENTRIES_PER_STEP = 50;

/** They make sense only together, so they count as one field. */
export const MODE_FIELDS = ['appMode', 'isPregnancyMode', 'pregnancyDueDate'];

export const ENTRY = {
  profile: (field: string) => `profile:${MODE_FIELDS.includes(field) ? 'appMode' : field}`,
  isProfile: (entry: string) => entry.startsWith('profile:'),
  period: ({ id }: Fields) => `period:${id}`,
  day: (date: string) => `day:${date}`,
  note: (note: Fields) => `note:${noteKey(note)}`,
  security: 'security:',
  lock: 'lock:',
  widgets: 'widgets:',
};

function sortedJson(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(sortedJson).join(',')}]`;
  if (!isRecord(value)) return JSON.stringify(value) ?? 'null';
  const names = Object.keys(value).filter((name) => value[name] !== undefined);
  const fields = names.sort().map((name) => `${JSON.stringify(name)}:${sortedJson(value[name])}`);
  return `{${fields.join(',')}}`;
}

const hexOf = (lane: number) => (lane >>> 0).toString(16).padStart(HASH_LENGTH / 2, '0');

/** 64 bits in two lanes. Nobody chooses these texts to collide, and SHA-256 of each day would take seconds. */
function hashOf(text: string): string {
  let high = 0x6a09e667;
  let low = 0x3c6ef372;
  for (let index = 0; index < text.length; index++) {
    const code = text.charCodeAt(index);
    high = Math.imul(high ^ code, 0x85ebca6b);
    high ^= high >>> 15;
    low = Math.imul(low ^ code, 0xc2b2ae35) + high;
    low ^= low >>> 13;
  }
  return hexOf(high) + hexOf(low);
}

/** Equal for equal values, whatever the order of their fields. JSON shorter than a hash stands for itself. */
export function fingerprintOf(value: unknown): string {
  const text = sortedJson(value);
  return text.length < HASH_LENGTH ? text : hashOf(text);
}

function withOwnKey(periods: Fields[], keyOf: (period: Fields) => string): Set<Fields> {
  const uses = new Map<string, number>();
  for (const period of periods) uses.set(keyOf(period), (uses.get(keyOf(period)) ?? 0) + 1);
  return new Set(periods.filter((period) => uses.get(keyOf(period)) === 1));
}

/**
 * The periods that can be followed by their id: they have one, and no other period of the list has it. Nor their
 * start, since a merge makes one of two such periods, and the id that it drops would read as deleted.
 */
export function periodsWithOwnId(periods: Fields[]): Fields[] {
  const withOwnStart = withOwnKey(periods, periodKey);
  return [...withOwnKey(periods, ({ id }) => String(id))].filter((period) => hasId(period) && withOwnStart.has(period));
}

export const periodsOf = (bundle: Fields) =>
  recordsOf(bundle.periodLogs)
    .filter(({ startDate }) => startDate)
    .map(withoutMarks);

type Entry = [name: string, value: unknown];

function profileEntries(profile: unknown): Entry[] {
  if (!isRecord(profile)) return [];
  const fields = Object.keys(profile).filter((field) => !MODE_FIELDS.includes(field) && profile[field] !== undefined);
  return [
    ...fields.map((field): Entry => [ENTRY.profile(field), profile[field]]),
    [ENTRY.profile('appMode'), [resolveAppMode(profile), profile.pregnancyDueDate]],
  ];
}

function periodEntries(periods: Fields[]): Entry[] {
  const followed = new Set(periodsWithOwnId(periods));
  // The others are named by their content: no merge looks them up, but a change to one still shows.
  return periods.map((period) => [
    ENTRY.period(followed.has(period) ? period : { id: `?${fingerprintOf(period)}` }),
    period,
  ]);
}

/** A phone that has never stored such a record bundles its default, which therefore is no entry. */
function unlessDefault(name: string, record: Fields, defaults: object): Entry[] {
  const value = { ...defaults, ...record };
  return sortedJson(value) === sortedJson(defaults) ? [] : [[name, value]];
}

export function* fingerprintBundle(bundle: Fields): Steps<Fingerprints> {
  const { failedAttempts, lockedUntil, ...lock } = fieldsOf(bundle.appLock);
  const entries: Entry[] = [
    ...profileEntries(bundle.profile),
    ...periodEntries(periodsOf(bundle)),
    ...Object.entries(fieldsOf(bundle.dailyLogs))
      .filter(([, day]) => isRecord(day))
      .map(([date, day]): Entry => [ENTRY.day(date), day]),
    ...recordsOf(bundle.notes).map((note): Entry => [ENTRY.note(note), note]),
    ...unlessDefault(ENTRY.security, fieldsOf(bundle.security), {}),
    ...unlessDefault(ENTRY.lock, lock, DEFAULT_APP_LOCK),
    ...unlessDefault(ENTRY.widgets, fieldsOf(bundle.widgetSettings), DEFAULT_WIDGET_SETTINGS),
  ];
  const fingerprints: Fingerprints = {};
  for (const [index, [name, value]] of entries.entries()) {
    if (index % ENTRIES_PER_STEP === 0) yield;
    fingerprints[name] = fingerprintOf(value);
  }
  return fingerprints;
}

/** The entries that differ, with their later fingerprint, or null where they have gone. */
export function changesBetween(earlier: Fingerprints, later: Fingerprints): Record<string, string | null> {
  const changes: Record<string, string | null> = {};
  for (const name of Object.keys(earlier)) if (later[name] === undefined) changes[name] = null;
  for (const name of Object.keys(later)) if (later[name] !== earlier[name]) changes[name] = later[name] ?? null;
  return changes;
}

export const areSameFingerprints = (one: Fingerprints, other: Fingerprints) =>
  Object.keys(changesBetween(one, other)).length === 0;

import { isRecord } from '@/base/guards';
import type { Steps } from '@/platform/slices';
import { resolveAppMode } from '@/storage/profile';
import { DEFAULT_APP_LOCK } from '@/storage/security';
import type { Fingerprints } from '@/storage/syncMemory';
import { DEFAULT_WIDGET_SETTINGS } from '@/storage/widgetPreferences';
import { type Fields, fieldsOf, hasId, noteKey, recordsOf } from './sections';

const HASH_LENGTH = 16;
const ENTRIES_PER_STEP = 50;

/** They make sense only together, so they count as one field. */
export const MODE_FIELDS = ['appMode', 'isPregnancyMode', 'pregnancyDueDate'];

export const ENTRY = {
  profile: (field: string) => `profile:${MODE_FIELDS.includes(field) ? 'appMode' : field}`,
  isProfile: (entry: string) => entry.startsWith('profile:'),
  period: (key: string) => `period:${key}`,
  day: (date: string) => `day:${date}`,
  note: (key: string) => `note:${key}`,
  security: 'security:',
  lock: 'lock:',
  widgets: 'widgets:',
  /** Of the record that has this entry: the fingerprint of each of its fields. */
  fields: (entry: string) => `fields:${entry}`,
  isFields: (entry: string) => entry.startsWith('fields:'),
};

/** Of older days and notes only the whole is remembered. */
const RECORDS_KNOWN_BY_FIELD = 60;

const namesIn = (record: Fields) =>
  Object.keys(record)
    .filter((name) => record[name] !== undefined)
    .sort();

function sortedJson(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(sortedJson).join(',')}]`;
  if (!isRecord(value)) return JSON.stringify(value) ?? 'null';
  const fields = namesIn(value).map((name) => `${JSON.stringify(name)}:${sortedJson(value[name])}`);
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

export const fingerprintFields = (record: Fields): Fingerprints =>
  Object.fromEntries(namesIn(record).map((name) => [name, fingerprintOf(record[name])]));

/** The records of a section, each under the key by which all sides know it. */
export type Records = Record<string, Fields>;

export const periodsOf = (bundle: Fields) => recordsOf(bundle.periodLogs).filter(({ startDate }) => startDate);

const repeated = (values: string[]) => new Set(values.filter((value, index) => values.indexOf(value) !== index));

/**
 * A period goes by its id, unless another has the same: then by its content. So too if another has its start, since a
 * merge makes one of two such periods, and the id that it drops would read as deleted.
 */
export function periodsByKey(bundle: Fields): Records {
  const periods = periodsOf(bundle);
  const ids = repeated(periods.map(({ id }) => String(id)));
  const starts = repeated(periods.map(({ startDate }) => String(startDate)));
  const hasOwnId = (period: Fields) =>
    hasId(period) && !ids.has(String(period.id)) && !starts.has(String(period.startDate));
  return Object.fromEntries(
    periods.map((period) => [hasOwnId(period) ? String(period.id) : `?${fingerprintOf(period)}`, period]),
  );
}

export const daysByKey = (bundle: Fields): Records =>
  Object.fromEntries(
    Object.entries(fieldsOf(bundle.dailyLogs)).filter((entry): entry is [string, Fields] => isRecord(entry[1])),
  );

export const notesByKey = (bundle: Fields): Records =>
  Object.fromEntries(recordsOf(bundle.notes).map((note) => [noteKey(note), note]));

type Entry = [name: string, value: unknown, record?: Fields | false];

function recordEntries(entryOf: (key: string) => string, records: Records, knownByField = Infinity): Entry[] {
  const latest = new Set(Object.keys(records).sort().slice(-knownByField));
  return Object.entries(records).map(([key, record]) => [entryOf(key), record, latest.has(key) && record]);
}

function profileEntries(profile: unknown): Entry[] {
  if (!isRecord(profile)) return [];
  const fields = namesIn(profile).filter((field) => !MODE_FIELDS.includes(field));
  return [
    ...fields.map((field): Entry => [ENTRY.profile(field), profile[field]]),
    [ENTRY.profile('appMode'), [resolveAppMode(profile), profile.pregnancyDueDate]],
  ];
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
    ...recordEntries(ENTRY.period, periodsByKey(bundle)),
    ...recordEntries(ENTRY.day, daysByKey(bundle), RECORDS_KNOWN_BY_FIELD),
    ...recordEntries(ENTRY.note, notesByKey(bundle), RECORDS_KNOWN_BY_FIELD),
    ...unlessDefault(ENTRY.security, fieldsOf(bundle.security), {}),
    ...unlessDefault(ENTRY.lock, lock, DEFAULT_APP_LOCK),
    ...unlessDefault(ENTRY.widgets, fieldsOf(bundle.widgetSettings), DEFAULT_WIDGET_SETTINGS),
  ];
  const fingerprints: Fingerprints = {};
  for (const [index, [name, value, record]] of entries.entries()) {
    if (index % ENTRIES_PER_STEP === 0) yield;
    fingerprints[name] = fingerprintOf(value);
    if (record) fingerprints[ENTRY.fields(name)] = JSON.stringify(fingerprintFields(record));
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

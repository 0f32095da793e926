// The few ways in which two values become one. The remote side is always walked first, so the local wins ties.

import { isRecord } from '@/base/guards';
import { type Fields, fieldsOf, listOf, numberOf } from './sections';

export const unite = (local: unknown, remote: unknown) => [...new Set([...listOf(remote), ...listOf(local)])];

/** A local field without a value hides no remote one. */
export function overlay(local: unknown, remote: unknown): Fields {
  const merged = { ...fieldsOf(remote) };
  for (const [name, value] of Object.entries(fieldsOf(local))) if (value !== undefined) merged[name] = value;
  return merged;
}

export const larger = (local: unknown, remote: unknown) => Math.max(numberOf(local), numberOf(remote));

/** The named fields, each merged by the same rule. */
export function mergeFields<Value>(
  names: string[],
  rule: (local: unknown, remote: unknown) => Value,
  local: Fields,
  remote: Fields,
): Record<string, Value> {
  return Object.fromEntries(names.map((name) => [name, rule(local[name], remote[name])]));
}

/** One record for each key, at the place where the key was first met. */
export function mergeByKey(
  records: Fields[],
  keyOf: (record: Fields) => string,
  combine: (later: Fields, held: Fields) => Fields = (later) => later,
): Fields[] {
  const byKey = new Map<string, Fields>();
  for (const record of records) {
    const held = byKey.get(keyOf(record));
    byKey.set(keyOf(record), held ? combine(record, held) : record);
  }
  return [...byKey.values()];
}

/** Merges when both sides have a record; otherwise gives the one there is, or null. */
export function mergeIfBoth(
  local: unknown,
  remote: unknown,
  merge: (local: Fields, remote: Fields) => Fields,
): Fields | null {
  if (isRecord(local) && isRecord(remote)) return merge(local, remote);
  return [local, remote].find(isRecord) ?? null;
}

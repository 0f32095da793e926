// Which of the phone's values are the vault's and not her own changes. Unlike the sync memory it never says that a
// record was deleted, so it may outlive `forgetSync`. Every step here needs the store's queue.

import { isRecord } from '@/base/guards';
import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS } from './keys';

const KEY = STORAGE_KEYS.VAULT_BASELINE;

export type Baseline = {
  /** The fingerprints of the last vault that the phone has met, but for its periods, days and notes. */
  settings: Record<string, string>;
  /** For each of them, the upload in which the phone first met it so. */
  since: Record<string, string>;
  /** While a vault is being written: the fingerprints that it has yet to replace; null for an entry that it adds. */
  outdated: Record<string, string | null>;
};

export const RECORD_SECTIONS = ['period', 'day', 'note', 'fields'];

export const EMPTY_BASELINE: Baseline = { settings: {}, since: {}, outdated: {} };

/** Null on a phone whose profile has never been synced. Rejects when the read fails. */
export async function readBaseline(): Promise<Baseline | null> {
  const text = await keyValueStore.getItem(KEY);
  try {
    const value: unknown = JSON.parse(text ?? '');
    const isSound = isRecord(value) && [value.settings, value.since, value.outdated].every(isRecord);
    return isSound ? (value as Baseline) : null;
  } catch {
    return null;
  }
}

export const writeBaseline = (baseline: Baseline) => keyValueStore.setItem(KEY, JSON.stringify(baseline));

export const eraseBaseline = () => keyValueStore.removeItem(KEY);

export const withoutSections = <Value>(entries: Record<string, Value>, sections: string[]): Record<string, Value> =>
  Object.fromEntries(Object.entries(entries).filter(([name]) => !sections.includes(name.slice(0, name.indexOf(':')))));

import { isRecord } from '@/base/guards';
import { keyValueStore } from '@/platform/keyValueStore';
import { otherTabs } from '@/platform/otherTabs';
import { eraseBaseline } from './baseline';
import { STORAGE_KEYS, type StoreKey, setAsideKey } from './keys';
import { forgetSync, isFingerprinted, readSyncMemory, SYNCED_RECORDS } from './syncMemory';

/** Whether parsed JSON is of the record's kind. JSON of another kind counts as unreadable. */
export type KindCheck = (value: unknown) => boolean;

export type RecordRead<T> =
  | { status: 'value'; value: T; text: string }
  | { status: 'none' }
  | { status: 'unreadable'; text: string }
  | { status: 'failed'; error: unknown };

export class DamagedRecordError extends Error {
  override name = 'DamagedRecordError';

  constructor(key: string) {
    super(`The stored record ${key} is damaged.`);
  }
}

function kindOf(example: unknown): KindCheck | undefined {
  if (example === null || example === undefined) return undefined;
  if (Array.isArray(example)) return Array.isArray;
  return isRecord(example) ? isRecord : (value) => typeof value === typeof example;
}

function parse<T>(text: string | null, isKind?: KindCheck): RecordRead<T> {
  if (!text) return { status: 'none' };
  try {
    const value: unknown = JSON.parse(text);
    if (value === null) return { status: 'none' };
    if (isKind && !isKind(value)) return { status: 'unreadable', text };
    return { status: 'value', value: value as T, text };
  } catch {
    return { status: 'unreadable', text };
  }
}

function valueOrNull<T>(read: RecordRead<T>): T | null {
  if (read.status === 'failed') throw read.error;
  return read.status === 'value' ? read.value : null;
}

/** Reads a record and says which of the four things happened. Never rejects. */
export async function inspectRecord<T>(key: string, isKind?: KindCheck): Promise<RecordRead<T>> {
  try {
    return parse<T>(await keyValueStore.getItem(key), isKind);
  } catch (error) {
    return { status: 'failed', error };
  }
}

/** The record, or null when there is none or its text is unreadable. Rejects when the read fails. */
export async function readRecord<T>(key: string, isKind?: KindCheck): Promise<T | null> {
  return valueOrNull(await inspectRecord<T>(key, isKind));
}

/** As `readRecord`, but unreadable text rejects too, where it must not pass for an empty record. */
export async function readIntactRecord<T>(key: string, isKind?: KindCheck): Promise<T | null> {
  const read = await inspectRecord<T>(key, isKind);
  if (read.status === 'unreadable') throw new DamagedRecordError(key);
  return valueOrNull(read);
}

/** For showing a record, never for changing it: every kind of trouble gives the fallback. */
export async function readRecordOr<T>(key: string, fallback: T): Promise<T> {
  const read = await inspectRecord<T>(key, kindOf(fallback));
  return read.status === 'value' ? read.value : fallback;
}

/** A value kept as bare text; null when it is missing, empty or can't be read. */
export async function readTextOrNull(key: string): Promise<string | null> {
  return (await keyValueStore.getItem(key).catch(() => null)) || null;
}

/** Runs a change and notes whether it handed its argument back untouched. */
export function applyChange<T>(stored: T, change: (stored: T) => T) {
  // Identity alone would lose the work of a change that edits its argument in place.
  const before = JSON.stringify(stored);
  const value = change(stored);
  return { value, isUntouched: value === stored && JSON.stringify(value) === before };
}

/** The store as the holder of the queue sees it: these steps don't queue again. */
export class StoreTurn {
  /** What the last read of each key in this turn found; nothing for a key written since. */
  private readonly found = new Map<string, RecordRead<unknown> | null>();

  async inspect<T>(key: string, isKind?: KindCheck): Promise<RecordRead<T>> {
    const read = await inspectRecord<T>(key, isKind);
    if (read.status !== 'failed') this.found.set(key, read);
    return read;
  }

  /** Whether this turn has read the record and found it unreadable. */
  isDamaged(key: string): boolean {
    return this.found.get(key)?.status === 'unreadable';
  }

  /** Whether the record that this turn has read is damaged, or has vanished since a sync held it. */
  async isLost(key: string): Promise<boolean> {
    if (this.isDamaged(key)) return true;
    return this.found.get(key)?.status === 'none' && isFingerprinted(await readSyncMemory(), key);
  }

  /** As `readRecord`. */
  async read<T>(key: string, isKind?: KindCheck): Promise<T | null> {
    return valueOrNull(await this.inspect<T>(key, isKind));
  }

  /** The record or `empty`. A failed read rejects: taken for empty, it would erase the record. */
  async readOr<T>(key: string, empty: T): Promise<T> {
    return (await this.read<T>(key, kindOf(empty))) ?? empty;
  }

  /** Replaces a record. Unreadable text is first put aside, as it may still be rescued by hand. */
  async write(key: StoreKey, value: unknown): Promise<void> {
    if (!this.found.has(key)) await this.inspect(key, kindOf(value));
    const before = this.found.get(key);
    // The vault may be the only good copy, and what the new record lacks must not pass for deleted.
    if (SYNCED_RECORDS.has(key) && (before === undefined || (await this.isLost(key)))) await forgetSync();
    // A profile that replaces none comes from a first run, and its answers are no changes to the synced one.
    if (key === STORAGE_KEYS.PROFILE && before && before.status !== 'value') await eraseBaseline();
    if (before?.status === 'unreadable') await keyValueStore.setItem(setAsideKey(key), before.text);
    await keyValueStore.setItem(key, JSON.stringify(value));
    this.found.set(key, null);
  }

  /** As `changeRecord`. */
  async change<T>(key: StoreKey, empty: T, change: (stored: T) => T): Promise<T> {
    const { value, isUntouched } = applyChange(await this.readOr(key, empty), change);
    if (!isUntouched) await this.write(key, value);
    return value;
  }

  readText(key: string): Promise<string | null> {
    return keyValueStore.getItem(key);
  }

  writeText(key: StoreKey, text: string): Promise<void> {
    return keyValueStore.setItem(key, text);
  }

  remove(key: string): Promise<void> {
    return keyValueStore.removeItem(key);
  }
}

const runSerialized = otherTabs.createQueue('store');

let erasesElsewhere = 0;
// Of both, since news may come later than the turn that follows it.
for (const news of ['erase', 'erased'] as const) {
  otherTabs.listen(news, () => {
    erasesElsewhere += 1;
  });
}

/**
 * Holds the store's one queue for a task that changes several keys or has a result of its own.
 * The task must use its `turn` for every write: waiting for another queued change never ends.
 */
export function changeRecords<R>(task: (turn: StoreTurn) => Promise<R>): Promise<R> {
  const erasesBefore = erasesElsewhere;
  return runSerialized(() => {
    // Had it come earlier, it would be gone with the rest.
    if (erasesElsewhere !== erasesBefore) throw new Error('Another tab has erased the records.');
    return task(new StoreTurn());
  });
}

/**
 * Reads, changes and writes one record as a single step, so that two quick taps both count.
 * Gives the new value. Nothing is written when `change` hands its argument back or throws.
 */
export function changeRecord<T>(key: StoreKey, empty: T, change: (stored: T) => T): Promise<T> {
  return changeRecords((turn) => turn.change(key, empty, change));
}

/** Replaces a record whole, in its place in the queue. */
export function writeRecord(key: StoreKey, value: unknown): Promise<void> {
  return changeRecords((turn) => turn.write(key, value));
}

export function writeText(key: StoreKey, text: string): Promise<void> {
  return changeRecords((turn) => turn.writeText(key, text));
}

export function removeRecord(key: string): Promise<void> {
  return changeRecords((turn) => turn.remove(key));
}

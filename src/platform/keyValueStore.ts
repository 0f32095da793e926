import { openDatabaseAsync } from 'expo-sqlite';
import { Storage } from 'expo-sqlite/kv-store';
import { withoutWords } from '@/base/failures';
import { createTaskQueue } from '@/base/taskQueue';

/** Text values under text keys. A failure rejects; it is never answered as "no value". */
export type KeyValueStore = {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  getAllKeys(): Promise<string[]>;
  multiRemove(keys: readonly string[]): Promise<void>;
  /** Makes removed and replaced values unreadable in the store's file too. Slow: it is for an erase. */
  wipeRemoved(): Promise<void>;
};

/** The one that `Storage` keeps its values in. */
const DATABASE = 'ExpoSQLiteStorage';

/** SQLite only marks a deleted row's pages as free. This writes the file anew, and the journal goes with the commit. */
async function vacuum(): Promise<void> {
  const database = await openDatabaseAsync(DATABASE, { useNewConnection: true });
  await database.execAsync('VACUUM').finally(() => database.closeAsync());
}

// SQLite runs overlapping calls in any order, and refuses a write during another's transaction.
const runInOrder = createTaskQueue();
const inOrder = <T>(task: () => Promise<T>): Promise<T> => runInOrder(task).catch(withoutWords);

let isOpen = false;

/**
 * A read takes SQLite less time than its four answers take to come back from another thread, and the first screen waits
 * for twenty reads. Only the first one, which opens the file, may be slow.
 */
async function read(key: string): Promise<string | null> {
  if (isOpen) return Storage.getItemSync(key);
  const value = await Storage.getItem(key);
  isOpen = true;
  return value;
}

export const keyValueStore: KeyValueStore = {
  getItem: (key) => inOrder(() => read(key)),
  setItem: (key, value) => inOrder(() => Storage.setItem(key, value)),
  removeItem: (key) => inOrder(() => Storage.removeItem(key)),
  getAllKeys: () => inOrder(() => Storage.getAllKeys()),
  multiRemove: (keys) => inOrder(() => Storage.multiRemove([...keys])),
  wipeRemoved: () => inOrder(vacuum),
};

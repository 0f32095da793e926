import { withoutWords } from '@/base/failures';
import type { KeyValueStore } from './keyValueStore';

const DATABASE = 'miravel';
const VALUES = 'values';

let connection: Promise<IDBDatabase> | undefined;

function connect(): Promise<IDBDatabase> {
  const forget = () => {
    connection = undefined;
  };
  if (connection) return connection;
  connection = new Promise((resolve, reject) => {
    const request = indexedDB.open(DATABASE, 1);
    request.onupgradeneeded = () => request.result.createObjectStore(VALUES);
    request.onsuccess = () => {
      request.result.onclose = forget;
      resolve(request.result);
    };
    request.onerror = () => reject(request.error);
  });
  connection.catch(forget);
  return connection;
}

const transact = <T>(mode: IDBTransactionMode, work: (values: IDBObjectStore) => T): Promise<T> =>
  runTransaction(mode, work).catch(withoutWords);

/** Settles with the transaction, not with its requests: a full disk shows only at the commit. */
async function runTransaction<T>(mode: IDBTransactionMode, work: (values: IDBObjectStore) => T): Promise<T> {
  const transaction = (await connect()).transaction(VALUES, mode, { durability: 'strict' });
  const outcome = work(transaction.objectStore(VALUES));
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve(outcome);
    transaction.onabort = () => reject(transaction.error ?? new Error('The store gave up a transaction.'));
  });
}

export const keyValueStore: KeyValueStore = {
  async getItem(key) {
    const { result } = await transact('readonly', (values) => values.get(key));
    return typeof result === 'string' ? result : null;
  },

  async setItem(key, value) {
    await transact('readwrite', (values) => values.put(value, key));
  },

  async removeItem(key) {
    await transact('readwrite', (values) => values.delete(key));
  },

  async getAllKeys() {
    const { result } = await transact('readonly', (values) => values.getAllKeys());
    return result.map(String);
  },

  async multiRemove(keys) {
    await transact('readwrite', (values) => keys.map((key) => values.delete(key)));
  },

  // The browser's files are out of a page's reach.
  wipeRemoved: async () => {},
};

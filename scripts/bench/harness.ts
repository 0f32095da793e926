import { upperMedian } from '@/base/numbers';

const RUNS = 200;

export function standIn(path: string, exports: object) {
  const id = require.resolve(path);
  require.cache[id] = { ...module, id, filename: id, loaded: true, exports };
}

/**
 * The real store needs a phone, so one in memory takes its place. Call this before the modules
 * that use the store are loaded. Gives the stored texts by key.
 */
export function installMemoryStore(): Map<string, string> {
  const values = new Map<string, string>();
  const keyValueStore = {
    getItem: async (key: string) => values.get(key) ?? null,
    setItem: async (key: string, text: string) => void values.set(key, text),
  };
  standIn('../../src/platform/keyValueStore', { keyValueStore });
  // Loaded with the store, but no benchmark reaches them.
  standIn('../../src/platform/protectedStorage', {});
  standIn('../../src/platform/crypto', {});
  standIn('../../src/platform/appState', {});
  return values;
}

export async function medianMs(action: () => unknown, decimals = 2, runs = RUNS): Promise<string> {
  const times: number[] = [];
  for (let run = 0; run < runs; run++) {
    const start = performance.now();
    await action();
    times.push(performance.now() - start);
  }
  return `${upperMedian(times)?.toFixed(decimals)} ms`;
}

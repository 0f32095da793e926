import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StorageService } from './storageService';

type LoadKey = string | number | boolean | null;

export type StoreLoad<T> = {
  /** Undefined until the first load has ended; afterwards it stays while the next one runs. */
  value: T | undefined;
  /** Whether the latest load was rejected. */
  hasFailed: boolean;
  /** Loads again, for "Try again" and pull to refresh. Never rejects. */
  reload: () => Promise<void>;
};

/**
 * `useStoreReload` for screens that also show a failure or reload on demand.
 * `skipsNotice` is asked at each notice, for a screen that already shows what it has just saved.
 */
export function useStoreLoad<T>(load: () => Promise<T>, key?: LoadKey, skipsNotice?: () => boolean): StoreLoad<T> {
  const [state, setState] = useState<{ value?: T; hasFailed: boolean }>({ hasFailed: false });
  const latestLoad = useRef(load);
  const skips = useEffectEvent(() => skipsNotice?.());
  const run = useRef<(() => Promise<void>) | null>(null);

  useEffect(() => {
    latestLoad.current = load;
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key is the cue to load again
  useEffect(() => {
    let newest = 0;
    async function loadNow() {
      newest += 1;
      const mine = newest;
      try {
        const value = await latestLoad.current();
        if (mine === newest) setState({ value, hasFailed: false });
      } catch (error) {
        if (mine !== newest) return;
        console.warn('Failed to load stored data:', error);
        setState((shown) => ({ ...shown, hasFailed: true }));
      }
    }
    run.current = loadNow;
    const unsubscribe = StorageService.subscribe(() => skips() || loadNow());
    void loadNow();
    return () => {
      newest += 1;
      run.current = null;
      unsubscribe();
    };
  }, [key]);

  return { value: state.value, hasFailed: state.hasFailed, reload: async () => run.current?.() };
}

/**
 * Runs `load` now, after each change notice and when `key` changes (join several into one text).
 * Only the result of the latest run gets through. Undefined until read.
 */
export function useStoreReload<T>(load: () => Promise<T>, key?: LoadKey): T | undefined {
  return useStoreLoad(load, key).value;
}

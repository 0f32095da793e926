import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { messageOf, statusOf } from './apiError';

export type LoadFailure = { message: string; needsAccount: boolean };

type LoadState<T> = { value?: T; failure?: LoadFailure; hasEnded: boolean };

/**
 * Loads when the screen opens, when `key` changes and on demand, but not at the store's notices.
 * Only the latest load gets through, and one that fails leaves the value in place.
 */
export function useLoad<T>(load: (bypassCache: boolean) => Promise<T>, key?: string) {
  const [state, setState] = useState<LoadState<T>>({ hasEnded: false });
  const newest = useRef(0);
  const latestLoad = useRef(load);

  async function run(bypassCache: boolean): Promise<LoadFailure | undefined> {
    newest.current += 1;
    const mine = newest.current;
    setState((held) => (held.failure ? { ...held, failure: undefined } : held));
    const outcome: Partial<LoadState<T>> = await latestLoad.current(bypassCache).then(
      (value) => ({ value }),
      (error) => ({ failure: { message: messageOf(error), needsAccount: statusOf(error) === 401 } }),
    );
    if (mine !== newest.current) return undefined;
    setState((held) => ({ ...held, ...outcome, hasEnded: true }));
    return outcome.failure;
  }

  const open = useEffectEvent(() => void run(false));
  useEffect(() => {
    latestLoad.current = load;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key is the cue to load again
  useEffect(() => open(), [key]);

  return {
    value: state.value,
    failure: state.failure,
    /** True until the first load has ended, and never again. */
    isLoading: !state.hasEnded,
    /** Past the cache. Gives the failure, if there is one. */
    reload: () => run(true),
    /** Shows what the next load is going to bring. */
    anticipate: (change: (value: T) => T) =>
      setState((held) => (held.value === undefined ? held : { ...held, value: change(held.value) })),
  };
}

import { type FunctionComponent, useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { createListeners } from '@/base/listeners';
import { createSingleFlight } from '@/base/singleFlight';
import { laterCode } from '@/platform/laterCode';

/** A component whose code is fetched when it is first needed. */
export type LazyPart<Props> = {
  get: () => FunctionComponent<Props> | undefined;
  /** Tells whether the code is there. After a failure it may be called again. */
  preload: () => Promise<boolean>;
  subscribe: (onLoaded: () => void) => () => void;
};

/** Not `React.lazy`: that keeps a failure for good, and holds a loaded screen back behind its fallback. */
export function lazyPart<Props>(load: () => Promise<FunctionComponent<Props>>): LazyPart<Props> {
  return awaitedPart(() => laterCode.import(load));
}

/** The same for a component that waits for something other than its code. */
export function awaitedPart<Props>(load: () => Promise<FunctionComponent<Props>>): LazyPart<Props> {
  let loaded: FunctionComponent<Props> | undefined;
  const loading = createSingleFlight<FunctionComponent<Props>>();
  const listeners = createListeners();
  return {
    get: () => loaded,
    async preload() {
      try {
        loaded ??= await loading.run(load);
      } catch (error) {
        console.warn('Could not load a part of the app:', error);
        return false;
      }
      listeners.notify();
      return true;
    },
    subscribe: listeners.subscribe,
  };
}

/** The part's component once it is there; `retry` is set while its loading stands failed. */
export function useLazyPart<Props>(part: LazyPart<Props>, isNeeded = true) {
  const Component = useSyncExternalStore(part.subscribe, part.get);
  const [failedPart, setFailedPart] = useState<LazyPart<Props>>();
  const hasFailed = failedPart === part && !Component;

  useEffect(() => {
    if (!isNeeded) return setFailedPart(undefined);
    if (!hasFailed) part.preload().then((isLoaded) => isLoaded || setFailedPart(() => part));
  }, [part, isNeeded, hasFailed]);

  return { Component, retry: hasFailed ? () => setFailedPart(undefined) : undefined };
}

/**
 * An overlay's component, from the first time that it is opened. When its code can't be fetched, `onUnavailable`
 * has to close it, so that the next tap fetches it again.
 */
export function useLazyOverlay<Props>(part: LazyPart<Props>, isOpen: boolean, onUnavailable: () => void) {
  const { Component, retry } = useLazyPart(part, isOpen);
  const [wasOpened, setOpened] = useState(false);
  if (isOpen && !wasOpened) setOpened(true);

  const hasFailed = retry !== undefined;
  const giveUp = useEffectEvent(onUnavailable);
  useEffect(() => {
    if (hasFailed) giveUp();
  }, [hasFailed]);

  return wasOpened ? Component : undefined;
}

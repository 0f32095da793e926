import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { createListeners } from '@/base/listeners';
import { useIsInFront } from './useIsInFront';

export type Clock = {
  elapsedMs: () => number;
  /** The whole seconds. */
  seconds: () => number;
  /** Back to 0; a running clock runs on. */
  reset: () => void;
  /** Tells of each whole second, and of a reset. */
  subscribe: (listener: () => void) => () => void;
};

function createClock() {
  let bankedMs = 0;
  let runsSince: number | undefined;
  let nextTick: ReturnType<typeof setTimeout> | undefined;
  const listeners = createListeners();

  // Never backwards, should the phone's time be set back meanwhile.
  const elapsedMs = () => bankedMs + (runsSince === undefined ? 0 : Math.max(0, Date.now() - runsSince));

  function tick() {
    clearTimeout(nextTick);
    if (runsSince !== undefined) nextTick = setTimeout(tick, 1000 - (elapsedMs() % 1000));
    listeners.notify();
  }

  return {
    elapsedMs,
    seconds: () => Math.floor(elapsedMs() / 1000),
    subscribe: listeners.subscribe,
    reset() {
      bankedMs = 0;
      if (runsSince !== undefined) runsSince = Date.now();
      tick();
    },
    /** Gives the call that stops it. */
    run() {
      runsSince = Date.now();
      tick();
      return () => {
        bankedMs = elapsedMs();
        runsSince = undefined;
        tick();
      };
    },
  };
}

/**
 * Counts the time during which `isRunning` holds and she can see the screen, fractions included. It redraws nothing:
 * hand it to the small part that shows the time, which reads it with `useSeconds`.
 */
export function useClock(isRunning = true): Clock {
  const [clock] = useState(createClock);
  const runs = useIsInFront() && isRunning;
  useEffect(() => (runs ? clock.run() : undefined), [clock, runs]);
  return clock;
}

export function useSeconds(clock: Clock): number {
  return useSyncExternalStore(clock.subscribe, clock.seconds);
}

type TimerOptions = {
  /** The wait starts afresh when this changes, as it does with another delay. */
  key?: unknown;
  /** Holds the wait where it stands. */
  isHeld?: boolean;
};

/**
 * Calls `onDue` once, when she has had the screen in sight for `delayMs`. Null is no timer; it ends with the screen.
 * Inside `memo`, React keeps `onDue` at its first render's values.
 */
export function useTimer(onDue: () => void, delayMs: number | null, { key, isHeld = false }: TimerOptions = {}): void {
  const runs = useIsInFront() && !isHeld;
  const [wait] = useState(createWait);
  const call = useEffectEvent(onDue);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key is a new wait
  useEffect(() => wait.set(delayMs), [wait, delayMs, key]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new wait needs a new timeout
  useEffect(() => (runs ? wait.scheduleTimer(() => call()) : undefined), [wait, runs, delayMs, key]);
}

function createWait() {
  let remainingMs: number | null = null;
  return {
    set(delayMs: number | null) {
      remainingMs = delayMs;
    },
    /** Gives the call that holds it. */
    scheduleTimer(onDue: () => void) {
      if (remainingMs === null) return;
      const startedAt = Date.now();
      const timeout = setTimeout(() => {
        remainingMs = null;
        onDue();
      }, remainingMs);
      return function clearScheduled() {
        clearTimeout(timeout);
        if (remainingMs !== null) remainingMs -= Math.max(0, Date.now() - startedAt);
      };
    },
  };
}

import { useLayoutEffect, useRef } from 'react';

/** Calls `play` before the frame in which `value` has changed, and not at first: for a motion that answers a change. */
export function useCue<Value>(value: Value, play: (before: Value) => void): void {
  const shown = useRef(value);
  // After every render, and not with `useEffectEvent`: inside `memo`, React keeps that at its first render's values.
  useLayoutEffect(() => {
    const before = shown.current;
    shown.current = value;
    if (before !== value) play(before);
  });
}

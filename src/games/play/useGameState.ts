import { useEffect, useEffectEvent, useState } from 'react';
import { useIsInFront } from '@/ui/lifecycle/useIsInFront';

function createLatest<State>(first: State, show: (state: State) => void) {
  let current = first;
  return {
    get: () => current,
    set(next: State) {
      current = next;
      show(next);
    },
  };
}

/**
 * A game's state as it is drawn, and as it is now. Handlers go by the second, since taps and swipes come faster than
 * the screen redraws; it also stays the same object, so that a handler needn't change and redraw every piece.
 */
export function useGameState<State>(create: () => State) {
  const [shown, show] = useState(create);
  const [latest] = useState(() => createLatest(shown, show));
  return [shown, latest] as const;
}

/** Calls `pause` when the app goes to the background or the lock comes over it. */
export function usePauseWhenAway(pause: () => void): void {
  const isInFront = useIsInFront();
  const onAway = useEffectEvent(pause);
  useEffect(() => {
    if (!isInFront) onAway();
  }, [isInFront]);
}

import { useEffect, useEffectEvent, useRef } from 'react';
import { useMayMove } from './useMayMove';

/** Calls `play`, which gives the call that ends it, once for each new cue. One that nobody could see isn't made up for. */
export function useBurstCue(cue: number, play: () => (() => void) | undefined): void {
  const mayMove = useMayMove();
  const played = useRef(0);
  const start = useEffectEvent(play);

  useEffect(() => {
    const isNew = cue !== 0 && cue !== played.current;
    played.current = cue;
    return isNew && mayMove ? start() : undefined;
  }, [cue, mayMove]);
}

import { useEffect, useEffectEvent } from 'react';
import { appState } from '@/platform/appState';
import { useIsInFront } from './useIsInFront';

/** Calls `check` every `everyMs` while the screen is in sight, and at each return to the app. */
export function usePoll(check: () => unknown, everyMs: number): void {
  const isInFront = useIsInFront();
  const call = useEffectEvent(check);

  useEffect(() => appState.onForeground(() => call()), []);
  useEffect(() => {
    if (!isInFront) return;
    const timer = setInterval(() => call(), everyMs);
    return () => clearInterval(timer);
  }, [isInFront, everyMs]);
}

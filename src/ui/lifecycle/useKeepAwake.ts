import { useEffect, useRef, useState } from 'react';
import { MINUTE_MS } from '@/base/dates';
import { keepScreenAwake } from '@/platform/keepAwake';
import { useIsInFront } from './useIsInFront';

/** She may have fallen asleep over it. */
const UNTOUCHED_LIMIT_MS = 30 * MINUTE_MS;

/**
 * Keeps the screen on while `isNeeded` holds and she can see it, up to half an hour after her last touch. Spread the
 * result on the view around what she touches; it takes no touch away.
 */
export function useKeepAwake(isNeeded: boolean) {
  const isWanted = useIsInFront() && isNeeded;
  const [wakings, setWakings] = useState(0);
  const onTouch = useRef<() => void>(undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a touch after the limit takes a new hold
  useEffect(() => {
    if (!isWanted) return;
    const release = keepScreenAwake();
    let limit: ReturnType<typeof setTimeout> | undefined;

    function waitAnew() {
      clearTimeout(limit);
      limit = setTimeout(() => {
        release();
        onTouch.current = () => setWakings((count) => count + 1);
      }, UNTOUCHED_LIMIT_MS);
    }
    waitAnew();
    onTouch.current = waitAnew;

    return () => {
      onTouch.current = undefined;
      clearTimeout(limit);
      release();
    };
  }, [isWanted, wakings]);

  return {
    onStartShouldSetResponderCapture() {
      onTouch.current?.();
      return false;
    },
  };
}

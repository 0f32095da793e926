import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { DriftProps } from './Drift';

/** In a browser `Animated` works out every frame in script, and an endless loop would keep taps waiting. */
export function Drift({ from, to, durationMs, isMoving, children }: DriftProps) {
  const view = useRef<View>(null);

  useEffect(() => {
    if (!isMoving || !(view.current instanceof HTMLElement)) return;
    const loop = view.current.animate(
      { transform: [`translateX(${from}px)`, `translateX(${to}px)`] },
      { duration: durationMs, iterations: Number.POSITIVE_INFINITY },
    );
    return () => loop.cancel();
  }, [from, to, durationMs, isMoving]);

  return <View ref={view}>{children}</View>;
}

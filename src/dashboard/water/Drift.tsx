/*
 * Runs one value from 0 to 1 in a loop and maps it to a sideways offset in pixels.
 */
import { type ReactNode, useEffect } from 'react';
import { Animated, Easing } from 'react-native';
import { timeTo, useMotionValue } from '@/ui/motion/motion';

export type DriftProps = { from: number; to: number; durationMs: number; isMoving: boolean; children: ReactNode };

/** Slides its content sideways at an even pace, over and over. */
export function Drift({ from, to, durationMs, isMoving, children }: DriftProps) {
  const progress = useMotionValue(0);

  useEffect(() => {
    if (!isMoving) return;
    // Not an interaction: an endless one would hold back work that waits for interactions to end.
    const loop = Animated.loop(timeTo(progress, 1, durationMs, { easing: Easing.linear, isInteraction: false }));
    loop.start();
    return () => {
      loop.stop();
      // Back to 0, so that still content rests at `from`.
      progress.setValue(0);
    };
  }, [progress, durationMs, isMoving]);

  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  return <Animated.View style={{ transform: [{ translateX }] }}>{children}</Animated.View>;
}

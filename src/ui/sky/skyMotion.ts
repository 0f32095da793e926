import { useEffect, useState } from 'react';
import type { Animated, EasingFunction } from 'react-native';
import { timeTo, useMotionValue } from '../motion/motion';

/** A movement that is mere decoration: nothing waits for it to end. */
export function moveTo(value: Animated.Value, toValue: number, duration: number, easing: EasingFunction) {
  return timeTo(value, toValue, duration, { easing, isInteraction: false });
}

/** A value that begins at `start` and follows `animate` for as long as the component is shown. */
export function useRunningValue(
  start: number,
  animate: (value: Animated.Value) => Animated.CompositeAnimation,
): Animated.Value {
  const value = useMotionValue(start);
  const [animation] = useState(() => animate(value));

  useEffect(() => {
    animation.start();
    return () => animation.stop();
  }, [animation]);

  return value;
}

/** Maps a progress from 0 to 1 onto the way from one number to another. */
export function between(progress: Animated.Value, from: number, to: number) {
  return progress.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
}

export function dot(size: number, backgroundColor: string | undefined) {
  return { width: size, height: size, borderRadius: size / 2, backgroundColor };
}

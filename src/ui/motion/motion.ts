import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, Platform, type ViewStyle } from 'react-native';

/** A browser has no native animation driver and warns when asked for it. */
export const NATIVE_DRIVER = Platform.OS !== 'web';

/** For a view that moves at every tap: without a layer of its own, a browser paints the page anew in each frame. */
export const OWN_LAYER = (NATIVE_DRIVER ? {} : { willChange: 'transform, opacity' }) as ViewStyle;

type Timing = Omit<Animated.TimingAnimationConfig, 'toValue' | 'duration' | 'useNativeDriver'>;
type Spring = Omit<Animated.SpringAnimationConfig, 'toValue' | 'useNativeDriver'>;

export const timeTo = (value: Animated.Value, toValue: number, duration: number, config?: Timing) =>
  Animated.timing(value, { toValue, duration, useNativeDriver: NATIVE_DRIVER, ...config });

export const springTo = (value: Animated.Value, toValue: number, config: Spring) =>
  Animated.spring(value, { toValue, useNativeDriver: NATIVE_DRIVER, ...config });

export function useMotionValue(initial: number): Animated.Value {
  const [value] = useState(() => new Animated.Value(initial));
  return value;
}

type Presence = {
  enter: () => Animated.CompositeAnimation;
  exit: () => Animated.CompositeAnimation;
  /** Runs when the exit has played to its end. Opening again before that calls the exit off. */
  onGone?: () => void;
};

/** Whether an overlay has to be drawn: while it is open, and until its exit has ended. */
export function usePresence(isOpen: boolean, { enter, exit, onGone }: Presence): boolean {
  const [isShown, setShown] = useState(isOpen);
  if (isOpen && !isShown) setShown(true);

  const animate = useEffectEvent(() => (isOpen ? enter() : exit()));
  const leave = useEffectEvent(() => {
    setShown(false);
    onGone?.();
  });

  useEffect(() => {
    if (!isShown) return;
    let isCurrent = true;
    const animation = animate();
    animation.start(() => {
      if (isCurrent && !isOpen) leave();
    });
    return () => {
      isCurrent = false;
      animation.stop();
    };
  }, [isOpen, isShown]);

  return isShown;
}

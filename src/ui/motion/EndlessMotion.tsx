import { useEffect, useRef } from 'react';
import { Animated, Easing, type ViewStyle } from 'react-native';
import { type EndlessMotionProps, roundOf, TRANSFORM_UNITS } from './endlessPath';
import { timeTo, useMotionValue } from './motion';
import { useMayMove } from './useMayMove';

/**
 * Lets its content float, sway, spin or drift for ever, with no script for each frame. It rests, drawn as if it
 * weren't there, in the background, under the lock and with reduced motion. Nest two for two rhythms.
 */
export function EndlessMotion(props: EndlessMotionProps) {
  const { perspective, isMoving = true, isHeld = false, startAt = 0, style, children } = props;
  const { roundMs, moments, opacity, transforms } = roundOf(props);
  const moves = useMayMove() && isMoving;
  const progress = useMotionValue(0);
  const amount = useMotionValue(0);
  /** How far into its round it was when it last stopped. */
  const reached = useRef(startAt);

  useEffect(() => {
    amount.setValue(moves ? 1 : 0);
    if (!moves) reached.current = startAt;
    if (!moves || isHeld) return;
    const from = reached.current;
    const startedAt = Date.now();
    progress.setValue(from);
    // One timing, not a sequence: only that repeats on the native side alone.
    const round = timeTo(progress, from + 1, roundMs, { easing: Easing.linear, isInteraction: false });
    const loop = Animated.loop(round);
    loop.start();
    return () => {
      loop.stop();
      reached.current = (from + Math.max(0, Date.now() - startedAt) / roundMs) % 1;
    };
  }, [progress, amount, roundMs, moves, isHeld, startAt]);

  // The style keeps its shape at rest, since the native driver leaves behind what it last drew.
  function follow(values: number[], atRest: number) {
    const outputRange = values.map((value) => value - atRest);
    const offset = Animated.modulo(progress, 1).interpolate({ inputRange: moments, outputRange });
    return Animated.add(atRest, Animated.multiply(amount, offset));
  }

  const steps = transforms.map(({ name, values }) => {
    const value = follow(values, name === 'scale' ? 1 : 0);
    const isAngle = TRANSFORM_UNITS[name] === 'deg';
    return { [name]: isAngle ? value.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '1deg'] }) : value };
  });
  const transform = (perspective ? [{ perspective }, ...steps] : steps) as unknown as ViewStyle['transform'];

  return (
    <Animated.View style={[style, { transform }, opacity && { opacity: follow(opacity, 1) }]}>{children}</Animated.View>
  );
}

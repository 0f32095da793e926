import { useEffect } from 'react';
import { Animated, Easing, type ViewStyle } from 'react-native';
import { type EndlessMotionProps, roundOf, TRANSFORM_UNITS } from './endlessPath';
import { timeTo, useMotionValue } from './motion';
import { useMayMove } from './useMayMove';

/**
 * Lets its content float, sway, spin or drift for ever, with no script for each frame. It rests, drawn as if it
 * weren't there, in the background, under the lock and with reduced motion. Nest two for two rhythms.
 */
export function EndlessMotion(props: EndlessMotionProps) {
  const { perspective, isMoving = true, style, children } = props;
  const { roundMs, moments, opacity, transforms } = roundOf(props);
  const moves = useMayMove() && isMoving;
  const progress = useMotionValue(0);
  const amount = useMotionValue(0);

  useEffect(() => {
    if (!moves) return;
    // One timing, not a sequence: only that repeats on the native side alone.
    const loop = Animated.loop(timeTo(progress, 1, roundMs, { easing: Easing.linear, isInteraction: false }));
    amount.setValue(1);
    loop.start();
    return () => {
      loop.stop();
      progress.setValue(0);
      amount.setValue(0);
    };
  }, [progress, amount, roundMs, moves]);

  // The style keeps its shape at rest, since the native driver leaves behind what it last drew.
  function follow(values: number[], atRest: number) {
    const outputRange = values.map((value) => value - atRest);
    return Animated.add(atRest, Animated.multiply(amount, progress.interpolate({ inputRange: moments, outputRange })));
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

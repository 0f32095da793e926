import { Animated, Easing } from 'react-native';
import { BURST_CURVES, type BurstMotionProps, type Stops } from './burstPath';
import { timeTo, useMotionValue } from './motion';
import { useBurstCue } from './useBurstCue';

/** Lets its content appear, fly and fade, with no script for each frame. Between two bursts it is unseen. */
export function BurstMotion(props: BurstMotionProps) {
  const { cue, durationMs, curve, from = [0, 0], to, opacity, scale, style, children } = props;
  const progress = useMotionValue(0);

  useBurstCue(cue, () => {
    const [x1, y1, x2, y2] = BURST_CURVES[curve];
    timeTo(progress, 1, durationMs, { easing: Easing.bezier(x1, y1, x2, y2), isInteraction: false }).start();
    return () => progress.setValue(0);
  });

  const along = (stops: Stops) =>
    progress.interpolate({ inputRange: stops.map(([at]) => at), outputRange: stops.map(([, value]) => value) });
  const way = (axis: 0 | 1) => progress.interpolate({ inputRange: [0, 1], outputRange: [from[axis], to[axis]] });
  const transform = [{ translateX: way(0) }, { translateY: way(1) }, { scale: along(scale) }];

  return <Animated.View style={[style, { opacity: along(opacity), transform }]}>{children}</Animated.View>;
}

import { useEffect } from 'react';
import { Animated, Easing } from 'react-native';
import { Box } from '../page/Box';
import { ENTRANCE, type EntranceProps } from './entrance';
import { timeTo, useMotionValue } from './motion';
import { useReducedMotion } from './useReducedMotion';

/** Lets a block of a screen fade in and rise into place, once. */
export function Animated3DEntrance(props: EntranceProps) {
  const {
    delay = 0,
    duration = ENTRANCE.durationMs,
    distance = ENTRANCE.distance,
    className,
    containerStyle,
    children,
  } = props;
  const progress = useMotionValue(0);
  const isCalm = useReducedMotion();

  useEffect(() => {
    const entrance = timeTo(progress, 1, duration, { delay, easing: Easing.out(Easing.cubic), isInteraction: false });
    entrance.start();
    return () => entrance.stop();
  }, [progress, delay, duration]);

  const from = (start: number, end: number) =>
    progress.interpolate({ inputRange: [0, 1], outputRange: [isCalm ? end : start, end] });

  return (
    <Animated.View
      style={[
        containerStyle,
        { opacity: progress, transform: [{ translateY: from(distance, 0) }, { scale: from(ENTRANCE.scale, 1) }] },
      ]}
    >
      {className ? <Box className={className}>{children}</Box> : children}
    </Animated.View>
  );
}

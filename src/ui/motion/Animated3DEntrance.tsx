import { type ReactNode, useEffect } from 'react';
import { Animated, Easing, type StyleProp, type ViewStyle } from 'react-native';
import { Box } from '../page/Box';
import { timeTo, useMotionValue } from './motion';
import { useReducedMotion } from './useReducedMotion';

type EntranceProps = {
  delay?: number;
  duration?: number;
  /** How far below its place the content starts. */
  distance?: number;
  /** Accepted, without effect. */
  depthDeg?: number;
  perspective?: number;
  className?: string;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Lets a block of a screen fade in and rise into place, once. */
export function Animated3DEntrance(props: EntranceProps) {
  const { delay = 0, duration = 460, distance = 18, className, containerStyle, children } = props;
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
        { opacity: progress, transform: [{ translateY: from(distance, 0) }, { scale: from(0.96, 1) }] },
      ]}
    >
      {className ? <Box className={className}>{children}</Box> : children}
    </Animated.View>
  );
}

import { useEffect } from 'react';
import { Animated, StyleSheet, View, type ViewProps } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '../look/cn';
import { timeTo, useMotionValue } from '../motion/motion';
import { useReducedMotion } from '../motion/useReducedMotion';

const PULSE_MS = 1500;

/** Holds the place of something that is loading; classes give it that thing's size and shape. */
export function Skeleton({ className, ...rest }: Omit<ViewProps, 'children'>) {
  const { colors } = useTheme();
  const isCalm = useReducedMotion();
  const pulse = useMotionValue(0);

  useEffect(() => {
    if (isCalm) return;
    const loop = Animated.loop(timeTo(pulse, 1, PULSE_MS, { isInteraction: false }));
    loop.start();
    return () => loop.stop();
  }, [pulse, isCalm]);

  const opacity = pulse.interpolate({ inputRange: [0, 0.5, 1], outputRange: [0.9, 0.4, 0.9] });
  return (
    <View aria-hidden testID="skeleton" {...rest} className={cn('h-4 overflow-hidden rounded-lg', className)}>
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: colors.border, opacity }]} />
    </View>
  );
}

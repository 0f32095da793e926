import { useEffect, useRef } from 'react';
import { Animated, Easing, View, type ViewProps } from 'react-native';
import { clamp } from '@/base/rounding';
import { hexWithAlpha } from '@/theme/themes';
import { cn } from '../look/cn';
import { type Tone, useTone } from '../look/tones';
import { useMotionValue } from '../motion/motion';
import { useReducedMotion } from '../motion/useReducedMotion';

type ProgressBarProps = Omit<ViewProps, 'children'> & {
  value: number;
  /** The value of a full bar; 100 when absent. */
  max?: number;
  tone?: Tone;
};

export function ProgressBar({ value, max = 100, tone, className, style, ...rest }: ProgressBarProps) {
  const { strong } = useTone(tone);
  const isCalm = useReducedMotion();
  const percent = max > 0 ? clamp((value / max) * 100 || 0, 0, 100) : 0;
  const filled = useMotionValue(percent);
  const target = useRef(percent);

  useEffect(() => {
    if (target.current === percent) return;
    target.current = percent;
    Animated.timing(filled, {
      toValue: percent,
      duration: isCalm ? 0 : 320,
      easing: Easing.out(Easing.cubic),
      // The native driver can't move a width.
      useNativeDriver: false,
    }).start();
  }, [filled, percent, isCalm]);

  const width = filled.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'] });

  return (
    <View
      accessible
      accessibilityRole="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(percent)}
      {...rest}
      className={cn('h-2 w-full overflow-hidden rounded-full', className)}
      style={[{ backgroundColor: hexWithAlpha(strong, 0.16) }, style]}
    >
      <Animated.View style={{ flex: 1, borderRadius: 999, backgroundColor: strong, width }} />
    </View>
  );
}

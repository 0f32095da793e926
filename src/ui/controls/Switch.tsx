import { type ReactNode, useEffect } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '../look/cn';
import { type Tone, useTone } from '../look/tones';
import { timeTo, useMotionValue } from '../motion/motion';
import { useReducedMotion } from '../motion/useReducedMotion';
import { Touchable, type TouchableProps } from './Touchable';

const THUMB = {
  width: 22,
  height: 22,
  borderRadius: 11,
  backgroundColor: '#FFFFFF',
  boxShadow: '0 1px 3px rgba(0, 0, 0, 0.25)',
};
const THUMB_TRAVEL = 20;

export type SwitchProps = Omit<TouchableProps, 'onPress' | 'children'> & {
  value: boolean;
  onValueChange: (value: boolean) => void;
  tone?: Tone;
  /** Stands before the track and is tapped and announced with it. */
  children?: ReactNode;
};

export function Switch({ value, onValueChange, tone, className, children, ...rest }: SwitchProps) {
  const { colors } = useTheme();
  const { strong } = useTone(tone);
  const isCalm = useReducedMotion();
  const on = useMotionValue(value ? 1 : 0);

  useEffect(() => {
    const move = timeTo(on, value ? 1 : 0, isCalm ? 0 : 160);
    move.start();
    return () => move.stop();
  }, [on, value, isCalm]);

  return (
    <Touchable
      accessibilityRole="switch"
      aria-checked={value}
      {...rest}
      className={cn('min-h-11 flex-row items-center gap-3', rest.disabled && 'opacity-50', className)}
      onPress={() => onValueChange(!value)}
    >
      {children}
      <View className="h-7 w-12 justify-center overflow-hidden rounded-full" style={{ backgroundColor: colors.border }}>
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: strong, opacity: on }]} />
        <Animated.View
          style={[THUMB, { marginLeft: 3, transform: [{ translateX: Animated.multiply(on, THUMB_TRAVEL) }] }]}
        />
      </View>
    </Touchable>
  );
}

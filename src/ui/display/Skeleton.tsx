import { StyleSheet, View, type ViewProps } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '../look/cn';
import { EndlessMotion } from '../motion/EndlessMotion';

const HALF_PULSE_MS = 750;

/** Holds the place of something that is loading; classes give it that thing's size and shape. */
export function Skeleton({ className, ...rest }: Omit<ViewProps, 'children'>) {
  const { colors } = useTheme();
  return (
    <View aria-hidden testID="skeleton" {...rest} className={cn('h-4 overflow-hidden rounded-lg', className)}>
      <EndlessMotion
        swings
        durationMs={HALF_PULSE_MS}
        opacity={[0.9, 0.4]}
        style={[StyleSheet.absoluteFill, { backgroundColor: colors.border }]}
      />
    </View>
  );
}

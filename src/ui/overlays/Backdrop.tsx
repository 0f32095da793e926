import { useState } from 'react';
import { Animated, Pressable, StyleSheet } from 'react-native';
import { useTimer } from '../lifecycle/clock';
import { DOUBLE_TAP_MS } from '../lifecycle/useOneAtATime';

type BackdropProps = { opacity: Animated.Value; color?: string; onPress?: () => void };

/** Dims what lies below a window. Screen readers skip it: they have the back key and the close button. */
export function Backdrop({ opacity, color = 'rgba(0,0,0,0.5)', onPress }: BackdropProps) {
  // The second half of the double tap that opened the window would close it again.
  const [isJustOpened, setJustOpened] = useState(true);
  useTimer(() => setJustOpened(false), DOUBLE_TAP_MS);
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { opacity, backgroundColor: color }]}>
      <Pressable
        testID="backdrop"
        accessible={false}
        importantForAccessibility="no"
        tabIndex={-1}
        className="flex-1 web:cursor-default web:outline-none"
        onPress={() => !isJustOpened && onPress?.()}
      />
    </Animated.View>
  );
}

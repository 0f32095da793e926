import { useId } from 'react';
import { Animated, type GestureResponderEvent, Pressable, StyleSheet } from 'react-native';
import { isStray } from '../controls/tapRun';

type BackdropProps = { opacity: Animated.Value; color?: string; onPress?: () => void };

/** Dims what lies below a window. Screen readers skip it: they have the back key and the close button. */
export function Backdrop({ opacity, color = 'rgba(0,0,0,0.5)', onPress }: BackdropProps) {
  const id = useId();

  function press(event: GestureResponderEvent) {
    // In a browser the focus enters a window here, and the Enter that opened it may be held or struck twice.
    const isKey = event?.type === 'keyup';
    if (!isKey && !isStray(id, event)) onPress?.();
  }

  return (
    <Animated.View style={[StyleSheet.absoluteFill, { opacity, backgroundColor: color }]}>
      <Pressable
        testID="backdrop"
        accessible={false}
        importantForAccessibility="no"
        tabIndex={-1}
        className="flex-1 web:cursor-default web:outline-none"
        onPress={press}
      />
    </Animated.View>
  );
}

import type { Ref } from 'react';
import {
  type GestureResponderEvent,
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native';
import { cn } from '../look/cn';
import { Haptics } from '../motion/haptics';

export type HapticKind = 'selection' | 'softTick' | 'light' | 'medium' | 'heavy' | 'warning' | 'none';

export type TouchableProps = Omit<PressableProps, 'style'> & {
  /** Played before `onPress`. "none" is for a handler that plays its own. */
  haptic?: HapticKind;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<View>;
};

/** On the web only tabs and the like can be "selected"; a chosen button is "pressed" there. */
function pressedState({ accessibilityRole = 'button', role, ...states }: PressableProps) {
  if (Platform.OS !== 'web' || (role ?? accessibilityRole) !== 'button') return null;
  return { 'aria-selected': undefined, 'aria-pressed': states['aria-selected'] };
}

/** Anything that can be tapped: it dims under the finger, ticks, and is announced as a button. */
export function Touchable({ haptic = 'selection', onPress, className, ...rest }: TouchableProps) {
  function press(event: GestureResponderEvent) {
    if (!onPress) return;
    if (haptic !== 'none') Haptics[haptic]();
    onPress(event);
  }

  return (
    <Pressable
      accessibilityRole="button"
      {...rest}
      {...pressedState(rest)}
      className={cn('active:opacity-75 web:select-none web:transition-opacity', className)}
      onPress={press}
    />
  );
}

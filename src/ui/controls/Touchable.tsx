import { type KeyboardEvent, useId } from 'react';
import {
  type GestureResponderEvent,
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { page } from '@/platform/page';
import { cn } from '../look/cn';
import { Haptics } from '../motion/haptics';
import { isStray } from './tapRun';

export type HapticKind = 'selection' | 'softTick' | 'light' | 'medium' | 'heavy' | 'warning' | 'none';

export type TouchableProps = Omit<PressableProps, 'style'> & {
  /** Played before `onPress`. "none" is for a handler that plays its own. */
  haptic?: HapticKind;
  /** What it does, where quick taps can't go by the control, its name and its state: "Back" on one screen after the other. */
  purpose?: string;
  style?: StyleProp<ViewStyle>;
};

/** On the web only tabs and the like can be "selected"; a chosen button is "pressed" there. */
function pressedState({ accessibilityRole = 'button', role, ...states }: PressableProps) {
  if (Platform.OS !== 'web' || (role ?? accessibilityRole) !== 'button') return null;
  return { 'aria-selected': undefined, 'aria-pressed': states['aria-selected'] };
}

/**
 * In a browser a stroke of Enter or Space is one click, whatever the control and however long she holds the key. Left to
 * themselves, a button takes a held Enter again and again, a link takes neither key, and Space scrolls the page.
 */
function clickWithKey(event: KeyboardEvent<HTMLElement>) {
  if (event.target !== event.currentTarget || !['Enter', ' '].includes(event.key)) return;
  event.preventDefault();
  // Before react-native-web hears of it, which would press some controls once more.
  event.stopPropagation();
  if (!event.repeat) event.currentTarget.click();
}

export const BROWSER_KEYS = Platform.OS === 'web' && { onKeyDownCapture: clickWithKey };

/** Anything that can be tapped: it dims under the finger, ticks, and is announced as a button. */
export function Touchable({ haptic = 'selection', purpose, onPress, className, ...rest }: TouchableProps) {
  const id = useId();

  function press(event: GestureResponderEvent) {
    // In a new state it counts as another: "Pause" has become "Resume", and a second tap would undo the first.
    const states = [rest.accessibilityLabel, rest['aria-selected'], rest['aria-checked'], rest['aria-expanded']];
    if (isStray(purpose ?? [id, ...states].join(), event) || !onPress) return;
    if (haptic !== 'none') Haptics[haptic]();
    onPress(event);
  }

  return (
    <Pressable
      ref={(control) => page.describe(control, rest.accessibilityHint)}
      accessibilityRole="button"
      {...rest}
      {...pressedState(rest)}
      {...BROWSER_KEYS}
      className={cn('active:opacity-75 web:select-none web:transition-opacity', className)}
      onPress={press}
    />
  );
}

import { createContext, type Ref, use, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  ScrollView as PlatformScrollView,
  type ScrollViewProps as PlatformScrollViewProps,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { useKeyboardMetrics } from './useKeyboardMetrics';

/** What a `ref` of the scroll area holds. */
export type ScrollViewHandle = PlatformScrollView;
export type ScrollViewProps = PlatformScrollViewProps & { ref?: Ref<ScrollViewHandle> };

/** True inside a sheet that rises above the keyboard. Android measures it where it stood before, still covered. */
export const AboveKeyboardContext = createContext(false);

const GAP_ABOVE_KEYBOARD = 16;
const SECOND_MEASUREMENT_MS = 90;

function withKeyboardSpace(contentStyle: StyleProp<ViewStyle>, covered: number): ViewStyle {
  const own = StyleSheet.flatten(contentStyle) ?? {};
  const base = [own.paddingBottom, own.paddingVertical].find((padding) => typeof padding === 'number') ?? 0;
  return { ...own, paddingBottom: base + covered + GAP_ABOVE_KEYBOARD };
}

/** The scroll area of pages and forms: it makes room for the keyboard, so that every field can be scrolled above it. */
export function ScrollView({ ref, className = '', style, contentContainerStyle, onLayout, ...rest }: ScrollViewProps) {
  const { colors } = useTheme();
  const keyboard = useKeyboardMetrics();
  const area = useRef<ScrollViewHandle | null>(null);
  const [covered, setCovered] = useState(0);
  const isAboveKeyboard = use(AboveKeyboardContext);
  const makesRoom = keyboard.isKeyboardVisible && !isAboveKeyboard && !rest.horizontal;
  if (!makesRoom && covered !== 0) setCovered(0);

  useImperativeHandle<ScrollViewHandle | null, ScrollViewHandle | null>(ref, () => area.current, []);

  function measure(keyboardTop: number) {
    area.current?.getNativeScrollRef()?.measureInWindow((_x, y, _width, height) => {
      if (Number.isFinite(y) && height > 0) setCovered(Math.round(Math.max(0, y + height - keyboardTop)));
    });
  }
  const measureLater = useEffectEvent(measure);

  useEffect(() => {
    if (!makesRoom) return;
    // Twice, since the window may still be moving at the next frame.
    const frame = requestAnimationFrame(() => measureLater(keyboard.keyboardScreenY));
    const timer = setTimeout(() => measureLater(keyboard.keyboardScreenY), SECOND_MEASUREMENT_MS);
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, [makesRoom, keyboard]);

  function handleLayout(event: LayoutChangeEvent) {
    onLayout?.(event);
    if (makesRoom) measure(keyboard.keyboardScreenY);
  }

  return (
    <PlatformScrollView
      keyboardShouldPersistTaps="handled"
      nestedScrollEnabled
      {...rest}
      ref={area}
      className={className}
      style={[className.includes('bg-background') && { backgroundColor: colors.background }, style]}
      contentContainerStyle={covered > 0 ? withKeyboardSpace(contentContainerStyle, covered) : contentContainerStyle}
      onLayout={handleLayout}
    />
  );
}

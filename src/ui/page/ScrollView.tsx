import { createContext, type Ref, use, useImperativeHandle, useRef } from 'react';
import {
  type LayoutChangeEvent,
  ScrollView as PlatformScrollView,
  type ScrollViewProps as PlatformScrollViewProps,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { useKeyboardCover } from './useKeyboardCover';

/** What a `ref` of the scroll area holds. */
export type ScrollViewHandle = PlatformScrollView;
export type ScrollViewProps = PlatformScrollViewProps & { ref?: Ref<ScrollViewHandle> };

/** True inside a sheet that rises above the keyboard. Android measures it where it stood before, still covered. */
export const AboveKeyboardContext = createContext(false);

const GAP_ABOVE_KEYBOARD = 16;

function withKeyboardSpace(contentStyle: StyleProp<ViewStyle>, covered: number): ViewStyle {
  const own = StyleSheet.flatten(contentStyle) ?? {};
  const base = [own.paddingBottom, own.paddingVertical].find((padding) => typeof padding === 'number') ?? 0;
  return { ...own, paddingBottom: base + covered + GAP_ABOVE_KEYBOARD };
}

/** The scroll area of pages and forms: it makes room for the keyboard, so that every field can be scrolled above it. */
export function ScrollView({ ref, className = '', style, contentContainerStyle, onLayout, ...rest }: ScrollViewProps) {
  const { colors } = useTheme();
  const area = useRef<ScrollViewHandle | null>(null);
  const isAboveKeyboard = use(AboveKeyboardContext);
  const makesRoom = !isAboveKeyboard && !rest.horizontal;
  const { covered, measure } = useKeyboardCover(() => area.current?.getNativeScrollRef(), makesRoom);

  useImperativeHandle<ScrollViewHandle | null, ScrollViewHandle | null>(ref, () => area.current, []);

  function handleLayout(event: LayoutChangeEvent) {
    onLayout?.(event);
    measure();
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

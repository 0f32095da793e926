import { type ReactNode, useRef } from 'react';
import { View } from 'react-native';
import { useKeyboardCover } from './useKeyboardCover';

/**
 * Fills its parent down to the keyboard. Drawn edge to edge, an Android window no longer shrinks for the keyboard;
 * a scroll area that does shrink keeps the focused field and its caret in sight by itself.
 */
export function EndsAboveKeyboard({ children }: { children: ReactNode }) {
  const frame = useRef<View>(null);
  const { covered, measure } = useKeyboardCover(() => frame.current);
  return (
    <View ref={frame} testID="above-keyboard" style={{ flex: 1, paddingBottom: covered }} onLayout={measure}>
      {children}
    </View>
  );
}

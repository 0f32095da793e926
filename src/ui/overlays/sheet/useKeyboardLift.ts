import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, TextInput } from 'react-native';
import { timeTo, useMotionValue } from '../../motion/motion';
import type { ScrollViewHandle } from '../../page/ScrollView';

const GAP_BELOW_FIELD = 24;
const SECOND_LOOK_MS = 220;

/** Lifts a sheet above the keyboard and scrolls its body until the focused field ends above `visibleBottom`. */
export function useKeyboardLift(
  keyboardHeight: number,
  visibleBottom: number,
  body: RefObject<ScrollViewHandle | null>,
) {
  const lift = useMotionValue(0);
  const scrollOffset = useRef(0);

  const scrollFocusedInputIntoView = useEffectEvent(() => {
    TextInput.State.currentlyFocusedInput?.()?.measureInWindow((_x, y, _width, height) => {
      const hidden = y + height + GAP_BELOW_FIELD - visibleBottom;
      if (hidden > 0) body.current?.scrollTo({ y: Math.max(0, scrollOffset.current + hidden), animated: true });
    });
  });

  useEffect(() => {
    const isUp = keyboardHeight > 0;
    // Android reports the keyboard when it has arrived, and without a duration.
    const animation = timeTo(lift, -keyboardHeight, isUp ? 180 : 160);
    animation.start(({ finished }) => {
      if (finished && isUp) scrollFocusedInputIntoView();
    });
    const timer = isUp ? setTimeout(() => scrollFocusedInputIntoView(), SECOND_LOOK_MS) : undefined;
    return () => {
      animation.stop();
      clearTimeout(timer);
    };
  }, [keyboardHeight, lift]);

  function onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
    scrollOffset.current = event.nativeEvent.contentOffset.y;
  }

  return { lift, onScroll };
}

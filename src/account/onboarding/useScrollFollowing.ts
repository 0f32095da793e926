import { useEffect, useEffectEvent, useRef } from 'react';
import { TextInput, type View } from 'react-native';
import type { ScrollViewHandle } from '@/ui/page/ScrollView';
import { useKeyboardMetrics } from '@/ui/page/useKeyboardMetrics';

/** Room for the field's label. */
const SPACE_ABOVE_FIELD = 40;

/** Starts each view at its top, and brings the field being typed in, with what follows it, above the keyboard. */
export function useScrollFollowing(view: string | number, focusedFieldId: string | undefined) {
  const scrollRef = useRef<ScrollViewHandle>(null);
  const columnRef = useRef<View>(null);
  const { isKeyboardVisible } = useKeyboardMetrics();

  function revealFocusedField() {
    if (!isKeyboardVisible || !columnRef.current) return;
    TextInput.State.currentlyFocusedInput()?.measureLayout(columnRef.current, (_x, y) =>
      scrollRef.current?.scrollTo({ y: Math.max(0, y - SPACE_ABOVE_FIELD) }),
    );
  }

  const reveal = useEffectEvent(revealFocusedField);
  useEffect(() => {
    if (focusedFieldId && isKeyboardVisible) reveal();
  }, [focusedFieldId, isKeyboardVisible]);

  useEffect(() => {
    if (view) scrollRef.current?.scrollTo({ y: 0, animated: false });
  }, [view]);

  return { scrollRef, columnRef, revealFocusedField };
}

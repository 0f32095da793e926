import { useEffect, useEffectEvent, useState } from 'react';
import type { View } from 'react-native';
import { useKeyboardMetrics } from './useKeyboardMetrics';

type Measurable = Pick<View, 'measureInWindow'>;

const SECOND_MEASUREMENT_MS = 90;

/** How much of an area's lower end lies behind the keyboard. Call `measure` when the area's layout changes. */
export function useKeyboardCover(findArea: () => Measurable | null | undefined, isWanted = true) {
  const keyboard = useKeyboardMetrics();
  const [covered, setCovered] = useState(0);
  const isActive = isWanted && keyboard.isKeyboardVisible;
  if (!isActive && covered !== 0) setCovered(0);

  function measureUpTo(keyboardTop: number) {
    findArea()?.measureInWindow((_x, y, _width, height) => {
      if (Number.isFinite(y) && height > 0) setCovered(Math.round(Math.max(0, y + height - keyboardTop)));
    });
  }
  const measureLater = useEffectEvent(measureUpTo);

  useEffect(() => {
    if (!isActive) return;
    // Twice, since the window may still be moving at the next frame.
    const frame = requestAnimationFrame(() => measureLater(keyboard.keyboardScreenY));
    const timer = setTimeout(() => measureLater(keyboard.keyboardScreenY), SECOND_MEASUREMENT_MS);
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, [isActive, keyboard]);

  function measure() {
    if (isActive) measureUpTo(keyboard.keyboardScreenY);
  }

  return { covered, measure };
}

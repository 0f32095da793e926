import { useLayoutEffect, useRef, useState } from 'react';
import { type Animated, Easing } from 'react-native';
import type { DateKey } from '@/base/dates';
import { Haptics } from '../motion/haptics';
import { timeTo, useMotionValue } from '../motion/motion';
import { isSwipe, useDragGesture } from '../motion/useDragGesture';
import { useReducedMotion } from '../motion/useReducedMotion';

const SWIPE = { distance: 48, speed: 0.5 };
/** The share of the finger's way that the grid goes along. */
const FOLLOW = 0.35;
const TRAVEL = 28;
const SETTLE_MS = 220;

/** Lets a grid be swiped to the next or the previous month, and slides each new month in from its side. */
export function useMonthTurn(month: DateKey, onTurn: (months: number) => void) {
  const offset = useMotionValue(0);
  const isCalm = useReducedMotion();
  const shownMonth = useRef(month);
  const [isDragged, setDragged] = useState(false);

  useLayoutEffect(() => {
    if (month === shownMonth.current) return;
    const side = month > shownMonth.current ? 1 : -1;
    shownMonth.current = month;
    offset.setValue(isCalm ? 0 : side * TRAVEL);
    settle(offset);
  }, [month, isCalm, offset]);

  function letGo() {
    setDragged(false);
    settle(offset);
  }

  const handlers = useDragGesture({
    claims: isSwipe,
    onMove({ dx }) {
      setDragged(true);
      offset.setValue(dx * FOLLOW);
    },
    onCancel: letGo,
    onRelease({ dx, vx }) {
      letGo();
      if (Math.abs(dx) < SWIPE.distance && Math.abs(vx) < SWIPE.speed) return;
      Haptics.light();
      onTurn(dx < 0 ? 1 : -1);
    },
  });

  const opacity = offset.interpolate({
    inputRange: [-TRAVEL, 0, TRAVEL],
    outputRange: [0.45, 1, 0.45],
    extrapolate: 'clamp',
  });
  // A mouse that is let go over the day on which it began would otherwise click it.
  const pointerEvents = isDragged ? 'none' : 'auto';
  return { handlers, style: { opacity, pointerEvents, transform: [{ translateX: offset }] } as const };
}

function settle(offset: Animated.Value): void {
  timeTo(offset, 0, SETTLE_MS, { easing: Easing.out(Easing.cubic) }).start();
}

import { useRef } from 'react';
import { addMonths, type DateKey } from '@/base/dates';
import { clamp } from '@/base/rounding';
import { vibration } from '@/platform/vibration';
import { Haptics } from '@/ui/motion/haptics';
import { useDragGesture } from '@/ui/motion/useDragGesture';

const CLAIM_DISTANCE = 6;
const MONTH_DISTANCE = 50;
const MAX_MONTHS = 24;

/** Speeds are in points per millisecond. */
const PATTERNS = [
  { above: 3.5, pattern: [0, 55, 30, 55] },
  { above: 2, pattern: [0, 35, 20, 35] },
  { above: 1, pattern: [0, 25] },
];
const SLOW_PATTERN = [0, 12];

function vibrateAt(speed: number): void {
  if (Haptics.isEnabled()) vibration.vibrate(PATTERNS.find(({ above }) => speed > above)?.pattern ?? SLOW_PATTERN);
}

/** Runs through the months under a finger. It counts from the day it began on, so the 31st survives a February. */
export function useMonthSwipe(day: DateKey, onSelect: (day: DateKey) => void) {
  const swipe = useRef<{ base: DateKey; step: number; claimedAt: number } | null>(null);
  const end = () => {
    swipe.current = null;
  };

  return useDragGesture({
    claims({ dx, dy }) {
      const isSideways = Math.abs(dx) > Math.max(CLAIM_DISTANCE, Math.abs(dy));
      // Once it is claimed, a drag counts from 0 again.
      if (isSideways) swipe.current = { base: day, step: 0, claimedAt: dx };
      return isSideways;
    },
    onMove({ dx, vx }) {
      const last = swipe.current ?? { base: day, step: 0, claimedAt: 0 };
      const step = -Math.round((last.claimedAt + dx) / MONTH_DISTANCE);
      swipe.current = { ...last, step };
      if (step === last.step) return;
      onSelect(addMonths(last.base, clamp(step, -MAX_MONTHS, MAX_MONTHS)));
      vibrateAt(Math.abs(vx));
    },
    onRelease: end,
    onCancel: end,
  });
}

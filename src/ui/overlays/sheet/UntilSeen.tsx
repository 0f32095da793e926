import { useState } from 'react';
import { Touchable } from '../../controls/Touchable';
import { useTimer } from '../../lifecycle/clock';

const SEEN_AFTER_MS = 500;

/** Covers a window that has opened by itself, and takes the taps that were meant for what lay there before. */
export function UntilSeen() {
  const [isSeen, setSeen] = useState(false);
  useTimer(() => setSeen(true), SEEN_AFTER_MS);
  if (isSeen) return null;
  return (
    <Touchable
      testID="until-seen"
      aria-hidden
      accessible={false}
      tabIndex={-1}
      haptic="none"
      className="absolute inset-0 z-10"
    />
  );
}

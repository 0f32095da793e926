import { useState } from 'react';
import { View } from 'react-native';
import { useTimer } from '../../lifecycle/clock';
import { DOUBLE_TAP_MS } from '../../lifecycle/useOneAtATime';
import { cn } from '../../look/cn';

/** Longer than the pause between two slow pats. */
const END_OF_RUN_MS = 1200;

/**
 * Lies between a sheet and its backdrop, and swallows the taps that were meant for the screen below. It covers the sheet
 * too until her finger has paused, and the backdrop until it has rested.
 */
export function StrayTapGuard({ restMs = END_OF_RUN_MS }: { restMs?: number }) {
  const [taps, setTaps] = useState(0);
  const [covers, setCovers] = useState<'all' | 'backdrop' | 'nothing'>('all');
  useTimer(() => setCovers('backdrop'), covers === 'all' ? DOUBLE_TAP_MS : null, { key: taps });
  useTimer(() => setCovers('nothing'), restMs, { key: taps });

  if (covers === 'nothing') return null;
  return (
    <View
      className={cn('absolute inset-0', covers === 'all' && 'z-10')}
      onStartShouldSetResponder={() => true}
      onResponderGrant={() => setTaps((count) => count + 1)}
    />
  );
}

/** Covers a question that has just appeared under her finger. */
export const DoubleTapGuard = () => <StrayTapGuard restMs={DOUBLE_TAP_MS} />;

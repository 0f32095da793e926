import { useState } from 'react';
import { View } from 'react-native';
import { useTimer } from '../../lifecycle/clock';
import { DOUBLE_TAP_MS } from '../../lifecycle/useOneAtATime';
import { cn } from '../../look/cn';

/** Longer than the pause between two slow pats. */
const END_OF_RUN_MS = 1200;

/**
 * Swallows the taps that were meant for what was there before. It covers its whole parent until her finger has paused,
 * and what is drawn before it, such as a sheet's backdrop, until it has rested.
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

/** Covers a sheet or a question that has just appeared under her finger. */
export const DoubleTapGuard = () => <StrayTapGuard restMs={DOUBLE_TAP_MS} />;

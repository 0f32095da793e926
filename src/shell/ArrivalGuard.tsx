import { type RefObject, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useTimer } from '@/ui/lifecycle/clock';
import type { Navigation } from './navigation';

/** On the window. */
export type Spot = { left: number; top: number };

/** How far apart the two halves of a double tap may land. */
const REACH = 32;
/** Shorter than it takes her to look and to begin a scroll, which couldn't start there. */
const LASTS_MS = 300;

type ArrivalGuardProps = Pick<Navigation, 'history'> & { lastTouch: RefObject<Spot | undefined> };

/**
 * Covers the spot of the tap that has just opened a screen: the second half of a double tap would press whatever
 * stands there now, and change her theme or her language. A step back covers nothing, so that she can take two.
 */
export function ArrivalGuard({ history, lastTouch }: ArrivalGuardProps) {
  const [spot, setSpot] = useState<Spot>();
  const shown = useRef(history);
  useLayoutEffect(() => {
    const hasArrived = history !== shown.current && history.length >= shown.current.length;
    shown.current = history;
    if (hasArrived) setSpot(lastTouch.current);
  }, [history, lastTouch]);
  useTimer(() => setSpot(undefined), spot ? LASTS_MS : null, { key: spot });

  if (!spot) return null;
  const box = { left: spot.left - REACH, top: spot.top - REACH, width: 2 * REACH, height: 2 * REACH };
  return <View className="absolute" style={box} onStartShouldSetResponder={() => true} />;
}

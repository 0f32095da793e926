/*
 * Plays a finger's stroke by calling a view's responder props directly, in the order grant, move,
 * release, with touch events made up in the shape that `PanResponder` reads.
 */
import { act } from '@testing-library/react-native';
import type { ReactTestInstance } from 'react-test-renderer';

type Stroke = { dx?: number; dy: number; durationMs?: number };

/** Moves one finger over a view that has a pan responder, at an even speed, and lifts it. */
export function drag(view: ReactTestInstance, { dx = 0, dy, durationMs = 1000 }: Stroke): void {
  // The previous point is always the origin, so a single move covers the whole stroke. A `dy` of
  // 300 in 1000 ms gives a speed of 0.3 per millisecond. Keep the duration above 0, since a move
  // that bears the time already handled is skipped.
  const touchAt = (x: number, y: number, time: number) => ({
    nativeEvent: { touches: [{}] },
    touchHistory: {
      numberActiveTouches: 1,
      indexOfSingleActiveTouch: 0,
      mostRecentTimeStamp: time,
      touchBank: [
        {
          touchActive: true,
          currentTimeStamp: time,
          currentPageX: x,
          currentPageY: y,
          previousPageX: 0,
          previousPageY: 0,
        },
      ],
    },
  });
  act(() => {
    view.props.onResponderGrant(touchAt(0, 0, 0));
    view.props.onResponderMove(touchAt(dx, dy, durationMs));
    view.props.onResponderRelease(touchAt(dx, dy, durationMs));
  });
}

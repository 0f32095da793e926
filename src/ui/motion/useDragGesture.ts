import { useEffect, useState } from 'react';
import {
  type GestureResponderEvent,
  type GestureResponderHandlers,
  PanResponder,
  type PanResponderGestureState,
  Platform,
} from 'react-native';

/** Travel since the touch began, and speed in points per millisecond; both count downwards and to the right. */
export type Drag = Pick<PanResponderGestureState, 'dx' | 'dy' | 'vx' | 'vy'>;

export type DragListener = {
  /** For a surface whose content is tapped or scrolled: it takes only the drags that this accepts. */
  claims?: (drag: Drag) => boolean;
  /** Gives a drag under way to another handler that asks for it. */
  handsOver?: boolean;
  onStart?: () => void;
  onMove?: (drag: Drag) => void;
  onRelease: (drag: Drag, event: GestureResponderEvent) => void;
  /** The system took the touch away. */
  onCancel: () => void;
};

/**
 * For the blank parts of a surface that `claims` drags inside a window. On Android a window takes every touch that
 * nothing else wants, and then no view inside it is asked again. Never put it around a scroll area: that would stall.
 */
export const KEEPS_TOUCH = { onStartShouldSetResponder: () => Platform.OS !== 'web' };

/** A sideways drag. Anything steeper or shorter belongs to the page's scrolling, or is a tap. */
export const isSwipe = ({ dx, dy }: Pick<Drag, 'dx' | 'dy'>) => Math.abs(dx) > 12 && Math.abs(dx) > 1.6 * Math.abs(dy);

const CLAIM_DISTANCE = 5;

function createDragGesture() {
  let listener: DragListener | undefined;
  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => !listener?.claims,
    onMoveShouldSetPanResponder: (_, drag) => listener?.claims?.(drag) ?? Math.abs(drag.dy) > CLAIM_DISTANCE,
    onPanResponderTerminationRequest: () => listener?.handsOver ?? false,
    onPanResponderGrant: () => listener?.onStart?.(),
    onPanResponderMove: (_, drag) => listener?.onMove?.(drag),
    onPanResponderRelease: (event, drag) => listener?.onRelease(drag, event),
    onPanResponderTerminate: () => listener?.onCancel(),
  });
  return {
    panHandlers,
    reportTo(newest: DragListener) {
      listener = newest;
    },
  };
}

/** The touch handlers of something that is dragged. They stay the same, since new ones would forget the drag under way. */
export function useDragGesture(listener: DragListener): GestureResponderHandlers {
  const [gesture] = useState(createDragGesture);
  useEffect(() => gesture.reportTo(listener));
  return gesture.panHandlers;
}

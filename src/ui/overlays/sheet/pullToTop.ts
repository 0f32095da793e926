import { createContext, use, useState } from 'react';
import {
  type Animated,
  type GestureResponderEvent,
  type GestureResponderHandlers,
  LayoutAnimation,
} from 'react-native';
import { Haptics } from '../../motion/haptics';
import { springTo } from '../../motion/motion';
import { type Drag, type DragListener, useDragGesture } from '../../motion/useDragGesture';
import { useReducedMotion } from '../../motion/useReducedMotion';

export const ACTIONSHEET_SPRING = { damping: 28, stiffness: 280, mass: 0.8, overshootClamping: true };

export type ActionsheetPullToTopValue = {
  isExpanded: boolean;
  expandToTop: () => void;
  collapseToPeek: () => void;
  toggleExpand: () => void;
  /** For a view that acts as the handle; empty while pulling is off. */
  panResponderProps: GestureResponderHandlers;
  /** The same drag for a handle that does something else on a tap. */
  dragWithTap: (onTap: (event: GestureResponderEvent) => void) => DragListener;
};

export const ActionsheetPullToTopContext = createContext<ActionsheetPullToTopValue | null>(null);

export const useActionsheetPullToTop = () => use(ActionsheetPullToTopContext);

function readPull({ dx, dy, vy }: Drag): 'tap' | 'up' | 'down' | 'none' {
  if (Math.abs(dx) < 8 && Math.abs(dy) < 8) return 'tap';
  if (dy < -20 || vy < -0.3) return 'up';
  return dy > 30 || vy > 0.3 ? 'down' : 'none';
}

function animateNextLayout(duration: number, springDamping: number) {
  const fade = { type: 'easeInEaseOut', property: 'opacity' } as const;
  LayoutAnimation.configureNext({ duration, create: fade, update: { type: 'spring', springDamping }, delete: fade });
}

type PullOptions = { enabled: boolean; defaultExpanded: boolean; slide: Animated.Value; onClose: () => void };

export function usePullToTop({ enabled, defaultExpanded, slide, onClose }: PullOptions): ActionsheetPullToTopValue {
  const [isExpanded, setExpanded] = useState(defaultExpanded);
  const isCalm = useReducedMotion();

  function resize(expanded: boolean) {
    if (!isCalm) animateNextLayout(expanded ? 280 : 250, expanded ? 0.8 : 0.82);
    setExpanded(expanded);
    Haptics.selection();
  }
  const expandToTop = () => resize(true);
  const collapseToPeek = () => resize(false);
  const toggleExpand = () => resize(!isExpanded);
  const settle = () => springTo(slide, 0, ACTIONSHEET_SPRING).start();

  const dragWithTap: ActionsheetPullToTopValue['dragWithTap'] = (onTap) => ({
    onMove: ({ dy }) => slide.setValue(Math.max(0, dy)),
    onCancel: settle,
    onRelease(drag, event) {
      // Also before a close, which the owner may refuse; the exit takes over from wherever the sheet is.
      settle();
      const pull = readPull(drag);
      if (pull === 'tap') onTap(event);
      else if (pull === 'up') expandToTop();
      else if (pull === 'down') (isExpanded ? collapseToPeek : onClose)();
    },
  });
  const handlers = useDragGesture(dragWithTap(toggleExpand));

  return {
    isExpanded,
    expandToTop,
    collapseToPeek,
    toggleExpand,
    panResponderProps: enabled ? handlers : {},
    dragWithTap,
  };
}

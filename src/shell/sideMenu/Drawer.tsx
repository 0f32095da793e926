/*
 * Slides a panel in from the left over a fading backdrop and lets a leftward drag close it. The
 * animations of usePresence and the finger move the same slide value, so an exit starts from
 * wherever the drag left the panel. Closing is always asked for through onClose, and the exit
 * follows once the parent sets isOpen to false.
 */
import type { ReactNode } from 'react';
import { Animated, Easing, useWindowDimensions, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { springTo, timeTo, useMotionValue, usePresence } from '@/ui/motion/motion';
import { useDragGesture } from '@/ui/motion/useDragGesture';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { Backdrop } from '@/ui/overlays/Backdrop';
import { Window } from '@/ui/overlays/Window';

/**
 * The panel takes 84% of the window up to this cap: 390 gives 328, while 430 would give 361 and is
 * held at 348.
 */
const MAX_WIDTH = 348;
const EASE_IN = { easing: Easing.in(Easing.cubic) };
/**
 * With a width of 328, a push of 110 closes and one of 109 springs back, unless it was fast
 * enough.
 */
const CLOSING_SHARE = 1 / 3;
const CLOSING_SPEED = 0.5;

type DrawerProps = { isOpen: boolean; onClose: () => void; children: ReactNode };

/** A panel at the left edge, which follows a finger that pushes it away. */
export function Drawer({ isOpen, onClose, children }: DrawerProps) {
  const { colors, isDark } = useTheme();
  const width = Math.min(MAX_WIDTH, Math.round(useWindowDimensions().width * 0.84));
  // Reduced motion drops the slide but keeps the fade.
  const slideMs = useReducedMotion() ? 0 : 200;
  const fade = useMotionValue(0);
  const slide = useMotionValue(-width);
  const isShown = usePresence(isOpen, {
    enter: () => Animated.parallel([timeTo(fade, 1, 200, EASE_IN), timeTo(slide, 0, slideMs, EASE_IN)]),
    exit: () => Animated.parallel([timeTo(fade, 0, 150), timeTo(slide, -width, slideMs)]),
  });

  const settle = () => springTo(slide, 0, { speed: 20, bounciness: 0 }).start();
  // Claims a drag that is clearly sideways: 12 to the left with 5 down passes, with 9 down it
  // doesn't (12 < 13.5), which leaves scrolling to the list.
  const drag = useDragGesture({
    claims: ({ dx, dy }) => dx < -8 && Math.abs(dx) > 1.5 * Math.abs(dy),
    onMove: ({ dx }) => slide.setValue(Math.min(0, dx)),
    onRelease: ({ dx, vx }) => (-dx > width * CLOSING_SHARE || -vx > CLOSING_SPEED ? onClose() : settle()),
    onCancel: settle,
  });

  // Has to stay below the hooks, which must run on every render.
  if (!isShown) return null;
  return (
    <Window onRequestClose={onClose} isLeaving={!isOpen}>
      <Backdrop opacity={fade} color={`rgba(0, 0, 0, ${isDark ? 0.65 : 0.45})`} onPress={() => onClose()} />
      <Animated.View style={{ flex: 1, width, transform: [{ translateX: slide }] }}>
        <View
          {...drag}
          testID="side-menu"
          className="flex-1 overflow-hidden rounded-r-3xl border-r web:touch-pan-y web:select-none"
          style={{ backgroundColor: colors.background, borderColor: colors.border }}
        >
          {children}
        </View>
      </Animated.View>
    </Window>
  );
}

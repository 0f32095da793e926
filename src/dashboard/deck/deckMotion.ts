import { Animated, Easing } from 'react-native';
import { Haptics } from '@/ui/motion/haptics';
import { NATIVE_DRIVER, springTo, timeTo } from '@/ui/motion/motion';
import type { Drag } from '@/ui/motion/useDragGesture';

const FLIGHT_MS = 210;
const REST_AFTER_FLIGHT_MS = 50;
const FLING_DISTANCE = 50;
const SPRING = { friction: 8, tension: 50 };

/** The card that is moved, the window's width, and what follows once the card is out of sight. */
export type Flight = { position: Animated.ValueXY; width: number; onGone: () => void };

/**
 * Native from the start. Once the native driver has moved a view, Android ignores every transform and opacity that
 * comes another way, and each card is moved along with the one before it.
 */
export function createPosition(): Animated.ValueXY {
  const axis = () => new Animated.Value(0, { useNativeDriver: NATIVE_DRIVER });
  return new Animated.ValueXY({ x: axis(), y: axis() });
}

/** Moves the front card: with the finger, back to its place, or out of the window. */
export class DeckMotion {
  private isFlying = false;
  private isDragged = false;
  private timer?: ReturnType<typeof setTimeout>;

  /** A browser ends a drag of the mouse with a click, which is no tap. */
  takesTaps = () => !this.isFlying && !this.isDragged;

  follow(position: Animated.ValueXY, { dx, dy }: Drag): void {
    if (this.isFlying) return;
    this.isDragged = true;
    position.setValue({ x: dx, y: 0.22 * dy });
  }

  /** Ends a drag; one that was taken away has no distance. */
  release(flight: Flight, dx = 0): void {
    setTimeout(() => {
      this.isDragged = false;
    });
    if (this.isFlying) return;
    const { x, y } = flight.position;
    if (Math.abs(dx) > FLING_DISTANCE) this.flyOut(flight, Math.sign(dx));
    else Animated.parallel([springTo(x, 0, SPRING), springTo(y, 0, SPRING)]).start();
  }

  flyOut({ position, width, onGone }: Flight, direction: number): void {
    if (this.isFlying) return;
    this.isFlying = true;
    Haptics.light();
    const ease = { easing: Easing.out(Easing.cubic) };
    Animated.parallel([
      timeTo(position.x, direction * (width + 80), FLIGHT_MS, ease),
      timeTo(position.y, 12, FLIGHT_MS, ease),
    ]).start(() => {
      onGone();
      // Put back at once, the card would flash in front before it is drawn in its new place.
      this.timer = setTimeout(() => {
        position.setValue({ x: 0, y: 0 });
        this.isFlying = false;
      }, REST_AFTER_FLIGHT_MS);
    });
  }

  stop = () => {
    clearTimeout(this.timer);
    this.isFlying = false;
  };
}

/** The look of a place in the stack. As the front card leaves, each one behind grows into the place before it. */
export function poseOf(place: number, front: Animated.ValueXY, width: number, isDark: boolean) {
  const along = <T extends number[] | string[]>(outputRange: T, reach = 0.7 * width) =>
    front.x.interpolate({ inputRange: [-reach, 0, reach], outputRange, extrapolate: 'clamp' });

  if (place === 0) {
    const rotate = along(['-10deg', '0deg', '10deg'], width);
    return {
      opacity: along([0.15, 1, 0.15]),
      transform: [{ translateX: front.x }, { translateY: front.y }, { rotate }],
    };
  }
  if (place === 1) {
    const rotate = along(['0deg', '-1.8deg', '0deg']);
    return {
      opacity: along([1, 0.92, 1]),
      transform: [{ translateY: along([0, -10, 0]) }, { scale: along([1, 0.96, 1]) }, { rotate }],
    };
  }
  const rotate = along(['-1.8deg', '1.6deg', '-1.8deg']);
  // Not a plain number, which Android would ignore on the card that has just faded out of the front.
  const opacity = isDark ? 0.45 : 0.65;
  return {
    opacity: along([opacity, opacity, opacity]),
    transform: [{ translateY: along([-10, -18, -10]) }, { scale: along([0.96, 0.92, 0.96]) }, { rotate }],
  };
}

/** The cards behind are tinted, or they would vanish into a white page. The tint clears as one comes to the front. */
export function tintOf(place: number, front: Animated.ValueXY, width: number) {
  const outputRange = place === 1 ? [0, 0.14, 0] : [0.14, 0.14, 0.14];
  return front.x.interpolate({ inputRange: [-0.7 * width, 0, 0.7 * width], outputRange, extrapolate: 'clamp' });
}

import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** The transforms in the order in which they apply, each with its unit in a browser. */
export const TRANSFORM_UNITS = {
  translateX: 'px',
  translateY: 'px',
  rotateX: 'deg',
  rotateY: 'deg',
  rotate: 'deg',
  scale: '',
} as const;

export type Transform = keyof typeof TRANSFORM_UNITS;
/** Further stops are passed at even times, one way only. */
export type Span = readonly [from: number, to: number, ...further: number[]];

export type EndlessMotionProps = Partial<Record<Transform | 'opacity', Span>> & {
  /** The time of one way. */
  durationMs: number;
  /** There and back, slowing at both ends. Otherwise it goes one way at an even pace, and starts over. */
  swings?: boolean;
  /** A wait at the start of each round. */
  waitMs?: number;
  /** The share of the first round that it skips. */
  startAt?: number;
  perspective?: number;
  isMoving?: boolean;
  /** Holds it where it stands. */
  isHeld?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

const NAMES = Object.keys(TRANSFORM_UNITS) as Transform[];
const SWING_STEPS = 32;
const SWING = Array.from(
  { length: SWING_STEPS + 1 },
  (_, step) => (1 - Math.cos((2 * Math.PI * step) / SWING_STEPS)) / 2,
);

/** Where the path is at a share of the way. */
function pointOn(path: Span, share: number): number {
  const at = share * (path.length - 1);
  const stop = Math.min(Math.floor(at), path.length - 2);
  const [from = 0, to = 0] = path.slice(stop);
  return from + (at - stop) * (to - from);
}

/** One round of the motion: its length, and the values of what moves at its moments, which run from 0 to 1. */
export function roundOf(props: EndlessMotionProps) {
  const { swings, durationMs, waitMs = 0 } = props;
  const paths = [props.opacity, ...NAMES.map((name) => props[name])].filter((path) => path !== undefined);
  const lastStop = Math.max(...paths.map((path) => path.length - 1));
  const way = swings ? SWING : Array.from({ length: lastStop + 1 }, (_, stop) => stop / lastStop);
  const movingMs = swings ? 2 * durationMs : durationMs;
  const roundMs = waitMs + movingMs;
  const wait = waitMs > 0 ? [0] : [];
  const shares = [...wait, ...way];
  const along = (path: Span) => shares.map((share) => pointOn(path, share));
  return {
    roundMs,
    moments: [...wait, ...way.map((_, step) => (waitMs + (movingMs * step) / (way.length - 1)) / roundMs)],
    opacity: props.opacity && along(props.opacity),
    transforms: NAMES.flatMap((name) => {
      const span = props[name];
      return span ? [{ name, values: along(span) }] : [];
    }),
  };
}

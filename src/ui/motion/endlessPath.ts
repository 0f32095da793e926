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
export type Span = readonly [from: number, to: number];

export type EndlessMotionProps = Partial<Record<Transform | 'opacity', Span>> & {
  /** The time of one way. */
  durationMs: number;
  /** There and back, slowing at both ends. Otherwise it goes one way at an even pace, and starts over. */
  swings?: boolean;
  /** A wait at the start of each round. */
  waitMs?: number;
  perspective?: number;
  isMoving?: boolean;
  /** Holds it where it stands. */
  isHeld?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

const SWING_STEPS = 32;
const SWING = Array.from(
  { length: SWING_STEPS + 1 },
  (_, step) => (1 - Math.cos((2 * Math.PI * step) / SWING_STEPS)) / 2,
);

/** One round of the motion: its length, and the values of what moves at its moments, which run from 0 to 1. */
export function roundOf(props: EndlessMotionProps) {
  const { swings, durationMs, waitMs = 0 } = props;
  const way = swings ? SWING : [0, 1];
  const movingMs = swings ? 2 * durationMs : durationMs;
  const roundMs = waitMs + movingMs;
  const wait = waitMs > 0 ? [0] : [];
  const shares = [...wait, ...way];
  const along = ([from, to]: Span) => shares.map((share) => from + share * (to - from));
  return {
    roundMs,
    moments: [...wait, ...way.map((_, step) => (waitMs + (movingMs * step) / (way.length - 1)) / roundMs)],
    opacity: props.opacity && along(props.opacity),
    transforms: (Object.keys(TRANSFORM_UNITS) as Transform[]).flatMap((name) => {
      const span = props[name];
      return span ? [{ name, values: along(span) }] : [];
    }),
  };
}

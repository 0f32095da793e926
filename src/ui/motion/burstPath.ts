import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** Both start fast and ease out, as Bézier control points. */
export const BURST_CURVES = { quad: [1 / 3, 2 / 3, 2 / 3, 1], cubic: [1 / 3, 1, 2 / 3, 1] } as const;

/** Values along the eased progress, which runs from 0 to 1. */
export type Stops = readonly (readonly [progress: number, value: number])[];

type Point = readonly [x: number, y: number];

export type BurstMotionProps = {
  /** Each new value plays it from the start; 0 plays nothing. */
  cue: number;
  durationMs: number;
  curve: keyof typeof BURST_CURVES;
  from?: Point;
  to: Point;
  /** Begins and ends at 0. */
  opacity: Stops;
  scale: Stops;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

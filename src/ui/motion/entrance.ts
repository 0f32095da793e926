import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type EntranceProps = {
  delay?: number;
  duration?: number;
  /** How far below its place the content starts. */
  distance?: number;
  /** Accepted, without effect. */
  depthDeg?: number;
  perspective?: number;
  className?: string;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export const ENTRANCE = { durationMs: 460, distance: 18, scale: 0.96 };

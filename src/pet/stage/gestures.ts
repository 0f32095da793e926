import { TAPS_IN_A_COMBO } from '../actions';

export const LONG_PRESS_MS = 420;
const RUN_MS = 1400;

export type Press = { atMs: number; isLong: boolean };

/** Counts a press among the taps before it, on whichever zone. A combo and a long press end the run. */
export function countPress(history: readonly number[], { atMs, isLong }: Press): { count: number; history: number[] } {
  if (isLong) return { count: 1, history: [] };
  const run = [...history.filter((earlier) => atMs - earlier <= RUN_MS), atMs];
  return { count: run.length, history: run.length >= TAPS_IN_A_COMBO ? [] : run };
}

/*
 * Describes a lantern game by its chapter and the player's taps, and derives the board and the
 * score from them.
 */
import type { Cell } from '../puzzles/grid';
import { buildLanternBoard } from '../puzzles/lantern';
import { LANTERN_CHAPTERS, type LanternChapter } from '../puzzles/lanternChapters';

export type LanternGame = { chapter: LanternChapter; taps: Cell[]; hint?: Cell };

/** An index past the last chapter opens the first. */
export const openChapter = (index: number): LanternGame => ({
  chapter: LANTERN_CHAPTERS[index] ?? LANTERN_CHAPTERS[0],
  taps: [],
});

export const boardOf = ({ chapter, taps }: LanternGame) =>
  buildLanternBoard(chapter.size, [...chapter.seedTaps, ...taps]);

/**
 * The bonus shrinks by 20 a tap and ends three over par: size 3 with par 2 gives 90 + 60 = 150 for
 * 2 taps and 90 from 5 taps on.
 */
export const lanternScore = ({ size, parMoves }: LanternChapter, taps: number) =>
  30 * size + Math.max(0, 20 * (parMoves - taps + 3));

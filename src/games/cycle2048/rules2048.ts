/*
 * Keeps a 2048 game as plain values, where each move or undo gives a new game and leaves the old
 * one whole. The numbers come from the puzzle's own slide function; this code adds tiles with
 * lasting ids, so that a view can follow each one. Tiles must always match the board: move carries
 * the old ones along their paths, then withNewTiles fills whatever cell is left over.
 */
import {
  type Board2048,
  createInitial2048Board,
  type Direction2048,
  slide2048Board,
  trace2048Slide,
} from '../puzzles/cycle2048';
import type { Cell } from '../puzzles/grid';

/** A tile keeps its id while it slides and doubles, so that the board can show its way. */
export type Tile = {
  id: number;
  value: number;
  cell: Cell;
  /** It ran into another in the last move, and lies beneath that until the next. */
  isAbsorbed?: boolean;
};

/**
 * What an undo brings back. The undo count and the next id are left out, so neither is turned
 * back.
 */
type Position = { board: Board2048; tiles: Tile[]; score: number; moves: number };

export type Game2048 = Position & { history: Position[]; undosLeft: number; nextId: number };

const UNDOS = 3;
const HISTORY_LENGTH = 10;
const SHORTEST_SWIPE = 16;

const isAt = (one: Cell, other: Cell) => one[0] === other[0] && one[1] === other[1];

/** Gives a tile to each value on the board that has none yet. */
function withNewTiles(game: Game2048): Game2048 {
  // Row by row from the top, so the ids of a fresh board follow reading order.
  const added = game.board
    .flatMap((values, row) => values.map((value, column) => ({ value, cell: [row, column] as const })))
    .filter(({ value, cell }) => value > 0 && !game.tiles.some((tile) => isAt(tile.cell, cell)))
    .map((tile, nth) => ({ ...tile, id: game.nextId + nth }));
  return { ...game, tiles: [...game.tiles, ...added], nextId: game.nextId + added.length };
}

export const newGame = (board: Board2048 = createInitial2048Board(), nextId = 0): Game2048 =>
  withNewTiles({ board, tiles: [], score: 0, moves: 0, history: [], undosLeft: UNDOS, nextId });

/** Undefined when nothing can move that way. */
export function move(game: Game2048, direction: Direction2048): { game: Game2048; mergedMax: number } | undefined {
  const { board, moved, scoreGained, mergedMax } = slide2048Board(game.board, direction);
  if (!moved) return undefined;

  const paths = trace2048Slide(game.board, direction);
  // Tiles absorbed in the move before have had their slide and are dropped here.
  const standing = game.tiles.filter((tile) => !tile.isAbsorbed);
  const tiles = standing.map((tile) => {
    // A tile without a path stays where it is.
    const { to = tile.cell, isAbsorbed } = paths.find(({ from }) => isAt(from, tile.cell)) ?? {};
    // In 2, 2, 2, 0 moved right, the middle tile keeps its 2 beneath the third, which reads the
    // merged 4 from the new board.
    return { id: tile.id, cell: to, isAbsorbed, value: isAbsorbed ? tile.value : (board[to[0]]?.[to[1]] ?? 0) };
  });
  // Saves the tiles as they stood, so an undo returns both halves of a merge under their old ids.
  const before = { board: game.board, tiles: standing, score: game.score, moves: game.moves };
  const history = [...game.history, before].slice(-HISTORY_LENGTH);
  const after = { ...game, board, tiles, score: game.score + scoreGained, moves: game.moves + 1, history };
  return { game: withNewTiles(after), mergedMax };
}

export const canUndo = ({ undosLeft, history }: Game2048) => undosLeft > 0 && history.length > 0;

/**
 * The saved position overwrites board, tiles, score and moves. With nothing to undo, the same
 * object comes back.
 */
export const undo = (game: Game2048): Game2048 =>
  canUndo(game)
    ? { ...game, ...game.history.at(-1), history: game.history.slice(0, -1), undosLeft: game.undosLeft - 1 }
    : game;

export function directionOfSwipe({ dx, dy }: { dx: number; dy: number }): Direction2048 | undefined {
  // The longer axis is measured, so a drag of 15 by 15 is still too short.
  if (Math.max(Math.abs(dx), Math.abs(dy)) < SHORTEST_SWIPE) return undefined;
  if (Math.abs(dx) > Math.abs(dy)) return dx > 0 ? 'right' : 'left';
  return dy > 0 ? 'down' : 'up';
}

import { sum } from '@/base/numbers';
import { type Cell, cloneGrid, type Grid, mapGrid, squareGrid } from './grid';

/** 0 is an empty cell. */
export type Board2048 = Grid<number>;

/** The way the tiles travel. */
export type Direction2048 = 'left' | 'right' | 'up' | 'down';

export type Slide2048Result = {
  /** With one new tile when anything moved. */
  board: number[][];
  moved: boolean;
  scoreGained: number;
  /** The largest tile that a merge made; 0 when nothing merged. */
  mergedMax: number;
};

const SIZE = 4;
const SHARE_OF_TWOS = 0.88;

export function spawnRandomTile(board: Board2048): number[][] {
  const emptyPlaces = board.flat().flatMap((value, place) => (value === 0 ? [place] : []));
  const place = emptyPlaces[Math.floor(Math.random() * emptyPlaces.length)];
  const tile = Math.random() < SHARE_OF_TWOS ? 2 : 4;
  return mapGrid(board, (value, row, column) => (row * SIZE + column === place ? tile : value));
}

export const createInitial2048Board = (): number[][] => spawnRandomTile(spawnRandomTile(squareGrid(SIZE, 0)));

export function slideLineLeft(values: readonly number[]): { line: number[]; gained: number; mergedMax: number } {
  const tiles: number[] = [];
  const merged: number[] = [];
  /** The last tile, unless a merge made it: none merges twice in a move. */
  let open: number | undefined;
  for (const value of values.filter(Boolean)) {
    if (value === open) {
      tiles[tiles.length - 1] = 2 * value;
      merged.push(2 * value);
      open = undefined;
    } else {
      tiles.push(value);
      open = value;
    }
  }
  return {
    line: values.map((_, at) => tiles[at] ?? 0),
    gained: sum(merged),
    mergedMax: Math.max(0, ...merged),
  };
}

const mirror = (board: Board2048) => board.map((row) => [...row].reverse());
const transpose = (board: Board2048) => mapGrid(board, (_, row, column) => board[column]?.[row] ?? 0);

/** Turns the board so that its rows run from the edge that the tiles travel to. A second turn undoes the first. */
function turn(board: Board2048, direction: Direction2048): Board2048 {
  if (direction === 'left') return board;
  if (direction === 'right') return mirror(board);
  return direction === 'down' ? mirror(transpose(mirror(board))) : transpose(board);
}

export function slide2048Board(board: Board2048, direction: Direction2048): Slide2048Result {
  const slides = turn(board, direction).map(slideLineLeft);
  const slid = turn(
    slides.map(({ line }) => line),
    direction,
  );
  const moved = slid.some((values, row) => values.some((value, column) => value !== board[row]?.[column]));
  return {
    board: moved ? spawnRandomTile(slid) : cloneGrid(board),
    moved,
    scoreGained: sum(slides.map(({ gained }) => gained)),
    mergedMax: Math.max(...slides.map(({ mergedMax }) => mergedMax)),
  };
}

export type TilePath = {
  from: Cell;
  to: Cell;
  /** It runs into the tile ahead of it, which doubles. */
  isAbsorbed: boolean;
};

/** The way of every tile in a move. */
export function trace2048Slide(board: Board2048, direction: Direction2048): TilePath[] {
  const cellAt = (place = 0): Cell => [Math.floor(place / SIZE), place % SIZE];
  const values = board.flat();
  const places = mapGrid(board, (_, row, column) => row * SIZE + column);

  return turn(places, direction).flatMap((line) => {
    const tiles = line.filter((place) => values[place]);
    return slideLineLeft(line.map((place) => values[place] ?? 0)).line.flatMap((value, at) => {
      const count = value === values[tiles[0] ?? -1] ? 1 : 2;
      return tiles
        .splice(0, count)
        .map((place, nth) => ({ from: cellAt(place), to: cellAt(line[at]), isAbsorbed: nth > 0 }));
    });
  });
}

export function canMove2048(board: Board2048): boolean {
  return board.some((values, row) =>
    values.some((value, column) => value === 0 || value === values[column + 1] || value === board[row + 1]?.[column]),
  );
}

export const getMax2048Tile = (board: Board2048): number => Math.max(0, ...board.flat());

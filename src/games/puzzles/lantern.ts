import { type Cell, type Grid, mapGrid, squareGrid } from './grid';

/** True is a lit lantern. */
export type LanternBoard = Grid<boolean>;

/** Flips a lantern and its neighbours above, below, left and right. */
export function toggleLanternCell(board: LanternBoard, tappedRow: number, tappedColumn: number): boolean[][] {
  return mapGrid(board, (isLit, row, column) =>
    Math.abs(row - tappedRow) + Math.abs(column - tappedColumn) <= 1 ? !isLit : isLit,
  );
}

export function buildLanternBoard(size: number, seedTaps: readonly Cell[]): boolean[][] {
  return seedTaps.reduce((board, [row, column]) => toggleLanternCell(board, row, column), squareGrid(size, true));
}

export const isLanternBoardSolved = (board: LanternBoard): boolean => board.flat().every(Boolean);

export function countLitLanternCells(board: LanternBoard): { lit: number; total: number } {
  const cells = board.flat();
  return { lit: cells.filter(Boolean).length, total: cells.length };
}

/**
 * The taps that light the whole board. Some sets of taps change nothing on the larger boards, so the
 * list may not be empty when the board is already lit.
 */
export function computeRemainingSolutionTaps(seedTaps: readonly Cell[], playerTaps: readonly Cell[]): Cell[] {
  // A cancelled tap stays in the map, so that it comes back in its old place.
  const marks = new Map<string, { cell: Cell; isOn: boolean }>();
  for (const cell of [...seedTaps, ...playerTaps]) {
    marks.set(cell.join(), { cell, isOn: !marks.get(cell.join())?.isOn });
  }
  return [...marks.values()].filter(({ isOn }) => isOn).map(({ cell }) => cell);
}

import { seededRandom } from '@test/seededRandom';
import type { Cell } from './grid';
import {
  buildLanternBoard,
  computeRemainingSolutionTaps,
  countLitLanternCells,
  isLanternBoardSolved,
  type LanternBoard,
  toggleLanternCell,
} from './lantern';
import { LANTERN_CHAPTERS } from './lanternChapters';

const tapAll = (board: LanternBoard, taps: readonly Cell[]) =>
  taps.reduce((tapped, cell) => toggleLanternCell(tapped, ...cell), board);

/** Tries every set of taps in the top row; each dim lantern then leaves only the tap below it. */
function fewestTaps(start: LanternBoard): number {
  const size = start.length;
  const counts = Array.from({ length: 2 ** size }, (_, topRow) => {
    let board = start;
    let count = 0;
    for (let place = 0; place < size * size; place++) {
      const [row, column] = [Math.floor(place / size), place % size];
      const isTapped = row === 0 ? topRow & (1 << column) : !board[row - 1]?.[column];
      if (!isTapped) continue;
      board = toggleLanternCell(board, row, column);
      count += 1;
    }
    return isLanternBoardSolved(board) ? count : Number.POSITIVE_INFINITY;
  });
  return Math.min(...counts);
}

it('taps flip a cross that stops at the edges', () => {
  const lit = LANTERN_CHAPTERS.map(({ size, seedTaps }) => countLitLanternCells(buildLanternBoard(size, seedTaps)));
  expect(lit.map(({ lit, total }) => `${lit}/${total}`).join(' ')).toBe('3/9 6/9 5/9 9/16 0/16 5/16 13/25 12/25');
});

describe.each(LANTERN_CHAPTERS)('chapter $chapter', ({ chapter, size, seedTaps, parMoves }) => {
  it('can be solved at its par and not below', () => {
    expect(fewestTaps(buildLanternBoard(size, seedTaps))).toBe(parMoves);
  });

  it('is solved by the hints after each of 100 random taps', () => {
    const random = seededRandom(chapter);
    const taps: Cell[] = [];
    while (taps.length < 100) {
      taps.push([random(size), random(size)]);
      const board = tapAll(buildLanternBoard(size, seedTaps), taps);
      expect(isLanternBoardSolved(tapAll(board, computeRemainingSolutionTaps(seedTaps, taps)))).toBe(true);
    }
  });
});

it.each([
  ['01', '21'],
  ['01 01', '01 21'], // back in its old place
  ['22 00 22', '01 21 00'],
  ['22 00 22 22', '01 21 22 00'],
])('after the taps %s the hints are %s', (taps, hints) => {
  const cells = (text: string) => text.split(' ').map(([row, column]): Cell => [Number(row), Number(column)]);
  expect(computeRemainingSolutionTaps(cells('01 21'), cells(taps))).toEqual(cells(hints));
});

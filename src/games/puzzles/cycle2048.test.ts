import { seededRandom } from '@test/seededRandom';
import { sum } from '@/base/numbers';
import {
  type Board2048,
  canMove2048,
  createInitial2048Board,
  getMax2048Tile,
  slide2048Board,
  slideLineLeft,
  spawnRandomTile,
} from './cycle2048';
import { getCycle2048Chapter } from './cycle2048Story';
import { cloneGrid } from './grid';

const DIRECTIONS = ['left', 'right', 'up', 'down'] as const;

const boardOf = (text: string) => text.split('/').map((row) => [...row].map(Number));
const tilesOf = (board: Board2048) => board.flat().filter(Boolean);
/** What it earns to build every tile from twos. */
const worthOf = (board: Board2048) => sum(tilesOf(board).map((tile) => tile * (Math.log2(tile) - 1)));

it.each([
  [[2, 2, 2, 2], [4, 4, 0, 0], 8, 4],
  [[2, 2, 4, 0], [4, 4, 0, 0], 4, 4], // a merged tile waits for the next move
  [[4, 0, 4, 8], [8, 8, 0, 0], 8, 8],
  [[4, 4, 8, 8], [8, 16, 0, 0], 24, 16],
  [[0, 2, 4, 2], [2, 4, 2, 0], 0, 0],
])('the line %j slides to %j', (values, line, gained, mergedMax) => {
  expect(slideLineLeft(values)).toEqual({ line, gained, mergedMax });
});

it.each([
  ['left', '2220/0008/0000/0000', '4220/8000/0000/0000'],
  ['right', '2220/8000/0000/0000', '2024/0008/0000/0000'],
  ['up', '0200/0200/0280/0000', '2480/0200/0000/0000'],
  ['down', '0280/0200/0200/0000', '2000/0000/0200/0480'],
] as const)('%s merges from its own edge, and a tile comes to the first free cell', (direction, before, after) => {
  jest.spyOn(Math, 'random').mockReturnValue(0);
  expect(slide2048Board(boardOf(before), direction)).toEqual({
    board: boardOf(after),
    moved: true,
    scoreGained: 4,
    mergedMax: 4,
  });
});

it.each([
  [0.8799, '2222/2022/2222/2222'],
  [0.88, '2222/2022/2222/2224'],
])('the cell is drawn first, then the value by %d', (draw, after) => {
  jest.spyOn(Math, 'random').mockReturnValueOnce(0.5).mockReturnValueOnce(draw);
  expect(spawnRandomTile(boardOf('2222/2022/2222/2220'))).toEqual(boardOf(after));
});

it.each([
  [0, 1],
  [8, 1],
  [16, 2],
  [4096, 6],
])('the tile %d belongs to chapter %d', (tile, chapterNo) => {
  expect(getCycle2048Chapter(tile).chapterNo).toBe(chapterNo);
});

it('loses no tile and no point in 40 random games, which end just when no move is left', () => {
  const random = seededRandom(2048);
  jest.spyOn(Math, 'random').mockImplementation(() => random(10_000) / 10_000);
  for (let game = 0; game < 40; game++) {
    let board = createInitial2048Board();
    expect(tilesOf(board)).toHaveLength(2);
    while (canMove2048(board)) {
      const before = cloneGrid(board);
      const slides = DIRECTIONS.map((direction) => slide2048Board(board, direction));
      expect(board).toEqual(before);
      for (const still of slides.filter(({ moved }) => !moved)) {
        expect(still).toEqual({ board, moved: false, scoreGained: 0, mergedMax: 0 });
      }

      const moves = slides.filter(({ moved }) => moved);
      const move = moves[random(moves.length)];
      if (!move) throw new Error(`No move on ${board.join('/')}`);
      const newTile = sum(tilesOf(move.board)) - sum(tilesOf(board));
      expect([2, 4]).toContain(newTile);
      expect(worthOf(move.board) - worthOf(board)).toBe(move.scoreGained + (newTile === 4 ? 4 : 0));
      expect(getMax2048Tile(move.board)).toBe(Math.max(getMax2048Tile(board), move.mergedMax, newTile));
      board = move.board;
    }
    expect(DIRECTIONS.filter((direction) => slide2048Board(board, direction).moved)).toEqual([]);
  }
});

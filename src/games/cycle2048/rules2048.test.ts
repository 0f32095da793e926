/*
 * Checks that the list of tiles and the board of numbers never drift apart, since move updates
 * them by separate routes. One fixed row shows ids and absorbed tiles exactly, and a long game
 * checks the same agreement after each move. The swipe cases cover the shortest length and the
 * ties.
 */
import { seededRandom } from '@test/seededRandom';
import { mapGrid, squareGrid } from '../puzzles/grid';
import { canUndo, directionOfSwipe, type Game2048, move, newGame, undo } from './rules2048';

const DIRECTIONS = ['left', 'down', 'right', 'up'] as const;

/**
 * Adds up the standing tiles in a cell, so two tiles wrongly sharing one would show as a wrong
 * number.
 */
const boardOfTiles = ({ tiles }: Game2048) =>
  mapGrid(squareGrid(4, 0), (_, row, column) =>
    tiles
      .filter(({ cell, isAbsorbed }) => !isAbsorbed && cell[0] === row && cell[1] === column)
      .reduce((total, { value }) => total + value, 0),
  );

// A length of 15 is too short and 16 is enough. Equal distances count as vertical.
it.each([
  [15, -15, undefined],
  [-16, 0, 'left'],
  [21, 20, 'right'],
  [20, 20, 'down'],
  [20, -20, 'up'],
])('a swipe by %d, %d goes %s', (dx, dy, direction) => {
  expect(directionOfSwipe({ dx, dy })).toBe(direction);
});

it('of three equal tiles, the two ahead merge and the third follows', () => {
  const game = newGame([[2, 2, 2, 0], ...squareGrid(4, 0).slice(1)]);
  expect(move(game, 'up')).toBeUndefined();
  // Leaves out tiles after the first three, because the one added by the move has no fixed place.
  expect(move(game, 'right')?.game.tiles.slice(0, 3)).toEqual([
    { id: 0, value: 2, cell: [0, 2], isAbsorbed: false },
    { id: 1, value: 2, cell: [0, 3], isAbsorbed: true },
    { id: 2, value: 4, cell: [0, 3], isAbsorbed: false },
  ]);
});

it('the tiles show the board through a whole game, and three undos take three moves back', () => {
  const below = seededRandom(7);
  let game = newGame();
  const positions = [game];
  for (let count = 0; count < 400; count++) {
    const moved = move(game, DIRECTIONS[below(4)] ?? 'up');
    // Blocked directions are skipped, so each entry in positions is one real move.
    if (!moved) continue;
    game = moved.game;
    positions.push(game);
    expect(boardOfTiles(game)).toEqual(game.board);
    expect(new Set(game.tiles.map(({ id }) => id)).size).toBe(game.tiles.length);
  }

  // The fourth undo finds none left and changes nothing.
  const undone = undo(undo(undo(undo(game))));
  // The last entry is the present position, so the fourth from the end is three moves back.
  const { board, score, moves } = positions.at(-4) ?? game;
  expect(undone).toMatchObject({ board, score, moves, undosLeft: 0 });
  expect(boardOfTiles(undone)).toEqual(board);
  expect(canUndo(undone)).toBe(false);
});

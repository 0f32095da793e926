import {
  accuracyOf,
  advance,
  type BloomGame,
  MEMORY_BLOOM_DIFFICULTIES as LEVELS,
  newGame,
  pause,
  pickNextPad,
  replay,
  resume,
  tapPad,
  waitMs,
} from './bloomRules';

const watch = (game: BloomGame): BloomGame => (waitMs(game) === null ? game : watch(advance(game)));
const repeat = (game: BloomGame) => game.sequence.reduce(tapPad, game);
const tapFirst = (game: BloomGame) => tapPad(game, game.sequence[0] ?? 0);
const tapWrong = (game: BloomGame) => tapPad(game, game.sequence[game.progress] === 0 ? 1 : 0);

type Step = (game: BloomGame) => BloomGame;

/** Plays to the end without a fault, after the steps given. */
function play(game: BloomGame, steps: Step[]): BloomGame {
  const [step = repeat, ...later] = steps;
  return game.phase === 'completed' ? game : play(step(watch(game)), later);
}

it.each<[keyof typeof LEVELS, string, Step[], number, number]>([
  ['easy', 'no fault', [], 665, 100],
  ['medium', 'no fault', [], 895, 100],
  ['hard', 'no fault', [], 1160, 100],
  ['easy', 'both replays spent', [replay, replay, replay], 625, 100],
  ['easy', 'a mistake, after which a tap scores again', [repeat, tapFirst, tapWrong], 685, 95],
  ['easy', 'a pause just after a round', [(game) => resume(pause(repeat(game)))], 665, 100],
  [
    'easy',
    'a pause in her repetition',
    [tapFirst, (game) => tapPad(resume(pause(game)), game.sequence[1] ?? 0)],
    665,
    100,
  ],
])('%s with %s', (key, _, steps, score, accuracy) => {
  const done = play(newGame(LEVELS[key]), steps);
  expect([done.score, accuracyOf(done), done.round]).toEqual([score, accuracy, LEVELS[key].targetRounds]);
});

it.each([
  ['easy', [280, 800, 960, 1480, 1700]],
  ['hard', [280, 680, 800, 1200, 1380]],
] as const)('the first playback of %s changes at %j ms', (key, moments) => {
  const seen: number[] = [];
  for (let game = newGame(LEVELS[key]); game.phase === 'watching'; game = advance(game)) {
    seen.push((seen.at(-1) ?? 0) + (waitMs(game) ?? 0));
  }
  expect(seen).toEqual(moments);
});

it('a paused playback takes no time, and starts over', () => {
  const paused = pause(advance(advance(advance(newGame(LEVELS.easy)))));
  expect(waitMs(paused)).toBeNull();
  expect(advance(resume(paused)).shown).toEqual({ step: 0, isLit: true });
});

it('a pad may come twice in a row, but never three times', () => {
  const drawnAfter = (sequence: number[]) => new Set(Array.from({ length: 300 }, () => pickNextPad(sequence, 4)));
  expect(drawnAfter([1, 3])).toEqual(new Set([0, 1, 2, 3]));
  expect(drawnAfter([3, 3])).toEqual(new Set([0, 1, 2]));
});

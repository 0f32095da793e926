/*
 * Plays whole deals through the pure functions of flowerRules.ts, without timers or a screen.
 * `play` folds a string of steps over a deal and calls `endShowing` after each step, as a timer
 * would in the game. The deck is shuffled, so `turn` looks for fitting cards instead of using
 * fixed places.
 */
import {
  canGlimpse,
  cardGeometry,
  type Deal,
  endShowing,
  glimpse,
  isAllOpen,
  FLOWER_MATCH_DIFFICULTIES as LEVELS,
  newDeal,
  pairsFound,
  pickCard,
  scoreDeal,
  withPause,
} from './flowerRules';

/** Turns two cards that are a pair ("p") or not ("m"). */
function turn(deal: Deal, kind: string): Deal {
  const hidden = deal.deck.filter((card) => !card.isMatched);
  const [first, ...others] = hidden;
  // Looks for the same flower on "p" and another one on "m", so "m" needs at least two pairs still
  // hidden.
  const second = others.find((card) => (card.flowerKey === first?.flowerKey) === (kind === 'p'));
  return [first, second].reduce(
    (before, card) =>
      pickCard(
        before,
        deal.deck.findIndex(({ id }) => id === card?.id),
      ),
    deal,
  );
}

/** "g" is a glimpse. */
const play = (deal: Deal, steps: string) =>
  [...steps].reduce((before, step) => endShowing(step === 'g' ? glimpse(before) : turn(before, step)), deal);

// The fourth row by hand: runs of 2, 1 and 5 pairs bring 85 + 35 + 325, the base is 220 - 4 * 8 =
// 188, and one glimpse left adds 25, which makes 658.
it.each([
  ['easy', 'p'.repeat(8), 970, 100, 8],
  ['medium', 'p'.repeat(10), 1415, 100, 10],
  ['hard', 'p'.repeat(18), 3575, 100, 18],
  ['easy', 'mppmmpmppgppp', 658, 67, 5], // a glimpse doesn't end the run
  ['easy', `${'m'.repeat(32)}${'p'.repeat(8)}`, 700 + 90 + 50, 20, 8], // the base at its floor
] as const)('%s played %s scores %d', (key, steps, score, accuracy, bestStreak) => {
  const done = play(newDeal(LEVELS[key]), steps);
  expect(isAllOpen(done)).toBe(true);
  expect({ ...scoreDeal(done), bestStreak: done.bestStreak }).toEqual({ score, accuracy, bestStreak });
});

it.each<[string, (deal: Deal) => Deal]>([
  ['a move is judged', (deal) => turn(deal, 'm')],
  ['she glimpses', glimpse],
  ['it is paused', (deal) => withPause(deal, true)],
])('while %s, no card and no glimpse is taken', (_, begin) => {
  const deal = begin(newDeal(LEVELS.easy));
  // `toBe` asks for the very same object: a refused pick makes no copy.
  expect(
    pickCard(
      deal,
      deal.deck.findIndex((card) => !card.isFlipped),
    ),
  ).toBe(deal);
  expect(canGlimpse(deal)).toBe(false);
});

it('an open card is not its own pair, and stands in the way of a glimpse', () => {
  const deal = pickCard(newDeal(LEVELS.easy), 3);
  expect(pickCard(deal, 3)).toBe(deal);
  expect(canGlimpse(deal)).toBe(false);
});

it('a pause ends a glimpse, which stays spent, but not a judgement', () => {
  const deal = newDeal(LEVELS.easy);
  expect(withPause(glimpse(deal), true)).toMatchObject({ showing: undefined, glimpsesLeft: 1 });
  expect(pairsFound(endShowing(withPause(turn(deal, 'p'), true)))).toBe(1);
});

it('the cards of a stage 359 wide', () => {
  // Easy: (359 - 24 - 3 * 8) / 4 is 77.75, cut to 77.
  expect(Object.values(LEVELS).map((level) => cardGeometry(359, level))).toMatchObject([
    { width: 77, height: 81, radius: 12 },
    { width: 77, height: 77 },
    { width: 50, height: 50, radius: 8 },
  ]);
});

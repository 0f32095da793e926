/*
 * Holds the rules of the flower matching game as pure functions: each move takes a `Deal` and
 * gives a new one, or the same object when the move is refused. `newDeal` deals the cards, and
 * `pickCard` and `glimpse` set `showing`, which blocks further moves. The caller waits for
 * `showingMs` and then calls `endShowing`, which marks or closes the open cards. When the last
 * pair is open, `scoreDeal` turns the counts into points.
 */
import { randomBelow } from '@/base/random';
import { FLOWER_MATCH_FLOWERS, type FlowerMatchFlower } from './flowerCatalog';

/**
 * `cols * rows` has to be twice `pairs`, or the deck won't fill the grid: 4 * 5 = 20 cards for 10
 * pairs.
 */
export type FlowerMatchDifficulty = {
  key: 'easy' | 'medium' | 'hard';
  cols: number;
  rows: number;
  pairs: number;
  labelEn: string;
  labelHi: string;
  gridLabel: string;
  baseScore: number;
  /** For each move more than there are pairs, down to `minScore`. */
  movePenalty: number;
  minScore: number;
};

// biome-ignore format: a difficulty to a line
export const FLOWER_MATCH_DIFFICULTIES: Record<FlowerMatchDifficulty['key'], FlowerMatchDifficulty> = {
  easy: { key: 'easy', cols: 4, rows: 4, pairs: 8, labelEn: 'Easy', labelHi: 'सरल', gridLabel: '4×4', baseScore: 220, movePenalty: 8, minScore: 90 },
  medium: { key: 'medium', cols: 4, rows: 5, pairs: 10, labelEn: 'Medium', labelHi: 'मध्यम', gridLabel: '4×5', baseScore: 340, movePenalty: 7, minScore: 130 },
  hard: { key: 'hard', cols: 6, rows: 6, pairs: 18, labelEn: 'Hard', labelHi: 'कठिन', gridLabel: '6×6', baseScore: 600, movePenalty: 6, minScore: 220 },
};

export const FLOWER_MATCH_GLIMPSES = 2;

const POINTS_PER_GLIMPSE_LEFT = 25;
/**
 * The keys are also the values that `showing` can take, so a new kind of showing needs its wait
 * here.
 */
const WAITS_MS = { pair: 250, miss: 680, glimpse: 1150 };

export type FlowerMatchCard = FlowerMatchFlower & { id: number; isFlipped: boolean; isMatched: boolean };

export type FlowerHint =
  | { kind: 'opening' | 'glimpse' | 'recall' }
  | { kind: 'flower'; flower: FlowerMatchFlower }
  | { kind: 'streak'; flower: FlowerMatchFlower; streak: number };

export type Deal = {
  difficulty: FlowerMatchDifficulty;
  /** Row by row. */
  deck: FlowerMatchCard[];
  /** What she is being shown; meanwhile no card is taken. */
  showing?: keyof typeof WAITS_MS;
  /**
   * Counts judged pairs of picks, not single cards: the first pick of a move leaves it alone.
   */
  moves: number;
  bonus: number;
  streak: number;
  bestStreak: number;
  glimpsesLeft: number;
  isPaused: boolean;
  hint: FlowerHint;
};

export function shuffleArray<Item>(items: readonly Item[]): Item[] {
  const shuffled = [...items];
  // Goes from the end down and swaps each place with one at or before it. `randomBelow(at + 1)`
  // has to be able to give `at` itself, so that an item can stay where it is.
  for (let at = shuffled.length - 1; at > 0; at--) {
    const other = randomBelow(at + 1);
    [shuffled[at], shuffled[other]] = [shuffled[other] as Item, shuffled[at] as Item];
  }
  return shuffled;
}

export function buildDeck({ pairs }: FlowerMatchDifficulty): FlowerMatchCard[] {
  // The first shuffle chooses the flowers, the second one places the cards. Ids are unique within
  // the deck: the flower at 3 gets 6 and 7.
  const flowers = shuffleArray(FLOWER_MATCH_FLOWERS).slice(0, pairs);
  return shuffleArray(
    flowers.flatMap((flower, nth) =>
      [2 * nth, 2 * nth + 1].map((id) => ({ ...flower, id, isFlipped: false, isMatched: false })),
    ),
  );
}

export const newDeal = (difficulty: FlowerMatchDifficulty): Deal => ({
  difficulty,
  deck: buildDeck(difficulty),
  moves: 0,
  bonus: 0,
  streak: 0,
  bestStreak: 0,
  glimpsesLeft: FLOWER_MATCH_GLIMPSES,
  isPaused: false,
  hint: { kind: 'opening' },
});

/**
 * Pairs in a row bring 35, 50, 65 and so on.
 */
export const streakBonus = (streak: number) => 35 + 15 * (streak - 1);

export const pairsFound = ({ deck }: Deal) => deck.filter((card) => card.isMatched).length / 2;

/** True from the pick of the last card, a moment before its pair is marked. */
export const isAllOpen = ({ deck }: Deal) => deck.every((card) => card.isMatched || card.isFlipped);

/** Gives the deal itself when the card can't be taken. */
export function pickCard(deal: Deal, index: number): Deal {
  const flower = deal.deck[index];
  if (!flower || flower.isFlipped || flower.isMatched || deal.isPaused || deal.showing) return deal;

  // While nothing is being shown, at most one card is flipped, so the one found is the first pick
  // of this move. Matched cards aren't in the way, as `endShowing` turns their `isFlipped` off.
  const first = deal.deck.find((card) => card.isFlipped);
  const deck = deal.deck.map((card) => (card === flower ? { ...card, isFlipped: true } : card));
  if (!first) return { ...deal, deck, hint: { kind: 'flower', flower } };

  const moved = { ...deal, deck, moves: deal.moves + 1 };
  // The hint stays with the first card's flower on a miss.
  if (first.flowerKey !== flower.flowerKey) return { ...moved, showing: 'miss', streak: 0 };
  const streak = deal.streak + 1;
  return {
    ...moved,
    showing: 'pair',
    streak,
    bestStreak: Math.max(deal.bestStreak, streak),
    bonus: deal.bonus + streakBonus(streak),
    hint: streak >= 2 ? { kind: 'streak', flower, streak } : { kind: 'flower', flower },
  };
}

export const canGlimpse = (deal: Deal) =>
  deal.glimpsesLeft > 0 &&
  !deal.isPaused &&
  !deal.showing &&
  !isAllOpen(deal) &&
  !deal.deck.some((card) => card.isFlipped);

/**
 * The cards keep `isFlipped` as it is. That they lie open for now can be told only from `showing`.
 */
export const glimpse = (deal: Deal): Deal =>
  canGlimpse(deal)
    ? { ...deal, showing: 'glimpse', glimpsesLeft: deal.glimpsesLeft - 1, hint: { kind: 'glimpse' } }
    : deal;

/** How long until `endShowing` is due. */
export const showingMs = ({ showing }: Deal) => (showing ? WAITS_MS[showing] : null);

/**
 * Call it only while something is being shown: otherwise it would close a first pick that waits
 * for its second. Taking `showing` out of the rest is what lets cards be picked again.
 */
export function endShowing({ showing, ...deal }: Deal): Deal {
  if (showing === 'glimpse') return { ...deal, hint: { kind: 'recall' } };
  const isMatched = showing === 'pair';
  return { ...deal, deck: deal.deck.map((card) => (card.isFlipped ? { ...card, isFlipped: false, isMatched } : card)) };
}

/** A pause ends a glimpse, which stays spent; a move under judgement ends in its own time. */
export const withPause = (deal: Deal, isPaused: boolean): Deal => ({
  ...deal,
  isPaused,
  showing: deal.showing === 'glimpse' ? undefined : deal.showing,
});

export function scoreDeal({ difficulty, moves, bonus, glimpsesLeft }: Deal) {
  const { pairs, baseScore, movePenalty, minScore } = difficulty;
  // Easy with 40 moves: 220 - 32 * 8 is -36, so `minScore` gives 90. The deal has to be finished,
  // as fewer moves than pairs would lift the base above `baseScore`, and no moves would divide by
  // zero below.
  const base = Math.max(minScore, baseScore - (moves - pairs) * movePenalty);
  return { score: bonus + base + POINTS_PER_GLIMPSE_LEFT * glimpsesLeft, accuracy: Math.round((pairs * 100) / moves) };
}

export function cardGeometry(stageWidth: number, { cols, rows }: FlowerMatchDifficulty) {
  const gap = cols === 6 ? 6 : 8;
  // Rounded down, so that a row with its gaps can't grow wider than the stage.
  const width = Math.floor((stageWidth - 24 - gap * (cols - 1)) / cols);
  return {
    gap,
    width,
    height: rows === 4 ? Math.round(width * 1.05) : width,
    radius: Math.max(8, Math.round(width * 0.16)),
  };
}

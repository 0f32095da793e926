import { randomBelow } from '@/base/random';
import type { FlowerKey } from '../gameArt';

export type MemoryBloomPad = { flowerKey: FlowerKey; nameEn: string; nameHi: string; glowColor: string };

/** Row by row; a difficulty takes as many as its grid holds. */
export const MEMORY_BLOOM_PADS: readonly MemoryBloomPad[] = [
  { flowerKey: 'lotus', nameEn: 'Lotus', nameHi: 'कमल', glowColor: '#EC4899' },
  { flowerKey: 'lavender', nameEn: 'Lavender', nameHi: 'लैवेंडर', glowColor: '#8B5CF6' },
  { flowerKey: 'sunflower', nameEn: 'Sunflower', nameHi: 'सूरजमुखी', glowColor: '#F59E0B' },
  { flowerKey: 'lily', nameEn: 'Water Lily', nameHi: 'कुमुदिनी', glowColor: '#0EA5E9' },
  { flowerKey: 'rose', nameEn: 'Rose', nameHi: 'गुलाब', glowColor: '#E11D48' },
  { flowerKey: 'jasmine', nameEn: 'Jasmine', nameHi: 'चमेली', glowColor: '#0284C7' },
  { flowerKey: 'hibiscus', nameEn: 'Hibiscus', nameHi: 'गुड़हल', glowColor: '#DB2777' },
  { flowerKey: 'clover', nameEn: 'Clover', nameHi: 'क्लोवर', glowColor: '#10B981' },
  { flowerKey: 'iris', nameEn: 'Blue Iris', nameHi: 'नीलकमल', glowColor: '#6366F1' },
];

export type MemoryBloomDifficulty = {
  key: 'easy' | 'medium' | 'hard';
  cols: number;
  rows: number;
  targetRounds: number;
  stepLitMs: number;
  stepGapMs: number;
  labelEn: string;
  labelHi: string;
  gridLabel: string;
};

// biome-ignore format: a difficulty to a line
export const MEMORY_BLOOM_DIFFICULTIES: Record<MemoryBloomDifficulty['key'], MemoryBloomDifficulty> = {
  easy: { key: 'easy', cols: 2, rows: 2, targetRounds: 5, stepLitMs: 520, stepGapMs: 160, labelEn: 'Easy', labelHi: 'सरल', gridLabel: '2×2' },
  medium: { key: 'medium', cols: 3, rows: 2, targetRounds: 6, stepLitMs: 460, stepGapMs: 140, labelEn: 'Medium', labelHi: 'मध्यम', gridLabel: '3×2' },
  hard: { key: 'hard', cols: 3, rows: 3, targetRounds: 7, stepLitMs: 400, stepGapMs: 120, labelEn: 'Hard', labelHi: 'कठिन', gridLabel: '3×3' },
};

export const MEMORY_BLOOM_START_LENGTH = 2;
export const MEMORY_BLOOM_REPLAYS = 2;

const POINTS = { tap: 20, perRound: 15, replayLeft: 20 };
const WAITS_MS = { leadIn: 280, beforeInput: 60, success: 620, mistake: 720 };

export type MemoryBloomPhase = 'watching' | 'input' | 'success' | 'mistake' | 'completed';

export type BloomGame = {
  difficulty: MemoryBloomDifficulty;
  sequence: number[];
  round: number;
  phase: MemoryBloomPhase;
  /** Where a playback stands; absent during its lead-in. Each step is lit, and then dark for a gap. */
  shown?: { step: number; isLit: boolean };
  errorPad?: number;
  /** The steps repeated in this attempt. */
  progress: number;
  score: number;
  replaysLeft: number;
  correctTaps: number;
  allTaps: number;
  isPaused: boolean;
};

export const padCount = ({ cols, rows }: MemoryBloomDifficulty) => cols * rows;

/** Any pad, but none for the third time in a row. */
export function pickNextPad(sequence: readonly number[], pads: number): number {
  const pad = randomBelow(pads);
  const isThird = pad === sequence.at(-1) && pad === sequence.at(-2);
  return isThird ? (pad + 1 + randomBelow(pads - 1)) % pads : pad;
}

const grow = (sequence: number[], pads: number) => [...sequence, pickNextPad(sequence, pads)];

export const createInitialSequence = (pads: number) =>
  Array.from({ length: MEMORY_BLOOM_START_LENGTH }).reduce<number[]>((sequence) => grow(sequence, pads), []);

export const newGame = (difficulty: MemoryBloomDifficulty): BloomGame => ({
  difficulty,
  sequence: createInitialSequence(padCount(difficulty)),
  round: 1,
  phase: 'watching',
  progress: 0,
  score: 0,
  replaysLeft: MEMORY_BLOOM_REPLAYS,
  correctTaps: 0,
  allTaps: 0,
  isPaused: false,
});

export const playSequence = (game: BloomGame): BloomGame => ({
  ...game,
  phase: 'watching',
  shown: undefined,
  errorPad: undefined,
  progress: 0,
});

/** How long until the game goes on by itself, with `advance`; null while it waits for her. */
export function waitMs({ phase, shown, sequence, difficulty, isPaused }: BloomGame): number | null {
  if (isPaused || phase === 'input' || phase === 'completed') return null;
  if (phase !== 'watching') return WAITS_MS[phase];
  if (!shown) return WAITS_MS.leadIn;
  if (shown.isLit) return difficulty.stepLitMs;
  return difficulty.stepGapMs + (shown.step === sequence.length - 1 ? WAITS_MS.beforeInput : 0);
}

export function advance(game: BloomGame): BloomGame {
  const { phase, shown, sequence, round, difficulty } = game;
  if (waitMs(game) === null) return game;
  if (phase === 'mistake') return playSequence(game);
  if (phase === 'success')
    return playSequence({ ...game, round: round + 1, sequence: grow(sequence, padCount(difficulty)) });
  if (shown?.isLit) return { ...game, shown: { ...shown, isLit: false } };
  const step = shown ? shown.step + 1 : 0;
  return step < sequence.length
    ? { ...game, shown: { step, isLit: true } }
    : { ...game, phase: 'input', shown: undefined };
}

export const takesTaps = ({ phase, isPaused }: BloomGame) => phase === 'input' && !isPaused;

/** A wrong tap costs nothing but accuracy: the taps before it keep their points, and score again. */
export function tapPad(game: BloomGame, pad: number): BloomGame {
  if (!takesTaps(game)) return game;
  const { sequence, round, replaysLeft } = game;
  const allTaps = game.allTaps + 1;
  if (pad !== sequence[game.progress]) return { ...game, allTaps, phase: 'mistake', errorPad: pad, progress: 0 };

  const progress = game.progress + 1;
  const tapped = { ...game, allTaps, progress, correctTaps: game.correctTaps + 1, score: game.score + POINTS.tap };
  if (progress < sequence.length) return tapped;
  const score = tapped.score + POINTS.perRound * round;
  return round < game.difficulty.targetRounds
    ? { ...tapped, phase: 'success', score }
    : { ...tapped, phase: 'completed', score: score + POINTS.replayLeft * replaysLeft };
}

export const canReplay = (game: BloomGame) => takesTaps(game) && game.replaysLeft > 0;

export const replay = (game: BloomGame): BloomGame =>
  canReplay(game) ? playSequence({ ...game, replaysLeft: game.replaysLeft - 1 }) : game;

export const pause = (game: BloomGame): BloomGame => ({
  ...game,
  isPaused: true,
  shown: undefined,
  errorPad: undefined,
});

/** An interrupted playback starts over. Her own repetition goes on, and so does the way to the next round. */
export function resume(paused: BloomGame): BloomGame {
  const game = { ...paused, isPaused: false };
  return game.phase === 'mistake' ? playSequence(game) : game;
}

export const accuracyOf = ({ correctTaps, allTaps }: BloomGame) =>
  Math.round((correctTaps * 100) / Math.max(1, allTaps));

export function padGeometry(stageWidth: number, cols: number) {
  const [gap, largest] = cols === 2 ? [12, 142] : [10, 108];
  const size = Math.min(largest, Math.floor((stageWidth - 28 - gap * (cols - 1)) / cols));
  return { gap, size, radius: Math.max(12, Math.round(size * 0.16)) };
}

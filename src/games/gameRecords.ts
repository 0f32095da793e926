/*
 * Reads and writes the stored records of the games: performance, XP, streak, daily goal, history
 * and achievements. Each JSON record is described by a `GameRecord`, and `load` treats them all
 * alike: it inspects the stored value, fits it with `view`, replaces it through `renew` if time
 * has passed it by, and falls back to `empty`. The functions work on a `StoreTurn`, so a caller
 * needs its turn in the store's queue first. To record a change, `loadProgress` reads all six with
 * the purpose 'change', and `saveProgress` writes them back together or not at all.
 */
import { type DateKey, daysBetween, todayKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { isOwnKey, isRecord } from '@/base/guards';
import { wholeNumberIn } from '@/base/text';
import { EXTERNAL_USER_KEYS as KEYS, type StoreKey } from '@/storage/keys';
import type { KindCheck, StoreTurn } from '@/storage/records';
import { alignWithCatalog } from './achievements';
import { GAME_IDS, GAME_REGISTRY, type GameId } from './gameRegistry';
import type { GameProgress } from './sessionRules';
import type {
  GameAchievement,
  GameDailyGoal,
  GameDailyStreak,
  GameHistoryEntry,
  GamePerformance,
  GamePerformanceRecord,
} from './types';

/** A failed read gives the default to one who only shows a record, and rejects for one who builds on it. */
export type Purpose = 'show' | 'change';

/**
 * `load` takes the functions off the record before calling them, so they can't use `this`.
 * `STREAK` and `GOAL` call their own `empty` by name for that reason.
 */
type GameRecord<T> = {
  key: StoreKey;
  logPrefix: string;
  isKind: KindCheck;
  empty(): T;
  /** What a reader gets of the stored value. Not written back. */
  view(stored: T): T;
  /** What takes the place of a value that time has overtaken. Written back. */
  renew?(value: T): T | undefined;
};

const DAILY_GOAL_MINUTES = 5;

const unplayed = (gameId: GameId): GamePerformanceRecord => ({
  gameId,
  gamesPlayed: 0,
  gamesCompleted: 0,
  highScore: 0,
  personalBest: 0,
  bestTimeSeconds: 0,
  bestMoves: 0,
  highestLevel: gameId === 'cycle_2048' ? 2 : 1,
  totalBreaths: 0,
  totalSpins: 0,
  totalPlayTimeSeconds: 0,
});

/**
 * Goes by `GAME_IDS`, so a stored game that is no longer listed drops out, and a new game or field
 * gets its unplayed value. Without an argument it gives the default record.
 */
const ofEveryGame = (stored: Partial<GamePerformance> = {}) =>
  Object.fromEntries(GAME_IDS.map((id) => [id, { ...unplayed(id), ...stored[id] }])) as GamePerformance;

const PERFORMANCE: GameRecord<GamePerformance> = {
  key: KEYS.GAME_PERFORMANCE,
  logPrefix: 'Error loading game performance:',
  isKind: isRecord,
  empty: ofEveryGame,
  view: ofEveryGame,
};

const HISTORY: GameRecord<GameHistoryEntry[]> = {
  key: KEYS.GAME_HISTORY,
  logPrefix: 'Error loading game history:',
  isKind: Array.isArray,
  empty: () => [],
  // An own key is asked for, so that an entry with the id 'constructor' doesn't pass as a game.
  view: (stored) => stored.filter((entry) => isRecord(entry) && isOwnKey(GAME_REGISTRY, entry.gameId)),
};

/** A run goes on through the day after its last one. A last day that lies ahead, or is no date, ends nothing. */
export const hasLapsed = (currentStreak: number, lastDay: DateKey | null | undefined): boolean =>
  currentStreak !== 0 && typeof lastDay === 'string' && daysBetween(lastDay, todayKey()) > 1;

const STREAK: GameRecord<GameDailyStreak> = {
  key: KEYS.GAME_STREAK,
  logPrefix: 'Error loading streak:',
  isKind: isRecord,
  empty: () => ({ currentStreak: 0, bestStreak: 0, daysPlayed: [] }),
  view: (stored) => ({
    ...STREAK.empty(),
    ...stored,
    daysPlayed: Array.isArray(stored.daysPlayed) ? stored.daysPlayed : [],
  }),
  // A streak already at 0 hasn't lapsed, so it isn't written again on each read.
  renew: (streak) =>
    hasLapsed(streak.currentStreak, streak.lastPlayedDate) ? { ...streak, currentStreak: 0 } : undefined,
};

const GOAL: GameRecord<GameDailyGoal> = {
  key: KEYS.GAME_DAILY_GOAL,
  logPrefix: 'Error loading daily goal:',
  isKind: isRecord,
  // `todayKey()` has to be asked at every call: a default built once would keep the day on which
  // the app was started.
  empty: () => ({
    targetMinutes: DAILY_GOAL_MINUTES,
    minutesPlayedToday: 0,
    secondsPlayedToday: 0,
    date: todayKey(),
    isCompleted: false,
  }),
  view: (stored) => stored,
  // A new day replaces the whole goal, so a target she set herself goes back to 5 minutes too.
  renew: (goal) => (goal.date === todayKey() ? undefined : GOAL.empty()),
};

const ACHIEVEMENTS: GameRecord<GameAchievement[]> = {
  key: KEYS.GAME_ACHIEVEMENTS,
  logPrefix: 'Error loading achievements:',
  isKind: Array.isArray,
  empty: () => alignWithCatalog([]),
  view: alignWithCatalog,
};

/** The game records as the holder of the store's queue reads them. A missing one is stored as its default. */
export function gameRecords(turn: StoreTurn, purpose: Purpose) {
  async function load<T>({ key, logPrefix, isKind, empty, view, renew }: GameRecord<T>): Promise<T> {
    const read = await turn.inspect<T>(key, isKind);
    // Nothing is written after a failed read, as the record may still be there and a default would
    // overwrite it.
    if (read.status === 'failed') {
      if (purpose === 'change') throw read.error;
      console.error(logPrefix, read.error);
      return empty();
    }
    // Unreadable text, unlike a failed read, is replaced by the default below, even when the
    // purpose is 'change'.
    if (read.status === 'unreadable') console.error(logPrefix, new Error('The stored text is unreadable.'));

    const stored = read.status === 'value' ? view(read.value) : undefined;
    const value = stored ? (renew?.(stored) ?? stored) : empty();
    // Compares by identity: a value that was merely fitted by `view` is still `stored` and isn't
    // written, while a renewed or default one is a new object.
    if (value !== stored) await turn.write(key, value);
    return value;
  }

  async function totalXp(): Promise<number> {
    let text: string | null;
    try {
      text = await turn.readText(KEYS.GAME_TOTAL_XP);
    } catch (error) {
      if (purpose === 'change') throw error;
      return 0;
    }
    // Stands outside the `try`, so a failed write rejects for both purposes. Text without a number
    // counts as 0 but stays stored.
    if (!text) await saveTotalXp(turn, 0);
    return wholeNumberIn(text);
  }

  return {
    performance: () => load(PERFORMANCE),
    totalXp,
    streak: () => load(STREAK),
    goal: () => load(GOAL),
    history: () => load(HISTORY),
    achievements: () => load(ACHIEVEMENTS),
  };
}

export const saveTotalXp = (turn: StoreTurn, totalXp: number) => turn.writeText(KEYS.GAME_TOTAL_XP, String(totalXp));

export async function loadProgress(turn: StoreTurn): Promise<GameProgress> {
  // 'change' makes a failed read reject, so that no default is taken for her progress and saved
  // over it.
  const records = gameRecords(turn, 'change');
  return {
    performance: await records.performance(),
    totalXp: await records.totalXp(),
    streak: await records.streak(),
    goal: await records.goal(),
    history: await records.history(),
    achievements: await records.achievements(),
  };
}

/** When a write fails, those before it are taken back: otherwise a second try would count the game twice. */
export async function saveProgress(turn: StoreTurn, progress: GameProgress): Promise<void> {
  const records: [key: StoreKey, value: unknown][] = [
    [PERFORMANCE.key, progress.performance],
    [KEYS.GAME_TOTAL_XP, progress.totalXp],
    [STREAK.key, progress.streak],
    [GOAL.key, progress.goal],
    [HISTORY.key, progress.history],
    [ACHIEVEMENTS.key, progress.achievements],
  ];
  const replaced: [key: StoreKey, text: string | null][] = [];
  try {
    for (const [key, value] of records) {
      // The former text is kept as it was, not parsed, so that it can be put back unchanged.
      const former = await turn.readText(key);
      await turn.writeText(key, JSON.stringify(value));
      // Comes after the write, so the list holds only records that were really replaced.
      replaced.push([key, former]);
    }
  } catch (error) {
    for (const [key, text] of replaced) {
      // A record that didn't exist before is removed again. A failure here is passed over, so that
      // the others are still put back and the first error reaches the caller.
      await (text === null ? turn.remove(key) : turn.writeText(key, text)).catch(ignoreFailure);
    }
    throw error;
  }
}

import { sum } from '@/base/numbers';
import { petCompanionService } from '@/pet/petCompanionService';
import { changeRecords, type StoreTurn } from '@/storage/records';
import { type CompositeScoreInputs, computeCompositeScore } from './compositeScore';
import { gameRecords, hasLapsed, type Purpose } from './gameRecords';
import {
  asCount,
  readStreakRecord,
  tidyDates,
  toStreakRecord,
  USER_STREAK_STORAGE_KEY,
  type UserStreakRecord,
} from './streakRecord';
import type { GameDailyStreak } from './types';

export type StreakState = UserStreakRecord &
  CompositeScoreInputs & {
    totalActiveDays: number;
    compositeScore: number;
    totalGameXp: number;
    gamesPlayed: number;
  };

/** The record as of today, with the game days. Those alone are no reason to write it. */
async function settleStreak(turn: StoreTurn, gameDays: GameDailyStreak, purpose: Purpose): Promise<UserStreakRecord> {
  const stored = await readStreakRecord(turn).catch((error) => {
    if (purpose === 'change') throw error;
    return undefined;
  });
  const record = stored ?? toStreakRecord({});
  const currentStreak = hasLapsed(record.currentStreak, record.lastCheckInDate) ? 0 : record.currentStreak;
  const longestStreak = Math.max(record.longestStreak, currentStreak, asCount(gameDays.bestStreak));
  const activeDates = tidyDates([...record.activeDates, ...gameDays.daysPlayed]);
  const settled = { ...record, currentStreak, longestStreak, activeDates };

  if (stored && (currentStreak !== stored.currentStreak || longestStreak !== stored.longestStreak)) {
    await turn.write(USER_STREAK_STORAGE_KEY, settled);
  }
  return settled;
}

/** In one turn, so that neither a check-in nor an erase can come between the reads and the write. */
async function readOwnFigures(turn: StoreTurn, purpose: Purpose) {
  const records = gameRecords(turn, purpose);
  const games = Object.values(await records.performance());
  const totalGameXp = asCount(await records.totalXp());
  return {
    ...(await settleStreak(turn, await records.streak(), purpose)),
    totalGameXp,
    overallGameScore: totalGameXp + sum(games.map((game) => asCount(game.highScore))),
    gamesPlayed: sum(games.map((game) => asCount(game.gamesPlayed))),
  };
}

export async function loadStreakState(purpose: Purpose): Promise<StreakState> {
  // The pet service queues for the store itself, so it is asked beside the turn and never inside it.
  const [own, pet] = await Promise.all([
    changeRecords((turn) => readOwnFigures(turn, purpose)),
    petCompanionService.loadState(),
  ]);
  const figures = { ...own, petLevel: Math.max(1, asCount(pet.level)), petXp: asCount(pet.xp) };
  return { ...figures, totalActiveDays: own.activeDates.length, compositeScore: computeCompositeScore(figures) };
}

import { toDateKey } from '@/base/dates';
import { roundHalfUp } from '@/base/rounding';
import { advanceAchievement } from './achievements';
import type { GameId } from './gameRegistry';
import type {
  GameAchievement,
  GameDailyGoal,
  GameDailyStreak,
  GameHistoryEntry,
  GamePerformance,
  GamePerformanceRecord,
  GameSessionInput,
  GameSessionResult,
  GameUserLevel,
} from './types';

export type GameProgress = {
  performance: GamePerformance;
  totalXp: number;
  streak: GameDailyStreak;
  goal: GameDailyGoal;
  history: GameHistoryEntry[];
  achievements: GameAchievement[];
};

const BASE_XP: Record<GameId, number> = {
  cycle_2048: 25,
  lantern_matrix: 25,
  bubbles: 15,
  flower_match: 20,
  breathing: 25,
  memory_bloom: 20,
};
const PERSONAL_BEST_XP = 25;
const HIGH_SCORE_XP = 30;
const XP_PER_LEVEL = 400;
const HISTORY_LENGTH = 50;

export function levelOf(totalXP: number): GameUserLevel {
  const currentLevelXP = totalXP % XP_PER_LEVEL;
  return {
    totalXP,
    currentLevel: Math.max(1, Math.floor(totalXP / XP_PER_LEVEL) + 1),
    currentLevelXP,
    xpForNextLevel: XP_PER_LEVEL,
    progressPercent: roundHalfUp((currentLevelXP * 100) / XP_PER_LEVEL),
  };
}

/** For moves and times, where less is better and 0 stands for none. */
const undercuts = (value: number, best: number) => value > 0 && (best === 0 || value < best);

function newPersonalBest(record: GamePerformanceRecord, { gameId, score, movesCount = 0 }: GameSessionInput) {
  if (gameId !== 'flower_match') return score > record.personalBest ? { personalBest: score } : undefined;
  return undercuts(movesCount, record.bestMoves) ? { personalBest: movesCount, bestMoves: movesCount } : undefined;
}

function addToRecord(record: GamePerformanceRecord, session: GameSessionInput, now: Date): GamePerformanceRecord {
  const { gameId, score, durationSeconds, breathsCount = 0, levelReached = 1 } = session;
  const isBestTime = gameId === 'memory_bloom' && undercuts(durationSeconds, record.bestTimeSeconds);
  return {
    ...record,
    ...newPersonalBest(record, session),
    highScore: Math.max(record.highScore, score),
    bestTimeSeconds: isBestTime ? durationSeconds : record.bestTimeSeconds,
    gamesPlayed: record.gamesPlayed + 1,
    gamesCompleted: record.gamesCompleted + 1,
    totalPlayTimeSeconds: record.totalPlayTimeSeconds + durationSeconds,
    totalBreaths: record.totalBreaths + Math.max(0, breathsCount),
    highestLevel: Math.max(record.highestLevel, levelReached),
    lastPlayed: now.toISOString(),
  };
}

function addGameDay(streak: GameDailyStreak, now: Date): GameDailyStreak {
  const today = toDateKey(now);
  if (streak.lastPlayedDate === today) return streak;
  const currentStreak = streak.currentStreak + 1;
  return {
    currentStreak,
    bestStreak: Math.max(streak.bestStreak, currentStreak),
    lastPlayedDate: today,
    daysPlayed: [...new Set([...streak.daysPlayed, today])],
  };
}

function addToGoal(goal: GameDailyGoal, seconds: number): GameDailyGoal {
  const secondsPlayedToday = goal.secondsPlayedToday + seconds;
  const minutesPlayedToday = roundHalfUp(secondsPlayedToday / 60);
  const isCompleted = goal.isCompleted || minutesPlayedToday >= goal.targetMinutes;
  return { ...goal, secondsPlayedToday, minutesPlayedToday, isCompleted };
}

function historyEntry(session: GameSessionInput, xpEarned: number, now: Date): GameHistoryEntry {
  const { gameId, score, durationSeconds, secondaryStatLabel, secondaryStatValue, difficulty = 'easy' } = session;
  return {
    id: `h_${now.getTime()}`,
    gameId,
    score,
    secondaryStatLabel,
    secondaryStatValue,
    durationSeconds,
    date: now.toISOString(),
    formattedDate: `Today · ${Math.max(1, roundHalfUp(durationSeconds / 60))} min`,
    difficulty,
    xpEarned,
    details: secondaryStatLabel ? `${secondaryStatLabel}: ${secondaryStatValue ?? ''}` : undefined,
  };
}

/** `before` must be as of `now`: a broken streak lapsed, the goal that of the day. */
export function applySession(
  before: GameProgress,
  session: GameSessionInput,
  now: Date,
): { after: GameProgress; result: GameSessionResult } {
  const record = before.performance[session.gameId];
  const isPersonalBest = newPersonalBest(record, session) !== undefined;
  const isHighScore = session.score > record.highScore;
  const highScoreXp = isHighScore ? HIGH_SCORE_XP : 0;
  const xpEarned = BASE_XP[session.gameId] + (isPersonalBest ? PERSONAL_BEST_XP : highScoreXp);

  const performance = { ...before.performance, [session.gameId]: addToRecord(record, session, now) };
  const streak = addGameDay(before.streak, now);
  const played = { session, performance, performanceBefore: before.performance, streak };
  const achievements = before.achievements.map((row) => advanceAchievement(row, played, now));

  return {
    after: {
      performance,
      totalXp: before.totalXp + xpEarned,
      streak,
      goal: addToGoal(before.goal, session.durationSeconds),
      history: [historyEntry(session, xpEarned, now), ...before.history].slice(0, HISTORY_LENGTH),
      achievements,
    },
    result: {
      isPersonalBest,
      isHighScore,
      previousBest: record.personalBest,
      allTimeHigh: record.highScore,
      xpEarned,
      newlyUnlockedAchievements: achievements.filter((row, at) => row.unlocked && !before.achievements[at]?.unlocked),
    },
  };
}

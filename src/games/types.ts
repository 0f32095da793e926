import type { DateKey } from '@/base/dates';
import type { GameId } from './gameRegistry';

export type GameAchievement = {
  id: string;
  gameId: GameId | 'global';
  title: string;
  titleHi: string;
  description: string;
  descriptionHi: string;
  icon: string;
  target: number;
  current: number;
  unlocked: boolean;
  unlockedAt?: string;
  /** For display: unlocking adds nothing to the total XP. */
  xpReward: number;
};

export type GamePerformanceRecord = {
  gameId: GameId;
  gamesPlayed: number;
  gamesCompleted: number;
  highScore: number;
  /** The best score; in Flower Match the fewest moves. */
  personalBest: number;
  /** Memory Bloom only; 0 means none yet. */
  bestTimeSeconds: number;
  /** Flower Match only; 0 means none yet. */
  bestMoves: number;
  /** In 2048 the highest tile, in the lantern game the highest chapter. */
  highestLevel: number;
  totalBreaths: number;
  totalSpins: number;
  totalPlayTimeSeconds: number;
  lastPlayed?: string;
};

export type GamePerformance = Record<GameId, GamePerformanceRecord>;

export type GameHistoryEntry = {
  id: string;
  gameId: GameId;
  score: number;
  /** In the language in which the game was played. */
  secondaryStatLabel?: string;
  secondaryStatValue?: number | string;
  durationSeconds: number;
  date: string;
  formattedDate: string;
  difficulty: string;
  xpEarned: number;
  details?: string;
};

/** The run of days with a recorded game. The run of days with a check-in is `UserStreakRecord`. */
export type GameDailyStreak = {
  currentStreak: number;
  bestStreak: number;
  lastPlayedDate?: DateKey;
  daysPlayed: DateKey[];
};

export type GameDailyGoal = {
  targetMinutes: number;
  minutesPlayedToday: number;
  secondsPlayedToday: number;
  date: DateKey;
  isCompleted: boolean;
};

export type GameUserLevel = {
  totalXP: number;
  currentLevel: number;
  currentLevelXP: number;
  xpForNextLevel: number;
  progressPercent: number;
};

export type GameSessionInput = {
  gameId: GameId;
  score: number;
  durationSeconds: number;
  secondaryStatLabel?: string;
  secondaryStatValue?: number | string;
  difficulty?: string;
  movesCount?: number;
  bubblesCount?: number;
  breathsCount?: number;
  levelReached?: number;
  accuracyPercent?: number;
};

export type GameSessionResult = {
  isPersonalBest: boolean;
  isHighScore: boolean;
  /** The personal best before this session. */
  previousBest: number;
  /** The high score before this session. */
  allTimeHigh: number;
  xpEarned: number;
  newlyUnlockedAchievements: GameAchievement[];
};

/*
 * Reads and changes the stored game records, with reads and writes going through changeRecords. A
 * change loads what it needs, works out the new value and saves it inside one callback, so no
 * other queued change can land between its read and its write. The level is not read from storage:
 * levelOf derives it from total XP.
 */
import { ignoreFailure } from '@/base/failures';
import { isFiniteNumber } from '@/base/guards';
import { EXTERNAL_USER_KEYS as KEYS } from '@/storage/keys';
import { changeRecords } from '@/storage/records';
import { gameRecords, loadProgress, saveProgress, saveTotalXp } from './gameRecords';
import { applySession, levelOf } from './sessionRules';
import { StreakService } from './streakService';
import type { GameSessionInput, GameSessionResult, GameUserLevel } from './types';

/** The getters queue as well, since they store defaults and lapses. */
const show = <T>(read: (records: ReturnType<typeof gameRecords>) => Promise<T>) =>
  changeRecords((turn) => read(gameRecords(turn, 'show')));

export const GameService = {
  getPerformance: () => show((records) => records.performance()),
  getHistory: () => show((records) => records.history()),
  getDailyStreak: () => show((records) => records.streak()),
  getDailyGoal: () => show((records) => records.goal()),
  getUserLevel: () => show((records) => records.totalXp()).then(levelOf),
  getAchievements: () => show((records) => records.achievements()),

  grantBonusXP(amount: number): Promise<GameUserLevel> {
    // Cuts the amount to a whole number of at least zero, so a bonus can't lower the total: 12.7
    // adds 12, while -5 or NaN adds 0.
    const bonus = isFiniteNumber(amount) ? Math.max(0, Math.floor(amount)) : 0;
    return changeRecords(async (turn) => {
      const totalXp = (await gameRecords(turn, 'change').totalXp()) + bonus;
      await saveTotalXp(turn, totalXp);
      return levelOf(totalXp);
    });
  },

  async recordSession(session: GameSessionInput): Promise<GameSessionResult> {
    const outcome = await changeRecords(async (turn) => {
      const { after, result } = applySession(await loadProgress(turn), session, new Date());
      await saveProgress(turn, after);
      return result;
    });
    // Starts after the session is saved and isn't awaited, so a rejected check-in neither delays
    // nor fails the result handed back.
    StreakService.recordDailyCheckIn('game').catch(ignoreFailure);
    return outcome;
  },

  /** Level, streak, goal and achievements stay. */
  resetPerformance(): Promise<void> {
    return changeRecords(async (turn) => {
      await turn.remove(KEYS.GAME_PERFORMANCE);
      await turn.remove(KEYS.GAME_HISTORY);
    });
  },

  /** For today only. */
  setDailyGoalTarget(targetMinutes: number): Promise<void> {
    return changeRecords(async (turn) => {
      const goal = await gameRecords(turn, 'change').goal();
      // Recomputed because the new target can flip it: with 8 minutes played, a target of 5
      // completes the goal and 10 reopens it.
      const isCompleted = goal.minutesPlayedToday >= targetMinutes;
      await turn.write(KEYS.GAME_DAILY_GOAL, { ...goal, targetMinutes, isCompleted });
    });
  },
};

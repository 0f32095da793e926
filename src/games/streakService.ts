import { apiService } from '@/api/apiService';
import { todayKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { createListeners } from '@/base/listeners';
import { changeRecords } from '@/storage/records';
import { Leaderboard } from './leaderboard';
import type { LeaderboardSnapshot } from './leaderboardSnapshot';
import { readStreakRecord, USER_STREAK_STORAGE_KEY, withCheckIn } from './streakRecord';
import { loadStreakState, type StreakState } from './streakState';

export type { LeaderboardSnapshot, StreakState };

const listeners = createListeners();
const leaderboard = new Leaderboard(listeners.notify);

export const StreakService = {
  /** Tells of a new day's check-in and of every change of the cached board. */
  subscribe: listeners.subscribe,

  getStreakState: (): Promise<StreakState> => loadStreakState('show'),

  /** Counts once a day, whatever the source. */
  async recordDailyCheckIn(_source?: 'app_open' | 'game'): Promise<StreakState> {
    const isNewDay = await changeRecords(async (turn) => {
      const record = await readStreakRecord(turn);
      const today = todayKey();
      if (record.lastCheckInDate === today) return false;
      await turn.write(USER_STREAK_STORAGE_KEY, withCheckIn(record, today));
      return true;
    });
    if (isNewDay) listeners.notify();
    const state = await StreakService.getStreakState();
    StreakService.syncStatsToCloud().catch(ignoreFailure);
    return state;
  },

  getCachedLeaderboard: (): LeaderboardSnapshot | null => leaderboard.cached,

  /** At most once a minute unless forced. Null when signed out or when anything fails. */
  syncStatsToCloud: (force = false): Promise<LeaderboardSnapshot | null> => leaderboard.sync(force),

  /** The server's board, else the last one known, else a board of her alone. */
  async fetchLeaderboard(syncFirst = true): Promise<LeaderboardSnapshot> {
    const synced = syncFirst ? await StreakService.syncStatsToCloud(true) : null;
    if (synced?.top_10.length) return synced;
    return (await leaderboard.download()) ?? leaderboard.fromPhone();
  },

  /** Forgets the board; the streak record stays. */
  resetSessionState: (): void => leaderboard.reset(),
};

apiService.registerSessionResetHook(() => StreakService.resetSessionState());
leaderboard.restore().then((isRestored) => isRestored && listeners.notify());

import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import { toStreakRecord } from '@/games/streakRecord';
import { StreakService, type StreakState } from '@/games/streakService';
import { useStoreLoad } from '@/storage/useStoreReload';
import { useToday } from '@/ui/lifecycle/useToday';

const NO_STREAK: StreakState = {
  ...toStreakRecord({}),
  totalActiveDays: 0,
  overallGameScore: 0,
  totalGameXp: 0,
  gamesPlayed: 0,
  petLevel: 1,
  petXp: 0,
  compositeScore: 0,
};

export type Standing = ReturnType<typeof useStanding>;

/** Her streak and the leaderboard. It checks her in, and sends her figures each time the board comes into view. */
export function useStanding(isBoardShown: boolean) {
  const today = useToday();
  const streak = useStoreLoad(() => StreakService.getStreakState());
  const [leaderboard, setLeaderboard] = useState(StreakService.getCachedLeaderboard);
  const [isLoading, setLoading] = useState(false);
  const newestLoad = useRef(0);

  async function loadLeaderboard() {
    newestLoad.current += 1;
    const thisLoad = newestLoad.current;
    setLoading(true);
    const board = await StreakService.fetchLeaderboard(true).catch(ignoreFailure);
    if (thisLoad !== newestLoad.current) return;
    if (board) setLeaderboard(board);
    await streak.reload();
    setLoading(false);
  }

  const followService = useEffectEvent(() => {
    setLeaderboard(StreakService.getCachedLeaderboard());
    void streak.reload();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new day has its own check-in
  useEffect(() => {
    StreakService.recordDailyCheckIn('app_open').catch(ignoreFailure);
    return StreakService.subscribe(() => followService());
  }, [today]);

  const enterBoard = useEffectEvent(loadLeaderboard);
  useEffect(() => {
    if (isBoardShown) void enterBoard();
  }, [isBoardShown]);

  return { streakState: streak.value ?? NO_STREAK, leaderboard, isLoading, loadLeaderboard };
}

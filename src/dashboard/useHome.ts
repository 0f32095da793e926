import { useEffect, useRef, useState } from 'react';
import { fetchBroadcasts } from '@/api/broadcasts';
import { ignoreFailure } from '@/base/failures';
import { GameService } from '@/games/gameService';
import { StreakService, type StreakState } from '@/games/streakService';
import type { GameDailyGoal } from '@/games/types';
import { useLanguage } from '@/i18n/LanguageProvider';
import { PartnerService } from '@/partner/partnerService';
import { useStoreLoad } from '@/storage/useStoreReload';
import { useToday } from '@/ui/lifecycle/useToday';
import { HeadStart } from './headStart';
import { countStreak, countTodos, countUnread, loadCycle } from './homeData';
import { TodayLog } from './todayLog';

export type HomeCounts = {
  currentStreak: number;
  dailyRank?: number | null;
  calmGoal: Pick<GameDailyGoal, 'minutesPlayedToday' | 'targetMinutes'>;
  unreadNotifications: number;
  pendingTodos: number;
  completedTodos: number;
};

const NO_COUNTS: HomeCounts = {
  currentStreak: 0,
  calmGoal: { minutesPlayedToday: 0, targetMinutes: 5 },
  unreadNotifications: 0,
  pendingTodos: 0,
  completedTodos: 0,
};

const streakOf = ({ currentStreak, dailyRank }: StreakState) => ({ currentStreak, dailyRank });

/** What says the same as before stays the same object, so that nothing is drawn again for it. */
const renew = <T>(held: T, read: T): T => (JSON.stringify(held) === JSON.stringify(read) ? held : read);

async function readProgress() {
  const [{ dailyRank }, calmGoal] = await Promise.all([StreakService.getStreakState(), GameService.getDailyGoal()]);
  return { dailyRank, calmGoal };
}

/** Everything the home shows, kept up to date with the store, the language and the day. */
export function useHome() {
  const { language } = useLanguage();
  const today = useToday();
  const [todayLog] = useState(() => new TodayLog());
  const [headStart] = useState(() => HeadStart.get(today));
  const shownCycle = useRef(headStart?.cycle);
  const [counts, setCounts] = useState({ ...NO_COUNTS, ...headStart?.counts });
  // A read that fails leaves its figures as they were.
  const [keep] = useState(
    () => (read: Promise<Partial<HomeCounts>>) =>
      read.then((part) => setCounts((held) => renew(held, { ...held, ...part })), ignoreFailure),
  );

  async function load() {
    // The header shows these, so the first picture waits for them.
    const counting = [countStreak(), countTodos(), countUnread()].map(keep);
    const [cycle] = await Promise.all([loadCycle(language), ...counting]);
    keep(readProgress());
    shownCycle.current = renew(shownCycle.current, cycle);
    return shownCycle.current;
  }
  const { value: cycle, hasFailed, reload } = useStoreLoad(load, `${language} ${today}`, todayLog.takeOwnNotice);

  const hasLoaded = cycle !== undefined || hasFailed;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new day has its own check-in
  useEffect(() => {
    if (!hasLoaded) return;
    keep(StreakService.recordDailyCheckIn('app_open').then(streakOf));
    fetchBroadcasts().catch(ignoreFailure);
    PartnerService.autoSyncIfChanged(language).catch(ignoreFailure);
    return StreakService.subscribe(() => keep(StreakService.getStreakState().then(streakOf)));
  }, [hasLoaded, language, today, keep]);

  return { cycle: cycle ?? headStart?.cycle, counts, todayLog, hasFailed, loadData: reload };
}

import { isOwnKey, isRecord } from '@/base/guards';
import { sum } from '@/base/numbers';
import { roundHalfUp } from '@/base/rounding';
import { type AchievementId, getAchievementIconName, INITIAL_ACHIEVEMENTS } from './achievementCatalog';
import type { GameAchievement, GameDailyStreak, GamePerformance, GameSessionInput } from './types';

/** A session, with the records as they are after it, and the performance before. */
type Played = {
  session: GameSessionInput;
  performance: GamePerformance;
  performanceBefore: GamePerformance;
  streak: GameDailyStreak;
};
type ProgressRule = (current: number, played: Played) => number;

const BUBBLES_WHEN_UNCOUNTED = 10;
const PERFECT_ACCURACY_PERCENT = 90;

const oneMore: ProgressRule = (current) => current + 1;
const moreBubbles: ProgressRule = (current, { session }) => current + (session.bubblesCount || BUBBLES_WHEN_UNCOUNTED);

/** What the records count. A reset of the statistics lets them begin anew, and her progress go on. */
const counted =
  (countOf: (performance: GamePerformance) => number): ProgressRule =>
  (current, { performance, performanceBefore }) =>
    Math.max(countOf(performance), current + countOf(performance) - countOf(performanceBefore));

const PROGRESS_RULES: Record<AchievementId, ProgressRule> = {
  cycle_alchemist: (current, { session }) => Math.max(current, session.levelReached ?? 1),
  bit_harmonizer: counted((performance) => performance.lantern_matrix.gamesCompleted),
  first_bloom: oneMore,
  petal_popper: moreBubbles,
  bubble_master: moreBubbles,
  flower_finder: oneMore,
  breath_of_calm: oneMore,
  deep_breath: oneMore,
  memory_gardener: oneMore,
  perfect_match: (current, { session }) => ((session.accuracyPercent ?? 100) >= PERFECT_ACCURACY_PERCENT ? 1 : current),
  seven_day_bloom: (_, { streak }) => streak.currentStreak,
  calm_centurion: counted((performance) =>
    sum(Object.values(performance).map((game) => roundHalfUp(game.totalPlayTimeSeconds / 60))),
  ),
};

/** The stored rows that the catalogue still has, behind those that it has gained since. */
export function alignWithCatalog(stored: readonly GameAchievement[]): GameAchievement[] {
  const known = stored.filter((row) => isRecord(row) && isOwnKey(PROGRESS_RULES, row.id));
  const lacking = INITIAL_ACHIEVEMENTS.filter(({ id }) => !known.some((row) => row.id === id));
  return [...lacking, ...known].map((row) => ({ ...row, icon: getAchievementIconName(row.id) }));
}

export function advanceAchievement(row: GameAchievement, played: Played, now: Date): GameAchievement {
  if (row.unlocked || !isOwnKey(PROGRESS_RULES, row.id)) return row;
  const counts = row.gameId === 'global' || row.gameId === played.session.gameId;
  const current = counts ? PROGRESS_RULES[row.id](row.current, played) : row.current;
  return { ...row, current, ...(current >= row.target && { unlocked: true, unlockedAt: now.toISOString() }) };
}

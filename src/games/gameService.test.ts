/*
 * Tests `GameService` from the outside: sessions are played through `recordSession` and the
 * results read back through its getters or as stored texts. The store is a fake in memory whose
 * next read or write can be made to fail. The clock is set by hand, as streak, goal and history
 * depend on the day. Many expected numbers come from the default session of `play`, with 120
 * points and 60 seconds.
 */
import { fakeStores } from '@test/device/stores';
import { failNextRead, failNextWrite, STORE_FAILURE, storedTexts, storeRecords } from '@test/storeFaults';
import { keyValueStore } from '@/platform/keyValueStore';
import { EXTERNAL_USER_KEYS as KEYS } from '@/storage/keys';
import { INITIAL_ACHIEVEMENTS } from './achievementCatalog';
import { GameService } from './gameService';
import { StreakService } from './streakService';
import type { GameSessionInput } from './types';

type Session = Partial<GameSessionInput>;

const play = (session: Session = {}) =>
  GameService.recordSession({ gameId: 'bubbles', score: 120, durationSeconds: 60, ...session });
/**
 * The month counts from 0, so 2 is March.
 */
const onMarch = (day: number, hour = 12) => jest.setSystemTime(new Date(2025, 2, day, hour));
const progressOf = async (id: string) => (await GameService.getAchievements()).find((row) => row.id === id)?.current;

beforeEach(() => {
  jest.useFakeTimers();
  onMarch(10);
  // The check-in fails in all these tests, and sessions succeed all the same: its failure must not
  // cost her a recorded game.
  jest.spyOn(StreakService, 'recordDailyCheckIn').mockRejectedValue(STORE_FAILURE);
});
afterEach(() => jest.useRealTimers());

// A level takes 400 XP. 399 of them are 99.75 percent and show as 100 while the level is still 1,
// and 850 leave 50, which is 12.5 percent and shows as 13.
it.each([
  ['399', 1, 399, 100],
  ['400', 2, 0, 0],
  ['850xp', 3, 50, 13],
  ['none', 1, 0, 0],
])('%s XP are level %d with %d XP, %d percent', async (text, currentLevel, currentLevelXP, progressPercent) => {
  fakeStores.values.set(KEYS.GAME_TOTAL_XP, text);
  expect(await GameService.getUserLevel()).toMatchObject({ currentLevel, currentLevelXP, progressPercent });
});

it('overlapping sessions and bonuses all count, and a senseless bonus is nothing', async () => {
  // Started together on purpose: without a queue, each would read the same total and the last
  // write would win. `grantBonusXP` is passed without its object, so it can't depend on `this`.
  await Promise.all([play(), ...[60, -5, Number.NaN].map(GameService.grantBonusXP), play()]);
  // The first session earns 40 with its new high score, the bonus adds 60, and the second session,
  // which only equals that score, earns 15.
  expect((await GameService.getUserLevel()).totalXP).toBe(40 + 60 + 15);
  expect(StreakService.recordDailyCheckIn).toHaveBeenCalledWith('game');
});

// Fewer moves are better here, so the personal best is 12 until 10 beats it, while the high score
// goes by points on its own. Equalling the 12 is no new best, and 0 moves count as none given.
it.each<[Session, boolean, boolean, number]>([
  [{ movesCount: 10, score: 200 }, true, true, 45],
  [{ movesCount: 14, score: 200 }, false, true, 50],
  [{ movesCount: 10, score: 50 }, true, false, 45],
  [{ movesCount: 12 }, false, false, 20],
  [{ movesCount: 0 }, false, false, 20],
])('Flower Match after 12 moves for 120 points: %j', async (session, isPersonalBest, isHighScore, xpEarned) => {
  await play({ gameId: 'flower_match', movesCount: 12 });
  const result = await play({ gameId: 'flower_match', ...session });
  expect(result).toMatchObject({ isPersonalBest, isHighScore, xpEarned, previousBest: 12, allTimeHigh: 120 });
});

it('Memory Bloom keeps the best of every session', async () => {
  await play({ gameId: 'memory_bloom', durationSeconds: 40, levelReached: 5 });
  // A duration of 0 must not become the best time, though the session's 300 points count.
  await play({ gameId: 'memory_bloom', durationSeconds: 0, score: 300 });
  await play({ gameId: 'memory_bloom', durationSeconds: 50 });
  expect((await GameService.getPerformance()).memory_bloom).toMatchObject({
    gamesPlayed: 3,
    personalBest: 300,
    highScore: 300,
    bestTimeSeconds: 40,
    highestLevel: 5,
    totalPlayTimeSeconds: 90,
  });
});

// The last two rows differ in the games alone. 89 seconds in each of two games are one minute
// each, so 2, while 178 seconds in one game round to 3: the minutes are rounded from the total of
// each game.
it.each<[string, Session[], number]>([
  ['petal_popper', [{}, { bubblesCount: 45 }, { bubblesCount: 5 }], 55], // stops once unlocked
  ['cycle_alchemist', [{ gameId: 'cycle_2048', levelReached: 32 }, { levelReached: 99 }, { gameId: 'cycle_2048' }], 32],
  ['bit_harmonizer', [{ gameId: 'lantern_matrix', levelReached: 8 }], 1],
  ['perfect_match', [{ gameId: 'memory_bloom', accuracyPercent: 89 }, {}], 0],
  ['perfect_match', [{ gameId: 'memory_bloom', accuracyPercent: 90 }], 1],
  ['calm_centurion', [{ durationSeconds: 89 }, { durationSeconds: 89, gameId: 'breathing' }], 2],
  ['calm_centurion', [{ durationSeconds: 89 }, { durationSeconds: 89 }], 3],
])('%s after %j stands at %d', async (id, sessions, current) => {
  // One after the other, since the order matters to the rows that stop or keep a best.
  for (const session of sessions) await play(session);
  expect(await progressOf(id)).toBe(current);
});

it('seven days in a row unlock their achievement once, and a missed day starts the run anew', async () => {
  const unlocked = [];
  // The 3rd is missed, so the run starts anew on the 4th and reaches seven days on the 10th. The
  // second session on the 4th must not count as another day.
  for (const day of [1, 2, 4, 4, 5, 6, 7, 8, 9, 10, 11]) {
    // Odd days are played at midnight and even ones at 23:00, so neighbouring sessions lie 1 or 47
    // hours apart. Only the calendar day may decide.
    onMarch(day, day % 2 ? 0 : 23);
    const { newlyUnlockedAchievements } = await play({ gameId: 'cycle_2048' });
    unlocked.push(...newlyUnlockedAchievements.map(({ id }) => `${day} ${id}`));
  }
  expect(unlocked).toEqual(['1 first_bloom', '10 seven_day_bloom']);
  onMarch(13);
  // The last day was the 11th, so on the 13th the run is over. The best stays at 8, from the 4th
  // to the 11th.
  expect(await GameService.getDailyStreak()).toMatchObject({ currentStreak: 0, bestStreak: 8 });
  // The ended run is also written back by the mere reading.
  expect(storedTexts()[KEYS.GAME_STREAK]).toContain('"currentStreak":0');
});

it('the goal adds up seconds and starts afresh each day', async () => {
  await play({ durationSeconds: 150 });
  await play({ durationSeconds: 120 });
  // 150 and 120 seconds are 4.5 minutes, which round to 5 and reach the default target.
  expect(await GameService.getDailyGoal()).toMatchObject({ minutesPlayedToday: 5, isCompleted: true });
  await GameService.setDailyGoalTarget(10);
  expect(await GameService.getDailyGoal()).toMatchObject({ targetMinutes: 10, isCompleted: false });
  // The next day brings back the default target of 5 along with the empty count.
  onMarch(11);
  expect(await GameService.getDailyGoal()).toMatchObject({
    targetMinutes: 5,
    secondsPlayedToday: 0,
    date: '2025-03-11',
  });
});

it('the history holds the newest 50 sessions until a reset, which spares the level', async () => {
  for (let score = 0; score < 50; score++) await play({ score, durationSeconds: 20 });
  // The 51st session pushes out the oldest, the one with 0 points. Its value of 0 has to appear in
  // the details and not be taken for a missing one.
  await play({ durationSeconds: 90, secondaryStatLabel: 'Combo', secondaryStatValue: 0 });
  const history = await GameService.getHistory();
  expect(history[0]).toMatchObject({ details: 'Combo: 0', formattedDate: 'Today · 2 min', difficulty: 'easy' });
  // The last entry kept is the session with 1 point. Its 20 seconds show as 1 minute, not 0.
  expect(history.slice(49)).toMatchObject([{ score: 1, formattedDate: 'Today · 1 min' }]);

  await GameService.resetPerformance();
  expect(await GameService.getHistory()).toEqual([]);
  expect((await GameService.getPerformance()).bubbles.gamesPlayed).toBe(0);
  // The session with 0 points earns 15. The other 50 each set a new high score and earn 40.
  expect((await GameService.getUserLevel()).totalXP).toBe(15 + 50 * 40);
});

it('a reset of the statistics leaves her on the way to an achievement', async () => {
  await play({ gameId: 'lantern_matrix', durationSeconds: 95 * 60 });
  await GameService.resetPerformance();
  await play({ gameId: 'lantern_matrix', durationSeconds: 2 * 60 });
  // 95 minutes from before the reset and 2 after it: the achievement keeps its own count and
  // doesn't start again with the cleared statistics.
  expect(await progressOf('calm_centurion')).toBe(97);
  expect(await progressOf('bit_harmonizer')).toBe(2);
});

it('records of another version are fitted to the catalogue on reading, and left as they are', async () => {
  storeRecords({
    [KEYS.GAME_PERFORMANCE]: { wheel: { highScore: 9 }, bubbles: { highScore: 7 } },
    [KEYS.GAME_HISTORY]: [{ gameId: 'wheel' }, { gameId: 'constructor' }, null, { gameId: 'bubbles' }],
    [KEYS.GAME_ACHIEVEMENTS]: [{ id: 'cipher_sleuth' }, { ...INITIAL_ACHIEVEMENTS[0], icon: 'old', current: 64 }],
  });
  const before = storedTexts();
  const highScores = Object.values(await GameService.getPerformance()).map(({ highScore }) => highScore);
  // The order is that of `GAME_IDS`, so the 7 of the bubbles comes third and the unknown 'wheel'
  // is gone.
  expect(highScores).toEqual([0, 0, 7, 0, 0, 0]);
  expect(await GameService.getHistory()).toEqual([{ gameId: 'bubbles' }]);
  // The icon comes from the catalogue and the progress from the store. The unknown 'cipher_sleuth'
  // is dropped, and the achievements that the store lacked come first.
  expect(await GameService.getAchievements()).toEqual([
    ...INITIAL_ACHIEVEMENTS.slice(1),
    { ...INITIAL_ACHIEVEMENTS[0], current: 64 },
  ]);
  expect(storedTexts()).toEqual(before);
  // Reading unlocks nothing. The stored 64 takes effect with the next session.
  expect((await play()).newlyUnlockedAchievements.map(({ id }) => id)).toEqual(['first_bloom', 'cycle_alchemist']);
});

describe('with a failing store', () => {
  beforeEach(() => {
    jest.spyOn(console, 'error').mockImplementation();
  });

  it.each([
    'getPerformance',
    'getHistory',
    'getDailyStreak',
    'getDailyGoal',
    'getUserLevel',
    'getAchievements',
  ] as const)('%s shows its default and stores nothing', async (getter) => {
    // Read while the store is still empty, this is the default to compare with. The session after
    // it makes the stored record differ, so the getter can't pass by chance.
    const fresh = await GameService[getter]();
    await play();
    const before = storedTexts();
    failNextRead();
    expect(await GameService[getter]()).toEqual(fresh);
    expect(storedTexts()).toEqual(before);
  });

  it.each([
    ['a session', () => play()],
    ['a bonus', () => GameService.grantBonusXP(60)],
    ['a new target', () => GameService.setDailyGoalTarget(9)],
  ])('%s is refused', async (_, change) => {
    await play();
    const before = storedTexts();
    // Both ways of failing are tried in turn on the same store, as a change has to read before it
    // writes.
    for (const fail of [failNextRead, failNextWrite]) {
      fail();
      await expect(change()).rejects.toBe(STORE_FAILURE);
    }
    expect(storedTexts()).toEqual(before);
    // The one call belongs to the session before the loop: a refused session must not check her in
    // for the day.
    expect(StreakService.recordDailyCheckIn).toHaveBeenCalledTimes(1);
  });

  it('a session that fails half way leaves every record as it was', async () => {
    await play();
    const before = storedTexts();
    // Performance, XP, streak and goal are written before the history, so by the time this throws
    // there are four records to take back. Writes to other keys go through, which the taking back
    // needs.
    jest.spyOn(keyValueStore, 'setItem').mockImplementation(async (key, text) => {
      if (key === KEYS.GAME_HISTORY) throw STORE_FAILURE;
      fakeStores.values.set(key, text);
    });
    await expect(play({ score: 500 })).rejects.toBe(STORE_FAILURE);
    expect(storedTexts()).toEqual(before);
  });

  it('unreadable text is replaced', async () => {
    fakeStores.values.set(KEYS.GAME_HISTORY, '[{');
    expect(await GameService.getHistory()).toEqual([]);
    // The default replaces the broken text, so the next read finds a proper list.
    expect(storedTexts()[KEYS.GAME_HISTORY]).toBe('[]');
  });
});

import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failReadsOf, STORE_FAILURE, storedTexts, storeRecords } from '@test/storeFaults';
import { apiService } from '@/api/apiService';
import { addDays } from '@/base/dates';
import { EXTERNAL_USER_KEYS as KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { computeCompositeScore } from './compositeScore';
import { USER_LEADERBOARD_STORAGE_KEY as BOARD_KEY } from './leaderboard';
import { USER_STREAK_STORAGE_KEY as STREAK_KEY } from './streakRecord';
import { StreakService } from './streakService';

const SYNC = 'POST /leaderboard/sync';
const FETCH = 'GET /leaderboard';
const BOARD = { top_10: [{ rank: 1, display_name: 'Bela' }] };

const storedStreak = () => JSON.parse(storedTexts()[STREAK_KEY] ?? 'null');

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date(2025, 2, 10, 0, 5), doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  await apiService.clearSessionAndLocalAccountData();
});
afterEach(() => jest.useRealTimers());

it('the score weighs streaks, games and pet', () => {
  const figures = { currentStreak: 2, longestStreak: 4, overallGameScore: 120, petLevel: 1, petXp: 35 };
  expect(computeCompositeScore(figures)).toBe(873);
  expect(computeCompositeScore({ ...figures, currentStreak: -3, petLevel: 0 })).toBe(573);
});

describe('the check-in streak', () => {
  it.each([
    ['2025-03-09', 4, 5],
    ['2025-03-08', 0, 1],
    ['2025-03-11', 4, 1], // the clock was set back
    ['2025-03-10T01:00', 4, 4],
    ['some day', 4, 1],
  ])('a run of 4 up to %s shows as %d, and as %d after a check-in', async (lastCheckInDate, shown, after) => {
    storeRecords({ [STREAK_KEY]: { currentStreak: 4, longestStreak: 4, lastCheckInDate } });
    expect((await StreakService.getStreakState()).currentStreak).toBe(shown);
    expect(storedStreak().currentStreak).toBe(shown);
    expect(await StreakService.recordDailyCheckIn()).toMatchObject({
      currentStreak: after,
      longestStreak: Math.max(4, after),
      activeDates: ['2025-03-10'],
    });
  });

  it('counts and notifies once a day, also while the lapse is being stored', async () => {
    storeRecords({ [STREAK_KEY]: { currentStreak: 4, lastCheckInDate: '2025-03-01' } });
    const listener = jest.fn();
    const unsubscribe = StreakService.subscribe(listener);
    await Promise.all([
      StreakService.getStreakState(),
      StreakService.recordDailyCheckIn(),
      StreakService.recordDailyCheckIn(),
    ]);
    unsubscribe();
    expect(storedStreak()).toMatchObject({ currentStreak: 1, lastCheckInDate: '2025-03-10' });
    expect(listener).toHaveBeenCalledTimes(1);
  });

  it('takes in the games, and stores their days only with a longer run', async () => {
    const activeDates = Array.from({ length: 365 }, (_, day) => addDays('2024-01-01', day));
    const gameDays = { bestStreak: 5, daysPlayed: ['2025-03-09', '2024-05-05', 'never'] };
    storeRecords({
      [STREAK_KEY]: { currentStreak: -2, longestStreak: 5, activeDates },
      [KEYS.GAME_STREAK]: gameDays,
      [KEYS.GAME_PERFORMANCE]: { bubbles: { highScore: 120, gamesPlayed: 3 } },
      [KEYS.GAME_TOTAL_XP]: 40,
    });
    const merged = [...activeDates.slice(1), '2025-03-09'];
    expect(await StreakService.getStreakState()).toMatchObject({
      activeDates: merged,
      gamesPlayed: 3,
      overallGameScore: 160,
      compositeScore: 250 + 160 + 250,
    });
    expect(storedStreak().activeDates).toEqual(activeDates);

    storeRecords({ [KEYS.GAME_STREAK]: { ...gameDays, bestStreak: 12 } });
    await StreakService.getStreakState();
    expect(storedStreak()).toMatchObject({ longestStreak: 12, activeDates: merged });
  });

  it('is never replaced after a failed read', async () => {
    const record = { currentStreak: 40, lastCheckInDate: '2025-03-09' };
    storeRecords({ [STREAK_KEY]: record, [KEYS.GAME_STREAK]: { bestStreak: 2 } });
    jest.spyOn(console, 'error').mockImplementation();
    failReadsOf(STREAK_KEY);
    expect((await StreakService.getStreakState()).currentStreak).toBe(0);
    await expect(StreakService.recordDailyCheckIn()).rejects.toBe(STORE_FAILURE);
    expect(storedStreak()).toEqual(record);
  });
});

describe('the leaderboard', () => {
  async function signIn() {
    await apiService.setToken('token');
    await StorageService.saveCloudUser({ id: 1, name: 'Asha Rao', email: 'asha@example.com' });
  }

  it('sends nothing when signed out, and shows her alone', async () => {
    const server = fakeServer();
    await StreakService.recordDailyCheckIn();
    expect(await StreakService.fetchLeaderboard()).toMatchObject({
      snapshot_date: '2025-03-10',
      total_participants: 1,
      top_10: [],
      current_user_entry: { rank: 0, composite_score: 450, slot_position: 11 },
      isOfflineFallback: true,
    });
    expect([server.sent(), StreakService.getCachedLeaderboard()]).toEqual([[], null]);
  });

  it('syncs once a minute while it has a board, and whenever forced', async () => {
    const server = fakeServer({ [SYNC]: OFFLINE });
    jest.spyOn(console, 'warn').mockImplementation();
    await signIn();
    expect(await StreakService.syncStatsToCloud()).toBeNull();
    server.routes[SYNC] = { body: BOARD };

    const sentAfter = async (ms: number, force = false) => {
      jest.advanceTimersByTime(ms);
      await Promise.all([StreakService.syncStatsToCloud(force), StreakService.syncStatsToCloud()]);
      return server.requests.length;
    };
    expect([await sentAfter(0), await sentAfter(59_999), await sentAfter(1), await sentAfter(1, true)]).toEqual([
      2, 2, 3, 4,
    ]);
  });

  it('takes the rank and a longer streak from the reply, and keeps a check-in made meanwhile', async () => {
    const late = lateAnswer();
    const server = fakeServer({ [SYNC]: late.route });
    await signIn();
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, nickname: ' ', name: '' });
    storeRecords({ [STREAK_KEY]: { dailyRank: 9, previousRank: 8 } });
    const sync = StreakService.syncStatsToCloud();
    await late.asked;
    await StreakService.recordDailyCheckIn();
    late.answer({
      body: { ...BOARD, current_user_entry: { rank: 3, previous_rank: null }, user_stats: { longest_streak: 20 } },
    });

    expect(await sync).toMatchObject({ total_participants: 1, update_frequency: 'daily' });
    expect(server.requests).toMatchObject([{ body: { display_name: 'Asha Rao', pet_level: 1, selected_pet: null } }]);
    expect(storedStreak()).toMatchObject({
      currentStreak: 1,
      longestStreak: 20,
      dailyRank: 3,
      previousRank: 8,
      lastCloudSyncAt: new Date().toISOString(),
    });
  });

  it('asks again after an empty board, and then accepts one', async () => {
    const server = fakeServer({
      [SYNC]: { body: { top_10: [] } },
      [FETCH]: { body: { top_10: [], snapshot_date: 'x' } },
    });
    await signIn();
    expect(await StreakService.fetchLeaderboard()).toMatchObject({ snapshot_date: 'x', current_user_entry: null });
    expect(server.sent()).toEqual([SYNC, FETCH]);
  });

  it('falls back to the stored board, with her own row on a copy', async () => {
    fakeServer({ [SYNC]: { body: { ...BOARD, success: false } }, [FETCH]: { body: {} } });
    await signIn();
    storeRecords({ [BOARD_KEY]: { ...BOARD, current_user_entry: null } });
    expect(await StreakService.fetchLeaderboard()).toMatchObject({
      ...BOARD,
      current_user_entry: { slot_position: 11 },
    });
    expect(StreakService.getCachedLeaderboard()?.current_user_entry).toBeNull();
  });

  it('sends no defaults in place of figures that could not be read', async () => {
    const server = fakeServer({ [SYNC]: { body: BOARD } });
    await signIn();
    jest.spyOn(console, 'error').mockImplementation();
    failReadsOf(KEYS.GAME_TOTAL_XP);
    expect([await StreakService.syncStatsToCloud(), server.sent()]).toEqual([null, []]);
  });

  it.each([SYNC, FETCH])('drops an answer to %s that comes after signing out', async (route) => {
    const late = lateAnswer();
    fakeServer({ [route]: late.route });
    await signIn();
    const fetched = StreakService.fetchLeaderboard(route === SYNC);
    await late.asked;
    await apiService.clearSessionAndLocalAccountData();
    late.answer({ body: { ...BOARD, user_stats: { longest_streak: 20 } } });

    expect((await fetched).top_10).toEqual([]);
    expect([storedStreak(), storedTexts()[BOARD_KEY], StreakService.getCachedLeaderboard()]).toEqual([
      null,
      undefined,
      null,
    ]);
  });
});

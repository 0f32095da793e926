/*
 * Plays two phones against one live server and follows the leaderboard through a sync, a restart
 * without network and a sign-out. The steps build on each other: Asha is on the board before Meera
 * joins, and the board fetched for Meera is the one expected again offline.
 */
import { type LiveServer, startLiveServer } from '@test/liveServer';
import { newEmail, newPhone } from '@test/phones';
import { todayKey } from '@/base/dates';

let server: LiveServer;

beforeAll(async () => {
  server = await startLiveServer();
});

afterAll(() => server.stop());

type Services = typeof import('./streakService') & typeof import('./gameService');

/**
 * The modules are required inside the function, so they load when `newPhone` calls it and not when
 * the test file is read.
 */
const gamePhone = () =>
  newPhone(server, (): Services => ({ ...require('./streakService'), ...require('./gameService') }));

it('ranks two players as their phones score them, keeps the board offline and forgets it on signing out', async () => {
  const [asha, meera] = [gamePhone(), gamePhone()];
  await asha.register(newEmail('asha'), 'Asha');
  await asha.StreakService.fetchLeaderboard();
  // Played before Meera has an account, so the board must also count games from before
  // registering.
  await meera.GameService.recordSession({ gameId: 'bubbles', score: 120, durationSeconds: 30 });
  await meera.register(newEmail('meera'), 'Meera');

  const board = await meera.StreakService.fetchLeaderboard();
  // The phone's own score is compared with the server's row below, so the two ways of reckoning
  // must agree.
  const { compositeScore, dailyRank } = await meera.StreakService.getStreakState();
  expect([compositeScore, dailyRank]).toEqual([610, 1]);
  expect(board).toMatchObject({
    total_participants: 2,
    top_10: [
      { display_name: 'Meera', composite_score: compositeScore, is_current_user: true },
      { display_name: 'Asha', composite_score: 250, is_current_user: false },
    ],
    user_stats: { last_check_in_date: todayKey(), games_played: 1 },
  });
  expect((await asha.StreakService.fetchLeaderboard(false)).current_user_entry).toMatchObject({ rank: 2 });

  const offline = meera.restart();
  offline.setOnline(false);
  expect(await offline.StreakService.fetchLeaderboard()).toEqual(board);

  await meera.apiService.logout();
  expect(await meera.StreakService.fetchLeaderboard()).toMatchObject({ top_10: [], isOfflineFallback: true });
});

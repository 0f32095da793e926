/*
 * Plays the leaderboard through its endpoints, with a server whose clock the tests move. Players
 * post figures with `sync`, which answers with the board, and `places` cuts that down to name,
 * score and change of rank. The expected scores all derive from `FIGURES`, which are worth 873
 * points.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { LeaderboardEntry } from '@/api/endpoints/leaderboard';
import { freshServer, type TestAccount } from '../testing';

const FIGURES = {
  current_streak: 2,
  longest_streak: 4,
  last_check_in_date: '2025-03-10',
  check_in_dates: ['2025-03-09', '2025-03-10'],
  overall_game_score: 120,
  total_game_xp: 40,
  games_played: 1,
  pet_level: 1,
  pet_xp: 35,
  selected_pet: null,
};

const sync = async (player: TestAccount, changes = {}) =>
  (await player.post('/leaderboard/sync', { ...FIGURES, ...changes })).body;

const places = (board: { top_10: LeaderboardEntry[] }) =>
  board.top_10.map((row) => [row.display_name, row.composite_score, row.rank_delta]);

test('figures count from the next board, which is made once at 12:05 AM in India', async () => {
  const server = await freshServer();
  const asha = await server.signUp('Asha');
  const bela = await server.signUp('Bela');
  await sync(asha);
  await sync(bela, { overall_game_score: 0 });

  // This is 12:04:59 AM on 11 March in India, one second before the next board, so the answer
  // still carries the date of 10 March.
  server.setTime('2025-03-10T18:34:59Z');
  // The new name shows at once, without its spaces, but the board keeps the score of 753 from the
  // first sync. The player's own figures already say 753 + 500 = 1253, and the 9999 that was sent
  // is ignored.
  const evening = await sync(bela, { overall_game_score: 500, display_name: ' Bee ', composite_score: 9999 });
  assert.deepEqual(places(evening), [
    ['Asha', 873, 0],
    ['Bee', 753, 0],
  ]);
  assert.equal(evening.user_stats.composite_score, 1253);
  assert.equal(evening.snapshot_date, '2025-03-10');
  assert.equal(evening.next_daily_refresh_at, '2025-03-10T18:35:00.000Z');

  // One second, which brings the clock to 12:05 AM exactly. The three requests arrive together and
  // must all get the same board, with ranks compared to the previous one.
  server.passMinutes(1 / 60);
  for (const { body } of await Promise.all([
    asha.get('/leaderboard'),
    bela.get('/leaderboard'),
    asha.get('/leaderboard'),
  ])) {
    assert.deepEqual(places(body), [
      ['Bee', 1253, 1],
      ['Asha', 873, -1],
    ]);
    assert.equal(body.snapshot_date, '2025-03-11');
  }
});

test('a streak stops counting when its player stays away, and a new phone gets the longest one back', async () => {
  const server = await freshServer();
  const asha = await server.signUp('Asha');
  await sync(asha);
  const scores = [];
  // The last check-in was on 10 March. The streak still counts on 12 March, but no longer on 13
  // March, which costs 300 points: 873 becomes 573.
  for (const day of ['2025-03-12', '2025-03-13']) {
    server.setTime(`${day}T09:00:00Z`);
    scores.push((await asha.get('/leaderboard')).body.current_user_entry.composite_score);
  }
  assert.deepEqual(scores, [873, 573]);
  // The lower figure from the phone doesn't replace the 4 that the server has stored.
  assert.equal((await sync(asha, { current_streak: 1, longest_streak: 1 })).user_stats.longest_streak, 4);
});

test('among equals the older account leads, the twelfth has slot 11, and a deleted account leaves', async () => {
  const server = await freshServer();
  const first = await server.signUp('First');
  await sync(first);
  // Signed up one after another, because the age of the account decides among equal scores. With
  // "First" these make eleven, so "Last" is the twelfth.
  for (let number = 2; number < 12; number++) await sync(await server.signUp(`Player${number}`));
  const last = await server.signUp('Last');
  // An account that has never synced has no entry.
  assert.equal((await last.get('/leaderboard')).body.current_user_entry, null);

  const board = await sync(last, { display_name: '🌸'.repeat(50) });
  const { rank, slot_position, in_top_10, is_current_user, display_name } = board.current_user_entry;
  assert.deepEqual([rank, slot_position, in_top_10, is_current_user], [12, 11, false, true]);
  // Each flower takes two UTF-16 units, so the limit of 40 counts whole characters and cuts none
  // in half.
  assert.equal(display_name, '🌸'.repeat(40));
  assert.deepEqual([board.total_participants, board.top_10.length, board.top_10[0].display_name], [12, 10, 'First']);
  // The public rows must give away neither dates nor accounts nor addresses. None is marked as the
  // current user, who is in twelfth place.
  assert.doesNotMatch(JSON.stringify(board.top_10), /check_in|account|example\.com|"is_current_user":true/);

  await first.delete('/auth/account');
  assert.equal((await last.get('/leaderboard')).body.current_user_entry.rank, 11);
});

test('other phones are told only of companions that they can draw, and half an emoji is no obstacle', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  assert.equal((await sync(asha, { selected_pet: 'mimi' })).top_10[0].selected_pet, 'mimi');
  const [row] = (await sync(asha, { selected_pet: 'constructor', display_name: 'Asha \ud83c' })).top_10;
  assert.deepEqual([row.selected_pet, row.display_name], [null, 'Asha']);
});

test('strangers and impossible figures are refused', async () => {
  const server = await freshServer();
  assert.equal((await server.get('/leaderboard')).status, 401);
  assert.equal((await server.post('/leaderboard/sync', FIGURES)).status, 401);

  const asha = await server.signUp('Asha');
  // In turn: a number sent as text, a negative streak, a score beyond what a number holds exactly,
  // a day that doesn't exist, and the year 0, which PostgreSQL's dates don't have.
  const faults = [
    { pet_xp: '35' },
    { current_streak: -1 },
    { overall_game_score: 1e18 },
    { last_check_in_date: '2025-02-30' },
    { last_check_in_date: '0000-01-01' },
  ];
  for (const fault of faults) {
    assert.equal((await asha.post('/leaderboard/sync', { ...FIGURES, ...fault })).status, 422);
  }
});

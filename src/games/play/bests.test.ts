import { keyValueStore } from '@/platform/keyValueStore';
import { EXTERNAL_USER_KEYS } from '@/storage/keys';
import { bestsOf, loadDashboardData } from '../hub/hubData';
import { loadBestMoves, loadHighScore } from './bests';

it.each([
  [9998, 9998],
  [9999, 0],
])('a stored best of %i moves is shown as %i, beside the high score', async (bestMoves, shown) => {
  const performance = { flower_match: { bestMoves, highScore: 640 } };
  await keyValueStore.setItem(EXTERNAL_USER_KEYS.GAME_PERFORMANCE, JSON.stringify(performance));

  expect(await loadBestMoves('flower_match')).toBe(shown);
  expect(await loadHighScore('flower_match')).toBe(640);
  expect(bestsOf('flower_match', await loadDashboardData(), 'en').line).toBe(`Best Moves: ${shown || '—'}`);
});

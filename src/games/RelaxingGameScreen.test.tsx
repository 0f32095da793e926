import { fakeAds } from '@test/device/ads';
import { renderInApp, settle, tap, wait } from '@test/render';
import { STORE_FAILURE } from '@test/storeFaults';
import { fireEvent, screen } from '@testing-library/react-native';
import { HOUR_MS } from '@/base/dates';
import { GameService } from './gameService';
import { whenPlayed } from './hub/hubData';
import { RelaxingGameScreen } from './RelaxingGameScreen';
import { StreakService } from './streakService';

const open = () => renderInApp(<RelaxingGameScreen onBack={jest.fn()} onOpenGame={jest.fn()} />);
const breathe = (durationSeconds: number) =>
  GameService.recordSession({ gameId: 'breathing', score: 50, durationSeconds });

async function press(text: string) {
  fireEvent.press(screen.getAllByText(text).at(-1) ?? screen.root);
  await settle();
}

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 5, 17, 23) });
  jest.spyOn(StreakService, 'recordDailyCheckIn').mockRejectedValue(STORE_FAILURE);
});
afterEach(() => jest.useRealTimers());

it('shows each game its own kind of best, and a bar only once it has been played', async () => {
  await breathe(3500);
  await breathe(20);
  await GameService.recordSession({ gameId: 'memory_bloom', score: 665, durationSeconds: 95 });
  await open();
  for (const badge of ['Tier 2', 'Ch 1/8', 'Best: 58 min', 'Best: 01:35']) screen.getByText(badge);
  expect(screen.getAllByText('Best: —')).toHaveLength(2);

  await press('Stats');
  screen.getByText('1h 0m');
  const bars = screen.getAllByRole('progressbar', { includeHiddenElements: true });
  expect(bars.map((bar) => bar.props['aria-valuenow'])).toEqual([0, 0, 0, 0, 85, 90]);
});

it('at midnight the goal starts afresh, and a session becomes one of yesterday', async () => {
  await breathe(300);
  await open();
  await press('History');
  screen.getByText('Goal completed! You took great care today.');
  screen.getByText('Today · 5 min');

  await wait(HOUR_MS);
  screen.getByText("Keep going! You're doing great.");
  screen.getByText('Yesterday · 5 min');
  const history = await GameService.getHistory();
  expect(history.map((entry) => whenPlayed(entry, '2026-06-19', 'hi'))).toEqual(['17 जून · 5 मिनट']);
});

it('leaves no hole before the first game', async () => {
  await open();
  await press('History');
  screen.getByText('No games played yet.');
  await press('Achievements');
  await press('Unlocked');
  screen.getByText('None unlocked yet.');
});

it('a watched ad gives its XP, or says that it was not saved', async () => {
  jest.spyOn(GameService, 'grantBonusXP').mockRejectedValueOnce(STORE_FAILURE);
  await open();
  await press('Achievements');
  for (const [message, line] of [
    [/bonus couldn't be saved/, '0 / 400 XP'],
    ['Bonus reward unlocked!', '60 / 400 XP'],
  ] as const) {
    await tap('Watch Short Ad for Free Bonus');
    fakeAds.rewarded.at(-1)?.watchToTheEnd();
    await wait(1000);
    screen.getByText(message);
    screen.getByText(line);
  }
});

it('a reset says whether it worked', async () => {
  await breathe(60);
  jest.spyOn(GameService, 'resetPerformance').mockRejectedValueOnce(STORE_FAILURE);
  await open();
  await press('Stats');
  for (const [message, line] of [
    [/couldn't be reset/, 'Longest Session: 1 min'],
    ['Statistics reset successfully', 'Longest Session: —'],
  ] as const) {
    await press('Reset');
    await press('Reset');
    await wait(1000);
    screen.getByText(message);
    screen.getByText(line);
  }
});

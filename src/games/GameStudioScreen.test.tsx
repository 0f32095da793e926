/*
 * Plays the games through `GameStudioScreen` by label, drag and fake time, then compares what the
 * screen shows with what the services have stored. A test opens a game, acts, and lets pending
 * saves end with `settle` before it looks at the history. Failures come from spies on single
 * service methods, and where chance would decide, the starting board or deck is replaced, so that
 * scores and durations can be given exactly.
 */
import { deferred } from '@test/deferred';
import { fakeSystem, moveAppTo } from '@test/device/system';
import { drag } from '@test/gestures';
import { renderInApp, settle, wait } from '@test/render';
import { STORE_FAILURE } from '@test/storeFaults';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { petCompanionService } from '@/pet/petCompanionService';
import * as flowerRules from './flowers/flowerRules';
import { GameStudioScreen } from './GameStudioScreen';
import { GameService } from './gameService';
import * as engine from './puzzles/cycle2048';
import { squareGrid } from './puzzles/grid';
import { loadLogicStoryProgress } from './puzzles/storyProgress';
import { StreakService } from './streakService';

const NOT_SAVED = "That couldn't be saved. Please try again.";

const onBack = jest.fn();
const open = (gameId: string) => renderInApp(<GameStudioScreen gameId={gameId} onBack={onBack} />);
/**
 * Takes the last match, since a label can occur more than once. `getAllByLabelText` throws when
 * there is none, so the root is there for the type alone.
 */
const press = (name: string | RegExp) => fireEvent.press(screen.getAllByLabelText(name).at(-1) ?? screen.root);
const see = (text: string | RegExp) => expect(screen.queryAllByText(text)).not.toHaveLength(0);
const seeNo = (text: string | RegExp) => expect(screen.queryAllByText(text)).toHaveLength(0);
/**
 * Fails a single call; the next one reaches the real method, so a second try can succeed.
 */
const failOneRecording = () => jest.spyOn(GameService, 'recordSession').mockRejectedValueOnce(STORE_FAILURE);

/** Each wait of a game begins when the one before it has been drawn. */
async function pass(...waits: number[]) {
  for (const ms of waits) await wait(ms);
}

async function beAway(ms: number) {
  act(() => moveAppTo('background'));
  await wait(ms);
  act(() => moveAppTo('active'));
}

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 5, 17, 10) });
  // The check-in fails in each test, so none of the games may depend on it.
  jest.spyOn(StreakService, 'recordDailyCheckIn').mockRejectedValue(STORE_FAILURE);
  onBack.mockClear();
});
afterEach(() => jest.useRealTimers());

it('an unknown game leaves the header, whose clock counts her time in front until a restart', async () => {
  // `constructor` is a key that plain objects inherit, so a bare lookup by id would find something
  // for it.
  await open('constructor');
  see('Game Studio');
  await wait(59_500);
  // Ten minutes away add nothing: 59.5 s before and 0.5 s after make the 01:00.
  await beAway(600_000);
  await wait(500);
  see('01:00');
  press('Restart Game');
  see('00:00');
});

it('a game that takes the place of another starts the clock anew', async () => {
  await open('memory_bloom');
  await wait(5000);
  see('00:05');
  // The prop changes without an unmount, so the 5 s would stay on the clock if nothing reset it.
  screen.rerender(<GameStudioScreen gameId="breathing" onBack={onBack} />);
  await settle();
  see('Start Session');
  seeNo('00:05');
});

describe('the breathing garden', () => {
  it('only pauses when completed before the first breath, and resumes with an in-breath', async () => {
    await open('breathing');
    press('Start Session');
    // A full breath takes 4 + 2 + 6 = 12 s. At 11 s the out-breath is unfinished, so there is
    // nothing to record yet.
    await pass(4000, 2000, 5000);
    see('EXHALE');
    expect(fakeSystem.wakeLocks.size).toBe(1);
    press('Complete Session');
    await settle();
    expect(fakeSystem.wakeLocks.size).toBe(0);
    press('Resume Session');
    see('INHALE');
    expect(await GameService.getHistory()).toEqual([]);
  });

  it('records once, with at least 50 points, tells the pet, and plays again', async () => {
    const tellPet = jest.spyOn(petCompanionService, 'recordWellnessActivity').mockResolvedValue(null);
    await open('breathing');
    press('Start Session');
    await pass(4000, 2000, 6000);
    press('Complete Session');
    // Pressed again before the first save has settled; the history must still hold one entry.
    press('Complete Session');
    await settle();
    see('1 breath');
    expect(await GameService.getHistory()).toMatchObject([{ score: 50, durationSeconds: 12 }]);
    expect(tellPet.mock.calls).toEqual([['breathing', { durationSeconds: 12 }]]);

    press('Play Again');
    see('Start Session');
    await wait(300);
    see('Pause Session');
  });
});

describe('2048', () => {
  async function openWith(row: number[]) {
    jest.spyOn(engine, 'createInitial2048Board').mockReturnValue([row, ...squareGrid(4, 0).slice(1)]);
    await open('cycle_2048');
    return screen.getByLabelText(/^Board/);
  }

  it('keeps the best tile through an undo', async () => {
    // The two 64s merge into 128. Undo takes the tile off the board, but the stored best stays.
    drag(await openWith([64, 64, 0, 0]), { dx: -40, dy: 0 });
    see('Luteal');
    press('Undo (3)');
    await settle();
    seeNo('Luteal');
    see('128');
    expect((await loadLogicStoryProgress()).cycle2048MaxTile).toBe(128);
  });

  it('can be saved again after a failure, counts no night in the background, and leads back to the games', async () => {
    const board = await openWith([2048, 2048, 0, 0]);
    fireEvent(board, 'accessibilityAction', { nativeEvent: { actionName: 'right' } });
    await wait(65_000);
    // Eight hours away must not reach the record: the 65 s in front give both the 65 and the 1m
    // 5s.
    await beAway(8 * 3_600_000);
    failOneRecording();
    press('Save XP');
    await settle();
    see(NOT_SAVED);
    press('Save XP');
    await settle();
    see('1m 5s');
    expect(await GameService.getHistory()).toMatchObject([{ details: 'Top Tier: 4096', durationSeconds: 65 }]);
    press('Back to Games');
    expect(onBack).toHaveBeenCalledTimes(1);
  });

  it('ends by itself with the last possible move', async () => {
    // A swipe to the left moves the top row alone, to 8, 16, 8 and a free cell. The tile that
    // fills it borders on 8 and 32, so a 2 or a 4 leaves no equal neighbours and no further move.
    jest.spyOn(engine, 'createInitial2048Board').mockReturnValue([
      [0, 8, 16, 8],
      [16, 32, 64, 32],
      [8, 16, 8, 16],
      [16, 8, 16, 8],
    ]);
    await open('cycle_2048');
    drag(screen.getByLabelText(/^Board/), { dx: -40, dy: 0 });
    await settle();
    see('The Golden Ovulation Bridge • 1 move');
  });
});

describe('the lanterns', () => {
  async function solve() {
    await open('lantern_matrix');
    press('Grid cell 1-2');
    press('Grid cell 3-2');
    await settle();
  }

  it('record a chapter that she leaves at once, and keep its sheet from the next', async () => {
    const streak = deferred<never>();
    // Held open so that she can press Next while the streak is still being read; its late failure
    // must not bring the old sheet up over the next chapter.
    jest.spyOn(GameService, 'getDailyStreak').mockReturnValue(streak.promise);
    await solve();
    press('Next');
    await act(async () => streak.reject(STORE_FAILURE));
    seeNo('Matrix Balanced!');
    see('6/9 lit');
    expect(await GameService.getHistory()).toMatchObject([{ score: 150, durationSeconds: 8 }]);
    expect((await loadLogicStoryProgress()).lanternClearedChapters).toEqual([1]);
  });

  it('claim no XP for a chapter that was not saved, since she cannot solve it again', async () => {
    failOneRecording();
    await solve();
    // The pattern would match the general notice as well, so that exact text is ruled out on its
    // own below.
    for (const text of ['+0 XP', /couldn't be saved/]) see(text);
    seeNo(NOT_SAVED);
  });

  it('show the sheet without its streak when only that is unreadable, and stay when it closes', async () => {
    jest.spyOn(GameService, 'getDailyStreak').mockRejectedValue(STORE_FAILURE);
    await solve();
    for (const text of ['+50 XP', 'Previous Best', 'New Personal Best!', 'First Bloom']) see(text);
    seeNo(/Current Streak|New High Score/);
    // Here the button closes the sheet and leaves the solved chapter in view, unlike in 2048,
    // where the same label calls `onBack`.
    press('Back to Games');
    see('Wellness Logic Insight:');
    expect(onBack).not.toHaveBeenCalled();
  });
});

it('the bubbles score a combo, re-form, come back paused, and record at least ten seconds', async () => {
  await open('bubbles');
  const popOrb = (nth: number) => fireEvent.press(screen.getAllByRole('button', { name: /orb$/ })[nth] ?? screen.root);
  popOrb(0);
  // The same orb again at once: it has already popped, so it must not count, and the total stays
  // at three.
  popOrb(0);
  await wait(1440);
  popOrb(0);
  see('2×');
  await wait(2200);
  popOrb(1); // a bonus orb, after the combo has run out
  await beAway(60_000);
  see('Paused');
  press('Finish (3)');
  await settle();
  see('3 orbs · Best 2× streak');
  expect(screen.getAllByText('00:03')).toHaveLength(2);
  // 10 for the first orb, 13 for the second within the combo and 25 for the bonus orb make 48. The
  // 1440 + 2200 ms in front show as 00:03 but are recorded as 10 s.
  expect(await GameService.getHistory()).toMatchObject([{ score: 10 + 13 + 25, durationSeconds: 10 }]);
  press('Back to Games');
  expect(onBack).toHaveBeenCalledTimes(1);
});

describe('Flower Match', () => {
  /** A pair every three quarters of a second, and a pause right after the last. */
  async function matchAll() {
    // Dealt before the spy is in place, so the cards are real. Sorting by id lays partners side by
    // side, and two presses on the last hidden card then turn over a pair.
    const deal = flowerRules.newDeal(flowerRules.FLOWER_MATCH_DIFFICULTIES.easy);
    jest.spyOn(flowerRules, 'newDeal').mockReturnValue({ ...deal, deck: [...deal.deck].sort((a, b) => a.id - b.id) });
    await open('flower_match');
    for (let pair = 0; pair < 8; pair++) {
      await wait(750);
      press('Hidden bloom card');
      press('Hidden bloom card');
    }
    press('Pause');
    await wait(250);
  }

  it('keeps the fractions of its seconds, and ends although paused', async () => {
    await matchAll();
    // Eight waits of 750 ms make 6 s; dropping the fraction of each would leave 0. The last pair
    // still ends the game although Pause came right after it.
    for (const text of ['4×4 · 100% accuracy · 8× streak', '970', '0:06', '1 day', '8m']) see(text);
  });

  it('claims no XP for a game that was not saved', async () => {
    failOneRecording();
    await matchAll();
    for (const text of ['4×4 · 100%', '+0 XP', /couldn't be saved/]) see(text);
    seeNo('Previous Best');
  });
});

it('Memory Bloom is played to its end by watching the pads', async () => {
  await open('memory_bloom');
  // The sequence grows from 2 to 6 steps, which makes the 5 rounds.
  for (let steps = 2; steps <= 6; steps++) {
    const names: string[] = [];
    await wait(280);
    for (let step = 1; step <= steps; step++) {
      // Exactly one name may be on show at this moment, as `getByText` throws for none or several.
      names.push(screen.getByText(/^(Lotus|Lavender|Sunflower|Water Lily)$/).props.children);
      await pass(520, step < steps ? 160 : 220);
    }
    for (const name of names) fireEvent.press(screen.getByRole('button', { name }));
    await wait(620);
  }
  see('2×2 · 5 rounds · 100% accuracy');
  // The waits up to the last press add up to 17,780 ms, hence 17 s; the 620 ms after it would make
  // it 18.
  expect(await GameService.getHistory()).toMatchObject([{ score: 665, durationSeconds: 17 }]);
});

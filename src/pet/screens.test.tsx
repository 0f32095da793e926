import { deferred } from '@test/deferred';
import { fakeAds } from '@test/device/ads';
import { fakeSystem, moveAppTo, pressBackKey } from '@test/device/system';
import { fakeServer } from '@test/fakeServer';
import { renderInApp, tapEach, wait } from '@test/render';
import { failReadsOf, STORE_FAILURE, storeRecords } from '@test/storeFaults';
import { shows } from '@test/texts';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { MINUTE_MS } from '@/base/dates';
import { keyValueStore } from '@/platform/keyValueStore';
import { StorageService } from '@/storage/storageService';
import { setWindowsCovered } from '@/ui/overlays/windows';
import { PetCompanionProvider } from './PetCompanionProvider';
import { PetCompanionScreen } from './PetCompanionScreen';
import { PetSelectionScreen } from './PetSelectionScreen';
import { PET_STORAGE_KEY, petCompanionService } from './petCompanionService';
import { createInitialPetState } from './progression';
import type { PetState } from './types';

const NOT_SAVED = "That couldn't be saved. Please try again.";
const SLIDE_MS = 900;
const onSelectComplete = jest.fn();

function open(
  state: Partial<PetState> = {},
  Screen: typeof PetSelectionScreen | typeof PetCompanionScreen = PetCompanionScreen,
) {
  storeRecords({ [PET_STORAGE_KEY]: { ...createInitialPetState(), selectedPet: 'mimi', ...state } });
  return renderInApp(
    <PetCompanionProvider>
      <Screen onBack={jest.fn()} onNavigate={jest.fn()} onSelectComplete={onSelectComplete} />
    </PetCompanionProvider>,
  );
}

const failWrites = () => jest.spyOn(keyValueStore, 'setItem').mockRejectedValue(STORE_FAILURE);
const CUDDLES = Array<string>(3).fill('Send Gentle Cuddle');

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2025, 2, 10, 23) });
  fakeServer();
  onSelectComplete.mockClear();
});
afterEach(() => jest.useRealTimers());

describe('the companion screen', () => {
  it.each<[Partial<PetState>, string | RegExp]>([
    [{ affectionPoints: 25 }, '25 / 60'],
    [{ affectionPoints: 300 }, '300 pts'],
    [{ energy: 34 }, /^Ready for a cozy nap/],
    [{ xp: 1349 }, /^1349 total XP • Unlocks/],
    [{ xp: 1350 }, '1350 total XP'], // level 7 brings the last items
  ])('with %j reads %s', async (state, text) => {
    await open(state);
    expect(shows(text)).toBe(true);
  });

  it.each(['Claim', 'Sakura Silk Bow', "Pat Mimi's head"])('says so when "%s" fails', async (control) => {
    await open();
    failWrites();
    await tapEach(control);
    expect(shows(NOT_SAVED)).toBe(true);
  });

  it('takes three quick pats for magic, also across the border of her head', async () => {
    await open();
    for (const [pat, zone] of ["Pat Mimi's head", 'Play with Mimi', "Pat Mimi's head"].entries()) {
      const nativeEvent = { pageX: 90, pageY: 300, timestamp: 1000 + pat * 200 };
      fireEvent.press(screen.getByLabelText(zone), { nativeEvent });
    }
    await wait();
    expect(shows(/joyful sparkle spin/)).toBe(true);
  });

  it('reports a run of failed pats once', async () => {
    await open();
    failWrites();
    await tapEach("Pat Mimi's head", 'Play with Mimi', 'Play with Mimi');
    expect(fakeSystem.haptics.filter((haptic) => haptic === 'error')).toHaveLength(1);
  });

  it.each([false, true])('a watched ad gives her the treat, unless the store fails: %s', async (fails) => {
    await open();
    if (fails) failWrites();
    await tapEach('Watch Short Ad for Free Bonus');
    fakeAds.rewarded.at(-1)?.watchToTheEnd();
    await wait();
    expect([shows(/bonus couldn't be saved/), shows('+30 XP, +15 Love & +20 Energy gifted!')]).toEqual([fails, !fails]);
  });

  it("says so when an ad doesn't come", async () => {
    await open();
    await tapEach('Watch Short Ad for Free Bonus');
    fakeAds.rewarded.at(-1)?.emit('error', new Error('No fill'));
    await wait();
    expect(shows(/^Ad is currently unavailable/)).toBe(true);
  });

  it('stays before her when the pet is read in vain', async () => {
    await open({ xp: 1350 });
    failReadsOf(PET_STORAGE_KEY);
    await act(async () => StorageService.notifyDataMutation());
    await wait();
    expect(shows('1350 total XP')).toBe(true);
  });

  it("owns up to a sync that didn't happen", async () => {
    await open({ syncStatus: 'synced' });
    await tapEach('Saved & Synced');
    expect(shows('Your companion is saved on this phone only.')).toBe(true);
  });

  it('offers the gift and the activities anew after midnight', async () => {
    jest.setSystemTime(new Date(2025, 2, 10, 23, 59));
    await open({ affectionPoints: 30, reachedMilestones: [25] });
    await tapEach('Claim', 'Daily Check-in');
    await tapEach('Save Gentle Check-in');
    expect([shows('Collected for today'), shows('Done')]).toEqual([true, true]);
    await wait(MINUTE_MS);
    expect([shows('Collected for today'), shows('Done')]).toEqual([false, false]);
  });

  it('celebrates once the activity has gone, and not for the next account', async () => {
    await open({ xp: 90 });
    await tapEach('Give Affection', ...CUDDLES);
    await tapEach('Complete (+15 XP)');
    expect(shows('Reached Level 2!')).toBe(false);
    await wait(SLIDE_MS);
    expect(shows('Reached Level 2!')).toBe(true);

    act(() => apiService.runSessionResetHooks());
    await wait(SLIDE_MS);
    expect(shows('Reached Level 2!')).toBe(false);
  });
});

describe('an activity', () => {
  it('keeps her progress when it fails, and promises no XP past its cap', async () => {
    const { interactionStats } = createInitialPetState();
    await open({ interactionStats: { ...interactionStats, dailyActivityCounts: { 'give_affection:2025-03-10': 3 } } });
    const writes = failWrites();
    await tapEach('Give Affection', ...CUDDLES);
    await tapEach('Complete');
    expect(shows(NOT_SAVED)).toBe(true);

    writes.mockRestore();
    await tapEach('Complete');
    await wait(SLIDE_MS);
    expect([shows(NOT_SAVED), shows('Complete')]).toEqual([false, false]);
  });

  it("keeps its body and can't be closed while it is being stored", async () => {
    await open({ energy: 12 });
    const answer = deferred<void>();
    const complete = petCompanionService.completeActivity.bind(petCompanionService);
    jest
      .spyOn(petCompanionService, 'completeActivity')
      .mockImplementation((id) => complete(id).finally(() => answer.promise));
    await tapEach('Play Together', ...Array<string>(3).fill('Catch floating sparkle'));
    await tapEach('Collect Playtime Joy');
    act(pressBackKey);
    await wait(SLIDE_MS);
    expect([shows('0%'), shows('Collect Playtime Joy')]).toEqual([true, true]);

    await act(async () => answer.resolve());
    expect(shows('Rest Together Instead')).toBe(false);
  });

  it('counts a meditation only while she looks, through a sync, with the screen awake until its end', async () => {
    await open();
    await tapEach('Meditation');
    await wait(40_000);
    await tapEach('3 min');
    await wait(10_000);
    act(() => setWindowsCovered(true));
    await wait(60_000);
    act(() => setWindowsCovered(false));
    await act(() => petCompanionService.completeActivity('wellness_checkin', { intentionTag: 'rest' }));
    expect([shows('02:50'), fakeSystem.wakeLocks.size]).toEqual([true, 1]);

    await wait(171_000);
    expect([shows('00:00'), shows('Complete Meditation'), fakeSystem.wakeLocks.size]).toEqual([true, true, 0]);
    act(pressBackKey);
    await wait(SLIDE_MS);
    await tapEach('Meditation');
    expect(shows('03:00')).toBe(true);
  });

  it('guides the breath by 4, 2 and 6 seconds', async () => {
    await open();
    await tapEach('Breathing Exercise');
    let phases = '';
    for (let second = 0; second <= 12; second++) {
      phases += shows(/^Inhale/) ? 'i' : shows(/^Soft Hold/) ? 'h' : 'e';
      await wait(1000);
    }
    expect([phases, shows(/^Cycles completed: 1\/3/)]).toEqual(['iiiihheeeeeei', true]);
    await act(async () => moveAppTo('background'));
    expect(fakeSystem.wakeLocks.size).toBe(0);
  });
});

describe('the selection', () => {
  it('starts from her choice, and stores nothing of a preview', async () => {
    await open({}, PetSelectionScreen);
    expect(shows('Continue with Mimi')).toBe(true);
    await tapEach(/^Rosie, Deer/);
    fireEvent(screen.getByLabelText('Play with Rosie'), 'accessibilityAction', {
      nativeEvent: { actionName: 'longpress' },
    });
    await wait(10_000);
    expect([shows('Rosie leans warmly into your hug'), shows(/^\+\d+ XP/)]).toEqual([true, false]);
    expect(await petCompanionService.loadState()).toMatchObject({ selectedPet: 'mimi', xp: 0 });
  });

  it('stays when the choice fails, and lets her try again', async () => {
    await open({ selectedPet: null }, PetSelectionScreen);
    const writes = failWrites();
    await tapEach('Choose Ziru');
    expect([shows(NOT_SAVED), onSelectComplete.mock.calls.length]).toEqual([true, 0]);
    writes.mockRestore();
    await tapEach('Choose Ziru');
    expect(onSelectComplete).toHaveBeenCalledTimes(1);
  });
});

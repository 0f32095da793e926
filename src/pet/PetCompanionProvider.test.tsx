/*
 * Drives the pet context through its hook and through the dashboard card, with the clock faked so
 * that reaction times and day changes can be stepped exactly. Operations run inside `act`, and the
 * tests then read the context value, the recorded haptics or the screen. Some changes are made on
 * the service or the store directly, to prove that the provider follows them without being told.
 */
import { fakeSystem, moveAppTo } from '@test/device/system';
import { renderInApp, settle, wait } from '@test/render';
import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';
import { StorageService } from '@/storage/storageService';
import { PetCompanionProvider, usePetCompanion } from './PetCompanionProvider';
import { PetDashboardCard } from './PetDashboardCard';
import { petCompanionService } from './petCompanionService';

/**
 * The provider starts with a blank, loading view, so the stored pet has to settle in before a test
 * acts on it.
 */
async function mount() {
  const { result } = renderHook(usePetCompanion, { wrapper: PetCompanionProvider });
  await settle();
  return result;
}

// Months count from zero: this is 10 March 2025, nine in the morning local time.
beforeEach(() => jest.useFakeTimers({ now: new Date(2025, 2, 10, 9) }));
afterEach(() => jest.useRealTimers());

it('shows each reaction for its own 2.8 seconds', async () => {
  const pet = await mount();
  await act(() => pet.current.interact('head'));
  await wait(1000);
  await act(() => pet.current.interact('body'));
  // The head's timer would have fired 1800 ms into this wait. That the body is still shown proves
  // the first timer was cancelled.
  await wait(2799);
  expect(pet.current.lastReaction?.zone).toBe('body');
  await wait(1);
  expect(pet.current.lastReaction).toBeNull();
});

it('keeps a celebration until it is closed, and answers a repeated claim with nothing', async () => {
  const pet = await mount();
  await act(() => pet.current.completeActivity('meditation'));
  await act(() => pet.current.claimDailyReward());
  // Far longer than a reaction lasts, so nothing on a timer may take the celebration away.
  await wait(60_000);
  expect(pet.current.celebrationEvent?.newlyReachedMilestones).toEqual([25]);

  act(() => pet.current.clearCelebration());
  // Forgets the haptics of the first claim, so that the last expectation sees those of the
  // repeated one alone.
  fakeSystem.haptics.length = 0;
  await act(() => pet.current.claimDailyReward());
  expect(pet.current).toMatchObject({ lastReaction: null, celebrationEvent: null, isLoading: false });
  expect(fakeSystem.haptics).toEqual([]);
});

it("shows regained energy and the new day's gift on return to the app", async () => {
  const pet = await mount();
  await act(() => pet.current.claimDailyReward());
  await settle();
  expect(pet.current).toMatchObject({ canClaimDaily: false, petState: { energy: 96 } });
  // The date changes while the app is idle; the return to the foreground makes the provider
  // reload.
  jest.setSystemTime(new Date(2025, 2, 11, 9));
  await act(async () => moveAppTo('active'));
  expect(pet.current).toMatchObject({ canClaimDaily: true, petState: { energy: 100 } });
});

it('has the card follow changes made elsewhere, and an erase', async () => {
  const [open, select] = [jest.fn(), jest.fn()];
  await renderInApp(
    <PetCompanionProvider>
      <PetDashboardCard onOpenCompanion={open} onSelectCompanion={select} />
    </PetCompanionProvider>,
  );
  // The service is called past the context, so the card can learn of it through the provider's
  // subscription alone.
  await act(() => petCompanionService.selectPet('mimi'));
  expect(screen.getByText('Daily Gift')).toBeTruthy();
  await act(() => petCompanionService.claimDailyReward());
  expect(screen.queryByText('Daily Gift')).toBeNull();
  fireEvent.press(screen.getByLabelText('Visit Mimi Companion'));
  expect([open.mock.calls.length, select.mock.calls.length]).toEqual([1, 0]);

  await act(() => StorageService.clearAllData());
  await settle();
  fireEvent.press(screen.getByLabelText('Choose your pet companion'));
  // The counts run on from before the erase: the second press adds to `select` and leaves `open`
  // at one.
  expect([open.mock.calls.length, select.mock.calls.length]).toEqual([1, 1]);
});

/*
 * Drives the lock screen as a user would, by key presses, typed text and passing time, under a
 * fake clock. A lock record and a recovery answer are stored first, then `showLock` renders the
 * screen, and the results are read from the visible text, from `onUnlocked` and from the stored
 * count and log. Some cases ask `LockService` directly, to show that the service itself bars a
 * guess and not just a disabled button.
 */
import { fakeBiometrics } from '@test/device/sensors';
import { moveAppTo } from '@test/device/system';
import { renderInApp, wait } from '@test/render';
import { STORE_FAILURE, storeRecords } from '@test/storeFaults';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { DAY_MS } from '@/base/dates';
import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { AppLockState } from '@/storage/types';
import { AppLockScreen } from './AppLockScreen';
import { LockService } from './lockService';

// With fake timers the time moves only when a test moves it, so a countdown can be checked to the
// second.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Fields passed in `lock` override the defaults: PIN 2468, no failures, no biometrics. The records
 * hold hashes, because `judge` compares the hash of a guess with them.
 */
async function showLock(lock: Partial<AppLockState> = {}) {
  storeRecords({
    [STORAGE_KEYS.APP_LOCK]: { enabled: true, failedAttempts: 0, pinHash: StorageService.hashValue('2468'), ...lock },
    [STORAGE_KEYS.SECURITY]: { securityQuestion: 'City?', securityAnswerHash: StorageService.hashValue('pune') },
  });
  const onUnlocked = jest.fn();
  await renderInApp(<AppLockScreen onUnlocked={onUnlocked} />);
  return onUnlocked;
}

function press(digits: string) {
  for (const digit of digits) fireEvent.press(screen.getByRole('button', { name: digit }));
}

/**
 * Waits out the short delay before a full PIN is checked. The two cases of a phone put away place
 * the start of that check after 100 ms and by 120 ms.
 */
async function enterPin(digits: string) {
  press(digits);
  await wait(120);
}

async function answer(text: string) {
  fireEvent.press(screen.getByText(/Forgot PIN/));
  fireEvent.changeText(screen.getByLabelText('Your Answer'), text);
  fireEvent.press(screen.getByRole('button', { name: 'Verify' }));
  await wait(0);
}

it('counts down from the fifth wrong PIN by the clock, and lets the right one in afterwards', async () => {
  const onUnlocked = await showLock({ failedAttempts: 3 });
  // Five quick presses still make one wrong PIN: the count goes from 3 to 4, and the surplus digit
  // adds no attempt of its own.
  await enterPin('11111');
  expect(screen.getByText('Incorrect PIN · 1 attempt left before lockout')).toBeOnTheScreen();
  await enterPin('1111');
  expect(screen.getByText('Try again in 30s')).toBeOnTheScreen();

  // Moves the clock without firing any timer. With the second waited next, 26 of the 30 seconds
  // are gone and 4 remain.
  jest.setSystemTime(Date.now() + 25_000);
  await wait(1000);
  expect(screen.getByText('Try again in 4s')).toBeOnTheScreen();
  await wait(4000);
  await enterPin('2468');

  expect(onUnlocked).toHaveBeenCalledTimes(1);
  expect((await StorageService.getAppLock()).failedAttempts).toBe(0);
  // The log reads newest first, and the fifth wrong PIN leaves two entries: the attempt and the
  // lockout.
  expect((await StorageService.getAppLockLogs()).map(({ details }) => details)).toEqual([
    'Unlocked with PIN',
    'Locked out for 30s after 5 failed attempts',
    'Incorrect PIN attempt #5',
    'Incorrect PIN attempt #4',
  ]);
});

it('begins a wait anew when the clock is set back, instead of shutting her out for a year', async () => {
  const onUnlocked = await showLock({ failedAttempts: 4 });
  await enterPin('1111');
  // The stored end of the lockout now lies a year and some 30 seconds ahead, so the wait has to
  // start again at 30 seconds.
  jest.setSystemTime(Date.now() - 365 * DAY_MS);
  await wait(1000);
  expect(screen.getByText('Try again in 30s')).toBeOnTheScreen();
  await wait(30_000);
  await enterPin('2468');
  expect(onUnlocked).toHaveBeenCalledTimes(1);
});

it('counts a wrong recovery answer, and takes neither answer nor PIN during the lockout', async () => {
  await showLock({ failedAttempts: 4 });
  await answer('delhi');

  expect(screen.getByRole('button', { name: 'Verify' })).toBeDisabled();
  // Even the right secrets are barred, because `judge` looks at the lockout before it compares a
  // hash.
  expect((await LockService.checkRecoveryAnswer('pune')).outcome).toBe('barred');
  expect((await LockService.checkPin('2468')).outcome).toBe('barred');
});

it.each([
  ['PIN', {}, () => enterPin('2468')],
  ['finger', { biometricEnabled: true }, () => wait(420)],
])('unlocks by the right %s although the disk is full', async (_, lock, prove) => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const onUnlocked = await showLock({ ...lock, failedAttempts: 2 });
  // Writes fail only from here on, after the screen is set up. `clearFailures` ignores the failed
  // reset of the count, so it can't hold back the unlock.
  jest.spyOn(keyValueStore, 'setItem').mockRejectedValue(STORE_FAILURE);
  await prove();
  expect(onUnlocked).toHaveBeenCalledTimes(1);
});

it('locks out after five wrong PINs although the disk is too full to count them', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const onUnlocked = await showLock({ failedAttempts: 2 });
  jest.spyOn(keyValueStore, 'setItem').mockRejectedValue(STORE_FAILURE);
  // The stored count stays at 2 while the one kept in memory goes 3, 4, 5, and the fifth failure
  // sets the lockout.
  for (const pin of ['1111', '2222', '3333']) await enterPin(pin);
  expect((await LockService.checkPin('2468')).outcome).toBe('barred');

  await wait(30_000);
  await enterPin('2468');
  expect(onUnlocked).toHaveBeenCalledTimes(1);
});

describe('a phone that is put away', () => {
  const leave = () => act(() => moveAppTo('background'));

  it.each([
    ['before', 100],
    ['during', 120],
  ])('%s the check of the right PIN stays locked', async (_, afterMs) => {
    const onUnlocked = await showLock();
    press('2468');
    // Nothing is awaited between the last digit and leaving, so a check that has begun can't
    // settle its promises before the app is in the background.
    act(() => jest.advanceTimersByTime(afterMs));
    leave();
    await wait(1000);
    act(() => moveAppTo('active'));
    expect(onUnlocked).not.toHaveBeenCalled();

    // The PIN typed afresh is accepted, so the digits of the first try haven't stayed in the way.
    await enterPin('2468');
    expect(onUnlocked).toHaveBeenCalledTimes(1);
  });

  it('after the recovery answer lets nobody else choose the new PIN', async () => {
    await showLock();
    await answer('pune');
    expect(screen.getByLabelText('New 4-Digit PIN')).toBeOnTheScreen();
    // Leaving closes the sheet and changes its key, which drops the step that the right answer had
    // opened.
    leave();
    expect(screen.queryByLabelText('New 4-Digit PIN')).toBeNull();
  });
});

it('leaves a cancelled prompt closed until the next return to the app', async () => {
  fakeBiometrics.recognises = false;
  await showLock({ biometricEnabled: true });
  await wait(5000);
  expect(fakeBiometrics.prompts).toHaveLength(1);

  act(() => moveAppTo('background'));
  act(() => moveAppTo('active'));
  await wait(5000);
  expect(fakeBiometrics.prompts).toHaveLength(2);
});

it('does nothing more once it has closed', async () => {
  const onUnlocked = await showLock({ biometricEnabled: true });
  press('2468');
  screen.unmount();
  await wait(1000);
  expect(onUnlocked).not.toHaveBeenCalled();
  // The prompt that opens by itself, within 420 ms in the finger case above, must not appear after
  // the screen has gone either.
  expect(fakeBiometrics.prompts).toEqual([]);
});

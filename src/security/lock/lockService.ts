import { ignoreFailure } from '@/base/failures';
import { DEFAULT_APP_LOCK, withFailedAttempt, withoutFailures, withWaitOnLadder } from '@/storage/security';
import { StorageService } from '@/storage/storageService';
import type { AppLockState, AuthMethod } from '@/storage/types';
import { lockoutSecondsLeft } from './lockRules';

/** "barred": a lockout runs, and the guess wasn't looked at. */
export type Verdict = { outcome: 'right' | 'wrong' | 'barred'; lock: AppLockState };

const secondsLeft = ({ lockedUntil }: AppLockState) => lockoutSecondsLeft(lockedUntil, Date.now());

/** The count since the store first refused it. Without this a full disk would allow guesses without end. */
let unsavedCount: Pick<AppLockState, 'failedAttempts' | 'lockedUntil'> | undefined;

async function countFailure(before: AppLockState): Promise<AppLockState> {
  const saved = await StorageService.recordFailedPinAttempt().catch(() => null);
  if (saved && !unsavedCount) return saved;
  const { failedAttempts, lockedUntil } = withFailedAttempt(before);
  unsavedCount = { failedAttempts, lockedUntil };
  return { ...before, ...unsavedCount };
}

/** PINs and recovery answers climb the same ladder, or the weaker of the two could be guessed at for ever. */
async function judge(guess: string, hashOf: (lock: AppLockState) => string | undefined): Promise<Verdict> {
  const stored = { ...(await StorageService.readAppLock()), ...unsavedCount };
  if (secondsLeft(stored) > 0) return { outcome: 'barred', lock: stored };
  if (StorageService.hashValue(guess) === hashOf(stored)) return { outcome: 'right', lock: stored };

  const lock = await countFailure(stored);
  const seconds = secondsLeft(lock);
  await StorageService.recordAppLockLog('failed_attempt', `Incorrect PIN attempt #${lock.failedAttempts}`);
  if (seconds > 0) {
    const details = `Locked out for ${seconds}s after ${lock.failedAttempts} failed attempts`;
    await StorageService.recordAppLockLog('lockout_triggered', details);
  }
  return { outcome: 'wrong', lock };
}

const fieldsOfMethod = (authMethod: AuthMethod) => ({ authMethod, biometricEnabled: authMethod !== 'pin_only' });

const withPin = (lock: AppLockState, pin: string) => ({
  ...lock,
  pinHash: StorageService.hashValue(pin),
  enabled: true,
});

/** Changing the lock asks for no secret, so it leaves the count of wrong guesses and a running lockout alone. */
export const LockService = {
  checkPin: (pin: string) => judge(pin, (lock) => lock.pinHash),

  async checkRecoveryAnswer(answer: string) {
    const { securityAnswerHash } = await StorageService.readSecuritySettings();
    return judge(answer, () => securityAnswerHash);
  },

  /** For a wait that has become longer than any on the ladder. */
  restartWait: () => StorageService.updateAppLock(withWaitOnLadder),

  /** After a right PIN, finger or answer. Never fails: a full disk is no reason to keep her out. */
  async clearFailures(): Promise<void> {
    unsavedCount = undefined;
    await StorageService.resetFailedPinAttempts().catch(ignoreFailure);
  },

  async recordUnlock(way: 'Unlocked with PIN' | 'Unlocked via Biometrics'): Promise<void> {
    await LockService.clearFailures();
    await StorageService.recordAppLockLog('unlocked', way);
  },

  /** Turns the lock on with this PIN. */
  savePin: (pin: string, method?: AuthMethod) =>
    StorageService.updateAppLock((stored) => ({ ...withPin(stored, pin), ...(method && fieldsOfMethod(method)) })),

  /** After the right recovery answer, which ends any lockout. */
  async resetPin(pin: string): Promise<AppLockState> {
    const lock = await StorageService.updateAppLock((stored) => withoutFailures(withPin(stored, pin)));
    unsavedCount = undefined;
    await StorageService.recordAppLockLog('pin_changed', 'PIN reset via security check');
    return lock;
  },

  /** Turning it off keeps the PIN and the method. */
  setEnabled: (enabled: boolean) => StorageService.updateAppLock((stored) => ({ ...stored, enabled })),

  setMethod: (method: AuthMethod) =>
    StorageService.updateAppLock((stored) => ({ ...stored, ...fieldsOfMethod(method) })),

  remove: () =>
    StorageService.updateAppLock(({ failedAttempts = 0, lockedUntil }) => ({
      ...DEFAULT_APP_LOCK,
      failedAttempts,
      lockedUntil,
    })),
};

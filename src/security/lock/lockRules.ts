import { countOf } from '@/base/text';
import type { AppLockState, AuthMethod } from '@/storage/types';

export const PIN_LENGTH = 4;
const ATTEMPTS_PER_STEP = 5;

/** A lock without a PIN could never be opened, so it isn't in force. */
export const isLockInForce = ({ enabled, pinHash }: AppLockState): boolean => Boolean(enabled && pinHash);

/** By what the lock screen really offers; the stored `authMethod` may be from another phone or out of date. */
export function methodOf({ biometricEnabled, pinHash }: AppLockState): AuthMethod {
  if (!biometricEnabled) return 'pin_only';
  return pinHash ? 'pin_biometric' : 'biometric_only';
}

export const lockoutSecondsLeft = (lockedUntil: number | undefined, now: number): number =>
  Math.max(0, Math.ceil(((lockedUntil ?? 0) - now) / 1000));

/** `leftAt` is the moment the app left the foreground, unknown when it has been unlocked since. */
export function locksOnReturn(lock: AppLockState, leftAt: number | undefined, now: number): boolean {
  if (!isLockInForce(lock)) return false;
  if (lockoutSecondsLeft(lock.lockedUntil, now) > 0) return true;
  if (leftAt === undefined) return false;
  // A clock that was set back says nothing about the time away.
  return now < leftAt || (now - leftAt) / 1000 >= (lock.lockAfterSeconds ?? 0);
}

export function attemptsLeftText(failedAttempts: number) {
  const left = Math.max(1, Math.ceil(failedAttempts / ATTEMPTS_PER_STEP) * ATTEMPTS_PER_STEP - failedAttempts);
  return {
    en: `Incorrect PIN · ${countOf(left, 'attempt')} left before lockout`,
    hi: `गलत पिन • लॉकआउट से ${left} प्रयास शेष`,
  };
}

function durationText(seconds: number) {
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  if (hours > 0) return { en: `${hours}h ${minutes % 60}m`, hi: `${hours} घं ${minutes % 60} मि` };
  if (minutes > 0) return { en: `${minutes}m ${seconds % 60}s`, hi: `${minutes} मि ${seconds % 60} से` };
  return { en: `${seconds}s`, hi: `${seconds} सेकंड` };
}

export function countdownText(secondsLeft: number) {
  const { en, hi } = durationText(secondsLeft);
  return { en: `Try again in ${en}`, hi: `${hi} में पुनः प्रयास करें` };
}

export const STORE_TROUBLE = {
  en: "That didn't go through. Please try again.",
  hi: 'यह पूरा नहीं हो पाया। कृपया फिर से कोशिश करें।',
};

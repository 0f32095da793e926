/*
 * Checks the pure lock rules with times passed in, so no clock has to be faked.
 */
import type { AppLockState } from '@/storage/types';
import { countdownText, locksOnReturn } from './lockRules';

const NOW = 1_000_000;
/**
 * A lock in force with a limit of 60 seconds; each case changes just the fields it is about.
 */
const LOCK: AppLockState = {
  enabled: true,
  pinHash: 'digest',
  biometricEnabled: false,
  lockAfterSeconds: 60,
  failedAttempts: 0,
};

// The limit itself already locks: 59,999 ms is 59.999 s and stays open, 60,000 ms locks.
it.each([
  ['a short absence', {}, NOW - 59_999, false],
  ['an absence of exactly the limit', {}, NOW - 60_000, true],
  ['a clock set back', {}, NOW + 1, true],
  ['an unlock since it left', { lockAfterSeconds: 0 }, undefined, false],
  ['a running lockout', { lockedUntil: NOW + 1 }, undefined, true],
  ['a lock without PIN', { pinHash: undefined }, 0, false],
  ['a lock that is switched off', { enabled: false, lockedUntil: NOW + 1 }, 0, false],
])('decides on return after %s', (_, change, leftAt, locks) => {
  expect(locksOnReturn({ ...LOCK, ...change }, leftAt, NOW)).toBe(locks);
});

// Only the two largest units show, so 7199 s, which is 1 h 59 m 59 s, loses its seconds.
it.each([
  [59, 'Try again in 59s', '59 सेकंड में पुनः प्रयास करें'],
  [300, 'Try again in 5m 0s', '5 मि 0 से में पुनः प्रयास करें'],
  [7199, 'Try again in 1h 59m', '1 घं 59 मि में पुनः प्रयास करें'],
])('counts down from %i seconds', (seconds, en, hi) => {
  expect(countdownText(seconds)).toEqual({ en, hi });
});

import { MINUTE_MS } from '@/base/dates';
import { isRecord } from '@/base/guards';
import { randomBase36 } from '@/base/random';
import { sha256Hex } from '@/platform/crypto';
import { STORAGE_KEYS } from './keys';
import { lockListeners } from './notices';
import { changeRecord, readRecord, readRecordOr, removeRecord, writeRecord } from './records';
import type { AppLockEvent, AppLockLogEntry, AppLockState, SecuritySettings } from './types';

const { SECURITY, APP_LOCK, APP_LOCK_LOGS } = STORAGE_KEYS;
const MAX_LOG_ENTRIES = 150;

const LOCKOUT_LADDER = [
  { fromAttempts: 25, durationMs: 120 * MINUTE_MS },
  { fromAttempts: 20, durationMs: 60 * MINUTE_MS },
  { fromAttempts: 15, durationMs: 30 * MINUTE_MS },
  { fromAttempts: 10, durationMs: 5 * MINUTE_MS },
  { fromAttempts: 5, durationMs: MINUTE_MS / 2 },
];

export const DEFAULT_APP_LOCK: Readonly<AppLockState> = {
  enabled: false,
  biometricEnabled: false,
  lockAfterSeconds: 0,
  failedAttempts: 0,
};

function getLockoutDurationMs(failedAttempts: number): number {
  return LOCKOUT_LADDER.find(({ fromAttempts }) => failedAttempts >= fromAttempts)?.durationMs ?? 0;
}

export function withFailedAttempt(lock: AppLockState): AppLockState {
  const failedAttempts = (lock.failedAttempts || 0) + 1;
  const durationMs = getLockoutDurationMs(failedAttempts);
  return { ...lock, failedAttempts, ...(durationMs > 0 && { lockedUntil: Date.now() + durationMs }) };
}

/** A clock set back would make a wait of seconds last for hours or years, so it begins anew. */
export function withWaitOnLadder(lock: AppLockState): AppLockState {
  const latestEnd = Date.now() + getLockoutDurationMs(lock.failedAttempts);
  return (lock.lockedUntil ?? 0) > latestEnd ? { ...lock, lockedUntil: latestEnd } : lock;
}

export const withoutFailures = (lock: AppLockState): AppLockState => ({
  ...lock,
  failedAttempts: 0,
  lockedUntil: undefined,
});

type Change<T> = (stored: T) => T;

/**
 * Notes when `change` sets or removes the secret, so that a merge can tell the later of two. The time is always later
 * than the one it replaces, whatever this phone's clock says.
 */
function timed<T extends object>(secret: keyof T, changedAt: keyof T, change: Change<T>): Change<T> {
  return (stored) => {
    const { [secret]: secretBefore, [changedAt]: timeBefore } = stored;
    const changed = change(stored);
    const time = changed[secret] === secretBefore ? timeBefore : Math.max(Date.now(), (Number(timeBefore) || 0) + 1);
    return changed[changedAt] === time ? changed : { ...changed, [changedAt]: time };
  };
}

function updateSecuritySettings(change: Change<SecuritySettings>): Promise<SecuritySettings> {
  const timedChange = timed(
    'passwordHash',
    'passwordChangedAt',
    timed('securityAnswerHash', 'answerChangedAt', change),
  );
  return changeRecord<SecuritySettings>(SECURITY, {}, timedChange);
}

function updateAppLock(change: Change<AppLockState>): Promise<AppLockState> {
  const timedChange = timed('pinHash', 'pinChangedAt', change);
  return changeRecord<AppLockState>(APP_LOCK, { ...DEFAULT_APP_LOCK }, timedChange).finally(lockListeners.notify);
}

export const securityStore = {
  /** The form in which PINs, the diary password and the recovery answer are stored and compared. */
  hashValue: (text: string): string => sha256Hex(text.trim().toLowerCase()),

  getSecuritySettings: () => readRecordOr<SecuritySettings>(SECURITY, {}),

  /** Rejects when the read fails, for callers that must not take that for "no password". */
  readSecuritySettings: async (): Promise<SecuritySettings> =>
    (await readRecord<SecuritySettings>(SECURITY, isRecord)) ?? {},

  saveSecuritySettings: (settings: SecuritySettings) => writeRecord(SECURITY, settings),

  updateSecuritySettings,

  getAppLock: () => readRecordOr<AppLockState>(APP_LOCK, { ...DEFAULT_APP_LOCK }),

  /** Rejects when the read fails, for callers that must not take that for "no lock". */
  readAppLock: async (): Promise<AppLockState> =>
    (await readRecord<AppLockState>(APP_LOCK, isRecord)) ?? { ...DEFAULT_APP_LOCK },

  saveAppLock: (lock: AppLockState) => writeRecord(APP_LOCK, lock).finally(lockListeners.notify),

  updateAppLock,

  /** Tells of every change of the lock: the writes above, which send no change notice, a restore and an erase. */
  subscribeToAppLock: lockListeners.subscribe,

  getLockoutDurationMs,

  recordFailedPinAttempt: () => updateAppLock(withFailedAttempt),

  async resetFailedPinAttempts(): Promise<void> {
    await updateAppLock(withoutFailures);
  },

  getAppLockLogs: () => readRecordOr<AppLockLogEntry[]>(APP_LOCK_LOGS, []),

  async recordAppLockLog(event: AppLockEvent, details: string): Promise<void> {
    const timestamp = Date.now();
    const entry = { id: `lock_${timestamp}_${randomBase36(4)}`, timestamp, event, details };
    try {
      await changeRecord<AppLockLogEntry[]>(APP_LOCK_LOGS, [], (log) => [entry, ...log].slice(0, MAX_LOG_ENTRIES));
    } catch (error) {
      console.warn('Could not record secret app lock log:', error);
    }
  },

  clearAppLockLogs: () => removeRecord(APP_LOCK_LOGS),
};

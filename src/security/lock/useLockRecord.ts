import { useEffect, useEffectEvent, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import { appState } from '@/platform/appState';
import { biometrics } from '@/platform/biometrics';
import { StorageService } from '@/storage/storageService';
import type { AppLockState } from '@/storage/types';
import { lockoutSecondsLeft } from './lockRules';
import { LockService } from './lockService';

const CLOCK_TICK_MS = 20_000;
const COUNTDOWN_TICK_MS = 1000;

/** What the lock screen knows: the lock's record, the other ways in, the time, and what is left of a lockout. */
export function useLockRecord() {
  const [lock, setLock] = useState<AppLockState>();
  const [ways, setWays] = useState<{ hasBiometrics: boolean; recoveryQuestion?: string }>({ hasBiometrics: false });
  const [now, setNow] = useState(Date.now);
  const secondsLeft = lockoutSecondsLeft(lock?.lockedUntil, now);

  function hold(record: AppLockState) {
    setLock(record);
    setNow(Date.now());
  }

  const load = useEffectEvent(async () => {
    hold(await StorageService.getAppLock());
    const [hasBiometrics, { securityQuestion, securityAnswerHash }] = await Promise.all([
      biometrics.isAvailable(),
      StorageService.getSecuritySettings(),
    ]);
    setWays({ hasBiometrics, recoveryQuestion: securityAnswerHash ? securityQuestion : undefined });
  });
  useEffect(() => void load(), []);

  const isClockSetBack = secondsLeft * 1000 > StorageService.getLockoutDurationMs(lock?.failedAttempts ?? 0);
  const restartWait = useEffectEvent(() => LockService.restartWait().then(hold, ignoreFailure));
  useEffect(() => void (isClockSetBack && restartWait()), [isClockSetBack]);

  // Each tick reads the clock instead of counting, since timers stand still in the background.
  const tickMs = secondsLeft > 0 ? COUNTDOWN_TICK_MS : CLOCK_TICK_MS;
  useEffect(() => {
    const tick = () => setNow(Date.now());
    const timer = setInterval(tick, tickMs);
    const stopListening = appState.onForeground(tick);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [tickMs]);

  return {
    lock,
    hold,
    now,
    secondsLeft,
    recoveryQuestion: ways.recoveryQuestion,
    canUseBiometrics: Boolean(lock?.biometricEnabled) && ways.hasBiometrics,
  };
}

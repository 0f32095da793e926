import { useEffect, useEffectEvent, useState } from 'react';
import { Animated } from 'react-native';
import type { Bilingual } from '@/base/text';
import { appState } from '@/platform/appState';
import type { AppLockState } from '@/storage/types';
import { useIsMounted } from '@/ui/lifecycle/useIsMounted';
import { Haptics } from '@/ui/motion/haptics';
import { timeTo, useMotionValue } from '@/ui/motion/motion';
import { attemptsLeftText, lockoutSecondsLeft, PIN_LENGTH, STORE_TROUBLE } from './lockRules';
import { LockService } from './lockService';

/** Long enough to see the last dot fill. */
const CHECK_DELAY_MS = 120;
const SHAKE = [
  [11, 55],
  [-11, 55],
  [7, 50],
  [-7, 50],
  [0, 50],
] as const;

type Options = { onRecord: (lock: AppLockState) => void; onUnlocked: () => void };

export function usePinEntry({ onRecord, onUnlocked }: Options) {
  const isMounted = useIsMounted();
  const [pin, setPin] = useState('');
  const [message, setMessage] = useState<Bilingual>();
  const shake = useMotionValue(0);
  const isComplete = pin.length === PIN_LENGTH;

  const check = useEffectEvent(async () => {
    const verdict = await LockService.checkPin(pin).catch(() => null);
    if (!isMounted()) return;
    if (verdict?.outcome === 'right') {
      Haptics.success();
      await LockService.recordUnlock('Unlocked with PIN');
      if (isMounted() && appState.current() === 'active') onUnlocked();
      return;
    }
    Haptics.error();
    Animated.sequence(SHAKE.map(([offset, duration]) => timeTo(shake, offset, duration))).start();
    setPin('');
    if (!verdict) return setMessage(STORE_TROUBLE);
    const { lock } = verdict;
    onRecord(lock);
    if (lockoutSecondsLeft(lock.lockedUntil, Date.now()) === 0) setMessage(attemptsLeftText(lock.failedAttempts));
  });

  useEffect(() => {
    if (!isComplete) return;
    const timer = setTimeout(() => check(), CHECK_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isComplete]);

  // A PIN must not open a phone that she has put away: it would be open for whoever picks it up.
  useEffect(() => appState.subscribe(() => setPin('')), []);

  /** A complete PIN is being checked, and stays as it is until the verdict. */
  function edit(change: (entered: string) => string) {
    if (isComplete) return;
    Haptics.selection();
    setMessage(undefined);
    setPin((entered) => (entered.length < PIN_LENGTH ? change(entered) : entered));
  }

  return {
    enteredCount: pin.length,
    message,
    shake,
    clearMessage: () => setMessage(undefined),
    addDigit: (digit: string) => edit((entered) => entered + digit),
    deleteDigit: () => edit((entered) => entered.slice(0, -1)),
  };
}

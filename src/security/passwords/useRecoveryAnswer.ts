import { useEffect, useEffectEvent } from 'react';
import { StorageService } from '@/storage/storageService';
import { countdownText } from '../lock/lockRules';
import { LockService } from '../lock/lockService';
import { useLockRecord } from '../lock/useLockRecord';

/** Checks the recovery answer on the lock's ladder of lockouts. `countdown` is set while one runs. */
export function useRecoveryAnswer() {
  const { hold, secondsLeft } = useLockRecord();

  // The other form that asks for the answer, and the lock screen, count on the same ladder.
  const readAgain = useEffectEvent(async () => hold(await StorageService.getAppLock()));
  useEffect(() => StorageService.subscribeToAppLock(() => readAgain()), []);

  async function isRight(answer: string): Promise<boolean> {
    const { outcome, lock } = await LockService.checkRecoveryAnswer(answer);
    if (outcome === 'right') await LockService.clearFailures();
    else hold(lock);
    return outcome === 'right';
  }

  return { isRight, countdown: secondsLeft > 0 ? countdownText(secondsLeft) : undefined };
}

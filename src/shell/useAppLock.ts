import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { appState } from '@/platform/appState';
import { isLockInForce, locksOnReturn } from '@/security/lock/lockRules';
import { StorageService } from '@/storage/storageService';

/** "unreadable": the record's read failed, which says nothing about a lock and so opens nothing. */
export type LockStatus = 'unknown' | 'open' | 'locked' | 'unreadable';

/** Whether the app is locked: decided at the start and at every return to the foreground. */
export function useAppLock() {
  const [status, setStatus] = useState<LockStatus>('unknown');
  const leftAt = useRef<number>(undefined);

  async function checkAndLock() {
    const lock = await StorageService.readAppLock().catch(() => null);
    if (!lock) return setStatus((held) => (held === 'locked' ? held : 'unreadable'));
    // Looked at after the read: the biometric prompt is a time away too, and its unlock may just have come.
    const isAwayTooLong = locksOnReturn(lock, leftAt.current, Date.now());
    setStatus((held) => ((held === 'open' ? isAwayTooLong : isLockInForce(lock)) ? 'locked' : 'open'));
  }

  function unlock() {
    leftAt.current = undefined;
    setStatus('open');
  }

  const check = useEffectEvent(checkAndLock);
  useEffect(() => {
    check();
    let lastPhase = appState.current();
    return appState.subscribe((phase) => {
      if (lastPhase === 'active' && phase !== 'active') leftAt.current = Date.now();
      if (lastPhase !== 'active' && phase === 'active') check();
      lastPhase = phase;
    });
  }, []);

  return { status, checkAndLock, unlock };
}

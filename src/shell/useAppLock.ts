import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { appState } from '@/platform/appState';
import { isLockInForce, locksOnReturn } from '@/security/lock/lockRules';
import { StorageService } from '@/storage/storageService';

/** "unreadable": the record's read failed, which says nothing about a lock and so opens nothing. */
export type LockStatus = 'unknown' | 'open' | 'locked' | 'unreadable';

/**
 * Whether the app is locked: decided at the start and at every return to the foreground.
 * `isAway` is true from her leaving until that decision, if there is a lock: her return must show no records.
 * Android draws nothing once she has left, so there the activity keeps the app switcher blank (`app.config.ts`).
 */
export function useAppLock() {
  const [status, setStatus] = useState<LockStatus>('unknown');
  const [isAway, setAway] = useState(false);
  const leftAt = useRef<number>(undefined);

  async function checkAndLock() {
    const lock = await StorageService.readAppLock().catch(() => null);
    if (appState.current() === 'active') setAway(false);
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
    const lock = watchLock(() => lastPhase !== 'active' && setAway(lock.mayBeInForce()));
    const stopListening = appState.subscribe((phase) => {
      if (lastPhase === 'active' && phase !== 'active') {
        leftAt.current = Date.now();
        setAway(lock.mayBeInForce());
      }
      if (lastPhase !== 'active' && phase === 'active') check();
      lastPhase = phase;
    });
    return () => {
      lock.stop();
      stopListening();
    };
  }, []);

  return { status, isAway, checkAndLock, unlock };
}

/** Keeps the answer at hand, since there is no time for a read when she leaves. While in doubt it is yes. */
function watchLock(onRead: () => void) {
  let mayBeInForce = true;
  let newestRead = 0;

  async function read() {
    mayBeInForce = true;
    const thisRead = ++newestRead;
    const isInForce = await StorageService.readAppLock().then(isLockInForce, () => true);
    if (thisRead !== newestRead) return;
    mayBeInForce = isInForce;
    onRead();
  }

  const stop = StorageService.subscribeToAppLock(read);
  void read();
  return { mayBeInForce: () => mayBeInForce, stop };
}

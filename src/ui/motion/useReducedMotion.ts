import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';
import { ignoreFailure } from '@/base/failures';

// Shared, so that a screen of cards asks the system once and a new card knows at its first frame.
let isReduced = false;
let systemSubscription: { remove(): void } | undefined;
const listeners = new Set<() => void>();

function update(reduced: boolean): void {
  isReduced = reduced;
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void): () => void {
  if (listeners.size === 0) {
    systemSubscription = AccessibilityInfo.addEventListener('reduceMotionChanged', update);
    AccessibilityInfo.isReduceMotionEnabled().then(update, ignoreFailure);
  }
  listeners.add(listener);

  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) systemSubscription?.remove();
  };
}

/** Whether the phone asks for less motion: then things appear in place instead of flying in. */
export function useReducedMotion(): boolean {
  return useSyncExternalStore(subscribe, () => isReduced);
}

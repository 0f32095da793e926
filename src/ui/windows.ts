import { createContext, use, useSyncExternalStore } from 'react';
import { Keyboard } from 'react-native';

let covered = false;
const listeners = new Set<() => void>();

/**
 * The shell's switch for the app lock. While it is on, open sheets and popups keep their state but are hidden from
 * sight, touch, back key and screen readers, and new ones wait. The lock itself shows in a `topmost` window.
 */
export function setWindowsCovered(value: boolean): void {
  if (value === covered) return;
  covered = value;
  if (covered) Keyboard.dismiss();
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** True inside the window that does the covering. */
export const TopmostContext = createContext(false);

/** Whether the calling component lies below the app lock. */
export function useIsCovered(): boolean {
  const isTopmost = use(TopmostContext);
  return useSyncExternalStore(subscribe, () => covered) && !isTopmost;
}

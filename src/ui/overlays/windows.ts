import { createContext, use, useSyncExternalStore } from 'react';
import { Keyboard } from 'react-native';
import { createListeners } from '@/base/listeners';

let covered = false;
const listeners = createListeners();

/**
 * The shell's switch for the app lock. While it is on, open sheets and popups keep their state but are hidden from
 * sight, touch, back key and screen readers, and new ones wait. The lock itself shows in a `topmost` window.
 */
export function setWindowsCovered(value: boolean): void {
  if (value === covered) return;
  covered = value;
  if (covered) Keyboard.dismiss();
  listeners.notify();
}

/** True inside the window that does the covering. */
export const TopmostContext = createContext(false);

/** The id that the title of a sheet or dialog bears, so that a browser's screen reader announces it by name. */
export const TitleIdContext = createContext<string | undefined>(undefined);

/** Whether the calling component lies below the app lock. */
export function useIsCovered(): boolean {
  const isTopmost = use(TopmostContext);
  return useSyncExternalStore(listeners.subscribe, () => covered) && !isTopmost;
}

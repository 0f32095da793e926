import { useRef, useState } from 'react';

/** Longer than the pause between the two taps of a double tap. */
export const DOUBLE_TAP_MS = 500;

/**
 * Runs an action unless one is under way; its failure is the action's own to report. One that ends before a second
 * tap could land is held for `atLeastMs`.
 */
export function useOneAtATime(atLeastMs = 0) {
  const [isBusy, setBusy] = useState(false);
  const isRunning = useRef(false);

  async function run(action: () => Promise<unknown>): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    await Promise.allSettled([action(), atLeastMs > 0 && new Promise((resolve) => setTimeout(resolve, atLeastMs))]);
    isRunning.current = false;
    setBusy(false);
  }

  return [isBusy, run] as const;
}

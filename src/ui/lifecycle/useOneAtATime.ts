import { useRef, useState } from 'react';
import { logFailure } from '@/base/failures';

/** Longer than the pause between the two taps of a double tap. */
export const DOUBLE_TAP_MS = 500;

/**
 * Runs an action unless one is under way; telling her of a failure is the action's job, and one that escapes it is
 * logged. One that ends before a second tap could land is held for `atLeastMs`.
 */
export function useOneAtATime(atLeastMs = 0) {
  const [isBusy, setBusy] = useState(false);
  const isRunning = useRef(false);

  async function run(action: () => Promise<unknown>): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    // Inside a promise, so that an action that throws at once doesn't leave her button busy for good.
    const done = new Promise((resolve) => resolve(action())).catch(logFailure('Action failed:'));
    await Promise.all([done, atLeastMs > 0 && new Promise((resolve) => setTimeout(resolve, atLeastMs))]);
    isRunning.current = false;
    setBusy(false);
  }

  return [isBusy, run] as const;
}

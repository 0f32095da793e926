import { useRef, useState } from 'react';
import { logFailure } from '@/base/failures';
import { endTapRun } from '../controls/tapRun';

/**
 * Runs an action unless one is under way, and once for a double tap. Telling her of a failure is the action's job, and
 * one that escapes it is logged.
 */
export function useOneAtATime() {
  const [isBusy, setBusy] = useState(false);
  const isRunning = useRef(false);

  async function run(action: () => Promise<unknown>): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    endTapRun();
    setBusy(true);
    // Inside a promise, so that an action that throws at once doesn't leave her button busy for good.
    await new Promise((resolve) => resolve(action())).catch(logFailure('Action failed:'));
    isRunning.current = false;
    setBusy(false);
  }

  return [isBusy, run] as const;
}

import { ignoreFailure } from '@/base/failures';
import { createTaskQueue } from '@/base/taskQueue';

const load = () => import('expo-keep-awake');

// In order: a browser grants its lock late, and a release that came before it would leave the screen on.
const inTurn = createTaskQueue();
let holds = 0;

/** Keeps the screen on until the returned call. A browser that lacks or refuses this lets it sleep as ever. */
export function keepScreenAwake(): () => void {
  holds += 1;
  const tag = `hold-${holds}`;
  inTurn(async () => (await load()).activateKeepAwakeAsync(tag)).catch(ignoreFailure);
  return () => void inTurn(async () => (await load()).deactivateKeepAwake(tag)).catch(ignoreFailure);
}

import { ignoreFailure } from '@/base/failures';
import { createTaskQueue } from '@/base/taskQueue';
import { appState } from '@/platform/appState';
import { StorageService } from '@/storage/storageService';

/**
 * Runs a task now, after each change of the records, and on each return to the app, when the day may be another.
 * Runs never overlap, and a burst of notices makes one. Returns the call that stops it.
 */
export function followRecords(task: () => Promise<unknown>): () => void {
  const inOrder = createTaskQueue();
  let isDue = false;

  function request() {
    isDue = true;
    inOrder(async () => {
      if (!isDue) return;
      isDue = false;
      await task();
    }).catch(ignoreFailure); // the next notice is the next try
  }

  const stops = [StorageService.subscribe(request), appState.onForeground(request)];
  request();
  return () => {
    isDue = false;
    for (const stop of stops) stop();
  };
}

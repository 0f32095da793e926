import { ignoreFailure } from './failures';

export type TaskQueue = <T>(task: () => T | Promise<T>) => Promise<T>;

/**
 * Runs tasks one after the other. A failure reaches that task's caller alone; the next task still starts.
 * A task must never wait for another task of its own queue: that one would not start.
 */
export function createTaskQueue(): TaskQueue {
  let last: Promise<unknown> = Promise.resolve();
  return (task) => {
    const result = last.then(task);
    last = result.catch(ignoreFailure);
    return result;
  };
}

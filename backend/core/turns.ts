import { serverBusy } from './errors';

type Turns = {
  atOnce: number;
  waiting: number;
  /** After each task the next one waits as long as that took: for tasks that hold up every other request. */
  hasPauses?: boolean;
};

/** Runs costly tasks a few at a time and in their order. A task that would make the queue too long is refused. */
export function createTurns({ atOnce, waiting, hasPauses }: Turns) {
  const queue: (() => void)[] = [];
  let running = 0;

  function endTurn() {
    const next = queue.shift();
    if (next) next();
    else running -= 1;
  }

  return async function inTurn<Result>(task: () => Promise<Result>): Promise<Result> {
    if (running < atOnce) running += 1;
    else if (queue.length >= waiting) throw serverBusy();
    else await new Promise<void>((start) => queue.push(start));
    const start = performance.now();
    try {
      return await task();
    } finally {
      if (hasPauses) setTimeout(endTurn, performance.now() - start);
      else endTurn();
    }
  };
}

import { appState } from './appState';

/** Long work, written once: it yields wherever it may be paused, and the caller decides whether it is. */
export type Steps<T> = Generator<void, T>;

/** A multiple of 3, 4 and 16, so that a slice holds whole Base64 groups and whole cipher blocks. */
const SLICE_LENGTH = 12_288;
const PAUSE_AFTER_MS = 24;
/** What follows starts a count of its own, so the rest that one piece of work leaves it must be short. */
const LONGEST_REST_MS = 8;

/** Visits the positions up to `length` slice by slice; an empty input has one empty slice. */
export function* eachSlice(length: number, visit: (start: number, end: number) => void): Steps<void> {
  for (let start = 0; ; start += SLICE_LENGTH) {
    const end = Math.min(start + SLICE_LENGTH, length);
    visit(start, end);
    if (end === length) return;
    yield;
  }
}

/** Makes a function that does the work in one go. */
export function atOnce<Args extends unknown[], T>(work: (...args: Args) => Steps<T>) {
  return (...args: Args): T => {
    const steps = work(...args);
    let step = steps.next();
    while (!step.done) step = steps.next();
    return step.value;
  };
}

/** Android stops timers in the background, where there is nothing to draw either: so no pause lasts there. */
function pause(): Promise<void> {
  return new Promise((resolve) => {
    if (appState.current() !== 'active') return resolve();
    const timer = setTimeout(resume, 0);
    const unsubscribe = appState.subscribe(resume);
    function resume() {
      clearTimeout(timer);
      unsubscribe();
      resolve();
    }
  });
}

/** Makes a function that lets taps and drawing through while it works. */
export function inSlices<Args extends unknown[], T>(work: (...args: Args) => Steps<T>) {
  return async (...args: Args): Promise<T> => {
    const steps = work(...args);
    let resumedAt = Date.now();
    let step = steps.next();
    while (!step.done) {
      if (Date.now() - resumedAt >= PAUSE_AFTER_MS) {
        await pause();
        resumedAt = Date.now();
      }
      step = steps.next();
    }
    if (Date.now() - resumedAt >= LONGEST_REST_MS) await pause();
    return step.value;
  };
}

/** For work that can't be sliced, such as parsing: if it took long, what follows doesn't add to the same frame. */
export async function thenPause<T>(work: () => T | Promise<T>): Promise<T> {
  const startedAt = Date.now();
  const result = await work();
  if (Date.now() - startedAt >= LONGEST_REST_MS) await pause();
  return result;
}

import type { Page } from 'playwright-core';

/** The time between two frames, for every frame since the list was last emptied. */
declare const frameGaps: number[];

/** Starts to note the frames of a page; `takeFrames` gives them. */
export function watchFrames(page: Page): Promise<void> {
  return page.evaluate(() => {
    const gaps: number[] = [];
    Object.assign(globalThis, { frameGaps: gaps });
    let last = performance.now();
    requestAnimationFrame(function note() {
      const now = performance.now();
      gaps.push(now - last);
      last = now;
      requestAnimationFrame(note);
    });
  });
}

/** The length of each frame since the last call, in ms, the one under way included. */
export const takeFrames = (page: Page): Promise<number[]> =>
  page.evaluate(() => new Promise(requestAnimationFrame).then(() => frameGaps.splice(0)));

/** A row for `console.table`. */
export const frameFigures = (frames: number[], goalMs = 50) => ({
  'worst frame (ms)': Math.round(Math.max(...frames)),
  [`frames over ${goalMs} ms`]: `${frames.filter((gap) => gap > goalMs).length} of ${frames.length}`,
});

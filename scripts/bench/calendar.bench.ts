// Turning the calendar's month with ten years of records, in a browser slowed four times. No frame should pass 50 ms.

import type { Page } from 'playwright-core';
import { upperMedian } from '@/base/numbers';
import { swipe } from '../../e2e/support/phone';
import { frameFigures, takeFrames, watchFrames } from './frames';
import { withTenYears } from './tenYears';

const TURNS = 24;
/** How long the frames are watched once the new month stands: it still slides into place. */
const SLIDE_MS = 300;

/**
 * Repeats one gesture and times it twice over: until the grid shows another month, and frame by
 * frame until the slide is over.
 */
async function measure(page: Page, turn: () => Promise<void>) {
  // A locator is looked up anew at each use, so it reads the first day of whichever month stands
  // there. Its label tells that the month has turned.
  const firstDay = page.getByTestId('month-grid').locator('button').first();
  const turns: number[] = [];
  const longest: number[] = [];
  const frames: number[] = [];
  for (let count = 0; count < TURNS; count++) {
    const before = await firstDay.getAttribute('aria-label');
    // Throws away the frames noted since the last turn, so they don't count for this one.
    await takeFrames(page);
    const start = performance.now();
    await turn();
    await page.waitForFunction(
      (label) => document.querySelector('[data-testid=month-grid] button')?.ariaLabel !== label,
      before,
    );
    // Taken before the wait below, so the slide adds nothing to the turn's time.
    turns.push(Math.round(performance.now() - start));
    await page.waitForTimeout(SLIDE_MS);
    const gaps = await takeFrames(page);
    // One value for each turn, for the median; the list below keeps every frame for the overall
    // figures.
    longest.push(Math.round(Math.max(...gaps)));
    frames.push(...gaps);
  }
  return {
    'slowest turn (ms)': Math.max(...turns),
    'longest frame of a turn, median (ms)': upperMedian(longest),
    ...frameFigures(frames),
  };
}

withTenYears('Cycle insights', '/#calendar', async (page) => {
  // The boxes are read once and tapped by coordinates ever after, so the arrow and the grid must
  // keep their place from month to month.
  const arrow = await page.getByLabel('Previous Month').boundingBox();
  const grid = await page.getByTestId('month-grid').boundingBox();
  if (!arrow || !grid) throw new Error('The calendar is not shown.');
  await watchFrames(page);

  console.log(`Ten years of records, processor slowed four times, ${TURNS} months each`);
  console.table({
    arrow: await measure(page, () => page.touchscreen.tap(arrow.x + 20, arrow.y + 20)),
    swipe: await measure(page, () => swipe(page, { x: grid.x + 80, y: grid.y + 120 }, 140)),
  });
});

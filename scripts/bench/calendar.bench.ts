// Turning the calendar's month with ten years of records, in a browser slowed four times. No frame should pass 50 ms.

import { startLiveServer } from '@test/liveServer';
import type { Page } from 'playwright-core';
import { todayKey } from '@/base/dates';
import { upperMedian } from '@/base/numbers';
import { launchBrowser } from '../../e2e/support/browser';
import { preparePhone, slowDown, swipe } from '../../e2e/support/phone';
import { scenario } from '../../e2e/support/scenarios';
import { bundle } from '../lib/bundle';
import { main } from '../lib/run';

const TURNS = 24;
const GOAL_MS = 50;
const SETTLING_MS = 400;

/** The time between two frames, for every frame since the list was last emptied. */
declare const frameGaps: number[];

function watchFrames() {
  const gaps: number[] = [];
  Object.assign(globalThis, { frameGaps: gaps });
  let last = performance.now();
  requestAnimationFrame(function note() {
    const now = performance.now();
    gaps.push(now - last);
    last = now;
    requestAnimationFrame(note);
  });
}

async function measure(page: Page, turn: () => Promise<void>) {
  const firstDay = () => page.getByTestId('month-grid').locator('button').first().getAttribute('aria-label');
  const longest: number[] = [];
  const frames: number[] = [];
  for (let count = 0; count < TURNS; count++) {
    const before = await firstDay();
    await page.evaluate(() => new Promise((done) => setTimeout(() => done(frameGaps.splice(0).length), 100)));
    await turn();
    await page.waitForTimeout(SETTLING_MS);
    const gaps = await page.evaluate(() => frameGaps.splice(0));
    if ((await firstDay()) === before) throw new Error('The month did not turn.');
    longest.push(Math.round(Math.max(...gaps)));
    frames.push(...gaps);
  }
  return {
    'longest frame of a turn, median (ms)': upperMedian(longest),
    'worst (ms)': Math.max(...longest),
    [`frames over ${GOAL_MS} ms`]: `${frames.filter((gap) => gap > GOAL_MS).length} of ${frames.length}`,
  };
}

main(async () => {
  const webDir = process.env.WEB_DIR ?? (await bundle({ outDir: 'dist/bench-app' }));
  const [server, browser] = await Promise.all([startLiveServer({ webDir }), launchBrowser()]);
  try {
    // The real clock: a set one slows every timer of the page.
    const records = { ...scenario('tenYears', {}, todayKey()).records, '@zididevoved_festival_override': 'none' };
    const page = await preparePhone(browser, server.url, { records });
    await page.goto(`${server.url}/#calendar`);
    await page.getByText('Cycle insights').waitFor();
    // The app fetches its other screens soon after the start.
    await page.waitForTimeout(3000);
    const arrow = await page.getByLabel('Previous Month').boundingBox();
    const grid = await page.getByTestId('month-grid').boundingBox();
    if (!arrow || !grid) throw new Error('The calendar is not shown.');
    await slowDown(page);
    await page.evaluate(watchFrames);

    console.log(`Ten years of records, processor slowed four times, ${TURNS} months each`);
    console.table({
      arrow: await measure(page, () => page.touchscreen.tap(arrow.x + 20, arrow.y + 20)),
      swipe: await measure(page, () => swipe(page, { x: grid.x + 80, y: grid.y + 120 }, 140)),
    });
  } finally {
    await Promise.all([server.stop(), browser.close()]);
  }
});

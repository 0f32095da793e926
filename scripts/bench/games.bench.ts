// Quick swipes of 2048 and a minute of bubbles, in a browser slowed four times. No frame should pass 50 ms.

import assert from 'node:assert/strict';
import { startLiveServer } from '@test/liveServer';
import type { Page } from 'playwright-core';
import { todayKey } from '@/base/dates';
import { sum, upperMedian } from '@/base/numbers';
import { launchBrowser } from '../../e2e/support/browser';
import { preparePhone, slowDown, swipe } from '../../e2e/support/phone';
import { scenario } from '../../e2e/support/scenarios';
import { button } from '../../e2e/support/suite';
import { bundle } from '../lib/bundle';
import { main } from '../lib/run';
import { frameFigures, takeFrames, watchFrames } from './frames';

const SWIPES = 100;
const POPS = 240;
const POP_EVERY_MS = 250;
// biome-ignore format: a list of points reads best on one line
const STROKES = [[-80, 0], [0, 80], [80, 0], [0, -80]] as const;

async function middlesOf(page: Page, selector: string) {
  await page.locator(selector).first().waitFor();
  // The screen is still settling in.
  await page.waitForTimeout(1500);
  return page
    .locator(selector)
    .evaluateAll((all) =>
      all
        .map((one) => one.getBoundingClientRect())
        .map(({ x, y, width, height }) => ({ x: x + width / 2, y: y + height / 2 })),
    );
}

async function measure(page: Page, play: () => Promise<void>) {
  await takeFrames(page);
  const start = performance.now();
  await play();
  const frames = await takeFrames(page);
  return {
    seconds: Math.round((performance.now() - start) / 1000),
    'median frame (ms)': Math.round(upperMedian(frames) ?? 0),
    ...frameFigures(frames),
  };
}

async function measureSwipes(page: Page) {
  await button(page, 'Didez Urazidi 2048').tap();
  const [board] = await middlesOf(page, '[aria-label^=Board]');
  const figures = await measure(page, async () => {
    for (let count = 0; board && count < SWIPES; count++) {
      const [dx, dy] = STROKES[count % STROKES.length] ?? STROKES[0];
      await swipe(page, board, dx, dy);
    }
  });
  // Each move brings a new tile of at least 2, and merging keeps the sum. The board starts with 8 at most.
  const tiles = (await page.locator('[aria-label^=Board]').getAttribute('aria-label'))?.match(/\d+/g) ?? [];
  const tileSum = sum(tiles.map(Number));
  assert.ok(tileSum >= SWIPES, `Most swipes moved no tile: the board holds ${tileSum} in all.`);
  return figures;
}

async function measurePops(page: Page) {
  await button(page, 'Bubble Popper').tap();
  const orbs = await middlesOf(page, 'button[aria-label$=orb]');
  const figures = await measure(page, async () => {
    for (let count = 0; count < POPS; count++) {
      const { x = 0, y = 0 } = orbs[count % orbs.length] ?? {};
      await Promise.all([page.touchscreen.tap(x, y), page.waitForTimeout(POP_EVERY_MS)]);
    }
  });
  const popped = Number(/\d+/.exec(await button(page, /^Finish/).innerText()));
  assert.ok(popped >= POPS / 2, `Most taps popped no orb: ${popped} of ${POPS} did.`);
  return figures;
}

main(async () => {
  const webDir = process.env.WEB_DIR ?? (await bundle({ outDir: 'dist/bench-app' }));
  const [server, browser] = await Promise.all([startLiveServer({ webDir }), launchBrowser()]);

  async function inHub<Figures>(play: (page: Page) => Promise<Figures>) {
    // The real clock: a set one slows every timer of the page.
    const records = { ...scenario('regular', {}, todayKey()).records, '@zididevoved_festival_override': 'none' };
    const page = await preparePhone(browser, server.url, { records });
    await page.goto(`${server.url}/#game`);
    // The app fetches its other screens soon after the start.
    await page.waitForTimeout(4000);
    await slowDown(page);
    await watchFrames(page);
    return play(page).finally(() => page.context().close());
  }

  try {
    console.log('Processor slowed four times');
    console.table({ [`${SWIPES} swipes`]: await inHub(measureSwipes), [`${POPS} pops`]: await inHub(measurePops) });
  } finally {
    await Promise.all([server.stop(), browser.close()]);
  }
});

// Ten seconds of pats on a fully dressed companion, in a browser slowed four times. No frame should pass 50 ms.

import assert from 'node:assert/strict';
import { startLiveServer } from '@test/liveServer';
import { todayKey } from '@/base/dates';
import { launchBrowser } from '../../e2e/support/browser';
import { DRESSED_PET, phoneWithPet, storedPet } from '../../e2e/support/pet';
import { openPhone, slowDown } from '../../e2e/support/phone';
import { scenario } from '../../e2e/support/scenarios';
import { bundle } from '../lib/bundle';
import { main } from '../lib/run';
import { frameFigures, takeFrames, watchFrames } from './frames';

const PATTING_MS = 10_000;
const PAUSE_MS = 250;

main(async () => {
  const webDir = process.env.WEB_DIR ?? (await bundle({ outDir: 'dist/bench-app' }));
  const [server, browser] = await Promise.all([startLiveServer({ webDir }), launchBrowser()]);
  try {
    const { records } = phoneWithPet(DRESSED_PET, scenario('regular', {}, todayKey()));
    const page = await openPhone(browser, server.url, {
      records: { ...records, '@zididevoved_festival_override': 'none' },
    });
    await page.getByLabel('Pet Companion').tap();
    // The app fetches its other screens soon after the start.
    await page.waitForTimeout(4000);
    const head = await page.getByLabel("Pat Ziru's head").boundingBox();
    if (!head) throw new Error('The companion is not shown.');
    await slowDown(page);
    await watchFrames(page);

    let pats = 0;
    for (const end = performance.now() + PATTING_MS; performance.now() < end; pats++) {
      // Head and body in turn; every third pat is a combo with its burst.
      await page.touchscreen.tap(head.x + head.width / 2, head.y + head.height + (pats % 2 ? 40 : -40));
      await page.waitForTimeout(PAUSE_MS);
    }
    const figures = frameFigures(await takeFrames(page));
    const felt = (await storedPet(page))?.interactionStats.totalTouches ?? 0;
    assert.ok(felt >= pats / 2, `Most pats missed the companion: it felt ${felt} of ${pats}.`);
    console.log('A fully dressed companion, processor slowed four times');
    console.table({ [`${pats} pats`]: figures });
  } finally {
    await Promise.all([server.stop(), browser.close()]);
  }
});

// A tap on water with ten years of records, in a browser slowed four times. The new amount should show within 100 ms.
// The first four taps fall into the first five seconds after the start.
// Measures the build in WEB_DIR, or else makes one.

import { startLiveServer } from '@test/liveServer';
import type { Page } from 'playwright-core';
import { upperMedian } from '@/base/numbers';
import { STORAGE_KEYS } from '@/storage/keys';
import { launchBrowser } from '../../e2e/support/browser';
import { openPhone, slowDown } from '../../e2e/support/phone';
import { bundle } from '../lib/bundle';
import { main } from '../lib/run';
import { tenYearsUntilToday } from './tenYears';

/** From the sample day's litre up to the most that a day holds. */
const TAPS = 12;
const PAUSE_MS = 1200;

type Times = { shownMs: number; storedMs: number };

/** From the finger's lift to the first frame painted with another amount, and to the end of the day's write. */
function watchNextTap(page: Page) {
  return page.evaluateHandle((daysKey) => {
    const lifted = new Promise<number>((resolve) => {
      addEventListener('pointerup', (event) => resolve(event.timeStamp), { once: true, capture: true });
    });
    const shown = new Promise<number>((resolve) => {
      const observer = new MutationObserver(() => {
        observer.disconnect();
        // A task queued from a frame's callback runs once that frame is painted.
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = () => resolve(performance.now());
        requestAnimationFrame(() => port2.postMessage(null));
      });
      const amount = document.querySelector('[data-testid="water-amount"]');
      if (!amount) throw new Error('The water card is not shown.');
      observer.observe(amount, { subtree: true, childList: true, characterData: true });
    });
    const stored = new Promise<number>((resolve) => {
      const { put } = IDBObjectStore.prototype;
      IDBObjectStore.prototype.put = function (value, key) {
        if (key === daysKey) {
          IDBObjectStore.prototype.put = put;
          this.transaction.addEventListener('complete', () => resolve(performance.now()));
        }
        return put.call(this, value, key);
      };
    });
    return { moments: Promise.all([lifted, shown, stored]) };
  }, STORAGE_KEYS.DAILY_LOGS);
}

async function measureTap(page: Page): Promise<Times> {
  const button = await page.getByLabel('Add 250ml water').boundingBox();
  if (!button) throw new Error('The water button is not shown.');
  const watch = await watchNextTap(page);
  // By its place: a locator's tap runs checks inside the page, which would be measured too.
  await page.touchscreen.tap(button.x + button.width / 2, button.y + button.height / 2);
  const [lifted, shown, stored] = await watch.evaluate(({ moments }) => moments);
  return { shownMs: shown - lifted, storedMs: stored - lifted };
}

function report(step: string, times: number[]) {
  const rounded = times.map(Math.round);
  console.log(`${step.padEnd(14)} median ${upperMedian(rounded)} ms; all: ${rounded.join(', ')}`);
}

main(async () => {
  const webDir = process.env.WEB_DIR ?? (await bundle());
  const [server, browser] = await Promise.all([startLiveServer({ webDir }), launchBrowser()]);
  try {
    const page = await openPhone(browser, server.url, { records: tenYearsUntilToday() });
    await slowDown(page);
    await page.getByLabel('Add 250ml water').scrollIntoViewIfNeeded();

    const taps: Times[] = [];
    while (taps.length < TAPS) {
      await page.waitForTimeout(PAUSE_MS);
      taps.push(await measureTap(page));
    }
    report(
      'tap to shown',
      taps.map(({ shownMs }) => shownMs),
    );
    report(
      'tap to stored',
      taps.map(({ storedMs }) => storedMs),
    );
  } finally {
    await Promise.all([server.stop(), browser.close()]);
  }
});

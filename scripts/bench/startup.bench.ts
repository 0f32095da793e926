/*
 * Times how the app starts next to an empty one, on a first visit and on a later one. For each
 * app, `measure` builds and serves it, then opens a new phone per round and loads the page twice
 * in it, so the second load can draw on what the first has cached. `watchStart` goes into the page
 * ahead of its scripts and leaves a promise in the global `started`, which `start` awaits from
 * outside. The rounds are then reduced to one row of medians per app and visit.
 */
import { startLiveServer } from '@test/liveServer';
import type { Browser, Page } from 'playwright-core';
import { upperMedian } from '@/base/numbers';
import { launchBrowser } from '../../e2e/support/browser';
import { preparePhone, slowDown } from '../../e2e/support/phone';
import { bundle } from '../lib/bundle';
import { main } from '../lib/run';
import { tenYearsUntilToday } from './tenYears';

const ROUNDS = 7;
/**
 * `first` and `ready` are test ids. The empty app has one mark for both, so its two times all but
 * coincide.
 */
const APPS = [
  { name: 'empty app', empty: true, first: 'empty-app', ready: 'empty-app' },
  { name: 'Miravel', empty: false, first: 'splash', ready: 'cycle-ring' },
];

type App = (typeof APPS)[number];
/**
 * Times count from the start of the page's navigation, and a kB is 1000 bytes.
 */
type Start = { firstMs: number; readyMs: number; codeKb: number; allKb: number };

/**
 * A type for the compiler alone: the value exists in the page, where `watchStart` puts it.
 */
declare const started: Promise<Start>;

/** Runs in the page before the app, and notes when each of the two marks has been painted. */
function watchStart({ first, ready }: App) {
  const painted = (testId: string) =>
    new Promise<number>((resolve) => {
      const observer = new MutationObserver(() => {
        if (!document.querySelector(`[data-testid="${testId}"]`)) return;
        observer.disconnect();
        // A frame's callback runs before the frame is painted. The timeout queued from it runs
        // afterwards, so the time includes the painting.
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now())));
      });
      // Watches the document itself, since there may be no body yet when this runs.
      observer.observe(document, { childList: true, subtree: true });
    });
  // encodedBodySize is the size before decompression. The page's own HTML is a navigation entry
  // and so isn't counted, nor is what loads after the second mark.
  const loadedKb = (pattern: RegExp) =>
    (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(({ name }) => pattern.test(name))
      .reduce((sum, { encodedBodySize }) => sum + encodedBodySize / 1000, 0);
  Object.assign(globalThis, {
    started: Promise.all([painted(first), painted(ready)]).then(([firstMs, readyMs]) => ({
      firstMs,
      readyMs,
      codeKb: loadedKb(/\.(js|css)$/),
      allKb: loadedKb(/./),
    })),
  });
}

async function start(page: Page, url: string): Promise<Start> {
  // Returns once the navigation is committed, without waiting for the load event; the marks decide
  // when the start is over.
  await page.goto(url, { waitUntil: 'commit' });
  const times = await page.evaluate(() => started);
  // Lets the remaining requests finish, so that the first visit doesn't run on into the later one.
  await page.waitForLoadState('networkidle');
  return times;
}

async function measure(browser: Browser, app: App) {
  const webDir = await bundle({ outDir: `dist/bench-${app.empty ? 'empty' : 'app'}`, empty: app.empty });
  const server = await startLiveServer({ webDir });
  const records = tenYearsUntilToday();
  const visits: Record<string, Start[]> = { 'first visit': [], 'later visit': [] };
  for (let round = 0; round < ROUNDS; round++) {
    const page = await preparePhone(browser, server.url, { records });
    // The function is sent as text, so it can use its argument and the page's globals but nothing
    // from this module. It runs again on each load, which gives both visits their own `started`.
    await page.addInitScript(watchStart, app);
    await slowDown(page);
    // Goes by the order of the keys in `visits`: 'first visit' has to stay in front, as it alone
    // meets a new phone.
    for (const starts of Object.values(visits)) starts.push(await start(page, server.url));
    await page.context().close();
  }
  await server.stop();

  return Object.entries(visits).map(([visit, starts]) => {
    // Each field has its own median, the fourth of seven sorted values, so the figures of a row
    // may come from different rounds.
    const median = (field: keyof Start) => Math.round(upperMedian(starts.map((one) => one[field])) ?? Number.NaN);
    return {
      app: app.name,
      visit,
      'first picture (ms)': median('firstMs'),
      'home (ms)': median('readyMs'),
      'code (kB compressed)': median('codeKb'),
      'with fonts and pictures': median('allKb'),
    };
  });
}

main(async () => {
  console.log(`Ten years of records, processor slowed four times, median of ${ROUNDS} rounds`);
  const browser = await launchBrowser();
  const rows = [];
  // One app after the other, so that they don't compete for the processor.
  for (const app of APPS) rows.push(...(await measure(browser, app)));
  await browser.close();
  console.table(rows);
});

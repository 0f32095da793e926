// From the move to a screen to its first full picture, for every route: ten years of records, a browser slowed four
// times, and each screen's code run for the first time. The goal is 300 ms.
// Measures the workbench build in WEB_DIR, or else makes one. ROUNDS and ROUTES (with commas) shorten the run.

import { startLiveServer } from '@test/liveServer';
import type { Browser, Page } from 'playwright-core';
import { upperMedian } from '@/base/numbers';
import { SCREEN_ROUTES } from '@/base/routeNames';
import { launchBrowser } from '../../e2e/support/browser';
import { codeFetchedAhead, openPhone, slowDown } from '../../e2e/support/phone';
import { bundle } from '../lib/bundle';
import { main } from '../lib/run';
import { tenYearsUntilToday } from './tenYears';

const ROUNDS = Number(process.env.ROUNDS ?? 3);
const ROUTES: readonly string[] = process.env.ROUTES?.split(',') ?? SCREEN_ROUTES;
const GOAL_MS = 300;
const QUIET_MS = 500;

const modeOf = (route: string) => (/^Partner(Dashboard|Calendar)$/.test(route) ? 'partner' : 'period');

/** Until the frame that painted the last text in sight. What lies below the fold may come later. */
function timeMove(page: Page, route: string): Promise<number> {
  return page.evaluate(
    async ([name, quietMs]) => {
      const screen = () => document.querySelector(`[data-testid="screen-${name}"]`);
      const isWaiting = () => screen()?.querySelector('[data-testid="skeleton"], [data-testid="spinner"]') !== null;
      const painted: { node: Node; at: number }[] = [];
      const observer = new MutationObserver((changes) => {
        // A task queued from a frame's callback runs once that frame is painted.
        const { port1, port2 } = new MessageChannel();
        const added = changes.flatMap(({ addedNodes }) => [...addedNodes]);
        port1.onmessage = () => painted.push(...added.map((node) => ({ node, at: performance.now() })));
        requestAnimationFrame(() => port2.postMessage(null));
      });
      observer.observe(document.body, { childList: true, subtree: true });

      // Inside a click, since React answers a tap sooner than a script.
      const trigger = Object.assign(document.createElement('button'), {
        onclick: () => window.workbench?.navigate(name),
      });
      const start = performance.now();
      trigger.click();
      do await new Promise((resolve) => setTimeout(resolve, quietMs));
      while (isWaiting());
      await new Promise((resolve) => setTimeout(resolve, quietMs));
      observer.disconnect();

      const isInSight = (node: Node) =>
        node instanceof Element && screen()?.contains(node) && node.getBoundingClientRect().top < innerHeight;
      const moments = painted.filter(({ node }) => node.textContent && isInSight(node)).map(({ at }) => at);
      if (moments.length === 0) throw new Error(`${name} has painted nothing.`);
      return Math.round(Math.max(...moments) - start);
    },
    [route, QUIET_MS] as const,
  );
}

async function walk(browser: Browser, url: string, appMode: 'period' | 'partner', times: Map<string, number[]>) {
  const routes = ROUTES.filter((route) => modeOf(route) === appMode);
  if (routes.length === 0) return;
  const page = await openPhone(browser, url, { records: tenYearsUntilToday({ appMode }) });
  await codeFetchedAhead(page);
  await slowDown(page);
  for (const route of routes) {
    // A light screen to come from, so that every move has the same to clear away.
    await page.evaluate((name) => window.workbench?.navigate(name), route === 'Settings' ? 'AboutLegal' : 'Settings');
    await page.waitForTimeout(QUIET_MS);
    times.set(route, [...(times.get(route) ?? []), await timeMove(page, route)]);
  }
  await page.context().close();
}

main(async () => {
  const webDir = process.env.WEB_DIR ?? (await bundle({ outDir: 'dist/workbench', workbench: true }));
  const [server, browser] = await Promise.all([startLiveServer({ webDir }), launchBrowser()]);
  const times = new Map<string, number[]>();
  try {
    for (let round = 0; round < ROUNDS; round++) {
      for (const appMode of ['period', 'partner'] as const) await walk(browser, server.url, appMode, times);
    }
  } finally {
    await Promise.all([server.stop(), browser.close()]);
  }

  const rows = [...times].map(([route, all]) => ({ route, ms: upperMedian(all) ?? Number.NaN, all: all.join(', ') }));
  rows.sort((one, other) => other.ms - one.ms);
  console.table(rows.slice(0, 5));
  const late = rows.filter(({ ms }) => ms > GOAL_MS).map(({ route }) => route);
  console.log(`Median screen: ${upperMedian(rows.map(({ ms }) => ms))} ms`);
  console.log(`Over ${GOAL_MS} ms: ${late.length} of ${rows.length}. ${late.join(', ')}`);
});

import { type LiveServer, startLiveServer } from '@test/liveServer';
import type { Page } from 'playwright-core';
import { todayKey } from '@/base/dates';
import { launchBrowser } from '../../e2e/support/browser';
import { preparePhone, slowDown } from '../../e2e/support/phone';
import { scenario } from '../../e2e/support/scenarios';
import { bundle } from '../lib/bundle';
import { main } from '../lib/run';

/** Runs a benchmark on a phone with ten years of records, slowed four times, once `text` shows at `address`. */
export function withTenYears(
  text: string,
  address: string,
  measure: (page: Page, server: LiveServer) => Promise<void>,
): void {
  main(async () => {
    const webDir = process.env.WEB_DIR ?? (await bundle({ outDir: 'dist/bench-app' }));
    const [server, browser] = await Promise.all([startLiveServer({ webDir }), launchBrowser()]);
    try {
      // The real clock: a set one slows every timer of the page.
      const records = { ...scenario('tenYears', {}, todayKey()).records, '@zididevoved_festival_override': 'none' };
      const page = await preparePhone(browser, server.url, { records });
      await page.goto(`${server.url}${address}`);
      await page.getByText(text).waitFor();
      // The app fetches its other screens soon after the start.
      await page.waitForTimeout(3000);
      await slowDown(page);
      await measure(page, server);
    } finally {
      await Promise.all([server.stop(), browser.close()]);
    }
  });
}

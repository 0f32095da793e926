import { type LiveServer, startLiveServer } from '@test/liveServer';
import type { Page } from 'playwright-core';
import { todayKey } from '@/base/dates';
import type { UserProfile } from '@/storage/types';
import { launchBrowser } from '../../e2e/support/browser';
import { codeFetchedAhead, preparePhone, slowDown } from '../../e2e/support/phone';
import { scenario } from '../../e2e/support/scenarios';
import { bundle } from '../lib/bundle';
import { main } from '../lib/run';

/** For the real clock: a set one slows every timer of the page. No festival and no question for a rating comes between. */
export const tenYearsUntilToday = (profile: Partial<UserProfile> = {}) => ({
  ...scenario('tenYears', profile, todayKey()).records,
  '@zididevoved_review_completed': 'true',
  '@zididevoved_festival_override': 'none',
});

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
      const page = await preparePhone(browser, server.url, { records: tenYearsUntilToday() });
      await page.goto(`${server.url}${address}`);
      await page.getByText(text).first().waitFor();
      await codeFetchedAhead(page);
      await slowDown(page);
      await measure(page, server);
    } finally {
      await Promise.all([server.stop(), browser.close()]);
    }
  });
}

// The reports screen with ten years of records, in a browser slowed four times. Its figures should show within 300 ms
// of a tap, and "Show all" should answer within 100 ms. Measures the build in WEB_DIR, or else makes one.

import type { Locator, Page } from 'playwright-core';
import { upperMedian } from '@/base/numbers';
import { frameFigures, takeFrames, watchFrames } from './frames';
import { withTenYears } from './tenYears';

const ROUNDS = 7;
const PAUSE_MS = 1200;

/** From the finger's lift to the first frame painted with `text` in it. */
async function timeTap(page: Page, target: Locator, text: string): Promise<number> {
  await target.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  await page.waitForTimeout(PAUSE_MS);
  const box = await target.boundingBox();
  if (!box) throw new Error(`Nothing to tap for "${text}".`);
  const watch = await page.evaluateHandle((text) => {
    const isShown = () => document.body.textContent?.includes(text);
    if (isShown()) throw new Error(`"${text}" is there before the tap.`);
    async function follow(liftedAt: number) {
      do await new Promise(requestAnimationFrame);
      while (!isShown());
      await new Promise((painted) => setTimeout(painted));
      return performance.now() - liftedAt;
    }
    const lift = new Promise<Event>((resolve) => addEventListener('pointerup', resolve, { once: true, capture: true }));
    return { ms: lift.then(({ timeStamp }) => follow(timeStamp)) };
  }, text);
  await takeFrames(page);
  await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
  return Math.round(await watch.evaluate(({ ms }) => ms));
}

withTenYears('Cycle insights', '/#calendar', async (page) => {
  const tab = (name: string) => page.getByRole('tab', { name, exact: true });
  const times = { Reports: [] as number[], '3M': [] as number[], All: [] as number[], 'Show all': [] as number[] };
  const rowFrames: number[] = [];
  await watchFrames(page);

  for (let round = 0; round < ROUNDS; round++) {
    times.Reports.push(await timeTap(page, tab('Reports'), 'Avg Cycle'));
    times['3M'].push(await timeTap(page, tab('3M'), '/130'));
    times.All.push(await timeTap(page, tab('All'), 'All Time History'));
    times['Show all'].push(await timeTap(page, page.getByText('Show all (130)'), 'Show less'));
    // Only the oldest row has no cycle before it.
    await page.waitForFunction(() => document.body.textContent?.includes('dStart'));
    rowFrames.push(...(await takeFrames(page)));
    await tab('Calendar').tap();
    await page.getByText('Cycle insights').waitFor();
  }

  const figures = (all: number[]) => ({ 'median (ms)': upperMedian(all), 'slowest (ms)': Math.max(...all) });
  console.table(Object.fromEntries(Object.entries(times).map(([tap, all]) => [tap, figures(all)])));
  console.table({ 'drawing 130 rows': frameFigures(rowFrames) });
});

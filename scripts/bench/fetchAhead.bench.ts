// The frames of the home while the code of the other screens is fetched ahead, beside as many with nothing going on:
// ten years of records, a browser slowed four times. None should take over 50 ms.
// Measures the build in WEB_DIR, or else makes one.

import { codeFetchedAhead } from '../../e2e/support/phone';
import { frameFigures, takeFrames, watchFrames } from './frames';
import { withTenYears } from './tenYears';

withTenYears('Water', '/', async (page) => {
  await page.reload();
  await page.waitForRequest(/Screen-\w+\.js$/);
  await watchFrames(page);
  const start = Date.now();
  await codeFetchedAhead(page);
  const fetching = await takeFrames(page);
  await page.waitForTimeout(Date.now() - start);
  console.table({ 'fetching ahead': frameFigures(fetching), 'at rest': frameFigures(await takeFrames(page)) });
});

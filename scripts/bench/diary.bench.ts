// The diary with 500 notes, in a browser slowed four times: scrolling, searching and pinning should drop no long frame.
// Measures the build in WEB_DIR, or else makes one.

import { STORAGE_KEYS } from '@/storage/keys';
import { writeRecords } from '../../e2e/support/phone';
import { frameFigures, takeFrames, watchFrames } from './frames';
import { withTenYears } from './tenYears';

// The list decrypts nothing, so any text of a note's length will do for its content.
const NOTES = Array.from({ length: 500 }, (_, index) => ({
  id: String(index),
  title: `[2026-06-17] Evening walk ${index}`,
  encryptedContent: 'x'.repeat(1200),
  createdAt: '2026-06-17T18:00:00.000Z',
}));

withTenYears('Log Period / Symptoms', '/', async (page) => {
  const button = (name: string | RegExp) => page.getByRole('button', { name }).last();
  await writeRecords(page, { [STORAGE_KEYS.NOTES]: NOTES });
  await button('Open Menu').click();
  await button(/^Secret Diary/).click();
  for (const label of ['New Password', 'Confirm Password']) await page.getByLabel(label).fill('rose');
  await button('Set Password').click();
  await page.getByText('Evening walk 0').waitFor();
  await watchFrames(page);

  async function measure(action: () => Promise<unknown>) {
    await page.waitForTimeout(4000);
    await takeFrames(page);
    await action();
    await page.waitForTimeout(600);
    return frameFigures(await takeFrames(page));
  }

  async function scroll() {
    for (let step = 0; step < 100; step++) await page.mouse.wheel(0, 60);
  }

  console.table({
    searching: await measure(() => page.getByPlaceholder(/^Search/).pressSequentially('walk 1', { delay: 250 })),
    pinning: await measure(() => page.getByLabel('Pin note').nth(1).click()),
    scrolling: await measure(scroll),
  });
});

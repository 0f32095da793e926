// The account's screens with ten years of records, in a browser slowed four times: no frame should take over 100 ms
// while the badge is worked out, in a sync or in an export. Measures the build in WEB_DIR, or else makes one.

import { createAccount, PASSWORD } from '../../e2e/support/accounts';
import { button, fill } from '../../e2e/support/suite';
import { frameFigures, takeFrames, watchFrames } from './frames';
import { withTenYears } from './tenYears';

const GOAL_MS = 100;
const EMAIL = 'asha@example.org';

withTenYears('Log Period / Symptoms', '/', async (page, server) => {
  page.setDefaultTimeout(60_000);
  const shown = (text: string) => page.getByText(text, { exact: true }).waitFor();

  async function measure(name: string | RegExp, outcome: string) {
    await page.waitForTimeout(4000);
    await takeFrames(page);
    await button(page, name).click();
    await shown(outcome);
    return frameFigures(await takeFrames(page), GOAL_MS);
  }

  await createAccount(server, 'Asha', EMAIL);
  await page.getByRole('tab', { name: 'Settings' }).click();
  await button(page, /^Backup & restore/).click();
  await button(page, /^Local Storage/).click();
  await button(page, 'Log In').click();
  await page.getByRole('tab', { name: 'Log In' }).click();
  await fill(page, { Email: EMAIL, Password: PASSWORD });
  await button(page, 'Log In').click();
  await shown('Synced');
  await watchFrames(page);

  const sync = await measure('Sync All Data', 'Vault synced successfully!');
  const badge = await measure('Back', 'Period logs');
  await shown('Synced');
  const badgeAlone = frameFigures(await takeFrames(page), GOAL_MS);
  await button(page, 'Create backup').click();
  await fill(page, { 'Encryption password (min 4 chars)': 'rose' });
  const exported = await measure('Create .miravel', 'Backup file generated!');
  console.table({ 'opening the screen': badge, 'until the badge shows': badgeAlone, sync, export: exported });
});

import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import { test } from 'node:test';
import { scenario } from './support/scenarios';
import { browserSuite, button, see, seeNo, sheet, tab, tapInSheet } from './support/suite';

const app = browserSuite();

test('a period edited from the three-month report is in the CSV that she downloads', async () => {
  const page = await app.open(scenario('regular'));
  await tab(page, 'Reports').tap();
  await see(button(page, 'Show all (7)'));
  await tab(page, '3M').tap();
  await see(page.getByText('3/7'));

  await button(page, /^6 Jun 2026 – 10 Jun 2026/).tap();
  await tapInSheet(page, /^End Date/, '2026-06-12', 'Confirm', 'Heavy', 'Save');
  await seeNo(sheet(page));
  await see(button(page, /^6 Jun 2026 – 12 Jun 2026 7d/));

  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'CSV').tap()]);
  assert.match(download.suggestedFilename(), /_Report_2026-06-17\.csv$/);
  const periods = (await readFile(await download.path(), 'utf8'))
    .split('\n')
    .filter((line) => /medium|heavy/i.test(line));
  assert.equal(periods.length, 3);
  assert.match(periods[0] ?? '', /2026-06-06.*2026-06-12.*,7,.*heavy/i);
});

test('the wellness guide paces her breath, and the back key closes only its sheet', async () => {
  const page = await app.open(scenario('activePeriod'), '/#wellness');
  await button(page, '5-Min Cramp Relief Breathing').tap();
  await see(page.getByText('Hold your breath comfortably...'));
  await page.goBack();
  await seeNo(sheet(page));
  await see(page.getByRole('heading', { name: 'Rest & Replenish Iron' }));
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { AMAZON_ASSOCIATE_TAG, STORE_SITE_URL } from '@/base/config';
import { scenario } from './support/scenarios';
import { browserSuite, button, openMenu, see, seeNo, tab } from './support/suite';

const app = browserSuite();

/** The address that a tap opens in a new tab. */
async function opensWith(page: Page, control: Locator): Promise<URL> {
  const [outside] = await Promise.all([page.context().waitForEvent('page'), control.tap()]);
  await outside.waitForURL(/^https:/);
  const address = new URL(outside.url());
  await outside.close();
  return address;
}

test("on a period day she finds, saves and buys a product, and then opens a doctor's page", async () => {
  const page = await app.open(scenario('activePeriod'));
  await page.context().route(/^https:/, (route) => route.fulfill({ contentType: 'text/html', body: '' }));
  const storeTab = tab(page, 'Store');
  const firstCard = page.getByTestId('product-card').first();
  await storeTab.tap();
  await see(page.getByTestId('spotlight').filter({ hasText: 'Matches cramps need' }));

  await page.getByRole('textbox').fill('_tea');
  await see(page.getByText('2 products'));
  await button(page, 'Best Fit').tap();
  await button(page, 'Price: Low-High').tap();
  await see(firstCard.filter({ hasText: 'Ginger Mint' }));
  await firstCard.getByRole('button', { name: 'Save item' }).tap();
  await see(page.getByText('Saved for later'));

  await button(page, /^Ginger Mint/).tap();
  await see(page.getByText('About This Item'));
  await see(storeTab);
  await page.goBack();
  await seeNo(page.getByText('About This Item'));
  await see(page.getByText('2 products'));

  const offer = await opensWith(page, firstCard.getByRole('button', { name: 'Buy Now' }));
  assert.deepEqual([offer.origin, offer.searchParams.get('tag')], [STORE_SITE_URL, AMAZON_ASSOCIATE_TAG]);
  assert.match(offer.search, /ginger/i);

  await page.reload();
  await storeTab.tap();
  await button(page, 'Saved (1)').tap();
  await see(firstCard.filter({ hasText: 'Ginger Mint' }));

  await openMenu(page);
  await page.getByText(/^Doctors & resources$/i).tap();
  const [report, practice] = await Promise.all([
    page.waitForResponse('**/sponsored/1/click'),
    opensWith(page, button(page, 'Visit the example page')),
  ]);
  assert.deepEqual([report.ok(), practice.href], [true, 'https://example.org/dr-namuna']);
});

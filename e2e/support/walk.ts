import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { SCREEN_ROUTES, type ScreenRoute, SUB_SCREENS } from '@/base/routeNames';
import type { AppLanguage } from '@/storage/types';
import { createAccount } from './accounts';
import { brokenTexts, namelessControls, overhangs } from './faults';
import { enlargeText, NARROW, PHONE } from './phone';
import { type ScenarioName, scenario } from './scenarios';
import { browserSuite, see, seeNo, sheet } from './suite';

// The build whose navigator a script can steer, so that a new route joins the walk by itself.
const app = browserSuite({ webDir: process.env.WEB_DIR ?? 'dist/workbench' });

type Walk = {
  data: ScenarioName;
  server: 'up' | 'down';
  language: AppLanguage;
  isSignedIn: boolean;
};

const BACK = /^(Back|Close|वापस|पीछे जाएं|बंद करें)$/;

const isForPartner = (route: ScreenRoute) => route === 'PartnerDashboard' || route === 'PartnerCalendar';

async function openPhone({ data, server, language, isSignedIn }: Walk, appMode: 'period' | 'partner') {
  const { records, now } = scenario(data, { language, appMode });
  const account = isSignedIn
    ? await createAccount(app.server(), 'Asha Verma', `${appMode}.${server}@example.com`)
    : null;
  const viewport = language === 'hi' ? NARROW : PHONE;
  const page = await app.prepare({ records: { ...records, ...account?.records }, now, viewport });
  if (server === 'down') await page.route('**/api/**', (request) => request.abort());
  const errors: string[] = [];
  page.on('console', (message) => {
    // The browser itself reports each refused request so.
    if (message.type() === 'error' && !message.text().startsWith('Failed to load resource'))
      errors.push(message.text());
  });
  await page.goto('/');
  await page.waitForFunction(() => window.workbench);
  // The back key is hers from her first tap or key on.
  await page.keyboard.press('Shift');
  return { page, errors };
}

async function visit(page: Page, route: ScreenRoute, { language }: Walk): Promise<string[]> {
  const screen = page.getByTestId(`screen-${route}`);
  await page.evaluate((name) => window.workbench?.navigate(name), route);
  await see(screen.getByRole('heading'));
  await seeNo(screen.getByTestId(/^(skeleton|spinner)$/));
  if (language === 'hi') await enlargeText(page);
  const faults = [...(await brokenTexts(page)), ...(await overhangs(page)), ...(await namelessControls(page))];

  if (SUB_SCREENS.some((name) => name === route)) await screen.getByRole('button', { name: BACK }).first().tap();
  else await page.goBack();
  if (route.endsWith('Dashboard')) {
    // A home is left by way of a question.
    await see(sheet(page));
    faults.push(...(await namelessControls(page)));
    await page.keyboard.press('Escape');
    await seeNo(sheet(page));
  } else await seeNo(screen);
  return faults;
}

/** Every screen opens, reads well and is left by its own button or, if it is a tab, by the back key. */
export function walkThrough(walk: Walk): void {
  test(`every screen: ${walk.data}, server ${walk.server}, ${walk.language}`, async () => {
    const faults: string[] = [];
    for (const appMode of ['period', 'partner'] as const) {
      const { page, errors } = await openPhone(walk, appMode);
      for (const route of SCREEN_ROUTES.filter((name) => isForPartner(name) === (appMode === 'partner'))) {
        const found = await visit(page, route, walk);
        faults.push(...[...found, ...errors.splice(0)].map((fault) => `${route}: ${fault}`));
      }
    }
    assert.deepEqual(faults, []);
  });
}

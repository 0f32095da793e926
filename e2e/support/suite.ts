import assert from 'node:assert/strict';
import { after, afterEach, before, type TestContext } from 'node:test';
import { setTimeout as sleep } from 'node:timers/promises';
import { type LiveServer, type LiveServerOptions, startLiveServer } from '@test/liveServer';
import type { Browser, Locator, Page } from 'playwright-core';
import { type DateKey, formatDate } from '@/base/dates';
import { launchBrowser } from './browser';
import { watchPage } from './failure';
import { PATIENCE_MS, type PhoneOptions, preparePhone } from './phone';

/** A sheet on its way in or out. */
const SLIDING_SHEET =
  '[role=dialog] [style*="align-self: center"][style*="translateY("]:not([style*="translateY(0px)"])';

/**
 * Gives the calling test file a browser and a server of its own with the release build (or that in WEB_DIR).
 * A test fails when one of its pages throws an error that nobody caught.
 */
export function browserSuite(serverOptions: LiveServerOptions = {}) {
  let server: LiveServer;
  let browser: Browser;
  const pages: { page: Page; describe: ReturnType<typeof watchPage> }[] = [];

  before(async () => {
    const webDir = process.env.WEB_DIR ?? 'dist/web';
    [server, browser] = await Promise.all([startLiveServer({ webDir, ...serverOptions }), launchBrowser()]);
  });
  afterEach(async (context) => {
    const { name, passed } = context as TestContext & { passed: boolean };
    const uncaught: string[] = [];
    for (const [index, { page, describe }] of pages.splice(0).entries()) {
      const errors = (await page.pageErrors()).map(({ message }) => message);
      if (!passed || errors.length > 0) console.log(await describe(`${name} ${index + 1}`).catch(String));
      uncaught.push(...errors);
      await page.context().close();
    }
    assert.deepEqual(uncaught, []);
  });
  after(() => Promise.all([server?.stop(), browser?.close()]));

  /** A new phone with the app not yet opened. */
  async function prepare(options?: PhoneOptions) {
    const page = await preparePhone(browser, server.url, { baseURL: server.url, ...options });
    pages.push({ page, describe: watchPage(page) });
    // While the machine is busy, a sheet may seem to rest for two frames, and a tap on it would miss.
    await page.addLocatorHandler(page.locator(SLIDING_SHEET).first(), async () => {});
    return page;
  }

  return {
    server: () => server,
    prepare,
    async open(options?: PhoneOptions, address = '/') {
      const page = await prepare(options);
      await page.goto(address);
      return page;
    },
  };
}

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/** A day of the calendar's month, whatever is said of it. */
export const calendarDay = (page: Page, day: DateKey) =>
  button(page, new RegExp(`^${formatDate(day, 'EEEE, d MMMM yyyy')}`));

export const tab = (page: Page, name: string) => page.getByRole('tab', { name });

export const exactText = (page: Page, words: string) => page.getByText(words, { exact: true });

/** Whatever lies above the screen: a sheet, a dialog, a popup or the side menu. */
export const sheet = (page: Page) => page.getByRole('dialog');

export async function tapInSheet(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) await sheet(page).getByRole('button', { name, exact: true }).tap();
}

export const see = (locator: Locator) => locator.filter({ visible: true }).first().waitFor();

export const seeNo = (locator: Locator) => locator.filter({ visible: true }).first().waitFor({ state: 'detached' });

/** Opens the side menu and lets it come to rest: a finger put down while it still slides in would miss. */
export async function openMenu(page: Page) {
  await button(page, /menu/i).tap();
  const panel = await page.getByTestId('side-menu').elementHandle();
  await page.waitForFunction((element) => element?.getBoundingClientRect().x === 0, panel);
}

export async function openFromMenu(page: Page, entry: RegExp) {
  const menu = sheet(page);
  await openMenu(page);
  await menu.getByRole('button', { name: entry }).first().tap();
  await seeNo(menu);
}

/** Types into fields by their labels. */
export async function fill(within: Pick<Page, 'getByLabel'>, fields: Record<string, string>) {
  for (const [label, text] of Object.entries(fields)) await within.getByLabel(label, { exact: true }).fill(text);
}

export async function tapAndSee(page: Page, name: string, text: string | RegExp) {
  await button(page, name).tap();
  await see(page.getByText(text));
}

export async function enterPin(page: Page, pin: string) {
  for (const digit of pin) await button(page, digit).click();
}

/** The browser asks before it drops what is unsaved, and she stays. */
export async function reloadAndStay(page: Page) {
  const asked = page.waitForEvent('dialog');
  const reload = page.reload({ timeout: 2000 }).catch(() => {});
  assert.equal((await asked).type(), 'beforeunload');
  await (await asked).dismiss();
  await reload;
}

/** Waits for what no locator can see, such as a write in the background. */
export async function until(isDone: () => Promise<boolean>): Promise<void> {
  const deadline = Date.now() + PATIENCE_MS;
  while (!(await isDone())) {
    assert.ok(Date.now() < deadline, `Never became true: ${isDone}`);
    await sleep(50);
  }
}

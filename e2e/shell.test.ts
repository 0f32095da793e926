import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { codeFetchedAhead, middleOf, setTabVisible, tapQuickly } from './support/phone';
import { SAMPLE_ANSWER, SAMPLE_PIN, scenario } from './support/scenarios';
import {
  browserSuite,
  button,
  enterPin,
  openFromMenu,
  openMenu,
  reloadAndStay,
  see,
  seeNo,
  sheet,
  tab,
  tapInSheet,
} from './support/suite';

const app = browserSuite();

const selectedTab = (page: Page, name: string) => page.getByRole('tab', { name, selected: true });
const pinPrompt = (page: Page) => page.getByText('Enter your security PIN to unlock');

test('the back button leads home, then asks before leaving', async () => {
  const page = await app.open(scenario('regular'));
  await tab(page, 'Calendar').click();
  await see(selectedTab(page, 'Calendar'));
  await page.goBack();
  await see(selectedTab(page, 'Dashboard'));
  await page.goBack();
  await see(sheet(page));
  await page.keyboard.press('Escape');
  await seeNo(sheet(page));
  await see(selectedTab(page, 'Dashboard'));
});

test('each step back returns to the entry of her first tap, as browsers pass over one that is laid without her', async () => {
  const page = await app.open(scenario('regular'));
  const session = await page.context().newCDPSession(page);
  const entries = async () => (await session.send('Page.getNavigationHistory')).entries.map(({ id }) => id);
  const opened = await entries();
  await tab(page, 'Calendar').click();
  const tapped = await entries();
  assert.equal(tapped.length, opened.length + 1);
  await page.goBack();
  await see(selectedTab(page, 'Dashboard'));
  assert.deepEqual(await entries(), tapped);
});

test('the back button goes back from a typed address too, and "Exit" leads to the page before the app', async () => {
  const page = await app.open(scenario('regular'), '/favicon.ico');
  await page.goto('/#log');
  await tapInSheet(page, 'Cancel');
  await tab(page, 'Settings').click();
  await page.goto('/#calendar');
  await see(selectedTab(page, 'Calendar'));
  await page.goBack();
  await see(selectedTab(page, 'Dashboard'));
  await page.goBack();
  await tapInSheet(page, 'Exit');
  await page.waitForURL('**/favicon.ico');
});

test('a double tap opens a screen and presses nothing there, while two quick steps back are both taken', async () => {
  const page = await app.open(scenario('regular'));
  const profile = button(page, 'Profile & Cloud Sync');
  // The first visit runs the screen's code, so that the second finds it as quick as her finger.
  await profile.tap();
  await button(page, 'Back').tap();
  // "Log Out" stands there.
  await tapQuickly(page, await middleOf(profile));
  await button(page, 'Back').tap();

  await tab(page, 'Settings').tap();
  await button(page, /^About & legal/).tap();
  await button(page, /^About Miravel/).tap();
  await tapQuickly(page, await middleOf(button(page, 'Back')));
  await see(selectedTab(page, 'Settings'));
});

test('links open their screens, at the start, later and after a reload', async () => {
  const page = await app.open(scenario('regular'), '/#calendar');
  await see(selectedTab(page, 'Calendar'));
  await page.reload();
  await see(selectedTab(page, 'Calendar'));
  await page.goto('/#cycle');
  await see(selectedTab(page, 'Dashboard'));
  await page.goto('/#log/period');
  await see(sheet(page));
});

test("a friend's link is followed once, and not again at each reload", async () => {
  const page = await app.open(scenario('regular'), '/refer/ASHA42XY');
  await see(page.getByText('ASHA42XY').or(page.getByRole('heading', { name: /Refer/ })));
  await page.reload();
  await see(selectedTab(page, 'Dashboard'));
});

test('the home needs no code of other screens, and they open offline once it has been fetched ahead', async () => {
  const page = await app.prepare({ records: scenario('regular').records });
  const homeShown = see(page.getByTestId('water-amount'));
  await page.route(/\/(__common|\w+Screen)-\w+\.js$/, (route) => homeShown.then(() => route.continue()));
  await page.goto('/', { waitUntil: 'commit' });
  await homeShown;

  await codeFetchedAhead(page);
  await page.context().setOffline(true);
  await tab(page, 'Reports').click();
  await see(page.getByText('Avg Cycle'));
});

test('the side menu follows the finger and closes when pushed far enough', async () => {
  const page = await app.open(scenario('regular'));
  await openMenu(page);
  const menu = page.getByTestId('side-menu');
  await menu.hover({ position: { x: 250, y: 600 } });
  await page.mouse.down();
  await page.mouse.move(90, 600, { steps: 8 });
  await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))));
  assert.ok(Number((await menu.boundingBox())?.x) < -100);
  await page.mouse.up();
  await seeNo(menu);
});

test('a locked start draws no record until the PIN is right', async () => {
  const page = await app.open(scenario('locked'));
  await enterPin(page, '1111');
  await see(page.getByText('Incorrect PIN · 4 attempts left before lockout'));
  assert.doesNotMatch(await page.content(), /Asha|role="tab"/);
  await enterPin(page, SAMPLE_PIN.slice(0, 2));
  await page.keyboard.press('Escape');
  await enterPin(page, SAMPLE_PIN.slice(2));
  await see(selectedTab(page, 'Dashboard'));
});

test('the lock covers an open sheet and gives it back with what was typed', async () => {
  const page = await app.open(scenario('locked'), '/#log');
  await enterPin(page, SAMPLE_PIN);
  const notes = page.locator('textarea');
  await notes.fill('half a thought');

  await setTabVisible(page, false);
  await setTabVisible(page, true);
  await see(pinPrompt(page));
  await seeNo(notes);
  await seeNo(page.getByRole('tab'));
  await enterPin(page, SAMPLE_PIN);
  await see(notes);
  assert.equal(await notes.inputValue(), 'half a thought');
});

test('a forgotten PIN is replaced through the recovery question', async () => {
  const page = await app.open(scenario('locked'));
  await button(page, /Forgot PIN/).click();
  await page.getByLabel('Your Answer').fill(` ${SAMPLE_ANSWER.toUpperCase()} `);
  await button(page, 'Verify').click();
  await page.getByLabel('New 4-Digit PIN').fill('1357');
  await page.getByLabel('Confirm New PIN').fill('1357');
  await button(page, 'Save PIN').click();
  await see(selectedTab(page, 'Dashboard'));

  await page.reload();
  await enterPin(page, '1357');
  await see(selectedTab(page, 'Dashboard'));
});

test('on a desk the PIN is typed, and what she types into a sheet above is no part of it', async () => {
  const page = await app.open(scenario('locked'));
  await button(page, /Forgot PIN/).click();
  await page.getByLabel('Your Answer').pressSequentially('24');
  await button(page, 'Cancel').click();
  await seeNo(page.getByLabel('Your Answer'));
  for (const key of ['2', '4', '9', 'Backspace', '6', '8']) await page.keyboard.press(key);
  await see(selectedTab(page, 'Dashboard'));
});

test('on a desk Enter and Space press whatever a finger presses, once', async () => {
  const page = await app.open(scenario('regular'));
  await tab(page, 'Calendar').press('Enter');
  await see(selectedTab(page, 'Calendar'));
  await button(page, 'Next Month').focus();
  // Held down, a key strikes again and again.
  for (let strike = 0; strike < 3; strike++) await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  await see(page.getByText('July 2026'));
  await button(page, 'Log').press('Enter');
  await see(sheet(page));
  // Struck twice, it doesn't close again what it has opened.
  await page.keyboard.press('Enter');
  const periodIs = (checked: boolean) => sheet(page).getByRole('switch', { name: 'Period', checked });
  await periodIs(true).press('Space');
  await see(periodIs(false));
});

test("a sheet's handle answers the keyboard and the mouse, each of them once", async () => {
  const page = await app.open(scenario('locked'));
  await button(page, /Forgot PIN/).click();
  await button(page, 'Expand sheet').press('Enter');
  await button(page, 'Collapse sheet').click();
  await button(page, 'Expand sheet').press('Space');
  await see(button(page, 'Collapse sheet'));
});

test('a store that fails at the start offers another try instead of a first run', async () => {
  const page = await app.prepare(scenario('locked', { language: 'hi' }));
  await page.addInitScript(() => {
    const { get } = IDBObjectStore.prototype;
    IDBObjectStore.prototype.get = function (key) {
      if (!sessionStorage.isMended) throw new DOMException('The disk is busy.');
      return get.call(this, key);
    };
  });
  await page.goto('/');
  await see(button(page, 'Try again'));
  await page.evaluate(() => sessionStorage.setItem('isMended', 'yes'));
  await button(page, 'Try again').click();
  await see(page.getByText('अनलॉक करने के लिए सुरक्षा पिन दर्ज करें'));
});

test('on a desk a reload asks for what is unsaved, Escape stays on the screen, and the keys that scroll work at once', async () => {
  const page = await app.open(scenario('regular'));
  await see(page.getByText('Day 12'));
  await page.waitForFunction(() => document.activeElement !== document.body);
  await page.keyboard.press('PageDown');
  await page.waitForFunction(() => (document.activeElement?.scrollTop ?? 0) > 0);

  await openFromMenu(page, /To-Do List$/);
  await page.waitForFunction(() => document.activeElement?.ariaLabel === 'To-Do List');
  await page.goBack();
  await tab(page, 'Calendar').tap();
  await page.waitForFunction(() => document.title.startsWith('Calendar'));
  await page.keyboard.press('Escape');
  await button(page, 'Log').tap();
  await sheet(page).getByRole('textbox').last().fill('Half a note');
  await reloadAndStay(page);
  await page.keyboard.press('Escape');
  await tapInSheet(page, 'Stay');
  await seeNo(page.getByText('Discard your changes?'));
  await page.keyboard.type(' of hers');
  await see(page.getByText('Half a note of hers'));
});

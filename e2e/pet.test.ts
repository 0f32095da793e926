import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { MINUTE_MS } from '@/base/dates';
import { getXpThresholdForLevel } from '@/pet/progression';
import { phoneWithPet, storedPet } from './support/pet';
import { middleOf, setTabVisible, tapQuickly } from './support/phone';
import { scenario } from './support/scenarios';
import { browserSuite, button, see, seeNo, sheet } from './support/suite';

const app = browserSuite();

async function tap(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) await button(page, name).tap();
}

/** Puts a finger on the target, and lifts it when `meanwhile` has ended. */
async function withFingerOn(
  page: Page,
  target: Locator,
  meanwhile: (moveUp: (by: number) => Promise<unknown>) => Promise<void>,
) {
  await target.tap({ trial: true });
  const { x, y } = await middleOf(target);
  const at = (up: number) => [{ x, y: y - up }];
  const session = await page.context().newCDPSession(page);
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  await meanwhile((by) => session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(by) }));
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

test('she chooses Mimi, pets her, claims the gift and dresses her, and all of it outlasts a restart', async () => {
  const page = await app.open(scenario('regular'));
  await tap(page, 'Pet Companion', 'Select Companion', /^Mimi, Bunny/, 'Choose Mimi');
  await see(page.getByRole('heading', { name: 'Mimi · Lv.1' }));

  await tap(page, "Pat Mimi's head");
  await see(page.getByText('3 / 25'));
  await withFingerOn(page, button(page, 'Play with Mimi'), () => see(page.getByText('8 / 25')));
  await tap(page, 'Claim');
  await see(sheet(page).getByText('Rose Lotus Scarf'));
  await tap(page, 'Wonderful!', 'Play with Mimi');
  await see(sheet(page).getByText('First Gentle Bond'));
  await tap(page, 'Wonderful!', /^Lavender Velvet Bow/);
  await see(button(page, /^Lavender Velvet Bow.*Equipped/));

  await page.goBack();
  await see(button(page, 'Pet Companion'));
  await page.reload();
  await tap(page, 'Pet Companion');
  for (const text of ['Mimi the Bunny', '25 / 60', 'Collected for today']) await see(page.getByText(text));
  await see(button(page, /^Lavender Velvet Bow.*Equipped/));
  const { headTaps, bodyTaps, longPresses } = (await storedPet(page))?.interactionStats ?? {};
  assert.deepEqual({ headTaps, bodyTaps, longPresses }, { headTaps: 1, bodyTaps: 1, longPresses: 1 });
});

test('a run of pats leaves the new level to be read, and the backdrop closes it afterwards', async () => {
  const page = await app.open(phoneWithPet({ xp: getXpThresholdForLevel(2) - 1 }));
  await tap(page, 'Pet Companion');
  const head = await middleOf(button(page, "Pat Ziru's head"));
  await tapQuickly(page, head, Array(7).fill(head));
  await see(sheet(page).getByText('Reached Level 2!'));
  await page.getByTestId('backdrop').tap({ position: head });
  await seeNo(sheet(page));
});

test('with vibration off, not even the first tap after a start is felt', async () => {
  const { records, now } = phoneWithPet();
  const page = await app.open({ records: { ...records, '@miravel_haptics_enabled': 'false' }, now });
  await see(button(page, 'Pet Companion'));
  await page.evaluate('navigator.vibrate = () => (window.hasBuzzed = true)');
  await button(page, 'Pet Companion').click();
  await see(button(page, "Pat Ziru's head"));
  assert.equal(await page.evaluate('window.hasBuzzed'), undefined);
});

test('a tired companion rests first, and then plays', async () => {
  const page = await app.open(phoneWithPet({ energy: 11 }));
  await tap(page, 'Pet Companion', 'Play Together', 'Rest Together Instead');
  await tap(page, 'Finish Resting');
  await seeNo(sheet(page));
  await see(page.getByText('46%'));
  await page.waitForFunction(
    () => Number(document.querySelector('[aria-label^="Pat "]')?.getBoundingClientRect().top) > 0,
  );

  await tap(page, 'Play Together', ...Array<string>(3).fill('Catch floating sparkle'));
  await tap(page, 'Collect Playtime Joy');
  await seeNo(sheet(page));
  await see(page.getByText('34%'));
  assert.equal((await storedPet(page))?.xp, 40);
});

test('a meditation goes on where it stood after ten minutes away', async () => {
  const page = await app.open(phoneWithPet());
  await tap(page, 'Pet Companion', 'Meditation', '5 min');
  const timer = page.getByRole('timer');
  await see(timer.getByText(/^04:/));

  await setTabVisible(page, false);
  const stood = await timer.innerText();
  await page.clock.fastForward(10 * MINUTE_MS);
  assert.equal(await timer.innerText(), stood);
  await setTabVisible(page, true);
  await see(timer.getByText(/^04:/).filter({ hasNotText: stood.slice(0, 5) }));
});

test('a scroll that starts on her is no pat', async () => {
  const page = await app.open(phoneWithPet());
  await tap(page, 'Pet Companion');
  await withFingerOn(page, button(page, 'Play with Ziru'), async (moveUp) => {
    await Promise.all([30, 60, 90].map(moveUp));
  });
  await button(page, 'Claim').click();
  await see(page.getByText('Collected for today'));
  const { bodyTaps } = (await storedPet(page))?.interactionStats ?? {};
  assert.equal(bodyTaps, 0);
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { HOUR_MS } from '@/base/dates';
import type { GameHistoryEntry } from '@/games/types';
import { EXTERNAL_USER_KEYS } from '@/storage/keys';
import { middleOf, readRecord, setTabVisible, swipe, tapQuickly } from './support/phone';
import { SAMPLE_PIN, scenario } from './support/scenarios';
import { browserSuite, button, enterPin, exactText, see, seeNo, tab } from './support/suite';

const app = browserSuite();

const sessions = async (page: Page) =>
  (await readRecord<GameHistoryEntry[]>(page, EXTERNAL_USER_KEYS.GAME_HISTORY)) ?? [];

/** With every draw at 0, each new tile is a 2 in the first free cell. */
async function openGame(name: string) {
  const page = await app.open(scenario('regular'), '/#game');
  await see(button(page, name));
  await page.evaluate('Math.random = () => 0');
  await button(page, name).tap();
  return page;
}

test('a solved lantern chapter shows in the hub, also after a reload', async () => {
  const page = await openGame('Chakra Bit Grid');
  await button(page, 'Grid cell 1-2').tap();
  await button(page, 'Grid cell 3-2').tap();
  await see(exactText(page, 'Matrix Balanced!'));
  await button(page, 'Back to Games').tap();
  await button(page, 'Back').tap();

  async function seeTheSession() {
    await tab(page, 'Stats').tap();
    await see(exactText(page, 'Best Score: 150'));
    await tab(page, 'Achievements').tap();
    await button(page, 'Unlocked').tap();
    await seeNo(exactText(page, 'Bit Parity Master'));
    await see(exactText(page, 'First Bloom'));
    await tab(page, 'History').tap();
    await see(exactText(page, 'Chapter: 1/8 (2 moves)'));
  }
  await seeTheSession();
  await page.goto('about:blank');
  await page.goto('/#game');
  await seeTheSession();
});

test('2048 takes a swipe and an arrow key, undoes, and is saved once', async () => {
  const page = await openGame('Didez Urazidi 2048');
  const board = (rows: RegExp) => page.getByRole('img', { name: rows });
  const box = await board(/^Board: 2, 2, empty/).boundingBox();
  assert.ok(box);

  await swipe(page, { x: box.x + 100, y: box.y + 100 }, 120);
  await see(board(/^Board: 2, empty, empty, 4;/));
  await page.keyboard.press('ArrowDown');
  await see(board(/; 2, empty, empty, 4$/));
  await button(page, 'Undo (3)').tap();
  await see(board(/^Board: 2, empty, empty, 4;/));

  // What is drawn follows too: the 4 is back in the top right corner.
  await page.waitForFunction(({ x, y, width }) => {
    const label = [...document.querySelectorAll('[role=img] div[dir]')].find((one) => one.textContent === 'Water');
    const place = label?.getBoundingClientRect();
    return place && place.x > x + 0.75 * width && place.y < y + 0.25 * width;
  }, box);

  await button(page, 'Save XP').evaluate((save: HTMLElement) => {
    save.click();
    save.click();
  });
  await see(exactText(page, 'Dawn in the Quiet Garden • 1 move'));
  assert.deepEqual(
    (await sessions(page)).map(({ score }) => score),
    [4],
  );
});

test('an orb pops as each of two thumbs lands', async () => {
  const page = await openGame('Bubble Popper');
  const touchPoints: { x: number; y: number; id: number }[] = [];
  const session = await page.context().newCDPSession(page);
  for (const id of [0, 1]) {
    touchPoints.push({ ...(await middleOf(button(page, 'Pearl orb').nth(id))), id });
    await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    await see(button(page, `Finish (${id + 1})`));
  }
});

test('a double tap on Finish leaves the result open', async () => {
  const page = await openGame('Bubble Popper');
  await button(page, 'Pearl orb').first().tap();
  await tapQuickly(page, await middleOf(button(page, 'Finish (1)')));
  await button(page, 'Play Again').tap();
  await see(button(page, 'Finish'));
});

test('an hour in the background and under the lock is no time breathed', async () => {
  const page = await app.open(scenario('locked'));
  await enterPin(page, SAMPLE_PIN);
  await button(page, /Calm & Breathe/).tap();
  await page.getByTestId('lotus').tap();
  await see(exactText(page, 'HOLD'));

  await setTabVisible(page, false);
  await page.clock.fastForward(HOUR_MS / 2);
  await setTabVisible(page, true);
  await see(page.getByText('Enter your security PIN to unlock'));
  await page.clock.fastForward(HOUR_MS / 2);
  await enterPin(page, SAMPLE_PIN);

  await button(page, 'Resume Session').tap();
  for (const [guide, seconds] of [
    ['Inhale slowly', 4],
    ['Hold and pause', 2],
    ['Exhale smoothly', 6],
  ] as const) {
    await see(exactText(page, guide));
    await page.clock.fastForward(seconds * 1000);
  }
  await button(page, 'Complete Session').tap();
  await see(exactText(page, 'Breathing Session Complete!'));
  const [{ durationSeconds = 0 } = {}] = await sessions(page);
  assert.ok(durationSeconds >= 14 && durationSeconds < 90, `${durationSeconds} s were recorded`);
});

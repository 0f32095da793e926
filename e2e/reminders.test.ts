import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { scenario } from './support/scenarios';
import { browserSuite, button, see, seeNo, tab } from './support/suite';

const app = browserSuite();

const BROADCAST = {
  id: 'new-calendar',
  type: 'update',
  title: 'A new calendar',
  message: 'Have a look.',
  action_url: 'miravel://Calendar',
  action_text: 'Show me',
};

const phone = () => ({ ...scenario('regular'), permissions: ['notifications'] });
const switchedOn = (page: Page, name: string) => page.getByRole('switch', { name, checked: true });

async function openReminders(page: Page) {
  await button(page, 'Notifications').click();
  await tab(page, 'Reminders').click();
}

test("a broadcast leads to the calendar and leaves the bell's count", async () => {
  const page = await app.prepare(phone());
  await page.route('**/broadcasts', (route) => route.fulfill({ json: { status: true, data: [BROADCAST] } }));
  await page.goto('/');
  const bell = button(page, 'Notifications');
  await see(bell.getByText('1'));
  await bell.click();
  await see(page.getByText('1 unread'));
  await button(page, 'Show me').click();
  await see(page.getByTestId('screen-Calendar'));
  await tab(page, 'Dashboard').click();
  await see(bell);
  await seeNo(bell.getByText('1'));
});

test('reminders outlive a reload, until she turns them all off', async () => {
  const page = await app.open(phone());
  await openReminders(page);
  for (const name of ['Period reminder', 'Daily check-in']) await page.getByRole('switch', { name }).click();
  await see(page.getByText('2 scheduled'));

  await page.reload();
  await openReminders(page);
  await see(switchedOn(page, 'Period reminder'));
  await see(switchedOn(page, 'Daily check-in'));
  await button(page, 'Turn off all reminders').click();
  await see(page.getByText('0 scheduled'));
  await seeNo(switchedOn(page, 'Period reminder'));
});

test('no reminder is set where the browser would never show it', async () => {
  const userAgent = 'Mozilla/5.0 (Linux; Android 10; K) AppleWebKit/537.36 Chrome/140.0.0.0 Mobile Safari/537.36';
  const page = await app.open({ ...phone(), userAgent });
  await openReminders(page);
  await see(page.getByText('Notifications disabled'));
});

test("a to-do is added, given a bell, ticked and cleared, and the home's count follows", async () => {
  const page = await app.open(phone());
  await button(page, 'Open To-Do List').click();
  await page.getByRole('textbox').click();
  // The field keeps the keyboard from one entry to the next.
  await page.keyboard.type('Buy pads\nCall Ma\n');
  // The second one moves the first down, away from a finger that is already on it.
  await see(page.getByText('2 pending'));
  await button(page, 'Daily reminder: Buy pads').click();
  await see(page.getByText('Daily 9:00 AM reminder set!'));
  await button(page, 'Back').click();

  await button(page, 'To-Do List (2 pending)').click();
  await see(page.getByRole('button', { name: 'Daily reminder: Buy pads', pressed: true }));
  await page.getByRole('checkbox', { name: 'Buy pads' }).click();
  await button(page, 'Clear Done').click();
  await see(page.getByText('1 pending · 0 completed'));
  await button(page, 'Back').click();
  await see(button(page, 'To-Do List (1 pending)'));
});

import type { Browser, BrowserContextOptions, Locator, Page } from 'playwright-core';
import { MINUTE_MS } from '@/base/dates';

/** Store keys with their values: a text is stored as it is, anything else as JSON. */
export type Records = Record<string, unknown>;

export type PhoneOptions = BrowserContextOptions & {
  records?: Records;
  /** The moment at which the phone's clock stands when the app opens; it runs on from there. */
  now?: Date;
  /** The server politely refuses every request, so that a made-up session lasts and the stored records show. */
  isRefused?: boolean;
};

/** For whatever a test waits for. It ends what hangs, and is no measure of speed: a busy machine takes its time. */
export const PATIENCE_MS = MINUTE_MS;

export const PHONE = { width: 390, height: 844 };
export const NARROW = { width: 320, height: 640 };

/** Runs one transaction on the app's store, beside the app. */
function transact(page: Page, entries: [string, string][], keyToRead: string) {
  return page.evaluate(
    ([entries, keyToRead]) =>
      new Promise<string | undefined>((resolve, reject) => {
        const request = indexedDB.open('miravel', 1);
        request.onupgradeneeded = () => request.result.createObjectStore('values');
        request.onerror = () => reject(request.error);
        request.onsuccess = () => {
          const transaction = request.result.transaction('values', 'readwrite');
          const values = transaction.objectStore('values');
          for (const [key, text] of entries) values.put(text, key);
          const read = values.get(keyToRead);
          transaction.oncomplete = () => resolve(read.result);
          request.result.close();
        };
      }),
    [entries, keyToRead] as const,
  );
}

export async function writeRecords(page: Page, records: Records): Promise<void> {
  const asText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value));
  await transact(
    page,
    Object.entries(records).map(([key, value]) => [key, asText(value)]),
    '',
  );
}

export async function readRecord<T>(page: Page, key: string): Promise<T | undefined> {
  const text = await transact(page, [], key);
  return text === undefined ? undefined : JSON.parse(text);
}

/** A browser profile of its own that holds the records, with the app not yet opened. */
export async function preparePhone(browser: Browser, url: string, phone: PhoneOptions = {}) {
  const { records, now, isRefused, ...options } = phone;
  const context = await browser.newContext({ viewport: PHONE, hasTouch: true, ...options });
  context.setDefaultTimeout(PATIENCE_MS);
  // tsx wraps named functions in this helper, also those that are sent into the page.
  await context.addInitScript('globalThis.__name = (value) => value');
  // Whatever the pace of the machine, the app takes its taps for those of a woman in a hurry: 350 ms apart.
  await context.addInitScript(() => {
    let now = 0;
    function takeTime(tap: Event) {
      now = tap.isTrusted ? now + 350 : tap.timeStamp;
      Object.defineProperty(tap, 'timeStamp', { value: now });
    }
    addEventListener('click', takeTime, { capture: true });
  });
  // A headless shell grants it too, but always reads "denied" here.
  if (options.permissions?.includes('notifications')) {
    await context.addInitScript("Object.defineProperty(Notification, 'permission', { value: 'granted' })");
  }
  if (now) await context.clock.setSystemTime(now);
  if (isRefused) await context.route('**/api/**', (route) => route.fulfill({ json: { success: false } }));
  const page = await context.newPage();
  if (records) {
    const blank = `${url}/blank`;
    await page.route(blank, (route) => route.fulfill({ contentType: 'text/html', body: '' }));
    await page.goto(blank);
    await writeRecords(page, records);
    await page.unroute(blank);
  }
  return page;
}

export async function openPhone(browser: Browser, url: string, options?: PhoneOptions): Promise<Page> {
  const page = await preparePhone(browser, url, options);
  await page.goto(url);
  return page;
}

/** Sends the app to the background or brings it back, as hiding and showing its tab does. */
export function setTabVisible(page: Page, isVisible: boolean): Promise<void> {
  return page.evaluate(
    (state) => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    isVisible ? 'visible' : 'hidden',
  );
}

/** Waits until the app has fetched the code of all its screens, as it does soon after the start. */
export async function codeFetchedAhead(page: Page): Promise<void> {
  const isFetched = () => {
    const files = document.querySelector<HTMLMetaElement>('meta[name="code-rest"]')?.content.split(' ');
    return files?.every((file) => performance.getEntriesByName(location.origin + file).length > 0);
  };
  await page.waitForFunction(isFetched, undefined, { polling: 250 });
}

export async function slowDown(page: Page, rate = 4): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate });
}

/** Where a finger would land on the target, once that is in sight and at rest. */
export async function middleOf(target: Locator) {
  await target.scrollIntoViewIfNeeded();
  const box = await target.boundingBox();
  if (!box) throw new Error(`${target} is not drawn.`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

type Place = { x: number; y: number };

/** No finger hits the same spot twice. */
const besideIt = ({ x, y }: Place): Place => ({ x: x - 12, y });

/**
 * Taps one place twice, or goes on to others, as quickly as a finger does. All but the first are played inside the page,
 * with the time that they would have on an idle machine.
 */
export async function tapQuickly(page: Page, place: Place, next = [besideIt(place)]): Promise<void> {
  const run = await page.evaluateHandle(
    ({ next, pauseMs }) => {
      const first = new Promise<Event>((tapped) => addEventListener('click', tapped, { capture: true, once: true }));
      async function tapOn() {
        let { timeStamp } = await first;
        for (const { x, y } of next) {
          await new Promise((rested) => setTimeout(rested, pauseMs));
          const event = new MouseEvent('click', { bubbles: true, clientX: x, clientY: y, detail: 1 });
          timeStamp += pauseMs;
          Object.defineProperty(event, 'timeStamp', { value: timeStamp });
          document.elementFromPoint(x, y)?.dispatchEvent(event);
        }
      }
      return { ended: tapOn() };
    },
    { next, pauseMs: 250 },
  );
  await page.touchscreen.tap(place.x, place.y);
  await run.evaluate(({ ended }) => ended);
}

/** Moves a finger from a point, one step for each frame, and lifts it. */
export async function swipe(page: Page, from: { x: number; y: number }, dx: number, dy = 0): Promise<void> {
  const at = (share: number) => [{ x: from.x + dx * share, y: from.y + dy * share }];
  const session = await page.context().newCDPSession(page);
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  for (let step = 1; step <= 10; step++) {
    await session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step / 10) });
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

/** A browser ignores the phone's font scale, so this does what the largest one that the app allows would do. */
export function enlargeText(page: Page) {
  return page.evaluate(() => {
    const selector = ':is(div[dir], h1, h2, h3, h4, h5, h6, span, input, textarea):not([data-enlarged])';
    const sizes = [...document.querySelectorAll<HTMLElement>(selector)].map((text) => {
      const { fontSize, lineHeight } = getComputedStyle(text);
      return { text, fontSize, lineHeight };
    });
    for (const { text, fontSize, lineHeight } of sizes) {
      text.dataset.enlarged = '';
      text.style.fontSize = `calc(${fontSize} * 1.25)`;
      if (lineHeight !== 'normal') text.style.lineHeight = `calc(${lineHeight} * 1.25)`;
    }
  });
}

import type { Page, Request } from 'playwright-core';

/** Git ignores it. */
const PICTURES = '.screens/failed';
const LINES_SHOWN = 40;

/** Listens to what a page asks the server for. Gives the function that describes the page if its test fails. */
export function watchPage(page: Page) {
  const traffic: { at: number; line: string }[] = [];

  /** Without query and body, which may hold a password or a code. */
  function note(request: Request, event: string | number = 'sent') {
    const { pathname } = new URL(request.url());
    if (pathname.startsWith('/api/'))
      traffic.push({ at: Date.now(), line: `${request.method()} ${pathname}: ${event}` });
  }
  page.on('request', (request) => note(request));
  page.on('response', (response) => note(response.request(), response.status()));
  page.on('requestfailed', (request) => note(request, request.failure()?.errorText));

  /** Keeps a picture under that name. */
  return async (name: string): Promise<string> => {
    const now = Date.now();
    const picture = `${PICTURES}/${name.replace(/[^\p{L}\p{M}\p{N}]+/gu, '-')}.png`;
    await page.screenshot({ path: picture });
    const text = (await page.locator('body').innerText()).replace(/\s*\n\s*/g, ' | ');
    const lines = traffic
      .slice(-LINES_SHOWN)
      .map(({ at, line }) => `${((now - at) / 1000).toFixed(1)} s earlier: ${line}`);
    return [`${picture} shows: ${text}`, ...lines].join('\n  ');
  };
}

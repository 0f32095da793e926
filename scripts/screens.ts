import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { startLiveServer } from '@test/liveServer';
import type { Browser, Page } from 'playwright-core';
import { SCREEN_ROUTES } from '@/base/routeNames';
import type { UserProfile } from '@/storage/types';
import { MiravelThemes } from '@/theme/themes';
import { launchBrowser } from '../e2e/support/browser';
import { enlargeText, NARROW, openPhone, PHONE } from '../e2e/support/phone';
import { SAMPLE_DAY, SCENARIOS, type ScenarioName, scenario } from '../e2e/support/scenarios';
import { bundle } from './lib/bundle';
import { main } from './lib/run';

const HELP = `npm run screens -- [routes…] [options]      (default route: Dashboard)

Photographs each route in every combination of the lists below, and lays the pictures out on sheet.png.
  --lang en,hi            languages
  --theme pink,dark       of pink, light, dark, purple, lavender, christmas
  --size phone,narrow     390 × 844; 320 × 640 with large text
  --data regular          of ${Object.keys(SCENARIOS).join(', ')}
  --day ${SAMPLE_DAY}        the phone's date
  --tap "Text|पाठ"        taps this text or label (a regular expression) first; may be repeated
  --height 2400           a taller window, to see a long page whole
  --out name              the folder below .screens/ (default: latest)
  --reuse                 keeps that folder's build instead of bundling anew`;

const { values: options, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    lang: { type: 'string', default: 'en,hi' },
    theme: { type: 'string', default: 'pink,dark' },
    size: { type: 'string', default: 'phone,narrow' },
    data: { type: 'string', default: 'regular' },
    day: { type: 'string', default: SAMPLE_DAY },
    tap: { type: 'string', multiple: true, default: [] },
    height: { type: 'string' },
    out: { type: 'string', default: 'latest' },
    reuse: { type: 'boolean' },
    help: { type: 'boolean' },
  },
});

const SETTLING_FRAMES = 50;
const SHEET_COLUMNS = 4;

type Shot = { route: string; data: string; size: string; theme: string; language: string };

/** What the app doesn't know it shows as the home, or as its default: a picture that looks right and isn't. */
const KNOWN: Record<keyof Shot, readonly string[]> = {
  route: [...SCREEN_ROUTES, 'Log', 'BreathingGarden', 'Gallery'],
  data: Object.keys(SCENARIOS),
  size: ['phone', 'narrow'],
  theme: Object.keys(MiravelThemes),
  language: ['en', 'hi'],
};

/** Every combination of what was asked for. */
function listShots(): Shot[] {
  const asked: Record<keyof Shot, string> = {
    route: positionals.join(',') || 'Dashboard',
    data: options.data,
    size: options.size,
    theme: options.theme,
    language: options.lang,
  };
  let shots: Partial<Shot>[] = [{}];
  for (const kind of Object.keys(KNOWN) as (keyof Shot)[]) {
    const values = asked[kind].split(',');
    const unknown = values.find((value) => !KNOWN[kind].includes(value));
    if (unknown !== undefined)
      throw new Error(`There is no ${kind} "${unknown}". Choose from: ${KNOWN[kind].join(', ')}.`);
    shots = shots.flatMap((shot) => values.map((value) => ({ ...shot, [kind]: value })));
  }
  return shots as Shot[];
}

/** Counts frames, not time: on a busy machine a second may pass before an animation has begun. */
function settle(page: Page) {
  return page.evaluate(async (frames) => {
    for (let frame = 0; frame < frames; frame++) await new Promise(requestAnimationFrame);
  }, SETTLING_FRAMES);
}

async function photograph(browser: Browser, url: string, shot: Shot, file: string) {
  const { route, data, size, theme, language } = shot;
  const { width, height } = size === 'narrow' ? NARROW : PHONE;
  const page = await openPhone(browser, url, {
    ...scenario(data as ScenarioName, { theme, language } as Partial<UserProfile>, options.day),
    viewport: { width, height: Number(options.height ?? height) },
    deviceScaleFactor: 2,
  });
  try {
    await page.waitForFunction(() => window.workbench);
    await page.evaluate((name) => window.workbench?.navigate(name), route);
    await page.waitForLoadState('networkidle');
    for (const tap of options.tap.map((text) => new RegExp(text))) {
      await settle(page);
      await page.getByLabel(tap).or(page.getByText(tap)).filter({ visible: true }).last().click();
    }
    await settle(page);
    if (size === 'narrow') await enlargeText(page);
  } catch (error) {
    console.error(`${file}: ${error}`);
    process.exitCode = 1;
  }
  await page.screenshot({ path: file });
  for (const error of await page.pageErrors()) console.error(`${file}: ${error.message}`);
  await page.context().close();
}

async function layOutSheet(browser: Browser, files: string[], sheet: string) {
  const figures = files.map(
    (file) => `<figure style="margin:0"><figcaption>${path.basename(file, '.png')}</figcaption>
      <img style="zoom:.5" src="data:image/png;base64,${readFileSync(file).toString('base64')}"></figure>`,
  );
  const page = await browser.newPage();
  await page.setContent(`<main style="display:inline-grid;grid-template-columns:repeat(${Math.min(files.length, SHEET_COLUMNS)},max-content);
    gap:16px;padding:16px;background:#8a8690;color:#fff;font:13px/2 sans-serif">${figures.join('')}</main>`);
  await page.locator('main').screenshot({ path: sheet });
}

main(async () => {
  if (options.help) return console.log(HELP);
  const shots = listShots();
  const folder = path.join('.screens', options.out);
  const webDir = path.join('.screens', 'builds', options.out);
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  if (!options.reuse || !existsSync(webDir)) await bundle({ outDir: webDir, workbench: true });

  const [server, browser] = await Promise.all([startLiveServer({ webDir }), launchBrowser()]);
  try {
    const fileOf = (shot: Shot) => path.join(folder, `${Object.values(shot).join('-')}.png`);
    for (let first = 0; first < shots.length; first += SHEET_COLUMNS) {
      const row = shots.slice(first, first + SHEET_COLUMNS);
      await Promise.all(row.map((shot) => photograph(browser, server.url, shot, fileOf(shot))));
    }
    const sheet = path.join(folder, 'sheet.png');
    await layOutSheet(browser, shots.map(fileOf), sheet);
    console.log(`${shots.length} pictures; all of them on ${sheet}`);
  } finally {
    await Promise.all([server.stop(), browser.close()]);
  }
});

import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import path from 'node:path';
import { type Browser, chromium } from 'playwright-core';

const COMMANDS = [
  // For each page, the others also draw a window that nobody sees: a third of the tests' work.
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'microsoft-edge',
];
const USUAL_PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
];

function findBrowser(): string | undefined {
  const folders: string[] = (process.env.PATH ?? '').split(path.delimiter);
  const onPath = COMMANDS.flatMap((command) => folders.map((folder) => path.join(folder, command)));
  return [process.env.BROWSER_PATH, ...onPath, ...USUAL_PLACES, chromium.executablePath()].find(
    (file) => file && existsSync(file),
  );
}

/** The path of a Chromium, Chrome or Edge; installs one where the machine has none. */
export async function ensureBrowser(): Promise<string> {
  const canUseApt = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  const installers = [
    ...(canUseApt ? ['apt-get update -qq && apt-get install -y -qq chromium-headless-shell fonts-noto-core'] : []),
    'npx playwright-core install chromium',
  ];
  for (const installer of installers) {
    if (!findBrowser()) spawnSync(installer, { shell: true, stdio: 'inherit' });
  }
  const found = findBrowser();
  if (!found) throw new Error('No browser found: install Chromium, Chrome or Edge, or name one in BROWSER_PATH.');
  return found;
}

export async function launchBrowser(): Promise<Browser> {
  return chromium.launch({
    executablePath: await ensureBrowser(),
    args: ['--disable-quic', '--font-render-hinting=none'],
  });
}

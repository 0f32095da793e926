// Ten years of records through the vault, in a browser slowed four times. No freeze should pass 100 ms.
import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { type LiveServer, startLiveServer } from '@test/liveServer';
import type { Page } from 'playwright-core';
import { launchBrowser } from '../../e2e/support/browser';
import { openPhone, slowDown } from '../../e2e/support/phone';
import { scenario } from '../../e2e/support/scenarios';
import { main, run } from '../lib/run';

const EMAIL = 'asha@example.org';
const ROUNDS = 5;

/**
 * Bundles vaultPage.ts without development code and puts it behind an HTML page that loads nothing
 * else, so no screen takes time from the measured work.
 */
async function buildPage(webDir: string) {
  // The quotes keep a temporary folder with a space in its path in one piece.
  const files = `--entry-file scripts/bench/vaultPage.ts --bundle-output "${path.join(webDir, 'page.js')}"`;
  const { exitCode, output } = await run(`npx expo export:embed --platform web --dev false ${files}`, {
    env: { EXPO_OFFLINE: '1' },
  });
  if (exitCode !== 0) throw new Error(output);
  writeFileSync(path.join(webDir, 'index.html'), '<meta charset="utf-8"><script src="/page.js"></script>');
}

/**
 * Registers through the page's own services, so the session ends up where the measured calls look
 * for it. The code comes from the server's last letter to the address.
 */
async function signUp(page: Page, server: LiveServer) {
  // The callback runs in the page and can't see this module's constants, so the address goes in as
  // an argument.
  await page.evaluate((email) => window.vaultBench.apiService.register('Asha', email, 'a long walk home'), EMAIL);
  const letter = { email: EMAIL, code: (await server.lastCode(EMAIL)) ?? '' };
  await page.evaluate(({ email, code }) => window.vaultBench.apiService.verifyOtp(email, code), letter);
}

async function report(page: Page) {
  const rows: Record<string, { ms: number[]; freezeMs: number[] }> = {};
  for (let round = 0; round < ROUNDS; round++) {
    const { characters, times } = await page.evaluate(() => window.vaultBench.measureRound());
    if (round === 0) console.log(`${Math.round(characters / 1000)} kB of records, ${ROUNDS} rounds`);
    for (const [step, { ms, freezeMs }] of Object.entries(times)) {
      // A step gets its row when it first appears, so the printed order is that of the measuring.
      rows[step] ??= { ms: [], freezeMs: [] };
      rows[step].ms.push(Math.round(ms));
      rows[step].freezeMs.push(Math.round(freezeMs));
    }
  }
  for (const [step, { ms, freezeMs }] of Object.entries(rows)) {
    // The longest name, 'merge three ways', has 16 characters, so 17 keeps the columns in line.
    // All rounds are printed, not a median, so a single long freeze stays visible.
    console.log(`${step.padEnd(17)} ${ms.join(', ')} ms; longest freeze ${freezeMs.join(', ')} ms`);
  }
}

main(async () => {
  // Blocks until the other benchmark is done, so the two don't share the processor.
  spawnSync(process.execPath, ['--jitless', '--import', 'tsx', 'scripts/bench/vaultWithoutJit.ts'], {
    stdio: 'inherit',
  });

  const webDir = mkdtempSync(path.join(tmpdir(), 'miravel-vault-'));
  await buildPage(webDir);
  const [server, browser] = await Promise.all([startLiveServer({ webDir }), launchBrowser()]);
  try {
    const page = await openPhone(browser, server.url, { records: scenario('tenYears').records });
    // Comes before the slowing: signing up isn't measured, but the vault calls need the account.
    await signUp(page, server);
    await slowDown(page);
    await report(page);
  } finally {
    await Promise.all([server.stop(), browser.close()]);
    // Waits until the server has stopped, since it serves its files from this folder.
    rmSync(webDir, { recursive: true });
  }
});

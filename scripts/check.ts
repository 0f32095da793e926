import { readdirSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { stripVTControlCharacters } from 'node:util';
import { ensureBrowser } from '../e2e/support/browser';
import { bundle } from './lib/bundle';
import { main, type Outcome, run } from './lib/run';

/** The exit code by which a check says that this machine lacks what it needs. */
const UNAVAILABLE = 77;

/** Those that this process may use. On few of them less runs at once: more would only wait, and fill the memory. */
const CORES = availableParallelism();

/** How many test files run at once, given how many do so on eight cores. */
const atOnce = (onEightCores: number) => Math.max(Math.min(CORES, 2), Math.round((onEightCores * CORES) / 8));

function nodeTests(folder: string, onEightCores = 3) {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith('.test.ts'));
  // A test ends before an optimised embedded database would pay for itself.
  const flags = `--liftoff-only --require tsx/cjs --test --test-reporter=spec --test-concurrency=${atOnce(onEightCores)}`;
  return `node ${flags} ${files.map((file) => `${folder}/${file}`).join(' ')}`;
}

const built = (work: Promise<string>) => work.then((folder) => ({ exitCode: 0, output: folder }));

/** The browser tests take longest and are hurt by waiting, so everything else leaves them the processor. */
const runBehind = (command: string, env?: Record<string, string>) => run(command, { env, isPatient: true });

const CHECKS = {
  lint: () => runBehind('npx biome check --error-on-warnings . && node scripts/rooms.mjs'),
  types: () => runBehind('npx tsc --noEmit && npx tsc --noEmit -p backend'),
  unit: () => runBehind(`npx jest --ci --maxWorkers=${atOnce(4)}`),
  server: () => runBehind(nodeTests('backend'), { NODE_ENV: 'test' }),
  postgres: () => runBehind(`node scripts/withPostgres.mjs ${nodeTests('backend')}`, { NODE_ENV: 'test' }),
  web: () => built(bundle()),
  workbench: () => built(bundle({ outDir: 'dist/workbench', workbench: true })),
  android: () => bundle({ platform: 'android' }).then(() => runBehind(nodeTests('test/phone'))),
  browser: () => ensureBrowser().then(() => run(nodeTests('e2e', 6))),
} satisfies Record<string, () => Promise<Outcome>>;

type CheckName = keyof typeof CHECKS;

/** Tests as their runner counted them; a check without tests, or one that died before any failed, counts as one. */
function countTests({ exitCode, output }: Outcome) {
  const text = stripVTControlCharacters(output);
  const count = (...patterns: RegExp[]) =>
    Number(patterns.map((pattern) => pattern.exec(text)?.[1]).find(Boolean) ?? 0);
  const passed = count(/^Tests:.*?(\d+) passed/m, /^ℹ pass (\d+)/m);
  const failed = count(/^Tests:.*?(\d+) failed/m, /^ℹ fail (\d+)/m);
  return exitCode === 0 ? { passed: passed || 1, failed } : { passed, failed: failed || 1 };
}

main(async () => {
  const asked = process.argv.length > 2 ? process.argv.slice(2) : Object.keys(CHECKS);
  const unknown = asked.find((name) => !Object.hasOwn(CHECKS, name));
  if (unknown) throw new Error(`There is no check "${unknown}". Choose from: ${Object.keys(CHECKS).join(', ')}.`);
  const wanted = new Set(asked.includes('browser') ? [...asked, 'web', 'workbench'] : asked);
  const total = { passed: 0, failed: 0 };

  async function runCheck(name: CheckName) {
    if (!wanted.has(name)) return;
    const start = Date.now();
    const outcome = await CHECKS[name]().catch((error: Error) => ({ exitCode: 1, output: error.message }));
    if (outcome.exitCode === UNAVAILABLE && !process.env.CI) return console.log(`- ${name}: ${outcome.output.trim()}`);
    const { passed, failed } = countTests(outcome);
    total.passed += passed;
    total.failed += failed;
    if (failed) console.log(outcome.output);
    console.log(
      `${failed ? '✗' : '✓'} ${name} (${passed} of ${passed + failed}, ${Math.round((Date.now() - start) / 1000)} s)`,
    );
  }

  async function inTurn(...names: CheckName[]) {
    for (const name of names) await runCheck(name);
  }
  // The bundles take turns, because NativeWind keeps a single cache for them.
  let bundled = Promise.resolve();
  const lanes = [
    () => {
      bundled = inTurn('web', 'workbench');
      return bundled.then(() => runCheck('browser'));
    },
    () => runCheck('unit'),
    () => inTurn('lint', 'types', 'server', 'postgres'),
    () => bundled.then(() => runCheck('android')),
  ];
  async function workThroughLanes() {
    for (let lane = lanes.shift(); lane; lane = lanes.shift()) await lane();
  }
  await Promise.all(Array.from({ length: Math.max(1, CORES / 2) }, workThroughLanes));

  console.log(`${total.passed} passed, ${total.failed} failed`);
  process.exitCode = total.failed ? 1 : 0;
});

// Runs every `<subject>.bench.ts` of scripts/bench, or those named: `npm run bench -- prediction`.
import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';

const FOLDER = 'scripts/bench';
const wanted = process.argv.slice(2);
const files = readdirSync(FOLDER).filter((name) => name.endsWith('.bench.ts'));

/**
 * A name counts if some file starts with it, so "p" would choose several. One unknown name ends
 * the run before any benchmark starts.
 */
const unknown = wanted.find((name) => !files.some((file) => file.startsWith(name)));
if (unknown !== undefined) {
  const subjects = files.map((file) => file.replace('.bench.ts', ''));
  console.error(`There is no benchmark "${unknown}". Choose from: ${subjects.join(', ')}.`);
  process.exit(1);
}

for (const file of files) {
  if (wanted.length > 0 && !wanted.some((name) => file.startsWith(name))) continue;
  console.log(`\n${file}`);
  // Each benchmark has a process of its own and blocks the next, so they don't compete for the
  // processor. A killed one has the status null, which counts as failed too.
  const { status } = spawnSync(process.execPath, ['--import', 'tsx', `${FOLDER}/${file}`], { stdio: 'inherit' });
  if (status !== 0) process.exitCode = 1;
}

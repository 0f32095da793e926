// Refuses an import that goes against the order of the rooms in ARCHITECTURE.md.
import { readdirSync, readFileSync } from 'node:fs';

/** A room may import from its own row and the rows before it. */
const ROWS = [
  ['base'],
  ['platform'],
  ['storage'],
  ['prediction'],
  ['theme', 'i18n'],
  ['ui'],
  ['api'],
  ['ads', 'cycle'],
  ['pet'],
  ['games'],
  ['partner'],
  ['reminders'],
  ['rewards'],
  ['account'],
  ['security'],
  ['profile'],
  ['logging'],
  ['reports'],
  ['calendar'],
  ['dashboard'],
  ['settings'],
  ['shell'],
];

const rowOf = (room) => ROWS.findIndex((row) => row.includes(room));

function faultsOf(file) {
  const [room, ...inside] = file.split(/[\\/]/);
  if (rowOf(room) < 0) return [`src/${file} lies in no known room`];
  // One room reaches another by "@/" only.
  const wayOut = '../'.repeat(inside.length);
  return [...readFileSync(`src/${file}`, 'utf8').matchAll(/'(@\/|[./]+)(\w+)\/([^']+)'/g)]
    .filter(([, way, other, module]) => {
      if (way !== '@/') return way === wayOut;
      return rowOf(other) > rowOf(room) || (room !== 'shell' && /\wScreen$/.test(module));
    })
    .map(([imported]) => `src/${file} must not import ${imported}`);
}

const faults = readdirSync('src', { recursive: true })
  .filter((file) => /\.tsx?$/.test(file) && !/\.(test|d)\./.test(file))
  .flatMap(faultsOf);

for (const fault of faults) console.error(`${fault}: see ARCHITECTURE.md.`);
process.exitCode = faults.length > 0 ? 1 : 0;

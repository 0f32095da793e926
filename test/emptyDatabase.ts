import { execFileSync } from 'node:child_process';
import { cpSync, existsSync, mkdirSync, mkdtempSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

const MODULES = path.resolve(__dirname, '../node_modules');
const { version } = JSON.parse(readFileSync(path.join(MODULES, '@electric-sql/pglite/package.json'), 'utf8'));
const CACHE = path.join(MODULES, '.cache/miravel');
const ORIGINAL = path.join(CACHE, `empty-database-${version}`);

/** In a process of its own, since Jest can't load the database. */
const CREATE = `import { PGlite } from '@electric-sql/pglite';
const database = await PGlite.create({ dataDir: process.argv[1] });
await database.close();`;

function makeOriginal() {
  mkdirSync(CACHE, { recursive: true });
  const folder = mkdtempSync(`${ORIGINAL}-`);
  execFileSync(process.execPath, ['--input-type=module', '-e', CREATE, path.join(folder, 'postgres')]);
  try {
    renameSync(folder, ORIGINAL);
  } catch {
    // Another test was first.
    rmSync(folder, { recursive: true });
  }
}

/** A new folder with an empty database, for `DATA_DIR`. To copy one takes a moment, and to make one seconds. */
export function copyEmptyDatabase(): string {
  if (!existsSync(ORIGINAL)) makeOriginal();
  const folder = mkdtempSync(path.join(tmpdir(), 'miravel-data-'));
  cpSync(ORIGINAL, folder, { recursive: true });
  return folder;
}

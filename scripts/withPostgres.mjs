// Runs a command with TEST_DATABASE_URL naming a throwaway PostgreSQL, and ends with the command's exit code.
import { execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { chownSync, existsSync, mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

/** What test runners take for "skipped". */
const EXIT_SKIPPED = 77;
const DEBIAN_HOME = '/usr/lib/postgresql';

function findPostgres() {
  const versions = existsSync(DEBIAN_HOME) ? readdirSync(DEBIAN_HOME).sort((a, b) => b - a) : [];
  const folders = versions.map((version) => path.join(DEBIAN_HOME, version, 'bin'));
  folders.push(...(process.env.PATH ?? '').split(path.delimiter));
  return folders.find((folder) =>
    ['initdb', 'pg_ctl', 'postgres'].every((tool) => existsSync(path.join(folder, tool))),
  );
}

/** PostgreSQL refuses to run as root. */
function clusterOwner() {
  if (process.getuid?.() !== 0) return undefined;
  const id = (flag) => Number(execFileSync('id', [flag, 'postgres'], { encoding: 'utf8' }));
  return { uid: id('-u'), gid: id('-g') };
}

async function run([command, ...args], url) {
  const child = spawn(command, args, { stdio: 'inherit', env: { ...process.env, TEST_DATABASE_URL: url } });
  // Only the command is interrupted: we stay to clean up.
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal));
  const [code] = await once(child, 'exit');
  return code ?? 1;
}

async function withCluster(bin, command) {
  const owner = clusterOwner();
  const home = mkdtempSync(path.join(tmpdir(), 'miravel-pg-'));
  const tool = (name, ...args) =>
    execFileSync(path.join(bin, name), ['-D', 'data', ...args], { ...owner, cwd: home, stdio: 'pipe' });
  try {
    if (owner) chownSync(home, owner.uid, owner.gid);
    tool('initdb', '--username=postgres', '--auth=trust', '--encoding=UTF8', '--locale=C', '--no-sync');
    // No port, only a socket in our private folder: nobody else gets in, and runs don't collide.
    tool('pg_ctl', 'start', '--log=log', '-o', `-c listen_addresses= -c fsync=off -p 5432 -k "${home}"`);
    return await run(command, `postgres://postgres@localhost:5432/postgres?host=${encodeURIComponent(home)}`);
  } finally {
    if (existsSync(path.join(home, 'data/postmaster.pid'))) tool('pg_ctl', 'stop', '--mode=immediate');
    rmSync(home, { recursive: true, force: true });
  }
}

const command = process.argv.slice(2);
const bin = findPostgres();
if (command.length === 0) {
  console.error('Usage: node scripts/withPostgres.mjs <command> [argument…]');
  process.exitCode = 2;
} else if (!bin) {
  console.error('PostgreSQL is not installed (on Debian: apt-get install postgresql), so nothing was run on it.');
  process.exitCode = EXIT_SKIPPED;
} else {
  process.exitCode = await withCluster(bin, command);
}

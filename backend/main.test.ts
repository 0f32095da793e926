import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { type TestContext, test } from 'node:test';
import { startLiveServer } from '../test/liveServer';
import { openDatabase } from './database/open';
import { scratchFolder } from './testing';

// These start servers on the embedded database, so the run on a real PostgreSQL would only repeat them.
const skip = Boolean(process.env.TEST_DATABASE_URL);

async function assertStopsWith(env: Record<string, string>, line: RegExp) {
  const outcome = await startLiveServer({ env }).then(
    (server) => server.stop().then(() => 'It started.'),
    (error: Error) => error.message,
  );
  assert.match(outcome, line);
  assert.doesNotMatch(outcome, /\n|hunter2/);
}

test('a broken setting stops the server with one line', { skip }, async () => {
  await Promise.all([
    assertStopsWith({ SMTP_URL: 'me:hunter2@mail' }, /^The setting SMTP_URL must be/),
    assertStopsWith({ SMTP_URL: 'smtps://me:12#hunter2@mail' }, /^The setting SMTP_URL .* percent-encoded/),
    assertStopsWith(
      { DATABASE_URL: 'postgres://me:12/hunter2@127.0.0.1/db' },
      /^The setting DATABASE_URL .* percent-encoded/,
    ),
    assertStopsWith({ PORT: 'eighty' }, /^The setting PORT must be a whole number/),
    assertStopsWith({ DATABASE_URL: 'postgres://me:hunter2@127.0.0.1:1/db' }, /DATABASE_URL could not be opened/),
  ]);
});

test('a database that another version has changed stops the server with one line, and stays as it was', {
  skip,
}, async (t) => {
  const dataDir = scratchFolder(t);
  const open = () => openDatabase({ databaseUrl: undefined, dataDir });
  const before = await open();
  await before.script("CREATE TABLE migrations AS SELECT 'mail' AS subject, 'sort by colour' AS name");
  await before.close();

  await assertStopsWith({ DATA_DIR: dataDir }, /^The database in DATA_DIR .* another version .*"mail: sort by colour"/);
  const after = await open();
  const tables = await after.rows`SELECT tablename FROM pg_tables WHERE schemaname = 'public'`;
  assert.deepEqual(tables, [{ tablename: 'migrations' }]);
  await after.close();
});

/** In a group of its own, so that what stays behind can be ended. */
function runInShell(t: TestContext, command: string[], env: Record<string, string> = {}) {
  const shell = spawn('sh', ['-c', ...command], { env: { ...process.env, ...env }, detached: true });
  t.after(() => spawn('sh', ['-c', `kill -KILL -${shell.pid}`], { stdio: 'ignore' }));
  return shell;
}

test('"npm run server" warns of a production without mail, and stops when told to', { skip }, async (t) => {
  const settings = { NODE_ENV: 'production', PORT: '0', DATA_DIR: ':memory:', DATABASE_URL: '', SMTP_URL: '' };
  const npm = runInShell(t, ['exec npm run server 2>&1'], settings);
  let output = '';
  for await (const chunk of npm.stdout.iterator({ destroyOnReturn: false })) {
    output += chunk;
    if (/localhost:\d+\n/.test(output)) break;
  }
  assert.match(output, /Warning: SMTP_URL is not set/);
  const health = `${/http:\S+/.exec(output)}/api/v1/health`;
  assert.equal((await fetch(health)).status, 200);

  npm.kill('SIGTERM');
  await once(npm, 'exit');
  await assert.rejects(fetch(health));
});

test('what "npm start" runs ends with the shell that npm kills', { skip }, async (t) => {
  const program = `console.log(1), setInterval(() => {}, 1000)`;
  const script = `require('./scripts/lib/run').runTogether([{ args: ['-e', ${JSON.stringify(program)}] }])`;
  const shell = runInShell(t, ['"$0" --import tsx -e "$1"; true', process.execPath, script]);
  await once(shell.stdout, 'data');
  shell.kill('SIGTERM');
  // Which it does once nobody is left who could write.
  await once(shell.stdout, 'close', { signal: AbortSignal.timeout(60_000) });
});

test('a server keeps its port and folder to itself, and its data through a crash', { skip }, async (t) => {
  const dataDir = scratchFolder(t);
  const server = await startLiveServer({ dataDir, env: { TRUSTED_PROXIES: '127.0.0.1' } });
  try {
    const { port } = new URL(server.url);
    await Promise.all([
      assertStopsWith({ PORT: port }, new RegExp(`^Port ${port} is in use. Choose another with PORT`)),
      assertStopsWith({ DATA_DIR: dataDir }, /another server \(process \d+\) is using it/),
    ]);

    const email = 'asha@example.com';
    const post = (path: string, body: object, caller = '10.0.0.1') =>
      fetch(server.apiUrl + path, {
        method: 'POST',
        headers: { 'content-type': 'application/json', 'x-forwarded-for': caller },
        body: JSON.stringify({ email, ...body }),
      });
    await post('/auth/register', { name: 'Asha', password: 'password', password_confirmation: 'password' });
    // A stranger's guesses leave her own tries alone, also with the server that comes next.
    for (let guess = 0; guess < 5; guess++) await post('/auth/verify-otp', { otp: `guess ${guess}` }, '10.0.0.2');
    await server.stop('SIGKILL');
    await server.restart();
    assert.equal((await post('/auth/verify-otp', { otp: await server.lastCode(email) })).status, 200);
  } finally {
    await server.stop();
  }
});

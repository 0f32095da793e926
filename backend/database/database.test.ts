/*
 * Runs the database layer on real engines: the form of values, nested transactions, migrations,
 * and recovery after a failure. `TEST_DATABASE_URL` decides what runs: the test of a silent line
 * needs it, and the tests of the embedded database are skipped when it is set. The others take
 * their database from `freshServer`.
 */
import assert from 'node:assert/strict';
import { randomBytes } from 'node:crypto';
import { readdirSync, renameSync, statSync } from 'node:fs';
import path from 'node:path';
import { test } from 'node:test';
import { sum } from '@/base/numbers';
import { openDatabaseGate } from '../../test/databaseGate';
import { IN_MEMORY } from '../core/settings';
import { SUBJECTS } from '../subjects';
import { freshServer, scratchFolder } from '../testing';
import { migrate } from './migrate';
import { openDatabase } from './open';

test('both engines give values back in the same form', async () => {
  const { db } = await freshServer();
  // The quote and the dashes would break out of a SQL string if values were pasted into the
  // statement. The 123 milliseconds must survive the round trip too.
  const sent = { day: '2024-02-29', moment: new Date(1_700_000_000_123), list: [{ a: "'; --" }], absent: null };
  const row = await db.one`
    SELECT count(*), ${sent.day}::date AS day, ${sent.moment}::timestamptz AS moment,
           ${JSON.stringify(sent.list)}::jsonb AS list, ${undefined}::text AS absent`;
  // The count must be the number 1 and not text, the day must stay text, and the `undefined` that
  // was sent comes back as `null`.
  assert.deepEqual(row, { count: 1, ...sent });
});

test('a failed transaction takes back its inner one, but not what ran beside it', async () => {
  const { db } = await freshServer();
  await db.script('CREATE TABLE notes (text text)');
  const write = (text: string) => db.run`INSERT INTO notes VALUES (${text})`;

  // The inner transaction joins the outer one, so the throw undoes both rows. "beside" is written
  // outside this async context, so it doesn't see the open transaction and is kept.
  const failing = db.transaction(async () => {
    await write('outer');
    await db.transaction(() => write('inner'));
    throw new Error('no');
  });
  await Promise.all([assert.rejects(failing, /no/), write('beside')]);
  assert.deepEqual(await db.rows`SELECT * FROM notes`, [{ text: 'beside' }]);
});

test('a migration runs once, also for servers that start together, and not at all in a failed run', async () => {
  const { db, context } = await freshServer();
  const first = { create: 'CREATE TABLE runs (name text)' };
  const second = { ...first, fill: "INSERT INTO runs VALUES ('fill')" };
  // `migrate` refuses a database that has recorded migrations it isn't given, so the real subjects
  // must come along with "trial".
  const start = (migrations: Record<string, string>) => migrate(context, [...SUBJECTS, { name: 'trial', migrations }]);

  // The second run waits for the lock of the first and then finds "create" recorded. Running it
  // twice would fail, as the table would exist already.
  await Promise.all([start(first), start(first)]);
  // "fill" runs before "broken" fails. The rollback takes back both its row and its record, so the
  // next start runs it again, and the one after that skips it.
  await assert.rejects(start({ ...second, broken: 'NOT SQL' }));
  assert.deepEqual(await db.rows`SELECT * FROM runs`, []);
  await start(second);
  await start(second);
  assert.deepEqual(await db.rows`SELECT * FROM runs`, [{ name: 'fill' }]);
});

test('a database that has been silent answers again as soon as it can be reached', {
  skip: !process.env.TEST_DATABASE_URL,
}, async (t) => {
  const gate = await openDatabaseGate(process.env.TEST_DATABASE_URL ?? '');
  t.after(gate.close);
  const db = await openDatabase({ databaseUrl: gate.url, dataDir: IN_MEMORY });
  // Ten statements at once, as many as the pool of `pg` has connections by default. The sleep
  // keeps each busy, so they can't share one. Even numbers go through a transaction and odd ones
  // don't, as both ways must recover.
  const askOnEveryLine = () =>
    Promise.allSettled(
      Array.from({ length: 10 }, (_, line) => {
        const ask = () => db.run`SELECT pg_sleep(0.1)`;
        return line % 2 ? ask() : db.transaction(ask);
      }),
    );
  const answered = async () => (await askOnEveryLine()).filter(({ status }) => status === 'fulfilled').length;

  assert.equal(await answered(), 10);
  gate.fallSilent();
  const duringSilence = answered();
  gate.speak();
  // The gate speaks again before these ten are settled, and still none of them may succeed. The
  // next ten can do so only because broken connections are thrown away, not returned to the pool.
  assert.equal(await duringSilence, 0);
  assert.equal(await answered(), 10);
  await db.close();
});

test('the embedded database lets requests in between its statements', {
  skip: Boolean(process.env.TEST_DATABASE_URL),
}, async () => {
  const { db } = await freshServer();
  let isIn = false;
  // Promises that settle without a real pause would all be handled before this callback, and
  // `isIn` would still be false after the loop.
  setImmediate(() => {
    isIn = true;
  });
  for (let statement = 0; statement < 3; statement++) await db.run`SELECT 1`;
  assert.ok(isIn);
});

test('the embedded database works again once its disk does', {
  skip: Boolean(process.env.TEST_DATABASE_URL),
}, async (t) => {
  const dataDir = scratchFolder(t);
  const db = await openDatabase({ databaseUrl: undefined, dataDir });
  await db.script('CREATE TABLE notes (text text)');
  const write = (text: string) => db.run`INSERT INTO notes VALUES (${text})`;
  const log = path.join(dataDir, 'postgres/pg_wal');

  renameSync(log, `${log}-away`);
  // 15 MB of random bytes become 20 MB of text that hardly compresses. That is more than
  // PostgreSQL's usual log segment of 16 MB, so the write needs a new log file, whose folder is
  // gone.
  const large = randomBytes(15 * 2 ** 20).toString('base64');
  const outcomes = await Promise.allSettled([write(large), write('behind it in the queue')]);
  // The second write fails as well, because the engine can't be started again while the folder is
  // away.
  assert.deepEqual(new Set(outcomes.map(({ status }) => status)), new Set(['rejected']));
  renameSync(`${log}-away`, log);
  await write('after it');
  assert.deepEqual(await db.rows`SELECT * FROM notes`, [{ text: 'after it' }]);
  await db.close();
});

test('the embedded database gives back the room of replaced rows', {
  skip: Boolean(process.env.TEST_DATABASE_URL),
}, async (t) => {
  const dataDir = scratchFolder(t);
  const files = () =>
    readdirSync(dataDir, { recursive: true, encoding: 'utf8' }).map((name) => path.join(dataDir, name));
  const megabytes = () => sum(files().map((file) => statSync(file).size)) / 2 ** 20;
  const db = await openDatabase({ databaseUrl: undefined, dataDir });
  await db.script("CREATE TABLE vaults (sealed text); INSERT INTO vaults VALUES ('')");
  const before = megabytes();

  // 1.5 MB of bytes become 2 MB of text, so 60 updates replace about 120 MB. With 500 bytes added
  // for each, every tenth update passes the 20 MB after which the database is tidied.
  const sealed = randomBytes(1.5 * 2 ** 20).toString('base64');
  for (let push = 0; push < 60; push++) await db.transaction(() => db.run`UPDATE vaults SET sealed = ${sealed}`);
  const grown = megabytes() - before;
  await db.close();
  assert.ok(grown < 100, `It grew by ${grown} MB; untidied it grows by 250.`);
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import { freshServer } from '../testing';
import { migrate } from './migrate';

test('both engines give values back in the same form', async () => {
  const { db } = await freshServer();
  const sent = { day: '2024-02-29', moment: new Date(1_700_000_000_123), list: [{ a: "'; --" }], absent: null };
  const row = await db.one`
    SELECT count(*), ${sent.day}::date AS day, ${sent.moment}::timestamptz AS moment,
           ${JSON.stringify(sent.list)}::jsonb AS list, ${undefined}::text AS absent`;
  assert.deepEqual(row, { count: 1, ...sent });
});

test('a failed transaction takes back its inner one, but not what ran beside it', async () => {
  const { db } = await freshServer();
  await db.script('CREATE TABLE notes (text text)');
  const write = (text: string) => db.run`INSERT INTO notes VALUES (${text})`;

  const failing = db.transaction(async () => {
    await write('outer');
    await db.transaction(() => write('inner'));
    throw new Error('no');
  });
  await Promise.all([assert.rejects(failing, /no/), write('beside')]);
  assert.deepEqual(await db.rows`SELECT * FROM notes`, [{ text: 'beside' }]);
});

test('a migration runs once, also for servers that start together, and not at all in a failed run', async () => {
  const { db } = await freshServer();
  const first = { create: 'CREATE TABLE runs (name text)' };
  const second = { ...first, fill: "INSERT INTO runs VALUES ('fill')" };
  const start = (migrations: Record<string, string>) => migrate(db, [{ name: 'trial', migrations }]);

  await Promise.all([start(first), start(first)]);
  await assert.rejects(start({ ...second, broken: 'NOT SQL' }));
  assert.deepEqual(await db.rows`SELECT * FROM runs`, []);
  await start(second);
  await start(second);
  assert.deepEqual(await db.rows`SELECT * FROM runs`, [{ name: 'fill' }]);
});

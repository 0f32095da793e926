import assert from 'node:assert/strict';
import { test } from 'node:test';
import { SUPPORT_EMAIL } from '@/base/config';
import { freshServer } from '../testing';

const MESSAGE = { name: '', email: 'asha@example.com', subject: 'Backup', message: 'मेरा बैकअप नहीं खुल रहा।' };
const TICKET = { ...MESSAGE, category: 'sync_issue', platform: 'android', app_version: '2.0.5' };

test('a ticket reaches the care team, and goes with the account that sent it', async () => {
  const server = await freshServer();
  const asha = await server.signUp('Asha');
  await asha.post('/report', TICKET);
  await server.post('/contact', { ...MESSAGE, email: 'guest@example.com', phone: '' });
  const [letter] = await server.lettersTo(SUPPORT_EMAIL);
  assert.equal(letter?.body, `asha@example.com\n\nBackup\n\n${MESSAGE.message}`);

  await asha.delete('/auth/account');
  assert.deepEqual(await server.lettersTo(SUPPORT_EMAIL), []);
  assert.deepEqual(await server.db.rows`SELECT email FROM support_requests`, [{ email: 'guest@example.com' }]);
});

test('a faulty ticket is refused in words that the form can show', async () => {
  const server = await freshServer();
  const faults: [object, string][] = [
    [{ email: '@' }, 'Please enter a valid email address.'],
    [{ category: 'gossip' }, 'The category is not valid.'],
    [{ subject: undefined }, 'The subject is missing.'],
    [{ message: 'a'.repeat(10_001) }, 'The message is too long.'],
    [{ subject: 'nul \0' }, 'The request holds a character that cannot be stored.'],
  ];
  for (const [fault, message] of faults) {
    const { status, body } = await server.post('/report', { ...TICKET, ...fault });
    assert.deepEqual([status, body.message], [422, message]);
  }
});

test('a sender has five requests an hour over both forms, and a stranger uses up none of hers', async () => {
  const server = await freshServer({ RATE_LIMIT_FACTOR: '1' });
  for (let sent = 0; sent < 6; sent++) await server.stranger().post('/report', TICKET);
  for (let sent = 0; sent < 5; sent++) assert.equal((await server.post('/report', TICKET)).status, 200);
  assert.equal((await server.post('/contact', MESSAGE)).status, 429);
  assert.equal((await server.post('/contact', { ...MESSAGE, email: 'meera@example.com' })).status, 200);
});

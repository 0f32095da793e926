import assert from 'node:assert/strict';
import { test } from 'node:test';
import { freshServer, type TestAccount } from '../testing';
import { createNotificationService } from './service';

async function inboxOf(account: TestAccount) {
  const entries: { body: string; is_read: boolean }[] = (await account.get('/notifications')).body.data;
  return entries.map(({ body, is_read }) => (is_read ? `${body} (read)` : body));
}

test('an inbox shows the newest first, and only its owner reads and marks it', async () => {
  const server = await freshServer();
  const [asha, meera] = [await server.signUp('Asha'), await server.signUp('Meera')];
  const { notify } = createNotificationService(server.context);
  await notify(asha.id, { type: 'update', title: 'News', body: 'older' });
  await notify(asha.id, { type: 'update', title: 'News', body: 'newer' });
  await notify(meera.id, { type: 'update', title: 'News', body: 'hers' });

  assert.equal((await server.get('/notifications')).status, 401);
  assert.equal((await meera.post('/notifications/read/2')).status, 404);
  await asha.post('/notifications/read/1');
  assert.deepEqual(await inboxOf(asha), ['newer', 'older (read)']);

  await asha.post('/notifications/read');
  assert.deepEqual(await inboxOf(asha), ['newer (read)', 'older (read)']);
  assert.deepEqual(await inboxOf(meera), ['hers']);
});

test('a push token follows whoever signed in last on the phone, until she signs out', async () => {
  const server = await freshServer();
  const [asha, meera] = [await server.signUp('Asha'), await server.signUp('Meera')];
  const owners = () => server.db.rows`SELECT account_id FROM push_tokens JOIN sessions ON token_hash = session_hash`;

  for (const account of [asha, asha, meera]) {
    await account.post('/notifications/token', { push_token: 'phone', platform: 'android', app_version: '2.0.5' });
    assert.deepEqual(await owners(), [{ account_id: account.id }]);
  }
  await meera.post('/auth/logout');
  assert.deepEqual(await server.db.rows`SELECT * FROM push_tokens`, []);
});

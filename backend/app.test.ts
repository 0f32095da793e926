import assert from 'node:assert/strict';
import { once } from 'node:events';
import { request } from 'node:http';
import { test } from 'node:test';
import { setTimeout as sleep } from 'node:timers/promises';
import { brotliDecompressSync } from 'node:zlib';
import { freshServer, scratchFolder } from './testing';

test('requests that cannot be served are refused in the usual form', async () => {
  const { app } = await freshServer();
  const requests: [url: string, payload: string, status: number][] = [
    ['/api/v1/auth/login', '{"password": "hers', 400],
    ['/api/v1/auth/login', '{"__proto__": {}}', 400],
    ['/api/v1/auth/login', JSON.stringify('a'.repeat(300_000)), 413],
    ['/api/v1/auth/login', '[]', 422],
    ['/api/v1/auth/login', '['.repeat(5000), 422],
    ['/api/v1/auth/login', `[${'{},'.repeat(50_000)}0]`, 413],
    ['/api/v1/auth/login', JSON.stringify({ email: 'a@example.com', path: '\\', password: '"['.repeat(50) }), 401],
    ['/api/v1/nothing', '{}', 404],
  ];
  for (const [url, payload, status] of requests) {
    const reply = await app.inject({ method: 'POST', url, payload, headers: { 'content-type': 'application/json' } });
    assert.deepEqual([reply.statusCode, reply.json().success], [status, false]);
    assert.doesNotMatch(reply.body, /hers|FST_/);
  }
});

test('a message is answered in the language of the app', async () => {
  const { app } = await freshServer();
  const ask = async (path: string, language: string) => {
    const payload = { name: 'Kamla', email: 'kamla@example.com', password: 'wrong!', password_confirmation: 'wrong!' };
    const headers = { 'accept-language': language };
    const reply = await app.inject({ method: 'POST', url: `/api/v1/auth/${path}`, headers, payload });
    return reply.json().message;
  };
  assert.equal(await ask('login', 'en'), 'The email, password or code is incorrect.');
  assert.equal(await ask('login', 'hi'), 'ईमेल, पासवर्ड या कोड गलत है।');
  assert.equal(await ask('register', 'hi'), 'अपने ईमेल में 6 अंकों का कोड देखें।');
});

test('a failing store is a bare 500, and the log holds nothing of the request', async () => {
  const server = await freshServer();
  const { token } = await server.signUp('Asha');
  await server.db.script('ALTER TABLE vaults ADD CONSTRAINT disk_full CHECK (false)');

  const reply = await server.app.inject({
    method: 'POST',
    url: '/api/v1/sync/vault/push',
    headers: { authorization: `Bearer ${token}` },
    payload: { encrypted_vault_blob: 'her-records', initialization_vector: 'iv', key_salt: 'salt' },
  });
  assert.equal(reply.statusCode, 500);
  assert.deepEqual(reply.json(), { success: false, message: 'Something went wrong on our side. Please try again.' });
  assert.equal(server.logged.length, 1);
  assert.match(server.logged.join(), /vault\/push failed.*disk_full/);
  assert.doesNotMatch(server.logged.join(), new RegExp(`her-records|${token}`));
});

test('a database that cannot be written to is busy, and the log tells why', async () => {
  for (const fault of ['disk_full', 'read_only_sql_transaction']) {
    const server = await freshServer();
    await server.db.script(`
      CREATE FUNCTION fail() RETURNS trigger LANGUAGE plpgsql AS $$ BEGIN RAISE ${fault}; END $$;
      CREATE TRIGGER fail BEFORE INSERT ON support_requests EXECUTE FUNCTION fail()`);
    const message = { email: 'asha@example.com', subject: 'Backup', message: 'It does not open.' };
    const { status, headers } = await server.post('/contact', message);
    assert.equal(status, 503);
    assert.ok(headers['retry-after']);
    assert.match(server.logged.join(), new RegExp(`contact failed: .*${fault}`));
  }
});

test('an answer waits for the end of a body that nobody wants, or a proxy would take the server for dead', async (t) => {
  const { app } = await freshServer();
  const url = await app.listen({ host: '127.0.0.1', port: 0 });
  t.after(() => {
    app.server.closeAllConnections();
    return app.close();
  });
  const ask = async (method: string, path: string) => {
    const headers = { 'content-type': 'application/json', 'content-length': 2 ** 20 };
    const sent = request(`${url}/api/v1/${path}`, { method, headers });
    const reply = once(sent, 'response').then(([{ statusCode }]) => statusCode);
    sent.write('{');
    assert.equal(await Promise.race([reply, sleep(300, 'none yet')]), 'none yet');
    sent.end(' '.repeat(2 ** 20 - 1));
    return reply;
  };
  const replies = [ask('POST', 'sync/vault/push'), ask('POST', 'auth/login'), ask('GET', 'health')];
  assert.deepEqual(await Promise.all(replies), [401, 413, 200]);
});

test('a line that closes at once is no fault of ours', async (t) => {
  const { app, logged, signUp } = await freshServer();
  const url = await app.listen({ host: '127.0.0.1', port: 0 });
  t.after(() => app.close());
  const { token } = await signUp('Asha');
  const answered = new Promise((resolve) =>
    app.server.once('request', ({ socket }, reply) => {
      Object.assign(reply, { end: resolve });
      socket.destroy();
    }),
  );
  await assert.rejects(fetch(`${url}/api/v1/auth/me`, { headers: { authorization: `Bearer ${token}` } }));
  await answered;
  assert.deepEqual(logged, []);
});

test('the outbox is for tests, and other origins for development, on this machine only', async () => {
  const cases = [
    { NODE_ENV: 'development', remoteAddress: '127.0.0.1', origin: 'http://localhost:8081', isOpen: true },
    { NODE_ENV: 'test', remoteAddress: '127.0.0.1', origin: 'http://localhost:8081', isOpen: true },
    { NODE_ENV: 'test', remoteAddress: '192.168.1.7', origin: 'http://localhost.evil.example', isOpen: false },
    { NODE_ENV: 'development', remoteAddress: '192.168.1.7', origin: 'http://localhost.evil.example', isOpen: false },
    { NODE_ENV: 'production', remoteAddress: '127.0.0.1', origin: 'http://localhost:8081', isOpen: false },
  ];
  for (const { NODE_ENV, remoteAddress, origin, isOpen } of cases) {
    const server = await freshServer({ NODE_ENV });
    await server.post('/auth/forgot-password', { email: (await server.signUp('Asha')).email });
    assert.equal(server.logged.length, NODE_ENV === 'development' ? 1 : 0);

    const url = '/api/v1/test/outbox?to=asha@example.com';
    const reply = await server.app.inject({ url, remoteAddress, headers: { origin } });
    assert.equal(reply.statusCode, isOpen && NODE_ENV === 'test' ? 200 : 404);
    assert.equal(reply.headers['access-control-allow-origin'], isOpen ? origin : undefined);
  }
});

test('the browser build is compressed, and cached for good only where the name holds a hash', async (t) => {
  const script = `_expo/static/js/web/index-${'0a'.repeat(16)}.js`;
  const code = 'start();'.repeat(500);
  const folder = scratchFolder(t, { 'web/index.html': '<p>app', [`web/${script}`]: code, 'private.txt': 'private' });
  const { app } = await freshServer({ WEB_DIR: `${folder}/web` });
  const get = (url: string, accept: string) => app.inject({ url, headers: { accept, 'accept-encoding': 'gzip, br' } });

  const bundle = await get(`/${script}`, '*/*');
  assert.equal(brotliDecompressSync(bundle.rawPayload).toString(), code);
  assert.match(String(bundle.headers['cache-control']), /immutable/);

  for (const url of ['/', '/refer/ABCD1234']) {
    const page = await app.inject({ url, headers: { accept: 'text/html' } });
    assert.deepEqual([page.statusCode, page.body, page.headers['cache-control']], [200, '<p>app', 'no-cache']);
    assert.match(String(page.headers['content-security-policy']), /default-src 'self'/);
  }
  assert.equal((await get('/gone.js', '*/*')).statusCode, 404);
  assert.equal((await get('/api/v1/nothing', 'text/html')).statusCode, 404);
  assert.notEqual((await get('/..%2fprivate.txt', '*/*')).statusCode, 200);
});

test('what cannot be stored, or would hold up the server, is the sender’s fault', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  const vault = { encrypted_vault_blob: 'sealed', initialization_vector: 'iv', key_salt: 'salt' };
  const invitation = { partner_email: 'rohan@example.com', shared_payload: { unknown: '\ud83c' } };

  assert.equal((await asha.post('/sync/vault/push', { ...vault, key_salt: '\ud83c' })).status, 422);
  assert.equal((await asha.post('/partner-sharing/invite', invitation)).status, 422);
  assert.equal((await asha.post('/sync/vault/push', { ...vault, more: Array(100).fill({}) })).status, 413);
});

test('her name leaves other people’s inboxes with her account', async () => {
  const server = await freshServer();
  const [asha, rohan, meera] = [
    await server.signUp('Asha'),
    await server.signUp('Rohan'),
    await server.signUp('Meera'),
  ];
  await asha.post('/partner-sharing/invite', { partner_email: rohan.email });
  await meera.post('/partner-sharing/invite', { partner_email: asha.email });
  await asha.post('/partner-sharing/accept', {});
  const mentions = () => server.db.rows`SELECT 1 FROM notifications WHERE body LIKE '%Asha%'`;

  assert.equal((await mentions()).length, 2);
  await asha.delete('/auth/account');
  assert.deepEqual(await mentions(), []);
});

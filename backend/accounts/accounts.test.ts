import assert from 'node:assert/strict';
import { test } from 'node:test';
import { MINUTE_MS } from '@/base/dates';
import { freshServer, type TestServer } from '../testing';

const email = 'asha@example.com';
const twice = (password: string) => ({ password, password_confirmation: password });

async function register(server: TestServer, password: string) {
  await server.post('/auth/register', { name: 'Asha', email, ...twice(password) });
  return server.lastCode(email);
}

async function askForReset(server: TestServer) {
  await server.post('/auth/forgot-password', { email });
  return server.lastCode(email);
}

const verify = (server: TestServer, otp: string, password?: string) =>
  server.post('/auth/verify-otp', { email, otp, password });
const login = (server: TestServer, password: string) => server.post('/auth/login', { email, password });
const otherThan = (code: string) => (code === '000000' ? '000001' : '000000');

test('an account is made by its code, and each phone signs in and out on its own', async () => {
  const server = await freshServer();
  const otp = await register(server, ' pass word ');
  assert.equal((await login(server, ' pass word ')).status, 401);

  const first = (await verify(server, otp, ' pass word ')).body;
  const second = (await server.post('/auth/login', { email: ' Asha@Example.COM', password: ' pass word ' })).body;
  assert.deepEqual(first.user, { id: 1, name: 'Asha', email, created_at: '2025-03-10T09:00:00.000Z' });
  assert.match(first.vault_secret, /^[0-9a-f]{64}$/);
  assert.equal(second.vault_secret, first.vault_secret);

  const stored = JSON.stringify(await server.db.rows`SELECT * FROM accounts JOIN sessions ON account_id = id`);
  for (const secret of ['pass word', first.token]) assert.ok(!stored.includes(secret));
  assert.deepEqual(server.logged, []);

  await server.withToken(first.token).post('/auth/logout');
  assert.equal((await server.withToken(first.token).get('/auth/me')).status, 401);
  const me = await server.withToken(second.token).get('/auth/me');
  assert.deepEqual(me.body, { success: true, user: first.user, vault_secret: first.vault_secret });
});

test('a stranger who registers her address too neither ends her code nor names her account', async () => {
  const server = await freshServer();
  const code = await register(server, 'her password');
  await server.stranger().post('/auth/register', { name: 'Somebody', email, ...twice('his password') });

  assert.equal((await verify(server, code, 'short')).status, 422);
  assert.equal((await verify(server, code, 'her password')).body.user.name, 'Asha');
  assert.equal((await verify(server, await server.lastCode(email))).status, 422);
  assert.equal((await login(server, 'his password')).status, 401);
});

test('her account bears her own name, even if she types the code that a stranger has asked for', async () => {
  const server = await freshServer();
  await register(server, 'her password');
  await server.stranger().post('/auth/register', { name: 'I see you', email, ...twice('his password') });
  assert.equal((await verify(server, await server.lastCode(email))).body.user.name, 'Asha');
});

test('a code without a password makes an account that none opens, and a reset code ignores one', async () => {
  const server = await freshServer();
  assert.equal((await login(server, await register(server, 'his password'))).status, 200);
  for (const password of ['short', 'beside a reset code']) {
    assert.equal((await verify(server, await askForReset(server), password)).status, 200);
  }
  for (const password of ['his password', 'beside a reset code', 'none', '']) {
    assert.equal((await login(server, password)).status, 401);
  }
});

test('an address gets fifty letters a day, codes or not; after that the reply is the same and the last code stays', async () => {
  const server = await freshServer();
  await server.signUp('Asha');
  const code = await askForReset(server);
  const ask = async () => (await server.post('/auth/register', { name: 'Asha', email, ...twice('password') })).body;
  const replies = await Promise.all(Array.from({ length: 52 }, ask));

  assert.deepEqual(await ask(), replies[0]);
  assert.equal(await askForReset(server), code);
  assert.equal((await server.lettersTo(email)).length, 50);
  assert.equal((await verify(server, code)).status, 200);
  server.passMinutes(24 * 60);
  assert.equal((await verify(server, await askForReset(server))).status, 200);
});

test('a name that cannot be stored as it is gets the same answer for a known address and an unknown one', async () => {
  const server = await freshServer();
  await server.signUp('Asha');
  for (const [name, status] of [
    ['A\0sha', 422],
    ['Asha \ud83c', 200],
  ] as const) {
    for (const address of [email, 'nobody@example.com']) {
      const reply = await server.post('/auth/register', { name, email: address, ...twice('password') });
      assert.equal(reply.status, status);
    }
  }
});

const SPOILED_CODES: Record<string, (server: TestServer, code: string) => unknown> = {
  'once it was used': verify,
  'after ten minutes': (server) => server.passMinutes(10),
  'after five wrong guesses, sent at once and by every route': (server, code) =>
    Promise.all([
      ...[1, 2, 3].map(() => verify(server, otherThan(code))),
      login(server, otherThan(code)),
      server.post('/auth/reset-password', { email, otp: otherThan(code), ...twice('guessed') }),
    ]),
};
for (const [when, spoil] of Object.entries(SPOILED_CODES)) {
  test(`a code is worthless ${when}`, async () => {
    const server = await freshServer();
    await server.signUp('Asha');
    const code = await askForReset(server);
    await spoil(server, code);
    assert.equal((await verify(server, code)).status, 422);
  });
}

test('the code in the password field makes the account too, with the password sent beside it', async () => {
  const server = await freshServer();
  const otp = await register(server, 'her password');
  const first = await server.post('/auth/login', { email, password: otp, first_password: 'her password' });
  assert.equal(first.body.is_new_account, true);

  const code = await askForReset(server);
  const later = await server.post('/auth/login', { email, password: code, first_password: 'another one' });
  assert.equal(later.body.is_new_account, undefined);
  assert.equal((await login(server, 'her password')).status, 200);
});

test('a code sent twice at the same moment signs in once', async () => {
  const server = await freshServer();
  const code = await register(server, 'password');
  const replies = await Promise.all([verify(server, code), verify(server, code)]);
  assert.deepEqual(replies.map(({ status }) => status).sort(), [200, 422]);
});

test('resending repeats the kind of code, which also works in the password field', async () => {
  const server = await freshServer();
  const kinds = [];
  for (const ask of [() => register(server, 'password'), () => askForReset(server)]) {
    await ask();
    server.passMinutes(30);
    await server.post('/auth/resend-otp', { email });
    assert.equal((await login(server, await server.lastCode(email))).status, 200);
    kinds.push((await server.lettersTo(email)).at(-1)?.subject.match(/verification|reset/)?.[0]);
  }
  assert.deepEqual(kinds, ['verification', 'reset']);
});

test('a Hindi phone gets its codes in Hindi, and reads so that she has an account', async () => {
  const server = await freshServer();
  const ask = (path: string, body = {}) => server.post(path, { email, ...body }, { 'accept-language': 'hi' });
  const registration = { name: 'Asha', ...twice('password') };
  await ask('/auth/register', registration);
  assert.equal((await verify(server, await server.lastCode(email), 'password')).status, 200);
  await ask('/auth/forgot-password');
  await ask('/auth/register', registration);
  const letters = await server.lettersTo(email);
  assert.equal(letters.length, 3);
  for (const { subject, body } of letters) assert.doesNotMatch(subject + body, /[a-z]/i);
});

test('a code whose answer was lost is spent, but resending sends one that lets her in', async () => {
  const server = await freshServer();
  const spent = await register(server, 'her password');
  await verify(server, spent, 'her password');
  assert.equal((await verify(server, spent)).status, 422);
  await server.post('/auth/resend-otp', { email });
  assert.equal((await verify(server, await server.lastCode(email))).status, 200);
});

test('a reset changes the password and signs other phones out, but keeps the vault secret', async () => {
  const server = await freshServer();
  const before = (await verify(server, await register(server, 'forgotten'), 'forgotten')).body;
  const otp = await askForReset(server);
  const after = (await server.post('/auth/reset-password', { email, otp, ...twice('123456') })).body;

  assert.equal(after.vault_secret, before.vault_secret);
  assert.equal((await server.withToken(after.token).get('/auth/me')).status, 200);
  assert.equal((await server.withToken(before.token).get('/auth/me')).status, 401);
  assert.equal((await login(server, 'forgotten')).status, 401);
  assert.equal((await login(server, '123456')).status, 200);
});

test('a stranger learns nothing about an address, and cannot register over its account', async () => {
  const server = await freshServer();
  await verify(server, await register(server, 'her password'));

  for (const route of ['login', 'verify-otp', 'reset-password', 'resend-otp', 'forgot-password', 'register']) {
    const ask = async (address: string) => {
      const fields = { email: address, name: 'Stranger', otp: '000000', ...twice('his password') };
      const { status, body } = await server.post(`/auth/${route}`, fields);
      return { status, body };
    };
    assert.deepEqual(await ask(email), await ask('nobody@example.com'), route);
  }
  assert.equal((await verify(server, await server.lastCode(email))).body.user.name, 'Asha');
  assert.equal((await login(server, 'his password')).status, 401);

  const start = performance.now();
  await server.post('/auth/forgot-password', { email: 'nobody@example.com' });
  assert.ok(performance.now() - start > 90, 'no letter is written, but the reply takes as long');
});

test('a faulty registration is refused field by field', async () => {
  const server = await freshServer();
  const { status, body } = await server.post('/auth/register', { name: ' ', email, ...twice('short') });
  assert.equal(status, 422);
  assert.deepEqual(Object.keys(body.errors).sort(), ['name', 'password']);

  const differing = { name: 'Asha', email, password: 'password', password_confirmation: 'passwort' };
  assert.equal((await server.post('/auth/register', differing)).body.message, 'The two passwords differ.');
});

test('an address gets five letters an hour, whichever route asks and however it is spelled', async () => {
  const server = await freshServer({ RATE_LIMIT_FACTOR: '1' });
  await server.signUp('Asha');
  for (let sent = 0; sent < 5; sent++) await askForReset(server);
  // Requests for thousands of other addresses must not push her count out of memory.
  const askForOther = (_: unknown, other: number) => {
    const [payload, remoteAddress] = [{ email: `${other}@example.com` }, `127.0.${other % 250}.1`];
    return server.app.inject({ method: 'POST', url: '/api/v1/auth/resend-otp', payload, remoteAddress });
  };
  await Promise.all(Array.from({ length: 5100 }, askForOther));

  const code = await server.lastCode(email);
  const refused = await server.post('/auth/resend-otp', { email: 'ASHA@example.com' });
  assert.equal(refused.status, 429);
  assert.ok(Number(refused.headers['retry-after']) > 1800, 'within the hour, however slow this machine');
  assert.equal(await server.lastCode(email), code);
  assert.equal((await server.post('/auth/forgot-password', { email: 'meera@example.com' })).status, 200);
});

test('a network has a hundred letters sent in an hour, whomever they are for', async (t) => {
  const server = await freshServer({ RATE_LIMIT_FACTOR: '1' });
  let time = Date.now();
  t.mock.method(Date, 'now', () => time);
  const ask = (name: string, caller: Pick<TestServer, 'post'> = server) =>
    caller.post('/auth/forgot-password', { email: `${name}@example.com` });
  for (const minute of [1, 2, 3, 4]) {
    const replies = await Promise.all(Array.from({ length: 25 }, (_, index) => ask(`${minute}.${index}`)));
    assert.ok(replies.every(({ status }) => status === 200));
    time += MINUTE_MS;
  }
  const refused = await ask('asha');
  assert.equal(refused.headers['retry-after'], `${56 * 60}`);
  assert.match(refused.body.message, /another/, 'she has asked only once');
  assert.equal((await ask('asha', server.stranger())).status, 200);
});

const WAYS_TO_SHUT_HER_OUT = {
  'wrong passwords': ['login', { password: 'a guess' }],
  'wrong codes': ['verify-otp', { otp: '000000' }],
  'wrong codes for a new password': ['reset-password', { otp: '000000', ...twice('his password') }],
  'asking for reset codes': ['forgot-password', {}],
  'asking for them again': ['resend-otp', {}],
  'registering her address': ['register', { name: 'Stranger', ...twice('his password') }],
} satisfies Record<string, [route: string, fields: object]>;
for (const [way, [route, fields]] of Object.entries(WAYS_TO_SHUT_HER_OUT)) {
  test(`no stranger keeps her out by ${way}`, async () => {
    const server = await freshServer({ RATE_LIMIT_FACTOR: '1' });
    await verify(server, await register(server, 'her password'), 'her password');
    const code = await askForReset(server);
    const strangers = [1, 2].flatMap((stranger) => Array(11).fill(server.stranger(stranger)));
    const ipv6Home = Array.from({ length: 100 }, (_, network) => server.withToken('', `2001:db8:0:${network}::1`));
    await Promise.all(
      [...strangers, ...ipv6Home].map((attempt) => attempt.post(`/auth/${route}`, { email, ...fields })),
    );
    assert.equal((await login(server, 'her password')).status, 200);
    assert.equal((await verify(server, code)).status, 200);
    assert.equal((await verify(server, await askForReset(server))).status, 200);
  });
}

test('deleting an account takes its letters, code and sessions along, and nobody else’s', async () => {
  const server = await freshServer();
  const [asha, meera] = [await server.signUp('Asha'), await server.signUp('Meera')];
  const code = await askForReset(server);

  assert.equal((await asha.delete('/auth/account')).status, 200);
  assert.equal((await asha.get('/auth/me')).status, 401);
  assert.equal((await verify(server, code)).status, 422);
  assert.deepEqual(await server.lettersTo(email), []);
  assert.equal((await meera.get('/auth/me')).status, 200);
});

test('no table of any subject can keep an account from being deleted', async () => {
  const { db } = await freshServer();
  const blocking = await db.rows`
    SELECT conname FROM pg_constraint WHERE confrelid = 'accounts'::regclass AND confdeltype NOT IN ('c', 'n')`;
  assert.deepEqual(blocking, []);
});

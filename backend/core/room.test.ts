import assert from 'node:assert/strict';
import { EventEmitter, once } from 'node:events';
import { Agent, type IncomingMessage, request, type ServerResponse } from 'node:http';
import { connect, type Socket } from 'node:net';
import { type TestContext, test } from 'node:test';
import { setTimeout as sleep } from 'node:timers/promises';
import Fastify from 'fastify';
import { ignoreFailure } from '@/base/failures';
import { freshServer, type TestAccount } from '../testing';
import { boundBodies } from './room';

const LARGEST = 16 * 2 ** 20;
const vault = (bytes: number) => ({
  encrypted_vault_blob: 'A'.repeat(bytes),
  initialization_vector: 'iv',
  key_salt: 'salt',
});

/** The server behind a socket, where a body can be held back and a reply left unread. */
async function listeningServer(t: TestContext) {
  const server = await freshServer();
  const url = await server.app.listen({ host: '127.0.0.1', port: 0 });
  const agent = new Agent({ keepAlive: true });
  t.after(() => {
    agent.destroy();
    return server.app.close();
  });

  /** Sends `body` as the beginning of as many bytes as are `announced`. Gives the reply's status, and reads no further. */
  function ask(account: TestAccount, path: string, { body = '', announced = 0, isGet = false } = {}) {
    const headers = { authorization: `Bearer ${account.token}`, 'content-type': 'application/json' };
    const sent = request(new URL(path, `${url}/api/v1/sync/vault/`), {
      agent,
      method: announced && !isGet ? 'POST' : 'GET',
      headers: { ...headers, ...(announced && { 'content-length': announced }) },
    });
    const reply = once(sent, 'response').then(([head]: IncomingMessage[]) => head?.statusCode);
    reply.catch(ignoreFailure);
    if (announced) sent.write(body);
    else sent.end();
    return { reply, finish: (rest: string) => sent.end(rest) };
  }
  return { server, url, ask };
}

test('bodies that strangers hold back keep nobody from her backup, nor end one that comes slowly', async (t) => {
  const { server, ask } = await listeningServer(t);
  const backup = JSON.stringify(vault(12_000_000));
  const slow = ask(await server.signUp('Slow'), 'push', { body: backup.slice(0, 1000), announced: backup.length });

  const strangers = await Promise.all(Array.from({ length: 8 }, (_, number) => server.signUp(`Stranger${number}`)));
  for (const account of strangers) {
    ask(account, 'push', { body: '{', announced: LARGEST });
    await once(server.app.server, 'request');
  }

  const [asha, neighbour] = [await server.signUp('Asha'), await server.signUp('Neighbour')];
  assert.equal((await neighbour.post('/sync/vault/push', vault(LARGEST))).status, 503, 'the room is full');
  for (const account of [server.withToken(asha.token, '10.0.0.1'), neighbour]) {
    assert.equal((await account.post('/sync/vault/push', vault(5_000_000))).status, 200);
    server.passMinutes(1);
  }
  slow.finish(backup.slice(1000));
  assert.equal(await slow.reply, 200);
});

test('a backup that is fetched again and again, and left unread, does not fill the memory', async (t) => {
  const { server, ask } = await listeningServer(t);
  const stranger = await server.signUp('Stranger');
  await stranger.post('/sync/vault/push', vault(LARGEST - 1000));
  const statuses = await Promise.all([1, 2, 3].map(() => ask(stranger, 'pull').reply));
  assert.deepEqual(statuses.sort(), [200, 200, 503]);
});

test('answers to changes that nobody reads are bounded, and give way to the next', async (t) => {
  // No answer of the real routes is surely longer than what the system takes over from us at once.
  const app = Fastify({ trustProxy: true });
  boundBodies(app);
  app.post('/', async () => 'a'.repeat(LARGEST));
  const url = await app.listen({ host: '127.0.0.1', port: 0 });
  const agent = new Agent();
  t.after(() => {
    agent.destroy();
    return app.close();
  });
  const lines: Socket[] = [];
  app.server.on('connection', (socket) => lines.push(socket));
  const openLines = () => lines.filter(({ destroyed }) => !destroyed).length;
  const changeFrom = (network: string) => {
    const headers = { 'x-forwarded-for': network, 'content-type': 'application/json' };
    return once(request(url, { agent, method: 'POST', headers }).end('{}'), 'response');
  };

  for (const network of ['10.0.0.1', '10.0.0.2', '10.0.0.3']) {
    for (let round = 0; round < 2; round++) await changeFrom(network);
    await assert.rejects(changeFrom(network));
  }
  assert.equal(openLines(), 6);
  await changeFrom('10.0.0.4');
  assert.equal(openLines(), 6);
});

test('a backup that is being stored is confirmed, though somebody else needs its room', async (t) => {
  const { server, ask } = await listeningServer(t);
  const { first } = server.db;
  const database = new EventEmitter();
  t.mock.method(server.db, 'first', async (...query: Parameters<typeof first>) => {
    if (query[0].join().includes('INSERT INTO vaults')) {
      database.emit('asked');
      await once(database, 'ready');
    }
    return first(...query);
  });
  const backup = JSON.stringify(vault(LARGEST - 1000));
  const { reply } = ask(await server.signUp('Asha'), 'push', { body: backup, announced: backup.length });
  await once(database, 'asked');
  for (let number = 0; number < 5; number++) {
    ask(await server.signUp(`Stranger${number}`), 'push', { body: '{', announced: LARGEST - 1000 });
    await once(server.app.server, 'request');
  }
  const neighbour = await server.signUp('Neighbour');
  assert.equal(
    (await neighbour.post('/pet/sync', { selectedPet: 'mimi', claimedRewardKeys: ['a'.repeat(1_000_000)] })).status,
    200,
  );
  database.emit('ready');
  assert.equal(await reply, 200);
});

test('an answer that waits for the rest of a body is counted', async (t) => {
  const { server, ask } = await listeningServer(t);
  const stranger = await server.signUp('Stranger');
  await stranger.post('/pet/sync', { selectedPet: 'mimi', claimedRewardKeys: ['a'.repeat(4_000_000)] });
  let status = 0;
  for (let round = 0; round < 12; round++) {
    ask(stranger, '../../pet', { body: '{', announced: 2, isGet: true });
    await once(server.app.server, 'request');
    ({ status } = await stranger.get('/pet'));
  }
  assert.equal(status, 503);
});

test('a backup that somebody asks for and hangs up on is counted until it has been read', async (t) => {
  const { server, ask } = await listeningServer(t);
  let latest: ServerResponse | undefined;
  server.app.server.on('request', (_, reply) => {
    latest = reply;
  });
  const asha = await server.signUp('Asha');
  await asha.post('/sync/vault/push', vault(LARGEST - 1000));
  const { first } = server.db;
  const database = new EventEmitter();
  const reading = t.mock.method(server.db, 'first', async (...query: Parameters<typeof first>) => {
    if (latest && query[0].join().includes('SELECT envelope')) {
      latest.destroy();
      await once(database, 'ready');
    }
    return first(...query);
  });
  for (let round = 0; round < 2; round++) await assert.rejects(ask(asha, 'pull').reply);
  assert.equal(await ask(asha, 'pull').reply, 503);

  reading.mock.restore();
  database.emit('ready');
  let status = 0;
  for (let round = 0; status !== 200 && round < 50; round++) {
    await sleep(200);
    ({ status } = await asha.get('/sync/vault/pull'));
  }
  assert.equal(status, 200);
});

test('a backup that waits behind another answer makes room again when their line breaks off', async (t) => {
  const { server, url } = await listeningServer(t);
  const answers: ServerResponse[] = [];
  server.app.server.on('request', (_, reply) => answers.push(reply));
  const asha = await server.signUp('Asha');
  await asha.post('/sync/vault/push', vault(LARGEST - 1000));
  const ask = (path: string) =>
    `GET /api/v1/${path} HTTP/1.1\r\nHost: a\r\nAuthorization: Bearer ${asha.token}\r\n\r\n`;
  const reading = t.mock.method(server.db, 'first');
  for (let round = 0; round < 2; round++) {
    reading.mock.mockImplementationOnce(() => new Promise<undefined>(() => undefined));
    const line = connect(Number(new URL(url).port), '127.0.0.1');
    line.write(ask('auth/me') + ask('sync/vault/pull'));
    while (!answers[2 * round + 1]?.writableEnded) await sleep(20);
    line.destroy();
  }
  await sleep(100);
  assert.equal((await asha.get('/sync/vault/pull')).status, 200);
});

test('an upload takes no room whose line breaks off before its account is known', async (t) => {
  const { server, ask } = await listeningServer(t);
  const asha = await server.signUp('Asha');
  let line: Socket | undefined;
  server.app.server.on('connection', (socket) => {
    line = socket;
  });
  const { first } = server.db;
  const reading = t.mock.method(server.db, 'first', async (...query: Parameters<typeof first>) => {
    if (line) await once(line.destroy(), 'close');
    return first(...query);
  });
  for (let round = 0; round < 2; round++) {
    await assert.rejects(ask(asha, 'push', { body: '{', announced: LARGEST }).reply);
  }
  reading.mock.restore();
  assert.equal((await asha.post('/sync/vault/push', vault(LARGEST - 1000))).status, 200);
});

test('a body makes room again once it has been answered', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  for (let round = 0; round < 12; round++) {
    assert.equal((await asha.post('/sync/vault/push', vault(3_000_000), { 'if-match': '*' })).status, 200);
  }
});

import assert from 'node:assert/strict';
import { once } from 'node:events';
import { Agent, type IncomingMessage, request } from 'node:http';
import { type TestContext, test } from 'node:test';
import { ignoreFailure } from '@/base/failures';
import { freshServer, type TestAccount } from '../testing';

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

  /** Gives the reply's head, as soon as there is one, and reads no further. */
  async function ask(account: TestAccount, path: string, heldBack = 0): Promise<IncomingMessage> {
    const headers = { authorization: `Bearer ${account.token}`, 'content-type': 'application/json' };
    const sent = request(`${url}/api/v1/sync/vault/${path}`, {
      agent,
      method: heldBack ? 'POST' : 'GET',
      headers: { ...headers, ...(heldBack && { 'content-length': heldBack }) },
    });
    sent.on('error', ignoreFailure);
    if (heldBack) sent.write('{');
    else sent.end();
    const [reply] = await once(sent, 'response');
    return reply;
  }
  return { server, ask };
}

test('backups that strangers hold back keep nobody from hers', async (t) => {
  const { server, ask } = await listeningServer(t);
  for (const name of ['Stranger', 'Second', 'Third']) {
    const stranger = await server.signUp(name);
    const refused = await Promise.race([1, 2, 3].map(() => ask(stranger, 'push', LARGEST)));
    assert.equal(refused.statusCode, 503, 'nobody gets more than a share');
  }

  const asha = await server.signUp('Asha');
  const push = () => asha.post('/sync/vault/push', vault(3_000_000));
  assert.equal((await asha.get('/auth/me')).status, 200);
  const { status, headers } = await push();
  assert.equal(status, 503);
  assert.ok(Number(headers['retry-after']) > 0);
  server.passMinutes(1);
  assert.equal((await push()).status, 200);
});

test('a backup that is fetched again and again, and left unread, does not fill the memory', async (t) => {
  const { server, ask } = await listeningServer(t);
  const stranger = await server.signUp('Stranger');
  await stranger.post('/sync/vault/push', vault(LARGEST - 1000));
  const statuses = (await Promise.all([1, 2, 3].map(() => ask(stranger, 'pull')))).map(({ statusCode }) => statusCode);
  assert.deepEqual(statuses.sort(), [200, 200, 503]);
});

test('a body makes room again once it has been answered', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  for (let round = 0; round < 12; round++) {
    assert.equal((await asha.post('/sync/vault/push', vault(3_000_000), { 'if-match': '*' })).status, 200);
  }
});

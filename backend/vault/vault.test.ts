import assert from 'node:assert/strict';
import { test } from 'node:test';
import { freshServer, type TestAccount } from '../testing';

const SEAL = { initialization_vector: 'iv', key_salt: 'salt', auth_tag: 'tag' };

function push(account: TestAccount, blob: string, lastSeen?: string) {
  const body = { ...SEAL, encrypted_vault_blob: blob, encryption_algorithm: 'V2', device_uuid: 'phone' };
  return account.post('/sync/vault/push', body, lastSeen ? { 'if-match': lastSeen } : {});
}

const storedBlob = async (account: TestAccount) =>
  (await account.get('/sync/vault/pull')).body.vault.encrypted_vault_blob;

test('a vault comes back as it was pushed, to its owner alone, and goes with the account', async () => {
  const server = await freshServer();
  const [asha, meera] = [await server.signUp('Asha'), await server.signUp('Meera')];
  const { synced_at, vault_secret } = (await push(asha, 'sealed')).body;

  assert.equal(vault_secret, asha.vault_secret);
  assert.deepEqual((await asha.get('/sync/vault/pull')).body, {
    success: true,
    vault: { ...SEAL, encrypted_vault_blob: 'sealed', algorithm: 'V2', synced_at },
    vault_secret,
  });
  assert.equal((await meera.get('/sync/vault/pull')).status, 404);
  assert.deepEqual((await meera.get('/sync/pull')).body, { success: true, data: null });
  assert.equal((await server.get('/sync/vault/pull')).status, 401);
  assert.equal((await server.post('/sync/vault/push', {})).status, 401);

  await asha.delete('/auth/account');
  assert.deepEqual(await server.db.rows`SELECT * FROM vaults`, []);
});

test('only a phone that has seen the stored vault, or was told to replace it, can push', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  // The clock stands still: even so the two pushes must get different times.
  const older = (await push(asha, 'first', '2020-01-01T00:00:00.000Z')).body.synced_at;
  const newer = (await push(asha, 'second', older)).body.synced_at;

  for (const lastSeen of [older, undefined, '2099-01-01T00:00:00.000Z', 'no time']) {
    assert.equal((await push(asha, 'stale', lastSeen)).status, 412, lastSeen);
  }
  assert.equal(await storedBlob(asha), 'second');
  assert.equal((await push(asha, 'third', `"${newer}"`)).status, 200);
  assert.equal((await push(asha, 'replaced', '*')).status, 200);
});

test('of phones that push at the same moment one wins, for the first vault and for a later one', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  let lastSeen: string | undefined;
  for (const round of ['first', 'later']) {
    const replies = await Promise.all([0, 1, 2, 3].map((phone) => push(asha, `${round} ${phone}`, lastSeen)));
    const statuses = replies.map(({ status }) => status);
    const winner = statuses.indexOf(200);
    assert.deepEqual(statuses.toSorted(), [200, 412, 412, 412]);
    assert.equal(await storedBlob(asha), `${round} ${winner}`);
    lastSeen = replies[winner]?.body.synced_at;
  }
});

test('an empty or oversized push leaves the vault as it was', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  const large = 'A'.repeat(3_000_000);
  await push(asha, large);

  assert.equal((await push(asha, '', '*')).status, 422);
  const oversized = await push(asha, 'A'.repeat(40 * 2 ** 20), '*');
  assert.equal(oversized.status, 413);
  assert.match(oversized.body.message, /larger than the 16 MB/);
  assert.ok((await storedBlob(asha)) === large);
});

test('1,000 pushes from 50 accounts: each finds its own last one', async () => {
  const server = await freshServer();
  await Promise.all(
    Array.from({ length: 50 }, async (_, index) => {
      const account = await server.signUp(`Woman${index}`);
      let lastSeen: string | undefined;
      for (let round = 0; round < 20; round++) {
        const blob = `${account.email} ${round}`;
        lastSeen = (await push(account, blob, lastSeen)).body.synced_at;
        assert.equal(await storedBlob(account), blob);
      }
    }),
  );
});

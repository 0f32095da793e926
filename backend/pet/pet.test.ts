import assert from 'node:assert/strict';
import { test } from 'node:test';
import { createInitialPetState } from '@/pet/progression';
import { freshServer, type TestAccount } from '../testing';

const MIMI = { ...createInitialPetState(new Date('2025-03-10T08:00:00Z')), selectedPet: 'mimi' };

const push = (account: TestAccount, fields: object) => account.post('/pet/sync', { ...MIMI, ...fields });
const petOf = async (account: TestAccount) => (await account.get('/pet')).body.pet;

test('a pet is its owner’s alone, and goes with the account', async () => {
  const server = await freshServer();
  const [asha, meera] = [await server.signUp('Asha'), await server.signUp('Meera')];
  const { pet } = (await push(asha, { xp: 300, pendingClaimKeys: [] })).body;

  assert.equal(pet.level, 3);
  assert.deepEqual(await petOf(asha), pet);
  assert.equal(await petOf(meera), null);
  assert.equal((await server.get('/pet')).status, 401);
  await asha.delete('/auth/account');
  assert.deepEqual(await server.db.rows`SELECT 1 FROM pets`, []);
});

test('a selection does not outrank the push that follows it', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  await asha.post('/pet/select', { pet_id: 'mimi' });
  assert.equal((await push(asha, { energy: 30 })).body.pet.energy, 30);

  await asha.post('/pet/select', { pet_id: 'rosie' });
  const { selectedPet, updatedAt } = await petOf(asha);
  assert.deepEqual([selectedPet, updatedAt], ['rosie', MIMI.updatedAt]);
});

test('pushes at the same moment all count', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  const keys = [...'abcdefgh'];
  await Promise.all(keys.map((key) => push(asha, { claimedRewardKeys: [key] })));
  assert.deepEqual((await petOf(asha)).claimedRewardKeys.sort(), keys);
});

test('a bad request spoils nothing', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  await push(asha, { xp: 40 });
  assert.equal((await asha.post('/pet/select', { pet_id: 'dragon' })).status, 422);
  assert.equal((await push(asha, { selectedPet: null })).status, 422);
  const { pet } = (await push(asha, { xp: 'many', interactionStats: 7, petNickname: '\u0000', extra: true })).body;
  assert.deepEqual([pet.xp, pet.interactionStats.totalTouches, 'extra' in pet], [40, 0, false]);
});

test('there is room for years of claims, but not without end', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  const pushMegabytes = (letter: string) => push(asha, { claimedRewardKeys: [letter.repeat(3_000_000)] });
  assert.equal((await pushMegabytes('a')).status, 200);
  assert.equal((await pushMegabytes('b')).status, 413);
});

test('a pet of ten years passes, but counts cannot be piled up', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  const names = (count: number, kind: string) => Array.from({ length: count }, (_, day) => `${kind}:${day}`);
  const counts = (count: number, kind: string) => ({
    interactionStats: { dailyActivityCounts: Object.fromEntries(names(count, kind).map((key) => [key, 1])) },
  });

  const tenYears = { ...counts(22_000, 'meditation'), claimedRewardKeys: names(130_000, 'activity:rest:') };
  assert.equal((await push(asha, tenYears)).status, 200);
  assert.equal((await push(asha, counts(30_000, 'a'))).status, 413);
});

test('large pets leave time for everybody else', async () => {
  const server = await freshServer();
  const [stranger, asha] = [await server.signUp('Stranger'), await server.signUp('Asha')];
  await push(stranger, { claimedRewardKeys: ['a'.repeat(3_000_000)] });
  const answered: string[] = [];
  const pets = Array.from({ length: 5 }, () => push(stranger, {}).then(() => answered.push('a pet')));
  await asha.get('/notifications').then(() => answered.push('Asha'));
  await Promise.all(pets);
  assert.notEqual(answered.at(-1), 'Asha');
});

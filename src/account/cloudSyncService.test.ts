import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { ASHA, PULL, PUSH, signInAsAsha, vaultHolding } from '@test/vaultFixtures';
import { buildLegacyVaultPassphrase } from '@/api/vault/envelope';
import { encryptWithPassphrase } from '@/platform/crypto';
import { StorageService } from '@/storage/storageService';
import { CloudSyncService } from './cloudSyncService';

const SNAPSHOT = 'GET /sync/pull';
const JANUARY = { id: '1', startDate: '2024-01-01' };
const FEBRUARY = { id: '2', startDate: '2024-02-01' };
const { pushIfDirty, restoreOnEmailLogin, upload } = CloudSyncService;

beforeEach(signInAsAsha);
afterEach(() => jest.useRealTimers());

it('uploads once for each change, and whenever it is forced', async () => {
  const server = fakeServer({ [PUSH]: {} });
  expect(await Promise.all([pushIfDirty(), pushIfDirty(true)])).toEqual([true, true]);
  expect([await pushIfDirty(), await pushIfDirty(true)]).toEqual([false, true]);
  await StorageService.addOrUpdatePeriodLog(JANUARY);
  server.routes[PUSH] = { status: 500 };
  expect(await pushIfDirty()).toBe(false);
  server.routes[PUSH] = {};
  expect(await pushIfDirty()).toBe(true);
  expect(server.sent()).toHaveLength(4);
});

it('does nothing for an account that stands for a device', async () => {
  const server = fakeServer();
  await StorageService.saveCloudUser({ id: 2, email: 'x@device.miravel.invalid' });
  expect(await pushIfDirty(true)).toBe(false);
  expect(await restoreOnEmailLogin()).toEqual({ status: 'skipped', hasOnboardedProfile: false });
  expect(server.sent()).toEqual([]);
});

it('uploads nothing during a restore, nor after one that changed nothing', async () => {
  const late = lateAnswer();
  const server = fakeServer({ [PULL]: late.route, [PUSH]: {} });
  const restoring = restoreOnEmailLogin(ASHA);
  await late.asked;
  expect(await pushIfDirty(true)).toBe(false);
  expect(await upload(true)).toMatchObject({ status: 'failed', reason: 'restore-owed' });
  late.answer(await vaultHolding({ profile: SAMPLE_PROFILE }));
  expect(await restoring).toMatchObject({ status: 'restored', hasOnboardedProfile: true });
  expect(await pushIfDirty()).toBe(false);
  expect(server.sent()).toEqual([PULL]);
});

it.each([
  ['the vault can’t be reached', { [PULL]: OFFLINE }],
  ['the reply holds no vault', { [PULL]: {} }],
  ['the older snapshot can’t be reached', { [SNAPSHOT]: OFFLINE }],
  ['the older snapshot meets a server error', { [SNAPSHOT]: { status: 500 } }],
  ['the older snapshot can’t be written', { [SNAPSHOT]: { body: { data: { period_logs: [JANUARY] } } } }],
])('reports an error and holds back every upload when %s', async (_case, routes) => {
  const server = fakeServer({ ...routes, [PUSH]: {} });
  jest.spyOn(StorageService, 'restoreMergedVaultBundle').mockResolvedValue('failed');
  await StorageService.saveProfile(SAMPLE_PROFILE);
  expect(await restoreOnEmailLogin()).toMatchObject({ status: 'error', message: expect.stringMatching(/\w/) });
  expect([await pushIfDirty(true), await CloudSyncService.isRestoreOwed()]).toEqual([false, true]);
  expect(server.sent()).not.toContain(PUSH);
});

it.each([
  [[], [PULL, SNAPSHOT]],
  [[JANUARY], [PULL, SNAPSHOT, PUSH]],
])('with no backup and the periods %j on the phone, sends %j', async (periods, sent) => {
  const server = fakeServer({ [PUSH]: {} });
  await StorageService.savePeriodLogs(periods);
  expect(await restoreOnEmailLogin()).toEqual({ status: 'no_backup', hasOnboardedProfile: false });
  expect(server.sent()).toEqual(sent);
  expect(await CloudSyncService.isRestoreOwed()).toBe(false);
});

async function expectForcedPushAfter(ms: number) {
  const push = jest.spyOn(CloudSyncService, 'pushIfDirty');
  jest.advanceTimersByTime(ms - 1);
  expect(push).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(push).toHaveBeenCalledWith(true);
  jest.useRealTimers();
  expect(await push.mock.results[0]?.value).toBe(true);
}

it('joins the older snapshot to the phone’s records and makes a vault of both', async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  const data = { profile: { name: '', isPregnancyMode: true, onboarded: false }, period_logs: [JANUARY] };
  fakeServer({ [SNAPSHOT]: { body: { data } }, [PUSH]: {} });
  await StorageService.savePeriodLogs([FEBRUARY]);
  expect(await restoreOnEmailLogin()).toMatchObject({ status: 'restored', hasOnboardedProfile: false });
  expect(await StorageService.getPeriodLogs()).toEqual([JANUARY, FEBRUARY]);
  expect(await StorageService.getProfile()).toMatchObject({ name: 'Asha', appMode: 'mother', birthDate: '' });
  await expectForcedPushAfter(800);
});

it('seals a vault of the older form anew', async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  const blob = encryptWithPassphrase(JSON.stringify({ periodLogs: [JANUARY] }), buildLegacyVaultPassphrase(ASHA.email));
  fakeServer({ [PULL]: { body: { vault: { encrypted_vault_blob: blob, algorithm: 'AES-256' } } }, [PUSH]: {} });
  await restoreOnEmailLogin();
  expect(await StorageService.getPeriodLogs()).toEqual([JANUARY]);
  await expectForcedPushAfter(1200);
});

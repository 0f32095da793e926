import { type FakeReply, fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failReadsOf, STORE_FAILURE } from '@test/storeFaults';
import { ASHA, PULL, PUSH, SPOILED, sealedVault, signInAsAsha, vaultHolding } from '@test/vaultFixtures';
import { apiService } from '@/api/apiService';
import { buildLegacyVaultPassphrase } from '@/api/vault/envelope';
import { isRestoreCutOff, putOffRestore } from '@/api/vault/uploadHold';
import { encryptWithPassphrase } from '@/platform/crypto';
import { keyValueStore } from '@/platform/keyValueStore';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { CloudSyncService } from './cloudSyncService';
import { restoreAccount } from './entry/restoreAccount';

const SNAPSHOT = 'GET /sync/pull';
const REFUSED = { status: 401 };
const JANUARY = { id: '1', startDate: '2024-01-01' };
const FEBRUARY = { id: '2', startDate: '2024-02-01' };
const { getSyncState, pushIfDirty, restoreOnEmailLogin, upload } = CloudSyncService;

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

it('never gives the answer of an upload under way, which lacks her latest entry', async () => {
  const late = lateAnswer();
  const server = fakeServer({ [PUSH]: late.route });
  const earlier = upload();
  await late.asked;
  await StorageService.addOrUpdatePeriodLog(JANUARY);
  const later = upload();
  server.routes[PUSH] = { status: 500, body: { message: 'Down.' } };
  late.answer({});
  expect([await earlier, await later]).toEqual([
    { status: 'uploaded' },
    { status: 'failed', reason: 'server', message: 'Down.' },
  ]);
  server.routes[PUSH] = {};
  expect([await upload(), await upload()]).toEqual([{ status: 'uploaded' }, { status: 'unchanged' }]);
});

describe('the state', () => {
  const SYNCED_AT = '2024-06-01T00:00:00.000Z';
  const longCycles = ['2024-01-01', '2024-02-05', '2024-03-11', '2024-04-15', '2024-05-20'].map((startDate) => ({
    id: startDate,
    startDate,
  }));

  async function learnLengths() {
    calculateCyclePrediction({ ...SAMPLE_PROFILE }, longCycles);
    const { profile } = await StorageService.getFullVaultBundle();
    expect(profile?.avgCycleLength).toBeGreaterThan(SAMPLE_PROFILE.avgCycleLength);
  }

  function failToUpload() {
    fakeServer({ [PUSH]: OFFLINE });
    return upload(true);
  }

  async function failThenRestore() {
    const vault = await vaultHolding({ ...(await StorageService.getFullVaultBundle()) });
    await failToUpload();
    fakeServer({ [PULL]: vault });
    await apiService.pullVault();
  }

  const importOwnBackup = async () => StorageService.importBackup(await StorageService.exportBackup());

  async function meet(
    routes: Parameters<typeof fakeServer>[0],
    ask: () => Promise<unknown> = () => apiService.previewVaultRestore(),
  ) {
    fakeServer(routes);
    await expect(ask()).rejects.toBeDefined();
  }

  it.each([OFFLINE, REFUSED, { status: 413 }])('stays "never" while the first upload fails with %j', async (answer) => {
    fakeServer({ [PUSH]: answer });
    await upload(true);
    expect(await getSyncState()).toMatchObject({ status: 'never' });
    await importOwnBackup();
    expect(await getSyncState()).toMatchObject({ status: 'never' });
  });

  it.each<[string, string, () => unknown]>([
    ['synced', 'a wrong PIN', () => StorageService.recordFailedPinAttempt()],
    ['synced', 'an unlock', () => StorageService.recordAppLockLog('unlocked', '')],
    ['synced', 'a read notification', () => StorageService.markNotificationAsRead(1)],
    ['synced', 'a learned length', learnLengths],
    ['synced', 'a restore that follows a failed upload', failThenRestore],
    ['ahead', 'a length she sets', () => StorageService.updateProfile((own) => ({ ...own, avgCycleLength: 22 }))],
    ['ahead', 'a deleted period', () => StorageService.deletePeriodLog('2024-01-01')],
    ['unconfirmed', 'an unanswered upload', failToUpload],
    ['unconfirmed', 'a session refused anywhere', () => meet({ 'GET /pet': REFUSED }, apiService.getPetCompanion)],
    ['synced', 'a wrong password', () => meet({ 'POST /auth/login': REFUSED }, () => apiService.login(ASHA.email, ''))],
    ['unconfirmed', 'a look at a spoiled vault', () => meet({ [PULL]: SPOILED })],
    ['unconfirmed', 'a reply without a vault', () => meet({ [PULL]: {} })],
    [
      'synced',
      'a spoiled vault that is then replaced',
      () => meet({ [PULL]: SPOILED, [PUSH]: {} }).then(() => upload()),
    ],
    ['never', 'a look at a missing vault', () => meet({ [PULL]: { status: 404 } })],
    ['synced', 'a look without a connection', () => meet({ [PULL]: OFFLINE })],
    ['ahead', 'an import whose upload fails', () => importOwnBackup().then(failToUpload)],
    ['ahead', 'an import', importOwnBackup],
    ['ahead', 'a failed read', () => failReadsOf(STORAGE_KEYS.NOTES)],
  ])('is %s after %s', async (status, _event, happen) => {
    fakeServer({ [PUSH]: { body: { synced_at: SYNCED_AT } } });
    await StorageService.restoreFullVaultBundle({ profile: SAMPLE_PROFILE, periodLogs: longCycles });
    expect(await getSyncState()).toEqual({ status: 'never', lastSyncAt: null });
    await upload();
    expect(await getSyncState()).toEqual({ status: 'synced', lastSyncAt: SYNCED_AT });
    await happen();
    expect(await getSyncState()).toMatchObject({ status });
  });
});

it.each<[string, string, () => Promise<FakeReply | Error>]>([
  ['unreadable-vault', 'no key opens it', async () => SPOILED],
  ['offline', 'the connection is lost', async () => OFFLINE],
  [
    'offline',
    'its secret can’t be fetched',
    async () => {
      await StorageService.saveVaultSecret(null);
      return { body: { vault: await sealedVault({}, 'a secret not yet known') } };
    },
  ],
  ['server', 'the server fails', async () => ({ status: 500 })],
  ['offline', 'a login page answers instead', async () => ({ body: '<html>' })],
  [
    'phone',
    'it can’t be written',
    async () => {
      jest.spyOn(console, 'error').mockImplementation();
      const { restoreMergedVaultBundle } = StorageService;
      jest.spyOn(StorageService, 'restoreMergedVaultBundle').mockImplementation((...args) => {
        jest.spyOn(keyValueStore, 'multiRemove').mockRejectedValueOnce(STORE_FAILURE);
        return restoreMergedVaultBundle(...args);
      });
      return vaultHolding({ periodLogs: [JANUARY] });
    },
  ],
])('gives the reason "%s" for a vault when %s, in a sync and at sign-in', async (reason, _case, arrange) => {
  fakeServer({ [PUSH]: { status: 412 }, [PULL]: await arrange(), 'GET /auth/me': OFFLINE });
  expect(await upload(true)).toMatchObject({ status: 'failed', reason });
  expect(await restoreOnEmailLogin()).toMatchObject({ status: 'error', reason });
  expect(await upload()).toMatchObject({ status: 'failed', reason: 'restore-owed' });
});

it.each([
  ['the next start tries again once the profile has come', STORAGE_KEYS.PERIOD_LOGS, true],
  ['it is hers to go on without it in the first run', STORAGE_KEYS.PROFILE, false],
])('when the phone is too full for a backup, %s', async (_, tooLarge, isTriedAgain) => {
  jest.spyOn(console, 'error').mockImplementation();
  fakeServer({ [PULL]: await vaultHolding({ profile: SAMPLE_PROFILE, periodLogs: [JANUARY] }) });
  const { setItem } = keyValueStore;
  jest.spyOn(keyValueStore, 'setItem').mockImplementation(async (key, text) => {
    if (key === tooLarge) throw STORE_FAILURE;
    return setItem(key, text);
  });
  expect(await restoreAccount()).toMatchObject({ status: 'error', hasOnboardedProfile: isTriedAgain });
  putOffRestore();
  expect(await isRestoreCutOff()).toBe(isTriedAgain);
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
  expect(await StorageService.getPeriodLogs()).toMatchObject([JANUARY, FEBRUARY]);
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

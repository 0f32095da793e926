import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { type LiveServer, startLiveServer } from '@test/liveServer';
import { newEmail, newPhone, PASSWORD, type Phone, realFetch } from '@test/phones';
import { SAMPLE_PROFILE, sampleDays } from '@test/sampleData';
import { logPeriod, periodsOn, phonesOf, plantVault, storedVault } from '@test/syncedPhones';
import { STORAGE_KEYS } from '@/storage/keys';

const dataDir = mkdtempSync(path.join(tmpdir(), 'miravel-sync-'));
let server: LiveServer;

beforeAll(async () => {
  server = await startLiveServer({ dataDir });
});

afterAll(async () => {
  await server.stop();
  rmSync(dataDir, { recursive: true });
});

const { backedUpPhone, signedInPhone, restoredPhone } = phonesOf(() => server);

it('merges what two phones recorded offline, at sign-in and ever after', async () => {
  const { phone: first, email } = await backedUpPhone();
  await first.StorageService.saveDailyLog({ date: '2024-01-02', physicalSymptoms: ['ऐंठन'], mentalMoods: ['Calm'] });
  await first.CloudSyncService.pushIfDirty();

  const second = newPhone(server);
  await logPeriod(second, '2024-02-01');
  await second.StorageService.saveDailyLog({ date: '2024-01-02', physicalSymptoms: ['Acne'], mentalMoods: [] });
  await second.signIn(email);
  expect(await second.CloudSyncService.restoreOnEmailLogin()).toMatchObject({ hasOnboardedProfile: true });

  await logPeriod(first, '2024-03-01');
  await logPeriod(second, '2024-04-01');
  expect(await first.CloudSyncService.pushIfDirty()).toBe(true);
  expect(await second.CloudSyncService.pushIfDirty()).toBe(true);
  expect(await second.CloudSyncService.pushIfDirty()).toBe(false);

  const third = await restoredPhone(email);
  expect(await periodsOn(third)).toEqual(['2024-01-01', '2024-02-01', '2024-03-01', '2024-04-01']);
  expect((await third.StorageService.getDailyLogs())['2024-01-02']).toMatchObject({
    physicalSymptoms: ['ऐंठन', 'Acne'],
    mentalMoods: ['Calm'],
  });
});

it('loses nothing when another phone fills the new account first', async () => {
  const first = newPhone(server);
  await logPeriod(first, '2024-01-01');
  const second = await signedInPhone(await first.register());
  await logPeriod(second, '2024-02-01');
  await second.CloudSyncService.restoreOnEmailLogin();
  await first.CloudSyncService.restoreOnEmailLogin(null, { isNewAccount: true });
  await second.apiService.pullVault();
  expect([await periodsOn(first), await periodsOn(second)]).toEqual(Array(2).fill(['2024-01-01', '2024-02-01']));
});

it.each([
  ['sign-up', (phone: Phone) => phone.register(), { isNewAccount: true }, ['2024-02-01']],
  ['sign-in', async (phone: Phone) => phone.signIn((await backedUpPhone()).email), {}, ['2024-01-01', '2024-02-01']],
])('brings all her records together after a %s, whenever the app was closed', async (_way, enter, options, periods) => {
  const phone = newPhone(server);
  await phone.StorageService.saveProfile(SAMPLE_PROFILE);
  await logPeriod(phone, '2024-02-01');
  const moments: Pick<Phone, 'values' | 'secrets'>[] = [];
  for (const store of [phone.values, phone.secrets]) {
    store.set = (key, text) => {
      Map.prototype.set.call(store, key, text);
      moments.push({ values: new Map(phone.values), secrets: new Map(phone.secrets) });
      return store;
    };
  }
  await enter(phone);
  await phone.CloudSyncService.restoreOnEmailLogin(null, options);

  for (const { values, secrets } of moments) {
    const restarted = newPhone(server, (): typeof import('./entry/finishSignIn') => require('./entry/finishSignIn'));
    for (const [key, text] of values) restarted.values.set(key, text);
    for (const [key, text] of secrets) restarted.secrets.set(key, text);
    if (!(await restarted.apiService.getToken())) continue;
    await restarted.finishSignIn();
    expect(await restarted.CloudSyncService.getSyncState()).toMatchObject({ status: 'synced' });
    expect(await periodsOn(restarted)).toEqual(periods);
  }
});

it('keeps a profile change whose upload meets a newer vault', async () => {
  const { phone: first, email } = await backedUpPhone();
  const second = await restoredPhone(email);
  await logPeriod(second, '2024-02-01');
  await second.apiService.pushVault();

  await first.StorageService.updateProfile((profile) => ({ ...profile, nickname: 'Ashu' }));
  await first.apiService.pushVault();
  await second.apiService.pullVault();

  expect(await second.StorageService.getProfile()).toMatchObject({ nickname: 'Ashu' });
  expect(await periodsOn(first)).toEqual(['2024-01-01', '2024-02-01']);
});

it('lets a phone with nothing new take the other’s corrections, not undo them', async () => {
  const { phone: first, email } = await backedUpPhone();
  await first.StorageService.saveDailyLog({ date: '2024-01-02', flow: 'light' });
  await first.apiService.pushVault();
  const second = await restoredPhone(email);
  await second.StorageService.saveDailyLog({ date: '2024-01-02', flow: 'heavy' });
  await second.apiService.pushVault();

  await first.apiService.pushVault();
  await second.apiService.pullVault();
  expect((await second.StorageService.getDailyLogs())['2024-01-02']).toMatchObject({ flow: 'heavy' });
});

it('brings no old period back when its start was corrected', async () => {
  const { phone, email } = await backedUpPhone();
  await (await restoredPhone(email)).apiService.pushVault();
  const corrected = { id: '2024-01-01', startDate: '2024-01-03' };
  await phone.StorageService.addOrUpdatePeriodLog(corrected);
  await phone.apiService.pushVault();
  expect(await phone.StorageService.getPeriodLogs()).toEqual([corrected]);
});

it('mends a damaged history from the vault instead of uploading what was logged over it', async () => {
  const { phone, email } = await backedUpPhone();
  phone.values.set(STORAGE_KEYS.PERIOD_LOGS, '[{"id":');
  await logPeriod(phone, '2024-02-01');
  expect(await phone.CloudSyncService.pushIfDirty()).toBe(true);
  expect(await periodsOn(await restoredPhone(email))).toEqual(['2024-01-01', '2024-02-01']);
});

it('opens the backup after a password reset, and leaves nothing after a deletion', async () => {
  const { email } = await backedUpPhone();
  const phone = newPhone(server);
  await phone.apiService.forgotPassword(email);
  await phone.apiService.resetPassword(email, (await server.lastCode(email)) ?? '', PASSWORD);
  await phone.apiService.pullVault();
  expect(await periodsOn(phone)).toEqual(['2024-01-01']);

  await phone.apiService.deleteAccount();
  expect(phone.values.size + phone.secrets.size).toBe(0);
  await expect(phone.signIn(email)).rejects.toMatchObject({ status: 401 });
});

it('loses nothing when the server dies in the middle of a push', async () => {
  const { phone, email } = await backedUpPhone();
  await logPeriod(phone, '2024-02-01');
  await phone.StorageService.restoreFullVaultBundle({ dailyLogs: sampleDays('2024-02-01', 1000) });
  jest.spyOn(globalThis, 'fetch').mockImplementationOnce(async (url, init) => {
    const [reply] = await Promise.all([realFetch(url, init), server.stop('SIGKILL')]);
    return reply;
  });
  await expect(phone.apiService.pushVault()).rejects.toMatchObject({ isNetworkError: true });

  await server.restart();
  expect(await periodsOn(await restoredPhone(email))).toContain('2024-01-01');
  expect(await phone.CloudSyncService.pushIfDirty()).toBe(true);
  expect(await periodsOn(await restoredPhone(email))).toEqual(['2024-01-01', '2024-02-01']);
});

it('guards the backup, across a restart, when its download breaks off', async () => {
  const { phone: first, email } = await backedUpPhone();
  const reply = JSON.stringify({ vault: await storedVault(first) });
  const dying = createServer((_request, response) => {
    response.write(reply.slice(0, reply.length / 2), () => response.socket?.end());
  }).listen(0, '127.0.0.1');
  await once(dying, 'listening');

  const second = await signedInPhone(email);
  const { port } = dying.address() as AddressInfo;
  second.apiService.getBaseUrl = async () => `http://127.0.0.1:${port}`;
  const result = await second.CloudSyncService.restoreOnEmailLogin();
  dying.close();
  expect(result).toMatchObject({ status: 'error', reason: 'offline' });

  const restarted = second.restart();
  await restarted.StorageService.saveProfile({ ...SAMPLE_PROFILE, name: 'Fresh' });
  await expect(restarted.apiService.pushVault()).rejects.toMatchObject({ name: 'UploadOnHoldError' });
  expect(await restarted.CloudSyncService.restoreOnEmailLogin()).toMatchObject({ status: 'restored' });
  expect(await periodsOn(restarted)).toEqual(['2024-01-01']);
  expect(await restarted.CloudSyncService.isRestoreOwed()).toBe(false);
});

it.each([
  [
    'changed by one byte',
    async (owner: Phone) => {
      const vault = await storedVault(owner);
      const bytes = Buffer.from(vault?.encrypted_vault_blob ?? '', 'base64');
      bytes.writeUInt8(bytes.readUInt8(40) ^ 1, 40);
      return { ...vault, encrypted_vault_blob: bytes.toString('base64') };
    },
  ],
  ['of another account', async () => storedVault((await backedUpPhone()).phone)],
])('neither restores nor overwrites a vault %s, until she chooses to replace it', async (_case, spoiledVault) => {
  const { phone: first, email } = await backedUpPhone();
  await plantVault(first, await spoiledVault(first));

  const second = await signedInPhone(email);
  await logPeriod(second, '2024-05-01');
  expect(await second.CloudSyncService.restoreOnEmailLogin()).toMatchObject({
    status: 'error',
    reason: 'unreadable-vault',
    message: 'Unable to decrypt cloud vault with this account key.',
  });
  expect(await second.CloudSyncService.pushIfDirty(true)).toBe(false);
  expect(await first.CloudSyncService.upload(true)).toMatchObject({ status: 'failed', reason: 'unreadable-vault' });

  await second.apiService.pushVault(undefined, { replaceBackup: true });
  expect(await second.CloudSyncService.isRestoreOwed()).toBe(false);
  expect(await periodsOn(await restoredPhone(email))).toEqual(['2024-05-01']);
});

it('keeps the records when the token is revoked elsewhere, but not for the next person', async () => {
  const { phone, email } = await backedUpPhone();
  await phone.revokeToken();

  expect(await phone.CloudSyncService.pushIfDirty(true)).toBe(false);
  expect(await phone.apiService.resolveSessionUser()).toEqual({ user: null, hasToken: false });
  await phone.signIn(email);
  expect(await periodsOn(phone)).toEqual(['2024-01-01']);

  await phone.apiService.setToken(null);
  await phone.StorageService.saveCloudUser(null);
  await phone.register(newEmail('meera'));
  expect(await periodsOn(phone)).toEqual([]);
});

// SYNC_SOAK=1 makes this 1,000 pushes from 50 accounts.
const [ACCOUNTS, PUSHES] = process.env.SYNC_SOAK ? [50, 20] : [4, 3];

it(`mixes nothing over ${PUSHES} pushes from each of ${ACCOUNTS} accounts at once`, async () => {
  const dates = Object.keys(sampleDays('2024-06-30', PUSHES));
  async function pushAndComeBack() {
    const phone = newPhone(server);
    const email = await phone.register();
    for (const date of dates) {
      await phone.StorageService.saveDailyLog({ date, notes: email });
      await phone.apiService.pushVault();
    }
    await phone.apiService.logout();
    await phone.signIn(email);
    await phone.apiService.pullVault();
    expect(Object.values(await phone.StorageService.getDailyLogs())).toEqual(
      dates.map((date) => ({ date, notes: email })),
    );
  }
  await Promise.all(Array.from({ length: ACCOUNTS }, pushAndComeBack));
});

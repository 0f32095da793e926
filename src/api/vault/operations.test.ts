import { fakeStores } from '@test/device/stores';
import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { failNextWrite, failReadsOf } from '@test/storeFaults';
import { ASHA, PULL, PUSH, signInAsAsha, vaultHolding } from '@test/vaultFixtures';
import { ignoreFailure } from '@/base/failures';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { apiService } from '../apiService';
import { holdUploads } from './uploadHold';

const JANUARY = { id: '1', startDate: '2024-01-01' };
const FEBRUARY = { id: '2', startDate: '2024-02-01' };
const ME = 'GET /auth/me';

beforeEach(signInAsAsha);

describe('a push', () => {
  async function duringSeal(act: () => Promise<void>) {
    jest.spyOn(StorageService, 'getDeviceId').mockImplementation(() => act().then(() => 'phone'));
  }

  it.each<[string, () => Promise<unknown>, string]>([
    ['of another account’s records', () => StorageService.saveAccountOwnerEmail('meera@example.org'), 'mismatch'],
    ['of records whose owner can’t be read', async () => failReadsOf(STORAGE_KEYS.ACCOUNT_OWNER_EMAIL), 'disk'],
    ['whose secret can’t be learned', () => StorageService.saveVaultSecret(null), 'Unable to connect'],
    ['while signed out', () => apiService.clearSessionAndLocalAccountData(), 'Authentication key unavailable'],
    ['that was being sealed when her session ended', () => duringSeal(() => apiService.setToken('new')), 'signed out'],
    ['that was being sealed when a restore fell due', () => duringSeal(holdUploads), 'has not been restored'],
  ])('%s is never sent', async (_case, arrange, message) => {
    const server = fakeServer({ [PUSH]: {}, [ME]: OFFLINE });
    await arrange();
    await expect(apiService.pushVault()).rejects.toThrow(message);
    expect(server.sent()).not.toContain(PUSH);
  });

  it('goes without a secret when the account has none', async () => {
    fakeServer({ [PUSH]: {}, [ME]: { body: { user: ASHA } } });
    await StorageService.saveVaultSecret(null);
    expect(await apiService.pushVault()).toMatchObject({ success: true });
  });

  it('does not count as a backup when the server refuses in words only', async () => {
    fakeServer({ [PUSH]: { body: { success: false, message: 'Full.' } } });
    await expect(apiService.pushVault()).rejects.toThrow('Full.');
    expect([await StorageService.getLastVaultHash(), await StorageService.getLastSyncAt()]).toEqual([null, null]);
  });

  it('waits for the one before it and names the vault that one made', async () => {
    const { requests } = fakeServer({ [PUSH]: { body: { synced_at: 'noon' } } });
    await Promise.all([apiService.pushVault(), apiService.pushVault()]);
    expect(requests.map(({ headers }) => headers['If-Match'])).toEqual([undefined, 'noon']);
  });

  it('gives up at the third try when the vault keeps changing', async () => {
    const server = fakeServer({ [PUSH]: { status: 412 }, [PULL]: await vaultHolding({}) });
    await expect(apiService.pushVault()).rejects.toMatchObject({ status: 412 });
    expect(server.sent()).toEqual([PUSH, PULL, PUSH, PULL, PUSH]);
  });

  it('keeps the session when only the vault refuses the token', async () => {
    fakeServer({ [PUSH]: { status: 401 }, [ME]: { body: { user: ASHA } } });
    await expect(apiService.pushVault()).rejects.toMatchObject({ status: 401 });
    expect(await apiService.getToken()).toBe('token');
  });
});

describe('a pull', () => {
  it('opens the vault with the secret of its own reply, and mends a damaged record', async () => {
    fakeServer({ [PULL]: await vaultHolding({ periodLogs: [JANUARY] }) });
    await StorageService.saveVaultSecret('stale');
    fakeStores.values.set(STORAGE_KEYS.PERIOD_LOGS, '[{"id":');
    expect(await apiService.pullVault()).toMatchObject({ merged: false });
    expect(await StorageService.getPeriodLogs()).toEqual([JANUARY]);
    expect(await StorageService.getAccountOwnerEmail()).toBe(ASHA.email);
  });

  it.each([
    [undefined, [JANUARY]],
    ['merge' as const, [JANUARY, FEBRUARY]],
  ])('in mode %s, with a period logged at the last moment, leaves %j', async (mode, periods) => {
    fakeServer({ [PULL]: await vaultHolding({ periodLogs: [JANUARY] }) });
    const { restoreMergedVaultBundle } = StorageService;
    jest.spyOn(StorageService, 'restoreMergedVaultBundle').mockImplementation((...args) => {
      StorageService.addOrUpdatePeriodLog(FEBRUARY);
      return restoreMergedVaultBundle(...args);
    });
    await apiService.pullVault(undefined, { mode });
    expect(await StorageService.getPeriodLogs()).toEqual(periods);
    expect((await StorageService.getLastVaultHash()) === null).toBe(mode === 'merge');
  });

  it('in mode merge leaves the phone its PIN when the vault has none', async () => {
    fakeServer({ [PULL]: await vaultHolding({ appLock: { enabled: false } }) });
    await StorageService.restoreFullVaultBundle({ appLock: { enabled: true, pinHash: 'hash' } });
    await apiService.pullVault(undefined, { mode: 'merge' });
    expect(await StorageService.getAppLock()).toMatchObject({ pinHash: 'hash' });
  });

  it.each([
    ['meera@example.org', ASHA.email, 'this backup belongs to a different email account'],
    [ASHA.email, 'meera@example.org', 'local device records belong to another email account'],
  ])('of a vault of %s onto a phone of %s is refused', async (ownerEmail, phoneOwner, message) => {
    fakeServer({ [PULL]: await vaultHolding({ ownerEmail, periodLogs: [JANUARY] }) });
    await StorageService.saveAccountOwnerEmail(phoneOwner);
    await expect(apiService.pullVault()).rejects.toThrow(message);
    expect(await StorageService.getPeriodLogs()).toEqual([]);
  });

  it('reports a failed write', async () => {
    fakeServer({ [PULL]: await vaultHolding({ periodLogs: [JANUARY] }) });
    jest.spyOn(console, 'error').mockImplementation();
    failNextWrite();
    await expect(apiService.pullVault()).rejects.toThrow('Failed to restore decrypted records into device storage.');
    expect(await StorageService.getLastSyncAt()).toBeNull();
  });
});

describe('a sign-out', () => {
  const storedKeys = () => [...fakeStores.values.keys(), ...fakeStores.secrets.keys()];

  it.each([
    [PUSH, () => apiService.pushVault()],
    [PULL, () => apiService.pullVault()],
  ])('during %s leaves the phone empty', async (route, sync) => {
    const late = lateAnswer();
    fakeServer({ [route]: late.route });
    const syncing = sync().catch(ignoreFailure);
    await late.asked;
    await apiService.logout();
    late.answer(await vaultHolding({ periodLogs: [JANUARY] }));
    await syncing;
    expect(storedKeys()).toEqual([]);
  });

  it('after the vault was opened still stops its write', async () => {
    fakeServer({ [PULL]: await vaultHolding({ periodLogs: [JANUARY] }) });
    jest.spyOn(StorageService, 'readAccountOwnerEmail').mockImplementation(() => apiService.logout().then(() => null));
    await expect(apiService.pullVault()).rejects.toThrow('signed out');
    expect(storedKeys()).toEqual([]);
  });
});

import { fakeStores } from '@test/device/stores';
import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { countNotices, STORE_FAILURE, storedTexts, storeRecords } from '@test/storeFaults';
import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS } from './keys';
import { StorageService } from './storageService';

const PERIODS = samplePeriods('2024-08-01', 2);

it('carries every record to another phone and unites the read marks', async () => {
  await StorageService.saveProfile(SAMPLE_PROFILE);
  await StorageService.savePeriodLogs(PERIODS);
  await StorageService.saveDailyLog({ date: '2024-08-01', waterMl: 500 });
  await StorageService.saveEncryptedNote('title', 'text', 'key');
  await StorageService.saveSecuritySettings({ passwordHash: 'hash' });
  await StorageService.recordFailedPinAttempt();
  await StorageService.recordAppLockLog('failed_attempt', 'Incorrect PIN attempt #1');
  await StorageService.saveWidgetSettings({ ...(await StorageService.getWidgetSettings()), showWaterWidget: false });
  await StorageService.markNotificationAsRead(1);
  const [before, bundle] = [storedTexts(), await StorageService.getFullVaultBundle()];

  fakeStores.values.clear();
  storeRecords({ [STORAGE_KEYS.READ_NOTIFICATIONS]: ['2'], [STORAGE_KEYS.SECURITY]: { securityQuestion: 'Pet?' } });
  expect(await countNotices(() => StorageService.restoreFullVaultBundle(bundle))).toBe(4);
  expect(storedTexts()).toEqual({ ...before, [STORAGE_KEYS.READ_NOTIFICATIONS]: '["2","1"]' });
});

it('skips parts of the wrong kind and entries that are no records', async () => {
  await StorageService.savePeriodLogs(PERIODS);
  const bundle = { profile: 'x', periodLogs: {}, dailyLogs: [], appLock: true, notes: [null] };
  expect(await StorageService.restoreFullVaultBundle(bundle)).toBe(true);
  expect(await StorageService.restoreFullVaultBundle('text')).toBe(false);
  expect(storedTexts()).toEqual({ [STORAGE_KEYS.PERIOD_LOGS]: JSON.stringify(PERIODS), [STORAGE_KEYS.NOTES]: '[]' });
});

it('gives no bundle to upload when a main record is damaged, but one to compare', async () => {
  fakeStores.values.set(STORAGE_KEYS.SECURITY, '{"pass');
  expect((await StorageService.getFullVaultBundle()).security).toEqual({});
  fakeStores.values.set(STORAGE_KEYS.NOTES, '[{"id');
  await expect(StorageService.getFullVaultBundle()).rejects.toThrow('damaged');
  expect((await StorageService.getReadableVaultBundle()).notes).toEqual([]);
});

it.each([
  ['an upload', () => StorageService.getFullVaultBundle()],
  ['a comparison', () => StorageService.getReadableVaultBundle()],
  ['a merge', () => StorageService.restoreMergedVaultBundle((local) => local)],
])('gives no bundle for %s when even a small record cannot be read', async (_use, gather) => {
  jest.spyOn(keyValueStore, 'getItem').mockImplementation(async (key) => {
    if (key === STORAGE_KEYS.APP_LOCK) throw STORE_FAILURE;
    return null;
  });
  await expect(gather()).rejects.toBe(STORE_FAILURE);
});

it('loses no period that is logged while a merge runs', async () => {
  const [, outcome] = await Promise.all([
    StorageService.addOrUpdatePeriodLog({ id: 'before', startDate: '2024-01-01' }),
    StorageService.restoreMergedVaultBundle((local) => ({ periodLogs: [...local.periodLogs, ...PERIODS] })),
    StorageService.addOrUpdatePeriodLog({ id: 'during', startDate: '2024-09-01' }),
  ]);
  expect(outcome).toBe('restored');
  expect((await StorageService.getPeriodLogs()).map(({ id }) => id)).toEqual(['before', '1001', '1002', 'during']);
});

it('writes nothing when the session has ended by the last check', async () => {
  const isSignedIn = async () => (await StorageService.getAuthToken()) !== null;
  expect(await StorageService.restoreMergedVaultBundle(() => ({ periodLogs: PERIODS }), isSignedIn)).toBe('abandoned');
  expect(storedTexts()).toEqual({});
});

import { fakeStores } from '@test/device/stores';
import { failNextRead, STORE_FAILURE } from '@test/storeFaults';
import { STORAGE_KEYS } from './keys';
import { StorageService } from './storageService';

const LOCK = { enabled: true, biometricEnabled: false, lockAfterSeconds: 0, failedAttempts: 0, pinHash: 'hash' };

it('hashes a value whatever its case and the space around it', () => {
  expect(StorageService.hashValue(' ABC\n')).toBe('ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad');
});

it.each([
  [4, 7],
  [5, 31_000],
  [9, 31_000],
  [10, 301_000],
  [24, 3_601_000],
  [100, 7_201_000],
])('after wrong PIN number %i the lock time ends at %i, until a reset', async (failedAttempts, lockedUntil) => {
  jest.spyOn(Date, 'now').mockReturnValue(1000);
  await StorageService.saveAppLock({ ...LOCK, failedAttempts: failedAttempts - 1, lockedUntil: 7 });
  expect(await StorageService.recordFailedPinAttempt()).toEqual({ ...LOCK, failedAttempts, lockedUntil });
  expect(await StorageService.getAppLock()).toEqual({ ...LOCK, failedAttempts, lockedUntil });
  await StorageService.resetFailedPinAttempts();
  expect(await StorageService.getAppLock()).toStrictEqual(LOCK);
});

it('takes damaged text for no lock, but not a failed read', async () => {
  fakeStores.values.set(STORAGE_KEYS.APP_LOCK, '{"enab');
  expect((await StorageService.readAppLock()).enabled).toBe(false);
  failNextRead();
  await expect(StorageService.readAppLock()).rejects.toBe(STORE_FAILURE);
});

it('keeps the 150 newest lock events', async () => {
  for (let count = 1; count <= 151; count++) await StorageService.recordAppLockLog('failed_attempt', `#${count}`);
  const log = await StorageService.getAppLockLogs();
  expect([log.length, log[0]?.details, log.at(-1)?.details]).toEqual([150, '#151', '#2']);
});

import { fakeStores } from '@test/device/stores';
import { countNotices, failNextWrite, STORE_FAILURE, storedTexts, storeRecords } from '@test/storeFaults';
import { protectedStorage } from '@/platform/protectedStorage';
import { AUTH_TOKEN_KEY, STORAGE_KEYS } from './keys';
import { StorageService } from './storageService';

describe.each([
  [STORAGE_KEYS.VAULT_SECRET, StorageService.getVaultSecret, StorageService.saveVaultSecret],
  [AUTH_TOKEN_KEY, StorageService.getAuthToken, StorageService.saveAuthToken],
])('%s', (key, get, save) => {
  it('never lies in the readable store', async () => {
    await save(' s3cret ');
    expect([await get(), storedTexts()]).toEqual(['s3cret', {}]);
    await save('');
    expect(await get()).toBeNull();
  });

  it('loses an old readable copy only once the protected one is written', async () => {
    fakeStores.values.set(key, 'old');
    jest.spyOn(protectedStorage, 'setItem').mockRejectedValueOnce(STORE_FAILURE);
    expect([await get(), storedTexts()]).toEqual(['old', { [key]: 'old' }]);
    expect([await get(), storedTexts()]).toEqual(['old', {}]);
    expect(await protectedStorage.getItem(key)).toBe('old');
  });

  it('is not brought back by a move that overlaps an erase', async () => {
    fakeStores.values.set(key, 'old');
    await Promise.all([get(), StorageService.clearAllData(), get()]);
    expect(await get()).toBeNull();
  });
});

it('keeps the owner e-mail in one spelling and removes an empty one', async () => {
  await StorageService.saveAccountOwnerEmail(' Asha@Example.org ');
  expect(storedTexts()).toEqual({ [STORAGE_KEYS.ACCOUNT_OWNER_EMAIL]: 'asha@example.org' });
  await StorageService.saveAccountOwnerEmail('');
  expect(storedTexts()).toEqual({});
});

it('makes one device id for callers that ask at once, and stores no fallback', async () => {
  failNextWrite();
  expect(await StorageService.getDeviceId()).toMatch(/^mv_fallback_/);
  const [one, other] = await Promise.all([StorageService.getDeviceId(), StorageService.getDeviceId()]);
  expect(one).toMatch(/^mv_[0-9a-z]+_[0-9a-z]{8}$/);
  expect([other, storedTexts()[STORAGE_KEYS.DEVICE_ID]]).toEqual([one, one]);
});

it('compares notification ids as text and notifies only of news', async () => {
  const list = [42, '43', 44].map((id) => ({ id, title: 'Hello', message: '' }));
  expect(await countNotices(() => StorageService.saveCachedNotifications(list))).toBe(1);
  expect(await countNotices(() => StorageService.saveCachedNotifications(list))).toBe(0);
  expect(await countNotices(() => StorageService.markNotificationAsRead(42))).toBe(1);
  expect(await countNotices(() => StorageService.markNotificationAsRead('42'))).toBe(0);
  await StorageService.markAllNotificationsAsRead([43, 42]);
  expect(await StorageService.getReadNotificationIds()).toEqual(['42', '43']);
  expect(await StorageService.isNotificationRead(43)).toBe(true);
  expect(await StorageService.getUnreadNotificationCount()).toBe(1);
});

it.each([
  [{ tracker_name: 'Asha' }, 'a', 0, 'a'],
  [{ tracker_name: 'Asha' }, 'b', 1, 'b'],
  [{ tracker_name: 'Asha' }, undefined, 0, 'a'],
  [null, undefined, 1, 'a'],
])('caching partner data %j with hash %s sends %i notices and leaves hash %s', async (status, hash, notices, kept) => {
  await StorageService.savePartnerCycleData({ tracker_name: 'Asha' }, 'a');
  expect(await countNotices(() => StorageService.savePartnerCycleData(status, hash))).toBe(notices);
  expect(await StorageService.getPartnerCycleData()).toEqual(status);
  expect(await StorageService.getPartnerPayloadHash()).toBe(kept);
});

it('lists a dismissed gift once but counts every dismissal', async () => {
  await StorageService.dismissGift('tea', 'drinks');
  await StorageService.dismissGift('tea', 'drinks');
  expect(await StorageService.getDismissedGiftState()).toEqual({ ids: ['tea'], subCategoryCounts: { drinks: 2 } });
});

it('toggles favourites, latest first, and answers also when the write fails', async () => {
  storeRecords({ [STORAGE_KEYS.FAVORITE_STORE_ITEMS]: ['tea', 7] });
  expect(await StorageService.toggleFavoriteStoreId('pads')).toEqual(['pads', 'tea']);
  failNextWrite();
  expect(await StorageService.toggleFavoriteStoreId('tea')).toEqual(['pads']);
  expect(await StorageService.getFavoriteStoreIds()).toEqual(['pads', 'tea']);
});

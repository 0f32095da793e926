import { fakeFiles } from '@test/device/files';
import { fakeStores } from '@test/device/stores';
import { countNotices, STORE_FAILURE, storedTexts } from '@test/storeFaults';
import type { View } from 'react-native';
import { keyValueStore } from '@/platform/keyValueStore';
import { viewCapture } from '@/platform/viewCapture';
import { STORAGE_KEYS, setAsideKey } from './keys';
import { StorageService } from './storageService';

const { PROFILE, DEVICE_ID, CLOUD_USER } = STORAGE_KEYS;
const TODOS = '@zididevoved_todos_v1';
const KEYS = [PROFILE, setAsideKey(PROFILE), 'miravel_widgets', '@miravel_push_token', CLOUD_USER, DEVICE_ID, TODOS];

const secrets = () => Promise.all([StorageService.getAuthToken(), StorageService.getVaultSecret()]);

beforeEach(async () => {
  for (const key of KEYS) fakeStores.values.set(key, '{}');
  await StorageService.saveAuthToken('token');
  await StorageService.saveVaultSecret('secret');
  jest.spyOn(console, 'error').mockImplementation();
});

describe.each(['can', 'cannot'])('when the keys %s be listed', (canList) => {
  beforeEach(() => {
    if (canList === 'can') fakeStores.values.set('@miravel_unheard_of', '{}');
    else jest.spyOn(keyValueStore, 'getAllKeys').mockRejectedValue(STORE_FAILURE);
  });

  it('erases everything of ours, secrets included', async () => {
    expect(await countNotices(() => StorageService.clearAllData())).toBe(1);
    expect(Object.keys(storedTexts())).toEqual([TODOS]);
    expect(fakeStores.remnants).toEqual([]);
    expect(await secrets()).toEqual([null, null]);
  });

  it('spares the preferences and stays silent on request', async () => {
    expect(await countNotices(() => StorageService.clearAllData({ preservePreferences: true, silent: true }))).toBe(0);
    expect(Object.keys(storedTexts())).toEqual([DEVICE_ID, TODOS]);
  });

  it('leaves the user signed in before a restore', async () => {
    expect(await countNotices(() => StorageService.clearAccountDataBeforeRestore())).toBe(0);
    expect(Object.keys(storedTexts())).toEqual([CLOUD_USER, DEVICE_ID, TODOS]);
    expect(await secrets()).toEqual(['token', 'secret']);
  });
});

it('takes the copies of all that she shared or picked along, and no other file', async () => {
  const others = ['file:///documents/SQLite/store', 'file:///documents/profile_avatar_1.jpg'];
  const copies = [
    'file:///documents/ZididevOved_Report_2026-06-17.csv',
    'file:///cache/Print/a1.pdf',
    'file:///cache/DocumentPicker/b2.jpg',
    'file:///cache/ZididevOved_Backup_1.miravel',
  ];
  for (const uri of [...others, ...copies]) fakeFiles.contents.set(uri, '');
  await viewCapture.toPng({} as View);
  await StorageService.clearAllData();
  expect([...fakeFiles.contents.keys()]).toEqual(others);
});

it('tells the app of the erase although the file could not be written anew', async () => {
  jest.spyOn(keyValueStore, 'wipeRemoved').mockRejectedValue(STORE_FAILURE);
  expect(await countNotices(() => StorageService.clearAllData())).toBe(1);
});

it('rejects when nothing can be removed', async () => {
  jest.spyOn(keyValueStore, 'multiRemove').mockRejectedValue(STORE_FAILURE);
  await expect(StorageService.clearAllData()).rejects.toBe(STORE_FAILURE);
});

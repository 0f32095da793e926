import { fakeStores } from '@test/device/stores';
import { SAMPLE_PROFILE, sampleDays } from '@test/sampleData';
import { countNotices, failNextRead, failNextWrite, STORE_FAILURE, storedTexts, storeRecords } from '@test/storeFaults';
import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS } from './keys';
import { changeRecord } from './records';
import { StorageService } from './storageService';
import { waterAmountMl, withWater } from './water';

const DAY = '2024-08-01';
const PERIOD = { id: '1', startDate: DAY };

describe('profile', () => {
  it.each([
    [undefined, true, 'mother', true],
    ['partner', true, 'partner', false],
    ['period', true, 'period', true],
    ['holiday', undefined, 'period', false],
  ])('reads mode %s with pregnancy flag %s as %s and %s', async (appMode, isPregnancyMode, mode, flag) => {
    storeRecords({ [STORAGE_KEYS.PROFILE]: { appMode, isPregnancyMode } });
    expect(await StorageService.getProfile()).toEqual({ appMode: mode, isPregnancyMode: flag });
  });

  it('drops the pregnancy flag of a period profile on saving', async () => {
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, isPregnancyMode: true });
    expect(await StorageService.getProfile()).toEqual(SAMPLE_PROFILE);
  });

  it('is not brought into being by an update, unless a fresh one is given', async () => {
    await StorageService.updateProfile((profile) => ({ ...profile, name: 'Mira' }));
    expect(storedTexts()).toEqual({});
    await StorageService.updateProfile((profile) => ({ ...profile, name: 'Mira' }), SAMPLE_PROFILE);
    expect(await StorageService.getProfile()).toEqual({ ...SAMPLE_PROFILE, name: 'Mira' });
  });

  it('tells a failed read from a first run and from damaged text', async () => {
    fakeStores.values.set(STORAGE_KEYS.PROFILE, '{"name');
    expect(await StorageService.readProfile()).toBeNull();
    failNextRead();
    await expect(StorageService.readProfile()).rejects.toBe(STORE_FAILURE);
    failNextRead();
    expect(await StorageService.getProfile()).toBeNull();
  });
});

it('merges a period by its id, removes what it lacks, keeps foreign fields and sorts', async () => {
  storeRecords({ [STORAGE_KEYS.PERIOD_LOGS]: [{ ...PERIOD, endDate: '2024-08-04', notes: 'x', source: 'old' }] });
  await StorageService.addOrUpdatePeriodLog({ id: '2', startDate: '2024-07-01' });
  await StorageService.addOrUpdatePeriodLog({ ...PERIOD, endDate: '', flow: 'heavy' });
  expect(await StorageService.getPeriodLogs()).toEqual([
    { id: '2', startDate: '2024-07-01' },
    { ...PERIOD, flow: 'heavy', source: 'old' },
  ]);
});

it('replaces a saved day whole and leaves the others', async () => {
  const days = sampleDays(DAY, 2);
  storeRecords({ [STORAGE_KEYS.DAILY_LOGS]: days });
  await StorageService.saveDailyLog({ date: DAY, notes: 'rest' });
  expect(await StorageService.getDailyLogs()).toEqual({ ...days, [DAY]: { date: DAY, notes: 'rest' } });
});

it('counts every one of several overlapping glasses', async () => {
  const drink = () => StorageService.updateDailyLog(DAY, (day) => withWater(day, waterAmountMl(day) + 250));
  await Promise.all([drink(), drink(), drink()]);
  expect((await StorageService.getDailyLogs())[DAY]).toMatchObject({ waterMl: 750, waterGlasses: 3 });
});

it('writes nothing for a record handed back, but keeps a change made in place', async () => {
  await changeRecord<number[]>(STORAGE_KEYS.FAVORITE_STORE_ITEMS, [], (list) => list);
  expect(storedTexts()).toEqual({});
  await changeRecord<number[]>(STORAGE_KEYS.FAVORITE_STORE_ITEMS, [], (list) => {
    list.push(1);
    return list;
  });
  expect(storedTexts()).toEqual({ [STORAGE_KEYS.FAVORITE_STORE_ITEMS]: '[1]' });
});

it.each([
  ['text that is not JSON', '[{"id":"9","startDa'],
  ['JSON of another kind', '{"id":"9"}'],
])('puts %s aside before replacing it, or leaves it alone', async (_kind, text) => {
  fakeStores.values.set(STORAGE_KEYS.PERIOD_LOGS, text);
  expect(await StorageService.getPeriodLogs()).toEqual([]);
  failNextWrite();
  await expect(StorageService.savePeriodLogs([])).rejects.toBe(STORE_FAILURE);
  await StorageService.addOrUpdatePeriodLog(PERIOD);
  expect(storedTexts()).toEqual({
    [STORAGE_KEYS.PERIOD_LOGS]: JSON.stringify([PERIOD]),
    '@miravel_unreadable_period_logs': text,
  });
});

describe('after a failed read', () => {
  it.each([
    ['the profile', () => StorageService.updateProfile((profile) => ({ ...profile }), SAMPLE_PROFILE)],
    ['a period', () => StorageService.addOrUpdatePeriodLog(PERIOD)],
    ['a day', () => StorageService.saveDailyLog({ date: DAY })],
    ['a note', () => StorageService.saveEncryptedNote('title', 'text', 'key')],
    ['a wrong PIN', () => StorageService.recordFailedPinAttempt()],
    ['an unlock', () => StorageService.resetFailedPinAttempts()],
  ])('refuses to store %s', async (_what, change) => {
    failNextRead();
    await expect(change()).rejects.toBe(STORE_FAILURE);
    expect(storedTexts()).toEqual({});
  });

  it.each([
    ['a favourite', () => StorageService.toggleFavoriteStoreId('tea')],
    ['a dismissed gift', () => StorageService.dismissGift('tea')],
    ['a read mark', () => StorageService.markNotificationAsRead(1)],
    ['read marks', () => StorageService.markAllNotificationsAsRead([1])],
    ['a lock event', () => StorageService.recordAppLockLog('unlocked', 'Unlocked with PIN')],
    ['a device id', () => StorageService.getDeviceId()],
  ])('quietly leaves out %s', async (_what, change) => {
    jest.spyOn(console, 'error').mockImplementation();
    jest.spyOn(console, 'warn').mockImplementation();
    jest.spyOn(keyValueStore, 'getItem').mockRejectedValue(STORE_FAILURE);
    await change();
    expect(storedTexts()).toEqual({});
  });
});

describe('change notices', () => {
  it('come in order, after the write and past a failing listener', async () => {
    const logged = jest.spyOn(console, 'error').mockImplementation();
    const seen: unknown[] = [];
    const unsubscribes = [
      StorageService.subscribe(() => seen.push(storedTexts()[STORAGE_KEYS.PERIOD_LOGS])),
      StorageService.subscribe(() => {
        throw STORE_FAILURE;
      }),
      StorageService.subscribe(() => seen.push('third')),
    ];
    await StorageService.deletePeriodLog('unknown');
    for (const unsubscribe of unsubscribes) unsubscribe();
    StorageService.notifyDataMutation();
    expect(seen).toEqual(['[]', 'third']);
    expect(logged).toHaveBeenCalledWith('Storage listener execution error:', STORE_FAILURE);
  });

  it('are not sent for a failed write or for an update that changes nothing', async () => {
    await StorageService.saveProfile(SAMPLE_PROFILE);
    const notices = await countNotices(async () => {
      await StorageService.updateProfile((profile) => profile);
      await StorageService.updatePeriodLogs((logs) => logs);
      await StorageService.updateDailyLog(DAY, (day) => day);
      failNextWrite();
      await expect(StorageService.saveDailyLog({ date: DAY })).rejects.toBe(STORE_FAILURE);
    });
    expect(notices).toBe(0);
  });
});

import { type LiveServer, startLiveServer } from '@test/liveServer';
import { meddleWithNext, type Phone } from '@test/phones';
import { SAMPLE_PROFILE } from '@test/sampleData';
import {
  beforeReplyTo,
  changeProfile,
  logPeriod,
  lostConnection,
  PULL_PATH,
  PUSH_PATH,
  periodsOn,
  phonesOf,
  plantVault,
  recordsOn,
  storedVault,
  sync,
  uploadWithLostReply,
  withFailingWrites,
} from '@test/syncedPhones';
import { sealedVault } from '@test/vaultFixtures';
import { buildAccountVaultPassphrase } from '@/api/vault/envelope';
import { STORAGE_KEYS } from '@/storage/keys';
import { DEFAULT_APP_LOCK } from '@/storage/security';

const { PROFILE, PERIOD_LOGS, DAILY_LOGS, NOTES, SECURITY, APP_LOCK, VAULT_FINGERPRINTS, LAST_SYNC_AT } = STORAGE_KEYS;
const [JANUARY, FEBRUARY, MARCH, APRIL] = ['2024-01-01', '2024-02-01', '2024-03-01', '2024-04-01'] as const;
const DAY = { date: JANUARY, physicalSymptoms: ['Cramps', 'Acne'], waterMl: 750, notes: 'A long day' };
const SHARED = {
  profile: { ...SAMPLE_PROFILE, nickname: 'Ashu', appMode: 'mother', pregnancyDueDate: '2024-11-01' },
  periodLogs: [
    { id: JANUARY, startDate: JANUARY },
    { id: FEBRUARY, startDate: FEBRUARY, endDate: '2024-02-05' },
  ],
  dailyLogs: { [JANUARY]: DAY },
  notes: [{ id: 'note', title: 'Hello', isPinned: true, updatedAt: '2024-01-01T00:00:00.000Z' }],
  security: { passwordHash: 'old', sealedPasswords: ['under the old one'] },
  appLock: { ...DEFAULT_APP_LOCK, enabled: true, pinHash: 'pin' },
};

let server: LiveServer;
let email: string;
let first: Phone;
let second: Phone;
const { backedUpPhone, restoredPhone } = phonesOf(() => server);

beforeAll(async () => {
  server = await startLiveServer();
  ({ phone: first, email } = await backedUpPhone());
  second = await restoredPhone(email);
});

afterAll(() => server.stop());

beforeEach(async () => {
  await first.StorageService.restoreFullVaultBundle(SHARED);
  await first.apiService.pushVault(undefined, { replaceBackup: true });
  await second.apiService.pullVault();
});

const takeIn = (phone: Phone) => phone.apiService.pullVault(undefined, { mode: 'merge' });

async function signInAgain(phone: Phone) {
  await phone.signIn(email);
  expect(await phone.CloudSyncService.restoreOnEmailLogin()).toMatchObject({ status: 'restored' });
}

async function expectPeriodsOnBoth(periods: string[]) {
  await sync(first, second);
  await takeIn(first);
  expect([await periodsOn(first), await periodsOn(second)]).toEqual([periods, periods]);
}

const CORRECTIONS: Record<string, (store: Phone['StorageService']) => Promise<unknown>> = {
  'a deleted period': (store) => store.deletePeriodLog(FEBRUARY),
  'a moved period': (store) => store.addOrUpdatePeriodLog({ id: JANUARY, startDate: '2024-01-03' }),
  'a period reopened': (store) => store.addOrUpdatePeriodLog({ id: FEBRUARY, startDate: FEBRUARY }),
  'a removed symptom': (store) => store.saveDailyLog({ ...DAY, physicalSymptoms: ['Acne'] }),
  'less water and a shorter note': (store) => store.saveDailyLog({ ...DAY, waterMl: 250, notes: 'A day' }),
  'a deleted diary note': (store) => store.deleteEncryptedNote('note'),
  'a removed nickname': () => changeProfile(first, { nickname: undefined }),
  'an ended pregnancy': () => changeProfile(first, { appMode: 'period', pregnancyDueDate: undefined }),
  'a removed PIN': (store) => store.saveAppLock(DEFAULT_APP_LOCK),
  'a new diary password': (store) => store.saveSecuritySettings({ passwordHash: 'new', sealedPasswords: ['anew'] }),
};

const ROADS: Record<string, (correct: () => Promise<void>) => Promise<void>> = {
  async 'a lost reply'(correct) {
    await uploadWithLostReply(first);
    await correct();
    await sync(first);
  },
  async 'a new sign-in'(correct) {
    await correct();
    await first.revokeToken();
    expect(await first.CloudSyncService.upload()).toMatchObject({ status: 'failed', reason: 'signed-out' });
    await signInAgain(first);
  },
  async 'an idle second phone'(correct) {
    await correct();
    await sync(first, second);
    await takeIn(first);
  },
};

describe.each(Object.entries(ROADS))('%s', (_road, travel) => {
  it.each(Object.entries(CORRECTIONS))('does not undo %s', async (_correction, correct) => {
    let corrected = await recordsOn(first);
    await travel(async () => {
      await correct(first.StorageService);
      expect(await recordsOn(first)).not.toEqual(corrected);
      corrected = await recordsOn(first);
    });
    expect(await takeIn(second)).toMatchObject({ merged: false });
    expect([await recordsOn(first), await recordsOn(second)]).toEqual([corrected, corrected]);
  });
});

it('settles on one first password and one first PIN, and keeps the way to the other’s notes', async () => {
  await first.StorageService.restoreFullVaultBundle({ security: {}, appLock: DEFAULT_APP_LOCK });
  await first.apiService.pushVault(undefined, { replaceBackup: true });
  await second.apiService.pullVault();
  for (const [name, { StorageService }] of Object.entries({ first, second })) {
    await StorageService.saveSecuritySettings({ passwordHash: name, sealedPasswords: [name] });
    await StorageService.saveAppLock({ ...SHARED.appLock, pinHash: name });
  }
  await sync(first, second, first);
  expect(await recordsOn(first)).toEqual(await recordsOn(second));
  expect(await recordsOn(first)).toMatchObject({
    security: { passwordHash: 'second', sealedPasswords: ['second', 'first'] },
    appLock: { pinHash: 'second' },
  });
});

it('keeps both of two diary notes that two phones save in the same millisecond', async () => {
  jest.useFakeTimers({ doNotFake: ['setTimeout', 'setImmediate', 'nextTick', 'queueMicrotask'] });
  await first.StorageService.saveEncryptedNote('On the bus', 'text', 'key');
  await second.StorageService.saveEncryptedNote('At home', 'text', 'key');
  jest.useRealTimers();
  await sync(first, second, first);
  for (const phone of [first, second]) {
    const notes = await phone.StorageService.getEncryptedNotes();
    expect(notes.map(({ title }) => title).sort()).toEqual(['At home', 'Hello', 'On the bus']);
  }
});

describe('no record is taken for deleted', () => {
  it('that she logs during an upload', async () => {
    beforeReplyTo(PUSH_PATH, () => logPeriod(first, MARCH));
    await sync(first, second);
    await expectPeriodsOnBoth([JANUARY, FEBRUARY, MARCH]);
  });

  it('that a merge kept, when the upload after it fails', async () => {
    await sync(second);
    await logPeriod(first, MARCH);
    beforeReplyTo(PULL_PATH, async () => meddleWithNext(PUSH_PATH, lostConnection));
    expect(await first.CloudSyncService.upload()).toMatchObject({ status: 'failed' });
    await sync(second);
    await expectPeriodsOnBoth([JANUARY, FEBRUARY, MARCH]);
  });

  it('that she puts back after a lost reply and a retry, when another phone has built on that upload', async () => {
    await first.StorageService.deletePeriodLog(JANUARY);
    await uploadWithLostReply(first);
    await sync(second);
    await logPeriod(first, JANUARY);
    meddleWithNext(PUSH_PATH, lostConnection);
    await first.CloudSyncService.upload();
    first = first.restart();
    await expectPeriodsOnBoth([JANUARY, FEBRUARY]);
  });

  it.each([PERIOD_LOGS, NOTES, VAULT_FINGERPRINTS, LAST_SYNC_AT])('when a merge dies at %s', async (failingKey) => {
    await logPeriod(second, MARCH);
    await second.StorageService.restoreFullVaultBundle({ notes: [{ id: 'new' }, ...SHARED.notes] });
    await sync(second);
    await logPeriod(first, APRIL);
    const merging = withFailingWrites(
      first,
      (key) => key === failingKey,
      () => takeIn(first),
    );
    await expect(merging).rejects.toThrow();
    expect(first.values.has(LAST_SYNC_AT)).toBe(false);

    await expectPeriodsOnBoth([JANUARY, FEBRUARY, MARCH, APRIL]);
    expect(await second.StorageService.getEncryptedNotes()).toHaveLength(2);
  });

  const importOlderFile = () =>
    first.StorageService.importBackup(
      JSON.stringify({ appName: 'ZididevOved', data: { periodLogs: [SHARED.periodLogs[0]] } }),
    );
  const LOSSES: [string, () => Promise<unknown>][] = [
    ['an older file is imported', async () => expect(await importOlderFile()).toBe(true)],
    ['the records are erased', () => first.StorageService.clearAccountDataBeforeRestore()],
    [
      'she logs over a damaged history',
      async () => {
        first.values.set(PERIOD_LOGS, '[{"id":');
        await logPeriod(first, JANUARY);
      },
    ],
  ];

  it.each(LOSSES)('after %s', async (_loss, lose) => {
    await lose();
    await expectPeriodsOnBoth([JANUARY, FEBRUARY]);
  });

  it.each(LOSSES)('when %s while a reply is on its way', async (_loss, lose) => {
    beforeReplyTo(PUSH_PATH, lose);
    await sync(first);
    expect(await first.StorageService.getLastSyncAt()).toBeNull();
    await expectPeriodsOnBoth([JANUARY, FEBRUARY]);
  });

  it('that shares its start with the one she deletes', async () => {
    await first.StorageService.addOrUpdatePeriodLog({ id: 'twin', startDate: JANUARY });
    await sync(first, second);
    await first.StorageService.deletePeriodLog('twin');
    await sync(first);
    expect((await recordsOn(first)).periodLogs.map(({ startDate }) => startDate)).toEqual([JANUARY, FEBRUARY]);
  });

  it('when it vanishes with the memory, and the sync time stays', async () => {
    for (const key of [PERIOD_LOGS, VAULT_FINGERPRINTS]) first.values.delete(key);
    meddleWithNext(PUSH_PATH, lostConnection);
    await first.CloudSyncService.upload(true);
    await sync(first);
    expect(await periodsOn(await restoredPhone(email))).toEqual([JANUARY, FEBRUARY]);
  });

  it('when an erase is cut off halfway', async () => {
    const { values } = first;
    const remove = jest.spyOn(values, 'delete').mockImplementation((key) => {
      if (key === DAILY_LOGS) throw new Error('Killed.');
      return Map.prototype.delete.call(values, key);
    });
    await expect(first.StorageService.clearAccountDataBeforeRestore()).rejects.toThrow('Killed.');
    remove.mockRestore();
    expect([values.has(VAULT_FINGERPRINTS), values.has(LAST_SYNC_AT)]).toEqual([false, false]);
    await expectPeriodsOnBoth([JANUARY, FEBRUARY]);
  });

  describe.each([
    ['an upload', () => sync(first)],
    ['a merge', () => takeIn(first)],
  ])('when %s meets', (_sync, meet) => {
    it.each([
      [PROFILE, 'damaged'],
      [PERIOD_LOGS, 'missing'],
      [DAILY_LOGS, 'missing'],
      [NOTES, 'damaged'],
      [SECURITY, 'damaged'],
      [APP_LOCK, 'damaged'],
      [APP_LOCK, 'missing'],
    ])('%s %s', async (key, loss) => {
      const before = await recordsOn(first);
      if (loss === 'missing') first.values.delete(key);
      else first.values.set(key, '{"cut off');
      await meet();
      await takeIn(second);
      expect([await recordsOn(first), await recordsOn(second)]).toEqual([before, before]);
    });
  });

  it('when a wrong guess is counted over a damaged lock', async () => {
    first.values.set(APP_LOCK, '{"cut off');
    await first.StorageService.recordFailedPinAttempt();
    await sync(first, second);
    expect(await second.StorageService.getAppLock()).toMatchObject({ pinHash: 'pin' });
  });

  it('when a read fails: the sync does', async () => {
    const { values } = first;
    const read = jest.spyOn(values, 'get').mockImplementation((key) => {
      if (key === APP_LOCK) throw new Error('The disk is busy.');
      return Map.prototype.get.call(values, key);
    });
    expect(await first.CloudSyncService.upload(true)).toMatchObject({ status: 'failed', reason: 'phone' });
    await expect(takeIn(first)).rejects.toThrow('The disk is busy.');
    read.mockRestore();
    expect(await first.CloudSyncService.getSyncState()).toMatchObject({ status: 'synced' });
  });

  it('that a vault lacks whose sections are missing or malformed', async () => {
    const before = await recordsOn(first);
    const { sentBy } = (await first.apiService.previewVaultRestore()).remoteBundle;
    const passphrase = buildAccountVaultPassphrase(email, await first.StorageService.getVaultSecret());
    const broken = { sentBy: 'broken', lineage: [sentBy], periodLogs: 'x', notes: [null], dailyLogs: {} };
    await plantVault(second, await sealedVault(broken, passphrase));
    await takeIn(second);
    expect(await recordsOn(second)).toEqual(before);

    // A new phone makes whole sections of it, which are empty.
    await sync(await restoredPhone(email));
    await takeIn(first);
    expect(await recordsOn(first)).toEqual(before);
  });

  it('that the server lost when it was put back to an older state and built on', async () => {
    const older = await storedVault(first);
    await logPeriod(first, MARCH);
    await sync(first);
    await plantVault(second, older);
    await logPeriod(second, APRIL);
    await sync(second, second);
    await expectPeriodsOnBoth([JANUARY, FEBRUARY, MARCH, APRIL]);
  });

  it('that a replaced backup lacks', async () => {
    await second.StorageService.deletePeriodLog(FEBRUARY);
    await second.apiService.pushVault(undefined, { replaceBackup: true });
    await expectPeriodsOnBoth([JANUARY, FEBRUARY]);
  });

  it('when a pull is asked for during a push, or a push during a pull', async () => {
    await logPeriod(first, MARCH);
    await Promise.all([takeIn(first), sync(first), takeIn(first)]);
    expect(await first.CloudSyncService.getSyncState()).toMatchObject({ status: 'synced' });

    await logPeriod(first, APRIL);
    let pushing: Promise<void> | undefined;
    beforeReplyTo(PULL_PATH, async () => {
      pushing = sync(first);
      // Unqueued, the push would end here, and the older vault would then be taken for the latest.
      await Promise.race([pushing, new Promise((resolve) => setTimeout(resolve, 1000))]);
    });
    await takeIn(first);
    await pushing;
    expect(await first.StorageService.getLastSyncAt()).toBe((await storedVault(first))?.synced_at);
    await expectPeriodsOnBoth([JANUARY, FEBRUARY, MARCH, APRIL]);
  });

  it('when she syncs both phones at the same moment, and neither asks for a second tap', async () => {
    await sync(second);
    await logPeriod(first, MARCH);
    await logPeriod(second, APRIL);
    beforeReplyTo(PULL_PATH, () => sync(second));
    await sync(first);
    await expectPeriodsOnBoth([JANUARY, FEBRUARY, MARCH, APRIL]);
  });
});

it('a pregnancy that one phone ends also covers a bleeding that only the other had logged', async () => {
  await changeProfile(first, { appMode: 'period' });
  await second.StorageService.addOrUpdatePeriodLog({ id: APRIL, startDate: APRIL, flow: 'spotting' });
  await sync(first, second);
  await takeIn(first);
  for (const { StorageService } of [first, second]) {
    expect(await StorageService.getProfile()).toMatchObject({ appMode: 'period' });
    expect((await StorageService.getPeriodLogs()).map((period) => period.beforePregnancy)).toEqual([
      undefined,
      true,
      true,
    ]);
  }
});

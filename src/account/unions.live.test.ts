// Phone and vault without a common ancestor: a new phone, and one that has lost track of the other's uploads.

import { setClockError } from '@test/clock';
import { type LiveServer, startLiveServer } from '@test/liveServer';
import { newPhone } from '@test/phones';
import { SAMPLE_PROFILE } from '@test/sampleData';
import {
  changeProfile,
  logPeriod,
  periodsOn,
  plantVault,
  recordsOn,
  storedVault,
  sync,
  withFailingWrites,
} from '@test/syncedPhones';
import { addDays, DAY_MS, todayKey } from '@/base/dates';
import { SERVICE_KEYS, STORAGE_KEYS } from '@/storage/keys';
import type { UserProfile } from '@/storage/types';

const JANUARY = { id: '1', startDate: '2024-01-01' };
const PREGNANT = { appMode: 'mother', isPregnancyMode: true, pregnancyDueDate: '2024-10-27' } as const;
const OWN = { ...SAMPLE_PROFILE, birthDate: '1990-03-04', avgCycleLength: 33, nickname: undefined };

let server: LiveServer;
let email: string;
let first: Phone;
let second: Phone;

beforeAll(async () => {
  server = await startLiveServer();
});

afterAll(() => server.stop());

const lockablePhone = () =>
  newPhone(server, () => ({
    ...(require('@/security/passwords/passwordService') as typeof import('@/security/passwords/passwordService')),
    ...(require('@/security/lock/lockService') as typeof import('@/security/lock/lockService')),
  }));
type Phone = ReturnType<typeof lockablePhone>;

const restore = (phone: Phone) => phone.CloudSyncService.restoreOnEmailLogin();
const profileOn = (phone: Phone) => phone.StorageService.getProfile();

beforeEach(async () => {
  [first, second] = [lockablePhone(), lockablePhone()];
  await first.StorageService.restoreFullVaultBundle({ profile: OWN, periodLogs: [JANUARY] });
  email = await first.register();
  await restore(first);
  await second.signIn(email);
});

describe('a new phone', () => {
  /** A first run in which she has only typed a name, and taken whatever it offers. */
  async function tapThrough(phone: Phone, answers: Partial<UserProfile> = {}) {
    const now = new Date();
    const defaults = { birthDate: '1998-05-15', avgCycleLength: 28, appMode: 'period', nickname: 'Ashu' } as const;
    await phone.StorageService.saveProfile({
      ...SAMPLE_PROFILE,
      ...defaults,
      createdAt: now.toISOString(),
      ...answers,
    });
  }

  /** The account had no backup yet when it signed in. */
  async function syncUnheld(phone: Phone) {
    phone.values.delete(SERVICE_KEYS.VAULT_UPLOAD_HOLD);
    await sync(phone);
  }

  it.each([
    ['a restore', restore, PREGNANT, {}],
    ['an upload', syncUnheld, PREGNANT, { ...PREGNANT, pregnancyDueDate: '2024-12-01' }],
  ])('only fills the gaps of the backup’s profile, by %s', async (_road, meet, mode, answers) => {
    await changeProfile(first, mode);
    await sync(first);
    const { modeChangedAt, ...before } = (await profileOn(first)) ?? {};
    await tapThrough(second, answers);
    await logPeriod(second, '2024-02-01');
    await meet(second);
    await sync(first);
    for (const phone of [first, second]) expect(await profileOn(phone)).toMatchObject({ ...before, nickname: 'Ashu' });
    expect(await periodsOn(first)).toEqual(['1', '2024-02-01']);
  });

  describe('without an account for months', () => {
    const today = todayKey();
    const expecting = { ...PREGNANT, pregnancyDueDate: addDays(today, 150), birthDate: '1991-02-03' };
    const backUp = async (mode: Partial<UserProfile>) => {
      setClockError(-100 * DAY_MS);
      await changeProfile(first, mode);
      await sync(first);
      setClockError(0);
    };
    afterEach(() => setClockError(0));

    it.each([
      ['none', 'period'],
      ['an earlier one', 'mother'],
    ] as const)(
      'keeps the pregnancy that has begun on it since a backup with %s, and the birth date',
      async (_, was) => {
        await backUp({ appMode: was, pregnancyDueDate: addDays(today, -200) });
        await tapThrough(second, { ...expecting, pregnancies: [{ from: addDays(today, -60) }] });
        await restore(second);
        await sync(first);
        for (const phone of [first, second]) {
          expect(await profileOn(phone)).toMatchObject({ ...expecting, avgCycleLength: OWN.avgCycleLength });
        }
      },
    );

    it.each([
      ['begun on it', 'period', ['mother']],
      ['ended on it', 'mother', ['mother', 'period']],
    ] as const)('overrules an older backup with a pregnancy that has %s, also just now', async (_, was, modes) => {
      await backUp({ appMode: was, pregnancyDueDate: addDays(today, 90) });
      await tapThrough(second);
      for (const appMode of modes) await changeProfile(second, { ...expecting, appMode });
      await restore(second);
      await sync(first);
      for (const phone of [first, second]) {
        const { appMode, pregnancyDueDate, avgCycleLength } = (await profileOn(phone)) ?? {};
        expect([appMode, pregnancyDueDate]).toEqual([modes.at(-1), expecting.pregnancyDueDate]);
        expect(avgCycleLength).toBe(OWN.avgCycleLength);
      }
    });

    it('overrules none that knows of a pregnancy if it was only tapped through', async () => {
      const pregnancy = { appMode: 'mother', pregnancyDueDate: addDays(today, 90) } as const;
      await backUp(pregnancy);
      await tapThrough(second);
      await restore(second);
      expect(await profileOn(second)).toMatchObject({ ...pregnancy, birthDate: OWN.birthDate });
    });
  });

  it('keeps the Hindi that she has chosen on it', async () => {
    await tapThrough(second, { language: 'hi' });
    await restore(second);
    expect(await profileOn(second)).toMatchObject({ language: 'hi', birthDate: OWN.birthDate });
  });

  it.each([
    ['made in a pregnancy', PREGNANT, 100],
    ['with a period of twelve days ago', {}, 12],
  ])('keeps the period that she has entered on it beside a backup %s', async (_case, mode, daysSinceLast) => {
    await logPeriod(first, addDays(todayKey(), -daysSinceLast));
    await changeProfile(first, mode);
    await sync(first);
    await tapThrough(second);
    const id = String(Date.parse((await profileOn(second))?.createdAt ?? ''));
    await second.StorageService.addOrUpdatePeriodLog({ id, startDate: todayKey(), flow: 'medium' });
    await restore(second);
    await sync(second, first);
    for (const phone of [first, second]) expect(await periodsOn(phone)).toContain(id);
  });

  it('is also one whose damaged profile has led to a second first run', async () => {
    first.values.set(STORAGE_KEYS.PROFILE, '{"cut off');
    await tapThrough(first);
    await sync(first);
    expect(await profileOn(first)).toMatchObject({ birthDate: OWN.birthDate, avgCycleLength: 33 });
  });

  it('shows a partner the pregnancy that it brings, once she has agreed, though her backup keeps it private', async () => {
    await changeProfile(first, { ...PREGNANT, isPregnancyPrivate: true });
    await sync(first);
    await tapThrough(second, PREGNANT);
    await restore(second);
    await sync(second, first);
    for (const phone of [first, second]) expect((await profileOn(phone))?.isPregnancyPrivate).toBeUndefined();
  });

  /** It noted no time of a change of mode. */
  const storeAsOlderVersion = (profile: UserProfile) =>
    void first.values.set(STORAGE_KEYS.PROFILE, JSON.stringify(profile));

  it.each([
    ['', () => changeProfile(first, { appMode: 'period' })],
    [' in that version too', async () => storeAsOlderVersion(OWN)],
  ])(
    'makes no new pregnancy of one that an older version has backed up, and that she has ended since%s',
    async (_, end) => {
      storeAsOlderVersion({ ...OWN, ...PREGNANT });
      await sync(first);
      await end();
      await restore(second);
      await sync(second, first, second);
      for (const phone of [first, second]) expect(await profileOn(phone)).toMatchObject({ appMode: 'period' });
    },
  );
});

describe('a stale phone', () => {
  beforeEach(async () => {
    await first.LockService.savePin('1111');
    await first.PasswordService.setPassword('Secret1');
    await first.PasswordService.saveQuestion('Pet?', 'Moti', 'Secret1');
    await first.StorageService.saveDailyLog({ date: '2024-01-02', weightKg: 95 });
    await first.StorageService.saveEncryptedNote('Hello', 'On the bus', 'Secret1');
    await sync(first);
    await restore(second);
  });

  async function failToSyncAt(key: string) {
    const upload = () => second.CloudSyncService.upload(true);
    expect(await withFailingWrites(second, (written) => written === key, upload)).toMatchObject({ status: 'failed' });
  }
  const importFile = (data: object) =>
    second.StorageService.importBackup(JSON.stringify({ appName: 'ZididevOved', data }));

  const ROADS: [string, () => Promise<unknown>][] = [
    ['a failed write of the profile', () => failToSyncAt(STORAGE_KEYS.PROFILE)],
    ['a failed write of the days', () => failToSyncAt(STORAGE_KEYS.DAILY_LOGS)],
    ['a failed write of the memory', () => failToSyncAt(STORAGE_KEYS.VAULT_BASELINE)],
    ['sleeping through 201 uploads', () => sync(...Array<Phone>(201).fill(first))],
  ];

  it.each(ROADS)('undoes nothing after %s, and keeps its own change', async (_road, loseTrack) => {
    await first.LockService.remove();
    await first.PasswordService.setPassword('Second2', { current: 'Secret1' });
    await first.PasswordService.saveQuestion('Town?', 'Pune', 'Second2');
    await first.StorageService.saveDailyLog({ date: '2024-01-02', weightKg: 59 });
    await first.StorageService.togglePinEncryptedNote((await recordsOn(first)).notes[0]?.id ?? '');
    await first.StorageService.addOrUpdatePeriodLog({ ...JANUARY, endDate: '2024-01-05' });
    await changeProfile(first, PREGNANT);
    await sync(first);
    await changeProfile(second, { nickname: 'Ashu' });
    await loseTrack();
    await changeProfile(first, { pregnancyDueDate: '2024-11-03' });
    await sync(first);
    const before = await recordsOn(first);

    await sync(second, first);
    expect(await recordsOn(first)).toEqual({
      ...before,
      profile: { ...before.profile, nickname: 'Ashu' },
      security: {
        ...before.security,
        sealedPasswords: expect.arrayContaining(before.security.sealedPasswords ?? []),
      },
    });
  });

  it('keeps a field that she sets back after a sync has failed halfway', async () => {
    await changeProfile(first, { avgCycleLength: 40 });
    await sync(first);
    await failToSyncAt(STORAGE_KEYS.DAILY_LOGS);
    await changeProfile(second, { avgCycleLength: 33 });
    await sync(second);
    expect(await profileOn(second)).toMatchObject({ avgCycleLength: 33 });
  });

  it.each([
    ['an upload', sync],
    ['a new sign-in', restore],
  ])('sends an imported profile by %s, but not its older PIN, whatever the clocks say', async (_road, meet) => {
    const clock = jest.spyOn(Date, 'now').mockReturnValue(0);
    await first.LockService.savePin('2222');
    clock.mockRestore();
    await changeProfile(first, { avgCycleLength: 40, nickname: 'Ashu' });
    await sync(first);
    await importFile({ profile: OWN });
    await meet(second);
    await sync(first);
    expect(await profileOn(first)).toMatchObject({ avgCycleLength: 33, nickname: 'Ashu' });
    expect(await first.LockService.checkPin('2222')).toMatchObject({ outcome: 'right' });
  });

  it('sends a diary note that she has rewritten, though the other phone’s clock is ahead', async () => {
    const [note] = (await recordsOn(first)).notes;
    await first.StorageService.restoreFullVaultBundle({ notes: [{ ...note, updatedAt: '2099-01-01T00:00:00.000Z' }] });
    await sync(first, second);
    await second.StorageService.updateEncryptedNote(note?.id ?? '', 'Bye', 'Off the bus', 'Secret1');
    await importFile({});
    await sync(second, first);
    expect((await recordsOn(first)).notes).toMatchObject([{ title: 'Bye' }]);
  });

  it('brings back no way from an old password to the new one', async () => {
    await first.PasswordService.setPassword('Second2', { current: 'Secret1' });
    await sync(first);
    await importFile({});
    await sync(second, first);
    expect((await recordsOn(first)).security.sealedPasswords).toHaveLength(4);
    expect(await first.PasswordService.doesResetKeepNotes('Moti')).toBe(true);

    await first.PasswordService.saveQuestion('Pet?', 'Secret1');
    await first.PasswordService.resetPassword('Secret1', 'Thief3');
    expect(await first.PasswordService.unlock('Thief3')).toEqual(['Thief3', 'Secret1']);
  });

  it.each([
    ['a union', () => importFile({}).then(() => sync(second))],
    ['a restore', () => second.apiService.pullVault()],
  ])('stays locked out through %s', async (_road, meet) => {
    await first.LockService.savePin('2222');
    await sync(first);
    for (let guess = 0; guess < 5; guess++) await second.LockService.checkPin('0000');
    await meet();
    expect(await second.LockService.checkPin('2222')).toMatchObject({ outcome: 'barred' });
  });

  it.each([
    ['whichever phone comes first', async () => {}],
    ['even if a record was damaged since', () => first.StorageService.forgetLastSync()],
  ])('undoes no change that a server has lost, %s', async (_case, loseTrack) => {
    const older = await storedVault(first);
    await sync(second);
    await changeProfile(first, PREGNANT);
    await sync(first);
    await loseTrack();
    await plantVault(first, older);
    await sync(second, first, second);
    expect(await profileOn(second)).toMatchObject(PREGNANT);
  });

  it.each([
    ['three ways', async () => {}],
    ['in a union', () => second.StorageService.forgetLastSync()],
  ])('takes a pregnancy and its end as a slip while it edits the period, %s', async (_road, loseTrack) => {
    for (const [appMode, endDate, beforePregnancy] of [
      ['mother', '2024-01-04', true],
      ['period', '2024-01-05', undefined],
    ] as const) {
      await changeProfile(first, { appMode });
      await sync(first);
      await second.StorageService.addOrUpdatePeriodLog({ ...JANUARY, endDate });
      await loseTrack();
      await sync(second, first);
      expect(await first.StorageService.getPeriodLogs()).toEqual([{ ...JANUARY, endDate, beforePregnancy }]);
    }
  });
});

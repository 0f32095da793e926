import { type LiveServer, startLiveServer } from '@test/liveServer';
import { meddleWithNext, newEmail, newPhone } from '@test/phones';
import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { lostConnection } from '@test/syncedPhones';
import { addDays, todayKey } from '@/base/dates';
import type { PartnerPermissions, UserProfile } from '@/storage/types';
import { extractPayload } from './extractPayload';

const ALL_SHARED: PartnerPermissions = {
  share_next_period: true,
  share_cycle_phase: true,
  share_fertility: true,
  share_moods: true,
  share_symptoms: true,
  share_pregnancy: true,
};

let server: LiveServer;

beforeAll(async () => {
  server = await startLiveServer();
});

afterAll(() => server.stop());

const startPhone = () =>
  newPhone(server, () => ({
    ...(require('./partnerService') as typeof import('./partnerService')),
    ...(require('./links') as typeof import('./links')),
  }));

async function signedUp(name: string) {
  const phone = startPhone();
  const email = await phone.register(newEmail(name), name);
  await phone.StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: name === 'asha' ? 'period' : 'partner' });
  return { ...phone, email };
}

/** Another phone of hers, signed in and synced. */
async function copyOf({ values, apiService }: ReturnType<typeof startPhone>) {
  const phone = startPhone();
  for (const [key, text] of values) phone.values.set(key, text);
  await phone.apiService.setToken(await apiService.getToken());
  return phone;
}

type Asha = Awaited<ReturnType<typeof signedUp>>;

async function couple() {
  const asha = await signedUp('asha');
  const ravi = await signedUp('ravi');
  await asha.StorageService.updatePeriodLogs(() => samplePeriods(todayKey(), 3));

  async function invite(withCycle = true) {
    const { data } = await asha.apiService.invitePartner({
      partner_email: ravi.email,
      relationship: 'Spouse',
      permissions: ALL_SHARED,
      shared_payload: withCycle ? await asha.PartnerService.buildCurrentCyclePayload() : undefined,
      auto_email_updates: false,
    });
    return { id: data.partner_sharing?.id ?? 0, code: data.invite_code };
  }

  /** The partner home's next check, without the wait for it. */
  function poll() {
    ravi.apiService.invalidateCacheBucket();
    ravi.PartnerService.invalidateSyncCooldowns();
    return ravi.PartnerService.fetchPartnerStatusWithHashCheck();
  }

  /** The phone changes her profile and pushes by itself; gives whether he then sees a pregnancy. */
  async function seesPregnancyAfter(phone: ReturnType<typeof startPhone>, change: Partial<UserProfile>) {
    await phone.StorageService.updateProfile((profile) => ({ ...profile, ...change }));
    await phone.PartnerService.autoSyncIfChanged();
    return extractPayload((await poll()).data)?.pregnancyMode;
  }

  const link = await invite();
  async function connect() {
    await ravi.apiService.acceptPartnerInvite(link.code);
    return ravi.PartnerService.refreshPartnerState();
  }
  return { asha, ravi, invite, poll, connect, seesPregnancyAfter, link };
}

it('carries a change to the partner, keeps it for offline use, and takes it away with the link', async () => {
  const { asha, ravi, invite, poll, connect, link } = await couple();
  const cycleData = { shared_payload: { phaseKey: 'menstrual' } };
  expect(await connect()).toMatchObject({ connected: true, cycleData });
  expect(await poll()).toMatchObject({ notModified: true, data: cycleData });

  await asha.StorageService.saveDailyLog({ date: todayKey(), mentalMoods: ['Calm'] });
  await asha.PartnerService.autoSyncIfChanged();
  expect(await poll()).toMatchObject({ updated: true, data: { shared_payload: { moodToday: 'Calm' } } });

  const offline = ravi.restart();
  offline.setOnline(false);
  expect(await offline.PartnerService.autoConnectOrInspectPartnerState()).toMatchObject({ connected: true, cycleData });

  // A disconnect on the partner's phone clears the cycle and leaves its hash.
  await ravi.StorageService.savePartnerCycleData(null);
  expect(await poll()).toMatchObject({ updated: true, data: cycleData });

  // The server ends the link, but her phone hears nothing of the first try.
  meddleWithNext(`/${link.id}`, (send) => send().then(lostConnection));
  await asha.endLink(link.id, 'Refused');
  expect((await poll()).data).toBeNull();
  expect(await ravi.StorageService.getPartnerCycleData()).toBeNull();

  await ravi.apiService.acceptPartnerInvite((await invite()).code);
  expect(await poll()).toMatchObject({ updated: true, data: cycleData });
});

it('lets no phone that has missed the beginning of a pregnancy, or its end, change what he sees', async () => {
  const { asha, connect, seesPregnancyAfter } = await couple();
  await connect();
  const second = await copyOf(asha);

  expect(await seesPregnancyAfter(second, { appMode: 'mother' })).toBe(true);
  // Her first phone has only invited him, and pushes for the first time.
  expect(await seesPregnancyAfter(asha, { nickname: 'Ashu' })).toBe(true);
  expect(await seesPregnancyAfter(asha, { appMode: 'mother' })).toBe(true);
  expect(await seesPregnancyAfter(asha, { appMode: 'period' })).toBe(false);
  expect(await seesPregnancyAfter(second, { nickname: 'Ashu' })).toBe(false);
  const { payload = {}, modeChangedAt } = await second.PartnerService.buildOutgoingCycle();
  const summary = second.apiService.sendPartnerEmailSummary(payload, undefined, undefined, modeChangedAt);
  await expect(summary).rejects.toMatchObject({ status: 409 });

  // What she changes on that phone counts, also when she takes it back and the first reply never came.
  expect(await seesPregnancyAfter(second, { appMode: 'period' })).toBe(false);
  const { syncPartnerCycle } = second.apiService;
  jest.spyOn(second.apiService, 'syncPartnerCycle').mockImplementationOnce(async (...sent) => {
    await syncPartnerCycle(...sent);
    throw new Error('The reply was lost.');
  });
  expect(await seesPregnancyAfter(second, { appMode: 'mother' })).toBe(true);
  expect(await seesPregnancyAfter(second.restart(), { appMode: 'period' })).toBe(false);
});

it('lets no phone that has missed it take back a pregnancy from a file, though an older version has made that', async () => {
  const { asha, connect, seesPregnancyAfter } = await couple();
  await connect();
  const second = await copyOf(asha);

  const data = { profile: { ...SAMPLE_PROFILE, appMode: 'mother' } };
  await asha.StorageService.importBackup(JSON.stringify({ appName: 'ZididevOved', data }));
  expect(await seesPregnancyAfter(asha, { nickname: 'Asha' })).toBe(true);
  expect(await seesPregnancyAfter(second, { nickname: 'Ashu' })).toBe(true);
});

it('lets no new phone begin or end a pregnancy for him with an older backup', async () => {
  const { asha, connect, seesPregnancyAfter } = await couple();
  await connect();
  for (const appMode of ['mother', 'period'] as const) {
    await asha.CloudSyncService.upload(true);
    await seesPregnancyAfter(asha, { appMode });
    const added = startPhone();
    await added.signIn(asha.email);
    expect(await added.CloudSyncService.restoreOnEmailLogin()).toMatchObject({ status: 'restored' });
    expect(await seesPregnancyAfter(added, { nickname: 'Ashu' })).toBe(appMode === 'mother');
  }
});

it('hears of her cycle, and of a pregnancy, from a new phone whose backup is older than an earlier change', async () => {
  const { asha, connect, poll, seesPregnancyAfter } = await couple();
  await connect();
  await asha.CloudSyncService.upload(true);
  for (const appMode of ['mother', 'period'] as const) await seesPregnancyAfter(asha, { appMode });
  const added = startPhone();
  await added.signIn(asha.email);
  expect(await added.CloudSyncService.restoreOnEmailLogin()).toMatchObject({ status: 'restored' });
  await seesPregnancyAfter(added, { nickname: 'Ashu' });
  expect(extractPayload((await poll()).data)?.trackerName).toBe('Ashu');
  expect(await seesPregnancyAfter(added, { appMode: 'mother' })).toBe(true);
  expect(await seesPregnancyAfter(added, { appMode: 'period' })).toBe(false);
});

it('shows him no pregnancy that a phone brings to her account before she has been asked', async () => {
  const { asha, connect, seesPregnancyAfter } = await couple();
  await connect();
  const added = startPhone();
  await added.StorageService.restoreFullVaultBundle({
    profile: { ...SAMPLE_PROFILE, appMode: 'mother' },
    periodLogs: samplePeriods(todayKey(), 3),
  });
  await added.signIn(asha.email);
  await added.CloudSyncService.restoreOnEmailLogin();
  expect(await seesPregnancyAfter(added.restart(), { nickname: 'Ashu' })).toBe(false);
});

it.each([
  ['a cycle', true, 'period'],
  ['nothing yet', false, 'period'],
  ['nothing yet, while her backup knows of it', false, 'mother'],
] as const)('begins no pregnancy without her yes, by whatever road, for a partner who sees %s', async (...row) => {
  const [, withCycle, appMode] = row;
  const { asha, invite, connect, seesPregnancyAfter } = await couple();
  await asha.StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode });
  await invite(withCycle);
  await connect();
  await asha.CloudSyncService.upload(true);

  const added = startPhone();
  const pregnancies = [{ from: addDays(todayKey(), -30) }];
  await added.StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'mother', pregnancies });
  await added.signIn(asha.email);
  await added.CloudSyncService.restoreOnEmailLogin();
  expect(await seesPregnancyAfter(added, { nickname: 'Ashu' })).toBeFalsy();

  // Her first phone takes the mode in.
  await asha.apiService.pullVault(undefined, { mode: 'merge' });
  expect(await asha.StorageService.getProfile()).toMatchObject({ appMode: 'mother' });
  expect(await seesPregnancyAfter(asha, { nickname: 'Asha' })).toBeFalsy();
  for (const phone of [added, asha]) {
    expect(await phone.PartnerService.buildOutgoingCycle()).toEqual({ withheld: 'private' });
  }

  expect(await seesPregnancyAfter(added, { isPregnancyPrivate: undefined })).toBe(true);
});

it.each([
  [
    'was signed out',
    async ({ apiService, revokeToken }: Asha) => {
      await revokeToken();
      await apiService.dropSessionIfRevoked();
    },
  ],
  ['had no connection', async ({ setOnline }: Asha) => setOnline(false)],
])('tells him of an end while her phone %s, though her backup knows of no pregnancy', async (_, cutOff) => {
  const { asha, connect, seesPregnancyAfter } = await couple();
  await connect();
  await asha.CloudSyncService.upload(true);
  expect(await seesPregnancyAfter(asha, { appMode: 'mother' })).toBe(true);
  await cutOff(asha);
  expect(await seesPregnancyAfter(asha, { appMode: 'period' })).toBe(true);
  asha.setOnline(true);
  await asha.signIn(asha.email);
  expect(await asha.CloudSyncService.restoreOnEmailLogin()).toMatchObject({ status: 'restored' });
  expect(await seesPregnancyAfter(asha, { nickname: 'Ashu' })).toBe(false);
});

it('lets nothing that is switched off reach the partner’s phone or mailbox', async () => {
  const { asha, ravi, poll, connect } = await couple();
  await connect();
  const cases = [
    ['share_symptoms', 'en', ['Migraine'], /migraine|headache/i],
    ['share_symptoms', 'hi', ['Cramps'], /Cramps|ऐंठन दर्ज/],
    ['share_moods', 'en', [], /anxious|emotionally/i],
    ['share_moods', 'hi', [], /anxious|भावनात्मक संवेदनशीलता/i],
  ] as const;

  for (const [name, language, symptoms, secret] of cases) {
    await asha.StorageService.saveDailyLog({
      date: todayKey(),
      physicalSymptoms: [...symptoms],
      mentalMoods: ['Anxious'],
    });
    const payload = await asha.PartnerService.buildCurrentCyclePayload(language);
    for (const isOn of [true, false]) {
      await asha.apiService.syncPartnerCycle(payload, { ...ALL_SHARED, [name]: isOn });
      await asha.PartnerService.autoSyncIfChanged(language, true);
      await asha.apiService.sendPartnerEmailSummary(payload);
      await poll();
      const received = [[...ravi.values.values()].join(), (await server.lettersTo(ravi.email)).at(-1)?.body ?? ''];
      expect(received.map((text) => secret.test(text))).toEqual([isOn, isOn]);
    }
  }
});

it('gives a third account nothing for the others’ link id, code and address', async () => {
  const { ravi, poll, connect, link } = await couple();
  const { apiService: stranger } = await signedUp('mallory');

  async function tryEveryRoute() {
    const tries = [
      () => stranger.acceptPartnerInvite(link.code),
      () => stranger.acceptPartnerInvite({ partner_sharing_id: link.id }),
      () => stranger.acceptPartnerInvite(),
      () => stranger.getPartnerCycleStatus(link.id),
      () => stranger.getPartnerCycleStatus(),
      () => stranger.revokePartner(link.id),
    ];
    for (const attempt of tries) await expect(attempt()).rejects.toMatchObject({ status: 404 });
    await expect(stranger.sendPartnerEmailSummary({}, ravi.email)).rejects.toMatchObject({ status: 422 });
    await stranger.syncPartnerCycle({ cyclePhase: 'Forged' }, { ...ALL_SHARED, share_moods: false });
    expect((await stranger.getPartnerConnections()).data).toMatchObject({ incoming: [], outgoing: [] });
  }

  await tryEveryRoute();
  expect((await connect()).cycleData).toMatchObject({
    permissions: ALL_SHARED,
    shared_payload: { phaseKey: 'menstrual' },
  });
  await tryEveryRoute();
  expect(await poll()).toMatchObject({ notModified: true, data: { partner_sharing: { id: link.id } } });
});

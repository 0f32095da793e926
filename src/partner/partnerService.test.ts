import { advanceClock } from '@test/clock';
import { deferred } from '@test/deferred';
import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { failReadsOf } from '@test/storeFaults';
import { apiService } from '@/api/apiService';
import { holdUploads } from '@/api/vault/uploadHold';
import { todayKey } from '@/base/dates';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { PartnerService, startPartnerSync } from './partnerService';

const ACCEPTED = { id: 7, status: 'accepted' };
const CYCLE = { shared_payload: { cyclePhase: 'Luteal Phase' }, payload_hash: 'h1' };

let replies: Record<'list' | 'cycle-status' | 'sync-cycle', object | Promise<object>>;
let requests: { route: string; body: string }[];

const routes = () => requests.splice(0).map(({ route }) => route);
const rename = (name: string) => StorageService.saveProfile({ ...SAMPLE_PROFILE, name });

beforeEach(async () => {
  jest.useFakeTimers();
  requests = [];
  replies = { list: { data: { incoming: [ACCEPTED] } }, 'cycle-status': { data: CYCLE }, 'sync-cycle': {} };
  globalThis.fetch = jest.fn().mockImplementation(async (url: string, { body }) => {
    const route = (/partner-sharing\/([\w-]+)/.exec(url)?.[1] ?? 'list') as keyof typeof replies;
    requests.push({ route, body });
    const reply = await replies[route];
    const status = 'httpStatus' in reply ? reply.httpStatus : 200;
    return { ok: status === 200, status, headers: new Headers(), json: async () => reply };
  });
  await apiService.setToken('token');
  await StorageService.updatePeriodLogs(() => samplePeriods(todayKey(), 3));
});
afterEach(() => jest.useRealTimers());

describe('the push', () => {
  it('follows a burst of changes once, and only while started', async () => {
    await rename('Before');
    await advanceClock(1000);
    const stop = startPartnerSync();
    for (const name of ['A', 'B', 'C']) await rename(name).then(() => advanceClock(749));
    expect(requests).toEqual([]);
    await advanceClock(1);
    expect(routes()).toEqual(['sync-cycle']);

    await rename('After');
    stop();
    await advanceClock(1000);
    expect(requests).toEqual([]);
  });

  it('sends a change that was made while an older payload was under way', async () => {
    const slow = deferred<object>();
    replies['sync-cycle'] = slow.promise;
    const stop = startPartnerSync();
    for (const name of ['Old', 'New']) await rename(name).then(() => advanceClock(750));
    slow.resolve({});
    await advanceClock(0);
    stop();
    expect(requests.map(({ body }) => JSON.parse(body).shared_payload.trackerName)).toEqual(['Old', 'New']);
  });

  it('follows a change in her language, so that her home has nothing new to send', async () => {
    const stop = startPartnerSync();
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, language: 'hi' });
    await advanceClock(750);
    stop();
    expect(routes()).toEqual(['sync-cycle']);
    expect((await PartnerService.autoSyncIfChanged('hi')).message).toBe('No change detected, skipped sync');
  });

  it('takes back a change that may have arrived although its answer was lost', async () => {
    const pushAs = (name: string) => rename(name).then(() => PartnerService.autoSyncIfChanged());
    await pushAs('Asha');
    jest.mocked(fetch).mockRejectedValueOnce(new TypeError('Network request failed'));
    expect((await pushAs('Regretted')).synced).toBe(false);
    expect((await pushAs('Asha')).synced).toBe(true);
  });

  it('is repeated after a refusal, and skipped when unchanged, in partner mode or signed out', async () => {
    const push = async (force = false) => (await PartnerService.autoSyncIfChanged('en', force)).message;
    replies['sync-cycle'] = { success: false };
    expect(await push()).toBe('Sync failed on server');
    replies['sync-cycle'] = {};
    expect(await push()).toBe('Synced with 1 partner(s)');
    expect(await push()).toBe('No change detected, skipped sync');
    expect(await push(true)).toBe('Synced with 1 partner(s)');
    await apiService.setToken(null);
    expect(await push()).toBe('Not logged in');
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'partner' });
    expect(await push()).toBe('Skipped self-sync in Partner Companion mode');
    expect(requests).toHaveLength(3);
  });

  const deletePeriods = () => StorageService.updatePeriodLogs(() => []);

  it.each<[string, () => unknown, boolean]>([
    ['before the restore', holdUploads, false],
    ['when the periods can’t be read', () => failReadsOf(STORAGE_KEYS.PERIOD_LOGS), false],
    ['without periods, from a new phone', deletePeriods, false],
    ['when she has deleted her periods', () => PartnerService.autoSyncIfChanged().then(deletePeriods), true],
  ])('sends only a cycle that is hers: %s', async (_case, prepare, goesOut) => {
    await prepare();
    requests = [];
    await PartnerService.autoSyncIfChanged('en', true);
    expect(routes()).toEqual(goesOut ? ['sync-cycle'] : []);
  });
});

describe('the status', () => {
  it('is asked for every 15 s at most, and the links every 60 s', async () => {
    async function routesAfter(ms: number) {
      await advanceClock(ms);
      const results = await Promise.all([1, 2].map(() => PartnerService.fetchPartnerStatusWithHashCheck()));
      expect(results).toMatchObject([{ data: CYCLE }, { data: CYCLE }]);
      return routes();
    }
    expect(await routesAfter(0)).toEqual(['list', 'cycle-status']);
    expect(await routesAfter(14_999)).toEqual([]);
    expect(await routesAfter(1)).toEqual(['cycle-status']);
    expect(await routesAfter(45_000)).toEqual(['list', 'cycle-status']);
    PartnerService.invalidateSyncCooldowns();
    expect(await routesAfter(11_000)).toEqual(['list', 'cycle-status']);
  });

  it.each([
    ['her link has ended while another stands', 404, { data: { incoming: [{ ...ACCEPTED, id: 9 }] } }],
    ['his session is rejected', 401, { httpStatus: 401 }],
  ])('is dropped at once when %s', async (_case, httpStatus, list) => {
    replies['cycle-status'] = { data: { ...CYCLE, partner_sharing: ACCEPTED } };
    await PartnerService.fetchPartnerStatusWithHashCheck();
    await advanceClock(15_000);
    replies = { ...replies, list, 'cycle-status': { httpStatus } };
    await PartnerService.fetchPartnerStatusWithHashCheck();
    expect(await StorageService.getPartnerCycleData()).toBeNull();
  });

  it.each([[{}], [{ data: {} }], [{ success: false, data: { incoming: [] } }]])(
    'outlives the list reply %j',
    async (reply) => {
      await PartnerService.fetchPartnerStatusWithHashCheck();
      replies.list = reply;
      expect((await PartnerService.fetchPartnerStatusWithHashCheck(true)).data).toEqual(CYCLE);
      const state = await PartnerService.autoConnectOrInspectPartnerState({ forceFresh: true });
      expect(state).toMatchObject({ connected: true, cycleData: CYCLE });
    },
  );
});

it.each([
  ['list', () => PartnerService.autoConnectOrInspectPartnerState()],
  ['cycle-status', () => PartnerService.fetchPartnerStatusWithHashCheck()],
  ['sync-cycle', () => PartnerService.autoSyncIfChanged()],
] as const)('drops a %s answer that arrives after signing out', async (route, start) => {
  const reply = replies[route];
  const slow = deferred<object>();
  replies[route] = slow.promise;
  const result = start();
  await advanceClock(0);
  await apiService.clearSessionAndLocalAccountData();
  slow.resolve(reply);

  expect(JSON.stringify(await result)).not.toMatch(/Luteal|accepted"/);
  const { getPartnerCache, getPartnerCycleData, getPartnerSelfSyncHash } = StorageService;
  expect(await Promise.all([getPartnerCache(), getPartnerCycleData(), getPartnerSelfSyncHash()])).toEqual([
    null,
    null,
    null,
  ]);
});

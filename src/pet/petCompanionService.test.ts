/*
 * Checks how the pet service stores, queues and syncs changes, on a fake clock with a fake device
 * store and a fake server. Tests put a pet into the store or break one read or write, call the
 * service, and compare its answer with what is stored, queued and sent. Late answers hold a
 * request open, so that a test can change the pet or the account in the meantime. Each test gets a
 * new service and starts signed out; the second group then signs in and stores a pet.
 */
import { advanceClock } from '@test/clock';
import { fakeStores } from '@test/device/stores';
import { fakeServer, lateAnswer, OFFLINE, type SentRequest } from '@test/fakeServer';
import { failNextRead, failNextWrite, STORE_FAILURE, storedTexts, storeRecords } from '@test/storeFaults';
import { apiService } from '@/api/apiService';
import { PET_STORAGE_KEY, PetCompanionService } from './petCompanionService';
import { createInitialPetState } from './progression';

/**
 * A server that agrees to everything: it returns the pushed pet as its own.
 */
const echo = ({ body }: SentRequest) => ({ body: { success: true, pet: body } });
/**
 * Writes straight to the store, so nothing is queued or announced. The spread is shallow: a nested
 * object in fields replaces the initial one whole.
 */
const storePet = (fields: object = {}) =>
  storeRecords({ [PET_STORAGE_KEY]: { ...createInitialPetState(), selectedPet: 'mimi', xp: 40, ...fields } });

let pets: PetCompanionService;

beforeEach(async () => {
  // Ten seconds before midnight on 10 March, as months count from 0. The two queueing functions
  // stay real so that promises still move on while the timers stand still.
  jest.useFakeTimers({ now: new Date(2025, 2, 10, 23, 59, 50), doNotFake: ['nextTick', 'queueMicrotask'] });
  pets = new PetCompanionService();
  await apiService.setToken(null);
});

afterEach(() => jest.useRealTimers());

describe('the stored pet', () => {
  // Nothing at all, JSON that does not parse, and JSON that parses but is no pet.
  it.each(['', '{broken', '[]'])('reads as a new one from "%s", and can be changed', async (text) => {
    fakeStores.values.set(PET_STORAGE_KEY, text);
    expect(await pets.loadState()).toEqual(createInitialPetState());
    expect(await pets.recordWellnessActivity('breathing')).toBeNull();
    // Reading alone must leave the unreadable text in place. Only the choice below may write over
    // it.
    expect(storedTexts()).toEqual({ [PET_STORAGE_KEY]: text });
    await pets.selectPet('rosie');
    expect((await pets.loadState()).selectedPet).toBe('rosie');
  });

  it('is not replaced when it could not be read', async () => {
    storePet();
    const before = storedTexts();
    failNextRead();
    // A change has to reject here: going on from a new pet would overwrite the stored one. A plain
    // load may fall back to a new pet, because it writes nothing.
    await expect(pets.interactWithPet('head')).rejects.toBe(STORE_FAILURE);
    failNextRead();
    expect((await pets.loadState()).selectedPet).toBeNull();
    expect(storedTexts()).toEqual(before);
  });

  it('is not replaced when regained energy could not be written back', async () => {
    storePet({ energy: 50 });
    await advanceClock(3 * 3_600_000);
    failNextWrite();
    // The 44 XP are the stored 40 and 4 for the pat, which shows that the failed write did not
    // lead to a fresh pet. Energy is up by 18 in all, after three hours of rest and one touch.
    expect((await pets.interactWithPet('head')).state).toMatchObject({ selectedPet: 'mimi', xp: 44, energy: 68 });
  });

  it('is announced only once it is written, also past a listener that throws', async () => {
    const heard = jest.fn();
    // Subscribed first, so that its error would keep the next listener from hearing anything if it
    // were not caught.
    pets.subscribe(() => {
      throw new Error('A screen failed.');
    });
    pets.subscribe(heard);
    failNextWrite();
    await expect(pets.selectPet('ziru')).rejects.toBe(STORE_FAILURE);
    const selected = await pets.selectPet('mimi');
    // Exactly one call: the failed choice of ziru was never announced.
    expect(heard.mock.calls).toEqual([[selected]]);
  });

  it('counts every one of many changes at once, and queues the newest fifty', async () => {
    // All sixty start without waiting for each other. If two read the same state before either
    // wrote, the count would end below 60.
    await Promise.all(Array.from({ length: 60 }, () => pets.completeActivity('give_affection')));
    expect((await pets.loadState()).interactionStats.activitiesCompleted).toBe(60);
    const queue = await pets.getSyncQueue();
    // Ten of the sixty are dropped. An undefined key marks a completion that added no new reward
    // claim.
    expect(queue.map(({ claimKey }) => claimKey)).toEqual(Array(50).fill(undefined));
  });

  it('queues a gift claimed over midnight under the day it was paid for, and only once', async () => {
    const claims = [pets.claimDailyReward(), pets.claimDailyReward()];
    // Both claims are called before midnight, but the clock jumps before they get their turn. The
    // key must name the day that the stored claim carries, and the second claim finds the gift
    // taken.
    jest.setSystemTime(new Date(2025, 2, 11, 0, 0, 1));
    await Promise.all(claims);
    expect(await pets.getSyncQueue()).toMatchObject([{ type: 'daily_reward', claimKey: 'daily_reward:2025-03-11' }]);
  });
});

describe('signed in', () => {
  beforeEach(async () => {
    await apiService.setToken('token');
    storePet();
  });

  it("syncs once after a burst of changes, with the last one's delay", async () => {
    const { sent } = fakeServer({ 'POST /pet/sync': echo });
    await pets.interactWithPet('head');
    await pets.equipCosmetic('bow', 'bow_sakura_ribbon');
    // The touch asked for a delay of 2500 ms and the bow for 1200, so the sync is due at 1200. The
    // further 5000 ms show that the touch's own timer is gone.
    await advanceClock(1199);
    expect(sent()).toEqual([]);
    await advanceClock(1);
    expect(sent()).toHaveLength(1);
    await advanceClock(5000);
    expect(sent()).toHaveLength(1);
  });

  it('stays synced, for the screen too, after a touch past the rewarded ones', async () => {
    // Fifteen rewarded touches on the clock's own day, so that the next one earns nothing.
    const interactionStats = { touchCountDate: '2025-03-10', dailyRewardedTouches: 15 };
    storePet({ syncStatus: 'synced', interactionStats });
    const { state } = await pets.interactWithPet('head');
    expect(state).toMatchObject({ syncStatus: 'synced', interactionStats: { totalTouches: 1 } });
    expect(await pets.loadState()).toEqual(state);
  });

  it('keeps the queue through a failed sync and sends its claims with the next', async () => {
    const { routes, requests } = fakeServer({ 'POST /pet/sync': OFFLINE });
    await pets.completeActivity('breathing');
    expect(await pets.syncWithServer()).toMatchObject({ synced: false, state: { syncStatus: 'offline_only' } });
    routes['POST /pet/sync'] = echo;
    expect(await pets.syncWithServer()).toMatchObject({ synced: true, state: { syncStatus: 'synced' } });
    // Only two requests for three reasons to sync: the activity starts one itself, and the first
    // explicit call joins it.
    expect(requests).toHaveLength(2);
    expect(requests[1]?.body?.pendingClaimKeys).toEqual(['activity:breathing:2025-03-10:slot_1']);
    expect(await pets.getSyncQueue()).toEqual([]);
  });

  it('keeps a touch made while the request is out', async () => {
    const late = lateAnswer();
    fakeServer({ 'POST /pet/sync': late.route });
    const { state: pushed } = await pets.claimDailyReward();
    await late.asked;
    await pets.interactWithPet('head');
    late.answer({ body: { success: true, pet: pushed } });
    // 40 stored, 25 for the gift and 4 for the pat. The answer knows nothing of the pat, so the
    // pet stays pending and the pat stays queued.
    expect((await pets.syncWithServer()).state).toMatchObject({ xp: 69, syncStatus: 'pending' });
    expect(await pets.getSyncQueue()).toMatchObject([{ type: 'touch' }]);
  });

  it("takes the server's outfit when the phone's pet was erased while the request was out", async () => {
    const late = lateAnswer();
    fakeServer({ 'POST /pet/sync': late.route });
    const dressed = await pets.equipCosmetic('bow', 'bow_sakura_ribbon');
    const sync = pets.syncWithServer();
    await late.asked;
    await pets.resetLocalState();
    late.answer({ body: { success: true, pet: dressed } });
    // The emptied phone has no bow, and that must not count as taking it off.
    expect((await sync).state.equippedCosmetics.bow).toBe('bow_sakura_ribbon');
  });

  it('pushes the pet when a pull finds none on the server', async () => {
    const { sent } = fakeServer({ 'GET /pet': { body: { success: true, pet: null } }, 'POST /pet/sync': echo });
    expect((await pets.pullAndMerge()).synced).toBe(true);
    expect(sent()).toEqual(['GET /pet', 'POST /pet/sync']);
  });

  it('does not report an older state than the stored one after a failed pull', async () => {
    const late = lateAnswer();
    fakeServer({ 'GET /pet': late.route });
    const pull = pets.pullAndMerge();
    await late.asked;
    await pets.interactWithPet('head');
    late.answer({ status: 500 });
    // The state is read again after the failure: 44 includes the pat made during the request,
    // where the pull began at 40.
    expect(await pull).toMatchObject({ synced: false, state: { xp: 44 } });
  });

  describe.each([
    ['pullAndMerge', 'GET /pet'],
    ['syncWithServer', 'POST /pet/sync'],
  ] as const)('%s', (operation, route) => {
    it.each([200, 500])('drops an answer of %d that comes after signing out', async (status) => {
      const late = lateAnswer();
      fakeServer({ [route]: late.route });
      const result = pets[operation]();
      await late.asked;
      await apiService.clearSessionAndLocalAccountData();
      await pets.selectPet('rosie');
      // Taken after the new choice, so that any write caused by the late answer would show.
      const before = storedTexts();
      late.answer({ status, body: { success: true, pet: { selectedPet: 'mimi', xp: 900 } } });
      expect(await result).toMatchObject({ synced: false, state: { selectedPet: 'rosie', xp: 0 } });
      expect(storedTexts()).toEqual(before);
    });
  });

  it("does not wait for the former account's sync", async () => {
    const late = lateAnswer();
    const { routes } = fakeServer({ 'POST /pet/sync': late.route });
    // Not awaited, since its answer never comes. If the next account's sync joined it, the test
    // would hang.
    pets.syncWithServer();
    await late.asked;
    await apiService.setToken('another');
    routes['POST /pet/sync'] = echo;
    expect((await pets.syncWithServer()).synced).toBe(true);
  });
});

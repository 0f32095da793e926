/*
 * Runs the pet service of two phones against one live server and checks that both end with the
 * same companion. The server starts once for all tests, and each test registers an account of its
 * own. Background syncs on a timer are switched off, so the order of the awaited syncs decides
 * which phone's changes reach the server first.
 */
import { type LiveServer, startLiveServer } from '@test/liveServer';
import { newPhone } from '@test/phones';

let server: LiveServer;

beforeAll(async () => {
  server = await startLiveServer();
});

afterAll(() => server.stop());

function petPhone() {
  // The service is required inside the callback and not imported at the top, which leaves it to
  // newPhone when the module is loaded.
  const phone = newPhone(server, (): typeof import('./petCompanionService') => require('./petCompanionService'));
  const pets = phone.petCompanionService;
  // The test says when to sync.
  pets.scheduleBackgroundSync = () => {};
  return { phone, pets };
}

it('keeps one companion on two phones, through a time offline and a sign-out', async () => {
  const [first, second] = [petPhone(), petPhone()];
  await first.pets.selectPet('mimi');
  await first.pets.claimDailyReward();
  await first.pets.equipCosmetic('bow', 'bow_sakura_ribbon');
  const email = await first.phone.register();
  await first.pets.pullAndMerge();

  await second.phone.signIn(email);
  expect(await second.pets.pullAndMerge()).toMatchObject({
    synced: true,
    state: { selectedPet: 'mimi', xp: 25, happiness: 84, equippedCosmetics: { bow: 'bow_sakura_ribbon' } },
  });
  // This phone has claimed nothing itself. It knows of today's gift only through the pull above.
  expect((await second.pets.claimDailyReward()).duplicateBlocked).toBe(true);

  first.phone.setOnline(false);
  await first.pets.completeActivity('meditation');
  // Without a connection the sync resolves with a status and does not reject.
  expect((await first.pets.syncWithServer()).state.syncStatus).toBe('offline_only');
  await second.pets.interactWithPet('head');
  await second.pets.selectPet('rosie');
  // selectPet starts this sync without waiting for it. The awaited call makes sure that the server
  // has the change before the first phone returns.
  await second.pets.syncSelectionOrFull('rosie');

  first.phone.setOnline(true);
  const agreed = {
    selectedPet: 'rosie',
    xp: 80,
    reachedMilestones: [25],
    syncStatus: 'synced',
    interactionStats: { headTaps: 1 },
  };
  // The first phone goes first, because its offline meditation must reach the server before the
  // second phone can pull it. The head tap travels the other way.
  expect((await first.pets.syncWithServer()).state).toMatchObject(agreed);
  expect((await second.pets.pullAndMerge()).state).toMatchObject(agreed);

  await first.phone.apiService.logout();
  await first.phone.register();
  // A new account on the same phone starts empty and inherits nothing from the one that signed
  // out.
  expect((await first.pets.pullAndMerge()).state).toMatchObject({ selectedPet: null, xp: 0 });
});

it.each(['pullAndMerge', 'syncWithServer'] as const)(
  'keeps the companion and the outfit that she has chosen without an account, by %s',
  async (road) => {
    const [first, second] = [petPhone(), petPhone()];
    const email = await first.phone.register();
    await first.pets.selectPet('mimi');
    await first.pets.syncWithServer();
    await second.pets.selectPet('rosie');
    await second.pets.equipCosmetic('bow', 'bow_sakura_ribbon');
    // Signing in comes after the choice, so the phone's rosie meets the account's mimi, and the
    // deliberate choice has to win.
    await second.phone.signIn(email);
    const chosen = { selectedPet: 'rosie', equippedCosmetics: { bow: 'bow_sakura_ribbon' } };
    await second.pets[road]();
    expect((await second.pets.syncWithServer()).state).toMatchObject({ ...chosen, syncStatus: 'synced' });
    expect((await first.pets[road]()).state).toMatchObject(chosen);
  },
);

it.each(['pullAndMerge', 'syncWithServer'] as const)(
  'lets no pat on a new phone change the companion of the account that signs in, by %s',
  async (road) => {
    const [first, second] = [petPhone(), petPhone()];
    const email = await first.phone.register();
    await first.pets.selectPet('mimi');
    await first.pets.syncWithServer();
    await second.pets.interactWithPet('head');
    await second.phone.signIn(email);
    // The new phone syncs first. Had it pushed the companion adopted by the pat, the first phone
    // would then receive that one in place of mimi.
    for (const { pets } of [second, first]) expect((await pets[road]()).state.selectedPet).toBe('mimi');
  },
);

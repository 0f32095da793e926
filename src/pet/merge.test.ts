import { mergePetStates } from './merge';
import { createInitialPetState } from './progression';
import type { PetState } from './types';

const NOW = new Date(2025, 2, 10, 9);
const BLANK = createInitialPetState(NOW);
const LATER = new Date(2025, 2, 10, 10).toISOString();
const LOCAL: PetState = {
  ...BLANK,
  selectedPet: 'ziru',
  xp: 300,
  level: 3,
  reachedMilestones: [25, 100],
  lastDailyRewardDate: '2025-03-02',
  interactionStats: {
    ...BLANK.interactionStats,
    dailyRewardedTouches: 4,
    dailyActivityCounts: { 'meditation:2025-03-10': 1 },
  },
};
const CHOICES = {
  selectedPet: 'mimi',
  happiness: 50,
  petNickname: 'Mi',
  equippedCosmetics: { bow: 'bow_sakura_ribbon' },
};

it.each<[string, object, object]>([
  [
    'a newer server wins the choices',
    { ...CHOICES, updatedAt: LATER },
    { ...CHOICES, updatedAt: LATER, syncStatus: 'synced' },
  ],
  [
    'a tie goes to the phone',
    { ...CHOICES, updatedAt: LOCAL.updatedAt },
    { selectedPet: 'ziru', happiness: 76, equippedCosmetics: { bow: 'bow_none' } },
  ],
  ['so does an unreadable moment', { ...CHOICES, updatedAt: 'soon' }, { selectedPet: 'ziru' }],
  ['what a newer server lacks stays', { updatedAt: LATER, selectedPet: null }, { selectedPet: 'ziru', energy: 88 }],
  ['vitals are held', { updatedAt: LATER, happiness: 20, energy: 150 }, { happiness: 35, energy: 100 }],
  [
    'an item is not worn before it is unlocked',
    { updatedAt: LATER, xp: 1000, equippedCosmetics: { scarf: 'scarf_twilight_plum' } },
    {
      level: 6,
      equippedCosmetics: { scarf: 'scarf_none' },
      unlockedCosmetics: expect.arrayContaining(['scarf_twilight_plum']),
    },
  ],
  [
    'progress of an older server counts',
    { reachedMilestones: [60], lastDailyRewardDate: '2025-03-10' },
    { reachedMilestones: [25, 60, 100], lastDailyRewardDate: '2025-03-10' },
  ],
  [
    "of today's counts, touches take the larger and activities the phone's",
    {
      interactionStats: {
        touchCountDate: '2025-03-10',
        dailyRewardedTouches: 9,
        dailyActivityCounts: { 'meditation:2025-03-10': 2 },
      },
    },
    { interactionStats: { dailyRewardedTouches: 9, dailyActivityCounts: { 'meditation:2025-03-10': 1 } } },
  ],
  [
    "another day's touches don't count",
    { interactionStats: { touchCountDate: '2025-03-09', dailyRewardedTouches: 9 } },
    { interactionStats: { dailyRewardedTouches: 4 } },
  ],
])('%s', (_case, server, merged) => {
  expect(mergePetStates(LOCAL, server, NOW)).toMatchObject(merged);
});

it('takes fields of the wrong type, and an unknown companion, for missing', () => {
  const broken = {
    updatedAt: LATER,
    selectedPet: 'constructor',
    xp: 'many',
    affectionPoints: {},
    happiness: '90',
    unlockedCosmetics: 'bow',
    claimedRewardKeys: [null, 7],
    equippedCosmetics: { bow: 3 },
    lastDailyRewardDate: 'today',
    interactionStats: { totalTouches: 'x', dailyActivityCounts: { a: 'b' } },
  };
  expect(mergePetStates(LOCAL, broken, NOW)).toEqual(mergePetStates(LOCAL, { updatedAt: LATER }, NOW));
});

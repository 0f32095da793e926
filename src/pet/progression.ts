/*
 * Works out level, mood, energy and unlocks from a pet's state. Nothing here stores anything or
 * alters the state it is given: a function returns a new object, or the same one where nothing
 * changed. A rewarding action ends in `finalizeProgression`, which runs milestones, XP, level and
 * cosmetics in that order. Rest is separate: `PetStore` applies the recovery on each read and then
 * looks for unlocks.
 */
import { type DateKey, MINUTE_MS, toDateKey } from '@/base/dates';
import { sum } from '@/base/numbers';
import { clamp, roundHalfUp } from '@/base/rounding';
import type { PetEmotionalState } from './petCatalog';
import type { PetLevelProgress, PetReactionType, PetState, PetVitals } from './types';
import { AFFECTION_MILESTONES, COSMETIC_CATALOG, DEFAULT_EQUIPPED_COSMETICS, STARTER_COSMETIC_IDS } from './wardrobe';

const MAX_LEVEL = 99;
const MIN_HAPPINESS = 35;

/**
 * Until this many minutes have passed, recovery leaves the record alone, and with it the mood that
 * a reaction has set.
 */
const REACTION_MOOD_MINUTES = 9;
const MINUTES_PER_ENERGY_POINT = 10;
const LONG_REST = { minutes: 120, happiness: 68 };

/**
 * A reaction type that is not listed here sets no mood of its own; the vitals decide it.
 */
const REACTION_MOODS: Partial<Record<PetReactionType, PetEmotionalState>> = {
  celebrating: 'celebrating',
  special: 'celebrating',
  affectionate: 'affectionate',
  playful: 'playful',
  resting: 'sleepy',
};

export const formatLocalDateKey = (moment = new Date()): DateKey => toDateKey(moment);

/**
 * NaN and both infinities give `low`, so a broken number can't spread into the state.
 */
export const clampMetric = (value: number, low: number, high: number): number =>
  Number.isFinite(value) ? clamp(roundHalfUp(value), low, high) : low;

/** However long she is left alone, a companion is never unhappy. */
export const holdVitals = ({ happiness, energy }: PetVitals, minEnergy = 0): PetVitals => ({
  happiness: clampMetric(happiness, MIN_HAPPINESS, 100),
  energy: clampMetric(energy, minEnergy, 100),
});

/**
 * Keeps the first occurrence and its place: [1, 2] and [2, 3] give [1, 2, 3]. A Set tells objects
 * apart by identity, so this suits strings and numbers.
 */
export const unite = <T>(...lists: (readonly T[])[]): T[] => [...new Set(lists.flat())];

/**
 * The comparator is needed because the default sort compares as text and would put 100 before 25.
 * Sorting in place is harmless, as `unite` has just made the array.
 */
export const uniteMilestones = (...lists: number[][]): number[] => unite(...lists).sort((a, b) => a - b);

/** The first level takes 100 XP, and each one after it 50 more than the one before. */
export function getXpThresholdForLevel(level: number): number {
  // NaN and 0 fall back to level 1, and negative levels are raised to it, so the threshold is
  // never below 0.
  const levelsDone = Math.max(1, Math.floor(level) || 1) - 1;
  // The closed sum of the steps 100, 150, 200 and so on: level 3 has two levels done, 200 + 50 =
  // 250, and level 4 has three, 300 + 150 = 450.
  return 100 * levelsDone + 25 * levelsDone * (levelsDone - 1);
}

/**
 * With 300 XP the loop stops at level 3, which runs from 250 to 450; 50 of 200 makes 25 percent.
 * Missing, negative or NaN XP counts as 0.
 */
export function computeLevelProgress(xp = 0): PetLevelProgress {
  const totalXp = Math.max(0, Math.floor(xp) || 0);
  let level = 1;
  while (level < MAX_LEVEL && totalXp >= getXpThresholdForLevel(level + 1)) level += 1;

  const currentLevelFloorXp = getXpThresholdForLevel(level);
  const nextLevelFloorXp = getXpThresholdForLevel(level + 1);
  const xpIntoCurrentLevel = totalXp - currentLevelFloorXp;
  const xpNeededForNextLevel = nextLevelFloorXp - currentLevelFloorXp;
  // The clamp matters at the top level, where XP goes on growing past the next floor and the ratio
  // exceeds 1.
  const progressPercent = clampMetric((xpIntoCurrentLevel / xpNeededForNextLevel) * 100, 0, 100);
  return {
    level,
    totalXp,
    currentLevelFloorXp,
    nextLevelFloorXp,
    xpIntoCurrentLevel,
    xpNeededForNextLevel,
    progressPercent,
  };
}

/**
 * The order of the tests is their priority: a reaction outranks tiredness, and tiredness outranks
 * any happiness.
 */
export function computeEmotionalState({ happiness, energy }: PetVitals, reaction?: PetReactionType): PetEmotionalState {
  const reactionMood = reaction && REACTION_MOODS[reaction];
  if (reactionMood) return reactionMood;
  if (energy < 28) return 'sleepy';
  if (happiness >= 82 && energy >= 55) return 'radiant';
  return happiness >= 62 ? 'happy' : 'calm';
}

/**
 * Also serves as the defaults for a stored record with gaps. The starter lists are copied, so that
 * a state never shares them with the catalog.
 */
export function createInitialPetState(now = new Date()): PetState {
  const moment = now.toISOString();
  return {
    selectedPet: null,
    xp: 0,
    level: 1,
    affectionPoints: 0,
    happiness: 76,
    energy: 88,
    emotionalState: 'calm',
    unlockedCosmetics: [...STARTER_COSMETIC_IDS],
    equippedCosmetics: { ...DEFAULT_EQUIPPED_COSMETICS },
    claimedRewardKeys: [],
    reachedMilestones: [],
    lastDailyRewardDate: null,
    lastCheckInDate: null,
    lastCheckInIntention: null,
    lastInteractedAt: moment,
    lastEnergyUpdateAt: moment,
    updatedAt: moment,
    syncStatus: 'offline_only',
    lastSyncedAt: null,
    interactionStats: {
      totalTouches: 0,
      headTaps: 0,
      bodyTaps: 0,
      longPresses: 0,
      specialCombos: 0,
      activitiesCompleted: 0,
      dailyRewardsClaimed: 0,
      checkInsCompleted: 0,
      dailyRewardedTouches: 0,
      touchCountDate: formatLocalDateKey(now),
      dailyActivityCounts: {},
    },
  };
}

/** Gives the same record when nothing changes, so that the minutes go on counting from the older moment. */
export function applyPassiveEnergyRecovery(state: PetState, now = new Date()): PetState {
  const minutes = (now.getTime() - Date.parse(state.lastEnergyUpdateAt || state.updatedAt)) / MINUTE_MS;
  // NaN needs its own test, because `NaN < 9` is false and would let an unreadable moment through.
  // A clock set back gives negative minutes and ends here too.
  if (Number.isNaN(minutes) || minutes < REACTION_MOOD_MINUTES) return state;

  const energy = clampMetric(state.energy + Math.floor(minutes / MINUTES_PER_ENERGY_POINT), 0, 100);
  // A long rest only lifts happiness: 40 becomes 68, while 70 stays 70.
  const happiness = minutes >= LONG_REST.minutes ? Math.max(state.happiness, LONG_REST.happiness) : state.happiness;
  const emotionalState = computeEmotionalState({ happiness, energy });
  if (energy === state.energy && happiness === state.happiness && emotionalState === state.emotionalState) return state;
  return { ...state, energy, happiness, emotionalState, lastEnergyUpdateAt: now.toISOString() };
}

/** Goes by the state's `level`, which the caller sets first. */
export function evaluateCosmeticUnlocks(state: PetState): { state: PetState; newlyUnlocked: string[] } {
  // The keys are the types of unlock rule, so a new type needs its measure here.
  const reached = { starter: 0, level: state.level, affection: state.affectionPoints };
  const newlyUnlocked = COSMETIC_CATALOG.filter(
    ({ id, unlockRule }) => reached[unlockRule.type] >= unlockRule.threshold && !state.unlockedCosmetics.includes(id),
  ).map(({ id }) => id);
  if (newlyUnlocked.length === 0) return { state, newlyUnlocked };
  return { state: { ...state, unlockedCosmetics: unite(state.unlockedCosmetics, newlyUnlocked) }, newlyUnlocked };
}

/**
 * These keys are kept in the stored record and compared on later runs, so the format has to stay
 * as it is.
 */
const milestoneKey = (points: number) => `milestone:affection_${points}`;

/** The bonus is reported, not yet added. */
export function evaluateAffectionMilestones(state: PetState): {
  state: PetState;
  newlyReached: number[];
  bonusXp: number;
} {
  // Either trace is enough to hold back a second payment: the points among the reached milestones
  // or the claim key.
  const due = AFFECTION_MILESTONES.filter(
    ({ points }) =>
      state.affectionPoints >= points &&
      !state.reachedMilestones.includes(points) &&
      !state.claimedRewardKeys.includes(milestoneKey(points)),
  );
  if (due.length === 0) return { state, newlyReached: [], bonusXp: 0 };

  const newlyReached = due.map(({ points }) => points);
  // The milestones are marked as paid here, so the caller has to add `bonusXp` in the same change;
  // a later run won't report it again.
  return {
    state: {
      ...state,
      reachedMilestones: uniteMilestones(state.reachedMilestones, newlyReached),
      claimedRewardKeys: [...state.claimedRewardKeys, ...newlyReached.map(milestoneKey)],
      unlockedCosmetics: unite(state.unlockedCosmetics, ...due.map((milestone) => milestone.unlockedCosmeticIds)),
    },
    newlyReached,
    bonusXp: sum(due.map(({ xpBonus }) => xpBonus)),
  };
}

/** Closes a rewarding action. Milestones come first: their bonus may raise the level, and that may unlock more. */
export function finalizeProgression(rewarded: PetState, previousLevel: number) {
  const milestones = evaluateAffectionMilestones(rewarded);
  const xp = rewarded.xp + milestones.bonusXp;
  const { level } = computeLevelProgress(xp);
  const hasRisen = level > previousLevel;
  const emotionalState = hasRisen ? 'celebrating' : rewarded.emotionalState;
  // The new level has to be in the state before this call, since the unlock rules read it from
  // there.
  const { state, newlyUnlocked } = evaluateCosmeticUnlocks({ ...milestones.state, xp, level, emotionalState });

  const news = { newlyUnlockedCosmetics: newlyUnlocked, newlyReachedMilestones: milestones.newlyReached };
  const hasNews = hasRisen || newlyUnlocked.length > 0 || milestones.newlyReached.length > 0;
  // The event also comes without a rise, for a milestone or an unlock alone; `newLevel` and
  // `previousLevel` tell the cases apart.
  return { state, levelUpEvent: hasNews ? { newLevel: level, previousLevel, ...news } : null, ...news };
}

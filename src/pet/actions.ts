/*
 * Turns touches, activities, daily gifts, bonuses, pet choices and outfit changes into new pet
 * records without altering the one passed in. A rewarding action first brings energy up to date,
 * then decides whether a reward is due, notes counters and claim keys, and builds a reaction that
 * carries the gains. One shared step pays those gains out and settles level and milestones.
 * Recovery has to come first, because that step resets the energy clock to now and any recovery
 * still owed would be lost.
 */
import { type DateKey, timeOfChange } from '@/base/dates';
import { randomBase36 } from '@/base/random';
import { DEFAULT_INTENTION_ID, PET_ACTIVITY_BY_ID, type PetActivity, type PetActivityId } from './activities';
import { ADOPTED_BY_PAT, PET_CATALOG, type PetId } from './petCatalog';
import {
  applyPassiveEnergyRecovery,
  computeEmotionalState,
  finalizeProgression,
  formatLocalDateKey,
  holdVitals,
} from './progression';
import { ACTIVITY_LINES, DAILY_REWARD_LINE, speak, touchLine } from './reactionLines';
import type {
  CompanionBonusReward,
  PetActionResult,
  PetActivityPayload,
  PetActivityUsage,
  PetGains,
  PetInteractionStats,
  PetReaction,
  PetState,
  PetTouchKind,
  PetTouchZone,
} from './types';
import { COSMETIC_BY_ID, type PetCosmeticCategory } from './wardrobe';

export const DAILY_REWARD_XP = 25;
export const DAILY_REWARD_AFFECTION = 15;
export const DAILY_REWARD_HAPPINESS = 8;
export const MAX_REWARDED_TOUCHES_PER_DAY = 15;
/**
 * Equals the energy that playing costs, so a permitted game can bring energy down to 0 but not
 * below.
 */
export const MIN_ENERGY_TO_PLAY = 12;

const DAILY_REWARD_ENERGY = 8;
/**
 * Applies to bonuses only: a pet at 3 energy that gains 10 ends at 15, not 13.
 */
const MIN_ENERGY_AFTER_BONUS = 15;
/**
 * Activities past their cap keep at most this much happiness, so a gain of 10 becomes 2.
 */
const MAX_UNREWARDED_HAPPINESS = 2;
export const TAPS_IN_A_COMBO = 3;

export const NO_GAINS: PetGains = { xpDelta: 0, affectionDelta: 0, happinessDelta: 0, energyDelta: 0 };

/**
 * No touch lists energy, so that gain comes from `NO_GAINS`. The literal types kept by `as const`
 * tell the compiler that each counter names a numeric field, which lets the code add one to it.
 */
const TOUCHES = {
  special: { counter: 'specialCombos', xpDelta: 12, affectionDelta: 6, happinessDelta: 5 },
  affectionate: { counter: 'longPresses', xpDelta: 8, affectionDelta: 5, happinessDelta: 4 },
  playful: { counter: 'bodyTaps', xpDelta: 5, affectionDelta: 2, happinessDelta: 3 },
  happy: { counter: 'headTaps', xpDelta: 4, affectionDelta: 3, happinessDelta: 3 },
} as const satisfies Record<PetTouchKind, Partial<PetGains> & { counter: keyof PetInteractionStats }>;

/**
 * Claim keys are stored in the record, for example `daily_reward:2025-03-10`. Changing their
 * format would make rewards already claimed look unclaimed.
 */
export const dailyRewardKey = (day: DateKey | null) => `daily_reward:${day}`;
const checkInKey = (day: DateKey) => `activity:wellness_checkin:${day}`;
/**
 * Names a day's counter, such as `meditation:2025-03-10`. It is not a claim key and does not go
 * into the claimed list.
 */
const activityCountKey = (id: PetActivityId, day: DateKey) => `${id}:${day}`;

/**
 * A record with no pet chosen falls back to a default companion, and `reward` then stores that pet
 * as the selected one.
 */
const companionOf = (state: PetState) => PET_CATALOG[state.selectedPet ?? ADOPTED_BY_PAT];

const withStats = (state: PetState, stats: Partial<PetInteractionStats>): PetState => ({
  ...state,
  interactionStats: { ...state.interactionStats, ...stats },
});

/**
 * Appends without looking for duplicates, so callers must first check that the key is not there.
 */
const withClaim = (state: PetState, key: string): PetState => ({
  ...state,
  claimedRewardKeys: [...state.claimedRewardKeys, key],
});

/**
 * The previous stamp is passed along with the time, so that a change can still count as newer than
 * a record from a phone whose clock runs ahead.
 */
const changedAt = (now: Date, { updatedAt }: PetState) => ({
  updatedAt: timeOfChange(updatedAt, now),
  syncStatus: 'pending' as const,
});

/**
 * Adds first and limits afterwards: 95 energy plus 10 gives 100. The optional floor is for
 * bonuses.
 */
const vitalsAfter = (state: PetState, gains: PetGains, minEnergy?: number) =>
  holdVitals(
    { happiness: state.happiness + gains.happinessDelta, energy: state.energy + gains.energyDelta },
    minEnergy,
  );

/**
 * Actions in this file pass the record after energy recovery, so even a refusal can return more
 * energy than went in.
 */
export function resultWithoutEffect(state: PetState): PetActionResult {
  return {
    state,
    xpEarned: 0,
    affectionEarned: 0,
    happinessDelta: 0,
    energyDelta: 0,
    duplicateBlocked: false,
    levelUpEvent: null,
    newlyUnlockedCosmetics: [],
    newlyReachedMilestones: [],
  };
}

const refusedAsRepeat = (state: PetState): PetActionResult => ({
  ...resultWithoutEffect(state),
  duplicateBlocked: true,
  alreadyClaimed: true,
});

/** What all rewarding actions share: pays out the gains that the reaction shows. */
function reward(state: PetState, reaction: Omit<PetReaction, 'timestamp'>, now: Date): PetActionResult {
  const vitals = vitalsAfter(state, reaction);
  // Negative gains are cut to zero for XP and affection, so neither can fall; happiness and energy
  // may go down within their limits.
  const rewarded: PetState = {
    ...state,
    ...vitals,
    ...changedAt(now, state),
    selectedPet: companionOf(state).id,
    xp: state.xp + Math.max(0, reaction.xpDelta),
    affectionPoints: state.affectionPoints + Math.max(0, reaction.affectionDelta),
    emotionalState: computeEmotionalState(vitals, reaction.reactionType),
    lastInteractedAt: now.toISOString(),
    lastEnergyUpdateAt: now.toISOString(),
  };
  // The old level goes in so that a level-up can be noticed. Milestone bonuses are added to the
  // record there, while `xpEarned` reports only the reaction's own XP.
  return {
    ...finalizeProgression(rewarded, state.level),
    xpEarned: reaction.xpDelta,
    affectionEarned: reaction.affectionDelta,
    happinessDelta: reaction.happinessDelta,
    energyDelta: reaction.energyDelta,
    duplicateBlocked: false,
    reaction: { ...reaction, timestamp: now.getTime() },
  };
}

/**
 * Progress belongs to the record and not to the pet, so switching keeps level, XP and cosmetics.
 * The energy clock is left to the recovery step.
 */
export function selectOrSwitchPet(before: PetState, petId: PetId, now = new Date()): PetState {
  const state = applyPassiveEnergyRecovery(before, now);
  return {
    ...state,
    ...changedAt(now, state),
    selectedPet: petId,
    emotionalState: computeEmotionalState(state),
    lastInteractedAt: now.toISOString(),
  };
}

/**
 * The order matters: a long press is affectionate even on the third tap, and a combo counts the
 * same on head and body.
 */
export function touchKindOf(zone: PetTouchZone, comboCount: number, isLongPress: boolean): PetTouchKind {
  if (isLongPress) return 'affectionate';
  if (comboCount >= TAPS_IN_A_COMBO) return 'special';
  return zone === 'body' ? 'playful' : 'happy';
}

/** Past the day's rewarded touches she still answers, and the touch is still counted. */
export function applyTouchInteraction(
  before: PetState,
  zone: PetTouchZone,
  comboCount = 1,
  isLongPress = false,
  now = new Date(),
): PetActionResult {
  const state = applyPassiveEnergyRecovery(before, now);
  const stats = state.interactionStats;
  const today = formatLocalDateKey(now);
  const kind = touchKindOf(zone, comboCount, isLongPress);
  // The counter name is split off so that only the gains are spread into the reaction.
  const { counter, ...gains } = TOUCHES[kind];
  // The stored count belongs to `touchCountDate`; on any other day it is stale and counting
  // restarts at 0. With 14 rewarded so far the next touch pays and makes 15, and the one after
  // pays nothing.
  const rewardedToday = stats.touchCountDate === today ? stats.dailyRewardedTouches : 0;
  const isRewarded = rewardedToday < MAX_REWARDED_TOUCHES_PER_DAY;
  const pet = companionOf(state);

  const counted = withStats(state, {
    totalTouches: stats.totalTouches + 1,
    [counter]: stats[counter] + 1,
    dailyRewardedTouches: isRewarded ? rewardedToday + 1 : rewardedToday,
    touchCountDate: today,
  });
  // The spoken line follows the mood before this touch, since `reward` works out the new one
  // later. Spreading `false` adds nothing, so an unrewarded touch keeps the zeros from `NO_GAINS`.
  const reaction = {
    id: `react_${now.getTime()}_${randomBase36(4)}`,
    reactionType: kind,
    zone,
    ...speak(pet, touchLine(kind, pet.id, state.emotionalState)),
    ...NO_GAINS,
    ...(isRewarded && gains),
  };
  return reward(counted, reaction, now);
}

export function canClaimDailyReward(state: PetState, now = new Date()): boolean {
  const today = formatLocalDateKey(now);
  // Either trace is enough to refuse: the stored date, or the claim key if the date says
  // otherwise.
  return state.lastDailyRewardDate !== today && !state.claimedRewardKeys.includes(dailyRewardKey(today));
}

export function claimDailyInteractionReward(before: PetState, now = new Date()): PetActionResult {
  const state = applyPassiveEnergyRecovery(before, now);
  if (!canClaimDailyReward(state, now)) return refusedAsRepeat(state);

  const today = formatLocalDateKey(now);
  const counted = withStats(state, { dailyRewardsClaimed: state.interactionStats.dailyRewardsClaimed + 1 });
  // Date and key are set before paying, so the rewarded record already blocks a second claim that
  // day.
  const claimed = { ...withClaim(counted, dailyRewardKey(today)), lastDailyRewardDate: today };
  const reaction = {
    id: `daily_${now.getTime()}`,
    reactionType: 'celebrating' as const,
    ...speak(companionOf(state), DAILY_REWARD_LINE),
    xpDelta: DAILY_REWARD_XP,
    affectionDelta: DAILY_REWARD_AFFECTION,
    happinessDelta: DAILY_REWARD_HAPPINESS,
    energyDelta: DAILY_REWARD_ENERGY,
  };
  return { ...reward(claimed, reaction, now), alreadyClaimed: false };
}

/**
 * The count keeps rising past the cap, so three meditations with a cap of 2 leave 0 remaining, not
 * −1.
 */
export function getActivityDailyUsage(state: PetState, id: PetActivityId, now = new Date()): PetActivityUsage {
  const count = state.interactionStats.dailyActivityCounts[activityCountKey(id, formatLocalDateKey(now))] ?? 0;
  const cap = PET_ACTIVITY_BY_ID[id].dailyRewardedCap;
  return { count, cap, remaining: Math.max(0, cap - count) };
}

/**
 * Past the cap XP and affection drop to zero, but energy applies in full, so resting still
 * restores 35 and playing still costs 12.
 */
function activityGains(activity: PetActivity, isRewarded: boolean): PetGains {
  const { xpReward, affectionReward, happinessDelta, energyDelta } = activity;
  if (isRewarded) return { xpDelta: xpReward, affectionDelta: affectionReward, happinessDelta, energyDelta };
  return { ...NO_GAINS, happinessDelta: Math.min(MAX_UNREWARDED_HAPPINESS, happinessDelta), energyDelta };
}

const hasCheckedIn = (state: PetState, day: DateKey) =>
  state.lastCheckInDate === day || state.claimedRewardKeys.includes(checkInKey(day));

/**
 * The intention falls back from today's tag to the last one used and then to the default. An empty
 * tag counts as missing.
 */
const withCheckIn = (state: PetState, day: DateKey, intention: string | undefined): PetState => ({
  ...withStats(state, { checkInsCompleted: state.interactionStats.checkInsCompleted + 1 }),
  lastCheckInDate: day,
  lastCheckInIntention: intention || state.lastCheckInIntention || DEFAULT_INTENTION_ID,
});

export function applyActivityCompletion(
  before: PetState,
  id: PetActivityId,
  payload?: PetActivityPayload,
  now = new Date(),
): PetActionResult {
  const state = applyPassiveEnergyRecovery(before, now);
  const today = formatLocalDateKey(now);
  const isCheckIn = id === 'wellness_checkin';
  // Tested after recovery, so energy regained since the last visit counts. Turning the game down
  // uses up no slot.
  if (id === 'play_together' && state.energy < MIN_ENERGY_TO_PLAY) {
    return { ...resultWithoutEffect(state), needsRestSuggestion: true };
  }
  if (isCheckIn && hasCheckedIn(state, today)) return refusedAsRepeat(state);

  const { count, remaining } = getActivityDailyUsage(state, id, now);
  // The slot follows the count before this completion: with one meditation done, the second claims
  // `activity:meditation:2025-03-10:slot_2`. Phones that count alike make the same key, which is
  // how a slot already paid elsewhere is noticed.
  const rewardKey = isCheckIn ? checkInKey(today) : `activity:${id}:${today}:slot_${count + 1}`;
  // Another phone may have taken this slot although our own count is lower.
  const isRewarded = remaining > 0 && !state.claimedRewardKeys.includes(rewardKey);

  const stats = state.interactionStats;
  // Counted whether or not it pays; only the claim key below depends on the reward.
  let completed = withStats(state, {
    activitiesCompleted: stats.activitiesCompleted + 1,
    dailyActivityCounts: { ...stats.dailyActivityCounts, [activityCountKey(id, today)]: count + 1 },
  });
  if (isRewarded) completed = withClaim(completed, rewardKey);
  if (isCheckIn) completed = withCheckIn(completed, today, payload?.intentionTag);

  const reaction = {
    id: `act_${id}_${now.getTime()}`,
    reactionType: ACTIVITY_LINES[id].kind,
    ...speak(companionOf(state), ACTIVITY_LINES[id]),
    ...activityGains(PET_ACTIVITY_BY_ID[id], isRewarded),
  };
  // Other activities past their cap still took place, so they report `alreadyClaimed` without
  // `duplicateBlocked`.
  return {
    ...reward(completed, reaction, now),
    alreadyClaimed: !isRewarded,
    duplicateBlocked: isCheckIn && !isRewarded,
  };
}

/** Gives the same record for an item that is unknown, locked or of another slot. */
export function equipCosmeticItem(
  state: PetState,
  category: PetCosmeticCategory,
  id: string,
  now = new Date(),
): PetState {
  // An unknown id gives `undefined`, which matches no category.
  const fits = COSMETIC_BY_ID[id]?.category === category;
  if (!fits || !state.unlockedCosmetics.includes(id)) return state;
  return { ...state, ...changedAt(now, state), equippedCosmetics: { ...state.equippedCosmetics, [category]: id } };
}

/** Unlike the other actions, a bonus reports by how much happiness and energy really changed. */
export function applyCompanionBonusReward(
  before: PetState,
  bonus: CompanionBonusReward,
  now = new Date(),
): PetActionResult {
  const state = applyPassiveEnergyRecovery(before, now);
  // The limits are applied here first, so the reaction carries the real change. Adding that change
  // again in `reward` lands on the same values: 3 + 12 = 15.
  const { happiness, energy } = vitalsAfter(state, bonus, MIN_ENERGY_AFTER_BONUS);
  const reaction = {
    id: `bonus_${now.getTime()}_${randomBase36(4)}`,
    reactionType: 'special' as const,
    zone: 'head' as const,
    pose: companionOf(state).emotionPoseMap.celebrating,
    messageEn: bonus.messageEn,
    messageHi: bonus.messageHi,
    xpDelta: bonus.xpDelta,
    affectionDelta: bonus.affectionDelta,
    happinessDelta: happiness - state.happiness,
    energyDelta: energy - state.energy,
  };
  return reward(state, reaction, now);
}

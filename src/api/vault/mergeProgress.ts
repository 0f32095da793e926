// Pet, streak, games and gifts. The store's own bundle leaves them out; a vault written elsewhere may hold them.

import { isRecord } from '@/base/guards';
import { larger, mergeByKey, mergeFields, mergeIfBoth, overlay, unite } from './mergeRules';
import { type Fields, fieldsOf, hasId, numberOf, recordsOf } from './sections';

const GAME_HISTORY_LENGTH = 100;
const REDEMPTIONS_LENGTH = 30;
const STREAK_FIGURES = ['currentStreak', 'longestStreak', 'overallGameScore', 'totalGameXp', 'petLevel', 'petXp'];
const TOKEN_FIGURES = ['localTokenBalance', 'localLifetimeEarned', 'localLifetimeRedeemed'];

function mergeById(local: unknown, remote: unknown): Fields[] {
  return mergeByKey([...recordsOf(remote), ...recordsOf(local)].filter(hasId), ({ id }) => String(id));
}

function mergePets(local: Fields, remote: Fields): Fields {
  return {
    ...(numberOf(local.xp) >= numberOf(remote.xp) ? local : remote),
    selectedPet: local.selectedPet || remote.selectedPet || null,
    ...mergeFields(['xp', 'affectionPoints'], larger, local, remote),
    ...mergeFields(['unlockedCosmetics', 'claimedRewardKeys'], unite, local, remote),
  };
}

function mergeStreaks(local: Fields, remote: Fields): Fields {
  const activeDates = unite(local.activeDates, remote.activeDates).sort();
  return {
    ...overlay(local, remote),
    activeDates,
    totalActiveDays: Math.max(activeDates.length, larger(local.totalActiveDays, remote.totalActiveDays)),
    ...mergeFields(STREAK_FIGURES, larger, local, remote),
  };
}

function betterGameStreak(local: Fields, remote: Fields): Fields {
  return numberOf(local.bestStreak) >= numberOf(remote.bestStreak) ? local : remote;
}

function mergeGames(local: Fields, remote: Fields): Fields {
  return {
    performance: overlay(local.performance, remote.performance),
    history: mergeById(local.history, remote.history).slice(0, GAME_HISTORY_LENGTH),
    streak: mergeIfBoth(local.streak, remote.streak, betterGameStreak),
    dailyGoal: local.dailyGoal ?? remote.dailyGoal ?? null,
    achievements: unite(local.achievements, remote.achievements),
    totalXp: String(larger(local.totalXp, remote.totalXp)),
    logicStoryProgress: local.logicStoryProgress ?? remote.logicStoryProgress ?? null,
  };
}

function mergeGiftClaims(local: Fields, remote: Fields): Fields {
  return {
    ...mergeFields(['claimed', 'adClaimsByDate'], overlay, local, remote),
    ...mergeFields(TOKEN_FIGURES, larger, local, remote),
    localRedemptions: mergeById(local.localRedemptions, remote.localRedemptions).slice(0, REDEMPTIONS_LENGTH),
  };
}

export function mergeProgress(local: Fields, remote: Fields) {
  const hasClaims = isRecord(local.giftClaims) || isRecord(remote.giftClaims);
  return {
    petCompanionState: mergeIfBoth(local.petCompanionState, remote.petCompanionState, mergePets),
    userStreak: mergeIfBoth(local.userStreak, remote.userStreak, mergeStreaks),
    gameState: mergeGames(fieldsOf(local.gameState), fieldsOf(remote.gameState)),
    giftClaims: hasClaims ? mergeGiftClaims(fieldsOf(local.giftClaims), fieldsOf(remote.giftClaims)) : null,
  };
}

import { ADOPTED_BY_PAT } from './petCatalog';
import { type PetFields, readPetFields } from './petFields';
import {
  computeEmotionalState,
  computeLevelProgress,
  evaluateCosmeticUnlocks,
  holdVitals,
  unite,
  uniteMilestones,
} from './progression';
import type { PetInteractionStats, PetState } from './types';
import {
  COSMETIC_CATEGORIES,
  DEFAULT_EQUIPPED_COSMETICS,
  type PetEquippedCosmetics,
  STARTER_COSMETIC_IDS,
} from './wardrobe';

/** As `updatedAt`, it makes a state lose every choice to the other side. */
export const NEVER = '1970-01-01T00:00:00.000Z';

/**
 * Until a phone has merged the account's companion once, its own only fills the gaps. A blank state is stamped with the
 * present, and a single pat adopts a companion: as the newer side, either would undress the one from the server.
 */
export function atFirstMeeting(local: PetState, serverRecord: object): PetState {
  const { selectedPet, updatedAt = NEVER } = readPetFields(serverRecord);
  const isChosen = selectedPet && Date.parse(updatedAt) > Date.parse(NEVER);
  return isChosen && !local.lastSyncedAt ? { ...local, updatedAt: NEVER } : local;
}

/** The merge on the phone. At the first meeting what she herself has chosen stands, and is yet to be sent. */
export function mergeServerPet(local: PetState, serverRecord: object, hasSelected: boolean): PetState {
  const first = atFirstMeeting(local, serverRecord);
  const merged = mergePetStates(first, serverRecord);
  if (first === local) return merged;

  // A pat adopts a companion too, but dresses none.
  const isChosen = local.selectedPet && (hasSelected || local.selectedPet !== ADOPTED_BY_PAT);
  const differsFrom = (outfit: PetEquippedCosmetics) =>
    COSMETIC_CATEGORIES.some(({ id }) => local.equippedCosmetics[id] !== outfit[id]);
  const selectedPet = isChosen ? local.selectedPet : merged.selectedPet;
  const keepsOutfit = differsFrom(DEFAULT_EQUIPPED_COSMETICS) && differsFrom(merged.equippedCosmetics);
  if (selectedPet === merged.selectedPet && !keepsOutfit) return merged;
  const { equippedCosmetics } = keepsOutfit ? local : merged;
  return { ...merged, selectedPet, equippedCosmetics, updatedAt: new Date().toISOString(), syncStatus: 'pending' };
}

const LIFETIME_COUNTERS = [
  'totalTouches',
  'headTaps',
  'bodyTaps',
  'longPresses',
  'specialCombos',
  'activitiesCompleted',
  'dailyRewardsClaimed',
  'checkInsCompleted',
] as const;

const larger = (one = 0, other = 0) => Math.max(one, other);

const laterDay = (...days: (string | null | undefined)[]) => days.filter(Boolean).sort().pop() ?? null;

function mergeOutfits(older: PetFields, newer: PetFields, unlocked: string[]): PetEquippedCosmetics {
  const outfit = { ...DEFAULT_EQUIPPED_COSMETICS, ...older.equippedCosmetics, ...newer.equippedCosmetics };
  for (const { id: slot } of COSMETIC_CATEGORIES) {
    if (!unlocked.includes(outfit[slot])) outfit[slot] = DEFAULT_EQUIPPED_COSMETICS[slot];
  }
  return outfit;
}

function mergeStats(local: PetInteractionStats, server: Partial<PetInteractionStats> = {}): PetInteractionStats {
  const serverTouches = server.touchCountDate === local.touchCountDate ? server.dailyRewardedTouches : 0;
  const merged = {
    ...local,
    dailyRewardedTouches: larger(local.dailyRewardedTouches, serverTouches),
    dailyActivityCounts: { ...server.dailyActivityCounts, ...local.dailyActivityCounts },
  };
  for (const counter of LIFETIME_COUNTERS) merged[counter] = larger(local[counter], server[counter]);
  return merged;
}

/**
 * Loses no progress: totals take the larger side and sets are united. Choices and vitals follow the side
 * that changed last, and a tie goes to `local`. The server keeps its copy by this same rule.
 */
export function mergePetStates(local: PetState, serverRecord: object | null | undefined, now = new Date()): PetState {
  if (!serverRecord) return local;
  const server = readPetFields(serverRecord);
  const isServerNewer = Date.parse(server.updatedAt ?? NEVER) > Date.parse(local.updatedAt || NEVER);
  const [older, newer] = isServerNewer ? [local, server] : [server, local];

  const xp = larger(local.xp, server.xp);
  const unlockedCosmetics = unite(STARTER_COSMETIC_IDS, local.unlockedCosmetics, server.unlockedCosmetics ?? []);
  const vitals = holdVitals({ happiness: newer.happiness ?? local.happiness, energy: newer.energy ?? local.energy });

  return evaluateCosmeticUnlocks({
    ...local,
    ...vitals,
    ...(newer.petNickname && { petNickname: newer.petNickname }),
    selectedPet: newer.selectedPet ?? older.selectedPet ?? null,
    xp,
    level: computeLevelProgress(xp).level,
    affectionPoints: larger(local.affectionPoints, server.affectionPoints),
    emotionalState: computeEmotionalState(vitals),
    unlockedCosmetics,
    equippedCosmetics: mergeOutfits(older, newer, unlockedCosmetics),
    claimedRewardKeys: unite(local.claimedRewardKeys, server.claimedRewardKeys ?? []),
    reachedMilestones: uniteMilestones(local.reachedMilestones, server.reachedMilestones ?? []),
    lastDailyRewardDate: laterDay(local.lastDailyRewardDate, server.lastDailyRewardDate),
    lastCheckInDate: laterDay(local.lastCheckInDate, server.lastCheckInDate),
    lastCheckInIntention: newer.lastCheckInIntention ?? older.lastCheckInIntention ?? null,
    lastInteractedAt: newer.lastInteractedAt ?? local.lastInteractedAt,
    lastEnergyUpdateAt: now.toISOString(),
    updatedAt: newer.updatedAt ?? local.updatedAt,
    syncStatus: 'synced',
    lastSyncedAt: now.toISOString(),
    interactionStats: mergeStats(local.interactionStats, server.interactionStats),
  }).state;
}

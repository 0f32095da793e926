import type { DateKey } from '@/base/dates';
import type { PetEmotionalState, PetId, PetPose } from './petCatalog';
import type { PetEquippedCosmetics } from './wardrobe';

export type PetSyncStatus = 'offline_only' | 'pending' | 'synced';

export type PetInteractionStats = {
  totalTouches: number;
  headTaps: number;
  bodyTaps: number;
  longPresses: number;
  specialCombos: number;
  activitiesCompleted: number;
  dailyRewardsClaimed: number;
  checkInsCompleted: number;
  /** Counts for the day `touchCountDate` alone. */
  dailyRewardedTouches: number;
  touchCountDate: DateKey;
  /** Completions by "activity id:day". */
  dailyActivityCounts: Record<string, number>;
};

/** Stored, and sent to the server, under these names. Progress is the user's: it outlives a change of companion. */
export type PetState = {
  selectedPet: PetId | null;
  xp: number;
  level: number;
  affectionPoints: number;
  happiness: number;
  energy: number;
  emotionalState: PetEmotionalState;
  unlockedCosmetics: string[];
  equippedCosmetics: PetEquippedCosmetics;
  /** One for each once-only reward that has been paid. */
  claimedRewardKeys: string[];
  reachedMilestones: number[];
  lastDailyRewardDate: DateKey | null;
  lastCheckInDate: DateKey | null;
  lastCheckInIntention: string | null;
  lastInteractedAt: string;
  /** Energy is regained from this moment on. */
  lastEnergyUpdateAt: string;
  /** Decides whose choices win a merge. Regained energy doesn't move it. */
  updatedAt: string;
  syncStatus: PetSyncStatus;
  lastSyncedAt: string | null;
  interactionStats: PetInteractionStats;
  /** Only ever comes from the server. */
  petNickname?: string;
};

export type PetVitals = Pick<PetState, 'happiness' | 'energy'>;

export type PetLevelProgress = {
  level: number;
  totalXp: number;
  currentLevelFloorXp: number;
  nextLevelFloorXp: number;
  xpIntoCurrentLevel: number;
  xpNeededForNextLevel: number;
  progressPercent: number;
};

export type PetLevelUpEvent = {
  newLevel: number;
  previousLevel: number;
  newlyUnlockedCosmetics: string[];
  newlyReachedMilestones: number[];
};

export type PetTouchZone = 'head' | 'body';
export type PetTouchKind = 'happy' | 'playful' | 'special' | 'affectionate';
export type PetReactionType = PetTouchKind | 'celebrating' | 'resting';

export type PetGains = { xpDelta: number; affectionDelta: number; happinessDelta: number; energyDelta: number };

export type PetReaction = PetGains & {
  id: string;
  reactionType: PetReactionType;
  zone?: PetTouchZone;
  pose: PetPose;
  messageEn: string;
  messageHi: string;
  timestamp: number;
};

export type PetActionResult = {
  state: PetState;
  xpEarned: number;
  affectionEarned: number;
  happinessDelta: number;
  energyDelta: number;
  /** A repeat that must not be stored. */
  duplicateBlocked: boolean;
  /** The reward had been taken before. An activity past its cap takes place all the same. */
  alreadyClaimed?: boolean;
  /** She is too tired to play. */
  needsRestSuggestion?: boolean;
  reaction?: PetReaction;
  levelUpEvent: PetLevelUpEvent | null;
  newlyUnlockedCosmetics: string[];
  newlyReachedMilestones: number[];
};

export type CompanionBonusReward = PetGains & { messageEn: string; messageHi: string };

export type PetActivityPayload = { intentionTag?: string; durationSeconds?: number };

export type PetActivityUsage = { count: number; cap: number; remaining: number };

/** A change that the server hasn't confirmed yet. */
export type PetSyncQueueItem = {
  id: string;
  type: 'select' | 'touch' | 'daily_reward' | 'activity' | 'cosmetic';
  claimKey?: string;
  createdAt: string;
};

export type PetSyncResult = { state: PetState; synced: boolean };

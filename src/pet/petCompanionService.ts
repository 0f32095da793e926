import { ignoreFailure } from '@/base/failures';
import {
  applyActivityCompletion,
  applyCompanionBonusReward,
  applyTouchInteraction,
  claimDailyInteractionReward,
  dailyRewardKey,
  equipCosmeticItem,
  selectOrSwitchPet,
} from './actions';
import type { PetActivityId } from './activities';
import type { PetId } from './petCatalog';
import { SyncedPetStore } from './petSync';
import type {
  CompanionBonusReward,
  PetActionResult,
  PetActivityPayload,
  PetState,
  PetSyncQueueItem,
  PetTouchZone,
} from './types';
import type { PetCosmeticCategory } from './wardrobe';

export { PET_STORAGE_KEY, PET_SYNC_QUEUE_KEY } from './petStore';

/** Changes that come in bursts wait for the last one. The others sync at once. */
const SYNC_DELAY_MS = { touch: 2500, cosmetic: 1200, bonus: 1500 };

const hasEarned = (result: PetActionResult) => result.xpEarned > 0 || result.affectionEarned > 0;

export const hasTakenPlace = (result: PetActionResult) => !result.duplicateBlocked && !result.needsRestSuggestion;

/** Stores what the rules in actions.ts work out. A change rejects when the store fails, and never waits for the server. */
export class PetCompanionService extends SyncedPetStore {
  async selectPet(petId: PetId): Promise<PetState> {
    const selected = await this.withState((state) => this.keep(selectOrSwitchPet(state, petId), 'select'));
    this.syncSelectionOrFull(petId).catch(ignoreFailure);
    return selected;
  }

  async interactWithPet(zone: PetTouchZone, tapCount = 1, isLongPress = false): Promise<PetActionResult> {
    const result = await this.withState(async (state) => {
      const touch = applyTouchInteraction(state, zone, tapCount, isLongPress);
      if (hasEarned(touch)) return { ...touch, state: await this.keep(touch.state, 'touch') };
      // What earned nothing travels with the next change, and leaves the pet as synced as it was.
      const { syncStatus } = state;
      return { ...touch, state: await this.persistState({ ...touch.state, syncStatus }) };
    });
    if (hasEarned(result)) this.scheduleBackgroundSync(SYNC_DELAY_MS.touch);
    return result;
  }

  async claimDailyReward(): Promise<PetActionResult> {
    const result = await this.withState(async (state) => {
      const claim = claimDailyInteractionReward(state);
      // The day comes from the result: midnight may have passed while the task waited for its turn.
      if (hasTakenPlace(claim))
        await this.keep(claim.state, 'daily_reward', dailyRewardKey(claim.state.lastDailyRewardDate));
      return claim;
    });
    if (hasTakenPlace(result)) this.startSync();
    return result;
  }

  async completeActivity(id: PetActivityId, payload?: PetActivityPayload): Promise<PetActionResult> {
    const result = await this.withState(async (state) => {
      const completion = applyActivityCompletion(state, id, payload);
      const firstNewClaimKey = completion.state.claimedRewardKeys[state.claimedRewardKeys.length];
      if (hasTakenPlace(completion)) await this.keep(completion.state, 'activity', firstNewClaimKey);
      return completion;
    });
    if (hasTakenPlace(result)) this.startSync();
    return result;
  }

  /** For an activity done outside the pet's screens. It adopts no companion for a user who has none. */
  async recordWellnessActivity(id: PetActivityId, payload?: PetActivityPayload): Promise<PetActionResult | null> {
    const { selectedPet } = await this.loadState();
    return selectedPet ? this.completeActivity(id, payload) : null;
  }

  async equipCosmetic(category: PetCosmeticCategory, cosmeticId: string): Promise<PetState> {
    const result = await this.withState(async (state) => {
      const dressed = equipCosmeticItem(state, category, cosmeticId);
      return dressed === state ? state : this.keep(dressed, 'cosmetic');
    });
    this.scheduleBackgroundSync(SYNC_DELAY_MS.cosmetic);
    return result;
  }

  async grantBonusReward(bonus: CompanionBonusReward): Promise<PetActionResult> {
    const result = await this.withState(async (state) => {
      const granted = applyCompanionBonusReward(state, bonus);
      await this.keep(granted.state, 'activity');
      return granted;
    });
    this.scheduleBackgroundSync(SYNC_DELAY_MS.bonus);
    return result;
  }

  private async keep(state: PetState, change: PetSyncQueueItem['type'], claimKey?: string): Promise<PetState> {
    await this.persistState(state);
    await this.enqueueSyncItem(change, claimKey);
    return state;
  }
}

export const petCompanionService = new PetCompanionService();

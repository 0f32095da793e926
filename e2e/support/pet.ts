import type { Page } from 'playwright-core';
import { createInitialPetState, getXpThresholdForLevel } from '@/pet/progression';
import type { PetState } from '@/pet/types';
import { AFFECTION_MILESTONES, COSMETIC_CATALOG } from '@/pet/wardrobe';
import { EXTERNAL_USER_KEYS } from '@/storage/keys';
import { readRecord } from './phone';
import { scenario } from './scenarios';

/** Everything is earned and something is worn in every slot, so no celebration is due. */
export const DRESSED_PET: Partial<PetState> = {
  level: 99,
  xp: getXpThresholdForLevel(99) + 1800,
  affectionPoints: 12_480,
  reachedMilestones: AFFECTION_MILESTONES.map(({ points }) => points),
  unlockedCosmetics: COSMETIC_CATALOG.map(({ id }) => id),
  equippedCosmetics: {
    bow: 'bow_lavender_velvet',
    scarf: 'scarf_mint_breeze',
    crown: 'crown_lotus_serenity',
    seasonal: 'seasonal_spring_butterflies',
    background: 'bg_starry_aurora',
    effect: 'fx_floating_hearts',
  },
};

export const storedPet = (page: Page) => readRecord<PetState>(page, EXTERNAL_USER_KEYS.PET_STATE);

/** Gives a phone a companion: Ziru as on her first day, but for these changes. */
export function phoneWithPet(changes: Partial<PetState> = {}, { records, now } = scenario('regular')) {
  const pet: PetState = { ...createInitialPetState(now), selectedPet: 'ziru', ...changes };
  return { records: { ...records, [EXTERNAL_USER_KEYS.PET_STATE]: pet }, now };
}

/*
 * Checks the XP curve, the mood limits, recovery at rest and the payout of milestones. Moments are
 * reckoned from one fixed start, never from the clock, and each record is the initial one with a
 * few fields replaced.
 */
import {
  applyPassiveEnergyRecovery,
  computeEmotionalState,
  computeLevelProgress,
  createInitialPetState,
  finalizeProgression,
} from './progression';
import type { PetState } from './types';

const START = new Date(2025, 2, 10, 9);
const pet = (fields: Partial<PetState>) => ({ ...createInitialPetState(START), ...fields });
const after = (minutes: number) => new Date(START.getTime() + minutes * 60_000);

// The rows sit on the edges of levels. Level 3 starts at 100 + 150 = 250 XP, so 249.9 is cut to
// 249 and stands at 149 of 150, or 99 percent. The start of level 99 is 247,450, and beyond it the
// level stays put while the percentage stops at 100.
it.each([
  [99, 1, 99],
  [100, 2, 0],
  [249.9, 2, 99],
  [250, 3, 0],
  [247_450, 99, 0],
  [9_999_999, 99, 100],
  [-5, 1, 0],
  [Number.NaN, 1, 0],
])('%d XP is level %d at %d percent', (xp, level, progressPercent) => {
  expect(computeLevelProgress(xp)).toMatchObject({ level, progressPercent });
});

// Each row lies on a limit or one point short of it: energy 27 means sleepy even at full
// happiness, and energy 54 misses radiant by one.
it.each([
  [100, 27, 'sleepy'],
  [82, 55, 'radiant'],
  [90, 54, 'happy'],
  [62, 28, 'happy'],
  [61, 50, 'calm'],
])('happiness %d with energy %d is %s', (happiness, energy, mood) => {
  expect(computeEmotionalState({ happiness, energy })).toBe(mood);
});

// One point comes per full ten minutes, so 119 minutes bring 11 and 120 bring 12. At 120 the long
// rest also lifts happiness to 68.
describe('resting', () => {
  it.each([
    [9, 50, 40], // nothing gained yet, but the reaction is over
    [10, 51, 40],
    [119, 61, 40],
    [120, 62, 68],
    [6000, 100, 68],
  ])('%d minutes bring energy to %d and happiness to %d', (minutes, energy, happiness) => {
    const rested = applyPassiveEnergyRecovery(
      pet({ energy: 50, happiness: 40, emotionalState: 'playful' }),
      after(minutes),
    );
    expect(rested).toMatchObject({
      energy,
      happiness,
      lastEnergyUpdateAt: after(minutes).toISOString(),
      updatedAt: START.toISOString(),
    });
    expect(rested.emotionalState).not.toBe('playful');
  });

  // `toBe` compares identity: an equal copy would fail, since an unchanged record has to come back
  // as the very same object.
  it.each<[string, Partial<PetState>, number]>([
    ['too short', { emotionalState: 'playful' }, 8],
    ['on a clock set back', {}, -600],
    ['fully rested', { energy: 100, happiness: 70, emotionalState: 'happy' }, 6000],
    ['from an unreadable moment', { lastEnergyUpdateAt: 'soon' }, 600],
  ])('%s gives the same record', (_case, fields, minutes) => {
    const state = pet(fields);
    expect(applyPassiveEnergyRecovery(state, after(minutes))).toBe(state);
  });
});

// The three bonuses come to 105 XP, just past the 100 that level 2 needs. The event lists only
// what the catalog's rules unlock afterwards; cosmetics granted by the milestones themselves are
// already in the state by then.
it('pays three milestones at once, and their bonus raises the level', () => {
  const { state, levelUpEvent } = finalizeProgression(pet({ affectionPoints: 110 }), 1);
  expect(state).toMatchObject({ xp: 105, level: 2, emotionalState: 'celebrating' });
  expect(state.unlockedCosmetics).toContain('fx_floating_hearts');
  expect(levelUpEvent).toEqual({
    newLevel: 2,
    previousLevel: 1,
    newlyReachedMilestones: [25, 60, 100],
    newlyUnlockedCosmetics: [
      'scarf_rose_lotus',
      'crown_daisy_meadow',
      'seasonal_spring_butterflies',
      'bg_sakura_garden',
      'bg_moonlit_meadow',
    ],
  });
});

// `reachedMilestones` is empty here, so the claim key alone has to hold back the bonus for 25
// points.
it('does not pay a milestone whose claim key is there', () => {
  const claimed = pet({ affectionPoints: 30, claimedRewardKeys: ['milestone:affection_25'] });
  expect(finalizeProgression(claimed, 1).state.xp).toBe(0);
});

/*
 * Checks the pet actions against fixed clock times, first with worked examples and then with long
 * random runs. The examples pin down rewards, daily limits and refusals, mostly around a midnight
 * that falls between two fixed moments. The random runs let two phones act on their own records
 * and merge now and then, checking after every step that nothing was lost, paid twice or changed
 * in place. They are seeded, so a failing run can be repeated.
 */
import { seededRandom } from '@test/seededRandom';
import {
  applyActivityCompletion,
  applyCompanionBonusReward,
  applyTouchInteraction,
  claimDailyInteractionReward,
  equipCosmeticItem,
  getActivityDailyUsage,
  selectOrSwitchPet,
} from './actions';
import { PET_ACTIVITIES } from './activities';
import { mergePetStates } from './merge';
import { PET_LIST } from './petCatalog';
import { completePetState } from './petFields';
import { computeLevelProgress, createInitialPetState } from './progression';
import type { PetActionResult, PetState } from './types';
import { AFFECTION_MILESTONES, COSMETIC_BY_ID, COSMETIC_CATALOG, COSMETIC_CATEGORIES } from './wardrobe';

/**
 * One minute before local midnight; `NEXT_DAY` is only two minutes later. A limit that counted
 * elapsed hours instead of calendar days would fail these tests.
 */
const NOW = new Date(2025, 2, 10, 23, 59);
const NEXT_DAY = new Date(2025, 2, 11, 0, 1);
const TREAT = {
  xpDelta: 20,
  affectionDelta: 5,
  happinessDelta: 10,
  energyDelta: 10,
  messageEn: 'Yum',
  messageHi: 'वाह',
};

/**
 * Starts from a fresh record made at `NOW`, so actions at `NOW` find no elapsed time to recover
 * energy from.
 */
const pet = (fields: Partial<PetState> = {}) => ({ ...createInitialPetState(NOW), ...fields });

describe('a touch', () => {
  // The rows sit on the borders between touch kinds: two taps on the head are still a plain head
  // touch, three on the body make a combo, and holding wins even at three taps. The mood given is
  // the one before the touch, which picks the spoken line.
  it.each([
    ['head', 1, false, 'calm', 'headTaps', 4, 'master', 'Mimi closes her eyes in pure happy bliss!'],
    ['head', 2, false, 'radiant', 'headTaps', 4, 'master', 'Mimi sparkles brightly at your gentle pat!'],
    ['body', 1, false, 'sleepy', 'bodyTaps', 5, 'side', 'Mimi gives a sleepy, cozy wiggle'],
    ['body', 3, false, 'sleepy', 'specialCombos', 12, 'master', 'Mimi does a joyful sparkle spin!'],
    ['body', 3, true, 'sleepy', 'longPresses', 8, 'master', 'Mimi hugs her lotus heart and beams with love'],
  ] as const)(
    'on the %s, tap %d, held %s, while %s',
    (zone, taps, isHeld, emotionalState, counter, xp, pose, messageEn) => {
      const { state, reaction } = applyTouchInteraction(
        pet({ selectedPet: 'mimi', emotionalState }),
        zone,
        taps,
        isHeld,
        NOW,
      );
      expect(state).toMatchObject({ xp, interactionStats: { totalTouches: 1, [counter]: 1 } });
      expect(reaction).toMatchObject({ pose, messageEn, messageHi: expect.stringMatching(/^मीमी/) });
    },
  );

  it('is rewarded fifteen times a day', () => {
    let state = pet();
    // Each touch builds on the state left by the one before. Touches 1 to 15 earn 4 XP, the 16th
    // earns 0, and the 17th falls on the next day and earns 4 again, leaving 17 touches in total
    // but one rewarded today.
    const earned = [...Array<Date>(16).fill(NOW), NEXT_DAY].map((now) => {
      const result = applyTouchInteraction(state, 'head', 1, false, now);
      state = result.state;
      return result.reaction?.xpDelta;
    });
    expect(earned).toEqual([...Array(15).fill(4), 0, 4]);
    expect(state).toMatchObject({
      selectedPet: 'ziru',
      interactionStats: { totalTouches: 17, dailyRewardedTouches: 1 },
    });
  });
});

it('gives the daily gift once for each local day', () => {
  const { state } = claimDailyInteractionReward(pet(), NOW);
  expect(state).toMatchObject({
    xp: 25,
    affectionPoints: 15,
    happiness: 84,
    energy: 96,
    claimedRewardKeys: ['daily_reward:2025-03-10'],
  });
  // The refused claim must hand back an equal record, so a second tap on the same day changes
  // nothing.
  expect(claimDailyInteractionReward(state, NOW)).toMatchObject({ state, duplicateBlocked: true, xpEarned: 0 });
  expect(claimDailyInteractionReward(state, NEXT_DAY).xpEarned).toBe(25);
});

describe('an activity', () => {
  const meditate = (state: PetState) => applyActivityCompletion(state, 'meditation', undefined, NOW);

  it('past its cap still takes place, without reward', () => {
    // Two rewarded rounds give 35 + 35 = 70 XP and the third adds none. Energy still rises each
    // time, 40 + 3 × 10 = 70, while the third round's happiness gain shrinks from 10 to 2.
    const third = meditate(meditate(meditate(pet({ energy: 40 })).state).state);
    expect(third).toMatchObject({ xpEarned: 0, happinessDelta: 2, alreadyClaimed: true, duplicateBlocked: false });
    expect(third.state).toMatchObject({ xp: 70, energy: 70, emotionalState: 'sleepy' });
    expect(getActivityDailyUsage(third.state, 'meditation', NOW)).toEqual({ count: 3, cap: 2, remaining: 0 });
  });

  it('whose slot another phone took is not rewarded', () => {
    // The record has no meditation counted yet, so the next slot is number 1, and that key is
    // already claimed.
    expect(meditate(pet({ claimedRewardKeys: ['activity:meditation:2025-03-10:slot_1'] })).xpEarned).toBe(0);
  });

  it('of play needs twelve energy', () => {
    const play = (energy: number) => applyActivityCompletion(pet({ energy }), 'play_together', undefined, NOW);
    // Playing costs twelve energy, so 11 is turned away with the record unchanged and 12 ends at
    // exactly 0.
    expect(play(11)).toMatchObject({ needsRestSuggestion: true, state: pet({ energy: 11 }) });
    expect(play(12).state).toMatchObject({ energy: 0, xp: 25 });
  });

  it('of checking in counts once a day and remembers the intention', () => {
    const { state } = applyActivityCompletion(pet(), 'wellness_checkin', { intentionTag: 'rest' }, NOW);
    expect(applyActivityCompletion(state, 'wellness_checkin', {}, NOW).duplicateBlocked).toBe(true);
    // The next day's check-in names no intention, so the earlier `rest` is kept instead of the
    // default.
    expect(applyActivityCompletion(state, 'wellness_checkin', {}, NEXT_DAY).state).toMatchObject({
      lastCheckInIntention: 'rest',
      interactionStats: { checkInsCompleted: 2 },
    });
  });
});

it('a choice counts against an earlier one from a phone whose clock is ahead', () => {
  // The server's record is stamped two minutes after `NOW`. A choice stamped with the plain local
  // time would look older than the record it was based on.
  const server = pet({ selectedPet: 'mimi', updatedAt: NEXT_DAY.toISOString() });
  const chosen = selectOrSwitchPet(mergePetStates(pet(), server, NOW), 'rosie', NOW);
  expect(mergePetStates(chosen, server, NOW).selectedPet).toBe('rosie');
});

// `constructor` is a name that ordinary objects inherit, so a lookup can find something that is no
// cosmetic. `toBe` demands the very same object, not merely an equal one.
it.each(['bow_starlight_gold', 'scarf_none', 'constructor'])('does not wear %s as a bow', (id) => {
  const state = pet();
  expect(equipCosmeticItem(state, 'bow', id, NOW)).toBe(state);
});

// 3 + 10 = 13 is raised to the floor of 15, a change of 12; 95 + 10 is cut to 100, a change of 5.
it.each([
  [3, 15],
  [95, 100],
])('a bonus lifts energy from %d to %d and reports the real change', (before, energy) => {
  expect(applyCompanionBonusReward(pet({ energy: before }), TREAT, NOW)).toMatchObject({
    state: { energy },
    energyDelta: energy - before,
  });
});

describe('random actions on two phones that merge now and then', () => {
  // Milestone bonuses are paid on top of `xpEarned`, so the expected XP difference has to add them
  // separately.
  const milestoneXp = (points: number[]) =>
    AFFECTION_MILESTONES.reduce((sum, one) => sum + (points.includes(one.points) ? one.xpBonus : 0), 0);
  const missingFrom = <T>(list: T[], expected: T[]) => expected.filter((entry) => !list.includes(entry));

  // Holds for any record, whichever action made it. Compared with its sources, XP and affection
  // may not fall and no claim or unlocked item may vanish; a lost claim key could let the same
  // reward be paid again.
  function expectSound(state: PetState, ...sources: PetState[]) {
    const { claimedRewardKeys: claims, unlockedCosmetics: unlocked, happiness, energy } = state;
    expect(state.level).toBe(computeLevelProgress(state.xp).level);
    expect(happiness >= 35 && happiness <= 100 && energy >= 0 && energy <= 100).toBe(true);
    expect(state.interactionStats.dailyRewardedTouches).toBeLessThanOrEqual(15);
    expect(new Set([...claims, ...unlocked]).size).toBe(claims.length + unlocked.length);
    expect(missingFrom(unlocked, Object.values(state.equippedCosmetics))).toEqual([]);
    expect(
      COSMETIC_CATEGORIES.filter(({ id }) => COSMETIC_BY_ID[state.equippedCosmetics[id]]?.category !== id),
    ).toEqual([]);
    for (const source of sources) {
      expect(state.xp >= source.xp && state.affectionPoints >= source.affectionPoints).toBe(true);
      expect(missingFrom([...claims, ...unlocked], [...source.claimedRewardKeys, ...source.unlockedCosmetics])).toEqual(
        [],
      );
    }
  }

  it.each([1, 2, 3, 4])('lose nothing and pay nothing twice (seed %d)', (seed) => {
    const random = seededRandom(seed);
    const oneOf = <T>(list: readonly T[]) => list[random(list.length)] as T;
    let [state, other] = [pet(), pet()];
    let now = NOW;

    // Compares what an action reports with what the record really gained. Refused actions pass
    // too, since both sides are then zero.
    function paid(result: PetActionResult): PetState {
      expect(result.state.xp - state.xp).toBe(result.xpEarned + milestoneXp(result.newlyReachedMilestones));
      expect(result.state.affectionPoints - state.affectionPoints).toBe(result.affectionEarned);
      return result.state;
    }
    const touch = () =>
      paid(applyTouchInteraction(state, oneOf(['head', 'body'] as const), oneOf([1, 2, 3]), random(5) === 0, now));
    const activity = () => paid(applyActivityCompletion(state, oneOf(PET_ACTIVITIES).id, undefined, now));
    // Touches and activities are listed twice, so they come up twice as often and reach their
    // daily limits.
    const actions = [
      touch,
      touch,
      activity,
      activity,
      () => paid(claimDailyInteractionReward(state, now)),
      () => paid(applyCompanionBonusReward(state, TREAT, now)),
      () => selectOrSwitchPet(state, oneOf(PET_LIST).id, now),
      () => equipCosmeticItem(state, oneOf(COSMETIC_CATEGORIES).id, oneOf(COSMETIC_CATALOG).id, now),
    ];

    for (let step = 0; step < 500; step++) {
      // The steps are minutes, averaging about 19, so 500 of them cover roughly six and a half
      // days and cross several midnights. The zeros make actions share one timestamp.
      now = new Date(now.getTime() + oneOf([0, 0, 0, 1, 1, 9, 10, 130]) * 60_000);
      // A snapshot of both records, compared after the action to show that it left its inputs
      // untouched.
      const before = JSON.stringify([state, other]);
      const merges = random(10) === 0;
      const next = merges ? mergePetStates(state, other, now) : oneOf(actions)();
      expect(JSON.stringify([state, other])).toBe(before);
      expectSound(next, state, merges ? other : state);
      // Now and then the phones trade places, so the other record gets its turn to act and the two
      // drift apart between merges.
      [state, other] = random(10) === 0 ? [other, next] : [next, other];
    }
    // A record written out as JSON and read back must come out equal, with no field needing its
    // default.
    expect(completePetState(JSON.parse(JSON.stringify(state)), pet())).toEqual(state);
  });
});

/*
 * Pins the points formula and the layout arithmetic to exact numbers.
 */
import { NO_POPS, pop } from './bubbleRules';
import { buildOrbLayout, orbAt } from './orbLayout';

// The rows for 8 and 20 agree because the combo steps stop at 8: 10 + 3 × 8 = 34.
it.each([
  [0, 10, 25],
  [1, 13, 28],
  [8, 34, 49],
  [20, 34, 49],
])('after a combo of %d an orb gives %d, a bonus orb %d', (combo, plain, bonus) => {
  expect([false, true].map((isBonus) => pop({ ...NO_POPS, combo }, isBonus).score)).toEqual([plain, bonus]);
});

it('an arena 359 wide has its sixth orb in its place, where a finger finds it', () => {
  const orbs = buildOrbLayout(359, 'pearl');
  expect(orbs[5]).toMatchObject({ size: 67, leftPx: 96, topPx: 178 });
  // Both points are within its sides, but 170 is above its top edge at 178.
  expect([orbAt(orbs, 130, 210)?.id, orbAt(orbs, 130, 170)?.id]).toEqual([5, undefined]);
});

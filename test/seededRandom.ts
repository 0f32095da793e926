/** Whole numbers below a bound, the same ones for the same seed, so that a failing run can be repeated. */
export function seededRandom(seed: number) {
  let state = seed;
  return (below: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % below;
  };
}

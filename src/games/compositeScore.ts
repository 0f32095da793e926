// The server ranks by this same formula, so the file imports nothing.

export type CompositeScoreInputs = {
  currentStreak: number;
  longestStreak: number;
  overallGameScore: number;
  petLevel: number;
  petXp: number;
};

export function computeCompositeScore(inputs: CompositeScoreInputs): number {
  return (
    150 * Math.max(0, inputs.currentStreak) +
    50 * Math.max(0, inputs.longestStreak) +
    Math.max(0, inputs.overallGameScore) +
    250 * Math.max(1, inputs.petLevel) +
    Math.floor(Math.max(0, inputs.petXp) / 10)
  );
}

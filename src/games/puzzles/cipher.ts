export type CipherFeedback = 'exact' | 'present' | 'absent';

export type CipherGuessEntry = { guess: readonly string[]; feedback: readonly CipherFeedback[] };

const RANKS: Record<CipherFeedback, number> = { absent: 0, present: 1, exact: 2 };

/** A repeated token is "present" only as often as it stands unmatched in the solution, from the left. */
export function evaluateCipherGuess(guess: readonly string[], solution: readonly string[]): CipherFeedback[] {
  const unmatched = solution.filter((token, at) => token !== guess[at]);
  return solution.map((token, at) => {
    if (token === guess[at]) return 'exact';
    const found = unmatched.indexOf(guess[at] ?? '');
    if (found < 0) return 'absent';
    unmatched.splice(found, 1);
    return 'present';
  });
}

/** The best feedback that each guessed token has had. */
export function deriveTokenFeedbackMap(guesses: readonly CipherGuessEntry[]): Record<string, CipherFeedback> {
  const best = new Map<string, CipherFeedback>();
  for (const { guess, feedback } of guesses) {
    guess.forEach((token, at) => {
      const given = feedback[at] ?? 'absent';
      if (RANKS[given] >= RANKS[best.get(token) ?? 'absent']) best.set(token, given);
    });
  }
  return Object.fromEntries(best);
}

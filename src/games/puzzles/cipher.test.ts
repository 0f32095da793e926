import { seededRandom } from '@test/seededRandom';
import { deriveTokenFeedbackMap, evaluateCipherGuess } from './cipher';
import { CIPHER_CASES, CIPHER_TOKENS } from './cipherCases';

it.each([
  ['omega3 b6 magnesium magnesium', 'magnesium magnesium magnesium b6', 'present absent exact present'],
  ['iron vitc omega3 vitc', 'vitc vitc vitc iron', 'present exact absent present'],
  ['iron vitc potassium magnesium', 'magnesium iron iron iron', 'present present absent absent'],
])('against %s the guess %s is %s', (solution, guess, feedback) => {
  expect(evaluateCipherGuess(guess.split(' '), solution.split(' ')).join(' ')).toBe(feedback);
});

it.each(CIPHER_CASES)('200 random guesses at $id are told the truth', ({ solution, caseNumber }) => {
  const random = seededRandom(caseNumber);
  const ids = CIPHER_TOKENS.map(({ id }) => id);
  for (let round = 0; round < 200; round++) {
    const guess = solution.map(() => ids[random(ids.length)] ?? '');
    const feedback = evaluateCipherGuess(guess, solution);
    expect(feedback.map((mark) => mark === 'exact')).toEqual(solution.map((id, at) => id === guess[at]));

    const count = (list: readonly string[], id: string) => list.filter((one) => one === id).length;
    const found = guess.filter((_, at) => feedback[at] !== 'absent');
    expect(ids.map((id) => count(found, id))).toEqual(ids.map((id) => Math.min(count(guess, id), count(solution, id))));
  }
});

it('a token keeps its best feedback', () => {
  const map = deriveTokenFeedbackMap([
    { guess: ['magnesium', 'magnesium', 'magnesium', 'b6'], feedback: ['present', 'absent', 'exact', 'present'] },
    { guess: ['omega3', 'magnesium', 'b6', 'iron'], feedback: ['exact', 'present', 'absent', 'absent'] },
  ]);
  expect(map).toEqual({ magnesium: 'exact', b6: 'present', omega3: 'exact', iron: 'absent' });
});

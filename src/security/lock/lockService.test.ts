/*
 * Checks when the count of wrong guesses survives a change to the lock and when it ends, also
 * while the store refuses to save it.
 */
import { STORE_FAILURE } from '@test/storeFaults';
import { StorageService } from '@/storage/storageService';
import { LockService } from './lockService';

const outcomeOf = async (answer: string) => (await LockService.checkRecoveryAnswer(answer)).outcome;

async function guessWrong(times: number) {
  for (let guess = 0; guess < times; guess++) await outcomeOf('guess');
}

beforeEach(async () => {
  // The unsaved count lives in the service's module and would otherwise carry over into the next
  // test.
  await LockService.clearFailures();
  await StorageService.saveSecuritySettings({ securityAnswerHash: StorageService.hashValue('Pune') });
});

// Four guesses and one more reach five only if the change between them has left the count alone.
it.each([
  ['a new PIN', () => LockService.savePin('1357', 'pin_only')],
  ['removing the lock', LockService.remove],
])('%s, which asks for no secret, neither lowers the count nor ends the wait', async (_, change) => {
  await guessWrong(4);
  await change();
  await guessWrong(1);
  await change();
  expect(await outcomeOf('Pune')).toBe('barred');
});

it('keeps a wait that a full disk refused through a new PIN too', async () => {
  // With each save refused, the lockout exists only in memory, where `savePin` doesn't touch it.
  jest.spyOn(StorageService, 'recordFailedPinAttempt').mockRejectedValue(STORE_FAILURE);
  await guessWrong(5);
  await LockService.savePin('1357');
  expect(await outcomeOf('Pune')).toBe('barred');
});

// The reset clears the four unsaved guesses, so the next one counts as the first and not as the
// fifth.
it('lets her in with the PIN that the right answer has set, also after guesses that a full disk refused', async () => {
  jest.spyOn(StorageService, 'recordFailedPinAttempt').mockRejectedValue(STORE_FAILURE);
  await guessWrong(4);
  await LockService.resetPin('1357');
  await guessWrong(1);
  expect((await LockService.checkPin('1357')).outcome).toBe('right');
});

import { failNextRead, failNextWrite } from '@test/storeFaults';
import { uniteSecurity } from '@/api/vault/mergeLocks';
import { encryptWithPassphrase } from '@/platform/crypto';
import { StorageService } from '@/storage/storageService';
import type { SecuritySettings } from '@/storage/types';
import { doesAnswerRecover, openKeyring, openNote } from './keyring';
import { PasswordService } from './passwordService';

const { unlock, setPassword, saveQuestion, resetPassword, doesResetKeepNotes, addEarlierPassword } = PasswordService;
const stored = StorageService.readSecuritySettings;
const openedBy = async (secret: string) => openKeyring(await stored(), [secret], secret).passwords;

it('opens the password as it was set, however she types it at the gate, and writes nothing', async () => {
  await setPassword('Secret1');
  const before = await stored();
  expect(await unlock(' secret1 ')).toEqual(['Secret1']);
  expect(await unlock('Secret2')).toBeNull();
  expect(await stored()).toEqual(before);
  expect(JSON.stringify(before)).not.toMatch(/secret1/i);
});

it('takes the typed password as the first where none is sealed, even on a full disk', async () => {
  await StorageService.saveSecuritySettings({ passwordHash: StorageService.hashValue('rose') });
  failNextWrite();
  expect(await unlock('ROSE')).toEqual(['ROSE']);
  await unlock('Rose');
  expect(await unlock('rose')).toEqual(['Rose']);
});

it('stays shut after a failed read', async () => {
  await setPassword('rose');
  failNextRead();
  await expect(unlock('rose')).rejects.toThrow();
});

it('carries all passwords through changes and resets, and leaves the old secrets nothing to open', async () => {
  await setPassword('First');
  await saveQuestion('Pet?', 'Tom', 'first');
  await setPassword('Second', { current: 'first' });
  await saveQuestion('City?', 'Pune', 'second');
  expect(await doesResetKeepNotes(' PUNE')).toBe(true);
  await resetPassword(' PUNE', 'Third');

  expect(await unlock('third')).toEqual(['Third', 'Second', 'First']);
  expect(await openedBy('pune')).toEqual(['Third', 'Second', 'First']);
  expect((await stored()).sealedPasswords).toHaveLength(2);
  for (const old of ['First', 'Second', 'Tom']) expect(await openedBy(old)).toEqual([]);
});

it.each([
  ['a change by a wrong password', () => setPassword('next', { current: 'wrong' })],
  ['a first password after a sync has brought one', () => setPassword('next')],
  ['a question with a wrong password', () => saveQuestion('Pet?', 'Tom', 'wrong')],
  ['a reset by a wrong answer', () => resetPassword('wrong', 'next')],
])('refuses %s', async (_, change) => {
  await saveQuestion('City?', 'Pune');
  await setPassword('rose', { answer: 'Pune' });
  const before = await stored();
  expect(await change()).toBe(false);
  expect(await stored()).toEqual(before);
});

it.each([
  ['pune', true],
  [undefined, false],
])('a first password set with the answer %s is recovered by it: %s', async (answer, isRecovered) => {
  await saveQuestion('City?', 'Pune');
  expect(await stored()).not.toHaveProperty('sealedPasswords');
  await setPassword('rose', { answer });
  const settings = await stored();
  expect(await doesResetKeepNotes('Pune')).toBe(isRecovered);
  expect(doesAnswerRecover(openKeyring(settings, ['rose']), settings)).toBe(isRecovered);
});

it('gives no notes to whoever replaces the question, and gives them back for her password', async () => {
  await setPassword('First');
  await setPassword('Second', { current: 'First' });
  await saveQuestion('Pet?', 'intruder');
  expect(await doesResetKeepNotes('intruder')).toBe(false);
  await resetPassword('intruder', 'Third');
  expect(await unlock('Third')).toEqual(['Third']);

  const note = encryptWithPassphrase('Old thoughts', 'First');
  expect(await addEarlierPassword(['Third'], 'guess', note)).toBeNull();
  expect(await addEarlierPassword(['Third'], 'second', note)).toEqual(['Third', 'Second', 'First']);
  expect(await unlock('Third')).toEqual(['Third', 'Second', 'First']);
  expect(await openedBy('Second')).toEqual([]);
});

it.each([
  ['an earlier password', () => addEarlierPassword(['His'], 'Pune', encryptWithPassphrase('Her thoughts', 'Rose'))],
  ['the new password of a reset', () => resetPassword('intruder', 'Pune')],
  ['the new password of a change', () => setPassword('Pune', { current: 'His' })],
])('takes no guess at her recovery answer as %s, where none is counted', async (_, guess) => {
  await setPassword('Rose');
  await saveQuestion('City?', 'Pune', 'Rose');
  await saveQuestion('Pet?', 'intruder');
  await resetPassword('intruder', 'His');
  await guess();
  expect([await unlock('His'), await unlock('Pune')].flat()).not.toContain('Rose');
});

it('seals nothing under an old password that somebody has saved as the answer', async () => {
  await setPassword('Secret1');
  await setPassword('Second2', { current: 'Secret1' });
  await saveQuestion('Pet?', 'Secret1');
  await unlock('Second2');
  expect(await openedBy('Secret1')).toEqual([]);
  await resetPassword('Secret1', 'Third3');
  expect(await unlock('Third3')).toEqual(['Third3']);
});

it('takes no answer from a text that a sync has brought from the time of an old password', async () => {
  await setPassword('Secret1');
  await saveQuestion('Pet?', 'Tom', 'Secret1');
  const { sealedPasswords: stale = [] } = await stored();
  await setPassword('Second2', { current: 'Secret1' });
  await saveQuestion('City?', 'Pune', 'Second2');
  await StorageService.updateSecuritySettings((now) => ({
    ...now,
    sealedPasswords: stale.concat(now.sealedPasswords ?? []),
  }));
  await saveQuestion('Pet?', 'Tom');
  await unlock('Second2');
  expect(await openedBy('Tom')).toEqual([]);
});

it('leads from a password set on a stale phone to none that was set meanwhile, but by her answer to all', async () => {
  await setPassword('Secret1');
  await saveQuestion('City?', 'Pune', 'Secret1');
  const stale = await stored();
  await setPassword('Second2', { current: 'Secret1' });
  const newer = await stored();
  await StorageService.saveSecuritySettings(stale);
  await setPassword('His', { current: 'Secret1' });
  await StorageService.updateSecuritySettings((his) => uniteSecurity(his, newer) as SecuritySettings);

  expect(await unlock('His')).toEqual(['His', 'Secret1']);
  await resetPassword('Pune', 'Third3');
  expect(await unlock('Third3')).toContain('Second2');
});

it('keeps for good a password that only opens a note', async () => {
  await setPassword('rose');
  await addEarlierPassword(['rose'], 'Rose ', encryptWithPassphrase('Old thoughts', 'Rose '));
  expect(await unlock('rose')).toEqual(['rose', 'Rose ']);
});

it('opens a note by its own password where a newer one happens to give noise', () => {
  const note = 'U2FsdGVkX19s0LwZNAK+5pios75RUADRUJQwrKnjQqE=';
  expect(StorageService.decryptNoteContent(note, 'Second')).not.toBeNull();
  expect(openNote(note, ['Second', 'First'])).toBe('I told her.');
});

import { storedTexts } from '@test/storeFaults';
import { StorageService } from './storageService';

beforeEach(() => jest.useFakeTimers({ now: 1000 }));
afterEach(() => jest.useRealTimers());

it('seals the text, fills in the defaults and opens only with the passphrase', async () => {
  const note = await StorageService.saveEncryptedNote('Monday', 'a private thought', 'key', '');
  expect(await StorageService.getEncryptedNotes()).toEqual([note]);
  expect(note).toMatchObject({ category: 'journal', mood: 'calm', tags: [], isPinned: false });
  expect(JSON.stringify(storedTexts())).not.toContain('private');
  expect(StorageService.decryptNoteContent(note.encryptedContent, 'key')).toBe('a private thought');
  expect(StorageService.decryptNoteContent(note.encryptedContent, 'Key')).toBeNull();
});

it('tells two notes of one millisecond apart', async () => {
  const [first, second] = await Promise.all([
    StorageService.saveEncryptedNote('first', 'a', 'key'),
    StorageService.saveEncryptedNote('second', 'b', 'key'),
  ]);
  await StorageService.deleteEncryptedNote(first.id);
  expect(await StorageService.getEncryptedNotes()).toEqual([second]);
});

it('changes a note in its place and keeps what is not given', async () => {
  const older = await StorageService.saveEncryptedNote('older', 'a', 'key', 'dream');
  const newer = await StorageService.saveEncryptedNote('newer', 'b', 'key');
  jest.setSystemTime(5000);
  await StorageService.togglePinEncryptedNote(older.id);
  await StorageService.toggleFavoriteEncryptedNote(newer.id);
  expect(await StorageService.updateEncryptedNote(older.id, 'edited', 'c', 'key', '', 'tired')).toBe(true);
  expect(await StorageService.updateEncryptedNote('unknown', 'edited', 'c', 'key')).toBe(false);

  const [head, edited] = await StorageService.getEncryptedNotes();
  expect(head).toEqual({ ...newer, isFavorite: true });
  expect(edited).toMatchObject({ title: 'edited', category: 'dream', mood: 'tired', isPinned: true });
  expect(edited).toMatchObject({ createdAt: older.createdAt, updatedAt: '1970-01-01T00:00:05.000Z' });
  expect(StorageService.decryptNoteContent(edited?.encryptedContent ?? '', 'key')).toBe('c');

  await StorageService.updateEncryptedNote(older.id, 'renamed', 'c', 'key');
  const [, renamed] = await StorageService.getEncryptedNotes();
  expect(renamed).toMatchObject({ title: 'renamed', encryptedContent: edited?.encryptedContent });
});

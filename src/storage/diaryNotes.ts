import { timeOfChange } from '@/base/dates';
import { randomBelow } from '@/base/random';
import { decryptWithPassphrase, encryptWithPassphrase } from '@/platform/crypto';
import { STORAGE_KEYS } from './keys';
import { changeRecord, changeRecords, readRecord, readRecordOr } from './records';
import type { EncryptedNote } from './types';

const KEY = STORAGE_KEYS.NOTES;

/** The sealed text in the clear; null when it doesn't open with this passphrase or holds nothing. */
function decryptNoteContent(sealed: string, passphrase: string): string | null {
  try {
    return decryptWithPassphrase(sealed, passphrase) || null;
  } catch {
    return null;
  }
}

/** Changes a note in its place in the list; false when no note has the id. */
function changeNote(id: string, change: (note: EncryptedNote) => EncryptedNote): Promise<boolean> {
  return changeRecords(async (turn) => {
    const notes = await turn.readOr<EncryptedNote[]>(KEY, []);
    const found = notes.find((note) => note.id === id);
    if (!found) return false;
    const changed = notes.map((note) => (note === found ? change(note) : note));
    await turn.write(KEY, changed);
    return true;
  });
}

export const diaryNoteStore = {
  getEncryptedNotes: () => readRecordOr<EncryptedNote[]>(KEY, []),

  /** Rejects when the read fails, for callers that must not take that for an empty diary. */
  readEncryptedNotes: async () => (await readRecord<EncryptedNote[]>(KEY, Array.isArray)) ?? [],

  saveEncryptedNote(
    title: string,
    text: string,
    passphrase: string,
    category?: string | null,
    mood?: string | null,
    tags?: string[] | null,
  ): Promise<EncryptedNote> {
    return changeRecords(async (turn) => {
      const notes = await turn.readOr<EncryptedNote[]>(KEY, []);
      const now = new Date();
      const note: EncryptedNote = {
        // The decimals tell it from a note that another phone saves in the same millisecond.
        id: `${now.getTime()}.${randomBelow(1_000_000)}`,
        title,
        encryptedContent: encryptWithPassphrase(text, passphrase),
        createdAt: now.toISOString(),
        updatedAt: now.toISOString(),
        category: category || 'journal',
        mood: mood ?? 'calm',
        isPinned: false,
        isFavorite: false,
        tags: tags ?? [],
      };
      await turn.write(KEY, [note, ...notes]);
      return note;
    });
  },

  updateEncryptedNote(
    id: string,
    title: string,
    text: string,
    passphrase: string,
    category?: string | null,
    mood?: string | null,
  ): Promise<boolean> {
    return changeNote(id, (note) => ({
      ...note,
      title,
      // Sealed anew it would look changed to a sync, and push the text aside that another phone has written.
      encryptedContent:
        decryptNoteContent(note.encryptedContent, passphrase) === text
          ? note.encryptedContent
          : encryptWithPassphrase(text, passphrase),
      category: category || note.category,
      mood: mood ?? note.mood,
      updatedAt: timeOfChange(note.updatedAt),
    }));
  },

  async togglePinEncryptedNote(id: string): Promise<void> {
    await changeNote(id, (note) => ({ ...note, isPinned: !note.isPinned }));
  },

  async toggleFavoriteEncryptedNote(id: string): Promise<void> {
    await changeNote(id, (note) => ({ ...note, isFavorite: !note.isFavorite }));
  },

  decryptNoteContent,

  async deleteEncryptedNote(id: string): Promise<void> {
    await changeRecord<EncryptedNote[]>(KEY, [], (notes) => notes.filter((note) => note.id !== id));
  },
};

import { type DateKey, isDateKey, readableDate, toDateKey } from '@/base/dates';
import { textOf } from '@/base/text';
import type { EncryptedNote } from '@/storage/types';
import { changedFields } from '../forms/changedFields';

export type NoteFilter = { search: string; category: string; favoritesOnly: boolean };

export const NO_FILTER: NoteFilter = { search: '', category: 'all', favoritesOnly: false };

/** The title with its date, as it is stored and as she reads it. */
function searchedText(storedTitle: string): string {
  const [, date = ''] = DATED_TITLE.exec(storedTitle) ?? [];
  return [storedTitle, readableDate(date, 'en'), readableDate(date, 'hi')].join('\n').toLowerCase();
}

type Filtered = Pick<EncryptedNote, 'title' | 'category' | 'isFavorite'>;

export const isShownBy = ({ search, category, favoritesOnly }: NoteFilter, note: Filtered): boolean =>
  (category === 'all' || note.category === category) &&
  (!favoritesOnly || Boolean(note.isFavorite)) &&
  searchedText(textOf(note.title)).includes(search.toLowerCase());

/** Pinned notes first, otherwise as stored. Nothing is decrypted for it. */
export function visibleNotes(notes: EncryptedNote[], filter: NoteFilter): EncryptedNote[] {
  const found = notes.filter((note) => isShownBy(filter, note));
  return [...found.filter((note) => note.isPinned), ...found.filter((note) => !note.isPinned)];
}

export type OpenedNote = { note: EncryptedNote; text: string };

/** A note in the editor. Without a `date` set by her it is today's, and without a mood chosen by her it has none. */
export type Draft = { date?: string; title: string; content: string; category: string; mood: string };

export const NEW_DRAFT: Draft = { title: '', content: '', category: 'journal', mood: '' };

export const storedTitleOf = (date: DateKey, title: string): string => `[${date}] ${title.trim()}`;

export const DATED_TITLE = /^\[(\d{4}-\d{2}-\d{2})\]([\s\S]*)$/;

export function draftOf(note: EncryptedNote, content: string): Draft {
  const storedTitle = textOf(note.title);
  const [, titleDate, title = storedTitle] = DATED_TITLE.exec(storedTitle) ?? [];
  const createdOn = toDateKey(new Date(textOf(note.createdAt)));
  return {
    date: titleDate ?? (isDateKey(createdOn) ? createdOn : undefined),
    title: title.trimStart(),
    content,
    category: note.category || NEW_DRAFT.category,
    mood: note.mood || NEW_DRAFT.mood,
  };
}

/** Whether the editor holds what would be lost with it: of a stored note, only what she has changed. */
export const isUnsaved = (draft: Draft, stored?: Draft): boolean =>
  stored ? Object.keys(changedFields(stored, draft)).length > 0 : Boolean(draft.title || draft.content);

/*
 * Checks which notes a filter lists and in what order, and how a stored title splits into date and
 * words for the editor.
 */
import type { EncryptedNote } from '@/storage/types';
import { draftOf, NO_FILTER, visibleNotes } from './notes';

const note = (id: string, fields: object) => ({ id, category: 'journal', ...fields }) as EncryptedNote;

/**
 * The pinned note stands last, so that listing it first proves the sorting; the numeric title must
 * not break a search.
 */
const NOTES = [
  note('third', { title: '[2024-06-01] Lake', isFavorite: true }),
  note('damaged', { title: 7 }),
  note('second', { title: '[2024-05-20] The lake again', category: 'dream', isFavorite: true }),
  note('first', { title: '[2024-05-02] Rain', isPinned: true }),
];

// "LAKE " keeps its trailing space, so it finds "lake again" but not a title ending in "Lake".
it.each([
  [{}, ['first', 'third', 'damaged', 'second']],
  [{ search: '2024-05' }, ['first', 'second']],
  [{ search: 'LAKE ' }, ['second']],
  [{ search: '2 may 2024' }, ['first']], // as the list writes it
  [{ category: 'journal', favoritesOnly: true }, ['third']],
])('the filter %j lists %j', (filter, ids) => {
  expect(visibleNotes(NOTES, { ...NO_FILTER, ...filter }).map(({ id }) => id)).toEqual(ids);
});

// "[2024-5-2]" lacks the padded digits, so it stays in the title and the creation day is used.
it.each([
  ['[2024-05-02] Rain', '2024-03-09T12:00:00', { date: '2024-05-02', title: 'Rain' }],
  ['[2024-05-02]Rain', '2024-03-09T12:00:00', { date: '2024-05-02', title: 'Rain' }],
  ['[2024-5-2] Rain', '2024-03-09T12:00:00', { date: '2024-03-09', title: '[2024-5-2] Rain' }],
  ['Rain', undefined, { date: undefined, title: 'Rain' }],
])('"%s", created %s, is edited as %j', (title, createdAt, draft) => {
  expect(draftOf(note('1', { title, createdAt }), 'Text')).toMatchObject({ ...draft, mood: '' });
});

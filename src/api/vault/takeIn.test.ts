import { atOnce } from '@/platform/slices';
import type { SyncMemory } from '@/storage/syncMemory';
import type { VaultBundle } from '@/storage/types';
import { baselineAfter } from './baseline';
import { fingerprintBundle, fingerprintOf } from './fingerprints';
import type { Fields } from './sections';
import { mergeWithPhone } from './takeIn';

const fingerprint = atOnce(fingerprintBundle);

/** Three ways: the phone and the vault both build on the upload "before". */
function merge(before: Fields, here: Fields, there: Fields): Fields {
  const bundleOf = (parts: Fields): Fields => ({ periodLogs: [], notes: [], sentBy: 'before', ...parts });
  const [local, remote] = [bundleOf(here), bundleOf(there)];
  const shared = { uploadIds: ['before'], fingerprints: fingerprint(before) };
  const phone = { local: local as unknown as VaultBundle, memory: { shared, unanswered: [] }, baseline: null };
  return atOnce(mergeWithPhone)(phone, { bundle: remote, fingerprints: fingerprint(remote) }).bundle;
}

const PROFILE = { id: 'user', name: 'Asha', birthDate: '', onboarded: true };
const JANUARY = { id: '1', startDate: '2024-01-01' };
const FEBRUARY = { id: '2', startDate: '2024-02-01' };
const ENDED = { ...JANUARY, endDate: '2024-01-05' };
const MOVED = { ...JANUARY, startDate: '2024-01-03' };
const NOTE = { id: 'a', title: 'Hello' };

it.each<[string, string, unknown, unknown, unknown, unknown]>([
  ['keeps a period deleted here and changed there', 'periodLogs', [JANUARY], [], [ENDED], [ENDED]],
  ['ends a period here that was moved there', 'periodLogs', [JANUARY], [ENDED], [MOVED], [{ ...ENDED, ...MOVED }]],
  [
    'ends no period before the start that it was given there',
    'periodLogs',
    [JANUARY],
    [ENDED],
    [{ ...JANUARY, startDate: '2024-01-08' }],
    [ENDED, { id: expect.stringMatching(/\d\d/), startDate: '2024-01-08' }],
  ],
  [
    'keeps what was corrected and emptied there beside the water of both phones',
    'dailyLogs',
    { a: { weightKg: 60, sleepHours: 8, flow: 'light', waterMl: 250 } },
    { a: { weightKg: 60, sleepHours: 8, flow: 'light', waterMl: 750 } },
    { a: { weightKg: 61, flow: 'heavy', waterMl: 500 } },
    { a: { weightKg: 61, flow: 'heavy', waterMl: 750 } },
  ],
  [
    'keeps the pin given here to a note rewritten there',
    'notes',
    [NOTE],
    [{ ...NOTE, title: 'Older', updatedAt: '2024-01-01', isPinned: true }],
    [{ ...NOTE, title: 'Later', updatedAt: '2024-01-02' }],
    [{ ...NOTE, title: 'Later', updatedAt: '2024-01-02', isPinned: true }],
  ],
  ['keeps a note changed here and deleted there', 'notes', [{ id: 'a' }], [NOTE], [], [NOTE]],
  [
    'makes one of two new periods with one start, and sorts',
    'periodLogs',
    [],
    [{ ...JANUARY, id: '3' }],
    [FEBRUARY, ENDED],
    [{ ...ENDED, id: '3' }, FEBRUARY],
  ],
  [
    'keeps both starts, under two ids, of a period moved on both sides',
    'periodLogs',
    [JANUARY],
    [{ id: '1', startDate: '2024-01-02' }],
    [{ id: '1', startDate: '2024-01-03' }],
    [
      { id: '1', startDate: '2024-01-02' },
      { id: expect.stringMatching(/\d\d/), startDate: '2024-01-03' },
    ],
  ],
  [
    'knows a period without an id by its content',
    'periodLogs',
    [{ startDate: '2024-01-01' }],
    [{ startDate: '2024-01-01' }, { startDate: '2024-03-01' }],
    [{ startDate: '2024-02-01' }],
    [{ startDate: '2024-02-01' }, { startDate: '2024-03-01' }],
  ],
  [
    'unites a day changed on both sides, and keeps a missing one',
    'dailyLogs',
    { a: {}, b: { waterMl: 1 } },
    { a: { mentalMoods: ['Calm'] }, b: { waterMl: 1 } },
    { a: { mentalMoods: ['Sad'] } },
    { a: { mentalMoods: ['Sad', 'Calm'] }, b: { waterMl: 1 } },
  ],
  [
    'takes the profile field by field, but mode and due date together',
    'profile',
    { ...PROFILE, name: 'Asha', nickname: 'Ashu', appMode: 'mother', pregnancyDueDate: '2024-11-01' },
    { ...PROFILE, name: 'Asha', appMode: 'period' },
    { ...PROFILE, name: 'Asha V', nickname: 'Ashu', appMode: 'mother', pregnancyDueDate: '2024-11-08' },
    { ...PROFILE, name: 'Asha V', appMode: 'period' },
  ],
  [
    'takes a later pregnancy as private as it is there, though the one here has ended',
    'profile',
    { ...PROFILE, appMode: 'mother', isPregnancyPrivate: true, modeChangedAt: '2024-01-01' },
    { ...PROFILE, appMode: 'period', modeChangedAt: '2024-03-01' },
    { ...PROFILE, appMode: 'mother', isPregnancyPrivate: true, modeChangedAt: '2024-05-01' },
    { ...PROFILE, appMode: 'mother', isPregnancyPrivate: true, modeChangedAt: '2024-05-01' },
  ],
  [
    'takes the pregnancies of both sides, each with its end',
    'profile',
    { ...PROFILE, pregnancies: [{ from: '2024-01-01' }] },
    { ...PROFILE, pregnancies: [{ from: '2024-01-01' }, { from: '2026-01-01' }] },
    { ...PROFILE, pregnancies: [{ from: '2024-01-01', until: '2024-03-01' }] },
    { ...PROFILE, pregnancies: [{ from: '2024-01-01', until: '2024-03-01' }, { from: '2026-01-01' }] },
  ],
  [
    'takes the other phone’s PIN, but not its wrong guesses',
    'appLock',
    { pinHash: 'old' },
    { pinHash: 'old', failedAttempts: 2 },
    { pinHash: 'new', failedAttempts: 9, lockedUntil: 1 },
    { pinHash: 'new', failedAttempts: 2 },
  ],
  [
    'takes the later password and the later answer, each from its side',
    'security',
    { passwordHash: 'old', securityAnswerHash: 'old' },
    { passwordHash: 'here', passwordChangedAt: 1, securityAnswerHash: 'here', answerChangedAt: 3 },
    { passwordHash: 'there', passwordChangedAt: 2, securityAnswerHash: 'old' },
    { passwordHash: 'there', passwordChangedAt: 2, securityAnswerHash: 'here', answerChangedAt: 3 },
  ],
  [
    'never lets a diary password go',
    'security',
    { passwordHash: 'hash' },
    { passwordHash: 'hash' },
    { securityQuestion: 'Pet?', securityAnswerHash: 'answer' },
    { passwordHash: 'hash', securityQuestion: 'Pet?', securityAnswerHash: 'answer' },
  ],
])('%s', (_rule, section, before, here, there, merged) => {
  expect(merge({ [section]: before }, { [section]: here }, { [section]: there })[section]).toEqual(merged);
});

it.each(['here', 'there'])(
  "keeps a first day's flow and note, corrected %s, beside the other phone's water",
  (side) => {
    const logged = (shared: Fields, day: Fields = {}) => ({
      periodLogs: [{ ...JANUARY, ...shared }],
      dailyLogs: { [JANUARY.startDate]: { ...shared, ...day } },
    });
    const [old, corrected] = [
      { flow: 'medium', notes: 'A long note' },
      { flow: 'heavy', notes: 'Short' },
    ];
    const [first, second] = [logged(corrected), logged(old, { waterMl: 250 })];
    const [here, there] = side === 'here' ? [first, second] : [second, first];
    expect(merge(logged(old), here, there)).toMatchObject(logged(corrected, { waterMl: 250 }));
  },
);

it('leaves a day its own flow when another period begins there in place of the one that was deleted', () => {
  const twin = { id: '2', startDate: MOVED.startDate, flow: 'heavy' };
  const dailyLogs = { [twin.startDate]: { flow: twin.flow } };
  const old = { periodLogs: [{ ...JANUARY, flow: 'light' }, twin], dailyLogs };
  const mended = { periodLogs: [{ ...MOVED, flow: 'light' }], dailyLogs };
  expect(merge(old, mended, old)).toMatchObject(mended);
});

it('leaves a day its own note when the period that was moved there got another one on its old first day', () => {
  const logged = (notes: string) => ({
    periodLogs: [{ ...JANUARY, notes }],
    dailyLogs: { [JANUARY.startDate]: { notes }, [MOVED.startDate]: { notes: 'Better' } },
  });
  const [old, corrected] = [logged('A hard one'), logged('A very hard one')];
  const moved = { ...old, periodLogs: [{ ...MOVED, notes: 'Better' }] };
  expect(merge(old, corrected, moved).dailyLogs).toEqual(corrected.dailyLogs);
});

it.each<[string, SyncMemory]>([
  ['a record was damaged', { unanswered: [] }],
  [
    'she has uploaded more often than a vault tells',
    {
      shared: { uploadIds: Array.from({ length: 201 }, (_, index) => `upload ${index}`), fingerprints: {} },
      unanswered: [],
    },
  ],
])('keeps the newer profile when the server is put back to an older copy after %s', (_case, memory) => {
  const older = { sentBy: 'old copy', lineage: ['first', ...Array(199).fill('earlier')], profile: PROFILE };
  const profile = { ...PROFILE, birthDate: '1996-05-15', nickname: 'Ashu' };
  const baseline = baselineAfter(
    baselineAfter(null, 'first', fingerprint({ profile: PROFILE })),
    'later',
    fingerprint({ profile }),
  );
  const phone = { local: { profile } as VaultBundle, memory, baseline };
  const { bundle } = atOnce(mergeWithPhone)(phone, { bundle: older, fingerprints: fingerprint(older) });
  expect(bundle.profile).toEqual(profile);
});

it('fingerprints the content, not the order of fields, and is not fooled by a comma', () => {
  expect(fingerprintOf({ id: '1', notes: 'a long day' })).toBe(fingerprintOf({ notes: 'a long day', id: '1' }));
  expect(fingerprintOf({ symptoms: ['a', 'b'] })).not.toBe(fingerprintOf({ symptoms: ['a,b'] }));
});

import { atOnce } from '@/platform/slices';
import { fingerprintBundle, fingerprintOf } from './fingerprints';
import { mergeThreeWays } from './mergeThreeWays';
import type { Fields } from './sections';

const fingerprints = atOnce(fingerprintBundle);

function sideOf(parts: Fields) {
  const bundle = { periodLogs: [], notes: [], ...parts };
  return { bundle, fingerprints: fingerprints(bundle) };
}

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
    'keeps a weight corrected there beside water drunk here',
    'dailyLogs',
    { a: { weightKg: 60, waterMl: 250 } },
    { a: { weightKg: 60, waterMl: 500 } },
    { a: { weightKg: 61, waterMl: 250 } },
    { a: { weightKg: 61, waterMl: 500 } },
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
    'unites periods without an id',
    'periodLogs',
    [{ startDate: '2024-01-01' }],
    [{ startDate: '2024-01-01' }],
    [{ startDate: '2024-02-01' }],
    [{ startDate: '2024-01-01' }, { startDate: '2024-02-01' }],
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
    { name: 'Asha', nickname: 'Ashu', appMode: 'mother', pregnancyDueDate: '2024-11-01' },
    { name: 'Asha', appMode: 'period' },
    { name: 'Asha V', nickname: 'Ashu', appMode: 'mother', pregnancyDueDate: '2024-11-08' },
    { name: 'Asha V', appMode: 'period' },
  ],
  [
    'takes the pregnancies of both sides, each with its end',
    'profile',
    { pregnancies: [{ from: '2024-01-01' }] },
    { pregnancies: [{ from: '2024-01-01' }, { from: '2026-01-01' }] },
    { pregnancies: [{ from: '2024-01-01', until: '2024-03-01' }] },
    { pregnancies: [{ from: '2024-01-01', until: '2024-03-01' }, { from: '2026-01-01' }] },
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
  const ancestor = fingerprints({ [section]: before });
  expect(mergeThreeWays(ancestor, sideOf({ [section]: here }), sideOf({ [section]: there }))[section]).toEqual(merged);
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
    const [first, second] = [sideOf(logged(corrected)), sideOf(logged(old, { waterMl: 250 }))];
    const [ours, theirs] = side === 'here' ? [first, second] : [second, first];
    expect(mergeThreeWays(fingerprints(logged(old)), ours, theirs)).toMatchObject(logged(corrected, { waterMl: 250 }));
  },
);

it('fingerprints the content, not the order of fields, and is not fooled by a comma', () => {
  expect(fingerprintOf({ id: '1', notes: 'a long day' })).toBe(fingerprintOf({ notes: 'a long day', id: '1' }));
  expect(fingerprintOf({ symptoms: ['a', 'b'] })).not.toBe(fingerprintOf({ symptoms: ['a,b'] }));
});

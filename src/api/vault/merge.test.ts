import { hasSubstantialLocalData, summarizeVaultDiff } from './diff';
import { mergeDailyEntry, mergeVaultBundles } from './merge';

const PERIOD = { id: '1', startDate: '2024-01-01' };
const INTIMACY = { hasHad: true, option: 'condom', count: 1 };

it.each([
  ['the same records in another order of fields', { periodLogs: [{ startDate: PERIOD.startDate, id: '1' }] }, false],
  ['a period that has ended since', { periodLogs: [{ ...PERIOD, endDate: '2024-01-04' }] }, true],
  ['a day that is null in the vault', { dailyLogs: { '2024-01-01': {} } }, true],
  ['a new diary note', { notes: [{ createdAt: 'then', title: 'Hello' }] }, true],
  ['more game XP, as text', { gameState: { totalXp: '100' } }, true],
  ['a streak date', { userStreak: { activeDates: ['2024-01-01'] } }, true],
  ['sections of the wrong kind', { periodLogs: 'x', dailyLogs: [1] }, false],
])('a phone with %s holds unsynced data: %#', (_case, local, isUnsynced) => {
  const remote = { periodLogs: [PERIOD], dailyLogs: { '2024-01-01': null }, gameState: { totalXp: '99' } };
  expect(summarizeVaultDiff(local, remote)).toMatchObject({ isExactMatch: false, hasLocalUnsyncedData: isUnsynced });
});

it.each([
  [null, false],
  [{ userStreak: { activeDates: ['2024-01-01'], longestStreak: 1 }, profile: {} }, false],
  [{ profile: { onboarded: true } }, true],
  [{ petCompanionState: { selectedPet: 'mimi' } }, true],
])('%j is worth keeping: %s', (bundle, isWorthKeeping) => {
  expect(hasSubstantialLocalData(bundle)).toBe(isWorthKeeping);
});

it.each([
  [
    { physicalSymptoms: [], mentalMoods: ['Calm', 'Sad'], waterMl: 250, notes: 'ab', flow: 'light' },
    { physicalSymptoms: ['Cramps'], mentalMoods: ['Sad'], waterMl: 500, notes: 'cd', flow: 'heavy' },
    { physicalSymptoms: ['Cramps'], mentalMoods: ['Sad', 'Calm'], waterMl: 500, notes: 'ab', flow: 'light' },
  ],
  [{ notes: 'short' }, { notes: 'much longer' }, { notes: 'much longer' }],
  [{ intercourse: { hasHad: false, count: 0 } }, { intercourse: INTIMACY }, { intercourse: INTIMACY }],
  [undefined, { waterMl: 1 }, { waterMl: 1 }],
])('merges the day %j with %j', (local, remote, merged) => {
  expect(mergeDailyEntry(local, remote)).toEqual(merged);
});

const PIN = { enabled: true, pinHash: 'hash' };
const ids = (from: number, count: number) => Array.from({ length: count }, (_, index) => ({ id: from + index }));
const note = (id: string, updatedAt: string, title: string) => ({ id, updatedAt, title });

it.each([
  [
    'periods by their start, keeping a known end',
    { periodLogs: [{ id: 'no start' }, { ...PERIOD, id: '2', endDate: '' }] },
    { periodLogs: [{ ...PERIOD, endDate: '2024-01-05' }, null] },
    { periodLogs: [{ ...PERIOD, id: '2', endDate: '2024-01-05' }] },
  ],
  [
    'notes by their last edit',
    { notes: [note('tie', '2024-01-01', 'local'), note('old', '2024-01-01', 'local'), note('odd', '?', 'local')] },
    { notes: ['odd', 'tie'].map((id) => note(id, '2024-01-01', 'remote')).concat(note('old', '2024-01-02', 'remote')) },
    { notes: [{ title: 'remote' }, { title: 'local' }, { title: 'remote' }] },
  ],
  [
    'profiles without inventing a birth date',
    { profile: { name: ' ', theme: 'dark', onboarded: false } },
    { profile: { name: 'Asha ', theme: 'pink', onboarded: true } },
    { profile: { id: 'user', name: 'Asha', theme: 'dark', birthDate: '', onboarded: true } },
  ],
  [
    'locks without letting an empty one win',
    { security: {}, appLock: { enabled: false } },
    { security: { passwordHash: 'hash' }, appLock: PIN },
    { security: { passwordHash: 'hash' }, appLock: PIN },
  ],
  [
    'diary passwords without letting a question push one aside',
    { security: { securityQuestion: 'Pet?', securityAnswerHash: 'answer', sealedPasswords: ['ours'] } },
    { security: { passwordHash: 'hash', sealedPasswords: ['theirs'] } },
    { security: { passwordHash: 'hash', securityAnswerHash: 'answer', sealedPasswords: ['theirs', 'ours'] } },
  ],
  [
    'pets on the one with more XP',
    { petCompanionState: { xp: 100, selectedPet: 'mimi', mood: 'local', unlockedCosmetics: ['bow'] } },
    { petCompanionState: { xp: 120, selectedPet: 'ziru', mood: 'remote', unlockedCosmetics: ['hat'] } },
    { petCompanionState: { xp: 120, selectedPet: 'mimi', mood: 'remote', unlockedCosmetics: ['hat', 'bow'] } },
  ],
  [
    'streaks',
    { userStreak: { activeDates: ['2024-01-01'], totalActiveDays: 1, longestStreak: 1 } },
    { userStreak: { activeDates: ['2024-01-03'], totalActiveDays: 1, longestStreak: 7 } },
    { userStreak: { activeDates: ['2024-01-01', '2024-01-03'], totalActiveDays: 2, longestStreak: 7 } },
  ],
  [
    'games, the vault’s history first',
    { gameState: { history: ids(70, 80), totalXp: 90, streak: { bestStreak: 2 } } },
    { gameState: { history: ids(0, 80), totalXp: '100', streak: { bestStreak: 3 } } },
    { gameState: { history: ids(0, 100), totalXp: '100', streak: { bestStreak: 3 } }, giftClaims: null },
  ],
  [
    'gift claims',
    { giftClaims: { claimed: { a: 1 }, localTokenBalance: 5, localRedemptions: [{ id: 1, state: 'local' }] } },
    { giftClaims: { claimed: { b: 1 }, localTokenBalance: 9, localRedemptions: [{ id: '1' }, {}] } },
    { giftClaims: { claimed: { a: 1, b: 1 }, localTokenBalance: 9, localRedemptions: [{ state: 'local' }] } },
  ],
])('merges %s', (_case, local, remote, merged) => {
  expect(mergeVaultBundles(local, remote)).toMatchObject(merged);
});

it('merges only what belongs to the account', () => {
  const device = { ownerEmail: 'x@device.miravel.invalid', ownerUserId: 7 };
  expect(mergeVaultBundles({}, device, 'A@b.org', 0)).toMatchObject({ ownerEmail: 'a@b.org', ownerUserId: 0 });
  expect(() => mergeVaultBundles({ ownerEmail: 'c@b.org' }, {}, 'a@b.org')).toThrow('Account mismatch blocked');
});

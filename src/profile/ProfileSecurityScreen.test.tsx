/*
 * Drives the whole profile screen as a user would, by pressing labels and filling fields, and then
 * reads the storage to see what was kept. Records are put into the store before the screen is
 * rendered, since it reads them on mounting. Failures come from `failNextWrite`, which is armed
 * right before the press that should meet it. The cases cover editing the profile, the
 * leaderboard, the app lock and the recovery question.
 */
import { offerFileToPicker } from '@test/device/files';
import { fakeServer } from '@test/fakeServer';
import { fill, press, pressBackdrop } from '@test/forms';
import { renderInApp, wait } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failNextWrite, storeRecords } from '@test/storeFaults';
import { act, screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { StreakService } from '@/games/streakService';
import { SECURITY_QUESTIONS } from '@/security/passwords/passwordRules';
import { PasswordService } from '@/security/passwords/passwordService';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { ProfileSecurityScreen } from './ProfileSecurityScreen';

/**
 * These are called without `StorageService` in front, so they have to work without `this`.
 */
const { hashValue, getAppLock, getProfile, getSecuritySettings } = StorageService;
const isShown = (text: string | RegExp) => screen.queryAllByText(text).length > 0;

/**
 * The wait lets the reads that begin on mounting finish; without it the first press could look for
 * a button that isn't there yet.
 */
async function show(initialTab?: string) {
  await renderInApp(<ProfileSecurityScreen initialTab={initialTab} onBack={() => {}} />);
  await wait();
}

// Each test starts with an empty birth date, so a date that turns up in the store must have come
// from the test's own steps.
beforeEach(() => {
  jest.useFakeTimers();
  fakeServer();
  storeRecords({ [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, birthDate: '' } });
});

it('saves only what she changed, beside what a sync brought meanwhile, and invents no birth date', async () => {
  await show();
  await press('Edit basic details');
  offerFileToPicker('me.png', 'pixels');
  await press('Photo');
  fill({ 'Full Name': ' Meera ' });
  // The sync changes the nickname while the sheet is open with the older one. Had the sheet
  // written all its fields, 'Mimi' would be lost; the expectation below finds it beside the new
  // name and photo.
  const synced = { avgCycleLength: 33, nickname: 'Mimi' };
  await act(() => StorageService.updateProfile((stored) => ({ ...stored, ...synced })));

  // One write fails, and the second press on Save goes through with no field filled again, which
  // shows that the sheet kept her values.
  failNextWrite();
  await press('Save');
  expect(isShown('Failed to save profile')).toBe(true);
  await press('Save');
  // The name was typed with a space on both sides and is stored without them. The photo is stored
  // under a new file name in the documents folder, not under the picker's.
  expect(await getProfile()).toMatchObject({
    name: 'Meera',
    birthDate: '',
    ...synced,
    avatarUri: expect.stringMatching(/^file:\/\/\/documents\/profile_avatar_\d+\.png$/),
  });
});

it('saves what the sheet shows: the name of her account, and a date that stands in the panel alone', async () => {
  // 'User' in the stored profile gives way to the account's name in the sheet. She doesn't touch
  // the name, yet 'Asha' has to be what is stored.
  storeRecords({ [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, name: 'User', birthDate: '' } });
  await StorageService.saveCloudUser({ id: 1, name: 'Asha', email: 'asha@example.org' });
  await show();
  await press('Edit basic details');
  await press('Select date');
  // "Apply Date" is left unpressed on purpose: the parts must reach the form by typing alone, with
  // the month 5 padded to 05.
  fill({ Year: '1998', Month: '5', Day: '15' });
  await press('Save');
  expect(await getProfile()).toMatchObject({ name: 'Asha', birthDate: '1998-05-15' });
});

// One changed field is enough for the question to come up, and "Stay" must bring her back to the
// same sheet with the text still in it.
it('asks before a tap beside the sheet throws her changes away', async () => {
  await show();
  await press('Edit basic details');
  fill({ Nickname: 'Mimi' });
  pressBackdrop();
  await press('Stay');
  expect(screen.getByLabelText('Nickname')).toHaveDisplayValue('Mimi');
});

it('shows her own card beside the forms when an account is stored without its token', async () => {
  // An account without a token doesn't count as connected, so the card for the local profile and
  // the account forms are both on screen.
  await StorageService.saveCloudUser({ id: 1, email: 'asha@example.org' });
  await show();
  expect(isShown('Cloud Account & Sync')).toBe(true);
  expect(screen.getByRole('button', { name: 'Edit basic details' })).toBeOnTheScreen();
});

it('forces a sync at each entry into the leaderboard, where she has no rank without an account', async () => {
  // The spy still calls the real method; it just records the arguments.
  const fetchLeaderboard = jest.spyOn(StreakService, 'fetchLeaderboard');
  await show('leaderboard');
  expect(isShown('Your Current Position (Rank —)')).toBe(true);
  expect(screen.queryByRole('button', { name: 'Sync' })).toBeNull();
  await press('Sign In in Profile');
  // The dash is the rank she doesn't have, shown on the profile tab; pressing it opens the
  // leaderboard again. That makes two entries and two calls, each with true.
  await press(/—/);
  expect(fetchLeaderboard.mock.calls).toEqual([[true], [true]]);
});

it('owns up to a sync of the leaderboard that has failed', async () => {
  await apiService.setToken('token');
  await StorageService.saveCloudUser({ id: 1, email: 'asha@example.org' });
  await show('leaderboard');
  // Loading on entry raises no toast, even when it brings no board. The message belongs to her own
  // press on Sync.
  expect(isShown('Sync failed.')).toBe(false);
  await press('Sync');
  expect(isShown('Sync failed.')).toBe(true);
});

describe('the app lock', () => {
  // Looks for a switch that is checked, so a missing switch and one that is off both give false.
  const isOn = () => screen.queryByRole('switch', { checked: true }) !== null;

  it('comes on with its PIN, keeps it while off, asks about it before it comes on again, and drops it when removed', async () => {
    await show('security');
    await press('App Lock', 'switch');
    // The letter makes the new PIN invalid though it has four characters, so the message about
    // four digits must come up and the lock stay off.
    fill({ 'New PIN': '12a4', 'Confirm PIN': '1234' });
    await press('Save PIN');
    expect(isShown('Enter a 4-digit PIN')).toBe(true);
    expect(await getAppLock()).toMatchObject({ enabled: false });

    // Just the first field is filled again; the confirmation still holds 1234 from before and now
    // matches.
    fill({ 'New PIN': '1234' });
    await press('Save PIN');
    expect(isOn()).toBe(true);
    await press('App Lock', 'switch');
    // Switching off keeps the hash, which is what lets the next switching on offer the earlier
    // PIN.
    expect(await getAppLock()).toMatchObject({ enabled: false, pinHash: hashValue('1234') });
    await press('App Lock', 'switch');
    // Cancelling the question must leave the lock off, so the switch can't turn on before she has
    // answered.
    await press('Cancel');
    expect(isOn()).toBe(false);
    await press('App Lock', 'switch');
    await press('Keep my earlier PIN');
    expect(isOn()).toBe(true);
    await press('Remove App Lock');
    // Removing differs from switching off: the hash itself is gone from the record, and the lock's
    // log is empty.
    expect(await getAppLock()).not.toHaveProperty('pinHash');
    expect(await StorageService.getAppLockLogs()).toEqual([]);
  });

  it.each([
    ['PIN Only', false],
    ['PIN + Bio', true],
  ])('with "%s" lets a finger open the app: %s', async (method, biometricEnabled) => {
    // The record starts with the opposite of the expected value, so "PIN Only" has to turn true
    // into false and "PIN + Bio" false into true. A press without effect would fail the test.
    const lock = { enabled: true, biometricEnabled: !biometricEnabled, pinHash: hashValue('1234') };
    storeRecords({ [STORAGE_KEYS.APP_LOCK]: lock });
    await show('security');
    await press(method, 'radio');
    expect(await getAppLock()).toMatchObject({ biometricEnabled });
  });

  it.each([
    ['App Lock', 'switch'],
    ['PIN Only', 'radio'],
    ['Remove App Lock', 'button'],
  ])('shows the stored state and an error when "%s" fails', async (name, role) => {
    // The two fields disagree on purpose: `authMethod` says PIN only while `biometricEnabled` is
    // true. The radio expected below is "PIN + Bio", so the choice on screen follows
    // `biometricEnabled`.
    const lock = { enabled: true, biometricEnabled: true, authMethod: 'pin_only', pinHash: hashValue('1234') };
    storeRecords({ [STORAGE_KEYS.APP_LOCK]: lock });
    await show('security');
    failNextWrite();
    await press(name, role);
    expect(isShown(/couldn't be saved/)).toBe(true);
    expect(isOn()).toBe(true);
    expect(screen.getByRole('radio', { name: 'PIN + Bio' })).toBeChecked();
  });
});

describe('the recovery question', () => {
  // The password must exist before the question is saved with it, and both before the screen
  // opens, so that the tab finds them on its first read.
  beforeEach(async () => {
    await PasswordService.setPassword('rose');
    await PasswordService.saveQuestion(SECURITY_QUESTIONS[1], 'Pune', 'rose');
    await show('security');
  });

  const resetWith = (answer: string) => {
    fill({ 'Your Answer': answer, 'New Password': 'lily', 'Confirm Password': 'lily' });
    return press('Reset');
  };

  // This question is saved without the current password, unlike the one in `beforeEach`, so a
  // later reset can't bring the old notes along. The test expects a warning at both points: when
  // saving the question and when resetting.
  it('keeps her choice through a notice, and warns wherever notes would stay shut', async () => {
    await press('Select security question');
    await press(SECURITY_QUESTIONS[0], 'radio');
    fill({ Answer: 'Tom' });
    // A storage notice in the middle of her typing makes the screen read again; the chosen
    // question and the answer must outlast that.
    await act(async () => StorageService.notifyListeners());
    await press('Save Question');
    expect(isShown(/recovers no notes/)).toBe(true);
    await press('Go on without it');
    expect(await getSecuritySettings()).toMatchObject({ securityQuestion: SECURITY_QUESTIONS[0] });

    await press('Forgot password? Reset');
    // The answer was saved as 'Tom' and is accepted as 'tom', so capitals don't matter.
    await resetWith('tom');
    expect(isShown(/old notes will need the old password/)).toBe(true);
    // The warning comes before the change: the hash is still that of 'rose' until she presses
    // "Reset anyway".
    expect(await getSecuritySettings()).toMatchObject({ passwordHash: hashValue('rose') });
    await press('Reset anyway');
    expect(await getSecuritySettings()).toMatchObject({ passwordHash: hashValue('lily') });
  });

  it('bars guessing for a while, and clears the count after the right answer', async () => {
    await press('Forgot password? Reset');
    // Five wrong answers come before the right one, and by then the bar is up, so even 'pune' is
    // refused. The failed unlock with 'lily' proves that the password wasn't changed.
    for (const guess of ['a', 'b', 'c', 'd', 'e', 'pune']) await resetWith(guess);
    expect(isShown(/^Try again in \d+s/)).toBe(true);
    expect(await PasswordService.unlock('lily')).toBeNull();

    await wait(30_000);
    await resetWith('pune');
    // This question was saved together with 'rose', so the reset goes through without a warning
    // and the earlier password is handed back beside the new one.
    expect(await PasswordService.unlock('lily')).toEqual(['lily', 'rose']);
    expect(await getAppLock()).toMatchObject({ failedAttempts: 0 });
  });
});

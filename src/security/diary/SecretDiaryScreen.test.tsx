/*
 * Drives the whole diary screen through its labels and buttons, from the gate to the stored notes,
 * and checks both what she sees and what the store holds. Each test starts at a fixed time with
 * the password "Secret1" and an empty shelf of drafts. The first tests cover loading, writing,
 * editing, filtering, pinning and earlier or replaced passwords. The group at the end takes the
 * screen down and mounts it again, to follow a half-written note through locks, resets and erases.
 */
import { fill, press } from '@test/forms';
import { doubleTap, doubleTapWhileBusy, renderInApp, wait } from '@test/render';
import { failNextWrite, failReadsOf, storedTexts } from '@test/storeFaults';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { setWindowsCovered } from '@/ui/overlays/windows';
import { PasswordService } from '../passwords/passwordService';
import { SecretDiaryScreen } from './SecretDiaryScreen';

const DATE = 'Diary Date (YYYY-MM-DD)';
const show = () => renderInApp(<SecretDiaryScreen onBack={() => {}} />);

/**
 * Separate from `unlock` for the cases where the gate is already on screen, such as after a wrong
 * password or a reset.
 */
async function passGate(password: string) {
  fill({ 'Enter Vault Password': password });
  await press('Unlock Vault');
}

/**
 * The default differs from the stored "Secret1" in its first letter, so nearly every test also
 * shows that the gate accepts this.
 */
async function unlock(password = 'secret1') {
  await show();
  await passGate(password);
}

/**
 * Decrypts with the exact password, so a note written under the typed "secret1" would not come out
 * right.
 */
async function storedNotes(password = 'Secret1') {
  const notes = await StorageService.getEncryptedNotes();
  return notes.map((note) => [note.title, StorageService.decryptNoteContent(note.encryptedContent, password)]);
}

beforeEach(async () => {
  // Half past midnight on 31 March, as months count from 0. A 31st shows how a shorter month is
  // handled, and the early hour would expose a day taken from UTC in zones ahead of it.
  jest.useFakeTimers({ now: new Date(2026, 2, 31, 0, 30) });
  // Waiting drafts live in module memory and would otherwise pass from one test to the next.
  apiService.runSessionResetHooks();
  await PasswordService.setPassword('Secret1');
});

// A failed read must not pass for a diary without a password, or she would be offered a first one
// over her own.
it('offers neither the gate nor a first password after a failed read', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const reads = failReadsOf(STORAGE_KEYS.SECURITY);
  await show();
  expect(screen.queryByRole('button', { name: /Set Password|Unlock Vault/ })).toBeNull();
  reads.mockRestore();
  await press('Try again');
  expect(screen.getByRole('button', { name: 'Unlock Vault' })).toBeTruthy();
});

it('keeps her text through a cancel, a wrong date and a failed write, and stores it once', async () => {
  await unlock();
  await press('New Entry');
  fill({ Title: ' Rain ', 'Secret Content': 'All day.\n' });
  await press('Cancel');
  await press('New Entry');

  // One month back from 31 March there is no 31st, so the day falls to the last one, 28 February.
  await press('Toggle calendar');
  await press('Previous month');
  expect(screen.getByLabelText(DATE)).toHaveDisplayValue('2026-02-28');
  fill({ [DATE]: '2026-02-30' });
  await press('Save Encrypted');
  expect(screen.getByText(/^Enter a valid date/)).toBeTruthy();

  await press('2026-03-02');
  failNextWrite();
  await press('Save Encrypted');
  expect(screen.getByText(/couldn't be saved/)).toBeTruthy();

  const save = screen.getByRole('button', { name: 'Save Encrypted' });
  // Both presses land in one `act`, before the screen can render the first, so a disabled button
  // alone would not stop the second.
  act(() => {
    fireEvent.press(save);
    fireEvent.press(save);
  });
  await wait();
  await wait(600);
  expect(await storedNotes()).toEqual([['[2026-03-02] Rain', 'All day.']]);
  expect(await StorageService.getEncryptedNotes()).toMatchObject([{ mood: '' }]); // She has chosen none.

  // The date she picked carries over to the next entry, while the title starts empty.
  await press('New Entry');
  expect(screen.getByLabelText(DATE)).toHaveDisplayValue('2026-03-02');
  expect(screen.getByLabelText('Title')).toHaveDisplayValue('');
});

it('edits a note in its place, and stores it anew when it is gone meanwhile', async () => {
  const { id } = await StorageService.saveEncryptedNote('[2026-03-01] Rain', 'Old', 'Secret1');
  await unlock();
  await press('Edit note');
  fill({ 'Secret Content': 'Newer' });
  await press('Save');
  expect(await storedNotes()).toEqual([['[2026-03-01] Rain', 'Newer']]);

  await press('[2026-03-01] Rain');
  await press('Edit Entry');
  // Deleted straight from the store while the editor is open. Saving then has no note to update
  // and must write a new one from what the editor holds.
  await StorageService.deleteEncryptedNote(id);
  await press('Save');
  expect(screen.getByText('Diary note for 1 Mar 2026 encrypted & saved!')).toBeTruthy();
  expect(await storedNotes()).toEqual([['[2026-03-01] Rain', 'Newer']]);
});

it('asks before closing throws away what she has changed in a note', async () => {
  await StorageService.saveEncryptedNote('[2026-03-01] Rain', 'Old', 'Secret1');
  await unlock();
  await press('Edit note');
  fill({ 'Secret Content': 'Newer' });
  await press('Close');
  await press('Stay');
  expect(screen.getByLabelText('Secret Content')).toHaveDisplayValue('Newer');
  await press('Close');
  await press('Discard');
  expect(screen.queryByLabelText('Secret Content')).toBeNull();
});

// A new note is no favorite, so the filter has to be lifted for it to appear.
it('shows a new note that the filter would hide', async () => {
  await unlock();
  await press('Favorites only', 'checkbox');
  await press('New Entry');
  fill({ Title: 'Rain', 'Secret Content': 'All day.' });
  await press('Save Encrypted');
  expect(screen.queryByText('No Entries Found')).toBeNull();
});

// Pinned notes come first, so the list reorders after the first tap. The second tap must neither
// unpin that note nor pin the one now in its place; hence one pinned, then two.
it('pins one note at a double tap, though the other slides under her finger', async () => {
  for (const title of ['Rain', 'Sun']) await StorageService.saveEncryptedNote(title, 'Text', 'Secret1');
  await unlock();
  await doubleTap('Pin note', 'checkbox');
  expect(screen.getAllByRole('checkbox', { name: 'Pin note', checked: true })).toHaveLength(1);
  await doubleTapWhileBusy('Pin note', 'checkbox');
  expect(screen.getAllByRole('checkbox', { name: 'Pin note', checked: true })).toHaveLength(2);
});

it('opens a note of an earlier password once she has given that, and deletes it after asking', async () => {
  await StorageService.saveEncryptedNote('Long ago', 'Still mine', 'Older');
  await unlock();
  await press('Long ago');
  expect(screen.getByText('Decryption failed. Invalid password session.')).toBeTruthy();
  fill({ 'Earlier Password': 'guess' });
  await press('Open note');
  expect(screen.getByText("That password doesn't open this note.")).toBeTruthy();
  fill({ 'Earlier Password': 'Older' });
  await press('Open note');
  expect(screen.getByText('Still mine')).toBeTruthy();

  screen.unmount();
  await unlock();
  // This only opens the question, so the note is still stored until "Delete" is pressed. Just the
  // count matters there, as "Secret1" can't read this note.
  await press('Delete note');
  expect(await storedNotes()).toHaveLength(1);
  await press('Delete');
  expect(screen.getByText('No Entries Found')).toBeTruthy();
});

it('follows a notice, and says so while the saved answer recovers no notes', async () => {
  await unlock();
  expect(screen.queryByText(/recovers no notes/)).toBeNull();
  // Saved without the password, so the answer has nothing to recover. The notice then makes the
  // open screen load the settings again.
  await PasswordService.saveQuestion('City?', 'Pune');
  await act(async () => StorageService.notifyListeners());
  expect(screen.getByText(/recovers no notes/)).toBeTruthy();
});

it('leads her from the gate to a new password, which opens her notes', async () => {
  await StorageService.saveEncryptedNote('Rain', 'All day', 'Secret1');
  await PasswordService.saveQuestion('City?', 'Pune', 'Secret1');
  await show();
  await press('Forgot password? Reset');
  // The answer is typed in lower case although "Pune" was saved. Since the question was saved with
  // the password, the reset can bring "Secret1" back, and her note opens after the new one.
  fill({ 'Your Answer': 'pune', 'New Password': 'Secret2', 'Confirm Password': 'Secret2' });
  await press('Reset');
  await passGate('Secret2');
  await press('Rain');
  expect(screen.getByText('All day')).toBeTruthy();
});

it('keeps the text that a sync brought while she changed only the title', async () => {
  const { id } = await StorageService.saveEncryptedNote('[2026-03-01] Rain', 'Old', 'Secret1');
  await unlock();
  await press('Edit note');
  fill({ Title: 'Storm' });
  // Stands for the sync: it changes the text in the store while the editor still holds "Old".
  // Saving must write only the changed title over it.
  await StorageService.updateEncryptedNote(id, '[2026-03-01] Rain', 'Synced', 'Secret1', 'journal', 'calm');
  await act(async () => StorageService.notifyListeners());
  await press('Save');
  expect(await storedNotes()).toEqual([['[2026-03-01] Storm', 'Synced']]);
});

describe('a half-written note', () => {
  const isShown = () => screen.queryByDisplayValue('Half a') !== null;

  async function write(button = 'New Entry') {
    await unlock();
    await press(button);
    fill({ Title: 'Rain', 'Secret Content': 'Half a' });
  }

  /** As the shell does it. */
  function lockApp() {
    // The windows are covered before the screen goes, so its sheets are taken down in that state.
    // It is set back afterwards for the next render.
    act(() => setWindowsCovered(true));
    screen.unmount();
    setWindowsCovered(false);
  }

  // The count is of stored notes after saving: a new entry joins "Sun" and makes two, an edit
  // replaces it and leaves one.
  it.each([
    ['New Entry', 'Save Encrypted', 2],
    ['Edit note', 'Save', 1],
  ])('from "%s" waits behind the gate, through two locks and until it is saved', async (button, save, count) => {
    await StorageService.saveEncryptedNote('[2026-03-31] Sun', 'Old', 'Secret1');
    await write(button);
    lockApp();
    await unlock();
    // By now the draft has left the shelf for the editor, so this second lock must put it back.
    lockApp();
    // The draft waits in memory only; neither its title nor its text may reach the store.
    expect(JSON.stringify(storedTexts())).not.toMatch(/Rain|Half a/);
    await unlock('wrong');
    expect(isShown()).toBe(false);

    await passGate('secret1');
    await press(save);
    expect(await storedNotes()).toHaveLength(count);
    expect(await storedNotes()).toContainEqual(['[2026-03-31] Rain', 'Half a']);
    // Once saved, the draft must be off the shelf, so no editor comes up after another lock.
    lockApp();
    await unlock();
    expect(screen.queryByLabelText('Title')).toBeNull();
  });

  // An entry without a chosen date is today's, so the draft has to carry 31 March over midnight,
  // and the next entry must not inherit it.
  it('keeps the day on which she began it through a night behind the lock, and the next one has its own', async () => {
    await write();
    lockApp();
    jest.setSystemTime(new Date(2026, 3, 1, 7));
    await unlock();
    await press('Save Encrypted');
    expect(await storedNotes()).toEqual([['[2026-03-31] Rain', 'Half a']]);
    await press('New Entry');
    expect(screen.getByLabelText(DATE)).toHaveDisplayValue('2026-04-01');
  });

  // The sheet was closed with "Cancel", so the draft doesn't open by itself; it shows when she
  // presses "New Entry".
  it.each([
    ['the lock', lockApp],
    ['her leaving', () => screen.unmount()],
  ])('in a closed sheet outlives %s', async (_, takeDown) => {
    await write();
    await press('Cancel');
    takeDown();
    await unlock();
    expect(isShown()).toBe(false);
    await press('New Entry');
    expect(isShown()).toBe(true);
  });

  // The question is saved without her password, so the reset recovers none, and the digest of "his
  // own" doesn't match the draft's owner. Once "Secret1" is in force again the digests match, and
  // the draft opens.
  it('is shown to nobody who resets the password, and still waits for her', async () => {
    await write();
    lockApp();
    await PasswordService.saveQuestion('Pet?', 'intruder');
    await PasswordService.resetPassword('intruder', 'his own');
    await unlock('his own');
    await press('New Entry');
    expect(isShown()).toBe(false);
    lockApp();

    await PasswordService.resetPassword('intruder', 'Secret1');
    await unlock();
    expect(isShown()).toBe(true);
  });

  // An erase swaps the shelf for an empty one. Coming after, it drops the draft already put there;
  // coming before, it leaves the open diary holding the old shelf, which the next diary never
  // looks at.
  it.each([
    ['after', [lockApp, () => apiService.runSessionResetHooks()]],
    ['before', [() => apiService.runSessionResetHooks(), lockApp]],
  ])('goes with an erase that comes %s the diary is taken down', async (_, steps) => {
    await write();
    for (const step of steps) step();
    await unlock();
    expect(isShown()).toBe(false);
  });

  it('is not written under a password that a sync has replaced', async () => {
    await write();
    // The old password is passed along, so the new one still leads to the draft left under
    // "Secret1". The saved note must then open with "Second2".
    await PasswordService.setPassword('Second2', { current: 'Secret1' });
    await act(async () => StorageService.notifyListeners());
    await passGate('Second2');
    await press('Save Encrypted');
    expect(await storedNotes('Second2')).toEqual([['[2026-03-31] Rain', 'Half a']]);
  });
});

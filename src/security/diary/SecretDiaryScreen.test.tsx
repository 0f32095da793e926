import { fill, press } from '@test/forms';
import { renderInApp, wait } from '@test/render';
import { failNextWrite, failReadsOf } from '@test/storeFaults';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { PasswordService } from '../passwords/passwordService';
import { SecretDiaryScreen } from './SecretDiaryScreen';

const DATE = 'Diary Date (YYYY-MM-DD)';
const show = () => renderInApp(<SecretDiaryScreen onBack={() => {}} />);

async function unlock() {
  await show();
  fill({ 'Enter Vault Password': 'secret1' });
  await press('Unlock Vault');
}

async function storedNotes() {
  const notes = await StorageService.getEncryptedNotes();
  return notes.map((note) => [note.title, StorageService.decryptNoteContent(note.encryptedContent, 'Secret1')]);
}

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date(2026, 2, 31, 0, 30) });
  await PasswordService.setPassword('Secret1');
});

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
  act(() => {
    fireEvent.press(save);
    fireEvent.press(save);
  });
  await wait();
  await wait(600);
  expect(await storedNotes()).toEqual([['[2026-03-02] Rain', 'All day.']]);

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
  await StorageService.deleteEncryptedNote(id);
  await press('Save');
  expect(screen.getByText('Diary note for 2026-03-01 encrypted & saved!')).toBeTruthy();
  expect(await storedNotes()).toEqual([['[2026-03-01] Rain', 'Newer']]);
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
  await press('Delete note');
  expect(await storedNotes()).toHaveLength(1);
  await press('Delete');
  expect(screen.getByText('No Entries Found')).toBeTruthy();
});

it('follows a notice, and says so while the saved answer recovers no notes', async () => {
  await unlock();
  expect(screen.queryByText(/recovers no notes/)).toBeNull();
  await PasswordService.saveQuestion('City?', 'Pune');
  await act(async () => StorageService.notifyListeners());
  expect(screen.getByText(/recovers no notes/)).toBeTruthy();
});

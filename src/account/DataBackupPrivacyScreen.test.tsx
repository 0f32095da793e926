/*
 * Drives the backup screen by its visible labels and checks what was shared, stored or shown in
 * the end. The phone's files, the server's answers and the clock are faked, so refused, missing
 * and late answers can be set up at will. The exportWith helper opens its sheet itself, while
 * restoreWith and erase expect theirs to be open already. A sheet stays open after a refusal,
 * which lets a test try again without opening it anew.
 */
import { fakeFiles, offerFileToPicker } from '@test/device/files';
import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { fill, press } from '@test/forms';
import { renderInApp, wait } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { STORE_FAILURE, storeRecords } from '@test/storeFaults';
import { signInAsAsha } from '@test/vaultFixtures';
import { act, screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { DataBackupPrivacyScreen } from './DataBackupPrivacyScreen';

const PERIOD = { id: 'p1', startDate: '2026-05-01', flow: 'medium' };
/**
 * An unencrypted backup with an empty period list. Restoring it replaces the one stored period
 * with [], so an empty list shows that the import really ran.
 */
const PLAIN_BACKUP = JSON.stringify({ appName: 'ZididevOved', data: { periodLogs: [] } });

async function show(props: Partial<Parameters<typeof DataBackupPrivacyScreen>[0]> = {}) {
  await renderInApp(<DataBackupPrivacyScreen onBack={() => {}} {...props} />);
  // The reset button stays disabled until the account status has loaded, so this pause has to
  // outlast that load.
  await wait(600);
}

async function exportWith(password: string) {
  await press('Create backup');
  fill({ 'Encryption password (min 4 chars)': password });
  await press('Create .miravel');
}

async function restoreWith(password: string) {
  fill({ 'Backup file password': password });
  await press('Pick & Restore');
}

async function erase(word: string) {
  fill({ 'Type DELETE to confirm': word });
  await press('Delete All');
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // With a profile and one period stored beforehand, an erased store can be told from one that was
  // never filled.
  storeRecords({ [STORAGE_KEYS.PROFILE]: SAMPLE_PROFILE, [STORAGE_KEYS.PERIOD_LOGS]: [PERIOD] });
});

it('exports under four characters or more, as a file or else as text', async () => {
  await show();
  await exportWith('abc');
  expect(screen.getByText('Enter at least 4 characters.')).toBeTruthy();

  fakeFiles.canShareFiles = false;
  // Four spaces count as four characters, since the length check doesn't trim. The text route
  // hands over no file, so the success toast must stay away.
  await exportWith('    ');
  expect(fakeFiles.sharedTexts[0]?.message).toContain('miravel-encrypted-v1');
  expect(screen.queryByText('Backup file generated!')).toBeNull();

  fakeFiles.canShareFiles = true;
  await exportWith('rose');
  expect(fakeFiles.sharedFiles[0]?.uri).toMatch(/ZididevOved_Backup_\d+\.miravel$/);
  expect(screen.getByText('Backup file generated!')).toBeTruthy();
});

it.each([
  ['photo.png', PLAIN_BACKUP, 'Please select a .miravel backup file only.'],
  ['blank.miravel', ' \n', 'Selected file is empty.'],
  ['foreign.miravel', '{}', 'Could not restore backup file.'],
  ['noise.miravel', 'noise', 'Incorrect password for this backup.'],
])('refuses %s, and takes another file afterwards', async (name, content, refusal) => {
  await show();
  await press('Restore backup');
  offerFileToPicker(name, content);
  await restoreWith('x');
  expect(screen.getByText(refusal)).toBeTruthy();

  // The ending is compared in lower case, so this name passes. The sheet is still open from the
  // refusal and isn't opened again here.
  offerFileToPicker('MINE.MIRAVEL', PLAIN_BACKUP);
  await restoreWith('x');
  expect(await StorageService.getPeriodLogs()).toEqual([]);
});

it('keeps offering a file that the app was opened with until it is restored', async () => {
  const onBackupRestored = jest.fn();
  await show({ incomingBackupUri: 'content://downloads/1', onBackupRestored });
  // Nothing is stored under this address yet, so the read fails. The sheet has opened by itself,
  // without a press on the restore button.
  await restoreWith('x');
  expect(screen.getByText('Error reading selected file.')).toBeTruthy();
  expect(onBackupRestored).not.toHaveBeenCalled();

  fakeFiles.contents.set('content://downloads/1', PLAIN_BACKUP);
  await restoreWith('x');
  expect(onBackupRestored).toHaveBeenCalledTimes(1);
});

it('says that a file reaches the cloud backup too, once there is an account', async () => {
  await show();
  await press('Restore backup');
  expect(screen.queryByText(/in your cloud backup/)).toBeNull();
  // She signs in while the sheet is already showing, so its notice has to change in place.
  await act(signInAsAsha);
  expect(await screen.findByText(/in your cloud backup/)).toBeTruthy();
});

it('erases only at the word, tells of a failure, and ends the session', async () => {
  const server = fakeServer();
  const hooks = jest.spyOn(apiService, 'runSessionResetHooks');
  await show();
  await press('Reset All Data');
  await erase('DELET');
  // Rejects a single call, so the third attempt below reaches the real erase. Had 'DELET' gone
  // through, the period expected below would already be gone.
  jest.spyOn(StorageService, 'clearAllData').mockRejectedValueOnce(STORE_FAILURE);
  await erase(' delete ');
  expect(screen.getByText(/couldn't be erased/)).toBeTruthy();
  expect(await StorageService.getPeriodLogs()).toEqual([PERIOD]);

  await erase('Delete');
  // The failed attempt stopped before the session hooks, hence one call and not two. Nothing was
  // sent, because she isn't signed in.
  expect([await StorageService.getProfile(), hooks.mock.calls.length, server.sent()]).toEqual([null, 1, []]);
});

it.each([
  ['confirmed', { body: { success: true } }, false],
  ['refused', { body: { success: false } }, true],
  ['unanswered', OFFLINE, true],
  ['left hanging', lateAnswer().route, true],
])("erases the phone when the account's deletion is %s", async (_, answer, isTold) => {
  fakeServer({ 'DELETE /auth/account': answer });
  await signInAsAsha();
  await show();
  expect(screen.getByText('Not synced yet')).toBeTruthy();
  await press('Reset All Data');
  expect(screen.getByText('Your cloud account and its backup will be deleted too.')).toBeTruthy();
  await erase('DELETE');
  // Long enough for the request that is left hanging to be given up. The phone is erased in all
  // four cases, and just the popup differs.
  await wait(15_000);
  expect(await StorageService.getProfile()).toBeNull();
  expect(Boolean(screen.queryByText('Your account may still exist'))).toBe(isTold);
});

it('says that an account stays when her session has run out', async () => {
  // An owner's email without a sign-in is how an account looks once its session has ended.
  await StorageService.saveAccountOwnerEmail('asha@example.org');
  await show();
  await press('Reset All Data');
  expect(screen.getByText(/^You are signed out, so your cloud account and its backup stay/)).toBeTruthy();
});

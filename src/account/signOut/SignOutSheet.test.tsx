import { deferred } from '@test/deferred';
import { fakeServer } from '@test/fakeServer';
import { press } from '@test/forms';
import { renderInApp, wait } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { STORE_FAILURE, storeRecords } from '@test/storeFaults';
import { screen } from '@testing-library/react-native';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { CloudSyncService, type UploadResult } from '../cloudSyncService';
import { SignOutSheet } from './SignOutSheet';

const FAILED: UploadResult = { status: 'failed', reason: 'offline', message: '' };
const NOT_BACKED_UP = 'Your latest changes are not backed up. Signing out erases them.';
const onSignedOut = jest.fn();
const upload = () => jest.spyOn(CloudSyncService, 'upload');
const outcome = async () => ({ isErased: !(await StorageService.getProfile()), told: onSignedOut.mock.calls.length });

async function show({ hasAccount = true } = {}) {
  jest.useFakeTimers();
  onSignedOut.mockClear();
  fakeServer();
  storeRecords({ [STORAGE_KEYS.PROFILE]: SAMPLE_PROFILE });
  if (hasAccount) await StorageService.saveCloudUser({ id: 1, email: 'asha@example.org' });
  await renderInApp(
    <SignOutSheet
      visible
      title="Leave?"
      description="Safe."
      confirmLabel="Leave"
      onClose={() => {}}
      onSignedOut={onSignedOut}
    />,
  );
}

it.each([
  ['Try again', 2],
  ['Sign out anyway', 1],
])('erases nothing when the upload fails, until "%s"', async (way, uploads) => {
  const uploaded = upload().mockResolvedValueOnce(FAILED).mockResolvedValue({ status: 'uploaded' });
  await show();
  await press('Leave');
  expect(screen.getByText(NOT_BACKED_UP)).toBeTruthy();
  expect(await outcome()).toEqual({ isErased: false, told: 0 });

  await press(way);
  expect(await outcome()).toEqual({ isErased: true, told: 1 });
  expect(uploaded).toHaveBeenCalledTimes(uploads);
});

it('erases nothing at an answer that comes after she has cancelled', async () => {
  const answer = deferred<UploadResult>();
  upload().mockReturnValue(answer.promise);
  await show();
  await press('Leave');
  await press('Cancel');
  answer.resolve({ status: 'uploaded' });
  await wait(600);
  expect(await outcome()).toEqual({ isErased: false, told: 0 });
});

it('promises no backup without an account, and tells of an erase that failed', async () => {
  await show({ hasAccount: false });
  expect(screen.getByText(/^You have no cloud backup/)).toBeTruthy();
  expect(screen.queryByText('Safe.')).toBeNull();

  jest.spyOn(StorageService, 'clearAllData').mockRejectedValueOnce(STORE_FAILURE);
  await press('Leave');
  expect(screen.getByText(/couldn't be erased/)).toBeTruthy();
  expect(await outcome()).toEqual({ isErased: false, told: 0 });

  await press('Try again');
  expect(await outcome()).toEqual({ isErased: true, told: 1 });
});

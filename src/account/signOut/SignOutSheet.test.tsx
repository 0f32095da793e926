import { deferred } from '@test/deferred';
import { type FakeReply, fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { press } from '@test/forms';
import { renderInApp, wait } from '@test/render';
import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { countNotices, STORE_FAILURE, storeRecords } from '@test/storeFaults';
import { shows } from '@test/texts';
import { PULL, PUSH, SPOILED, signInAsAsha } from '@test/vaultFixtures';
import { screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { todayKey } from '@/base/dates';
import { petCompanionService } from '@/pet/petCompanionService';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { CloudSyncService, type UploadResult } from '../cloudSyncService';
import { SignOutSheet } from './SignOutSheet';

const PET_SYNC = 'POST /pet/sync';
const REFUSED = { status: 401 };
const NOT_BACKED_UP = 'Your latest changes are not backed up. Signing out erases them.';
const onSignedOut = jest.fn();
const outcome = async () => ({ isErased: !(await StorageService.getProfile()), told: onSignedOut.mock.calls.length });

async function show({ hasAccount = true, hasSynced = hasAccount }: { hasAccount?: boolean; hasSynced?: boolean } = {}) {
  jest.useRealTimers();
  onSignedOut.mockClear();
  const server = fakeServer({ [PUSH]: {} });
  storeRecords({ [STORAGE_KEYS.PROFILE]: SAMPLE_PROFILE });
  await (hasAccount ? signInAsAsha() : apiService.setToken(null));
  if (hasSynced) await apiService.pushVault();
  jest.useFakeTimers();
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
  await wait(100);
  return server;
}

/** Sealing and opening a vault go on in slices. */
async function pressAndWait(name: string) {
  await press(name);
  await wait(5000);
}

it.each(['Try again', 'Sign out anyway'])('erases nothing when the upload fails, until "%s"', async (way) => {
  const server = await show();
  await StorageService.saveDailyLog({ date: '2024-01-01', waterMl: 250 });
  server.routes[PUSH] = OFFLINE;
  await pressAndWait('Leave');
  expect(shows(NOT_BACKED_UP)).toBe(true);
  expect(await outcome()).toEqual({ isErased: false, told: 0 });

  if (way === 'Try again') server.routes[PUSH] = {};
  await pressAndWait(way);
  expect(await outcome()).toEqual({ isErased: true, told: 1 });
});

it.each<[string, Record<string, FakeReply | Error>, RegExp]>([
  ['there is no connection', { [PUSH]: OFFLINE }, /^The server can't be reached/],
  ['a hotspot’s page answers', { [PUSH]: { body: '<html>' } }, /^The server can't be reached/],
  ['the server fails', { [PUSH]: { status: 500 } }, /^The server has not confirmed/],
  ['the account is gone', { [PUSH]: REFUSED, 'GET /auth/me': REFUSED }, /or your account was deleted/],
  ['the vault is spoiled', { [PUSH]: { status: 412 }, [PULL]: SPOILED }, /can't be opened/],
])('asks the server although nothing has changed, and warns when %s', async (_case, routes, warning) => {
  Object.assign((await show()).routes, routes);
  expect(shows('Safe.')).toBe(true);
  expect(await countNotices(() => pressAndWait('Leave'))).toBeGreaterThan(0);
  expect(shows(warning)).toBe(true);
  expect(await outcome()).toEqual({ isErased: false, told: 0 });
});

it('erases nothing that was stored while the upload was on its way', async () => {
  const server = await show();
  server.routes[PUSH] = () => StorageService.saveDailyLog({ date: '2024-01-01', waterMl: 250 }).then(() => ({}));
  await pressAndWait('Leave');
  expect(shows(NOT_BACKED_UP)).toBe(true);
  expect(await outcome()).toEqual({ isErased: false, told: 0 });
});

it('promises no backup that was never made', async () => {
  const server = await show({ hasSynced: false });
  expect([shows('Safe.'), shows(/^You have no cloud backup yet/), shows(/your reminders/)]).toEqual([
    false,
    true,
    true,
  ]);
  server.routes[PUSH] = { status: 413 };
  await pressAndWait('Leave');
  expect(shows(/^You have no cloud backup, and none could be made/)).toBe(true);
});

it('sends the companion before the erase, and warns when that fails', async () => {
  const server = await show();
  await petCompanionService.selectPet('mimi');
  await pressAndWait('Leave');
  expect([shows(/^Your companion/), shows(/only copy/)]).toEqual([true, false]);

  server.routes[PET_SYNC] = ({ body }) => ({ body: { pet: body } });
  await pressAndWait('Try again');
  expect(server.requests.filter(({ route }) => route === PET_SYNC).at(-1)?.body).toMatchObject({ selectedPet: 'mimi' });
  expect(await outcome()).toEqual({ isErased: true, told: 1 });
});

it('sends her partner what he has yet to hear of before the erase', async () => {
  const server = await show();
  storeRecords({ [STORAGE_KEYS.PERIOD_LOGS]: samplePeriods(todayKey(), 1) });
  await pressAndWait('Leave');
  expect(server.sent()).toContain('POST /partner-sharing/sync-cycle');
});

it('does not wait for a server that never answers the sign-out', async () => {
  (await show()).routes['POST /auth/logout'] = lateAnswer().route;
  await pressAndWait('Leave');
  await wait(3000);
  expect(await outcome()).toEqual({ isErased: true, told: 1 });
});

it('erases nothing at an answer that comes after she has cancelled', async () => {
  const answer = deferred<UploadResult>();
  jest.spyOn(CloudSyncService, 'upload').mockReturnValue(answer.promise);
  await show();
  await press('Leave');
  await press('Cancel');
  answer.resolve({ status: 'uploaded' });
  await wait(600);
  expect(await outcome()).toEqual({ isErased: false, told: 0 });
});

it('calls a sign-out without an account an erase, and tells of an erase that failed', async () => {
  await show({ hasAccount: false });
  expect(screen.getByText(/^You have no cloud backup/)).toBeTruthy();
  expect(screen.queryByText('Safe.')).toBeNull();

  jest.spyOn(StorageService, 'clearAllData').mockRejectedValueOnce(STORE_FAILURE);
  await press('Erase Records');
  expect(screen.getByText(/couldn't be erased/)).toBeTruthy();
  expect(await outcome()).toEqual({ isErased: false, told: 0 });

  await press('Try again');
  expect(await outcome()).toEqual({ isErased: true, told: 1 });
});

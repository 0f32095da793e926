/*
 * Exercises the settings screen against real calls to StorageService: a profile is saved, the
 * screen is rendered, and the tests look at what it shows. They cover the due date's display, the
 * rows that depend on the app mode, and a mode change that storage refuses. The two helpers must
 * run in order, open before chooseMode, since the second presses buttons on the screen that the
 * first renders.
 */
import { renderInApp, settle } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failNextWrite, failReadsOf } from '@test/storeFaults';
import { fireEvent, screen } from '@testing-library/react-native';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { UserProfile } from '@/storage/types';
import { SettingsScreen } from './SettingsScreen';

/**
 * Saves before rendering, because the screen reads its profile from storage rather than from
 * props. The overrides are spread last, so they win over the sample's fields.
 */
async function open(profile: Partial<UserProfile> = {}) {
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, ...profile });
  await renderInApp(<SettingsScreen onNavigate={() => {}} />);
}

/**
 * Goes the way a user would: the row opens the sheet, the title in the sheet picks the mode. The
 * settle at the end lets the asynchronous save and the redraw finish before a test looks at the
 * result.
 */
async function chooseMode(title: string) {
  fireEvent.press(screen.getByRole('button', { name: 'App Experience' }));
  fireEvent.press(screen.getByText(title));
  await settle();
}

// The second case is a due date that is no date. The pattern also matches text containing NaN, so
// a badly formatted date would be found and fail the test; with no match the query gives null and
// the optional chain turns it into the expected undefined.
it.each([
  ['2027-03-05', '05 Mar'],
  ['soon', undefined],
])('shows the due date %s as %s', async (pregnancyDueDate, shown) => {
  await open({ appMode: 'mother', pregnancyDueDate });
  expect(screen.queryByText(/^(\d\d \w{3}|.*NaN.*)$/)?.props.children).toBe(shown);
});

it('takes her own rows away when she becomes a partner', async () => {
  await open();
  expect(screen.getByText('Secret Diary')).toBeOnTheScreen();
  await chooseMode('Partner Mode');
  expect(screen.getByText('Live Shared View')).toBeOnTheScreen();
  expect(screen.queryByText(/Secret Diary|Cycle & prediction/)).toBeNull();
});

// Both halves of a mode change can fail, so the same expectations run once with reads of the
// profile failing and once with the next write failing.
it.each([
  ['a read', () => failReadsOf(STORAGE_KEYS.PROFILE)],
  ['a write', failNextWrite],
])('says so, and leaves her profile alone, when %s fails', async (_, fail) => {
  await open();
  // The profile is read before the fault is set and again after mockRestore has lifted it, so that
  // neither of these reads meets the fault and the comparison is between two stored states.
  const before = await StorageService.getProfile();
  const fault = fail();
  await chooseMode('Mother & Pregnancy');
  fault.mockRestore();
  expect(screen.getByText("That couldn't be saved. Please try again.")).toBeOnTheScreen();
  expect(await StorageService.getProfile()).toEqual(before);
});

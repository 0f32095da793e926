/*
 * Checks the choice between period, pregnancy and partner mode, and the editing of the due date,
 * on the rendered screen. `open` stores a profile in a given mode, `choose` presses a mode, and
 * the tests compare the texts with what the store then holds. Server, tokens and reminders are
 * replaced where a test needs a certain answer or order. The last group covers the question that
 * comes before pregnancy mode when a partner might see it.
 */
import { deferred } from '@test/deferred';
import { type FakeReply, fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { renderInApp, settle, tapEach, wait } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failNextWrite, storeRecords } from '@test/storeFaults';
import { expectTexts } from '@test/texts';
import { fireEvent, screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { PartnerService } from '@/partner/partnerService';
import { NotificationService } from '@/reminders/notificationService';
import { WidgetSyncService } from '@/reminders/widgetSyncService';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { AppMode } from '@/storage/types';
import { PregnancyModeScreen } from './PregnancyModeScreen';

beforeEach(() => {
  // The weeks, the days left and the permitted range below are all counted from this day, 17 June
  // 2026.
  jest.useFakeTimers({ now: new Date(2026, 5, 17, 9) });
  fakeServer();
});
afterEach(() => jest.useRealTimers());

/**
 * Both fields come after the sample's own, so leaving out the due date really means that there is
 * none.
 */
function open(appMode: AppMode, pregnancyDueDate?: string) {
  storeRecords({ [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, appMode, pregnancyDueDate } });
  return renderInApp(<PregnancyModeScreen onBack={jest.fn()} />);
}

async function choose(name: RegExp) {
  fireEvent.press(screen.getByRole('radio', { name }));
  await settle();
}

const storedDueDate = async () => (await StorageService.getProfile())?.pregnancyDueDate;

it('keeps the due date when she leaves the mode', async () => {
  await open('mother', '2027-02-22');
  await choose(/Period Tracking/);
  expectTexts('Period tracking restored.');
  expect(await StorageService.getProfile()).toMatchObject({ isPregnancyMode: false, pregnancyDueDate: '2027-02-22' });
});

// Weeks count from 280 days before the due date: with 218 days left, 62 have passed, eight full
// weeks, so it is week 9. A tap adds seven days unless that leads more than 280 days ahead. From
// 2027-03-14, with 270 left, the first tap reaches 277, and the second would reach 284 and is
// refused. Text that is no date is counted from today, hence 17 June plus two weeks.
it.each([
  ['2026-06-17', 'Week 41 · 0 days left', '2026-07-01'],
  ['2026-06-18', 'Week 40 · 1 day left', '2026-07-02'],
  ['2027-01-21', 'Week 9 · 218 days left', '2027-02-04'],
  ['2027-03-14', 'Week 2 · 270 days left', '2027-03-21'], // a third would be in no pregnancy of today
  ['2030-07-18', 'Week 1 · 1492 days left', '2030-07-18'], // restored
  ['2026-05-27', '27 May 2026', '2026-06-10'], // the child is there
  ['soon', 'soon', '2026-07-01'],
])('shows the due date %s as "%s", and two quick taps move it to %s', async (dueDate, text, moved) => {
  await open('mother', dueDate);
  expectTexts(text);
  // Not settled, so the second tap comes while the first is still being stored, and both weeks
  // must count all the same.
  fireEvent.press(screen.getByLabelText('1 wk later'));
  await tapEach('1 wk later');
  expect(await storedDueDate()).toBe(moved);
});

it('makes up no due date for a pregnancy', async () => {
  await open('period');
  await choose(/Mother/);
  expectTexts('Pregnancy mode enabled.', 'Set date');
  // Without a date there is no week to show; one appears only after she has typed it.
  expect(screen.queryByText(/^Week/)).toBeNull();
  await tapEach('Edit');
  fireEvent.changeText(screen.getByLabelText('YYYY-MM-DD'), '2026-12-01');
  await tapEach('Save');
  expectTexts('01 Dec 2026');
});

it('takes a typed due date only when it exists and has been stored', async () => {
  await open('mother', '2026-12-01');
  await tapEach('Edit');
  const type = (typed: string) => fireEvent.changeText(screen.getByLabelText('YYYY-MM-DD'), typed);
  // The first lacks a zero, the second names a day that February doesn't have. Neither is a date,
  // so the message mentions no range.
  for (const typed of ['2027-3-18', '2027-02-30']) {
    type(typed);
    await tapEach('Save');
    expectTexts('Enter a valid YYYY-MM-DD date.');
  }
  // These exist but lie outside the range, which runs from 20 days before today to 280 days after
  // it. The last two miss it by a single day.
  for (const typed of ['2030-03-18', '2027-03-25', '2026-05-27']) {
    type(typed);
    await tapEach('Save');
    expectTexts('Enter a valid YYYY-MM-DD date. It lies between 2026-05-28 and 2027-03-24.');
  }
  // The last permitted day is itself accepted.
  type('2027-03-24');
  // The failed write must leave the old date on the page and the typed one in the editor, since
  // the second Save follows without typing again.
  failNextWrite();
  await tapEach('Save');
  expectTexts('Failed to save', '01 Dec 2026');
  await tapEach('Save');
  expectTexts('Due date updated.');
  expect(await storedDueDate()).toBe('2027-03-24');
});

it("rests her reminders before it asks for the partner's cycle", async () => {
  // Held open by hand, so that the test can look at the moment when the reminders are not yet at
  // rest.
  const rested = deferred<void>();
  jest.spyOn(NotificationService, 'rearmCycleReminders').mockReturnValue(rested.promise);
  const fetchStatus = jest.spyOn(PartnerService, 'fetchPartnerStatusWithHashCheck').mockRejectedValue(new Error());
  const syncWidget = jest.spyOn(WidgetSyncService, 'syncPartnerWidget');
  await open('period');
  await choose(/Partner/);
  // Pressed while the switch to partner mode is still under way. It must have no effect, as the
  // stored mode at the end shows.
  await choose(/Mother/);
  expect(fetchStatus).not.toHaveBeenCalled();

  // Even a failure to rest the reminders lets the switch go on, and so does the failing fetch
  // after it.
  rested.reject(new Error());
  await settle();
  expect(fetchStatus).toHaveBeenCalledTimes(1);
  expect(syncWidget).toHaveBeenCalledWith(false);
  expect((await StorageService.getProfile())?.appMode).toBe('partner');
  expectTexts('Partner mode enabled.');
});

it("keeps the mode, and says so, when the switch can't be stored", async () => {
  await open('period');
  failNextWrite();
  await choose(/Mother/);
  expectTexts('Failed to save');
  expect(screen.getByRole('radio', { name: /Period Tracking/ })).toBeChecked();
});

// The count is 1 without a token and 0 with one, as the promise would be untrue once there is an
// account.
it.each([
  [null, 1],
  ['token', 0],
])('promises that it stays on the device only without an account (%s)', async (token, count) => {
  jest.spyOn(apiService, 'getToken').mockResolvedValue(token);
  await open('period');
  expect(screen.queryAllByText(/stay private on your device/)).toHaveLength(count);
});

describe('with an account', () => {
  // A server answer with one outgoing link, in which only the status varies.
  const listing = (status: string) => ({ body: { data: { outgoing: [{ id: 1, status }], incoming: [] } } });
  const storedMode = async () => (await StorageService.getProfile())?.appMode;

  async function choosePregnancy(links: FakeReply | Error | (() => Promise<FakeReply>)) {
    jest.spyOn(apiService, 'getToken').mockResolvedValue('token');
    fakeServer({ 'GET /partner-sharing': links });
    await open('period');
    await choose(/Mother/);
    // Outlasts the time that the screen gives a hanging server, so the question is up by then even
    // without an answer.
    await wait(2000);
  }

  // A pending invitation counts like an accepted link. When the server can't be asked, the
  // question still comes, but worded as a possibility.
  it.each([
    ['linked from another phone', listing('accepted'), 'Your partner will see this'],
    ['only invited', listing('pending'), 'Your partner will see this'],
    ['unknown, offline', OFFLINE, 'A partner would see this'],
    ['unknown, with a hanging server', lateAnswer().route, 'A partner would see this'],
  ])('tells her first when a partner is %s', async (_, links, title) => {
    await choosePregnancy(links);
    expectTexts(title);
    await tapEach('Cancel');
    // Gives a switch that ignored the Cancel time to show itself before the mode is read.
    await wait(1000);
    expect(await storedMode()).toBe('period');

    // The Cancel is not remembered as an answer: choosing again asks again, and only Continue
    // stores the mode.
    await choose(/Mother/);
    await wait(2000);
    await tapEach('Continue');
    expect(await storedMode()).toBe('mother');
  });

  it('tells her when her session has lapsed, since the next sign-in would show him', async () => {
    // A known account owner together with a missing token is what makes this a lapsed session
    // rather than a phone without an account.
    await StorageService.saveAccountOwnerEmail('asha@example.org');
    jest.spyOn(apiService, 'getToken').mockResolvedValue(null);
    await open('period');
    await choose(/Mother/);
    expectTexts('A partner would see this');
    await tapEach('Cancel');
  });

  it('asks nothing when no link stands', async () => {
    // The link is still listed, but a revoked one counts as none, so the mode is stored without a
    // Continue.
    await choosePregnancy(listing('revoked'));
    expect(await storedMode()).toBe('mother');
  });
});

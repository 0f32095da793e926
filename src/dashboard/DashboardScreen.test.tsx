/*
 * Runs the home screen inside the app against stored records, a fake clock and a fake server. The
 * usual path is `openHome`, which stores the records, renders and lets the screen settle, then
 * `press` for each tap, then a look at the texts or back into the store. Before each test the
 * clock is set to the morning of `TODAY` and the broadcasts are put offline, so a test that needs
 * another time or reply has to set it before it opens the home.
 */
import { deferred } from '@test/deferred';
import { fakeWidgets } from '@test/device/widgets';
import { fakeServer, OFFLINE } from '@test/fakeServer';
import { renderInApp, wait } from '@test/render';
import { pregnancyAfter, SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { failNextWrite, failReadsOf, storeRecords } from '@test/storeFaults';
import { act, fireEvent, screen } from '@testing-library/react-native';

import { apiService } from '@/api/apiService';
import { addDays, DAY_MS } from '@/base/dates';
import { initialsOf } from '@/base/text';
import { WidgetSyncService } from '@/reminders/widgetSyncService';
import { SERVICE_KEYS, STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { DashboardScreen } from './DashboardScreen';
import { HeadStart } from './headStart';

/**
 * Passed to `wait` after a render or a press, so that what it started can finish before a test
 * looks.
 */
const SETTLING_MS = 300;

const { PROFILE, PERIOD_LOGS, DAILY_LOGS, SECURITY, NOTES } = STORAGE_KEYS;
/**
 * Has to stay the same day as the clock set in `beforeEach`, where month 5 is June because `Date`
 * counts months from 0.
 */
const TODAY = '2026-06-17';
const onNavigate = jest.fn();

/**
 * `cycleDay` counts from 1: for 12 the date handed to `samplePeriods` is eleven days before
 * `TODAY`, 2026-06-06. `records` is spread last, so a test can replace the sample profile or
 * periods, even with null.
 */
async function openHome(cycleDay: number, records: Record<string, unknown> = {}) {
  storeRecords({
    [PROFILE]: SAMPLE_PROFILE,
    [PERIOD_LOGS]: samplePeriods(addDays(TODAY, 1 - cycleDay), 3),
    ...records,
  });
  await renderInApp(<DashboardScreen onNavigate={onNavigate} />);
  await wait(SETTLING_MS);
}

/**
 * `getByRole` throws unless exactly one button matches, so each press also checks that the button
 * is there.
 */
async function press(name: string | RegExp) {
  fireEvent.press(screen.getByRole('button', { name }));
  await wait(SETTLING_MS);
}

/**
 * Gives an empty list when nothing matches instead of throwing, which lets a test state that a
 * wording is absent.
 */
const textsLike = (pattern: RegExp) => screen.queryAllByText(pattern).map((text) => String(text.props.children));

let server: ReturnType<typeof fakeServer>;
// The server is made anew for each test, so a route changed by one does not reach the next.
beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 5, 17, 9) });
  server = fakeServer({ 'GET /broadcasts': OFFLINE });
});
afterEach(() => jest.useRealTimers());

it('greets a guest, and stores no profile for her', async () => {
  // The two periods start 34 days apart, and the later one makes today day 12. The cycle length
  // and the days left are matched loosely, as only the day is fixed by these records.
  await openHome(12, {
    [PROFILE]: null,
    [PERIOD_LOGS]: ['2026-05-03', '2026-06-06'].flatMap((day) => samplePeriods(day, 1)),
  });
  expect(screen.getByText('Guest')).toBeTruthy();
  expect(screen.getByLabelText(/^Day 12 of \d+ day cycle\. \d+ days until period/)).toBeTruthy();
  expect(await StorageService.getProfile()).toBeNull();
});

describe('the records read behind the splash', () => {
  // The last check-in was yesterday, so today's raises the stored 99 to the 100 that the cases
  // look for.
  beforeEach(() =>
    storeRecords({
      [PROFILE]: SAMPLE_PROFILE,
      [PERIOD_LOGS]: samplePeriods('2026-06-06', 3),
      [SERVICE_KEYS.USER_STREAK]: { currentStreak: 99, lastCheckInDate: '2026-06-16' },
    }),
  );
  // Keeps a case from starting with the records that the one before it had read.
  afterEach(HeadStart.drop);

  it.each<[string, boolean, () => unknown]>([
    ['nothing happened', true, HeadStart.read],
    ['she signed out', false, () => HeadStart.read().then(() => apiService.logout())],
    ['a record changed meanwhile', false, () => Promise.all([HeadStart.read(), StorageService.notifyListeners()])],
    ['a night passed at the lock', false, () => HeadStart.read().then(() => jest.setSystemTime(Date.now() + DAY_MS))],
    [
      'the profile could not be read',
      false,
      () => {
        // Restored once the head start is over, so that only its own read of the profile fails and
        // not the one the home makes later.
        const reads = failReadsOf(PROFILE);
        return HeadStart.read().then(() => reads.mockRestore());
      },
    ],
  ])('when %s, give the ring and the streak before the home has loaded: %s', async (_, showsRing, start) => {
    await start();
    // This promise never settles, so the home's own load cannot finish, and a ring on screen can
    // only come from the head start. The mock is set after `start`, which therefore still reads
    // the real logs.
    jest.spyOn(StorageService, 'getPeriodLogs').mockReturnValue(deferred<[]>().promise);
    await renderInApp(<DashboardScreen onNavigate={onNavigate} />);
    expect(screen.queryByTestId('cycle-ring') !== null).toBe(showsRing);
    expect(screen.queryByLabelText('100 day streak') !== null).toBe(showsRing);
  });
});

it('moves on to the next day while it stays open: the ring, the streak and the water', async () => {
  // Two seconds before midnight. Opening the home uses up 300 ms of them, so the first look still
  // falls on the 17th, and the wait of 2000 ms below crosses into the 18th. The 1500 ml belong to
  // the 17th, which is why the new day shows 0%.
  jest.setSystemTime(new Date(2026, 5, 17).getTime() + DAY_MS - 2000);
  await openHome(12, { [DAILY_LOGS]: { [TODAY]: { date: TODAY, waterMl: 1500 } } });
  expect(screen.getByLabelText('1 day streak')).toBeTruthy();

  await wait(2000);
  await wait(SETTLING_MS);
  expect(screen.getByText('Day 13')).toBeTruthy();
  expect(screen.getByLabelText('2 day streak')).toBeTruthy();
  expect(screen.getByText('0% • 0 glasses')).toBeTruthy();
});

it('adds and resets water without loading again, and takes a glass back with a message when its save fails', async () => {
  await openHome(12);
  // Spied on only after the home has opened, so the calls of its first load do not count. An empty
  // list then shows that adding water took the short way, while the widget still got its 250 ml.
  const loads = jest.spyOn(WidgetSyncService, 'syncWidget');
  await press('Add 250ml water');
  expect([loads.mock.calls, fakeWidgets.values.hydrationCurrentMl]).toEqual([[], 250]);

  failNextWrite();
  // Pressed without waiting, to catch the new amount on screen before the save has failed. 500 ml
  // read as 25%, so the goal is 2000 ml, and the single glass left afterwards is 12.5%, shown as
  // 13%.
  fireEvent.press(screen.getByLabelText('Add 250ml water'));
  expect(screen.getByText('25% • 2 glasses')).toBeTruthy();
  await wait(SETTLING_MS);
  expect(screen.getByText('13% • 1 glass')).toBeTruthy();
  expect(screen.getByText(/couldn't be saved/)).toBeTruthy();

  await press('Reset');
  expect(screen.getByText('0% • 0 glasses')).toBeTruthy();
  await act(() => StorageService.updateProfile((profile) => ({ ...profile, nickname: 'Ashu' })));
  expect(screen.getByText('Ashu')).toBeTruthy();
});

// Once a password is set, the card must not give away the title of a note.
it.each([
  [{}, 'Recent: "About Rohan"'],
  [{ passwordHash: 'abc' }, 'Personal Journal'],
])('with the diary security %j its card reads %s', async (security, title) => {
  await openHome(12, {
    [SECURITY]: security,
    [NOTES]: [{ id: '1', title: 'About Rohan', createdAt: '2026-06-16T10:00:00Z' }],
  });
  await press('Card 3');
  expect(screen.getByText(title)).toBeTruthy();
});

it('warns of a late period, but never a pregnant woman', async () => {
  // The latest period began 148 days ago. The pattern takes 100 to 199 days late, so the test does
  // not hang on the exact cycle length predicted.
  await openHome(149);
  expect(screen.getByText(/^Period 1\d\d Days Late$/)).toBeTruthy();

  // The mode changes while the screen is open and the late periods stay in the store, so only the
  // mode can silence the warning.
  await act(() => StorageService.updateProfile((profile) => ({ ...profile, appMode: 'mother' })));
  expect(screen.getByText('Set date')).toBeTruthy();
  expect(textsLike(/Late|Next Period|Fertility|PMS|Log Period/)).toEqual([]);
});

const AFTER_PREGNANCY = { ...SAMPLE_PROFILE, pregnancies: [pregnancyAfter('2025-08-21')] };

it.each([
  ['with no period logged', { [PERIOD_LOGS]: [] }, /^Log your last period/, 'Gentle Care'],
  [
    'after a pregnancy',
    { [PROFILE]: AFTER_PREGNANCY, [PERIOD_LOGS]: [{ id: '1', startDate: '2025-08-21' }] },
    /^Whenever your period comes/,
    'Gentle Care',
  ],
  [
    'after a pregnancy without a period before',
    { [PROFILE]: AFTER_PREGNANCY, [PERIOD_LOGS]: [] },
    /^Whenever your period comes/,
    'Gentle Care',
  ],
  ['on the first day of a pregnancy', { [PROFILE]: { ...SAMPLE_PROFILE, appMode: 'mother' } }, 'Set date', 'Pregnancy'],
])('states no cycle %s, nor does her care card', async (_, records, line, cardTitle) => {
  // The care card is opened before the search, so its wording is covered along with the rest of
  // the home. Words about pregnancy may appear only in the case whose card is titled "Pregnancy";
  // after one has ended the home does not bring it up.
  await openHome(12, records);
  expect(screen.getByText(line)).toBeTruthy();
  await press('Card 5');
  await press(/Care Card/);
  expect(screen.getByText(cardTitle)).toBeTruthy();
  expect(textsLike(/Day \d|Late|Next Period|until period|Ovulation|Phase|PMS|prediction/)).toEqual([]);
  expect(screen.queryAllByText(/pregnan/i).length > 0).toBe(cardTitle === 'Pregnancy');
});

it.each([1, 4])('ends the running period on its day %i instead of logging it a second time', async (cycleDay) => {
  // Without an `endDate` the period counts as running. On day 1 it starts and ends on the same
  // date. The store must end up with this one record, its id and flow kept.
  const running = { id: '7', startDate: addDays(TODAY, 1 - cycleDay), flow: 'heavy' };
  await openHome(cycleDay, { [PERIOD_LOGS]: [running] });
  await press('Update Period Log');
  await press('Ended Today');
  await press('Save');
  expect(await StorageService.getPeriodLogs()).toEqual([{ ...running, endDate: TODAY }]);
  expect(screen.getByText(`Day ${cycleDay}`)).toBeTruthy();
});

it('forecasts six periods but no ovulation while she is late', async () => {
  await openHome(39);
  // Taken before the forecast opens and compared afterwards: the home may show an ovulation line
  // of its own, but the forecast must not add one.
  const before = textsLike(/^Ovulation: /);
  await press(/PMS Window & Gentle Care/);
  expect(screen.getAllByText(/^\w+ \d+ – \w+ \d+$/)).toHaveLength(6);
  expect(textsLike(/^Ovulation: /)).toEqual(before);
});

it('leaves the forecast closed behind "View Reports"', async () => {
  await openHome(12);
  await press(/Ovulation & Peak Vitality/);
  expect(screen.getAllByText(/^\w+ \d+ – \w+ \d+$/)).toHaveLength(6);
  await press('View Reports');
  await wait(SETTLING_MS);
  // `onNavigate` is one mock shared by the tests, so only its last call is looked at.
  expect(onNavigate).toHaveBeenLastCalledWith('Reports');
  expect(screen.queryByText('6-Month Period Forecast')).toBeNull();
});

// The first reply has a list but a false status, the second a true status but no list, and neither
// may leave anything unread. The third brings ten, one more than the badge can write out, so it
// shows "9+".
it.each([
  [{ status: false, data: [{ id: 1 }] }, 0, 1],
  [{ status: true, data: 'none' }, 0, 2],
  [{ status: true, data: Array.from({ length: 10 }, (_, id) => ({ id })) }, 10, 3],
])('keeps the broadcasts only of a good reply (%#)', async (body, unread, hoursLater) => {
  server.routes['GET /broadcasts'] = { body };
  // Past the time for which the client keeps the reply before.
  jest.setSystemTime(Date.now() + hoursLater * 3_600_000);
  await openHome(12);
  expect(await StorageService.getUnreadNotificationCount()).toBe(unread);
  expect(screen.queryAllByText('9+')).toHaveLength(unread > 9 ? 1 : 0);
});

// Only the first and the last word count, whatever the spaces around them; a blank name falls back
// to "M".
it.each([
  [' asha  rani verma ', 'AV'],
  ['asha', 'A'],
  ['  ', 'M'],
])('the initials of "%s" are %s', (name, initials) => {
  expect(initialsOf(name)).toBe(initials);
});

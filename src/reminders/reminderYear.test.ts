/*
 * Plays the reminders against a fake phone and a fake clock: over a year of cycles in three time
 * zones, then in single cases of re-arming, restarting, resting and rewording. Each test begins
 * with the three cycle reminders switched on and the follower running. It sets the clock first,
 * then changes a record, the mode or the app's state, lets the pending work finish with
 * `advanceClock`, and compares what `fakeNotifications` has scheduled. `stop` is shared, so that a
 * test can end or restart the follower and the cleanup still stops the current one.
 */
import { advanceClock } from '@test/clock';
import { fakeNotifications } from '@test/device/notifications';
import { moveAppTo } from '@test/device/system';
import { pregnancyAfter, SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { failReadsOf } from '@test/storeFaults';
import { inTimeZone } from '@test/timeZone';
import { addDays, type DateKey, toDateKey } from '@/base/dates';
import { readPeriods } from '@/prediction/history';
import { predictCycle } from '@/prediction/predictCycle';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { AppMode } from '@/storage/types';
import { NOTIF_IDS, NotificationService, startReminders } from './notificationService';
import { TodoService } from './todoService';

const { PERIOD_REMINDER, LATE_PERIOD_ALERT, OVULATION_REMINDER } = NOTIF_IDS;

/**
 * A text without an offset is read as local time, so the same string means the same wall clock in
 * every zone.
 */
const setClock = (localTime: string) => jest.setSystemTime(new Date(localTime));
/**
 * Gives '2025-01-27 09:00', which stays the same when a clock change shifts the instant behind it.
 * Without a date, as for a reminder that isn't armed, it gives undefined.
 */
const wallTime = (date?: Date) => date && `${toDateKey(date)} ${date.toTimeString().slice(0, 5)}`;
const armedFor = (identifier: string) => wallTime(fakeNotifications.scheduled.get(identifier)?.trigger.date);

async function predict() {
  const prediction = predictCycle(SAMPLE_PROFILE, readPeriods(await StorageService.getPeriodLogs()), new Date(), false);
  return { ...prediction, expected: toDateKey(prediction.nextPeriodDate) };
}

async function logPeriod(startDate: DateKey) {
  await StorageService.updatePeriodLogs((logs) => [...logs, { id: startDate, startDate }]);
  await advanceClock();
}

/**
 * Gives re-arming an occasion without any change to the records.
 */
async function openApp() {
  moveAppTo('active');
  await advanceClock();
}

/** Plays the phone: shows and forgets the schedules whose time has come. */
function fireDue(): string[] {
  return [...fakeNotifications.scheduled.values()].flatMap(({ identifier, trigger: { date } }) => {
    // Daily reminders carry no date, so they are neither counted nor removed here.
    if (!date || date > new Date()) return [];
    fakeNotifications.scheduled.delete(identifier);
    return `${wallTime(date)} ${identifier}`;
  });
}

/**
 * Does nothing at first, so the cleanup can call it even if the setup fails before the start.
 */
let stop = () => {};

/** All three switched on, on the first day of a cycle that is expected to end on 29 January. */
beforeEach(async () => {
  jest.useFakeTimers();
  setClock('2025-01-01T12:00');
  await StorageService.saveProfile(SAMPLE_PROFILE);
  await StorageService.updatePeriodLogs(() => samplePeriods('2025-01-01', 1));
  // Discreet mode is on while nothing is stored, and it would hide the titles that the tests
  // compare.
  await NotificationService.setPrivacyMode(false);
  const { nextPeriodDate, ovulationDate } = await predict();
  await NotificationService.schedulePeriodReminder(nextPeriodDate, 2);
  // Armed for 2 January at 10:00 at first. The follower started below moves it to 30 January.
  await NotificationService.scheduleLatePeriodAlert(nextPeriodDate, 1);
  await NotificationService.scheduleOvulationReminder(ovulationDate);
  stop = startReminders();
  await advanceClock();
});

afterEach(() => {
  stop();
  jest.useRealTimers();
});

// Minutes behind UTC in January and in July, so zones east of it are negative: -330 is five and a
// half hours ahead.
describe.each([
  ['Asia/Kolkata', [-330, -330]],
  ['America/Los_Angeles', [480, 420]],
  ['America/Santiago', [180, 240]], // its clocks change at midnight
])('a year in %s', (zone, offsets) => {
  inTimeZone(zone);

  // The two ends of a day: she opens the app before any of that day's reminders has rung, or after
  // all of them.
  it.each(['00:00:00', '23:59:59'])('brings each reminder once a cycle when she opens the app at %s', async (time) => {
    // Proves that the zone is really in force, with both of its offsets. Otherwise the year could
    // pass without a single clock change.
    expect([0, 6].map((month) => new Date(2025, month, 1).getTimezoneOffset())).toEqual(offsets);
    const fired: string[] = [];
    const wanted: string[] = [];
    let day = '2025-01-01';

    // Cycles of 24 to 35 days, 373 days in all, so that periods come both early and late.
    for (const length of [28, 27, 33, 29, 24, 28, 30, 35, 28, 26, 29, 28, 28]) {
      const { expected, ovulationDate } = await predict();
      const nextStart = addDays(day, length);
      const ofThisCycle = [
        `${toDateKey(ovulationDate)} 09:00 ${OVULATION_REMINDER}`,
        `${addDays(expected, -2)} 09:00 ${PERIOD_REMINDER}`,
        `${addDays(expected, 1)} 10:00 ${LATE_PERIOD_ALERT}`,
      ];
      // Both texts begin with date and time, so comparing them as strings compares moments. In the
      // first cycle the next start is 29 January: the reminder of 27 January at 9:00 counts, while
      // the late alert of 30 January is dropped because the new period comes first.
      wanted.push(...ofThisCycle.filter((reminder) => reminder < `${nextStart} ${time}`));

      while (day < nextStart) {
        day = addDays(day, 1);
        setClock(`${day}T${time}`);
        // The phone rings before she opens the app. The other way round, re-arming could move a
        // due reminder before it is counted.
        fired.push(...fireDue());
        await openApp();
      }
      // `day` has reached `nextStart` by now, and the next round predicts from this period.
      await logPeriod(day);
    }

    expect(fired).toEqual(wanted);
    // The third word is the identifier. Two equal lists could still lack a kind, so each of the
    // three must have rung at least once.
    expect(new Set(fired.map((reminder) => reminder.split(' ')[2])).size).toBe(3);
    expect(fakeNotifications.timesAsked).toBe(0);
  });
});

describe('re-arming', () => {
  it('holds the late alert back until the morning after the expected day', () => {
    expect(armedFor(LATE_PERIOD_ALERT)).toBe('2025-01-30 10:00');
    expect(fakeNotifications.scheduled.get(LATE_PERIOD_ALERT)?.content.title).toBe('Period 1 Day Late');
  });

  it('counts the days to its own morning when a corrected date makes her late already', async () => {
    setClock('2025-01-26T12:00');
    // 26 December plus 28 days is 23 January. At noon on 26 January the next alert time is 27
    // January at 10:00, which is 4 days late.
    await StorageService.updatePeriodLogs(() => samplePeriods('2024-12-26', 1));
    await advanceClock();
    expect(armedFor(LATE_PERIOD_ALERT)).toBe('2025-01-27 10:00');
    expect(fakeNotifications.scheduled.get(LATE_PERIOD_ALERT)?.content.title).toBe('Period 4 Days Late');

    await NotificationService.setPrivacyMode(true);
    // Now 21 January is expected, 6 days before the alert. The correction comes in discreet mode,
    // so the hidden wording has to be renewed along with the visible one.
    await StorageService.updatePeriodLogs(() => samplePeriods('2024-12-24', 1));
    await advanceClock();
    await NotificationService.setPrivacyMode(false);
    expect(fakeNotifications.scheduled.get(LATE_PERIOD_ALERT)?.content.title).toBe('Period 6 Days Late');
  });

  it('leaves a reminder alone in its last minute', async () => {
    // Thirty seconds are left, less than the lead of a minute. Computed afresh, the time would be
    // put off by 28 days to 24 February.
    setClock('2025-01-27T08:59:30');
    await openApp();
    expect(armedFor(PERIOD_REMINDER)).toBe('2025-01-27 09:00');
  });

  it('does not take periods that cannot be read for none', async () => {
    // Taken for an empty list, the failed read would leave no predicted day, and the reminder
    // would rest.
    failReadsOf(STORAGE_KEYS.PERIOD_LOGS);
    setClock('2025-01-20T12:00');
    await openApp();
    expect(armedFor(PERIOD_REMINDER)).toBe('2025-01-27 09:00');
  });

  it.each<[string, () => unknown]>([
    ['without the permission', () => Object.assign(fakeNotifications, { isGranted: false })],
    ['once it is stopped', () => stop()],
  ])('moves nothing and asks nothing %s', async (_case, arrange) => {
    await arrange();
    setClock('2025-01-20T12:00');
    // A period on this day would normally push the reminder to a later date, so an unchanged one
    // shows that nothing was moved.
    await logPeriod('2025-01-20');
    expect(armedFor(PERIOD_REMINDER)).toBe('2025-01-27 09:00');
    expect(fakeNotifications.timesAsked).toBe(0);
  });

  it('does not bring back a reminder that she switches off meanwhile', async () => {
    // Re-arming checks the permission after it has chosen what to move and before it moves it.
    // Cancelling right there hits the gap in which a reminder could be brought back by mistake.
    jest.spyOn(NotificationService, 'hasPermissions').mockImplementationOnce(async () => {
      await NotificationService.cancelById(PERIOD_REMINDER);
      return true;
    });
    setClock('2025-01-20T12:00');
    await logPeriod('2025-01-20');
    expect([...fakeNotifications.scheduled.keys()].sort()).toEqual([LATE_PERIOD_ALERT, OVULATION_REMINDER]);
  });
});

describe('a new start', () => {
  it.each([true, false])('hands the phone what has yet to ring, once; after a force stop: %s', async (wasForced) => {
    await NotificationService.scheduleTodoReminder('a', 'Buy pads', 7, 30);
    setClock('2025-01-20T12:00');
    // The ovulation reminder has rung by then. The other two and the to-do are still to come and
    // must be the same after the start.
    expect(fireDue()).toHaveLength(1);
    const pending = new Map(fakeNotifications.scheduled);
    stop();
    if (wasForced) fakeNotifications.scheduled.clear();
    stop = startReminders();
    await advanceClock();
    expect(fakeNotifications.scheduled).toEqual(pending);
  });
});

describe('a start between the time of a daily reminder and its ring, which may come an hour later', () => {
  it.each([
    ['20:59', true],
    ['21:00', false],
    ['21:59', false],
    ['22:00', true],
  ])('at %s hands over the reminder of 21:00 anew: %s', async (time, isHandedOver) => {
    // The cases stand on both sides of the hour's edges: nothing is handed over from 21:00 up to,
    // but not including, 22:00.
    await NotificationService.scheduleDailyLogReminder(21, 0);
    setClock(`2025-01-20T${time}`);
    stop();
    fakeNotifications.scheduled.clear();
    stop = startReminders();
    await advanceClock();
    expect(fakeNotifications.scheduled.has(NOTIF_IDS.DAILY_LOG)).toBe(isHandedOver);
  });
});

describe('resting', () => {
  const armed = () => [...fakeNotifications.scheduled.keys()].sort();
  // Counts the records, not what the phone holds. A resting reminder is in this number but not in
  // `armed`, so `[[], 3]` means three switched on and all silent.
  const switchedOn = async () => (await NotificationService.getScheduled()).length;

  async function enterMode(appMode: AppMode) {
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode });
    await advanceClock();
  }

  it('outlives a slip into the partner mode, the daily reminder and a to-do too', async () => {
    await NotificationService.scheduleDailyLogReminder(20, 30);
    await TodoService.addTodo('Buy pads', 'health', true);
    const before = new Map(fakeNotifications.scheduled);
    await enterMode('partner');
    expect(armed()).toEqual([expect.stringMatching(/^miravel-todo/)]);
    await enterMode('period');
    // Comparing the whole maps checks times and texts as well, not just that the reminders are
    // back.
    expect(fakeNotifications.scheduled).toEqual(before);
  });

  it('makes up no day while she is late, and goes on with her next period', async () => {
    setClock('2025-05-05T12:00');
    fireDue();
    await openApp();
    expect([armed(), await switchedOn()]).toEqual([[], 3]);
    await logPeriod('2025-05-05');
    expect(armed()).toHaveLength(3);
  });

  it('takes back the guess of a reminder that is switched on after its day', async () => {
    setClock('2025-01-20T12:00');
    // Its day has passed, so switching it on puts it 28 days ahead. Re-arming has no such day in
    // the prediction and lets it rest.
    await NotificationService.scheduleOvulationReminder((await predict()).ovulationDate);
    await NotificationService.rearmCycleReminders();
    expect([armed(), await switchedOn()]).toEqual([[LATE_PERIOD_ALERT, PERIOD_REMINDER], 3]);
  });

  it('arms none without a logged period, and each for its own day again once there is one', async () => {
    await StorageService.updatePeriodLogs(() => []);
    await advanceClock();
    expect([armed(), await switchedOn()]).toEqual([[], 3]);
    await logPeriod('2025-01-01');
    expect([PERIOD_REMINDER, LATE_PERIOD_ALERT].map(armedFor)).toEqual(['2025-01-27 09:00', '2025-01-30 10:00']);
  });

  it('counts from no period that a pregnancy has followed, and wakes none at a new start', async () => {
    const [period] = await StorageService.getPeriodLogs();
    const pregnancies = [pregnancyAfter(String(period?.startDate))];
    await StorageService.updateProfile((profile) => ({ ...profile, pregnancies }));
    await advanceClock();
    // The restart matters because it hands the phone its reminders again, and resting ones must
    // not be among them.
    stop();
    stop = startReminders();
    await advanceClock();
    expect([armed(), await switchedOn()]).toEqual([[], 3]);
  });

  it('silences the cycle through a pregnancy, and calls its months no delay afterwards', async () => {
    await NotificationService.scheduleDailyLogReminder();
    await enterMode('mother');
    expect([armed(), await switchedOn()]).toEqual([[NOTIF_IDS.DAILY_LOG], 4]);
    setClock('2025-10-20T12:00');
    await enterMode('period');
    // The last logged period is still that of January. Without the pregnancy being taken into
    // account, the late alert would count all the months since.
    expect(armed()).toEqual([NOTIF_IDS.DAILY_LOG]);
    await logPeriod('2025-10-20');
    expect(armed()).toHaveLength(4);
  });
});

describe('turning discreet mode on', () => {
  const times = () => Object.fromEntries([...fakeNotifications.scheduled].map(([id, { trigger }]) => [id, trigger]));

  it('rewords what is armed, each at its own time, and brings back none that has fired', async () => {
    await NotificationService.scheduleTodoReminder('a', 'Buy pads', 7, 30);
    setClock('2025-01-20T12:00');
    expect(fireDue()).toHaveLength(1);
    const before = times();
    await NotificationService.setPrivacyMode(true);
    expect(times()).toEqual(before);
    const wording = [...fakeNotifications.scheduled.values()].map(({ content }) => `${content.title} ${content.body}`);
    // These words would give away a cycle reminder or the to-do's own title.
    expect(wording.join('|')).not.toMatch(/period|pads/i);
  });

  it('keeps the true words for the day she turns it off', async () => {
    await NotificationService.scheduleTodoReminder('a', 'Buy pads', 7, 30);
    const before = new Map(fakeNotifications.scheduled);
    // On twice in a row: the second pass meets texts that are already discreet and must not take
    // them for the true ones.
    for (const isOn of [true, true, false]) await NotificationService.setPrivacyMode(isOn);
    expect(fakeNotifications.scheduled).toEqual(before);
  });

  it('wakes none that rests', async () => {
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'mother' });
    await advanceClock();
    // Rewording goes through the records, where the resting reminders still are, but it must not
    // arm them on the phone.
    await NotificationService.setPrivacyMode(true);
    expect(times()).toEqual({});
  });
});

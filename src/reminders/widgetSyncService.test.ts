/*
 * Drives the widget sync against in-memory stores and a fake widget bridge, then checks the values
 * that the widgets would hold. A case usually stores records, makes a prediction from them, syncs
 * and reads `fakeWidgets.values`. A direct sync can be awaited, but what `startWidgetSync` does in
 * answer to a change runs unawaited, so those cases move the clock on before they look. The clock
 * stands still at one noon, from which the expected days and countdowns are worked out. Three
 * groups cover a tracker's own cycle, a partner's view of a shared one, and taps made on the
 * widgets themselves.
 */
import { advanceClock } from '@test/clock';
import { fakeStores } from '@test/device/stores';
import { moveAppTo } from '@test/device/system';
import { fakeWidgets } from '@test/device/widgets';
import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { countNotices, failNextWrite, failReadsOf } from '@test/storeFaults';
import { apiService } from '@/api/apiService';
import { widgetModule } from '@/platform/widgetModule';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { DailyLog, PartnerPermissions } from '@/storage/types';
import { DEFAULT_WIDGET_CONFIG } from '@/storage/widgetPreferences';
import { TodoService } from './todoService';
import { startWidgetSync, WidgetSyncService } from './widgetSyncService';

const TODAY = '2025-04-16';
/**
 * Handed over as the `config` argument and never stored, so these cases also show that a passed
 * config takes the place of the saved one.
 */
const PRIVATE = { ...DEFAULT_WIDGET_CONFIG, privacyMode: true };

/**
 * Stores the period logs as well as predicting from them. The sync reads the logs again for the
 * calendar days, so a prediction without stored logs would give an incomplete record.
 */
async function cycleFrom(lastStart: string) {
  return calculateCyclePrediction(
    SAMPLE_PROFILE,
    await StorageService.updatePeriodLogs(() => samplePeriods(lastStart, 1)),
  );
}

// A date and time without an offset is read as local time, so the day is `TODAY` in whatever time
// zone the tests run.
beforeEach(() => jest.useFakeTimers({ now: new Date(`${TODAY}T12:00`) }));
afterEach(() => jest.useRealTimers());

describe('her own cycle', () => {
  // Without a stored profile the sync would send the blank record, whatever the prediction says.
  beforeEach(() => StorageService.saveProfile(SAMPLE_PROFILE));

  // The rows step through a 28-day cycle. A start on April 14 makes the 16th day 3, and 3 / 28 is
  // 11%. A start on March 20 makes it day 28, with the next period due on the 17th. Day 29 is
  // still "today", and its progress stays at 100 instead of 104. Only day 30 counts as late, and
  // then the countdown is empty.
  it.each([
    ['2025-04-14', 'Period in progress', 'in 26 days', 11],
    ['2025-04-01', 'Next period in 13 days', 'in 13 days', 57],
    ['2025-03-20', 'Period expected tomorrow', 'tomorrow', 100],
    ['2025-03-19', 'Period expected today', 'today', 100],
    ['2025-03-18', 'Delayed (1 day)', '', 100],
  ])('from %s: "%s", "%s", %i%%', async (start, statusText, nextPeriodCountdown, progressPercent) => {
    expect(await WidgetSyncService.syncWidget(await cycleFrom(start))).toBe(true);
    expect(fakeWidgets.values).toMatchObject({ statusText, nextPeriodCountdown, progressPercent });
  });

  // April 1 plus 28 days is April 29, and 14 days before that is the 15th. The predicted days end
  // at 30 because the calendar holds the current month alone, though the period would run into
  // May.
  it('keeps dates English in Hindi, and shows no water or mood that she has not logged', async () => {
    await WidgetSyncService.syncWidget(await cycleFrom('2025-04-01'), true);
    expect(fakeWidgets.values).toMatchObject({
      statusText: 'अगला पीरियड 13 दिन में',
      nextPeriodDate: 'Apr 29',
      calendarMonth: 'April 2025',
      calendarPeriodDays: '1,2,3,4,5',
      calendarOvulationDays: '15',
      calendarPredictedDays: '29,30',
      hydrationCurrentMl: 0,
      currentMood: '',
      moodLabel: '',
    });
  });

  // Nothing here calls the sync itself: the move to the background starts it. The period days end
  // at the 16th, so days still to come aren't marked as logged.
  it('hold what she has logged on any screen by the time that she leaves the app', async () => {
    const stop = startWidgetSync();
    await cycleFrom('2025-04-14');
    await StorageService.saveDailyLog({ date: TODAY, waterMl: 500, mentalMoods: ['Calm'] });
    moveAppTo('background');
    await advanceClock();
    stop();
    expect(fakeWidgets.values).toMatchObject({
      calendarPeriodDays: '14,15,16',
      hydrationCurrentMl: 500,
      moodLabel: 'Mood logged: Feeling Calm',
    });
  });

  // Both syncs use the same prediction, so the config alone makes the difference. The last check
  // joins all the values, which also catches a field that the masked record forgot to overwrite.
  it('covers what an earlier record showed once privacy mode is on', async () => {
    const prediction = await cycleFrom('2025-04-14');
    await WidgetSyncService.syncWidget(prediction);
    await WidgetSyncService.syncWidget(prediction, false, PRIVATE);
    expect(fakeWidgets.values).toMatchObject({
      cycleDay: 0,
      progressPercent: 0,
      energyText: 'Energy',
      isPeriod: false,
      calendarPeriodDays: '',
    });
    expect(Object.values(fakeWidgets.values).join('|')).not.toMatch(/period|menstrual|fertile|(Apr|May) \d/i);
  });

  // A last start on November 19 lies 148 days back, which a 28-day cycle would call 120 days late.
  // The mother mode has to win over that count, masked or not.
  it.each([
    [DEFAULT_WIDGET_CONFIG, 'Pregnancy'],
    [PRIVATE, 'Wellness Mode'],
  ])('calls no pregnancy a delay: %#', async (config, phaseName) => {
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'mother' });
    await WidgetSyncService.syncWidget(await cycleFrom('2024-11-19'), false, config);
    expect(fakeWidgets.values).toMatchObject({ phaseName, cycleDay: 0, isLate: false, nextPeriodDate: '—' });
    expect(fakeWidgets.values.statusText).not.toMatch(/Delayed/);
  });

  // The second row does have a start date, but its `beforePregnancy` mark keeps it from being
  // counted as a running cycle.
  it.each([
    ['with no period logged', []],
    ['after a pregnancy', [{ id: '1', startDate: '2024-06-20', beforePregnancy: true }]],
  ])('states neither a cycle nor a pregnancy %s', async (_case, periods) => {
    await StorageService.savePeriodLogs(periods);
    await WidgetSyncService.syncWidget(calculateCyclePrediction(SAMPLE_PROFILE, periods));
    expect(fakeWidgets.values).toMatchObject({ phaseName: 'Ready to Track', cycleDay: 0, nextPeriodDate: '—' });
  });

  // A fallback to the defaults would show what privacy mode hides, so a failed read has to stop
  // the sync. The empty object proves that not even part of a record went out. The fault is set up
  // after the prediction, so that it meets the sync alone.
  it.each<[string, () => unknown]>([
    ['the config cannot be read', () => failReadsOf(STORAGE_KEYS.WIDGET_CONFIG)],
    ['the config is damaged', () => fakeStores.values.set(STORAGE_KEYS.WIDGET_CONFIG, '{"privacyMode":tr')],
    ['the profile cannot be read', () => failReadsOf(STORAGE_KEYS.PROFILE)],
  ])('sends nothing when %s', async (_case, arrange) => {
    jest.spyOn(console, 'warn').mockImplementation();
    const prediction = await cycleFrom('2025-04-14');
    arrange();
    expect([await WidgetSyncService.syncWidget(prediction), fakeWidgets.values]).toEqual([false, {}]);
  });

  // "Gentle" is the energy text of the menstrual phase and "Sad" the logged mood, so the pattern
  // finds traces that name no period. The to-do count has to stay at 1 because to-dos outlive all
  // three ways of leaving.
  it.each<[string, () => Promise<unknown>, string]>([
    ['a sign-out', () => apiService.clearSessionAndLocalAccountData(), ''],
    ['an erase', () => StorageService.clearAllData(), ''],
    [
      'entering partner mode',
      () => StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'partner' }),
      'Partner Mode',
    ],
  ])('leaves the widgets on %s, and the to-dos stay', async (_case, leave, phaseName) => {
    const stop = startWidgetSync();
    await TodoService.addTodo('Walk');
    await StorageService.saveDailyLog({ date: TODAY, waterMl: 500, mentalMoods: ['Sad'] });
    const prediction = await cycleFrom('2025-04-14');
    await WidgetSyncService.syncWidget(prediction);
    await leave();
    await advanceClock();
    const left = fakeWidgets.values;
    expect(left).toMatchObject({ phaseName, calendarPeriodDays: '', hydrationCurrentMl: 0, todoPendingCount: 1 });
    expect(Object.values(left).join('|')).not.toMatch(/period|menstrual|sad|gentle/i);

    // The home may still be on its way with her prediction.
    await WidgetSyncService.syncWidget(prediction);
    // The late sync carries her old prediction, but the profile is read again at sending time, so
    // the widgets don't change.
    stop();
    expect(fakeWidgets.values).toEqual(left);
  });

  // The mocked rejection is used up by the first sync. The second answers false because the
  // widgets are gone, before anything is sent.
  it('answers false when the widgets fail or are missing', async () => {
    jest.spyOn(console, 'warn').mockImplementation();
    const prediction = await cycleFrom('2025-04-01');
    jest.spyOn(widgetModule, 'updateWidgetData').mockRejectedValueOnce(new Error('gone'));
    expect(await WidgetSyncService.syncWidget(prediction)).toBe(false);
    fakeWidgets.isPresent = false;
    expect(await WidgetSyncService.syncWidget(prediction)).toBe(false);
    expect(await WidgetSyncService.setWidgetTheme('mint')).toBe(false);
  });
});

describe("a partner's widgets", () => {
  // Left out, `permissions` is stored as undefined, which still shares the next period, as the
  // countdown in the next case shows.
  const share = (permissions?: Partial<PartnerPermissions>) =>
    StorageService.savePartnerCycleData({
      permissions,
      shared_payload: { lastPeriodStartDate: '2025-04-01', nextPeriodDate: '2025-04-29', avgCycleLength: 28 },
    });

  beforeEach(() => StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'partner' }));

  // April 1 to April 16 makes day 16, with 13 days left until the 29th. The missing water field
  // shows that a start in partner mode sends no blank record first, since a blank one sets the
  // water to 0.
  it('follow the shared cycle from the start and after each change', async () => {
    const stop = startWidgetSync();
    await advanceClock();
    expect(fakeWidgets.values).toMatchObject({ cycleDay: 0, statusText: 'Link partner to view live status' });
    await share();
    await advanceClock();
    stop();
    expect(fakeWidgets.values).toMatchObject({ cycleDay: 16, statusText: 'Her period in 13d' });
    expect(fakeWidgets.values).not.toHaveProperty('hydrationCurrentMl');
  });

  it.each([
    ['the end of the link', () => StorageService.savePartnerCycleData(null)],
    ['a sign-out', () => apiService.clearSessionAndLocalAccountData()],
  ])('keep nothing of hers after %s', async (_case, end) => {
    await share();
    const stop = startWidgetSync();
    await advanceClock();
    await end();
    await advanceClock();
    stop();
    expect(fakeWidgets.values).toMatchObject({ cycleDay: 0, nextPeriodDate: '—', nextPeriodCountdown: '' });
  });

  it('hide her cycle day in privacy mode', async () => {
    await share();
    await WidgetSyncService.syncPartnerWidget(false, PRIVATE);
    expect(fakeWidgets.values).toMatchObject({ cycleDay: 0, progressPercent: 0 });
  });

  // Her own prediction is passed in on purpose: in partner mode `syncWidget` has to ignore it and
  // send the shared cycle, with its limits, instead.
  it.each([
    ['in privacy mode', undefined, PRIVATE],
    ['that she does not share', { share_next_period: false }, DEFAULT_WIDGET_CONFIG],
  ])('hide a next period %s', async (_case, permissions, config) => {
    await share(permissions);
    await WidgetSyncService.syncWidget(await cycleFrom('2025-04-14'), false, config);
    expect(fakeWidgets.values).toMatchObject({
      statusText: 'Partner update protected',
      nextPeriodDate: '—',
      nextPeriodCountdown: 'Private',
    });
  });
});

describe('taps on the widgets', () => {
  const storedToday = async () => (await StorageService.getDailyLogs())[TODAY];

  // Replaces whatever the fake still held as pending, then collects it the way the app does.
  function tap(waterDeltaMl?: number, pendingMood?: string) {
    fakeWidgets.pendingActions = { waterDeltaMl, pendingMood };
    return WidgetSyncService.checkAndSyncPendingActions();
  }

  // A glass is 250 ml, so 1400 ml is 5.6 glasses and is stored as 6. A log with glasses alone
  // counts as 3 × 250 = 750 ml before the tap, while a stored 0 ml wins over its glasses. A
  // negative amount adds no water fields, and a new mood goes in front of the earlier ones.
  it.each<[Partial<DailyLog> | null, number, string, Partial<DailyLog>]>([
    [null, 250, '', { waterMl: 250, waterGlasses: 1, mentalMoods: [] }],
    [{ waterMl: 1100 }, 300, '', { waterMl: 1400, waterGlasses: 6 }],
    [{ waterGlasses: 3 }, 250, '', { waterMl: 1000, waterGlasses: 4 }],
    [{ waterMl: 0, waterGlasses: 3 }, 250, '', { waterMl: 250, waterGlasses: 1 }],
    [{ mentalMoods: ['Calm'], notes: 'Kept' }, -250, 'Happy', { mentalMoods: ['Happy', 'Calm'], notes: 'Kept' }],
  ])('%j with %i ml and mood "%s"', async (before, waterMl, mood, after) => {
    if (before) await StorageService.saveDailyLog({ date: TODAY, ...before });
    await tap(waterMl, mood);
    expect(await storedToday()).toEqual({ date: TODAY, ...after });
  });

  // "Happy" is already in the list, though not first, so that tap must neither reorder the moods
  // nor wake the screens.
  it('tells the screens of a new mood, but not of one that she has already logged', async () => {
    await StorageService.saveDailyLog({ date: TODAY, mentalMoods: ['Calm', 'Happy'] });
    expect(await countNotices(() => tap(0, 'Happy'))).toBe(0);
    expect(await countNotices(() => tap(0, 'Tired'))).toBe(2);
  });

  // The 250 ml and the mood of the failed tap are held back and join the next 500 ml, which makes
  // 750. The two calls overlap, so a held amount that both of them added would push the total
  // higher.
  it('keeps them through a failed write and adds them once', async () => {
    jest.spyOn(console, 'warn').mockImplementation();
    failNextWrite();
    await tap(250, 'Calm');
    expect(await storedToday()).toBeUndefined();
    await Promise.all([tap(500), tap()]);
    expect(await storedToday()).toMatchObject({ waterMl: 750, mentalMoods: ['Calm'] });
  });
});

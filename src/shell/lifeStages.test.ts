// Follows one life through all that the screens load, so that none of them states a cycle which another knows to be none.

import { fakeServer } from '@test/fakeServer';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { addDays, type DateKey, parseDateKey, todayKey } from '@/base/dates';
import { loadCycle } from '@/dashboard/homeData';
import { switchAppMode } from '@/logging/appMode/switchAppMode';
import { PartnerService } from '@/partner/partnerService';
import { shownCycle } from '@/partner/shownCycle';
import { isCyclePaused } from '@/prediction/cyclePause';
import { loadTrackedCycle, phaseOf } from '@/prediction/trackedCycle';
import { buildWidgetRecord } from '@/reminders/widgetRecord';
import { loadReport } from '@/reports/screen/loadReport';
import { loadGuidedPhase } from '@/reports/wellness/loadGuidedPhase';
import { StorageService } from '@/storage/storageService';
import { DEFAULT_WIDGET_CONFIG } from '@/storage/widgetPreferences';

// The fake clock must be in place before goTo can set the date.
beforeEach(() => {
  jest.useFakeTimers();
  fakeServer();
});
afterEach(() => jest.useRealTimers());

/**
 * setHours returns the timestamp that the clock needs; nine in the morning keeps clear of the
 * edges of the day.
 */
const goTo = (day: DateKey) => jest.setSystemTime(parseDateKey(day).setHours(9));

/**
 * Leaves the clock on the start date, so a test has to call goTo again before it looks. The period
 * lasts five days: one from 5 January ends on the 9th.
 */
function logPeriod(startDate: DateKey) {
  goTo(startDate);
  return StorageService.addOrUpdatePeriodLog({ id: startDate, startDate, endDate: addDays(startDate, 4) });
}

/**
 * Asks each source in turn at the same moment and gathers the answers by topic, so that one
 * comparison shows where they disagree. Values that mean "nothing to state", such as a paused
 * cycle or an empty widget day, become undefined to be comparable.
 */
async function whatIsSaid() {
  const now = new Date();
  const home = await loadCycle('en');
  const { report } = await loadReport('all_time', 'en');
  const shared_payload = await PartnerService.buildCurrentCyclePayload();
  const his = shownCycle({ shared_payload }, todayKey(), 'en');
  const records = {
    ...home,
    profile: home.profile ?? SAMPLE_PROFILE,
    dailyLogs: {},
    periodLogs: await StorageService.getPeriodLogs(),
  };
  const widget = buildWidgetRecord(records, { config: DEFAULT_WIDGET_CONFIG, isHindi: false, now });
  return {
    cycleDays: {
      home: isCyclePaused(home) ? undefined : home.prediction.currentCycleDay,
      report: report?.predictions?.currentCycleDay,
      widget: widget.cycleDay || undefined,
      partner: his?.cycleDay,
    },
    calendar: phaseOf(now, await loadTrackedCycle('en')),
    guide: await loadGuidedPhase('en'),
    dueDates: { report: report?.pregnancy?.dueDate, partner: his?.pregnancy && his.sent.dueDate },
    weeks: { payload: shared_payload.gestationWeek ?? undefined, partner: his?.pregnancy?.week },
    isPregnant: home.isPregnant,
    widgetPhase: widget.phaseName,
    pregnancies: report?.breaks?.filter(({ isPregnancy }) => isPregnancy).map(({ from }) => from) ?? [],
    cycleLength: home.prediction.calculatedAvgCycleLength,
    isAlarming: home.prediction.isLate || home.prediction.pcosAlertFlag || Boolean(his?.nextPeriod?.isLate),
  };
}

/**
 * Called without a day, this expects undefined from all four, and toMatchObject does check such
 * keys: a single screen that still counts days fails the test.
 */
const onDay = (day?: number) => ({ home: day, report: day, widget: day, partner: day });
const dueOn = (day?: DateKey) => ({ report: day, partner: day });
const inWeek = (week?: number) => ({ payload: week, partner: week });
/**
 * Leaves out pregnancies and cycleLength, which are then not compared unless a step adds them.
 */
const NO_CYCLE = {
  cycleDays: onDay(),
  calendar: 'unknown',
  guide: 'awaited',
  dueDates: dueOn(),
  weeks: inWeek(),
  isPregnant: false,
  widgetPhase: 'Ready to Track',
  isAlarming: false,
};
/**
 * The first day counts as 1, so 4 to 10 February makes day 7. The length of 30 is the gap from 5
 * January to 4 February.
 */
const DAY_7 = {
  ...NO_CYCLE,
  cycleDays: onDay(7),
  calendar: 'normal',
  guide: 'follicular',
  widgetPhase: 'Follicular Phase',
  cycleLength: 30,
};
/**
 * Cycle days and calendar stay as in NO_CYCLE: a pregnancy has a week and a due date, but no cycle
 * day.
 */
const expecting = (dueDate: DateKey, week: number) => ({
  ...NO_CYCLE,
  guide: 'pregnancy',
  dueDates: dueOn(dueDate),
  weeks: inWeek(week),
  isPregnant: true,
  widgetPhase: 'Pregnancy',
});

it('states a cycle only from a period that no pregnancy has followed', async () => {
  goTo('2025-01-01');
  await StorageService.saveProfile(SAMPLE_PROFILE);
  expect(await whatIsSaid()).toMatchObject(NO_CYCLE);

  await logPeriod('2025-01-05');
  await logPeriod('2025-02-04');
  goTo('2025-02-10');
  expect(await whatIsSaid()).toMatchObject(DAY_7);

  // The last period began on 4 February. Adding 280 days gives 11 November, and the 39 days gone
  // by are five full weeks, so this is week 6.
  goTo('2025-03-15');
  await switchAppMode('mother', 'en');
  expect(await whatIsSaid()).toMatchObject(expecting('2025-11-11', 6));

  // A loss.
  goTo('2025-04-10');
  await switchAppMode('period', 'en');
  // The period of 4 February is still stored, but the pregnancy came after it, so no day is
  // counted from it.
  expect(await whatIsSaid()).toMatchObject(NO_CYCLE);

  await logPeriod('2025-05-11');
  goTo('2025-05-17');
  // The new period starts the count afresh. The length stays 30, since the gap from February to
  // May holds a pregnancy, which is listed by the start of the period before it.
  expect(await whatIsSaid()).toMatchObject({ ...DAY_7, pregnancies: ['2025-02-04'] });

  goTo('2025-06-25');
  await switchAppMode('mother', 'en');
  // Spotting must not pass for a new period: the due date below is still counted from 11 May.
  await StorageService.addOrUpdatePeriodLog({ id: 'spotting', startDate: '2025-06-25', flow: 'spotting' });
  goTo('2025-07-01');
  expect(await whatIsSaid()).toMatchObject({ ...expecting('2026-02-15', 8), cycleLength: 30 });

  // Twenty days past the due date the pregnancy still stands. Counting on from 11 May would give
  // week 43, but the week stated stops at 41.
  goTo('2026-03-07');
  expect(await whatIsSaid()).toMatchObject(expecting('2026-02-15', 41));

  // A birth. She stays in the mode for a while.
  goTo('2026-03-08');
  // One day later, three weeks after the due date, the pregnancy is over for every source, though
  // the mode has not changed.
  expect(await whatIsSaid()).toMatchObject({ ...NO_CYCLE, guide: 'none' });
  goTo('2026-04-20');
  await switchAppMode('period', 'en');
  // Leaving the mode brings back the known length but no cycle, which has to wait for the next
  // period.
  expect(await whatIsSaid()).toMatchObject({ ...NO_CYCLE, cycleLength: 30 });
});

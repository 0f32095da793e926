// One day of hers, as each of her screens and her partner's names and marks it.

import { periodsWithGaps } from '@test/periodHistories';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { addDays, parseDateKey, todayKey } from '@/base/dates';
import { loadCycle } from '@/dashboard/homeData';
import { PartnerService } from '@/partner/partnerService';
import { shownCycle, shownDayMarks } from '@/partner/shownCycle';
import { loadTrackedCycle, phaseOf, statusOf } from '@/prediction/trackedCycle';
import { buildWidgetRecord } from '@/reminders/widgetRecord';
import { loadReport } from '@/reports/screen/loadReport';
import { StorageService } from '@/storage/storageService';
import { DEFAULT_WIDGET_CONFIG } from '@/storage/widgetPreferences';

/**
 * Cycle day 1 of every case below; the day numbers and the drawn strings count from here.
 */
const LAST_START = '2026-06-01';
/**
 * The first start is 112 days earlier, on February 9. Three gaps of 28 lead to May 4, and the step
 * from there to LAST_START is 28 days again, so the history is perfectly regular.
 */
const PERIODS_BEFORE = periodsWithGaps([28, 28, 28], 5, addDays(LAST_START, -112));
/**
 * Her calendar and her partner's marks have different words for the same kind of day, such as
 * 'period-logged' and 'period'. Giving both one letter lets the two be compared as strings; a mark
 * without a letter becomes a dot.
 */
const LETTERS: Record<string, string> = {
  'period-logged': 'P',
  period: 'P',
  'period-predicted': 'n',
  predicted: 'n',
  fertile: 'f',
  ovulation: 'O',
  pms: 's',
};

// setSystemTime needs the fake timers.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Day 3 is June 3, and day 0 is May 31, the day before the logged start, as after a flight west.
 * setHours returns the timestamp that setSystemTime takes.
 */
const goTo = (cycleDay: number) => jest.setSystemTime(parseDateKey(addDays(LAST_START, cycleDay - 1)).setHours(9));

/** A letter for each of the 45 days from the last period's start. */
const drawn = (markOn: (day: string) => string | undefined) =>
  Array.from({ length: 45 }, (_, index) => LETTERS[markOn(addDays(LAST_START, index)) ?? ''] ?? '.').join('');

/**
 * Collects the phase name from the prediction, the report and the widget. A missing report gives
 * undefined and so fails the comparison.
 */
async function herDay() {
  const { profile, prediction } = await loadCycle('en');
  const tracked = await loadTrackedCycle('en');
  const { report } = await loadReport('all_time', 'en');
  const records = { profile: profile ?? SAMPLE_PROFILE, prediction, dailyLogs: {}, periodLogs: tracked.periods };
  const setting = { config: DEFAULT_WIDGET_CONFIG, isHindi: false, now: new Date() };
  return {
    names: [
      prediction.phaseDisplayName,
      report?.predictions?.currentPhase,
      buildWidgetRecord(records, setting).phaseName,
    ],
    calendar: phaseOf(new Date(), tracked),
    marks: drawn((day) => statusOf(parseDateKey(day), tracked)),
  };
}

/**
 * Works from the payload and the current date alone, so a payload built yesterday is read as of
 * today.
 */
function hisDay(shared_payload: object) {
  const shown = shownCycle({ shared_payload }, todayKey(), 'en');
  const marks = shown && shownDayMarks(shown);
  return { name: shown?.phase?.name, marks: drawn((day) => marks?.get(day)) };
}

// The columns are the cycle day, the length of the last period (0 for no logged end), the name,
// the calendar's phase and the 45 marks. With 28-day cycles the next period is due on day 29, at
// index 28 of the string, so day 30 is 1 day late and day 39 is 10.
it.each([
  [
    'she has flown west since she logged it',
    0,
    0,
    'Menstrual Phase',
    'period-logged',
    'Pnnnn....fffffO........sssssnnnnn....fffffO..',
  ],
  [
    'a period without an end runs',
    3,
    0,
    'Menstrual Phase',
    'period-logged',
    'PPPnn....fffffO........sssssnnnnn....fffffO..',
  ],
  ['such a period is over', 6, 0, 'Follicular Phase', 'normal', 'PPPPP....fffffO........sssssnnnnn....fffffO..'],
  ['a period has ended early', 3, 2, 'Follicular Phase', 'normal', 'PP.......fffffO........sssssnnnn.....fffffO..'],
  ['the next one is due', 29, 5, 'PMS Window', 'period-predicted', 'PPPPP....fffffO........sssssnnnnn....fffffO..'],
  ['it is late', 30, 5, 'Period 1 Day Late (Mild Delay)', 'unknown', 'PPPPP....fffffO........sssssnnnnn............'],
  [
    'it is very late',
    39,
    5,
    'Significant Delay (10 Days Late)',
    'unknown',
    'PPPPP....fffffO........sssssnnnnn............',
  ],
])('when %s, both phones say so everywhere', async (_, cycleDay, length, name, calendar, marks) => {
  // A length of 2 ends the period on June 2, since the start counts as a day.
  const endDate = length > 0 ? addDays(LAST_START, length - 1) : undefined;
  await StorageService.saveProfile(SAMPLE_PROFILE);
  await StorageService.savePeriodLogs([...PERIODS_BEFORE, { id: 'last', startDate: LAST_START, endDate }]);

  goTo(cycleDay - 1);
  // Built a day early and read after the clock moves on. In the case of day 30 it dates from day
  // 29, when nothing was late yet, and his phone must still arrive at 1 day late by itself.
  const sentYesterday = await PartnerService.buildCurrentCyclePayload();
  goTo(cycleDay);
  expect(await herDay()).toEqual({ names: [name, name, name], calendar, marks });
  expect(hisDay(await PartnerService.buildCurrentCyclePayload())).toEqual({ name, marks });
  expect(hisDay(sentYesterday)).toEqual({ name, marks });
});

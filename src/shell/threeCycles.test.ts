// One life, told by her phone, her PDF and her partner's phone.

import { SAMPLE_PROFILE } from '@test/sampleData';
import { addDays, type DateKey, daysBetween, parseDateKey, toDateKey, todayKey } from '@/base/dates';
import { loadCycle, peekAtCycle } from '@/dashboard/homeData';
import { PartnerService } from '@/partner/partnerService';
import type { PartnerCyclePayload } from '@/partner/payload';
import { shownCycle, shownDayMarks } from '@/partner/shownCycle';
import { generatePDFHTML } from '@/reports/export/pdfDocument';
import { loadReport } from '@/reports/screen/loadReport';
import { StorageService } from '@/storage/storageService';

/** Cycles of 28, 32 and 26 days; the second period ends early, and the third lasts long. */
const PERIODS = [
  { startDate: '2025-01-05', endDate: '2025-01-09' },
  { startDate: '2025-02-02', endDate: '2025-02-04' },
  { startDate: '2025-03-06', endDate: '2025-03-13' },
  { startDate: '2025-04-01', endDate: '2025-04-05' },
];
/**
 * Day 12 of the fourth cycle, a week after its period ended.
 */
const LAST_DAY = '2025-04-12';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Both ends count: January 5 to 9 is a difference of 4 and gives 5 days.
 */
const daysFrom = (first: DateKey, last: DateKey) =>
  Array.from({ length: daysBetween(first, last) + 1 }, (_, index) => addDays(first, index));

/** She logs the start and the end on their days. */
async function logOn(day: DateKey) {
  // The start day stores a log without an end. The end day passes the same id again, so it
  // concerns that log and not a new one.
  for (const { startDate, endDate } of PERIODS) {
    if (day === startDate) await StorageService.addOrUpdatePeriodLog({ id: startDate, startDate });
    if (day === endDate) await StorageService.addOrUpdatePeriodLog({ id: startDate, startDate, endDate });
  }
}

/**
 * Reads the periods back out of the finished HTML: two neighbouring cells of ten digits or hyphens
 * are a start and an end. They are spread into single days and sorted, so the order of the rows
 * doesn't matter.
 */
async function periodDaysInPdf() {
  const { report } = await loadReport('all_time', 'en');
  const rows = report && generatePDFHTML(report).matchAll(/<td>([\d-]{10})<\/td>\s*<td>([\d-]{10})<\/td>/g);
  return [...(rows ?? [])].flatMap(([, start = '', end = '']) => daysFrom(start, end)).sort();
}

/**
 * Also runs on days when she leaves the app closed, whereas loadCycle stands for opening it. Dates
 * become day keys, so that a different time of day can't fail the comparison.
 */
async function herCycle() {
  const { prediction } = await peekAtCycle();
  return {
    cycleDay: prediction.currentCycleDay,
    phase: prediction.phaseDisplayName,
    isPeriodActive: prediction.isPeriodActive,
    nextPeriod: toDateKey(prediction.nextPeriodDate),
    daysLate: prediction.daysLate,
    fertileUntil: toDateKey(prediction.fertileWindowEnd),
  };
}

function hisView(shared_payload: PartnerCyclePayload) {
  const shown = shownCycle({ shared_payload }, todayKey(), 'en');
  // Comes before the check for dates, so a view that is still waiting gives an answer instead of
  // an error.
  if (shown?.awaited) return 'not told';
  if (!shown?.nextPeriod || !shown.fertility?.window) throw new Error('He is shown no dates.');
  return {
    cycle: {
      cycleDay: shown.cycleDay,
      phase: shown.phase?.name,
      isPeriodActive: shown.isPeriodActive,
      nextPeriod: toDateKey(shown.nextPeriod.date),
      daysLate: shown.nextPeriod.daysLate,
      fertileUntil: toDateKey(shown.fertility.window.end),
    },
    periodDays: [...shownDayMarks(shown)].flatMap(([day, mark]) => (mark === 'period' ? day : [])).sort(),
  };
}

// With an infinite step, index % everyDays is the index itself, so it is 0 on the first day alone
// and after that she opens the app just to log.
it.each([
  ['every day', 1],
  ['every fifth day', 5],
  ['only to log a period', Number.POSITIVE_INFINITY],
])('is the same on every day of three cycles when she opens the app %s', async (_, everyDays) => {
  await StorageService.saveProfile(SAMPLE_PROFILE);
  // Kept across the days: on a day without an opening he still sees the last payload, read with
  // the new date.
  let sent: PartnerCyclePayload | undefined;

  for (const [index, day] of daysFrom(PERIODS[0]?.startDate ?? '', LAST_DAY).entries()) {
    jest.setSystemTime(parseDateKey(day).setHours(9));
    const hasNews = PERIODS.some(({ startDate, endDate }) => day === startDate || day === endDate);
    const opensApp = hasNews || index % everyDays === 0;
    if (opensApp) {
      // Logging comes first, so that the payload contains the day's news.
      await logOn(day);
      await loadCycle('en');
      sent = await PartnerService.buildCurrentCyclePayload();
    }
    const his = sent && hisView(sent);
    // He may be left without an answer on one condition: she is late and hasn't opened the app
    // that day.
    if (his === 'not told') {
      expect({ day, isLate: (await herCycle()).daysLate > 0, opensApp }).toEqual({
        day,
        isLate: true,
        opensApp: false,
      });
      continue;
    }
    // The day is on both sides so that a failure names it.
    expect({ day, ...his?.cycle }).toEqual({ day, ...(await herCycle()) });

    // The end day is left out, since its end is logged by then: for February 2 to 4, the 2nd and
    // 3rd are skipped and the 4th is compared.
    const isBleeding = PERIODS.some(({ startDate, endDate }) => startDate <= day && day < endDate);
    if (opensApp && !isBleeding) expect(his?.periodDays).toEqual(await periodDaysInPdf());
  }
});

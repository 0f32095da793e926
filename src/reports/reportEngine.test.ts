/*
 * Drives the report engine from end to end against `StorageService`, with `targetDate` pinned to
 * 12 May 2024 so that windows and forecasts come out as fixed dates. The first tests save records,
 * generate a report and compare chosen fields. The cache tests compare results by identity: the
 * same object means a cached answer, another object a fresh report. They share the `ReportEngine`
 * singleton, so its cache is emptied before each test.
 */
import { periodsWithGaps } from '@test/periodHistories';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failReadsOf } from '@test/storeFaults';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { ReportEngine } from './reportEngine';
import type { ReportGenerateOptions } from './types';

const targetDate = new Date(2024, 4, 12, 9);

// The cache key holds counts of records, not their content. Without this, a test with the same
// request and equally many records could be answered with the report of the one before.
beforeEach(() => ReportEngine.clearCache());

// With nothing stored, 28 and 5 stand in for the averages, so a reader of `cycleMetrics` has to
// look at the counts as well. The window still gets real dates, 180 days apart.
it('reports on an empty store', async () => {
  const { report } = await ReportEngine.generate({ timeframe: 'all_time', targetDate });
  expect(report).toMatchObject({
    type: 'FULL_COMPREHENSIVE',
    reportingPeriod: { startDate: '2023-11-14', endDate: '2024-05-12' },
    user: { name: 'Miravel User', theme: 'pink' },
    cycleMetrics: { averageCycleLength: 28, averagePeriodDuration: 5 },
    healthMetrics: { averageWaterMl: null, latestWeightKg: null },
    predictions: null,
    charts: [],
  });
  expect(report?.sections.filter(({ isVisible }) => isVisible).map(({ id }) => id)).toEqual([
    'summary',
    'data_quality',
  ]);
});

it.each([STORAGE_KEYS.PROFILE, STORAGE_KEYS.PERIOD_LOGS, STORAGE_KEYS.DAILY_LOGS])(
  'fails when %s cannot be read, instead of reporting that nothing was logged',
  async (key) => {
    failReadsOf(key);
    expect(await ReportEngine.generate()).toMatchObject({ success: false, report: null });
  },
);

// The gap of 130 days puts the second period on 28 March, and the open one follows 28 days later.
// The long gap is reported as null, not as a cycle. The forecast adds 28 days to 25 April, which
// gives 23 May.
it('lists the periods newest first, and words the forecast in its language', async () => {
  await StorageService.savePeriodLogs([
    ...periodsWithGaps([130], 5, '2023-11-19'),
    { id: 'open', startDate: '2024-04-25' },
  ]);
  const { report } = await ReportEngine.generate({ language: 'hi', targetDate });
  expect(report?.periodHistory).toMatchObject([
    { endDate: 'चालू', isOngoing: true, durationDays: 1, cycleGapDays: 28, flow: 'medium' },
    { endDate: '2024-04-01', durationDays: 5, cycleGapDays: null },
    { cycleGapDays: null },
  ]);
  expect(report?.predictions).toMatchObject({
    estimatedNextPeriod: '23 May – 27 May',
    predictionWindowFormatted: 'May 21 – May 25',
    daysUntilOvulation: -3,
  });
});

it('predicts from periods outside the window, without moving the baseline of this report', async () => {
  await StorageService.saveProfile(SAMPLE_PROFILE);
  await StorageService.savePeriodLogs(periodsWithGaps([33]));
  const { report } = await ReportEngine.generate({ timeframe: '3m', targetDate });
  expect(report).toMatchObject({
    cycleMetrics: { averageCycleLength: 28, totalPeriodsCount: 0, allTimePeriodsCount: 2 },
    predictions: { nextPeriodFormatted: 'Mar 9' },
  });
});

describe('the cache', () => {
  const request: ReportGenerateOptions = {
    timeframe: 'custom',
    customDateRange: { startDate: '2024-01-01', endDate: '2024-03-01' },
    targetDate,
  };

  it('answers for 15 seconds, or until it is cleared', async () => {
    const now = jest.spyOn(Date, 'now').mockReturnValue(0);
    const first = await ReportEngine.generate(request);
    now.mockReturnValue(14_999);
    // Another hour of the same day must hit, because the key takes only the date from
    // `targetDate`.
    expect(await ReportEngine.generate({ ...request, targetDate: new Date(2024, 4, 12, 18) })).toBe(first);
    // The limit itself is already too old: 15,000 - 0 is not below 15,000.
    now.mockReturnValue(15_000);
    const second = await ReportEngine.generate(request);
    expect(second).not.toBe(first);
    ReportEngine.clearCache();
    expect(await ReportEngine.generate(request)).not.toBe(second);
  });

  it.each<ReportGenerateOptions>([
    { customDateRange: { startDate: '2024-02-01', endDate: '2024-03-01' } },
    { customDateRange: { startDate: '2024-01-01', endDate: '2024-04-01' } },
    { targetDate: new Date(2024, 4, 13) },
    { options: { includePredictions: false } },
    { options: { minCyclesForTrend: 1 } },
  ])('keeps %j apart', async (change) => {
    const first = await ReportEngine.generate(request);
    expect(await ReportEngine.generate({ ...request, ...change })).not.toBe(first);
  });

  it('keeps no failure', async () => {
    const logs = periodsWithGaps([28]);
    // Both answers hold two records and so lead to the same key. Had the failure been stored, the
    // second call would return it.
    jest
      .spyOn(StorageService, 'readPeriodLogs')
      .mockResolvedValueOnce([logs[0], JSON.parse('{}')])
      .mockResolvedValue(logs);
    expect(await ReportEngine.generate(request)).toMatchObject({
      success: false,
      report: null,
      error: { code: 'CALCULATION_ERROR', message: 'A stored record has no date.' },
    });
    expect((await ReportEngine.generate(request)).success).toBe(true);
  });
});

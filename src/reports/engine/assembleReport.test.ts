import { periodsWithGaps } from '@test/periodHistories';
import { addDays, parseDateKey } from '@/base/dates';
import type { DailyLog, DailyLogs, PeriodLog } from '@/storage/types';
import type { CycleReport, ReportGenerateOptions, ReportTimeframe } from '../types';
import { assembleReport } from './assembleReport';
import { calculateCycleMetrics } from './cycleMetrics';
import { buildReportContext } from './reportContext';

type Entries = Omit<DailyLog, 'date'>;

const TODAY = parseDateKey('2026-06-30');

/** One day after the other, stored newest first so that nothing can lean on the stored order. */
function dailyLogs(entries: Entries[]): DailyLogs {
  const days = entries.map((entry, index) => ({ ...entry, date: addDays('2024-02-01', index) }));
  return Object.fromEntries(days.reverse().map((day) => [day.date, day]));
}

function reportOn(periods: PeriodLog[], entries: Entries[] = [], request: ReportGenerateOptions = {}): CycleReport {
  return assembleReport(
    buildReportContext(null, periods, dailyLogs(entries), 'all_time', undefined, TODAY),
    request,
    TODAY,
  );
}

const ids = (rows: { id: string }[]) => rows.map(({ id }) => id);
const emptyDays = (count: number): Entries[] => Array(count).fill({});

describe('the window', () => {
  it.each<[ReportTimeframe, string]>([
    ['current_cycle', '2024-03-29'],
    ['3m', '2026-04-01'],
    ['6m', '2026-01-01'],
    ['1y', '2025-06-30'],
    ['all_time', '2024-02-01'],
    ['custom', '2026-04-01'], // half a range is none
  ])('%s begins on %s', (timeframe, startDate) => {
    const periods = Object.freeze(periodsWithGaps([28], 5, '2024-03-01').reverse());
    const context = buildReportContext(null, periods, dailyLogs([{}]), timeframe, { startDate: '2020-01-01' }, TODAY);
    expect(context).toMatchObject({ startDate, endDate: '2026-06-30' });
  });

  it('takes what overlaps it by a day, and an ongoing period by its start', () => {
    const periods = [
      { id: 'ongoing', startDate: '2024-02-01' },
      { id: 'ended', startDate: '2024-01-28', endDate: '2024-02-02' },
      { id: 'later', startDate: '2024-02-04' },
    ];
    const context = buildReportContext(null, periods, dailyLogs(emptyDays(4)), 'custom', {
      startDate: '2024-02-02',
      endDate: '2024-02-03',
    });
    expect(context.label).toBe('2024-02-02 to 2024-02-03');
    expect(ids(context.filteredPeriodLogs)).toEqual(['ended']);
    expect(Object.keys(context.filteredDailyLogs)).toEqual(['2024-02-03', '2024-02-02']);
  });
});

it.each([
  [periodsWithGaps([28, 30]), 10, { scorePercent: 73, level: 'moderate', missingDataNotes: [] }],
  [periodsWithGaps([28, 28, 28, 28, 28]), 14, { scorePercent: 100, level: 'high' }],
  [
    periodsWithGaps([], 0),
    0,
    { scorePercent: 10, level: 'insufficient', totalPeriodDaysLogged: 1, missingDataNotesHi: { length: 3 } },
  ],
  [
    [...periodsWithGaps([], 20), { id: 'open', startDate: '2024-02-01' }],
    3,
    { scorePercent: 43, level: 'limited', totalPeriodDaysLogged: 1 },
  ],
])('data quality, case %#', (periods, dayCount, expected) => {
  expect(reportOn(periods, emptyDays(dayCount)).dataQuality).toMatchObject(expected);
});

describe('cycle figures', () => {
  it.each([
    [[28, 29], { averageCycleLength: 29, cycleVariabilityStdDev: 0.7 }], // around the whole average
    [[...Array(6).fill(28), ...Array(5).fill(29)], { averageCycleLength: 29, medianCycleLength: 28 }], // 28.45, 28.5, 29
    [
      [26, 34, 27, 35],
      { medianCycleLength: 31, cycleVariabilityStdDev: 4.1, regularity: 'slightly-variable', cycleLengthDelta: 1 },
    ],
    [[14, 40, 121], { minCycleLength: 40, maxCycleLength: 40, totalCyclesAnalyzed: 1, cycleVariabilityStdDev: 0 }],
    [[], { averageCycleLength: 33, recentCycleAverage: 33, cycleLengthDelta: 0 }],
  ])('gaps %j', (gaps, expected) => {
    expect(calculateCycleMetrics(periodsWithGaps(gaps), 33)).toMatchObject(expected);
  });

  it('count no cycle up to other bleeding, or from it', () => {
    const bleeding = { beforePregnancy: true, inPregnancy: true };
    const periods = periodsWithGaps([28, 17, 30]).map((period, place) => ({ ...period, ...(place === 2 && bleeding) }));
    expect(calculateCycleMetrics(periods, 33)).toMatchObject({ totalCyclesAnalyzed: 1, averageCycleLength: 28 });
  });

  it('takes the later of two logs with one start, yet reports both as logged', () => {
    const { cycleMetrics } = reportOn([...periodsWithGaps([], 3), ...periodsWithGaps([], 7)]);
    expect(cycleMetrics).toMatchObject({ averagePeriodDuration: 7, totalPeriodsCount: 2 });
  });

  it('charts the last six, a gap under its later month', () => {
    const [cycles, durations] = reportOn(periodsWithGaps([29, 29, 30, 31, 32, 33, 34])).charts;
    expect(cycles).toMatchObject({ data: [29, 30, 31, 32, 33, 34], labels: { 0: 'Mar 24', 5: 'Aug 24' } });
    expect(durations?.data).toEqual([5, 5, 5, 5, 5, 5]);
  });

  it.each([
    [[39], []],
    [[39, 39], ['Prolonged']],
    [[20, 20], ['Shortened']],
    [[22, 34, 22, 34], []],
    [[30, 50], ['Prolonged']],
    [
      [30, 50, 40],
      ['Prolonged', 'High'],
    ],
  ])('gaps %j raise the flags %j', (gaps, flags) => {
    expect(reportOn(periodsWithGaps(gaps)).doctorSummary.redFlagsNoted.map((flag) => flag.split(' ')[0])).toEqual(
      flags,
    );
  });
});

describe('daily records', () => {
  it('averages the plausible readings', () => {
    const { healthMetrics } = reportOn(
      [],
      [
        { weightKg: 62.25, temperatureC: 34, waterMl: 0, waterGlasses: 6, sleepHours: 7 },
        { weightKg: 61, temperatureC: 36.6, waterMl: 3700, intercourse: { hasHad: true } },
        { weightKg: 250, temperatureC: 42, sleepHours: 0, intercourse: { hasHad: false } },
      ],
    );
    expect(healthMetrics).toMatchObject({
      averageWaterLiters: 2.6,
      waterGoalCompletionPercent: 100,
      averageSleepHours: 7,
      averageTemperatureC: 36.6,
      latestWeightKg: 61,
      weightDeltaKg: -1.2, // -1.25 goes up
      intercourseLoggedDays: 1,
    });
  });

  it('counts spellings of a symptom as one, and keeps ties in the order met', () => {
    const { symptoms } = reportOn(
      [],
      [{ physicalSymptoms: ['back-pain', 'constructor'] }, { physicalSymptoms: ['थकान', ' Back Pain'] }],
    );
    expect(symptoms.map(({ name, nameHi, percentageOfLogs }) => [name, nameHi, percentageOfLogs])).toEqual([
      ['Back Pain', 'पीठ दर्द', 100],
      ['Fatigue', 'थकान', 50],
      ['Constructor', 'Constructor', 50],
    ]);
  });

  it.each([
    ['Cramps', 'पेट ऐंठन', 'पेट ऐंठन'],
    ['Breast Pain', 'छाती में दर्द', 'स्तनों में दर्द'], // as earlier versions called it
  ])('counts "%s" once a day, also where it is stored as "%s"', (name, stored, nameHi) => {
    const { symptoms } = reportOn([], [{ physicalSymptoms: [name, stored] }, { physicalSymptoms: [stored] }]);
    expect(symptoms).toMatchObject([{ name, nameHi, count: 2 }]);
  });

  it('gives a period the flow and the note that its first day got later', () => {
    const period: PeriodLog = { id: '1', startDate: '2024-02-01', flow: 'medium', notes: 'A' };
    expect(reportOn([period], [{ flow: 'heavy', notes: 'B' }]).periodHistory).toMatchObject([
      { flow: 'heavy', notes: 'B' },
    ]);
  });

  it('takes a supplement for no symptom', () => {
    const report = reportOn(
      [],
      [{ physicalSymptoms: ['iron_supplement', 'Cramps'] }, { physicalSymptoms: ['iron_supplement'] }],
    );
    expect(report.healthMetrics.totalSymptomsLogged).toBe(1);
    expect(report.doctorSummary.clinicalPoints).toContain('Most recurrent somatic/premenstrual symptoms: Cramps (1x).');
  });
});

describe('trends', () => {
  it.each([
    [[28, 28], 'insufficient_data', 'Log at least 3'],
    [[20, 30, 40], 'stable', 'remains steady'],
    [[28, 28, 28, 35, 36, 37], 'increasing', '36 days, which is 4 days longer than your historical average (32 days)'],
    [[36, 28, 28, 28], 'decreasing', 'which is 2 days shorter'],
  ])('gaps %j are %s', (gaps, direction, text) => {
    expect(reportOn(periodsWithGaps(gaps)).trends[0]).toMatchObject({
      direction,
      description: expect.stringContaining(text),
    });
  });

  it.each<[Entries[], string | undefined]>([
    [[1500, 1600, 2000, 2100].map((waterMl) => ({ waterMl })), 'Hydration improved by +500ml daily in recent entries.'],
    [[2000, 2000, 1100, 2000, 2000].map((waterMl) => ({ waterMl })), 'Hydration decreased by 300ml daily recently.'],
    [[2000, 2100, 2000, 2200].map((waterMl) => ({ waterMl })), 'Daily hydration is steady at ~2.1L per logged day.'],
    [Array(4).fill({ waterGlasses: 8 }), undefined],
    [[{ weightKg: 60 }, { weightKg: 60.9 }], 'Weight remains stable at 60.9 kg over the reporting window.'],
    [[{ weightKg: 60 }, { weightKg: 59 }], 'Weight change of -1 kg recorded during this period.'],
    [[{ weightKg: 60 }, { weightKg: 61.5 }], 'Weight change of +1.5 kg recorded during this period.'],
  ])('%j', (entries, description) => {
    expect(reportOn([], entries).trends[1]?.description).toBe(description);
  });
});

describe('insights and sections', () => {
  it.each([
    [[20, 40], []],
    [[28, 28, 28], ['cycle_regularity_high']],
    [[36, 28, 28, 28], ['cycle_regularity_moderate']],
    [
      [40, 28, 28, 28],
      ['cycle_regularity_variable', 'recent_cycles_shorter'],
    ],
    [
      [20, 32, 32, 32],
      ['cycle_regularity_variable', 'recent_cycles_longer'],
    ],
  ])('gaps %j give %j', (gaps, expected) => {
    expect(ids(reportOn(periodsWithGaps(gaps)).insights)).toEqual(expected);
  });

  it.each([
    [1180, ['hydration_room_for_improvement']],
    [1200, []],
    [1580, []],
    [1600, ['hydration_excellent']],
  ])('%i ml a day give %j', (waterMl, expected) => {
    expect(ids(reportOn(periodsWithGaps([28]), [{ waterMl, physicalSymptoms: ['Acne'] }]).insights)).toEqual(expected);
  });

  it('recommends in the order of the insights that have something to recommend', () => {
    const report = reportOn(
      periodsWithGaps([28, 28, 28], 0),
      Array(2).fill({ physicalSymptoms: ['Acne'], waterMl: 2000 }),
    );
    expect(ids(report.recommendations)).toEqual([
      'rec_cycle_regularity_high',
      'rec_top_symptom_frequency',
      'rec_data_quality_refinement',
    ]);
    expect(report.summary.keyBulletPoints).toEqual([
      'Cycle Rhythm: REGULAR (variability ±0 days)',
      'Primary Symptom: Acne (2 logs)',
      'Hydration: 2L daily average (100% goal)',
      'Data Integrity: Limited History (3 completed cycles)',
    ]);
  });

  it('hides the insights from a doctor, and trends without a second period', () => {
    const { sections } = reportOn(periodsWithGaps([]), [{}], { type: 'DOCTOR_REPORT' });
    expect(ids(sections.filter(({ isVisible }) => !isVisible))).toEqual(['trends', 'insights']);
  });
});

import { periodsWithGaps } from '@test/periodHistories';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { addDays, parseDateKey as day, daysBetween } from '@/base/dates';
import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS } from '@/storage/keys';
import { changeRecords } from '@/storage/records';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog, UserProfile } from '@/storage/types';
import { calculateCyclePrediction } from './cyclePrediction';
import { buildDelayRecommendations } from './delayAdvice';
import { forecastsAhead } from './forecast';

/** The last begins on 25 April 2024; the next is due on 23 May. */
const REGULAR = periodsWithGaps([28, 29, 27, 29]);

const predict = (logs: PeriodLog[], today: string, profile: Partial<UserProfile> = {}, language = 'en') =>
  calculateCyclePrediction({ ...SAMPLE_PROFILE, ...profile }, logs, day(today), language);

describe('dates and phases', () => {
  it('counts from today until a period is logged', () => {
    expect(calculateCyclePrediction(null, [], new Date(2024, 4, 1, 23, 59))).toMatchObject({
      currentCycleDay: 1,
      currentPhase: 'follicular',
      phaseDisplayName: 'Ready to Track',
      lastPeriodStartDate: null,
      nextPeriodDate: day('2024-05-29'),
      predictedWindowFormatted: 'May 27 – May 31',
    });
  });

  it('places the windows around the expected day', () => {
    expect(predict(REGULAR, '2024-05-01')).toMatchObject({
      daysUntilNextPeriod: 22,
      expectedNextPeriodEndDate: day('2024-05-27'),
      ovulationDate: day('2024-05-09'),
      fertileWindowStart: day('2024-05-04'),
      pmsWindowStart: day('2024-05-18'),
      pmsWindowEnd: day('2024-05-22'),
      predictedWindowFormatted: 'May 22 – May 24',
      predictionRangeDays: 3,
      cycleVariabilityCoeff: 2.9,
    });
    expect(predict(REGULAR, '2024-05-01', { lutealPhaseLength: 8 }).ovulationDate).toEqual(day('2024-05-13'));
  });

  it('widens the window of a history without spread, but not its forecasts', () => {
    const { predictionRangeDays, futureCycles } = predict(periodsWithGaps([28, 28]), '2024-03-01');
    expect(predictionRangeDays).toBe(5);
    expect(futureCycles.map((cycle) => daysBetween(cycle.expectedStartDate, cycle.confidenceWindowEnd))).toEqual([
      1, 1, 2, 2, 3, 4,
    ]);
    expect(futureCycles[5]).toMatchObject({
      cycleIndex: 6,
      expectedStartDate: day('2024-08-14'),
      monthName: 'August 2024',
    });
  });

  it.each([
    ['2024-05-01', '2024-05-23'],
    ['2024-05-23', '2024-05-23'],
    ['2024-05-24', '2024-06-20'], // a day late
    ['2024-08-11', '2024-08-15'], // 80 days late
  ])('on %s forecasts six periods, the first on %s', (today, first) => {
    const cycles = forecastsAhead(predict(REGULAR, today), day(today));
    expect([cycles.length, cycles[0]?.expectedStartDate]).toEqual([6, day(first)]);
  });

  it.each([
    ['2024-04-20', 'menstrual', 1, false], // the latest log lies ahead
    ['2024-04-29', 'menstrual', 5, true],
    ['2024-04-30', 'follicular', 6, false],
    ['2024-05-04', 'ovulatory', 10, false],
    ['2024-05-09', 'ovulatory', 15, false],
    ['2024-05-17', 'luteal', 23, false],
    ['2024-05-18', 'pms', 24, false],
    ['2024-05-23', 'pms', 29, false], // due, not late
    ['2024-05-24', 'pms', 30, false],
  ])('%s is %s, day %i', (today, currentPhase, currentCycleDay, isPeriodActive) => {
    expect(predict(REGULAR, today)).toMatchObject({ currentPhase, currentCycleDay, isPeriodActive });
  });

  it('leaves out a period that was logged while the clock was a year ahead', () => {
    const wrong = { id: 'wrong', startDate: '2025-05-01' };
    const { lastPeriodStartDate, daysUntilNextPeriod } = predict([...REGULAR, wrong], '2024-05-01');
    expect([lastPeriodStartDate, daysUntilNextPeriod]).toEqual([day('2024-04-25'), 22]);
  });

  it('lets a period without an end run for the usual length', () => {
    const logs = periodsWithGaps([], 0);
    expect(predict(logs, '2024-01-07').isPeriodActive).toBe(true);
    expect(predict(logs, '2024-01-08').isPeriodActive).toBe(false);
  });

  it('is never late while a period runs', () => {
    expect(predict(periodsWithGaps([], 100), '2024-03-01')).toMatchObject({
      isLate: false,
      nextPeriodDate: day('2024-02-28'),
    });
  });
});

describe('a late period', () => {
  it.each([
    [3, false, 'mild', 'Period 3 Days Late (Mild Delay)'],
    [4, false, 'moderate', 'Period 4 Days Delayed (Moderate Delay)'],
    [5, true, 'mild', 'Period 5 Days Delayed (Moderate Delay)'],
    [8, false, 'high', 'Significant Delay (8 Days Late)'],
    [12, true, 'moderate', 'Significant Delay (12 Days Late)'],
    [15, false, 'extended_cycle', 'Period Delayed by 15 Days'],
    [21, true, 'high', 'Period Delayed by 21 Days'],
    [36, true, 'extended_cycle', 'Extended Period Delay (36 Days Late)'],
  ])('%i days late, PCOS mode %s, is %s', (daysLate, pcosMode, lateSeverity, phaseDisplayName) => {
    expect(predict(REGULAR, addDays('2024-05-23', daysLate), { pcosMode })).toMatchObject({
      daysLate,
      lateSeverity,
      phaseDisplayName,
      nextPeriodDate: day('2024-05-23'),
      daysUntilNextPeriod: 0,
    });
  });

  it('takes its grade from the mode and its advice from the history', () => {
    const logs = periodsWithGaps([50]);
    expect(predict(logs, '2024-04-16').lateSeverity).toBe('moderate');
    expect(predict(logs, '2024-06-01').delayRecommendation?.medicalAdvisory).toMatch(/^PCOS Indicator/);
  });

  it('words one day in the singular, with an English date in both languages', () => {
    expect(buildDelayRecommendations(1, day('2024-03-05'), 28, false).title).toBe('Period 1 Day Late (Mild Delay)');
    expect(buildDelayRecommendations(1, day('2024-03-05'), 28, true).subtitle).toContain('Mar 5');
    expect(buildDelayRecommendations(-1, day('2024-03-05'), 28, false)).toMatchObject({
      severity: 'none',
      actionableTips: [],
    });
  });
});

describe('confidence and insights', () => {
  it.each([
    [[], 'insufficient', 'Limited Data', /^Log a few/],
    [[28], 'limited', 'Limited', /single recorded/],
    [[25, 30], 'moderate', 'Moderate', /fairly consistent/],
    [[25, 31], 'moderate', 'Moderate', /vary by/],
    [[25, 28, 30, 32], 'moderate', 'Moderate', /vary by/],
    [[25, 28, 31, 31], 'high', 'High', /fairly consistent/],
    [[23, 33, 23, 33], 'moderate', 'Moderate', /vary by/],
    [[23, 34, 23, 34], 'moderate', 'Variable', /vary by/],
  ])('gaps %j are graded %s, "%s"', (gaps, confidenceTier, confidenceBadgeText, suggestion) => {
    const prediction = predict(periodsWithGaps(gaps), '2024-01-04');
    expect(prediction).toMatchObject({
      confidenceTier,
      confidenceBadgeText,
      intelligentSuggestion: expect.stringMatching(suggestion),
    });
  });

  it.each([
    ['2024-05-19', false],
    ['2024-05-20', true],
    ['2024-05-24', false],
  ])('on %s the period is approaching: %s', (today, expected) => {
    expect(predict(REGULAR, today).intelligentSuggestion.includes('approaching')).toBe(expected);
  });

  it.each([
    [20, ['High predictive', 'Shortened cycle']],
    [21, ['High predictive']],
    [35, ['High predictive']],
    [45, ['High predictive', 'Extended cycle', 'Consistent prolonged']],
  ])('a cycle of %i days gives the insights %j', (gap, openings) => {
    const { healthInsights } = predict(periodsWithGaps([gap]), '2024-03-01');
    expect(healthInsights.map((text) => text.split(' ', 2).join(' '))).toEqual(openings);
  });

  it('speaks Hindi on request, with the suggestion and the guide in both languages', () => {
    expect(predict(REGULAR, '2024-05-12', {}, 'hi')).toMatchObject({
      phaseDisplayName: 'ल्यूटियल चरण',
      confidenceLabel: 'उच्च विश्वास (4 सुसंगत चक्र)',
      intelligentSuggestion: 'Your recent cycles are fairly consistent.',
      intelligentSuggestionHi: 'आपके हाल के चक्र काफी सुसंगत हैं।',
      partnerCareGuide: { summary: expect.stringMatching(/^Progesterone/) },
    });
  });
});

describe('keeping the learned lengths', () => {
  const LOGS = periodsWithGaps([31, 31, 31], 6);
  const queueDrained = () => changeRecords(async () => undefined);

  beforeEach(() => StorageService.saveProfile(SAMPLE_PROFILE));

  it('sets them on the given profile and stores them beside what was saved meanwhile', async () => {
    const held = { ...SAMPLE_PROFILE };
    await StorageService.saveProfile({ ...held, name: 'Meera' });
    calculateCyclePrediction(held, LOGS);
    expect(held).toMatchObject({ avgCycleLength: 31, avgPeriodLength: 6 });
    await queueDrained();
    expect(await StorageService.getProfile()).toMatchObject({ name: 'Meera', avgCycleLength: 31, avgPeriodLength: 6 });
  });

  it.each([
    ['an erased profile', () => keyValueStore.removeItem(STORAGE_KEYS.PROFILE), LOGS],
    ['lengths set meanwhile', () => StorageService.saveProfile({ ...SAMPLE_PROFILE, avgPeriodLength: 3 }), LOGS],
    ['the lengths of someone with two cycles', queueDrained, LOGS.slice(1)],
  ])('leaves %s alone', async (_, meanwhile, logs) => {
    await meanwhile();
    const write = jest.spyOn(keyValueStore, 'setItem');
    calculateCyclePrediction({ ...SAMPLE_PROFILE }, logs);
    await queueDrained();
    expect(write).not.toHaveBeenCalled();
  });

  it('settles, so that screens which predict on every change come to rest', async () => {
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, avgCycleLength: 35 });
    const write = jest.spyOn(keyValueStore, 'setItem');
    for (let run = 0; run < 8; run++) {
      calculateCyclePrediction(await StorageService.getProfile(), periodsWithGaps([29, 29, 29]));
      await queueDrained();
    }
    expect(write.mock.calls.map(([, text]) => JSON.parse(text).avgCycleLength)).toEqual([29]);
  });

  it.each([[[]], [[35]], [[35, 35]], [[30, 30, 30]]])(
    'is as before once a period after the gaps %j is taken back',
    async (gaps) => {
      await StorageService.saveProfile({ ...SAMPLE_PROFILE, avgCycleLength: 35, avgPeriodLength: 6 });
      const logs = periodsWithGaps(gaps, 0);
      const today = addDays(logs.at(-1)?.startDate ?? '', 19);
      async function profileAfter(periods: PeriodLog[]) {
        calculateCyclePrediction(await StorageService.getProfile(), periods, day(today));
        await queueDrained();
        return StorageService.getProfile();
      }

      const before = await profileAfter(logs);
      await profileAfter([...logs, { id: 'slip', startDate: addDays(today, -1), endDate: today }]);
      expect(await profileAfter(logs)).toEqual(before);
    },
  );

  it('is as before once a period that she has just added between older ones is taken back', async () => {
    const logs = periodsWithGaps([35, 35]);
    const today = day('2024-04-10');
    const profile = { ...SAMPLE_PROFILE, avgCycleLength: 35 };
    calculateCyclePrediction(profile, [...logs, { id: String(today.getTime()), startDate: '2024-01-20' }], today);
    expect(profile.avgCycleLength).toBe(35);
  });

  it('still predicts when the store fails', async () => {
    jest.spyOn(keyValueStore, 'setItem').mockRejectedValue(new Error('disk full'));
    expect(calculateCyclePrediction({ ...SAMPLE_PROFILE }, LOGS).calculatedAvgCycleLength).toBe(31);
    await queueDrained();
  });
});

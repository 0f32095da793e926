import { SAMPLE_PROFILE } from '@test/sampleData';
import { parseDateKey } from '@/base/dates';
import type { PeriodLog } from '@/storage/types';
import { isCyclePaused } from './cyclePause';
import { calculateCyclePrediction } from './cyclePrediction';
import { phaseOf } from './trackedCycle';

const period = (startDate: string, beforePregnancy?: boolean): PeriodLog => ({
  id: startDate,
  startDate,
  beforePregnancy,
});
const predict = (periods: PeriodLog[], today: string) => calculateCyclePrediction(null, periods, parseDateKey(today));

const UNTIL_PREGNANCY = [period('2026-01-01'), period('2026-01-29', true)];
const AFTER_LOSS = [...UNTIL_PREGNANCY, period('2026-05-05')];

it('counts no cycle from a period that a pregnancy has followed', () => {
  const prediction = predict(UNTIL_PREGNANCY, '2026-11-20');
  expect(prediction).toMatchObject({ lastPeriodStartDate: null, isLate: false, delayRecommendation: null });
  expect(isCyclePaused({ prediction })).toBe(true);
});

it('pauses the cycle from the first day of a pregnancy, whatever is logged', () => {
  const prediction = predict(AFTER_LOSS, '2026-05-10');
  expect(isCyclePaused({ profile: { isPregnancyMode: true }, prediction })).toBe(true);
  expect(isCyclePaused({ profile: { isPregnancyMode: false }, prediction })).toBe(false);
});

it('learns nothing from a gap that holds a pregnancy', () => {
  expect(predict(AFTER_LOSS, '2026-05-10')).toMatchObject({
    calculatedAvgCycleLength: 28,
    currentCycleDay: 6,
    pcosAlertFlag: false,
  });
});

it('learns no cycle that ended with other bleeding', () => {
  const bleeding = { ...period('2026-05-22', true), inPregnancy: true };
  const periods = [...AFTER_LOSS, bleeding, period('2026-06-20')];
  expect(predict(periods, '2026-06-21').calculatedAvgCycleLength).toBe(28);
});

it.each([
  ['2026-04-07', 'unknown'], // one cycle before the latest period
  ['2026-01-13', 'unknown'], // four cycles before it, and within one that was logged
  ['2026-06-02', 'period-predicted'],
])('projects no cycle back into a pregnancy or beyond it: %s is %s', (day, phase) => {
  const cycle = { periods: AFTER_LOSS, prediction: predict(AFTER_LOSS, '2026-05-10') };
  expect(phaseOf(parseDateKey(day), cycle)).toBe(phase);
});

it.each([
  ['2026-01-29', 'period-logged'],
  ['2026-03-01', 'unknown'], // spotting, weeks into the pregnancy
  ['2026-03-02', 'unknown'],
])('names no phase for what was logged within a pregnancy: %s is %s', (day, phase) => {
  const spotting = { ...period('2026-03-01', true), endDate: '2026-03-02', inPregnancy: true };
  const periods = [...UNTIL_PREGNANCY, spotting, period('2026-05-05')];
  const prediction = predict(periods, '2026-05-10');
  expect(phaseOf(parseDateKey(day), { periods, prediction })).toBe(phase);
});

it('names no phase either for the period on which she enters the mode', () => {
  const periods = [period('2026-01-01'), period('2026-01-29', true)];
  const profile = { ...SAMPLE_PROFILE, isPregnancyMode: true, pregnancies: [{ from: '2026-01-29' }] };
  const cycle = { profile, periods, prediction: predict(periods, '2026-01-29') };
  expect(phaseOf(parseDateKey('2026-01-29'), cycle)).toBe('unknown');
  expect(phaseOf(parseDateKey('2026-01-01'), cycle)).toBe('period-logged');
});

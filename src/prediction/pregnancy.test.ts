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

it.each([
  ['2026-04-07', 'unknown'], // one cycle before the latest period
  ['2026-01-13', 'unknown'], // four cycles before it, and within one that was logged
  ['2026-06-02', 'period-predicted'],
])('projects no cycle back into a pregnancy or beyond it: %s is %s', (day, phase) => {
  const cycle = { periods: AFTER_LOSS, prediction: predict(AFTER_LOSS, '2026-05-10') };
  expect(phaseOf(parseDateKey(day), cycle)).toBe(phase);
});

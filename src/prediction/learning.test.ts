import { periodsWithGaps } from '@test/periodHistories';
import { SAMPLE_PROFILE } from '@test/sampleData';
import type { PeriodLog, UserProfile } from '@/storage/types';
import { normalizeGapForMissedLogs, readPeriods } from './history';
import { learnCycle } from './learning';

const learn = (logs: PeriodLog[], profile: Partial<UserProfile> = {}) =>
  learnCycle({ ...SAMPLE_PROFILE, ...profile }, readPeriods(logs));

it.each([
  [[], 100, 90, 78.5],
  [[14], 28, 28, 78.5], // too close to be a cycle
  [[15], 28, 18, 85],
  [[120], 28, 90, 85],
  [[121], 28, 28, 78.5], // a break in the records
  [[28], 32, 31, 85], // a length that she chose keeps its say
  [[30, 32], 28, 32, 90], // 31.5 goes up
  [[28, 39], 28, 37, 90],
  [[30, 32], 35, 33, 90],
  [[28, 29, 27, 29], 40, 28, 92],
  [[15, 60, 120], 28, 90, 82], // too few usual gaps to leave any out
])(
  'gaps %j over a baseline of %i give a cycle of %i at confidence %d',
  (gaps, avgCycleLength, cycleLength, confidence) => {
    expect(learn(periodsWithGaps(gaps), { avgCycleLength })).toMatchObject({ cycleLength, confidence });
  },
);

it.each([
  [[28], 7, 5, 7],
  [[28], 7, 4, 5],
  [[28], 1, 6, 6], // one day is no duration
  [[28], 15, 6, 6],
  [[28, 28, 28], 14, 4, 10],
])(
  'gaps %j with periods of %i days over a baseline of %i give a period of %i',
  (gaps, days, avgPeriodLength, expected) => {
    expect(learn(periodsWithGaps(gaps, days), { avgPeriodLength }).periodLength).toBe(expected);
  },
);

it('takes the period length of a long history from its last three', () => {
  const logs = [...periodsWithGaps([28, 28], 9, '2023-10-11'), ...periodsWithGaps([28, 28], 3)];
  expect(learn(logs).periodLength).toBe(3);
});

it('learns without an outlier, but counts it in the spread and the averages', () => {
  expect(learn(periodsWithGaps([28, 29, 90, 28]))).toMatchObject({
    cycleLength: 28,
    outlierCount: 1,
    spread: 26.7,
    regularity: 'irregular',
    breakdown: { rawMeanGap: 44, trimmedMeanGap: 29, recencyWeightedGap: 45 },
  });
});

it('measures outliers from the upper of two middle gaps', () => {
  expect(learn(periodsWithGaps([20, 30, 40, 50, 55, 22])).outlierCount).toBe(2);
});

it.each([
  [[44], false],
  [[45], true],
  [[36, 36], false],
  [[28, 36, 36, 36], true],
  [[22, 34, 22, 34], false], // a spread of exactly 6
  [[22, 35, 22, 35], true],
  [[20, 35, 20], false], // wide, but too few
])('gaps %j show a PCOS pattern: %s', (gaps, expected) => {
  expect(learn(periodsWithGaps(gaps)).hasPcosPattern).toBe(expected);
});

it.each([
  [44, 28, 44, 0],
  [45, 28, 23, 1],
  [67, 28, 34, 1],
  [68, 28, 23, 2],
  [95, 0, 32, 2],
  [96, 28, 96, 0],
  [70, 35, 70, 0],
])(
  'a gap of %i over a baseline of %i counts as %i with %i missed logs',
  (gap, baseline, effectiveGap, missedLogCount) => {
    expect(normalizeGapForMissedLogs(gap, baseline, true)).toMatchObject({ effectiveGap, missedLogCount });
  },
);

it('infers missed logs only when the profile allows it', () => {
  const logs = periodsWithGaps([56, 84]);
  expect(learn(logs, { autoInferMissedLogs: true })).toMatchObject({
    cycleLength: 28,
    missedLogCount: 3,
    latestGapWithMissedLog: 84,
  });
  expect(learn(logs)).toMatchObject({ missedLogCount: 0, latestGapWithMissedLog: null });
});

it('minds neither the order of the logs nor damaged entries', () => {
  const logs = periodsWithGaps([26, 31, 29]);
  const damaged = JSON.parse('[null, {}, {"startDate": "2024-02-30", "endDate": "2024-03-09"}]');
  expect(learn([...damaged, ...logs].reverse())).toEqual(learn(logs));
});

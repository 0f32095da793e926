/*
 * Describes how cycle length, period duration, water intake and weight move over the reporting
 * window. Cycle and weight changes arrive already calculated, while the water change is worked out
 * here from the daily logs. Three of the rows pass their change through one shared function that
 * compares it with a threshold and picks the matching text. Rows without enough data are null and
 * are filtered out at the end, except for the cycle length, which then says so instead.
 */
import { mean } from '@/base/numbers';
import { roundHalfUp, roundToTenth } from '@/base/rounding';
import type { Bilingual } from '@/base/text';
import type { DailyLog, DailyLogs } from '@/storage/types';
import type { CycleMetrics, HealthMetrics, ReportTrend } from '../types';
import { daysOldestFirst } from './chronology';
import { readings } from './healthMetrics';

type Direction = 'increasing' | 'decreasing' | 'stable';

const TITLES = {
  cycle_length: { title: 'Cycle Length Trajectory', titleHi: 'मासिक चक्र लंबाई रुझान' },
  period_duration: { title: 'Flow Duration Stability', titleHi: 'प्रवाह अवधि स्थिरता' },
  hydration: { title: 'Hydration Consistency', titleHi: 'जल सेवन निरंतरता' },
  weight: { title: 'Weight Variation', titleHi: 'वजन परिवर्तन' },
};

const heading = (metricKey: ReportTrend['metricKey']) => ({ metricKey, ...TITLES[metricKey] });

/** Words a change by its direction; one smaller than `threshold` counts as none. */
function describeChange(delta: number, threshold: number, texts: Record<Direction, Bilingual>) {
  // Zero lands on 'decreasing' here, which does no harm as long as the threshold is above zero and
  // the next line makes it 'stable'.
  const moving = delta > 0 ? 'increasing' : 'decreasing';
  // A change exactly on the threshold counts as movement: with a threshold of 2, a delta of -2 is
  // decreasing and 1 is stable.
  const direction: Direction = Math.abs(delta) >= threshold ? moving : 'stable';
  // The delta keeps its sign, even when the direction is stable.
  return { direction, description: texts[direction].en, descriptionHi: texts[direction].hi, deltaValue: delta };
}

function cycleLengthTrend(cycle: CycleMetrics, minCycles: number): ReportTrend {
  const { recentCycleAverage: recent, historicalCycleAverage: usual, totalCyclesAnalyzed: sampleSize } = cycle;
  // Too few cycles still produce a row, with a null delta, so that the user learns what is needed.
  if (sampleSize < minCycles) {
    return {
      ...heading('cycle_length'),
      direction: 'insufficient_data',
      description: 'Log at least 3 consecutive cycles to observe meaningful cycle length trends.',
      descriptionHi: 'अर्थपूर्ण चक्र रुझान देखने के लिए कम से कम 3 निरंतर चक्र दर्ज करें।',
      deltaValue: null,
      sampleSize,
    };
  }
  // The sentence already says longer or shorter, so the number in it goes without a sign.
  const days = Math.abs(cycle.cycleLengthDelta);
  const differing = (en: string, hi: string): Bilingual => ({
    en: `Your recent cycles have averaged ${recent} days, which is ${days} days ${en} than your historical average (${usual} days).`,
    hi: `आपके हाल के चक्र औसतन ${recent} दिन के रहे हैं, जो आपके ऐतिहासिक औसत (${usual} दिन) से ${days} दिन ${hi} है।`,
  });
  const change = describeChange(cycle.cycleLengthDelta, 2, {
    increasing: differing('longer', 'अधिक'),
    decreasing: differing('shorter', 'कम'),
    stable: {
      en: 'Your cycle length remains steady with low variance compared to your baseline.',
      hi: 'आपका चक्र अंतराल आपके पिछले औसत के अनुसार स्थिर बना हुआ है।',
    },
  });
  return { ...heading('cycle_length'), ...change, sampleSize };
}

function periodDurationTrend(cycle: CycleMetrics): ReportTrend | null {
  const { averagePeriodDuration: average, minPeriodDuration: min, maxPeriodDuration: max } = cycle;
  // An average of zero means that there is no duration to describe.
  if (cycle.totalCyclesAnalyzed < 2 || average <= 0) return null;
  // The direction is fixed, since this row describes a spread and not a movement. Durations from 4
  // to 6 days give a delta value of 2.
  return {
    ...heading('period_duration'),
    direction: 'stable',
    description: `Period flow duration typically lasts ${average} days (ranging from ${min} to ${max} days).`,
    descriptionHi: `पीरियड प्रवाह अवधि आमतौर पर ${average} दिन रहती है (न्यूनतम ${min} से अधिकतम ${max} दिन)।`,
    deltaValue: max - min,
    sampleSize: cycle.totalCyclesAnalyzed,
  };
}

function hydrationTrend(oldestFirst: DailyLog[]): ReportTrend | null {
  const amounts = readings(oldestFirst, (day) => day.waterMl);
  // Four readings are the least that put two into each half.
  if (amounts.length < 4) return null;
  // For an odd number the extra reading goes to the recent half. With 1500, 1500, 2000, 2000 and
  // 2000 ml the means are 1500 and 2000, so the delta is 500 and passes the threshold of 300.
  const half = Math.floor(amounts.length / 2);
  const recent = mean(amounts.slice(half));
  const delta = roundHalfUp(recent - mean(amounts.slice(0, half)));
  const ml = Math.abs(delta);
  // The steady text quotes the average of the recent half, not of the whole window.
  const litres = roundToTenth(recent / 1000);
  const change = describeChange(delta, 300, {
    increasing: {
      en: `Hydration improved by +${ml}ml daily in recent entries.`,
      hi: `हाल की प्रविष्टियों में दैनिक जल सेवन में +${ml}ml की वृद्धि देखी गई।`,
    },
    decreasing: {
      en: `Hydration decreased by ${ml}ml daily recently.`,
      hi: `हाल की प्रविष्टियों में दैनिक जल सेवन में ${ml}ml की कमी देखी गई।`,
    },
    stable: {
      en: `Daily hydration is steady at ~${litres}L per logged day.`,
      hi: `दैनिक जल सेवन ~${litres}L प्रति लॉग दिवस पर स्थिर है।`,
    },
  });
  return { ...heading('hydration'), ...change, sampleSize: amounts.length };
}

function weightTrend({ latestWeightKg, weightDeltaKg }: HealthMetrics, days: DailyLog[]): ReportTrend | null {
  // Both are null when no usable weight was logged. A single reading gives a change of about zero
  // and so a stable row.
  if (latestWeightKg === null || weightDeltaKg === null) return null;
  // A negative number brings its own minus, so only the plus has to be added.
  const signed = weightDeltaKg > 0 ? `+${weightDeltaKg}` : weightDeltaKg;
  // One text serves both directions, because the signed number in it already tells them apart.
  const changed = {
    en: `Weight change of ${signed} kg recorded during this period.`,
    hi: `इस अवधि के दौरान वजन में ${signed} kg का बदलाव दर्ज किया गया।`,
  };
  const change = describeChange(weightDeltaKg, 1, {
    increasing: changed,
    decreasing: changed,
    stable: {
      en: `Weight remains stable at ${latestWeightKg} kg over the reporting window.`,
      hi: `रिपोर्टिंग अवधि के दौरान वजन ${latestWeightKg} kg पर स्थिर रहा है।`,
    },
  });
  return { ...heading('weight'), ...change, sampleSize: readings(days, (day) => day.weightKg).length };
}

/** Compares the recent part of the window with the earlier one. The cycle length always has a row. */
export function analyzeTrends(
  cycle: CycleMetrics,
  health: HealthMetrics,
  dailyLogs: DailyLogs,
  minCycles = 3,
): ReportTrend[] {
  // The water trend splits this list into an earlier and a later half, so an unsorted list would
  // give it a meaningless direction.
  const days = daysOldestFirst(dailyLogs);
  return [
    cycleLengthTrend(cycle, minCycles),
    periodDurationTrend(cycle),
    hydrationTrend(days),
    weightTrend(health, days),
  ].filter((trend) => trend !== null);
}

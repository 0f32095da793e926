import { mean, upperMedian } from '@/base/numbers';
import { roundToTenth } from '@/base/rounding';
import { DEFAULT_CYCLE_DAYS, DEFAULT_PERIOD_DAYS } from '@/storage/defaultLengths';
import { type Gap, lengthsOf } from './history';
import { weightedMean } from './statistics';

export const MIN_CYCLE_DAYS = 18;
export const MAX_CYCLE_DAYS = 90;

const MAX_DAYS_FROM_MEDIAN = 15;
const NEIGHBOUR_COUNT = 3;
/** How many days of difference in length one month of difference in season weighs. */
const DAYS_PER_MONTH_APART = 1.5;

export type Lengths = { cycle: number; period: number };
export type Estimate = Lengths & { method: string; confidence: number; outlierCount: number };

/** A baseline at its default was never chosen by the user, so it has no say beside her records. */
function fromFewGaps([older, newer]: number[], baseline: number) {
  const isUnset = baseline === DEFAULT_CYCLE_DAYS;
  if (older === undefined) return { cycle: baseline, confidence: 78.5 };
  if (newer === undefined) {
    return { cycle: isUnset ? older : 0.7 * baseline + 0.3 * older, confidence: 85 };
  }
  const recent = Math.abs(newer - older) >= 10 ? 0.15 * older + 0.85 * newer : (older + 3 * newer) / 4;
  return { cycle: isUnset ? recent : 0.4 * baseline + 0.6 * recent, confidence: 90 };
}

function periodFromShortHistory(durations: number[], baseline: number): number {
  if (durations.length === 0) return baseline;
  return baseline === DEFAULT_PERIOD_DAYS ? mean(durations) : 0.7 * baseline + 0.3 * mean(durations);
}

function withoutOutliers(gaps: Gap[]): Gap[] {
  const median = upperMedian(lengthsOf(gaps)) ?? 0;
  return gaps.filter(
    ({ effectiveGap: days }) =>
      days >= MIN_CYCLE_DAYS && days <= MAX_CYCLE_DAYS && Math.abs(days - median) <= MAX_DAYS_FROM_MEDIAN,
  );
}

function distanceBetween(a: Gap, b: Gap): number {
  const months = Math.abs(a.month - b.month);
  const season = DAYS_PER_MONTH_APART * Math.min(months, 12 - months);
  return Math.sqrt((a.effectiveGap - b.effectiveGap) ** 2 + season ** 2);
}

/** The earlier cycles most like the latest in length and season, each with the length that followed it. */
function nearestNeighbours(gaps: Gap[]) {
  const latest = gaps.at(-1);
  return gaps
    .flatMap((gap, index) => {
      const next = gaps[index + 1];
      return next && latest ? { distance: distanceBetween(gap, latest), followedBy: next.effectiveGap } : [];
    })
    .sort((a, b) => a.distance - b.distance)
    .slice(0, NEIGHBOUR_COUNT);
}

/** Exponential smoothing whose weight for the newest cycle grows with the history. */
function smoothed(lengths: number[]): number {
  return lengths.reduce((estimate, days, index) => {
    const weight = 1 / (1 + Math.exp(-0.25 * (index + 1)));
    return weight * days + (1 - weight) * estimate;
  });
}

function fromManyGaps(gaps: Gap[]) {
  const usual = withoutOutliers(gaps);
  const basis = usual.length >= 2 ? usual : gaps;
  const neighbours = nearestNeighbours(basis);
  const byNeighbours = weightedMean(
    neighbours.map(({ distance, followedBy }) => ({ value: followedBy, weight: 1 / (distance + 0.1) })),
  );
  const nearest = Math.min(...neighbours.map(({ distance }) => distance));
  return {
    cycle: 0.5 * byNeighbours + 0.5 * smoothed(lengthsOf(basis)),
    confidence: roundToTenth(Math.max(82, 95 - 1.2 * nearest)),
    outlierCount: gaps.length - usual.length,
  };
}

/** The lengths that the history suggests, neither rounded nor held within their limits yet. */
export function estimateLengths(gaps: Gap[], durations: number[], baseline: Lengths): Estimate {
  if (gaps.length < 3) {
    return {
      ...fromFewGaps(lengthsOf(gaps), baseline.cycle),
      period: periodFromShortHistory(durations, baseline.period),
      method: 'EWMA Recency Heuristic',
      outlierCount: 0,
    };
  }
  return {
    ...fromManyGaps(gaps),
    period: durations.length > 0 ? mean(durations.slice(-3)) : baseline.period,
    method: 'kNN + Recurrent Time-Series Ensemble',
  };
}

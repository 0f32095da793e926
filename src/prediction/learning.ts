import { DAY_MS, daysBetween } from '@/base/dates';
import { ascending, mean, sum } from '@/base/numbers';
import { clamp, roundHalfUp, roundToTenth } from '@/base/rounding';
import { DEFAULT_CYCLE_DAYS, DEFAULT_PERIOD_DAYS } from '@/storage/defaultLengths';
import type { PeriodLog, UserProfile } from '@/storage/types';
import { estimateLengths, type Lengths, MAX_CYCLE_DAYS, MIN_CYCLE_DAYS } from './estimators';
import { durationsOf, gapsBetween, lengthsOf, type Period, readPeriods } from './history';
import { deviationAround, regularityOf, weightedMean } from './statistics';
import type { AvgBreakdown, CycleRegularity } from './types';

export type StoredLengths = Pick<UserProfile, 'avgCycleLength' | 'avgPeriodLength'>;

export type LearnedCycle = {
  cycleLength: number;
  periodLength: number;
  gapCount: number;
  /** The standard deviation of all gaps, outliers included, to one decimal. */
  spread: number;
  regularity: CycleRegularity;
  hasPcosPattern: boolean;
  outlierCount: number;
  missedLogCount: number;
  latestGapWithMissedLog: number | null;
  method: string;
  confidence: number;
  breakdown: AvgBreakdown;
};

/** The lengths that the profile holds, or the usual ones. */
export function baselineOf(profile: UserProfile | null | undefined): Lengths {
  return {
    cycle: profile?.avgCycleLength || DEFAULT_CYCLE_DAYS,
    period: profile?.avgPeriodLength || DEFAULT_PERIOD_DAYS,
  };
}

function showsPcosPattern(lengths: number[], spread: number): boolean {
  return (
    (lengths.length >= 3 && lengths.slice(-3).every((days) => days > 35)) ||
    (lengths.length >= 4 && spread > 6) ||
    lengths.some((days) => days >= 45)
  );
}

function averagesOf(lengths: number[], baseline: number) {
  if (lengths.length === 0) return { rawMeanGap: baseline, recencyWeightedGap: baseline, trimmedMeanGap: baseline };
  const byRecency = lengths.map((value, index) => ({ value, weight: 1.3 ** index }));
  const trimmed = lengths.length >= 4 ? ascending(lengths).slice(1, -1) : lengths;
  return {
    rawMeanGap: roundHalfUp(mean(lengths)),
    recencyWeightedGap: roundHalfUp(weightedMean(byRecency)),
    trimmedMeanGap: roundHalfUp(mean(trimmed)),
  };
}

/** Learns the cycle and period lengths from the periods, oldest first, and describes their history. */
export function learnCycle(profile: UserProfile | null | undefined, periods: Period[]): LearnedCycle {
  const baseline = baselineOf(profile);
  const gaps = gapsBetween(periods, baseline.cycle, profile?.autoInferMissedLogs);
  const lengths = lengthsOf(gaps);
  const { cycle, period, ...estimate } = estimateLengths(gaps, durationsOf(periods), baseline);
  const cycleLength = clamp(roundHalfUp(cycle), MIN_CYCLE_DAYS, MAX_CYCLE_DAYS);
  const periodLength = clamp(roundHalfUp(period), 2, 10);
  const spread = lengths.length >= 2 ? roundToTenth(deviationAround(mean(lengths), lengths)) : 0;
  const withMissedLogs = gaps.filter((gap) => gap.isMissedLogInferred);

  return {
    ...estimate,
    cycleLength,
    periodLength,
    gapCount: gaps.length,
    spread,
    regularity: regularityOf(spread),
    hasPcosPattern: Boolean(profile?.pcosMode) || showsPcosPattern(lengths, spread),
    missedLogCount: sum(withMissedLogs.map((gap) => gap.missedLogCount)),
    latestGapWithMissedLog: withMissedLogs.at(-1)?.rawGap ?? null,
    breakdown: {
      ...averagesOf(lengths, baseline.cycle),
      userBaselineSetting: baseline.cycle,
      finalEnsembleAvg: cycleLength,
      avgPeriodDuration: periodLength,
    },
  };
}

/** The prediction raises its flag in the irregular-cycle mode too, whatever her records show. */
export const hasRecordedPcosPattern = (profile: UserProfile | null | undefined, logs: readonly PeriodLog[]): boolean =>
  learnCycle(profile && { ...profile, pcosMode: false }, readPeriods(logs)).hasPcosPattern;

const GAPS_TO_KEEP_LENGTHS = 3;
const DAYS_TO_TAKE_BACK = 15;

/**
 * The lengths that her profile is to hold. Learned ones replace hers only when they would also be learned from the
 * records alone without a period of the last days, or one logged since yesterday: she may take that one back, and hers
 * would be gone for good.
 */
export function lengthsToKeep(profile: UserProfile, periods: Period[], today: Date): StoredLengths {
  const { avgCycleLength, avgPeriodLength } = profile;
  const isJustLogged = ({ loggedAt }: Period) => today.getTime() - loggedAt < DAY_MS;
  const settled = periods.filter((one) => daysBetween(one.start, today) >= DAYS_TO_TAKE_BACK && !isJustLogged(one));
  if (gapsBetween(settled, DEFAULT_CYCLE_DAYS).length < GAPS_TO_KEEP_LENGTHS)
    return { avgCycleLength, avgPeriodLength };
  const { cycleLength, periodLength } = learnCycle(profile, periods);
  return {
    avgCycleLength: cycleLength,
    avgPeriodLength: durationsOf(settled).length > 0 ? periodLength : avgPeriodLength,
  };
}

export const haveSameLengths = (a: StoredLengths, b: StoredLengths): boolean =>
  a.avgCycleLength === b.avgCycleLength && a.avgPeriodLength === b.avgPeriodLength;

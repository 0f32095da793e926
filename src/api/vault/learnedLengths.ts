import { readPeriods } from '@/prediction/history';
import { learnCycle } from '@/prediction/learning';
import { usableCycleRecords } from '@/storage/cycleRecords';
import type { Fingerprints } from '@/storage/syncMemory';
import type { VaultBundle } from '@/storage/types';
import { ENTRY } from './fingerprints';

/** With few periods the prediction moves the lengths step by step; it has settled long before this. */
const MOST_STEPS = 30;

/**
 * The bundle with the lengths of the earlier state, if the prediction has made the present ones out of those.
 * That is no change of hers, and any phone learns the same again.
 */
export function withoutLearnedLengths(bundle: VaultBundle, earlier: Fingerprints): VaultBundle {
  const { profile } = bundle;
  const periods = readPeriods(usableCycleRecords({ periodLogs: bundle.periodLogs }).periodLogs ?? []);
  if (!profile || periods.length < 2) return bundle;

  // A number is short enough to be its own fingerprint.
  const before = {
    ...profile,
    avgCycleLength: Number(earlier[ENTRY.profile('avgCycleLength')]),
    avgPeriodLength: Number(earlier[ENTRY.profile('avgPeriodLength')]),
  };
  if (!before.avgCycleLength || !before.avgPeriodLength) return bundle;

  let step = before;
  for (let count = 0; count < MOST_STEPS; count++) {
    if (step.avgCycleLength === profile.avgCycleLength && step.avgPeriodLength === profile.avgPeriodLength) {
      return { ...bundle, profile: before };
    }
    const { cycleLength, periodLength } = learnCycle(step, periods);
    if (cycleLength === step.avgCycleLength && periodLength === step.avgPeriodLength) break;
    step = { ...step, avgCycleLength: cycleLength, avgPeriodLength: periodLength };
  }
  return bundle;
}

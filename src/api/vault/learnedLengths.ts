import { readPeriods } from '@/prediction/history';
import { haveSameLengths, lengthsToKeep } from '@/prediction/learning';
import { usableCycleRecords } from '@/storage/cycleRecords';
import { withMarks } from '@/storage/pregnancy';
import type { Fingerprints } from '@/storage/syncMemory';
import type { VaultBundle } from '@/storage/types';
import { ENTRY } from './fingerprints';

/**
 * The bundle with the lengths of the earlier state, if the prediction has made the present ones out of those.
 * That is no change of hers, and any phone learns the same again.
 */
export function withoutLearnedLengths(bundle: VaultBundle, earlier: Fingerprints): VaultBundle {
  const { profile, periodLogs } = bundle;
  if (!profile) return bundle;
  const periods = readPeriods(withMarks(usableCycleRecords({ periodLogs }).periodLogs ?? [], profile));

  // A number is short enough to be its own fingerprint.
  const before = {
    ...profile,
    avgCycleLength: Number(earlier[ENTRY.profile('avgCycleLength')]),
    avgPeriodLength: Number(earlier[ENTRY.profile('avgPeriodLength')]),
  };
  if (!before.avgCycleLength || !before.avgPeriodLength) return bundle;

  const learned = lengthsToKeep(before, periods, new Date());
  return haveSameLengths(learned, profile) ? { ...bundle, profile: before } : bundle;
}

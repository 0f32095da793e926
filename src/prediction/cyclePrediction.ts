import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog, UserProfile } from '@/storage/types';
import { readPeriods } from './history';
import { haveSameLengths, lengthsToKeep, type StoredLengths } from './learning';
import { predictCycle } from './predictCycle';
import type { CyclePrediction } from './types';

function rememberLengths(profile: UserProfile, learned: StoredLengths): void {
  const before = { ...profile };
  if (haveSameLengths(before, learned)) return;
  Object.assign(profile, learned);
  // Only these two fields, and only over the values that they were learned from: the caller's
  // profile may be out of date by the time this change has its turn.
  StorageService.updateProfile((stored) =>
    haveSameLengths(stored, before) ? { ...stored, ...learned } : stored,
  ).catch(
    ignoreFailure, // the next run learns them again
  );
}

/**
 * Predicts the cycle, then keeps the learned lengths, on `profile` and in the store, as the next
 * run's baseline. Because of that write, call it when loading and never while drawing.
 */
export function calculateCyclePrediction(
  profile: UserProfile | null | undefined,
  logs: readonly PeriodLog[],
  today = new Date(),
  language = 'en',
): CyclePrediction {
  const periods = readPeriods(logs);
  const prediction = predictCycle(profile, periods, today, language === 'hi');
  if (profile) rememberLengths(profile, lengthsToKeep(profile, periods, today));
  return prediction;
}

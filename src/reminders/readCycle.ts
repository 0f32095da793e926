import { readPeriods } from '@/prediction/history';
import { predictCycle } from '@/prediction/predictCycle';
import { StorageService } from '@/storage/storageService';

/** Her profile and the prediction of this moment. Writes nothing, and rejects when either record can't be read. */
export async function readCycle(isHindi = false) {
  const [profile, periodLogs] = await Promise.all([StorageService.readProfile(), StorageService.readPeriodLogs()]);
  return { profile, prediction: predictCycle(profile, readPeriods(periodLogs), new Date(), isHindi) };
}

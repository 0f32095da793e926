import { todayKey } from '@/base/dates';
import { readPeriods } from '@/prediction/history';
import { predictCycle } from '@/prediction/predictCycle';
import { findRunningPeriod } from '@/prediction/trackedCycle';
import { StorageService } from '@/storage/storageService';
import type { Opening } from './periodLog/entry';

/** What a log button opens: today in the period that is running, or else a new entry. */
export async function readLogOpening(): Promise<Opening> {
  const [profile, periods] = await Promise.all([StorageService.getProfile(), StorageService.getPeriodLogs()]);
  if (profile?.isPregnancyMode) return { initialIncludePeriod: false, initialDate: todayKey() };
  const prediction = predictCycle(profile, readPeriods(periods), new Date(), false);
  return { logToEdit: findRunningPeriod(periods, prediction), initialDate: todayKey() };
}

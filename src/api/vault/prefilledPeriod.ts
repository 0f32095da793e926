import { daysBetween, isDateKey, toDateKey } from '@/base/dates';
import { hasFirstRunFlow } from '@/storage/firstRunPeriod';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog, UserProfile } from '@/storage/types';
import { periodsOf } from './fingerprints';
import { type Fields, fieldsOf } from './sections';

const SHORTEST_USUAL_CYCLE_DAYS = 21;

/** By a pregnancy, or by another period so near. */
function isRuledOutBy(vault: Fields, { id, startDate }: PeriodLog): boolean {
  const periods = periodsOf(vault);
  const isTooNear = (other: Fields) =>
    isDateKey(other.startDate) && Math.abs(daysBetween(other.startDate, startDate)) < SHORTEST_USUAL_CYCLE_DAYS;
  const isShared = periods.some((other) => other.id === id);
  return !isShared && (resolveAppMode(fieldsOf(vault.profile)) === 'mother' || periods.some(isTooNear));
}

/** That first run offered the day on which it was run. */
const isAsPrefilled = (period: PeriodLog, profile: UserProfile | null): boolean =>
  hasFirstRunFlow(period, profile) &&
  period.startDate === toDateKey(new Date(profile?.createdAt ?? '')) &&
  !period.endDate &&
  !period.notes;

/**
 * The first run of an older app stored a period that began "today" for her who only tapped through it. That stays, since
 * it may be true, unless she has never touched it and her backup rules it out. It goes before the backup is written: a
 * restore that ends halfway may have replaced the profile by which such a period is known.
 */
export async function dropPrefilledPeriod(vault: Fields): Promise<void> {
  if (!fieldsOf(vault.profile).onboarded) return;
  const [profile, periods] = await Promise.all([StorageService.readProfile(), StorageService.readPeriodLogs()]);
  const period = periods.find((one) => isAsPrefilled(one, profile));
  if (!period || !isRuledOutBy(vault, period)) return;
  const days = await StorageService.readDailyLogs();
  if (!days[period.startDate]?.flow) await StorageService.deletePeriodLog(period.id);
}

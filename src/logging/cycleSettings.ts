import { ignoreFailure } from '@/base/failures';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { WidgetSyncService } from '@/reminders/widgetSyncService';
import { DEFAULT_CYCLE_DAYS, DEFAULT_PERIOD_DAYS } from '@/storage/defaultLengths';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, UserProfile } from '@/storage/types';

/** Changes the stored profile; only when there is none does it start from a plain one with these `details`. */
export async function changeProfile(
  change: (stored: UserProfile) => UserProfile,
  details?: Partial<UserProfile>,
): Promise<UserProfile> {
  const fresh: UserProfile = {
    id: 'user',
    name: '',
    birthDate: '',
    avgCycleLength: DEFAULT_CYCLE_DAYS,
    avgPeriodLength: DEFAULT_PERIOD_DAYS,
    theme: 'pink',
    onboarded: true,
    createdAt: new Date().toISOString(),
    ...details,
  };
  return (await StorageService.updateProfile(change, fresh)) ?? fresh;
}

export async function predictForWidget(profile: UserProfile, language: AppLanguage): Promise<void> {
  const periods = await StorageService.getPeriodLogs();
  const prediction = calculateCyclePrediction(profile, periods, new Date(), language);
  WidgetSyncService.syncWidget(prediction, language === 'hi').catch(ignoreFailure);
}

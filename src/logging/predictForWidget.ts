import { ignoreFailure } from '@/base/failures';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { WidgetSyncService } from '@/reminders/widgetSyncService';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, UserProfile } from '@/storage/types';

export async function predictForWidget(profile: UserProfile, language: AppLanguage): Promise<void> {
  const periods = await StorageService.getPeriodLogs();
  const prediction = calculateCyclePrediction(profile, periods, new Date(), language);
  WidgetSyncService.syncWidget(prediction, language === 'hi').catch(ignoreFailure);
}

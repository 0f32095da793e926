import { todayKey } from '@/base/dates';
import { isCyclePaused } from '@/prediction/cyclePause';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { isPregnantOn } from '@/storage/pregnancy';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage } from '@/storage/types';
import type { GuidedPhase } from './phaseGuides';

/** The phase whose guide suits her today. Without a cycle there is none; it is "awaited" where a period would bring one. */
export async function loadGuidedPhase(language: AppLanguage): Promise<GuidedPhase | 'awaited' | 'pregnancy' | 'none'> {
  const [profile, periods] = await Promise.all([StorageService.getProfile(), StorageService.getPeriodLogs()]);
  if (isPregnantOn(todayKey(), profile)) return 'pregnancy';
  const prediction = calculateCyclePrediction(profile, periods, new Date(), language);
  if (isCyclePaused({ profile, prediction })) return resolveAppMode(profile) === 'period' ? 'awaited' : 'none';
  return prediction.currentPhase === 'pms' ? 'luteal' : prediction.currentPhase;
}

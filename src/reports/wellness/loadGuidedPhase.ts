import { isCyclePaused } from '@/prediction/cyclePause';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage } from '@/storage/types';
import type { GuidedPhase } from './phaseGuides';

/** The phase whose guide suits her today. No guide suits a pregnancy. */
export async function loadGuidedPhase(language: AppLanguage): Promise<GuidedPhase | 'paused'> {
  const [profile, periods] = await Promise.all([StorageService.getProfile(), StorageService.getPeriodLogs()]);
  const prediction = calculateCyclePrediction(profile, periods, new Date(), language);
  if (isCyclePaused({ profile, prediction })) return 'paused';
  return prediction.currentPhase === 'pms' ? 'luteal' : prediction.currentPhase;
}

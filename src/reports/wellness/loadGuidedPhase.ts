import { todayKey } from '@/base/dates';
import { shownCycle } from '@/partner/shownCycle';
import { isCyclePaused } from '@/prediction/cyclePause';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { isPregnantOn } from '@/storage/pregnancy';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage } from '@/storage/types';
import type { GuidedPhase } from './phaseGuides';

/** Whether she shares a pregnancy: a partner reads the guide for her sake. */
async function isPartnerPregnant(language: AppLanguage): Promise<boolean> {
  return Boolean(shownCycle(await StorageService.getPartnerCycleData(), todayKey(), language)?.pregnancy);
}

/** The phase whose guide suits her today. Without a cycle there is none; it is "awaited" where a period would bring one. */
export async function loadGuidedPhase(language: AppLanguage): Promise<GuidedPhase | 'awaited' | 'pregnancy' | 'none'> {
  const [profile, periods] = await Promise.all([StorageService.getProfile(), StorageService.getPeriodLogs()]);
  const mode = resolveAppMode(profile);
  const isPregnant = mode === 'partner' ? await isPartnerPregnant(language) : isPregnantOn(todayKey(), profile);
  if (isPregnant) return 'pregnancy';
  const prediction = calculateCyclePrediction(profile, periods, new Date(), language);
  if (isCyclePaused({ profile, prediction })) return mode === 'period' ? 'awaited' : 'none';
  return prediction.currentPhase === 'pms' ? 'luteal' : prediction.currentPhase;
}

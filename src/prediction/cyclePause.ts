import type { UserProfile } from '@/storage/types';
import type { CyclePrediction } from './types';

type PredictedCycle = {
  profile?: Pick<UserProfile, 'isPregnancyMode'> | null;
  prediction: Pick<CyclePrediction, 'lastPeriodStartDate'>;
};

/** Pregnant, or without a period to count from: no cycle day, phase or date may be stated. */
export const isCyclePaused = ({ profile, prediction }: PredictedCycle): boolean =>
  Boolean(profile?.isPregnancyMode) || !prediction.lastPeriodStartDate;

import type { UserProfile } from '@/storage/types';
import type { CyclePrediction } from './types';

type PredictedCycle = {
  profile?: Pick<UserProfile, 'isPregnancyMode'> | null;
  prediction: Pick<CyclePrediction, 'isLate'>;
};

/** Pregnant and past the expected day: what the prediction calls a late period is none. */
export const isCyclePaused = ({ profile, prediction }: PredictedCycle): boolean =>
  Boolean(profile?.isPregnancyMode) && prediction.isLate;

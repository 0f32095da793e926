import { toDateKey } from '@/base/dates';
import type { PeriodLog, UserProfile } from './types';

type Created = Partial<Pick<UserProfile, 'createdAt'>> | null | undefined;

const createdAt = (profile: Created) => new Date(profile?.createdAt ?? Number.NaN);

/** The first run names its period after the profile, and gives it a flow without asking her. */
export const hasFirstRunFlow = (period: PeriodLog, profile: Created): boolean =>
  period?.id === String(createdAt(profile).getTime()) && period.flow === 'medium';

/** The first run offers the day on which it is run, and she may only have tapped through it. */
export const isAsPrefilled = (period: PeriodLog, profile: Created): boolean =>
  hasFirstRunFlow(period, profile) &&
  period.startDate === toDateKey(createdAt(profile)) &&
  !period.endDate &&
  !period.notes;

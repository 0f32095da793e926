import type { PeriodLog, UserProfile } from './types';

/** The first run of an older app named its period after the profile, and gave it a flow without asking her. */
export const hasFirstRunFlow = (period: PeriodLog, profile: Partial<UserProfile> | null | undefined): boolean =>
  period?.id === String(Date.parse(profile?.createdAt ?? '')) && period.flow === 'medium';

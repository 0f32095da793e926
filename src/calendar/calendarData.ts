import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { getDayStatusType } from '@/prediction/dayStatus';
import type { CyclePrediction, DayStatus } from '@/prediction/types';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, DailyLogs, PeriodLog } from '@/storage/types';

export type CalendarData = {
  periods: PeriodLog[];
  days: DailyLogs;
  prediction?: CyclePrediction;
  isPregnant?: boolean;
};

export const NOTHING_LOADED: CalendarData = { periods: [], days: {} };

export async function loadCalendar(language: AppLanguage): Promise<CalendarData> {
  const [profile, periods, days] = await Promise.all([
    StorageService.getProfile(),
    StorageService.getPeriodLogs(),
    StorageService.getDailyLogs(),
  ]);
  const prediction = calculateCyclePrediction(profile, periods, new Date(), language);
  return { periods, days, prediction, isPregnant: profile?.appMode === 'mother' };
}

/** Undefined until the first load has ended. */
export function statusOf(date: Date, { periods, prediction }: CalendarData): DayStatus | undefined {
  return prediction && getDayStatusType(date, periods, prediction);
}

/*
 * Loads what the calendar draws, joining the tracked cycle with the daily logs by day.
 */
import { loadTrackedCycle, type TrackedCycle } from '@/prediction/trackedCycle';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, DailyLogs } from '@/storage/types';

export type CalendarData = TrackedCycle & { days: DailyLogs };

/**
 * One shared object, so that `===` tells "not loaded yet" from a load that found nothing.
 */
export const NOTHING_LOADED: CalendarData = { periods: [], days: {} };

/**
 * Both reads run side by side, and if either fails, so does the whole load.
 */
export async function loadCalendar(language: AppLanguage): Promise<CalendarData> {
  const [cycle, days] = await Promise.all([loadTrackedCycle(language), StorageService.getDailyLogs()]);
  return { ...cycle, days };
}

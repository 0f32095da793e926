import { isCyclePaused } from '@/prediction/cyclePause';
import { periodToCountFrom, readPeriods } from '@/prediction/history';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage } from '@/storage/types';
import { ReportEngine, reportFailure } from '../reportEngine';
import type { ReportResult, ReportTimeframe } from '../types';

type LoadedReport = ReportResult & { isPaused?: boolean };

/** A report on the records as they are now, and whether a pregnancy suspends its forecast. Never rejects. */
export async function loadReport(timeframe: ReportTimeframe, language: AppLanguage): Promise<LoadedReport> {
  try {
    const profile = await StorageService.readProfile();
    // The cache counts records, and wouldn't notice an edited one.
    ReportEngine.clearCache();
    const result = await ReportEngine.generate({ timeframe, language });
    const periods = readPeriods(await StorageService.readPeriodLogs());
    const prediction = result.report?.predictions && { lastPeriodStartDate: periodToCountFrom(periods)?.start ?? null };
    return { ...result, isPaused: prediction ? isCyclePaused({ profile, prediction }) : false };
  } catch (error) {
    console.error('Failed to load report from ReportEngine:', error);
    return reportFailure(error);
  }
}

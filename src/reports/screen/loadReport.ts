import type { AppLanguage } from '@/storage/types';
import { ReportEngine, reportFailure } from '../reportEngine';
import type { ReportResult, ReportTimeframe } from '../types';

/** A report on the records as they are now. Never rejects. */
export async function loadReport(timeframe: ReportTimeframe, language: AppLanguage): Promise<ReportResult> {
  try {
    // The cache counts records, and wouldn't notice an edited one.
    ReportEngine.clearCache();
    return await ReportEngine.generate({ timeframe, language });
  } catch (error) {
    console.error('Failed to load report from ReportEngine:', error);
    return reportFailure(error);
  }
}

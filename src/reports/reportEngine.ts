/*
 * Turns the stored profile, periods and daily logs into a report result, and keeps successful
 * results for a short time. `generate` reads the records first, since their counts are part of the
 * cache key, and only then looks for a kept result. On a miss it builds a context, hands it to
 * `processFromContext` and stores what comes back. Anything thrown on the way becomes a failure
 * result, which isn't stored.
 */
import { toDateKey } from '@/base/dates';
import { StorageService } from '@/storage/storageService';
import { assembleReport } from './engine/assembleReport';
import { buildReportContext, DEFAULT_TIMEFRAME } from './engine/reportContext';
import type { ReportContext, ReportGenerateOptions, ReportResult } from './types';

const CACHE_MS = 15_000;

/**
 * Left-out options get the same key as their spelled-out defaults for timeframe, language and
 * predictions. A new request field that changes the report has to be added here, or two different
 * requests would share an answer.
 */
function cacheKey(request: ReportGenerateOptions, targetDate: Date, periodCount: number, dayCount: number): string {
  const { timeframe, language, type, customDateRange, options } = request;
  return [
    timeframe ?? DEFAULT_TIMEFRAME,
    language ?? 'en',
    periodCount,
    dayCount,
    type || 'FULL',
    toDateKey(targetDate),
    customDateRange?.startDate,
    customDateRange?.endDate,
    options?.minCyclesForTrend,
    options?.includePredictions !== false,
  ].join('_');
}

/**
 * Only an `Error` with a non-empty message passes its own words on. The Hindi text stays general
 * in either case.
 */
export function reportFailure(cause: unknown): ReportResult {
  const message = cause instanceof Error && cause.message;
  return {
    success: false,
    report: null,
    error: {
      code: 'CALCULATION_ERROR',
      message: message || 'An unexpected error occurred while generating the report.',
      messageHi: 'रिपोर्ट तैयार करते समय एक अप्रत्याशित त्रुटि उत्पन्न हुई।',
    },
  };
}

export class ReportEngineService {
  private readonly cache = new Map<string, { timestamp: number; result: ReportResult }>();

  /**
   * Reports on the stored records and never rejects. The cache knows how many records there are,
   * not what they hold: to see an edit at once, call `clearCache` first.
   */
  async generate(request: ReportGenerateOptions = {}): Promise<ReportResult> {
    try {
      const { timeframe, customDateRange, targetDate = new Date() } = request;
      const [profile, periods, days] = await Promise.all([
        StorageService.readProfile(),
        StorageService.readPeriodLogs(),
        StorageService.readDailyLogs(),
      ]);

      const key = cacheKey(request, targetDate, periods.length, Object.keys(days).length);
      const cached = this.cache.get(key);
      // A hit returns the stored object itself, so callers share it and must not change it.
      if (cached && Date.now() - cached.timestamp < CACHE_MS) return cached.result;

      const context = buildReportContext(profile, periods, days, timeframe, customDateRange, targetDate);
      const result = this.processFromContext(context, request);
      this.cache.set(key, { timestamp: Date.now(), result });
      return result;
    } catch (cause) {
      return reportFailure(cause);
    }
  }

  /**
   * Skips both the cache and the catch: an error in assembling reaches a direct caller, while
   * `generate` turns it into a failure.
   */
  processFromContext(context: ReportContext, request: ReportGenerateOptions = {}): ReportResult {
    return { success: true, report: assembleReport(context, request, new Date()) };
  }

  clearCache(): void {
    this.cache.clear();
  }
}

export const ReportEngine = new ReportEngineService();

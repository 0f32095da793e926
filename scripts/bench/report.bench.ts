// A report over a record for every day, from parsing the stored texts to the finished exports.
import { parseDateKey } from '@/base/dates';
import { generateCSVString } from '@/reports/export/csvText';
import { generatePDFHTML } from '@/reports/export/pdfDocument';
import type { ReportTimeframe } from '@/reports/types';
import { STORAGE_KEYS } from '@/storage/keys';
import { sampleDays, samplePeriods } from '../../test/sampleData';
import { installMemoryStore, medianMs } from './harness';

/**
 * Both the newest sample day and the target date of the reports, so a timeframe such as '6m' looks
 * back over days that have records.
 */
const TODAY = '2025-01-01';

async function main() {
  const values = installMemoryStore();
  // Required here rather than imported above: imports are hoisted, so the engine would load before
  // installMemoryStore has run.
  const { ReportEngine }: typeof import('@/reports/reportEngine') = require('@/reports/reportEngine');

  // Reports come back as a result object, so a failure is turned into an exception here. Otherwise
  // the timings would go on over reports that were never made.
  async function freshReport(timeframe: ReportTimeframe) {
    // Without this, a repeated run of one timeframe could be answered from the cache, and the
    // median would no longer tell what a report costs.
    ReportEngine.clearCache();
    const result = await ReportEngine.generate({ timeframe, targetDate: parseDateKey(TODAY) });
    if (!result.success) throw new Error(result.error.message);
    return result.report;
  }

  const rows: Record<string, object> = {};
  for (const years of [1, 10]) {
    values.set(STORAGE_KEYS.DAILY_LOGS, JSON.stringify(sampleDays(TODAY, years * 365)));
    values.set(STORAGE_KEYS.PERIOD_LOGS, JSON.stringify(samplePeriods(TODAY, years * 13)));
    // Made once and untimed, after both records are replaced. The two exports below share it, so
    // their times leave out the making of the report.
    const report = await freshReport('all_time');
    rows[`${years} y`] = {
      days: report.healthMetrics.activeLoggedDaysCount,
      'last 6 months': await medianMs(() => freshReport('6m')),
      'all time': await medianMs(() => freshReport('all_time')),
      "the PDF's page": await medianMs(() => generatePDFHTML(report)),
      'the CSV': await medianMs(() => generateCSVString(report)),
    };
  }
  console.table(rows);
}

void main();

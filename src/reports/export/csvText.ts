import type { CycleReport, PeriodHistoryEntry, SymptomStat } from '../types';
import { reportDate } from './reportDate';

const quoted = (text: string): string => `"${String(text).replace(/"/g, '""')}"`;

/** Days and flows need no quotes, unless a restored backup has brought in something else under their names. */
const bare = (text: string): string => (/[",\r\n]/.test(text) ? quoted(text) : text);

function periodLine({ startDate, endDate, durationDays, cycleGapDays, flow, notes }: PeriodHistoryEntry): string {
  return [
    bare(startDate),
    bare(endDate),
    durationDays,
    cycleGapDays ?? '',
    bare(flow),
    notes ? quoted(notes) : '',
  ].join(',');
}

const symptomLine = ({ name, count, percentageOfLogs }: SymptomStat): string =>
  `${quoted(name)},${count},${percentageOfLogs}%`;

const linesOr = (lines: string[], emptyLine: string): string[] => (lines.length > 0 ? lines : [emptyLine]);

/** The report's figures for a spreadsheet, in English whatever its language. */
export function generateCSVString(report: CycleReport): string {
  const { cycleMetrics: cycle, dataQuality } = report;
  const lines = [
    `MIRAVEL CARE HEALTH REPORT - INTELLIGENCE ENGINE v${report.reportVersion}`,
    `User:,${quoted(report.user.name || 'User')}`,
    `Export Date:,${quoted(reportDate(report))}`,
    `Reporting Period:,${quoted(report.reportingPeriod.label)}`,
    `Data Quality Level:,${quoted(dataQuality.label)} (Score: ${dataQuality.scorePercent}%)`,
    '',
    'CYCLE SUMMARY METRICS',
    'Metric,Value,Unit',
    `Average Cycle Length,${cycle.averageCycleLength},days`,
    `Median Cycle Length,${cycle.medianCycleLength},days`,
    `Recent 3-Cycle Average,${cycle.recentCycleAverage},days`,
    `Historical Average,${cycle.historicalCycleAverage},days`,
    `Cycle Variability (Std Dev),${cycle.cycleVariabilityStdDev},days`,
    `Average Period Duration,${cycle.averagePeriodDuration},days`,
    `Cycle Regularity,${cycle.regularity},`,
    `Total Periods Logged,${cycle.totalPeriodsCount},entries`,
    `Total Cycles Analyzed,${cycle.totalCyclesAnalyzed},`,
    '',
    'PERIOD LOG RECORDS',
    'Start Date,End Date,Duration (Days),Cycle Gap (Days),Flow Intensity,Notes',
    ...linesOr(report.periodHistory.map(periodLine), 'No period logs recorded in this period'),
    '',
    'SYMPTOM FREQUENCY',
    'Symptom,Count,Percentage of Logs',
    ...linesOr(report.symptoms.map(symptomLine), 'No symptoms recorded in this period'),
  ];
  return `${lines.join('\n')}\n`;
}

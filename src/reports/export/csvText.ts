import { PREGNANCY } from '@/cycle/wording';
import { type HistoryRow, historyRows, measuredFigures } from '../figures';
import type { CycleReport, SymptomStat } from '../types';
import { reportDate } from './reportDate';

/** A spreadsheet would compute a text that begins so, and show an error where her note "-cramps" stood. */
const FORMULA = /^[=+\-@\t\r]/;

const quoted = (text: string): string => `"${String(text).replace(FORMULA, "'$&").replace(/"/g, '""')}"`;

/** Days and flows need no quotes, unless a restored backup has brought in something else under their names. */
const bare = (text: string): string => (/[",\r\n]/.test(text) || FORMULA.test(text) ? quoted(text) : text);

function periodLine({ entry: { startDate, notes }, end, days, gap, flow }: HistoryRow): string {
  return [
    bare(startDate),
    bare(end ?? ''),
    days ?? '',
    gap === 'pregnancy' ? PREGNANCY.en : (gap ?? ''),
    bare(flow ?? ''),
    notes ? quoted(notes) : '',
  ].join(',');
}

const symptomLine = ({ name, count, percentageOfLogs }: SymptomStat): string =>
  `${quoted(name)},${count},${percentageOfLogs}%`;

const linesOr = (lines: string[], emptyLine: string): string[] => (lines.length > 0 ? lines : [emptyLine]);

/** The report's figures for a spreadsheet, in English whatever its language. What was never measured is empty. */
export function generateCSVString(report: CycleReport): string {
  const { cycleMetrics: cycle, dataQuality } = report;
  const { average, median, recent, historical, spread, duration, regularity } = measuredFigures(report);
  const lines = [
    `MIRAVEL CARE HEALTH REPORT - INTELLIGENCE ENGINE v${report.reportVersion}`,
    `User:,${quoted(report.user.name || 'User')}`,
    `Export Date:,${quoted(reportDate(report))}`,
    `Reporting Period:,${quoted(report.reportingPeriod.label)}`,
    `Data Quality Level:,${quoted(dataQuality.label)} (Score: ${dataQuality.scorePercent}%)`,
    '',
    'CYCLE SUMMARY METRICS',
    'Metric,Value,Unit',
    `Average Cycle Length,${average ?? ''},days`,
    `Median Cycle Length,${median ?? ''},days`,
    `Recent 3-Cycle Average,${recent ?? ''},days`,
    `Historical Average,${historical ?? ''},days`,
    `Cycle Variability (Std Dev),${spread ?? ''},days`,
    `Average Period Duration,${duration ?? ''},days`,
    `Cycle Regularity,${regularity ?? ''},`,
    `Total Periods Logged,${cycle.totalPeriodsCount},entries`,
    `Total Cycles Analyzed,${cycle.totalCyclesAnalyzed},`,
    '',
    'PERIOD LOG RECORDS',
    'Start Date,End Date,Duration (Days),Cycle Gap (Days),Flow Intensity,Notes',
    ...linesOr(historyRows(report).map(periodLine), 'No period logs recorded in this period'),
    '',
    'SYMPTOM FREQUENCY',
    'Symptom,Count,Percentage of Logs',
    ...linesOr(report.symptoms.map(symptomLine), 'No symptoms recorded in this period'),
  ];
  return `${lines.join('\n')}\n`;
}

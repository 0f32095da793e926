import { ReportEngine } from '../reportEngine';
import type { CycleReport, PDFExportOptions } from '../types';
import { exportAndSharePDFReport, exportPDFReportFile } from './reportExport';

async function allTimeReport({ language }: PDFExportOptions): Promise<CycleReport> {
  const { report, error } = await ReportEngine.generate({ timeframe: 'all_time', language });
  if (!report) throw new Error(error?.message || 'Failed to generate report');
  return report;
}

/** Prints a report over all records and gives the file's address. */
export async function generatePDFReportFile(options: PDFExportOptions = {}): Promise<string> {
  return exportPDFReportFile(await allTimeReport(options), options);
}

export async function generateAndSharePDFReport(options: PDFExportOptions = {}): Promise<void> {
  await exportAndSharePDFReport(await allTimeReport(options), options);
}

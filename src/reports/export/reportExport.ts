import { files } from '@/platform/files';
import { print } from '@/platform/print';
import { type ShareFileOptions, share } from '@/platform/share';
import { REPORT_FILE_PREFIX } from '@/storage/keptFiles';
import type { CycleReport, PDFExportOptions } from '../types';
import { generateCSVString } from './csvText';
import { generatePDFHTML } from './pdfDocument';
import { reportDate } from './reportDate';

/** Without it, some spreadsheets take UTF-8 for an older encoding and garble her Hindi notes. */
const UTF8_MARK = '\uFEFF';

async function shareFile(uri: string, options: ShareFileOptions): Promise<void> {
  if (!(await share.canShareFiles())) throw new Error('Sharing is not supported on this device');
  await share.file(uri, options);
}

/** Prints the report and gives the file's address. */
export async function exportPDFReportFile(report: CycleReport, options: PDFExportOptions = {}): Promise<string> {
  return print.toPdf(generatePDFHTML(report, options));
}

export function sharePDFReportFile(uri: string, isHi = false): Promise<void> {
  return shareFile(uri, {
    mimeType: 'application/pdf',
    typeIdentifier: 'com.adobe.pdf',
    dialogTitle: isHi ? 'मिरावेल केयर स्वास्थ्य रिपोर्ट शेयर करें' : 'Share Miravel Care Health Report',
  });
}

export async function exportAndSharePDFReport(report: CycleReport, options: PDFExportOptions = {}): Promise<void> {
  await sharePDFReportFile(await exportPDFReportFile(report, options), options.language === 'hi');
}

export async function exportAndShareCSVReport(report: CycleReport, isHi = false): Promise<void> {
  const name = `${REPORT_FILE_PREFIX}${reportDate(report)}.csv`;
  const uri = await files.writeText('documents', name, `${UTF8_MARK}${generateCSVString(report)}`);
  await shareFile(uri, {
    mimeType: 'text/csv',
    typeIdentifier: 'public.comma-separated-values-text',
    dialogTitle: isHi ? 'मिरावेल केयर CSV रिपोर्ट सहेजें/शेयर करें' : 'Export Miravel Care CSV Health Data',
  });
}

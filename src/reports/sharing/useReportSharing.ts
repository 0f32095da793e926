/*
 * Holds the state behind sharing a report and turns button presses into exports. The handlers do
 * nothing until there is a report, run their work through a one-at-a-time runner, and turn a
 * rejected export into a popup. A preview is a two-step path: the export stores its file, which
 * opens the ready sheet, and sharing then uses that stored file.
 */
import { useState } from 'react';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { useCustomPopup } from '@/ui/overlays/CustomPopupProvider';
import {
  exportAndShareCSVReport,
  exportAndSharePDFReport,
  exportPDFReportFile,
  sharePDFReportFile,
} from '../export/reportExport';
import type { CycleReport, PDFExportOptions } from '../types';

export type PdfSection = Exclude<keyof PDFExportOptions, 'language'>;

/**
 * Typed as a full record, so a flag newly added to the PDF options fails to compile until it gets
 * a starting value here.
 */
const EVERY_SECTION: Record<PdfSection, boolean> = {
  includePeriodHistory: true,
  includeSymptomsAndMoods: true,
  includeWater: true,
  includeSleep: true,
  includeNotes: true,
  includeDoctorSummary: true,
};

/** The English title of a failure, and what to say when it brings no message. */
type Failure = Bilingual & { title: string };

/**
 * Checked with satisfies, which keeps the exact keys, so a mistyped failure name is a type error.
 */
const FAILURES = {
  csv: { title: 'Export Failed', en: 'Failed to generate CSV report', hi: 'CSV एक्सपोर्ट विफल रहा' },
  preview: { title: 'Preview Failed', en: 'Failed to preview PDF', hi: 'PDF पूर्वावलोकन विफल' },
  save: { title: 'Export Failed', en: 'Failed to generate PDF report', hi: 'PDF रिपोर्ट बनाने में विफलता' },
  share: { title: 'Share Failed', en: 'Failed to share PDF', hi: 'Failed to share PDF' },
} satisfies Record<string, Failure>;

export type ReportSharing = ReturnType<typeof useReportSharing>;

/** The exports of the report on display, and the sheets that lead to them. */
export function useReportSharing(report: CycleReport | null | undefined) {
  const { language, isHi, pick } = useLanguage();
  const popup = useCustomPopup();
  const [sheet, setSheet] = useState<'options' | 'doctor'>();
  const [sections, setSections] = useState(EVERY_SECTION);
  const [previewFile, setPreviewFile] = useState<string>();
  // Preview and save share this runner and its busy flag; CSV and sharing have their own.
  const [isPdfBusy, runPdf] = useOneAtATime();
  const [isCsvBusy, runCsv] = useOneAtATime();
  const [, runShare] = useOneAtATime();
  const options = { ...sections, language };

  // Prefers the error's own message. An empty message, or a thrown value that isn't an Error,
  // falls through to the prepared text in the user's language.
  const tell = (failure: Failure) => (error: unknown) => {
    const message = error instanceof Error && error.message;
    popup.alert(pick(failure.title, 'त्रुटि'), message || failure[language], 'error');
  };

  async function handleGenerateCSV() {
    if (report) await runCsv(() => exportAndShareCSVReport(report, isHi).catch(tell(FAILURES.csv)));
  }

  async function handlePreviewPDF() {
    if (report) await runPdf(() => exportPDFReportFile(report, options).then(setPreviewFile, tell(FAILURES.preview)));
  }

  async function handleGeneratePDF() {
    // Checks the sheet as it is when the export ends. If the user has moved on to 'doctor'
    // meanwhile, that sheet stays open; only 'options' is closed. A failed save leaves the options
    // up for another try.
    const closeOptions = () => setSheet((open) => (open === 'options' ? undefined : open));
    if (report) await runPdf(() => exportAndSharePDFReport(report, options).then(closeOptions, tell(FAILURES.save)));
  }

  async function handleSharePreview() {
    if (previewFile) await runShare(() => sharePDFReportFile(previewFile, isHi).catch(tell(FAILURES.share)));
  }

  return {
    sheet,
    sections,
    hasPreview: previewFile !== undefined,
    isPdfBusy,
    isCsvBusy,
    openOptions: () => setSheet('options'),
    openDoctorSummary: () => setSheet('doctor'),
    closeSheet: () => setSheet(undefined),
    closePreview: () => setPreviewFile(undefined),
    // Builds on the latest choices, so two quick switches don't overwrite each other.
    include: (section: PdfSection, isOn: boolean) => setSections((chosen) => ({ ...chosen, [section]: isOn })),
    handleGenerateCSV,
    handlePreviewPDF,
    handleGeneratePDF,
    handleSharePreview,
  };
}

/*
 * Lays out the sections of a report in their fixed order and marks which of them are visible.
 * Visibility depends on whether there are periods and logged days, and on whether the report is
 * for a doctor.
 */
import type { ReportSection } from '../types';

export function determineReportSections(periodCount: number, dayCount: number, isForDoctor = false): ReportSection[] {
  const hasPeriods = periodCount > 0;
  const hasDays = dayCount > 0;
  // Trends need two periods, as one allows no comparison. A doctor's report hides the personal
  // observations but shows the clinical summary even without periods.
  const sections: [id: string, title: string, titleHi: string, isVisible: boolean][] = [
    ['summary', 'Executive Summary', 'कार्यकारी सारांश', true],
    ['cycle_metrics', 'Cycle Metrics', 'मासिक चक्र मेट्रिक्स', hasPeriods],
    ['period_history', 'Period History', 'मासिक धर्म इतिहास', hasPeriods],
    ['symptoms', 'Symptom & Mood Patterns', 'लक्षण व मनोदशा विश्लेषण', hasDays],
    ['health_vitals', 'Wellness & Vitals', 'स्वास्थ्य व जीवनशैली', hasDays],
    ['trends', 'Pattern Trends', 'रुझान व पैटर्न', periodCount >= 2],
    ['predictions', 'Upcoming Cycle Forecast', 'आगामी चक्र पूर्वानुमान', hasPeriods],
    ['insights', 'Personalized Observations', 'व्यक्तिगत अवलोकन', hasPeriods && !isForDoctor],
    ['data_quality', 'Data Quality & Coverage', 'डेटा गुणवत्ता व कवरेज', true],
    ['doctor_summary', 'Clinical Provider Summary', 'चिकित्सकीय प्रदाता सारांश', hasPeriods || isForDoctor],
  ];
  // Hidden sections stay in the list, so the reader of it must check `isVisible`.
  return sections.map(([id, title, titleHi, isVisible]) => ({ id, title, titleHi, type: id, isVisible }));
}

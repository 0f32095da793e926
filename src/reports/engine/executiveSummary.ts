/*
 * Condenses the computed metrics into one headline and a short list of bullet points, each in
 * English and Hindi. It calculates nothing itself: the figures arrive rounded and worded from the
 * other parts of the report, and a point is offered only when its figure exists.
 */
import { countOf } from '@/base/text';
import type { CycleMetrics, DataQuality, ExecutiveSummary, HealthMetrics, SymptomStat } from '../types';
import { pairedLists } from '../wording';

function headlineOf({ totalCyclesAnalyzed, averageCycleLength: cycle, averagePeriodDuration: period }: CycleMetrics) {
  // Without an analysed cycle the averages mean nothing, so a neutral greeting replaces them.
  if (totalCyclesAnalyzed === 0) {
    return {
      headline: 'Your Miravel Care health dashboard is ready for tracking.',
      headlineHi: 'आपका मिरावेल केयर स्वास्थ्य डैशबोर्ड ट्रैकिंग के लिए तैयार है।',
    };
  }
  return {
    headline: `Your menstrual cycle is averaging ${cycle} days with ${period} days of typical flow.`,
    headlineHi: `आपका मासिक धर्म चक्र औसतन ${cycle} दिन और प्रवाह अवधि ${period} दिन दर्ज है।`,
  };
}

export function buildExecutiveSummary(
  cycle: CycleMetrics,
  { averageWaterLiters: litres, waterGoalCompletionPercent: goalPercent }: HealthMetrics,
  [topSymptom]: SymptomStat[],
  quality: DataQuality,
): ExecutiveSummary {
  const { regularity, cycleVariabilityStdDev: spread } = cycle;
  // The symptom is undefined for an empty list, and litres are null when no water was logged; both
  // conditions then turn falsy. The data quality point has no condition, so there is something to
  // show even for an empty history.
  const points = pairedLists([
    cycle.totalCyclesAnalyzed > 0 && {
      en: `Cycle Rhythm: ${regularity.toUpperCase()} (variability ±${spread} days)`,
      hi: `चक्र लय: ${regularity === 'regular' ? 'नियमित' : 'परिवर्तनशील'} (परिवर्तनशीलता ±${spread} दिन)`,
    },
    topSymptom && {
      en: `Primary Symptom: ${topSymptom.name} (${countOf(topSymptom.count, 'log')})`,
      hi: `प्रमुख लक्षण: ${topSymptom.nameHi} (${topSymptom.count} बार)`,
    },
    Boolean(litres) && {
      en: `Hydration: ${litres}L daily average (${goalPercent}% goal)`,
      hi: `जल सेवन: ${litres}L दैनिक औसत (${goalPercent}% लक्ष्य)`,
    },
    {
      en: `Data Integrity: ${quality.label} (${countOf(quality.completeCyclesCount, 'completed cycle')})`,
      hi: `डेटा गुणवत्ता: ${quality.labelHi} (${quality.completeCyclesCount} पूर्ण चक्र)`,
    },
  ]);
  return { ...headlineOf(cycle), keyBulletPoints: points.en, keyBulletPointsHi: points.hi };
}

/*
 * Converts a cycle prediction into the flat set of texts and numbers that a report shows. The
 * calculation itself happens in the prediction module; here dates are formatted for the language
 * and some values are given under two names. It ends with null when there is nothing to predict
 * from or the cycle is paused.
 */
import { daysBetween, formatDate } from '@/base/dates';
import { isCyclePaused } from '@/prediction/cyclePause';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { hasRecordedPcosPattern } from '@/prediction/learning';
import type { AppLanguage, PeriodLog, UserProfile } from '@/storage/types';
import type { PredictionSummary } from '../types';

/** The cycle prediction with its dates written out; null without a cycle. Like every prediction it may store what it learns. */
export function buildPredictionSummary(
  profile: UserProfile | null,
  periodLogs: readonly PeriodLog[] | undefined,
  targetDate = new Date(),
  language: AppLanguage = 'en',
): PredictionSummary | null {
  // Leaves before the prediction runs, so missing or empty logs cause no calculation.
  if (!periodLogs?.length) return null;
  // Has to come before the pause check, which takes the prediction as one of its inputs.
  const prediction = calculateCyclePrediction(profile, periodLogs, targetDate, language);
  if (isCyclePaused({ profile, prediction })) return null;
  // Hindi turns the order round but keeps the English month names.
  const day = (date: Date) => formatDate(date, language === 'hi' ? 'd MMM' : 'MMM d');
  // Both ends always carry their month, as in "Mar 4 – Mar 8", or "4 Mar – 8 Mar" for Hindi.
  const range = (first: Date, last: Date) => `${day(first)} – ${day(last)}`;

  // The days until ovulation are counted from `targetDate`, not from the current moment, so a
  // summary for another day stays consistent. The PCOS flag needs both the prediction's own flag
  // and a pattern recorded in the profile and logs.
  return {
    estimatedNextPeriod: range(prediction.nextPeriodDate, prediction.expectedNextPeriodEndDate),
    nextPeriodFormatted: day(prediction.nextPeriodDate),
    daysUntilNextPeriod: prediction.daysUntilNextPeriod,
    predictionWindowFormatted: prediction.predictedWindowFormatted,
    predictionRangeDays: prediction.predictionRangeDays,
    confidenceTier: prediction.confidenceTier,
    confidenceLabel: prediction.confidenceLabel,
    confidenceBadge: prediction.confidenceBadgeText,
    confidenceBadgeText: prediction.confidenceBadgeText,
    confidenceExplanation: prediction.confidenceExplanation,
    estimatedOvulation: day(prediction.ovulationDate),
    ovulationFormatted: day(prediction.ovulationDate),
    daysUntilOvulation: daysBetween(targetDate, prediction.ovulationDate),
    fertileWindowFormatted: range(prediction.fertileWindowStart, prediction.fertileWindowEnd),
    currentPhase: prediction.phaseDisplayName,
    phaseDisplayName: prediction.phaseDisplayName,
    phaseDescription: prediction.phaseDescription,
    currentCycleDay: prediction.currentCycleDay,
    isLate: prediction.isLate,
    daysLate: prediction.daysLate,
    pcosAlertFlag: prediction.pcosAlertFlag && hasRecordedPcosPattern(profile, periodLogs),
    intelligentSuggestion: prediction.intelligentSuggestion,
    intelligentSuggestionHi: prediction.intelligentSuggestionHi,
  };
}

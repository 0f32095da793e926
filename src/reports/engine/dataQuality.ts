/*
 * Rates how complete the recorded history is and lists the gaps in it in English and Hindi. The
 * logs are first put in order of time, because the cycle count comes from the gaps between
 * neighbouring periods. Points for periods (at most 75) and for logged days (at most 25) add up to
 * the score, which alone decides the level and with it the labels.
 */
import { sum } from '@/base/numbers';
import { roundHalfUp } from '@/base/rounding';
import type { DailyLogs, PeriodLog } from '@/storage/types';
import type { DataQuality, DataQualityLevel } from '../types';
import { pairedLists } from '../wording';
import { daysOf, periodsOldestFirst, validDurations, validGaps } from './chronology';

const LEVEL_NAMES = {
  high: { label: 'High Data Quality', labelHi: 'विश्वसनीय डेटा', badge: 'High', badgeHi: 'उच्च' },
  moderate: { label: 'Moderate Data Quality', labelHi: 'मध्यम डेटा', badge: 'Moderate', badgeHi: 'मध्यम' },
  limited: { label: 'Limited History', labelHi: 'सीमित इतिहास', badge: 'Limited', badgeHi: 'सीमित' },
  insufficient: { label: 'Insufficient Data', labelHi: 'अपूर्ण डेटा', badge: 'Needs Data', badgeHi: 'डेटा आवश्यक' },
};

/**
 * Must run from most days to fewest, since the lookup takes the first row that fits: 9 logged days
 * fail the 14 row and earn 18 points.
 */
const DAILY_POINTS = [
  { fromDays: 14, points: 25 },
  { fromDays: 7, points: 18 },
  { fromDays: 3, points: 10 },
  { fromDays: 1, points: 5 },
];

function levelOf(score: number): DataQualityLevel {
  if (score >= 75) return 'high';
  if (score >= 50) return 'moderate';
  return score >= 25 ? 'limited' : 'insufficient';
}

/** Up to 50 for the cycles, and up to 25 for the share of periods that have an end. */
function periodPoints(periodCount: number, cycleCount: number, openCount: number): number {
  // Without periods there is no share to work out, and the division below would be by zero.
  if (periodCount === 0) return 0;
  // With 3 periods, 2 cycles and 1 open period this is 10 + 20 + 17 (25 × 2 / 3 rounded) = 47; 7
  // logged days add 18, and 65 is moderate.
  return 10 + 10 * Math.min(4, cycleCount) + roundHalfUp((25 * (periodCount - openCount)) / periodCount);
}

/** Scores from 0 to 100 how much history there is, and says what is missing. */
export function evaluateDataQuality(periodLogs: readonly PeriodLog[], dailyLogs: DailyLogs): DataQuality {
  const periods = periodsOldestFirst(periodLogs);
  const cycleCount = validGaps(periods).length;
  const openCount = periods.filter((period) => !period.endDate).length;
  const dayCount = Object.keys(dailyLogs).length;
  const dailyPoints = DAILY_POINTS.find(({ fromDays }) => dayCount >= fromDays)?.points ?? 0;
  const scorePercent = periodPoints(periods.length, cycleCount, openCount) + dailyPoints;
  const level = levelOf(scorePercent);

  const missing = pairedLists([
    cycleCount === 0 && {
      en: 'Fewer than 2 period logs recorded; at least 2 consecutive cycles needed to evaluate cycle gap.',
      hi: 'कम से कम 2 पीरियड लॉग आवश्यक हैं ताकि चक्र अंतराल का मूल्यांकन हो सके।',
    },
    openCount > 0 && {
      en: `${openCount} period log(s) without an end date.`,
      hi: `${openCount} पीरियड लॉग में समाप्ति तिथि दर्ज नहीं है।`,
    },
    dayCount === 0 && {
      en: 'No daily symptom or mood records logged in this timeframe.',
      hi: 'इस अवधि में कोई दैनिक लक्षण या मूड प्रविष्टि दर्ज नहीं है।',
    },
  ]);

  // Each period without an end adds one day to the total of period days.
  return {
    level,
    ...LEVEL_NAMES[level],
    completeCyclesCount: cycleCount,
    incompleteCyclesCount: openCount,
    totalPeriodDaysLogged: sum(daysOf(validDurations(periods))) + openCount,
    totalDailyLogsCount: dayCount,
    missingDataNotes: missing.en,
    missingDataNotesHi: missing.hi,
    scorePercent,
  };
}

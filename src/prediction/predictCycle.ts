import { daysBetween, formatDate, startOfDay } from '@/base/dates';
import { clamp, roundHalfUp } from '@/base/rounding';
import type { UserProfile } from '@/storage/types';
import { CARE_GUIDES } from './careGuides';
import { describeConfidence } from './confidence';
import { buildDelayRecommendations } from './delayAdvice';
import { DEFAULT_LUTEAL_DAYS, datesAround, dayAfter, generateFutureCycleForecasts } from './forecast';
import { assessCycleHealth } from './healthInsights';
import { type Period, periodToCountFrom } from './history';
import { learnCycle } from './learning';
import { describePhase } from './phases';
import type { CyclePrediction, LateSeverity } from './types';

/** The first day late of each grade, the gravest first. The irregular-cycle mode is more patient. */
const LATE_GRADES: { severity: LateSeverity; from: number; withPcosFrom: number }[] = [
  { severity: 'extended_cycle', from: 15, withPcosFrom: 22 },
  { severity: 'high', from: 8, withPcosFrom: 13 },
  { severity: 'moderate', from: 4, withPcosFrom: 6 },
  { severity: 'mild', from: 1, withPcosFrom: 1 },
];

const APPROACHING_DAYS = 3;

function gradeLateness(daysLate: number, pcosMode = false): LateSeverity {
  const grade = LATE_GRADES.find(({ from, withPcosFrom }) => daysLate >= (pcosMode ? withPcosFrom : from));
  return grade?.severity ?? 'none';
}

/** A period without an end is taken to last as long as hers usually do. */
function isRunning({ start, end }: Period, periodLength: number, today: Date): boolean {
  return start <= today && today <= (end ?? dayAfter(start, periodLength - 1));
}

function windowAround(expectedStart: Date, spread: number) {
  // No spread mostly means no history, which is no reason for the narrowest window.
  const margin = clamp(roundHalfUp(spread || 2), 1, 5);
  const first = dayAfter(expectedStart, -margin);
  const last = dayAfter(expectedStart, margin);
  return {
    predictedWindowStart: first,
    predictedWindowEnd: last,
    predictedWindowFormatted: `${formatDate(first, 'MMM d')} – ${formatDate(last, 'MMM d')}`,
    predictionRangeDays: 2 * margin + 1,
  };
}

/** The prediction for a moment, from the periods oldest first. Reads no clock and changes nothing. */
export function predictCycle(
  profile: UserProfile | null | undefined,
  periods: Period[],
  moment: Date,
  isHi: boolean,
): CyclePrediction {
  const today = startOfDay(moment);
  const learned = learnCycle(profile, periods);
  const { cycleLength, periodLength, spread, hasPcosPattern } = learned;
  const lutealLength = clamp(profile?.lutealPhaseLength || DEFAULT_LUTEAL_DAYS, 10, 18);

  // One that lies more than a cycle ahead was logged while the phone's clock was wrong, and would hide all before it.
  const latest = periodToCountFrom(periods.filter(({ start }) => daysBetween(today, start) <= cycleLength));
  const cycleStart = latest?.start ?? today;
  const cycleDay = daysBetween(cycleStart, today) + 1;
  const expectedStart = dayAfter(cycleStart, cycleLength);
  const dates = datesAround(expectedStart, periodLength, lutealLength);

  const isPeriodActive = latest !== undefined && isRunning(latest, periodLength, today);
  const daysOverdue = Math.max(0, daysBetween(expectedStart, today));
  const daysLate = isPeriodActive ? 0 : daysOverdue;
  const isLate = daysLate > 0;
  const delay = isLate ? buildDelayRecommendations(daysLate, expectedStart, cycleLength, isHi, hasPcosPattern) : null;

  // Only a period logged as lasting for several cycles can run past whole ones without being late.
  const cyclesPassed = isLate ? 0 : Math.floor(daysOverdue / cycleLength);
  const nextPeriodDate = dayAfter(expectedStart, cyclesPassed * cycleLength);
  const daysUntilNextPeriod = Math.max(0, daysBetween(today, nextPeriodDate));
  const isApproaching = daysUntilNextPeriod <= APPROACHING_DAYS && !isPeriodActive && !isLate;

  // One that begins only tomorrow was logged further east, or by a wrong clock.
  const isPeriodDay = isPeriodActive || today < cycleStart;
  const isTracking = latest !== undefined;
  const { phase, title, description } = describePhase({ today, dates, isTracking, isPeriodDay, delay }, isHi);

  return {
    currentCycleDay: Math.max(1, cycleDay),
    currentPhase: phase,
    phaseDisplayName: title,
    phaseDescription: description,
    nextPeriodDate,
    expectedNextPeriodEndDate: dates.expectedEndDate,
    daysUntilNextPeriod,
    lastPeriodStartDate: latest?.start ?? null,
    ovulationDate: dates.ovulationDate,
    fertileWindowStart: dates.fertileWindowStart,
    fertileWindowEnd: dates.fertileWindowEnd,
    pmsWindowStart: dates.pmsWindowStart,
    pmsWindowEnd: dayAfter(expectedStart, -1),
    isPeriodActive,
    calculatedAvgCycleLength: cycleLength,
    calculatedAvgPeriodLength: periodLength,
    isLate,
    daysLate,
    lateSeverity: gradeLateness(daysLate, profile?.pcosMode),
    delayRecommendation: delay,
    cycleRegularity: learned.regularity,
    cycleLengthStdDev: spread,
    pcosAlertFlag: hasPcosPattern,
    filteredOutlierCount: learned.outlierCount,
    isMissedLogDetected: learned.missedLogCount > 0,
    inferredMissedLogCount: learned.missedLogCount,
    rawObservedGap: learned.latestGapWithMissedLog,
    ...windowAround(expectedStart, spread),
    ...describeConfidence(learned, isApproaching, isHi),
    ...assessCycleHealth(learned, isHi),
    futureCycles: generateFutureCycleForecasts(cycleStart, cycleLength, periodLength, lutealLength, spread),
    avgBreakdown: learned.breakdown,
    knnMatchConfidence: learned.confidence,
    mlModelType: learned.method,
    lutealPhaseLength: lutealLength,
    partnerCareGuide: CARE_GUIDES[phase],
  };
}

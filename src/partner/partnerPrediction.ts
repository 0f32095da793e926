import { daysBetween, formatDate, startOfDay } from '@/base/dates';
import { isFiniteNumber } from '@/base/guards';
import { clamp } from '@/base/rounding';
import {
  DEFAULT_LUTEAL_DAYS,
  dayAfter,
  FERTILE_DAYS_BEFORE_OVULATION,
  generateFutureCycleForecasts,
  PMS_DAYS,
} from '@/prediction/forecast';
import type { CyclePrediction, FutureCycleForecast, LateSeverity } from '@/prediction/types';
import { PHASE_NAMES, phaseOn } from './partnerPhase';
import type { ReceivedPayload, SharedCycleForecast } from './payload';
import { safeParseDate } from './safeParseDate';

const SPREAD_DAYS = 2;
const MAX_DAYS_PAST_CYCLE = 20;

/** What only the tracker's own logs could tell. */
const UNKNOWN_HISTORY = {
  delayRecommendation: null,
  cycleRegularity: 'regular',
  cycleLengthStdDev: SPREAD_DAYS,
  pcosAlertFlag: false,
  filteredOutlierCount: 0,
  isMissedLogDetected: false,
  inferredMissedLogCount: 0,
  rawObservedGap: null,
  predictionRangeDays: 2 * SPREAD_DAYS,
  confidenceTier: 'moderate',
  confidenceExplanation: '',
  cycleVariabilityCoeff: 0,
  isPolymenorrheic: false,
  isOligomenorrheic: false,
  knnMatchConfidence: 0.9,
  mlModelType: 'partner-shared',
} satisfies Partial<CyclePrediction>;

const atLeastOr = (value: unknown, least: number, fallback: number): number =>
  isFiniteNumber(value) && value >= least ? value : fallback;

function severityOf(daysLate: number): LateSeverity {
  if (daysLate >= 7) return 'high';
  if (daysLate >= 3) return 'moderate';
  return daysLate >= 1 ? 'mild' : 'none';
}

/** The days around an expected period: those that were sent, and the others derived. */
function datesOf(sent: Partial<SharedCycleForecast>, start: Date, periodLength: number) {
  const ovulationDate = safeParseDate(sent.ovulationDate) ?? dayAfter(start, -DEFAULT_LUTEAL_DAYS);
  return {
    expectedEndDate: safeParseDate(sent.expectedEndDate) ?? dayAfter(start, periodLength - 1),
    ovulationDate,
    fertileWindowStart:
      safeParseDate(sent.fertileWindowStart) ?? dayAfter(ovulationDate, -FERTILE_DAYS_BEFORE_OVULATION),
    fertileWindowEnd: safeParseDate(sent.fertileWindowEnd) ?? ovulationDate,
    pmsWindowStart: safeParseDate(sent.pmsWindowStart) ?? dayAfter(start, -PMS_DAYS),
  };
}

/** Where the cycle stands today, however long ago the payload was sent. */
function positionOn(today: Date, payload: ReceivedPayload) {
  const cycleLength = atLeastOr(payload.avgCycleLength, 20, 28);
  const periodLength = atLeastOr(payload.avgPeriodLength, 2, 5);

  const sentStart = safeParseDate(payload.lastPeriodStartDate);
  const day = sentStart ? daysBetween(sentStart, today) + 1 : atLeastOr(payload.currentCycleDay, 1, 1);
  const currentCycleDay = clamp(day, 1, cycleLength + MAX_DAYS_PAST_CYCLE);

  const sentNext = safeParseDate(payload.nextPeriodDate);
  const countdown = isFiniteNumber(payload.daysUntilPeriod)
    ? payload.daysUntilPeriod
    : cycleLength - currentCycleDay + 1;
  const nextPeriodDate = sentNext ?? dayAfter(today, Math.max(0, countdown));
  const daysAhead = daysBetween(today, nextPeriodDate);
  const daysLate = Math.max(-daysAhead, atLeastOr(payload.daysLate, 0, 0));

  return {
    calculatedAvgCycleLength: cycleLength,
    calculatedAvgPeriodLength: periodLength,
    lastPeriodStartDate: sentStart ?? dayAfter(today, 1 - day),
    currentCycleDay,
    isPeriodActive: sentStart ? day >= 1 && day <= periodLength : (payload.isPeriodActive ?? day <= periodLength),
    nextPeriodDate,
    daysUntilNextPeriod: Math.max(0, daysAhead),
    isLate: daysAhead < 0 || Boolean(payload.isLate),
    daysLate,
    lateSeverity: severityOf(daysLate),
  };
}

type Position = ReturnType<typeof positionOn>;

function windowsOf(payload: ReceivedPayload, { nextPeriodDate: next, calculatedAvgPeriodLength }: Position) {
  const sent = {
    expectedEndDate: payload.expectedNextPeriodEndDate,
    ovulationDate: payload.ovulationDate,
    fertileWindowStart: payload.fertilityWindow?.start,
    fertileWindowEnd: payload.fertilityWindow?.end,
    pmsWindowStart: payload.pmsWindowStart,
  };
  const { expectedEndDate, ...dates } = datesOf(sent, next, calculatedAvgPeriodLength);
  return {
    ...dates,
    expectedNextPeriodEndDate: expectedEndDate,
    pmsWindowEnd: safeParseDate(payload.pmsWindowEnd) ?? dayAfter(next, -1),
    predictedWindowStart: safeParseDate(payload.predictedWindowStart) ?? dayAfter(next, -SPREAD_DAYS),
    predictedWindowEnd: safeParseDate(payload.predictedWindowEnd) ?? dayAfter(next, SPREAD_DAYS),
    predictedWindowFormatted: formatDate(next, 'MMM d'),
  };
}

function forecastsOf({ futureCycles }: ReceivedPayload, position: Position): FutureCycleForecast[] {
  const { calculatedAvgCycleLength: cycleLength, calculatedAvgPeriodLength: periodLength } = position;
  const sent = Array.isArray(futureCycles) ? futureCycles.filter(Boolean) : [];
  if (sent.length === 0) return generateFutureCycleForecasts(position.lastPeriodStartDate, cycleLength, periodLength);

  return sent.map((forecast, index) => {
    const start = safeParseDate(forecast.expectedStartDate) ?? position.nextPeriodDate;
    return {
      cycleIndex: forecast.cycleIndex ?? index + 1,
      expectedStartDate: start,
      ...datesOf(forecast, start, periodLength),
      confidenceWindowStart: dayAfter(start, -SPREAD_DAYS),
      confidenceWindowEnd: dayAfter(start, SPREAD_DAYS),
      monthName: forecast.monthName || formatDate(start, 'MMMM yyyy'),
    };
  });
}

/** The tracker's prediction as the partner's phone can rebuild it for the day of `now`. */
export function predictFromPayload(payload: ReceivedPayload, now: Date, isHi: boolean): CyclePrediction {
  const today = startOfDay(now);
  const position = positionOn(today, payload);
  const cycle = { ...position, ...windowsOf(payload, position) };
  const phase = phaseOn(today, cycle, payload);
  const sentTitle = phase === payload.phaseKey ? payload.cyclePhase : undefined;
  const tip = payload.partnerTip ?? '';
  const cycleLength = position.calculatedAvgCycleLength;

  return {
    ...UNKNOWN_HISTORY,
    ...cycle,
    currentPhase: phase,
    // A newer app may send a phase that this one has no name for.
    phaseDisplayName: sentTitle || (PHASE_NAMES[phase]?.[isHi ? 'hi' : 'en'] ?? ''),
    phaseDescription: tip,
    intelligentSuggestion: tip,
    intelligentSuggestionHi: tip,
    confidenceLabel: isHi ? 'साझा डेटा' : 'Shared Live',
    confidenceBadgeText: isHi ? 'सिंक किया गया' : 'Synced',
    healthInsights: [],
    futureCycles: forecastsOf(payload, position),
    avgBreakdown: {
      rawMeanGap: cycleLength,
      recencyWeightedGap: cycleLength,
      trimmedMeanGap: cycleLength,
      userBaselineSetting: cycleLength,
      finalEnsembleAvg: cycleLength,
      avgPeriodDuration: position.calculatedAvgPeriodLength,
    },
  };
}

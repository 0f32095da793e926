import { daysBetween, formatDate, startOfDay } from '@/base/dates';
import { isFiniteNumber } from '@/base/guards';
import { clamp } from '@/base/rounding';
import { buildDelayRecommendations } from '@/prediction/delayAdvice';
import {
  type CycleDates,
  DEFAULT_LUTEAL_DAYS,
  dayAfter,
  FERTILE_DAYS_BEFORE_OVULATION,
  generateFutureCycleForecasts,
  PMS_DAYS,
} from '@/prediction/forecast';
import { describePhase } from '@/prediction/phases';
import type { CyclePrediction, FutureCycleForecast, LateSeverity } from '@/prediction/types';
import { isSentOn, type ReceivedPayload, type SharedCycleForecast } from './payload';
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
function datesOf(sent: Partial<SharedCycleForecast>, expectedStartDate: Date, periodLength: number): CycleDates {
  const ovulationDate = safeParseDate(sent.ovulationDate) ?? dayAfter(expectedStartDate, -DEFAULT_LUTEAL_DAYS);
  return {
    expectedStartDate,
    expectedEndDate: safeParseDate(sent.expectedEndDate) ?? dayAfter(expectedStartDate, periodLength - 1),
    ovulationDate,
    fertileWindowStart:
      safeParseDate(sent.fertileWindowStart) ?? dayAfter(ovulationDate, -FERTILE_DAYS_BEFORE_OVULATION),
    fertileWindowEnd: safeParseDate(sent.fertileWindowEnd) ?? ovulationDate,
    pmsWindowStart: safeParseDate(sent.pmsWindowStart) ?? dayAfter(expectedStartDate, -PMS_DAYS),
  };
}

/** Without the end that she has logged, a period is taken to last as long as hers usually do. */
function lastDayOf(payload: ReceivedPayload, start: Date, periodLength: number): Date {
  const periods = Array.isArray(payload.recentPeriodLogs) ? payload.recentPeriodLogs : [];
  const logged = periods.find((period) => period?.startDate === payload.lastPeriodStartDate);
  return safeParseDate(logged?.endDate) ?? dayAfter(start, periodLength - 1);
}

/** Where the cycle stands today, however long ago the payload was sent. */
function positionOn(today: Date, payload: ReceivedPayload) {
  const cycleLength = atLeastOr(payload.avgCycleLength, 20, 28);
  const periodLength = atLeastOr(payload.avgPeriodLength, 2, 5);

  const sentStart = safeParseDate(payload.lastPeriodStartDate);
  const day = sentStart ? daysBetween(sentStart, today) + 1 : atLeastOr(payload.currentCycleDay, 1, 1);
  const currentCycleDay = clamp(day, 1, cycleLength + MAX_DAYS_PAST_CYCLE);
  const lastPeriodStartDate = sentStart ?? dayAfter(today, 1 - day);
  // Today's summary is taken at its word.
  const saidActive = !sentStart || isSentOn(today, payload) ? payload.isPeriodActive : undefined;
  const lastDay = lastDayOf(payload, lastPeriodStartDate, periodLength);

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
    lastPeriodStartDate,
    currentCycleDay,
    isPeriodActive: saidActive ?? (lastPeriodStartDate <= today && today <= lastDay),
    nextPeriodDate,
    daysUntilNextPeriod: Math.max(0, daysAhead),
    isLate: daysAhead < 0 || Boolean(payload.isLate),
    daysLate,
    lateSeverity: severityOf(daysLate),
  };
}

type Position = ReturnType<typeof positionOn>;

const nextDatesOf = (payload: ReceivedPayload, { nextPeriodDate, calculatedAvgPeriodLength }: Position) =>
  datesOf(
    {
      expectedEndDate: payload.expectedNextPeriodEndDate,
      ovulationDate: payload.ovulationDate,
      fertileWindowStart: payload.fertilityWindow?.start,
      fertileWindowEnd: payload.fertilityWindow?.end,
      pmsWindowStart: payload.pmsWindowStart,
    },
    nextPeriodDate,
    calculatedAvgPeriodLength,
  );

/** Her phase by the rules of her own phone, so that his names none that hers doesn't. */
function phaseOn(today: Date, position: Position, dates: CycleDates, isHi: boolean) {
  const { isLate, daysLate, nextPeriodDate, calculatedAvgCycleLength: cycleLength } = position;
  const isPeriodDay = position.isPeriodActive || today < position.lastPeriodStartDate;
  const delay =
    isLate && !isPeriodDay ? buildDelayRecommendations(daysLate || 1, nextPeriodDate, cycleLength, isHi) : null;
  return describePhase({ today, dates, isTracking: true, isPeriodDay, delay }, isHi);
}

function forecastsOf({ futureCycles }: ReceivedPayload, position: Position): FutureCycleForecast[] {
  const { calculatedAvgCycleLength: cycleLength, calculatedAvgPeriodLength: periodLength } = position;
  const sent = Array.isArray(futureCycles) ? futureCycles.filter(Boolean) : [];
  if (sent.length === 0) return generateFutureCycleForecasts(position.lastPeriodStartDate, cycleLength, periodLength);

  return sent.map((forecast, index) => {
    const start = safeParseDate(forecast.expectedStartDate) ?? position.nextPeriodDate;
    return {
      cycleIndex: forecast.cycleIndex ?? index + 1,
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
  const dates = nextDatesOf(payload, position);
  const { phase, title } = phaseOn(today, position, dates, isHi);
  const tip = payload.partnerTip ?? '';
  const { nextPeriodDate: next, calculatedAvgCycleLength: cycleLength } = position;

  return {
    ...UNKNOWN_HISTORY,
    ...position,
    ...dates,
    expectedNextPeriodEndDate: dates.expectedEndDate,
    pmsWindowEnd: safeParseDate(payload.pmsWindowEnd) ?? dayAfter(next, -1),
    predictedWindowStart: safeParseDate(payload.predictedWindowStart) ?? dayAfter(next, -SPREAD_DAYS),
    predictedWindowEnd: safeParseDate(payload.predictedWindowEnd) ?? dayAfter(next, SPREAD_DAYS),
    predictedWindowFormatted: formatDate(next, 'MMM d'),
    currentPhase: phase,
    phaseDisplayName: title,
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

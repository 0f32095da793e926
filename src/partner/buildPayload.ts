import { addDays, toDateKey } from '@/base/dates';
import type { CyclePrediction, FutureCycleForecast } from '@/prediction/types';
import { isBleeding, isPregnantOn } from '@/storage/pregnancy';
import { symptomName, symptomsOf } from '@/storage/symptoms';
import type { CycleRecords } from '@/storage/types';
import { findTipRemark, PREGNANCY_TIP, phaseTip } from './careTip';
import type { PartnerCyclePayload, SharedCycleForecast } from './payload';
import { progressOn } from './pregnancyProgress';
import { safeParseDate } from './safeParseDate';

const SHARED_FORECASTS = 6;
const SHARED_PERIODS = 8;

const UNTITLED_PHASE = { en: 'Cycle Active', hi: 'चक्र सक्रिय' };

function shareForecast(forecast: FutureCycleForecast): SharedCycleForecast {
  return {
    cycleIndex: forecast.cycleIndex,
    expectedStartDate: toDateKey(forecast.expectedStartDate),
    expectedEndDate: toDateKey(forecast.expectedEndDate),
    ovulationDate: toDateKey(forecast.ovulationDate),
    fertileWindowStart: toDateKey(forecast.fertileWindowStart),
    fertileWindowEnd: toDateKey(forecast.fertileWindowEnd),
    pmsWindowStart: toDateKey(forecast.pmsWindowStart),
    monthName: forecast.monthName,
  };
}

/** The order of the fields, and whether one is absent or null, goes into the self-sync hash. */
export function buildPayload(
  { profile, periodLogs, dailyLogs }: CycleRecords,
  prediction: CyclePrediction,
  now: Date,
  isHi: boolean,
): PartnerCyclePayload {
  const language = isHi ? 'hi' : 'en';
  const today = toDateKey(now);
  const symptoms = symptomsOf(dailyLogs[today]);
  const moods = dailyLogs[today]?.mentalMoods ?? [];
  const remark = findTipRemark({ symptoms: symptoms.map(symptomName), moods })?.[language] ?? '';
  const { currentPhase: phaseKey, isPeriodActive, daysUntilNextPeriod: daysUntilPeriod } = prediction;
  const tip = phaseTip(phaseKey, language) + remark;

  const avgPeriodLength = prediction.calculatedAvgPeriodLength || profile?.avgPeriodLength || 5;
  const lastStart = prediction.lastPeriodStartDate ? toDateKey(prediction.lastPeriodStartDate) : undefined;
  // An empty list is how the filter, on any phone and on the server, knows that her cycle's fields are stand-ins.
  const sharedPeriods = lastStart ? periodLogs.filter((log) => !isBleeding(log)).slice(-SHARED_PERIODS) : [];
  const fertile = { start: toDateKey(prediction.fertileWindowStart), end: toDateKey(prediction.fertileWindowEnd) };

  const pregnancyMode = profile?.appMode === 'mother' || Boolean(profile?.isPregnancyMode);
  const dueDate = pregnancyMode ? safeParseDate(profile?.pregnancyDueDate) : null;
  const progress = dueDate && progressOn(today, toDateKey(dueDate));
  const pregnancyTip = isPregnantOn(today, profile) ? PREGNANCY_TIP[language] : '';

  return {
    cyclePhase: prediction.phaseDisplayName || UNTITLED_PHASE[language],
    phaseKey,
    currentCycleDay: prediction.currentCycleDay || 1,
    avgCycleLength: prediction.calculatedAvgCycleLength || profile?.avgCycleLength || 28,
    avgPeriodLength,
    isPeriodActive,
    lastPeriodStartDate: lastStart,
    lastPeriodEndDate: lastStart && addDays(lastStart, Math.max(1, avgPeriodLength - 1)),
    nextPeriodDate: toDateKey(prediction.nextPeriodDate),
    expectedNextPeriodEndDate: toDateKey(prediction.expectedNextPeriodEndDate),
    daysUntilPeriod,
    isLate: prediction.isLate,
    daysLate: prediction.daysLate,
    isFertile: prediction.currentPhase === 'ovulatory' || (fertile.start <= today && today <= fertile.end),
    ovulationDate: toDateKey(prediction.ovulationDate),
    fertilityWindow: fertile,
    pmsWindowStart: toDateKey(prediction.pmsWindowStart),
    pmsWindowEnd: toDateKey(prediction.pmsWindowEnd),
    predictedWindowStart: toDateKey(prediction.predictedWindowStart),
    predictedWindowEnd: toDateKey(prediction.predictedWindowEnd),
    futureCycles: prediction.futureCycles.slice(0, SHARED_FORECASTS).map(shareForecast),
    recentPeriodLogs: sharedPeriods.map(({ startDate, endDate }) => ({ startDate, endDate })),
    pregnancyMode,
    currentTrimester: progress?.trimester ?? null,
    gestationWeek: progress?.week ?? null,
    dueDate: profile?.pregnancyDueDate || null,
    trackerName: profile?.nickname || profile?.name || undefined,
    moodToday: moods[0],
    symptomsToday: symptoms.length > 0 ? symptoms : undefined,
    partnerTip: pregnancyMode ? pregnancyTip : tip,
    lastUpdated: now.toISOString(),
  };
}

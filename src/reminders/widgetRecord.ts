import { formatDate, toDateKey } from '@/base/dates';
import { clamp, roundHalfUp } from '@/base/rounding';
import type { CyclePrediction } from '@/prediction/types';
import type { DailyLogs, PartnerPermissions, PeriodLog, WidgetConfig, WidgetThemeId } from '@/storage/types';
import { WATER_GOAL_ML, waterAmountMl } from '@/storage/water';
import { daysOfMonth, periodDaysOfMonth, streakDays, weekBits } from './widgetDays';
import { type WidgetTexts, widgetTexts } from './widgetTexts';

/** Finished values: the widgets only place them. A field that isn't sent keeps its last value there. */
export type WidgetDataRecord = {
  cycleDay: number;
  cycleLength: number;
  phaseName: string;
  statusText: string;
  isPeriod: boolean;
  isLate: boolean;
  widgetTheme: WidgetThemeId;
  progressPercent: number;
  nextPeriodDate: string;
  nextPeriodCountdown: string;
  ovulationDate: string;
  ovulationStatus: string;
  fertilityTitle: string;
  fertilitySubtitle: string;
  energyText: string;
  focusText: string;
  restText: string;
  hydrationCurrentMl: number;
  hydrationTargetMl: number;
  currentMood: string;
  moodLabel: string;
  wellnessStreakDays: number;
  streakWeekBits: number;
  wellnessTitle: string;
  calendarMonth: string;
  /** This and the next two are day numbers joined by commas. */
  calendarPeriodDays: string;
  calendarOvulationDays: string;
  calendarPredictedDays: string;
  calendarToday: number;
  todoTotalCount?: number;
  todoDoneCount?: number;
  todoPendingCount?: number;
  todoItemsText?: string;
};

export type WidgetSetting = { config: WidgetConfig; isHindi: boolean; now: Date };
type OwnCycle = { prediction: CyclePrediction; dailyLogs: DailyLogs; periodLogs: readonly PeriodLog[] };
type SharedCycle = { prediction: CyclePrediction; permissions?: Partial<PartnerPermissions> | null };

const PREDICTED_DAYS_SHOWN = 3;
const MASKED_DATE = '—';

const MASKED_MARKS = {
  isPeriod: false,
  isLate: false,
  nextPeriodDate: MASKED_DATE,
  ovulationDate: MASKED_DATE,
  calendarPeriodDays: '',
  calendarOvulationDays: '',
  calendarPredictedDays: '',
};

const cycleProgressPercent = (cycleDay: number, cycleLength: number): number =>
  clamp(roundHalfUp((cycleDay / Math.max(1, cycleLength)) * 100), 1, 100);

function cycleNumbers(prediction: CyclePrediction) {
  const cycleDay = prediction.currentCycleDay || 1;
  const cycleLength = prediction.calculatedAvgCycleLength || 28;
  return { cycleDay, cycleLength, progressPercent: cycleProgressPercent(cycleDay, cycleLength) };
}

const frame = ({ config, now }: WidgetSetting) => ({
  widgetTheme: config.theme || 'rose',
  calendarMonth: formatDate(now, 'MMMM yyyy'),
  calendarToday: now.getDate(),
});

function statusLine({ isPeriodActive, isLate, daysLate, daysUntilNextPeriod }: CyclePrediction, texts: WidgetTexts) {
  if (isPeriodActive) return texts.periodActive;
  if (isLate) return texts.late(daysLate);
  return [texts.expectedToday, texts.expectedTomorrow][daysUntilNextPeriod] ?? texts.expectedIn(daysUntilNextPeriod);
}

function fertility({ currentPhase, isPeriodActive }: CyclePrediction, texts: WidgetTexts) {
  if (currentPhase === 'ovulatory') return texts.fertility.peak;
  return isPeriodActive ? texts.fertility.low : texts.fertility.normal;
}

export function buildWidgetRecord(cycle: OwnCycle, setting: WidgetSetting): WidgetDataRecord {
  const { prediction, dailyLogs, periodLogs } = cycle;
  const { nextPeriodDate, ovulationDate, daysUntilNextPeriod } = prediction;
  const { config, isHindi, now } = setting;
  const texts = widgetTexts(isHindi);
  const today = dailyLogs[toDateKey(now)];
  const mood = today?.mentalMoods?.[0] || 'good';
  const { widgetTheme, calendarMonth, calendarToday } = frame(setting);
  const { cycleDay, cycleLength, progressPercent } = cycleNumbers(prediction);

  const record: WidgetDataRecord = {
    cycleDay,
    cycleLength,
    phaseName: prediction.phaseDisplayName || 'Follicular',
    statusText: statusLine(prediction, texts),
    isPeriod: Boolean(prediction.isPeriodActive),
    isLate: Boolean(prediction.isLate),
    widgetTheme,
    progressPercent,
    nextPeriodDate: formatDate(nextPeriodDate, 'MMM d'),
    nextPeriodCountdown: [texts.today, texts.tomorrow][daysUntilNextPeriod] ?? texts.inDays(daysUntilNextPeriod),
    ovulationDate: formatDate(ovulationDate, 'MMM d'),
    ovulationStatus: texts.estimated,
    ...fertility(prediction, texts),
    ...texts.phases[prediction.currentPhase],
    hydrationCurrentMl: waterAmountMl(today),
    hydrationTargetMl: WATER_GOAL_ML,
    currentMood: mood,
    moodLabel: `Mood logged: Feeling ${mood}`,
    wellnessStreakDays: streakDays(dailyLogs, now),
    streakWeekBits: weekBits(dailyLogs, now),
    wellnessTitle: texts.wellnessTitle,
    calendarMonth,
    calendarPeriodDays: periodDaysOfMonth(periodLogs, now).join(','),
    calendarOvulationDays: daysOfMonth(ovulationDate, 1, now).join(','),
    calendarPredictedDays: daysOfMonth(nextPeriodDate, PREDICTED_DAYS_SHOWN, now).join(','),
    calendarToday,
  };
  return config.privacyMode ? { ...record, ...texts.masked, ...MASKED_MARKS } : record;
}

/** What a partner's widgets show. Whatever she has chosen not to share is masked as in privacy mode. */
export function buildPartnerWidgetRecord(cycle: SharedCycle | null, setting: WidgetSetting): Partial<WidgetDataRecord> {
  const { partner: texts, masked } = widgetTexts(setting.isHindi);
  if (!cycle) {
    const noCycle = { cycleDay: 0, cycleLength: 28, progressPercent: 0, isPeriod: false, isLate: false };
    return { ...frame(setting), ...noCycle, phaseName: texts.unlinkedPhase, statusText: texts.unlinkedStatus };
  }

  const { prediction, permissions } = cycle;
  const showsPhase = !setting.config.privacyMode && permissions?.share_cycle_phase !== false;
  const showsNextPeriod = !setting.config.privacyMode && permissions?.share_next_period !== false;
  const isPeriod = showsPhase && prediction.isPeriodActive;
  const isLate = showsNextPeriod && prediction.isLate;
  const outlook = isLate ? texts.late(prediction.daysLate) : texts.expectedIn(prediction.daysUntilNextPeriod);
  const shownOutlook = showsNextPeriod ? outlook : texts.maskedStatus;

  return {
    ...frame(setting),
    ...cycleNumbers(prediction),
    phaseName: showsPhase ? prediction.phaseDisplayName : texts.maskedPhase,
    statusText: isPeriod ? texts.periodActive : shownOutlook,
    isPeriod,
    isLate,
    nextPeriodDate: showsNextPeriod ? prediction.predictedWindowFormatted : MASKED_DATE,
    nextPeriodCountdown: showsNextPeriod ? `${prediction.daysUntilNextPeriod}d` : masked.nextPeriodCountdown,
  };
}

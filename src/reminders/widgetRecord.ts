import { formatDate, toDateKey } from '@/base/dates';
import { clamp, roundHalfUp } from '@/base/rounding';
import { translate } from '@/i18n/translate';
import type { ShownCycle } from '@/partner/shownCycle';
import { isCyclePaused } from '@/prediction/cyclePause';
import { UNTRACKED_WORDING } from '@/prediction/phases';
import type { CyclePrediction } from '@/prediction/types';
import { isPregnantOn } from '@/storage/pregnancy';
import type { DailyLogs, PeriodLog, UserProfile, WidgetConfig, WidgetThemeId } from '@/storage/types';
import { WATER_GOAL_ML, waterAmountMl } from '@/storage/water';
import { DEFAULT_WIDGET_CONFIG } from '@/storage/widgetPreferences';
import { daysOfMonth, periodDaysOfMonth, streakDays, weekBits } from './widgetDays';
import { PLAIN_LABELS, type WidgetTexts, widgetTexts } from './widgetTexts';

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
type OwnCycle = {
  profile: UserProfile;
  prediction: CyclePrediction;
  dailyLogs: DailyLogs;
  periodLogs: readonly PeriodLog[];
};

const PREDICTED_DAYS_SHOWN = 3;
const MASKED_DATE = '—';

const MASKED_MARKS = {
  cycleDay: 0,
  progressPercent: 0,
  ...PLAIN_LABELS,
  isPeriod: false,
  isLate: false,
  nextPeriodDate: MASKED_DATE,
  ovulationDate: MASKED_DATE,
  calendarPeriodDays: '',
  calendarOvulationDays: '',
  calendarPredictedDays: '',
};

const NO_CYCLE_NUMBERS = { cycleDay: 0, cycleLength: 28, progressPercent: 0 };

const NO_CYCLE = {
  ...NO_CYCLE_NUMBERS,
  ...MASKED_MARKS,
  phaseName: '',
  statusText: '',
  nextPeriodCountdown: '',
  ovulationStatus: '',
  fertilityTitle: '',
  fertilitySubtitle: '',
};

export const cycleProgressPercent = (cycleDay: number, cycleLength: number): number =>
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

function countdown({ isLate, daysUntilNextPeriod: days }: CyclePrediction, texts: WidgetTexts) {
  return isLate ? '' : ([texts.today, texts.tomorrow][days] ?? texts.inDays(days));
}

function statusLine({ isPeriodActive, isLate, daysLate, daysUntilNextPeriod }: CyclePrediction, texts: WidgetTexts) {
  if (isPeriodActive) return texts.periodActive;
  if (isLate) return texts.late(daysLate);
  return [texts.expectedToday, texts.expectedTomorrow][daysUntilNextPeriod] ?? texts.expectedIn(daysUntilNextPeriod);
}

export function fertility({ currentPhase, isPeriodActive }: CyclePrediction, texts: WidgetTexts) {
  if (currentPhase === 'ovulatory') return texts.fertility.peak;
  return isPeriodActive ? texts.fertility.low : texts.fertility.normal;
}

/** What the widgets say where a phase would stand, while there is no cycle to count. */
export function pausedPhaseName(
  profile: UserProfile | null,
  { isHindi, now }: Pick<WidgetSetting, 'isHindi' | 'now'>,
): string {
  const language = isHindi ? 'hi' : 'en';
  return isPregnantOn(toDateKey(now), profile)
    ? translate(language, 'appMode.motherShort')
    : UNTRACKED_WORDING[language].title;
}

export function buildWidgetRecord(cycle: OwnCycle, setting: WidgetSetting): WidgetDataRecord {
  const { prediction, dailyLogs, periodLogs } = cycle;
  const { nextPeriodDate, ovulationDate } = prediction;
  const { config, isHindi, now } = setting;
  const texts = widgetTexts(isHindi);
  const today = dailyLogs[toDateKey(now)];
  const mood = today?.mentalMoods?.[0] || '';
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
    nextPeriodCountdown: countdown(prediction, texts),
    ovulationDate: formatDate(ovulationDate, 'MMM d'),
    ovulationStatus: texts.estimated,
    ...fertility(prediction, texts),
    ...texts.phases[prediction.currentPhase],
    hydrationCurrentMl: waterAmountMl(today),
    hydrationTargetMl: WATER_GOAL_ML,
    currentMood: mood,
    moodLabel: mood && `Mood logged: Feeling ${mood}`,
    wellnessStreakDays: streakDays(dailyLogs, now),
    streakWeekBits: weekBits(dailyLogs, now),
    wellnessTitle: texts.wellnessTitle,
    calendarMonth,
    calendarPeriodDays: periodDaysOfMonth(periodLogs, prediction.calculatedAvgPeriodLength, now).join(','),
    calendarOvulationDays: daysOfMonth(ovulationDate, 1, now).join(','),
    calendarPredictedDays: daysOfMonth(nextPeriodDate, PREDICTED_DAYS_SHOWN, now).join(','),
    calendarToday,
  };
  if (config.privacyMode) return { ...record, ...texts.masked, ...MASKED_MARKS };
  if (!isCyclePaused(cycle)) return record;
  return { ...record, ...NO_CYCLE, phaseName: pausedPhaseName(cycle.profile, setting) };
}

/** Overwrites everything of hers that the widgets have kept, but for the to-dos. */
export const buildBlankWidgetRecord = (now: Date): WidgetDataRecord => ({
  ...frame({ config: DEFAULT_WIDGET_CONFIG, isHindi: false, now }),
  ...NO_CYCLE,
  hydrationCurrentMl: 0,
  hydrationTargetMl: WATER_GOAL_ML,
  currentMood: '',
  moodLabel: '',
  wellnessStreakDays: 0,
  streakWeekBits: 0,
  wellnessTitle: '',
});

function sharedNumbers({ cycleDay, cycleLength }: Partial<ShownCycle>) {
  if (!cycleDay) return NO_CYCLE_NUMBERS;
  if (!cycleLength) return { ...NO_CYCLE_NUMBERS, cycleDay };
  return { cycleDay, cycleLength, progressPercent: cycleProgressPercent(cycleDay, cycleLength) };
}

function sharedTexts(
  { pregnancy, isResting, phase, isPeriodActive, nextPeriod }: Partial<ShownCycle>,
  texts: WidgetTexts['partner'],
) {
  if (pregnancy) {
    const { week, daysLeft } = pregnancy;
    return {
      phaseName: week ? texts.week(week) : texts.maskedPhase,
      statusText: daysLeft === undefined ? texts.pregnant : texts.dueIn(daysLeft),
    };
  }
  if (isResting) return { phaseName: texts.maskedPhase, statusText: texts.noDates };
  const outlook =
    nextPeriod && (nextPeriod.isLate ? texts.late(nextPeriod.daysLate) : texts.expectedIn(nextPeriod.daysUntil));
  return {
    phaseName: phase?.name ?? texts.maskedPhase,
    statusText: isPeriodActive ? texts.periodActive : (outlook ?? texts.maskedStatus),
  };
}

/**
 * What a partner's widgets show: always the same twelve fields, so that none keeps a value that is no longer his to see.
 * Whatever she has chosen not to share is masked as in privacy mode.
 */
export function buildPartnerWidgetRecord(cycle: ShownCycle | null, setting: WidgetSetting): Partial<WidgetDataRecord> {
  const { partner: texts, masked } = widgetTexts(setting.isHindi);
  const shown: Partial<ShownCycle> = cycle && !setting.config.privacyMode ? cycle : {};
  const { nextPeriod } = shown;
  const noCountdown = cycle && !shown.pregnancy && !shown.isResting ? masked.nextPeriodCountdown : '';
  const daysLeft = nextPeriod && (nextPeriod.isLate ? '' : `${nextPeriod.daysUntil}d`);
  return {
    ...frame(setting),
    ...sharedNumbers(shown),
    ...(cycle ? sharedTexts(shown, texts) : { phaseName: texts.unlinkedPhase, statusText: texts.unlinkedStatus }),
    isPeriod: Boolean(shown.isPeriodActive),
    isLate: Boolean(nextPeriod?.isLate),
    nextPeriodDate: nextPeriod ? formatDate(nextPeriod.date, 'MMM d') : MASKED_DATE,
    nextPeriodCountdown: daysLeft ?? noCountdown,
  };
}

import { addDays, type DateKey, daysBetween, parseDateKey, toDateKey } from '@/base/dates';
import { isFiniteNumber } from '@/base/guards';
import { textOf } from '@/base/text';
import type { CyclePhase, CyclePrediction } from '@/prediction/types';
import type { AppLanguage, PartnerCycleStatus } from '@/storage/types';
import { PREGNANCY_TIP, phaseTip, remarkFor } from './careTip';
import { buildPartnerDayStatusMap, type MarkedForecast, type PartnerDayMarks } from './dayMarks';
import { extractPayload } from './extractPayload';
import { predictFromPayload } from './partnerPrediction';
import { isSentOn, type ReceivedPayload } from './payload';
import { isShared, lacksCycle } from './permissions';
import { type PartnerPregnancySummary, summarizePregnancy } from './pregnancyProgress';
import { safeParseDate } from './safeParseDate';

/** What a partner may be shown on one day. Whatever is hidden or unknown is absent. */
export type ShownCycle = {
  /** Her dates for the calendar, as filtered. Its countdowns and phase are those of her last sync: show none of them. */
  sent: ReceivedPayload;
  pregnancy?: PartnerPregnancySummary;
  /** She has no period to count from, so there are no dates, whatever she shares. */
  isResting?: boolean;
  /** Her period was due, and she has been silent for days. Late or only not logged: nobody can tell, so she rests too. */
  awaited?: { date: Date; heardOn: Date };
  /** There only when she has sent all that the ring draws. */
  ring?: CyclePrediction;
  phase?: { key: CyclePhase; name: string };
  cycleDay?: number;
  cycleLength?: number;
  isPeriodActive?: boolean;
  nextPeriod?: { date: Date; daysUntil: number; isLate: boolean; daysLate: number };
  fertility?: { isFertile: boolean; ovulationDate: Date; window: { start: Date; end: Date } };
  /** Null while she shares moods and has logged none today. */
  mood?: string | null;
  symptoms?: string[];
  /** The tips that go with her phase or her pregnancy. */
  care?: { stage: CyclePhase | 'pregnancy'; tip?: string };
};

/** Without her next period there is no telling when the luteal phase ends, so it lasts. */
const OUT_OF_SIGHT_DAYS = 99;
const SILENT_DAYS = 3;

/** The prediction fills every gap with a usual value: each counts only if she has sent the field that it stands for. */
function cycleOn(day: Date, sent: ReceivedPayload, language: AppLanguage): Omit<ShownCycle, 'sent'> {
  const tellsNext = safeParseDate(sent.nextPeriodDate) || (isSentOn(day, sent) && isFiniteNumber(sent.daysUntilPeriod));
  const counted = tellsNext ? sent : { ...sent, daysUntilPeriod: OUT_OF_SIGHT_DAYS };
  const prediction = predictFromPayload(counted, day, language === 'hi');
  const { lastPeriodStartDate, fertileWindowStart: start, fertileWindowEnd: end, isLate } = prediction;
  const daysLate = isLate ? prediction.daysLate || 1 : 0;
  const cycleLength = sent.avgCycleLength;
  // The prediction stops counting some days past the cycle's length. Her own phone doesn't.
  const cycleDay = Math.max(1, daysBetween(lastPeriodStartDate ?? day, day) + 1);
  const isPeriodActive = sent.isPeriodActive === undefined ? undefined : prediction.isPeriodActive;

  const shown = {
    cycleDay: sent.lastPeriodStartDate ? cycleDay : undefined,
    cycleLength,
    isPeriodActive,
    nextPeriod: tellsNext
      ? { date: prediction.nextPeriodDate, daysUntil: prediction.daysUntilNextPeriod, isLate, daysLate }
      : undefined,
    fertility: sent.fertilityWindow && {
      isFertile: !isPeriodActive && start <= day && day <= end,
      ovulationDate: prediction.ovulationDate,
      window: { start, end },
    },
    phase: sent.phaseKey && { key: prediction.currentPhase, name: prediction.phaseDisplayName },
  };
  const isWhole = cycleLength && Object.values(shown).every((value) => value !== undefined);
  const figures = isWhole && { currentCycleDay: cycleDay, calculatedAvgCycleLength: cycleLength, daysLate };
  return { ...shown, ring: figures ? { ...prediction, ...figures } : undefined };
}

function careOn(day: Date, { sent, pregnancy, phase }: ShownCycle, language: AppLanguage) {
  if (pregnancy) return { stage: 'pregnancy' as const, tip: sent.partnerTip && PREGNANCY_TIP[language] };
  if (!phase) return undefined;
  const remark = isSentOn(day, sent) ? remarkFor(sent.partnerTip, language) : '';
  return { stage: phase.key, tip: phaseTip(phase.key, language) + remark };
}

function stateOn(day: Date, sent: ReceivedPayload, language: AppLanguage): ShownCycle {
  const pregnancy = sent.pregnancyMode && summarizePregnancy(sent, toDateKey(day));
  if (pregnancy) return { sent, pregnancy };
  if (sent.pregnancyMode || lacksCycle(sent)) return { sent, isResting: true };
  const cycle = cycleOn(day, sent, language);
  const heardOn = safeParseDate(sent.lastUpdated);
  const isSilent = heardOn && daysBetween(heardOn, day) >= SILENT_DAYS;
  if (!(isSilent && cycle.nextPeriod?.isLate)) return { sent, ...cycle };
  return { sent, isResting: true, awaited: { date: cycle.nextPeriod.date, heardOn } };
}

/** The one source of the partner's screens and widgets; null while nothing has come from her. */
export function shownCycle(
  status: PartnerCycleStatus | null | undefined,
  today: DateKey,
  language: AppLanguage,
): ShownCycle | null {
  const sent = extractPayload(status);
  if (!sent) return null;

  const day = parseDateKey(today);
  const isOfToday = isSentOn(day, sent);
  const sharesMoods = isShared(status?.permissions, 'share_moods');
  const shown = stateOn(day, sent, language);
  return {
    ...shown,
    mood: sharesMoods ? (isOfToday && textOf(sent.moodToday)) || null : undefined,
    symptoms: isOfToday && isShared(status?.permissions, 'share_symptoms') ? (sent.symptomsToday ?? []) : undefined,
    care: sharesMoods ? careOn(day, shown, language) : undefined,
  };
}

/**
 * Her next periods, with the days before them. Those before the first belong to the present cycle and are sent apart; the
 * others are unknown while the first is late.
 */
function forecastsOf({ sent: { futureCycles }, awaited, nextPeriod }: ShownCycle): MarkedForecast[] {
  const isLate = awaited || nextPeriod?.isLate;
  return (Array.isArray(futureCycles) ? futureCycles : []).map((cycle, index) => {
    const { expectedStartDate, expectedEndDate } = cycle;
    const known = isLate || index === 0 ? { expectedStartDate, expectedEndDate } : cycle;
    return Object.fromEntries(Object.entries(known).map(([name, day]) => [name, safeParseDate(textOf(day))]));
  });
}

/** The marks of his calendar, from the dates that she sent and no others. */
export function shownDayMarks(shown: ShownCycle): PartnerDayMarks {
  const { sent, pregnancy, cycleDay } = shown;
  const lastPeriodStartDate = safeParseDate(sent.lastPeriodStartDate);
  const known = {
    calculatedAvgPeriodLength: sent.avgPeriodLength,
    lastPeriodStartDate,
    nextPeriodDate: safeParseDate(sent.nextPeriodDate),
    ovulationDate: safeParseDate(sent.ovulationDate),
    fertileWindowStart: safeParseDate(sent.fertilityWindow?.start),
    fertileWindowEnd: safeParseDate(sent.fertilityWindow?.end),
    pmsWindowStart: safeParseDate(sent.pmsWindowStart),
    pmsWindowEnd: safeParseDate(sent.pmsWindowEnd),
    futureCycles: forecastsOf(shown),
  };
  const marks = buildPartnerDayStatusMap(known, sent, null, pregnancy?.dueDate);
  // What a running period has yet to bring is only predicted.
  if (lastPeriodStartDate && cycleDay) {
    const tomorrow = toDateKey(addDays(lastPeriodStartDate, cycleDay));
    for (const [day, mark] of marks) if (mark === 'period' && day >= tomorrow) marks.set(day, 'predicted');
  }
  return marks;
}

/** Whether a day without a mark is a regular one: it lies between days that he knows, and before a late period was due. */
export function isRegularDay(day: DateKey, knownDays: DateKey[], { nextPeriod }: ShownCycle): boolean {
  const isOverdue = nextPeriod?.isLate && day >= toDateKey(nextPeriod.date);
  return !isOverdue && knownDays.some((known) => known <= day) && knownDays.some((known) => day <= known);
}

/** What still lies ahead of her dates: a late period has no day any more, and a fertile window that is over gives way. */
export function datesAhead(shown: ShownCycle, today: DateKey) {
  const { awaited, nextPeriod, fertility } = shown;
  if (awaited) return {};
  const later = forecastsOf(shown).flatMap(({ fertileWindowStart: start, fertileWindowEnd: end }) =>
    start && end ? { start, end } : [],
  );
  const windows = fertility ? [fertility.window, ...later] : [];
  return {
    nextPeriod: nextPeriod?.isLate ? undefined : nextPeriod?.date,
    fertile: windows.find(({ end }) => today <= toDateKey(end)),
  };
}

/** Whether anything is told of her cycle or her pregnancy. */
export const hasDates = ({ pregnancy, phase, cycleDay, nextPeriod, fertility }: ShownCycle): boolean =>
  Boolean(pregnancy || phase || cycleDay || nextPeriod || fertility);

/** Her day in the form that gifts are matched against. */
export const giftContextOf = (shown: ShownCycle): ReceivedPayload => ({
  pregnancyMode: Boolean(shown.pregnancy),
  currentTrimester: shown.pregnancy?.trimester,
  phaseKey: shown.phase?.key,
  daysUntilPeriod: shown.nextPeriod?.daysUntil,
  moodToday: shown.mood ?? undefined,
  symptomsToday: shown.symptoms,
});

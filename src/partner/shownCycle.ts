import { type DateKey, daysBetween, parseDateKey, toDateKey } from '@/base/dates';
import { isFiniteNumber, isOwnKey } from '@/base/guards';
import { textOf } from '@/base/text';
import { buildDelayRecommendations } from '@/prediction/delayAdvice';
import type { CyclePhase, CyclePrediction } from '@/prediction/types';
import type { AppLanguage, PartnerCycleStatus } from '@/storage/types';
import { phaseTip, withoutRemark } from './careTip';
import { buildPartnerDayStatusMap, type PartnerDayMarks } from './dayMarks';
import { extractPayload } from './extractPayload';
import { PHASE_NAMES } from './partnerPhase';
import { predictFromPayload } from './partnerPrediction';
import type { ReceivedPayload } from './payload';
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
  /** There only when she has sent all that the ring draws. */
  ring?: CyclePrediction;
  phase?: { key: CyclePhase; name: string };
  cycleDay?: number;
  cycleLength?: number;
  isPeriodActive?: boolean;
  nextPeriod?: { date: Date; daysUntil: number; isLate: boolean; daysLate: number };
  fertility?: { isFertile: boolean; ovulationDate?: Date; window?: { start: Date; end: Date } };
  /** Null while she shares moods and has logged none today. */
  mood?: string | null;
  symptoms?: string[];
  /** The tips that go with her phase or her pregnancy. */
  care?: { stage: CyclePhase | 'pregnancy'; tip?: string };
};

type Reading = { sent: ReceivedPayload; filled: CyclePrediction; day: Date; isOfToday: boolean };

function periodOn({ sent, filled, day, isOfToday }: Reading): Pick<ShownCycle, 'cycleDay' | 'isPeriodActive'> {
  const start = safeParseDate(sent.lastPeriodStartDate);
  if (!start) return isOfToday ? { cycleDay: sent.currentCycleDay, isPeriodActive: sent.isPeriodActive } : {};
  return {
    // The prediction stops counting some days past the cycle's length, which may be a guess.
    cycleDay: sent.avgCycleLength ? filled.currentCycleDay : Math.max(1, daysBetween(start, day) + 1),
    isPeriodActive: sent.avgPeriodLength ? filled.isPeriodActive : undefined,
  };
}

function nextPeriodOn({ sent, filled, isOfToday }: Reading): ShownCycle['nextPeriod'] {
  if (!safeParseDate(sent.nextPeriodDate) && !(isOfToday && isFiniteNumber(sent.daysUntilPeriod))) return undefined;
  const { nextPeriodDate: date, daysUntilNextPeriod: daysUntil, isLate, daysLate } = filled;
  return { date, daysUntil, isLate, daysLate: isLate ? daysLate || 1 : 0 };
}

function fertilityOn({ sent, day, isOfToday }: Reading): ShownCycle['fertility'] {
  const start = safeParseDate(sent.fertilityWindow?.start);
  const end = safeParseDate(sent.fertilityWindow?.end);
  const ovulationDate = safeParseDate(sent.ovulationDate) ?? undefined;
  if (start && end) return { isFertile: start <= day && day <= end, ovulationDate, window: { start, end } };
  return isOfToday && sent.isFertile !== undefined ? { isFertile: sent.isFertile, ovulationDate } : undefined;
}

/** Without the next period there is no telling when the luteal phase ends, so it lasts. */
function phaseOn({ sent, day, isOfToday }: Reading, { isPeriodActive, fertility }: Partial<ShownCycle>) {
  if (isPeriodActive) return 'menstrual';
  if (!fertility?.window) return isOfToday ? sent.phaseKey : undefined;
  if (fertility.isFertile) return 'ovulatory';
  return day < fertility.window.start ? 'follicular' : 'luteal';
}

function phaseName({ sent, filled }: Reading, key: CyclePhase, language: AppLanguage): string {
  // The title of a late period counts the days.
  if (sent.isLate && filled.daysLate > (sent.daysLate ?? 0)) {
    const { daysLate, nextPeriodDate, calculatedAvgCycleLength } = filled;
    return buildDelayRecommendations(daysLate, nextPeriodDate, calculatedAvgCycleLength, language === 'hi').title;
  }
  return (key === sent.phaseKey && textOf(sent.cyclePhase)) || PHASE_NAMES[key][language];
}

function cycleOn(reading: Reading, language: AppLanguage): Omit<ShownCycle, 'sent'> {
  const { sent, filled } = reading;
  const known = {
    ...periodOn(reading),
    cycleLength: sent.avgCycleLength ? filled.calculatedAvgCycleLength : undefined,
    nextPeriod: nextPeriodOn(reading),
    fertility: fertilityOn(reading),
  };
  const isWhole = known.isPeriodActive !== undefined && known.cycleLength && known.nextPeriod && known.fertility;
  const key = sent.phaseKey && (isWhole ? filled.currentPhase : phaseOn(reading, known));
  if (!isOwnKey(PHASE_NAMES, key)) return known;

  const name = phaseName(reading, key, language);
  const ring = { ...filled, phaseDisplayName: name, daysLate: known.nextPeriod?.daysLate ?? 0 };
  return { ...known, phase: { key, name }, ring: isWhole ? ring : undefined };
}

function tipFor({ sent, isOfToday }: Reading, stage: CyclePhase | 'pregnancy', language: AppLanguage) {
  const tip = textOf(sent.partnerTip);
  if (!tip || isOfToday) return tip || undefined;
  return stage === 'pregnancy' || stage === sent.phaseKey ? withoutRemark(tip) : phaseTip(stage, language);
}

/**
 * The one source of the partner's screens and widgets; null while nothing has come from her. The prediction that it
 * rests on fills every gap with a usual value, and none of those gets through.
 */
export function shownCycle(
  status: PartnerCycleStatus | null | undefined,
  today: DateKey,
  language: AppLanguage,
): ShownCycle | null {
  const sent = extractPayload(status);
  if (!sent) return null;

  const day = parseDateKey(today);
  const sentOn = safeParseDate(sent.lastUpdated);
  const isOfToday = sentOn !== null && toDateKey(sentOn) === today;
  const reading = { sent, day, isOfToday, filled: predictFromPayload(sent, day, language === 'hi') };
  const shown = sent.pregnancyMode
    ? { sent, pregnancy: summarizePregnancy(sent, day) }
    : { sent, ...(lacksCycle(sent) ? { isResting: true } : cycleOn(reading, language)) };

  const sharesMoods = isShared(status?.permissions, 'share_moods');
  const stage = 'pregnancy' in shown ? 'pregnancy' : shown.phase?.key;
  return {
    ...shown,
    mood: sharesMoods ? (isOfToday && textOf(sent.moodToday)) || null : undefined,
    symptoms: isOfToday && isShared(status?.permissions, 'share_symptoms') ? (sent.symptomsToday ?? []) : undefined,
    care: sharesMoods && stage ? { stage, tip: tipFor(reading, stage, language) } : undefined,
  };
}

/** The marks of his calendar, from the dates that she sent and no others. */
export function shownDayMarks({ sent, pregnancy }: ShownCycle): PartnerDayMarks {
  const known = {
    calculatedAvgPeriodLength: sent.avgPeriodLength,
    lastPeriodStartDate: safeParseDate(sent.lastPeriodStartDate),
    nextPeriodDate: safeParseDate(sent.nextPeriodDate),
    ovulationDate: safeParseDate(sent.ovulationDate),
    fertileWindowStart: safeParseDate(sent.fertilityWindow?.start),
    fertileWindowEnd: safeParseDate(sent.fertilityWindow?.end),
    pmsWindowStart: safeParseDate(sent.pmsWindowStart),
    pmsWindowEnd: safeParseDate(sent.pmsWindowEnd),
    futureCycles: (Array.isArray(sent.futureCycles) ? sent.futureCycles : []).map((cycle) =>
      Object.fromEntries(Object.entries(cycle).map(([name, day]) => [name, safeParseDate(textOf(day))])),
    ),
  };
  return buildPartnerDayStatusMap(known, sent, null, pregnancy?.dueDate);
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

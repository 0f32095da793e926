import { isFiniteNumber } from '@/base/guards';
import { roundHalfUp } from '@/base/rounding';
import type { ReceivedPayload } from '../payload';
import { filterPayload, type LinkPermissions } from '../permissions';
import { fitReason } from './fitReason';
import { toNeedTokens } from './needs';
import type { GiftCandidate, GiftMatchContext } from './types';

/** The lowest score that is recommended; the phase alone reaches it only on period and PMS days. */
export const GIFT_MATCH_THRESHOLD = 42;

const PERIOD_PHASES = ['menstrual', 'pms'];
const KINDS_TO_STOCK_BEFORE_PERIOD = ['heat_therapy', 'chocolate_treat'];
const EXACT_NEEDS_BY_KIND = new Map([
  ['heat_therapy', ['cramps']],
  ['migraine_relief', ['headache', 'migraine']],
  ['ginger_tea', ['nausea']],
  ['period_hygiene', ['heavy_bleeding']],
]);

/** With fewer views a listing's click rate says nothing yet. */
const MIN_VIEWS = 20;

export function buildMatchContext(payload: ReceivedPayload, permissions?: LinkPermissions): GiftMatchContext {
  const shared = filterPayload(payload, permissions);
  const { daysUntilPeriod: days, symptomsToday, moodToday } = shared;
  const isPregnancy = Boolean(shared.pregnancyMode);
  const cyclePhase = shared.isPeriodActive ? 'menstrual' : shared.phaseKey?.toLowerCase() || null;
  return {
    isPregnancy,
    trimester: shared.currentTrimester ?? null,
    phase: isPregnancy ? 'pregnancy' : cyclePhase,
    nearPeriod: !isPregnancy && isFiniteNumber(days) && days >= 0 && days <= 3,
    activeSymptoms: toNeedTokens(symptomsToday),
    activeMoods: toNeedTokens([moodToday]),
  };
}

const hasAnySymptom = ({ activeSymptoms }: GiftMatchContext, symptoms: string[] = []) =>
  symptoms.some((symptom) => activeSymptoms.includes(symptom));

/** The gift could do her harm now, so not even the store lists it. */
export function isRuledOut(gift: GiftCandidate, context: GiftMatchContext): boolean {
  return Boolean(context.isPregnancy && gift.excludeInPregnancy) || hasAnySymptom(context, gift.excludeOnSymptoms);
}

/** The gift is meant for a pregnancy, or a trimester, that she isn't in. */
export function isForAnotherTime(gift: GiftCandidate, { isPregnancy, trimester }: GiftMatchContext): boolean {
  if (!isPregnancy) return Boolean(gift.pregnancyOnly);
  const { targetTrimesters = [] } = gift;
  return trimester ? targetTrimesters.length > 0 && !targetTrimesters.includes(trimester) : false;
}

export const priorityOf = (gift: GiftCandidate): number => gift.basePriority || 4;

function phasePoints({ pregnancyOnly, targetPhases }: GiftCandidate, context: GiftMatchContext): number {
  if (!context.phase) return 0;
  if (context.isPregnancy && pregnancyOnly) return 42;
  if (targetPhases.includes(context.phase)) return PERIOD_PHASES.includes(context.phase) ? 40 : 36;
  return context.nearPeriod && PERIOD_PHASES.some((phase) => targetPhases.includes(phase)) ? 32 : 0;
}

function popularityPoints(gift: GiftCandidate): number {
  const { viewsCount = 0, clicksCount = 0 } = gift;
  if (gift.source !== 'backend' || viewsCount < MIN_VIEWS) return priorityOf(gift);
  return roundHalfUp(((clicksCount + 1) / (viewsCount + MIN_VIEWS)) * 80);
}

/** How well a gift fits, from 0 to 100, and why. */
export function evaluateCandidateScore(gift: GiftCandidate, context: GiftMatchContext, isHi = false) {
  const symptoms = context.activeSymptoms.filter((symptom) => gift.targetSymptoms.includes(symptom));
  const moods = context.activeMoods.filter((mood) => gift.targetMoods.includes(mood));
  const points =
    phasePoints(gift, context) +
    Math.min(32, symptoms.length * 18) +
    Math.min(18, moods.length * 15) +
    (context.nearPeriod && KINDS_TO_STOCK_BEFORE_PERIOD.includes(gift.subCategory) ? 12 : 0) +
    (hasAnySymptom(context, EXACT_NEEDS_BY_KIND.get(gift.subCategory)) ? 5 : 0) +
    Math.min(8, popularityPoints(gift));
  return { score: Math.min(100, points), reason: fitReason(symptoms, moods, context)[isHi ? 'hi' : 'en'] };
}

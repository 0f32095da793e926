import { isOwnKey } from '@/base/guards';
import { roundHalfUp } from '@/base/rounding';
import { DEFAULT_SPONSOR, mergeCatalogCandidates, presentGift } from './candidates';
import {
  buildMatchContext,
  evaluateCandidateScore,
  GIFT_MATCH_THRESHOLD,
  isForAnotherTime,
  isRuledOut,
  priorityOf,
} from './matching';
import { parsePriceRange } from './priceRange';
import type { GiftCandidate, GiftMatchContext, GiftRequest } from './types';

export type StoreCategory = 'period_relief' | 'teas_treats' | 'sleep_spa' | 'mother_care' | 'hygiene';

export type StoreCatalogItem = ReturnType<typeof toStoreItem>;

export const STORE_CATEGORY_BY_SUB_CATEGORY = {
  heat_therapy: 'period_relief',
  migraine_relief: 'period_relief',
  chamomile_tea: 'teas_treats',
  ginger_tea: 'teas_treats',
  chocolate_treat: 'teas_treats',
  hydration_bottle: 'teas_treats',
  sleep_rest: 'sleep_spa',
  self_care_spa: 'sleep_spa',
  magnesium_soak: 'sleep_spa',
  wellness_journal: 'sleep_spa',
  maternity_pillow: 'mother_care',
  maternity_skincare: 'mother_care',
  period_hygiene: 'hygiene',
} satisfies Record<string, StoreCategory>;

const STORE_CATEGORY_BY_WORDS: [RegExp, StoreCategory][] = [
  [/pad|cup|hygiene|sanitary|intimate|liner/, 'hygiene'],
  [/tea|chocolate|drink|sipper|bottle|snack|ginger|chamomile/, 'teas_treats'],
  [/matern|pregnan|trimester|baby|bump|belly/, 'mother_care'],
  [/sleep|mask|candle|aroma|bath|soak|spa|journal|massage/, 'sleep_spa'],
];

/** Below the threshold, so that popularity alone never ranks with a match. */
const MAX_POPULARITY_FIT = 35;

function storeCategoryOf({ subCategory, pregnancyOnly, listingType, titleEn, descEn }: GiftCandidate): StoreCategory {
  if (isOwnKey(STORE_CATEGORY_BY_SUB_CATEGORY, subCategory)) return STORE_CATEGORY_BY_SUB_CATEGORY[subCategory];
  if (pregnancyOnly) return 'mother_care';
  if (listingType === 'wellness_product') return 'hygiene';
  const text = `${subCategory} ${titleEn} ${descEn}`.toLowerCase();
  return STORE_CATEGORY_BY_WORDS.find(([words]) => words.test(text))?.[1] ?? 'period_relief';
}

function toStoreItem(gift: GiftCandidate, context: GiftMatchContext | null, isHi: boolean) {
  const { viewsCount = 0, clicksCount = 0 } = gift;
  const popularityScore = clicksCount * 4 + viewsCount * 0.1 + priorityOf(gift);
  const fit = context && !isForAnotherTime(gift, context) ? evaluateCandidateScore(gift, context, isHi) : null;
  const isRecommendedMatch = fit !== null && fit.score >= GIFT_MATCH_THRESHOLD;
  const price = parsePriceRange(gift.priceDisplay);
  return {
    ...presentGift(gift, isHi),
    subtitle: gift.subtitle,
    bannerImage: gift.bannerImage,
    discountCode: gift.discountCode,
    sponsorName: gift.sponsorName || DEFAULT_SPONSOR,
    storeCategory: storeCategoryOf(gift),
    ctaText: gift.ctaText || (isHi ? 'Amazon पर देखें' : 'View on Amazon'),
    priceMin: price.min,
    priceMax: price.max,
    targetPhases: gift.targetPhases,
    targetTrimesters: gift.targetTrimesters,
    targetSymptoms: gift.targetSymptoms,
    targetMoods: gift.targetMoods,
    pregnancyOnly: Boolean(gift.pregnancyOnly),
    excludeInPregnancy: Boolean(gift.excludeInPregnancy),
    fitScore: fit?.score ?? Math.min(MAX_POPULARITY_FIT, roundHalfUp(popularityScore)),
    isRecommendedMatch,
    fitReason: isRecommendedMatch ? fit.reason : undefined,
    viewsCount,
    clicksCount,
    popularityScore,
  };
}

/** Every product that may be offered: the matches first, since only they reach the threshold. */
export function buildStoreCatalog({
  payload,
  permissions,
  backendItems,
  language,
}: GiftRequest = {}): StoreCatalogItem[] {
  const context = payload ? buildMatchContext(payload, permissions) : null;
  return mergeCatalogCandidates(backendItems)
    .filter((gift) => !context || !isRuledOut(gift, context))
    .map((gift) => toStoreItem(gift, context, language === 'hi'))
    .sort((a, b) => b.fitScore - a.fitScore || b.popularityScore - a.popularityScore);
}

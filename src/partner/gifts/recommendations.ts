import type { DismissedGiftState } from '@/storage/types';
import { firstOfEach, mergeCatalogCandidates, type PresentedGift, presentGift } from './candidates';
import {
  buildMatchContext,
  evaluateCandidateScore,
  GIFT_MATCH_THRESHOLD,
  isForAnotherTime,
  isRuledOut,
} from './matching';
import type { GiftCandidate, GiftRequest } from './types';

export type GiftRecommendation = PresentedGift & { fitScore: number; fitReason: string };

/** After so many dismissals no gift of that kind is recommended again. */
export const SUB_CATEGORY_DISMISS_LIMIT = 2;

function isDismissed({ id, subCategory }: GiftCandidate, dismissed?: DismissedGiftState | null): boolean {
  if (!dismissed) return false;
  return dismissed.ids.includes(id) || (dismissed.subCategoryCounts[subCategory] ?? 0) >= SUB_CATEGORY_DISMISS_LIMIT;
}

const listingRank = ({ source }: GiftCandidate) => (source === 'backend' ? 1 : 0);

/** The gifts that fit what she shared today, the best first and one of each kind. */
export function recommendPartnerGifts({
  payload,
  permissions,
  backendItems,
  dismissedState,
  language,
  limit = 2,
}: GiftRequest & { dismissedState?: DismissedGiftState | null; limit?: number }): GiftRecommendation[] {
  if (!payload) return [];
  const isHi = language === 'hi';
  const context = buildMatchContext(payload, permissions);

  const ranked = mergeCatalogCandidates(backendItems)
    .filter(
      (gift) => !isDismissed(gift, dismissedState) && !isRuledOut(gift, context) && !isForAnotherTime(gift, context),
    )
    .map((gift) => ({ gift, ...evaluateCandidateScore(gift, context, isHi) }))
    .filter(({ score }) => score >= GIFT_MATCH_THRESHOLD)
    .sort(
      (a, b) =>
        b.score - a.score || listingRank(b.gift) - listingRank(a.gift) || b.gift.basePriority - a.gift.basePriority,
    );

  return firstOfEach(ranked, ({ gift }) => gift.subCategory)
    .slice(0, limit)
    .map(({ gift, score, reason }) => ({ ...presentGift(gift, isHi), fitScore: score, fitReason: reason }));
}

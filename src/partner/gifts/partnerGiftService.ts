import { apiService } from '@/api/apiService';
import { todayKey } from '@/base/dates';
import { openExternal } from '@/platform/links';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { ServerId } from '@/storage/types';
import { PartnerService } from '../partnerService';
import { giftContextOf, shownCycle } from '../shownCycle';
import { ensureAmazonAffiliateUrl } from './affiliateLink';
import { type GiftRecommendation, recommendPartnerGifts } from './recommendations';
import { buildStoreCatalog, type StoreCatalogItem } from './storeCatalog';
import type { GiftRequest } from './types';

export type StoreCatalog = {
  items: StoreCatalogItem[];
  /** The most recently saved first. */
  favoriteIds: string[];
  hasPersonalizedContext: boolean;
  isPartnerMode: boolean;
};

async function sharedCycle(): Promise<GiftRequest> {
  const shown = shownCycle(await StorageService.getPartnerCycleData(), todayKey(), 'en');
  return { payload: shown && giftContextOf(shown) };
}

async function ownCycle(language: string): Promise<GiftRequest> {
  return { payload: await PartnerService.buildCurrentCyclePayload(language).catch(() => null) };
}

/** The screens' way to the gifts. Without the server it offers the curated ones. */
export const PartnerGiftService = {
  ensureAmazonAffiliateUrl,

  async getRecommendedGifts(
    request: Omit<GiftRequest, 'backendItems'> & { limit?: number },
  ): Promise<GiftRecommendation[]> {
    if (!request.payload) return [];
    const [backendItems, dismissedState] = await Promise.all([
      apiService.getSponsored('partner_gift'),
      StorageService.getDismissedGiftState(),
    ]);
    return recommendPartnerGifts({ ...request, backendItems, dismissedState });
  },

  /** `curatedOnly` answers without waiting for the server. */
  async getStoreCatalog({ language = 'en', forceFresh = false, curatedOnly = false } = {}): Promise<StoreCatalog> {
    const [profile, backendItems, favoriteIds] = await Promise.all([
      StorageService.getProfile(),
      curatedOnly ? [] : apiService.getSponsored(undefined, forceFresh),
      PartnerGiftService.getFavoriteIds(),
    ]);
    const isPartnerMode = resolveAppMode(profile) === 'partner';
    const cycle = await (isPartnerMode ? sharedCycle() : ownCycle(language));
    const items = buildStoreCatalog({ ...cycle, backendItems, language });
    return { items, favoriteIds, hasPersonalizedContext: Boolean(cycle.payload), isPartnerMode };
  },

  getFavoriteIds: () => StorageService.getFavoriteStoreIds(),

  toggleFavorite: (itemId: string) => StorageService.toggleFavoriteStoreId(itemId),

  dismissGift: ({ id, subCategory }: { id: string; subCategory?: string }) =>
    StorageService.dismissGift(id, subCategory),

  /** Tells whether the link was handed to the browser. */
  async openGift({ affiliateUrl, backendId }: { affiliateUrl?: string; backendId?: ServerId }): Promise<boolean> {
    const link = PartnerGiftService.ensureAmazonAffiliateUrl(affiliateUrl);
    if (!link) return false;
    // Not awaited: a slow server must not hold up the browser.
    if (backendId) void apiService.trackSponsoredClick(backendId);
    return openExternal(link);
  },
};

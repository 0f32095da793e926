import { ignoreFailure } from '@/base/failures';
import type { ServerId } from '@/storage/types';
import { listOrEmpty } from '../reply';
import { idSegment, post } from '../requestParts';
import type { ApiRequestOptions, Requester } from '../types';

export type ActivePopup = {
  id?: ServerId;
  is_active?: boolean;
  title?: string;
  message?: string;
  image_url?: string | null;
  action_url?: string | null;
  action_label?: string | null;
  badge_text?: string | null;
  type?: string;
};

export type CommunityPartner = {
  id: number;
  name: string;
  title?: string;
  description?: string;
  website_url?: string;
  is_active?: boolean;
};

export type SponsoredListing = {
  id: number;
  /** Such as "doctor", "clinic", "product", "partner_gift" or "wellness_product". */
  type?: string;
  title?: string;
  sponsor_name?: string;
  subtitle?: string;
  description?: string;
  banner_image?: string;
  discount_code?: string;
  cta_text?: string;
  cta_url?: string;
  badge_text?: string;
  price_display?: string;
  sub_category?: string;
  target_phases?: string[];
  target_symptoms?: string[];
  target_moods?: string[];
  exclude_on_symptoms?: string[];
  pregnancy_only?: boolean;
  exclude_in_pregnancy?: boolean;
  views_count?: number;
  clicks_count?: number;
  is_active?: boolean;
};

const CACHED: ApiRequestOptions = { silent: true, cacheTtlMs: 300_000 };

/** What the operator offers. The app does as well without, so none of these calls ever fails. */
export function listingEndpoints(api: Requester) {
  return {
    getActivePopup: (): Promise<ActivePopup | null> =>
      api.request<{ data?: ActivePopup | null }>('/popups/active', CACHED).then(
        ({ data }) => data || null,
        () => null,
      ),

    getPartners: (bypassCache = false) =>
      listOrEmpty(api.request<{ data?: CommunityPartner[] }>('/partners', { ...CACHED, bypassCache })),

    getSponsored(type?: string, bypassCache = false) {
      const path = type ? `/sponsored?type=${encodeURIComponent(type)}` : '/sponsored';
      return listOrEmpty(api.request<{ data?: SponsoredListing[] }>(path, { ...CACHED, bypassCache }));
    },

    async trackSponsoredClick(listingId: ServerId): Promise<void> {
      const path = `/sponsored${idSegment(listingId)}/click`;
      await api.request(path, post(undefined, { silent: true })).catch(ignoreFailure);
    },
  };
}

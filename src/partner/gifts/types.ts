import type { SponsoredListing } from '@/api/endpoints/listings';
import type { ServerId } from '@/storage/types';
import type { ReceivedPayload } from '../payload';
import type { LinkPermissions } from '../permissions';

/** A gift that can be suggested: one of the app's own, or a sponsored listing. */
export type GiftCandidate = {
  id: string;
  titleEn: string;
  titleHi: string;
  descEn: string;
  descHi: string;
  badgeEn: string;
  badgeHi: string;
  /** The kind of gift. Only one of a kind is recommended, and a listing replaces the curated one. */
  subCategory: string;
  iconName: string;
  affiliateUrl: string;
  priceDisplay?: string;
  /** Cycle phases, or "pregnancy". */
  targetPhases: string[];
  targetTrimesters?: number[];
  /** These three hold need tokens. */
  targetSymptoms: string[];
  targetMoods: string[];
  excludeOnSymptoms?: string[];
  pregnancyOnly?: boolean;
  excludeInPregnancy?: boolean;
  basePriority: number;
  source: 'curated' | 'backend';

  // Only listings have these.
  backendId?: ServerId;
  listingType?: string;
  subtitle?: string;
  sponsorName?: string;
  bannerImage?: string;
  discountCode?: string;
  ctaText?: string;
  viewsCount?: number;
  clicksCount?: number;
};

/** What the gift picks and the store are both worked out from. */
export type GiftRequest = {
  payload?: ReceivedPayload | null;
  permissions?: LinkPermissions;
  backendItems?: SponsoredListing[];
  language?: string;
};

export type GiftMatchContext = {
  isPregnancy: boolean;
  trimester: number | null;
  /** A cycle phase, or "pregnancy"; null when it is hidden or unknown. */
  phase: string | null;
  /** The next period is at most three days away. */
  nearPeriod: boolean;
  activeSymptoms: string[];
  activeMoods: string[];
};

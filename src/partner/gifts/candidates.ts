import type { SponsoredListing } from '@/api/endpoints/listings';
import { isOwnKey } from '@/base/guards';
import { ensureAmazonAffiliateUrl } from './affiliateLink';
import { CURATED_PARTNER_GIFTS } from './curatedGifts';
import { toNeedTokens } from './needs';
import type { GiftCandidate } from './types';

export const DEFAULT_SPONSOR = 'Amazon India';

const GIFT_LISTING_TYPES = ['partner_gift', 'wellness_product'];
const CYCLE_PHASES = ['menstrual', 'follicular', 'ovulatory', 'luteal', 'pms'];
const LISTING_PRIORITY = 6;

const ICON_BY_SUB_CATEGORY = {
  heat_therapy: 'fire',
  migraine_relief: 'snowflake',
  chamomile_tea: 'tea',
  ginger_tea: 'tea',
  chocolate_treat: 'gift-outline',
  sleep_rest: 'sleep',
  self_care_spa: 'spa',
  magnesium_soak: 'waves',
  wellness_journal: 'notebook-outline',
  period_hygiene: 'shield-check-outline',
  hydration_bottle: 'cup-water',
  maternity_pillow: 'bed',
  maternity_skincare: 'bottle-tonic-outline',
};

function phasesOf({ target_phases: phases }: SponsoredListing): string[] {
  if (!Array.isArray(phases) || phases.length === 0) return CYCLE_PHASES;
  return phases.filter((phase) => typeof phase === 'string').map((phase) => phase.toLowerCase());
}

/** Null for a listing that is no gift, is switched off or has no link to open. */
export function mapSponsoredItemToGiftCandidate(listing?: SponsoredListing | null): GiftCandidate | null {
  if (!listing?.is_active || !GIFT_LISTING_TYPES.includes(listing.type ?? '')) return null;
  const affiliateUrl = ensureAmazonAffiliateUrl(listing.cta_url);
  const title = listing.title ?? '';
  if (!affiliateUrl || typeof title !== 'string') return null;

  const id = `backend_${listing.id}`;
  const description = listing.description || listing.subtitle;
  const kind = listing.sub_category;
  const kindByTitle = title
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '_')
    .slice(0, 32);
  return {
    id,
    backendId: listing.id,
    titleEn: title,
    titleHi: title,
    descEn: description || 'Curated care pick for your wellness.',
    descHi: description || 'देखभाल और आराम के लिए चुना गया उत्पाद।',
    badgeEn: listing.badge_text || 'Care Pick',
    badgeHi: listing.badge_text || 'केयर पिक',
    subtitle: listing.subtitle || undefined,
    bannerImage: listing.banner_image || undefined,
    discountCode: listing.discount_code || undefined,
    ctaText: listing.cta_text || undefined,
    priceDisplay: listing.price_display || undefined,
    sponsorName: listing.sponsor_name || DEFAULT_SPONSOR,
    listingType: listing.type,
    subCategory: kind || kindByTitle || id,
    iconName: isOwnKey(ICON_BY_SUB_CATEGORY, kind) ? ICON_BY_SUB_CATEGORY[kind] : 'gift-outline',
    affiliateUrl,
    targetPhases: phasesOf(listing),
    targetSymptoms: toNeedTokens(listing.target_symptoms),
    targetMoods: toNeedTokens(listing.target_moods),
    excludeOnSymptoms: toNeedTokens(listing.exclude_on_symptoms),
    pregnancyOnly: Boolean(listing.pregnancy_only),
    excludeInPregnancy: Boolean(listing.exclude_in_pregnancy),
    viewsCount: listing.views_count ?? 0,
    clicksCount: listing.clicks_count ?? 0,
    basePriority: LISTING_PRIORITY,
    source: 'backend',
  };
}

export function firstOfEach<Item>(items: Item[], keyOf: (item: Item) => string): Item[] {
  const keys = items.map(keyOf);
  return items.filter((item, index) => keys.indexOf(keyOf(item)) === index);
}

/** The listings, then the curated gifts of the kinds that no listing covers. Every sort keeps this order for ties. */
export function mergeCatalogCandidates(listings: SponsoredListing[] = []): GiftCandidate[] {
  const mapped = listings.flatMap((listing) => mapSponsoredItemToGiftCandidate(listing) ?? []);
  const listed = firstOfEach(mapped, ({ id }) => id);
  const listedKinds = new Set(listed.map(({ subCategory }) => subCategory));
  return [...listed, ...CURATED_PARTNER_GIFTS.filter(({ subCategory }) => !listedKinds.has(subCategory))];
}

/** What every card of a gift shows, in one language. */
export function presentGift(gift: GiftCandidate, isHi: boolean) {
  const { id, backendId, subCategory, iconName, priceDisplay, source } = gift;
  return {
    id,
    backendId,
    title: isHi ? gift.titleHi : gift.titleEn,
    description: isHi ? gift.descHi : gift.descEn,
    badgeText: isHi ? gift.badgeHi : gift.badgeEn,
    subCategory,
    iconName,
    affiliateUrl: ensureAmazonAffiliateUrl(gift.affiliateUrl),
    priceDisplay,
    source,
  };
}

export type PresentedGift = ReturnType<typeof presentGift>;

import type { StoreCatalogItem, StoreCategory } from '@/partner/gifts/storeCatalog';

export type CategoryKey = 'all' | 'best_fit' | 'saved' | StoreCategory;
export type SortKey = 'recommended' | 'popular' | 'price_low' | 'price_high';
export type StoreView = { search: string; category: CategoryKey; sort: SortKey };
export type CategoryChip = { key: CategoryKey; count?: number };

const STORE_CATEGORIES: StoreCategory[] = ['period_relief', 'teas_treats', 'sleep_spa', 'mother_care', 'hygiene'];
const FEWEST_FOR_SPOTLIGHT = 3;
const MAX_SIMILAR = 6;

const upperPrice = (item: StoreCatalogItem) => item.priceMax || item.priceMin;

/**
 * Whoever isn't pregnant, and has perhaps just lost a child, sees maternity products only where she looks for them.
 * They match nobody but a pregnant woman.
 */
function withoutMaternity(items: StoreCatalogItem[]): StoreCatalogItem[] {
  const isPregnant = items.some((item) => item.pregnancyOnly && item.isRecommendedMatch);
  return isPregnant ? items : items.filter((item) => !item.pregnancyOnly);
}

const ORDERS: Record<SortKey, (a: StoreCatalogItem, b: StoreCatalogItem) => number> = {
  recommended: (a, b) =>
    Number(b.isRecommendedMatch) - Number(a.isRecommendedMatch) ||
    b.fitScore - a.fitScore ||
    b.popularityScore - a.popularityScore,
  popular: (a, b) => b.popularityScore - a.popularityScore,
  price_low: (a, b) => a.priceMin - b.priceMin,
  price_high: (a, b) => upperPrice(b) - upperPrice(a),
};

export function categoryChips(items: StoreCatalogItem[], savedIds: string[]): CategoryChip[] {
  const matches = items.filter((item) => item.isRecommendedMatch).length;
  const stocked = STORE_CATEGORIES.filter((key) => items.some((item) => item.storeCategory === key));
  return [
    { key: 'all' },
    ...(matches > 0 ? [{ key: 'best_fit', count: matches } as const] : []),
    ...stocked.map((key) => ({ key })),
    { key: 'saved', count: savedIds.length },
  ];
}

function isIn(category: CategoryKey, item: StoreCatalogItem, savedIds: string[]): boolean {
  if (category === 'saved') return savedIds.includes(item.id);
  if (category === 'best_fit') return item.isRecommendedMatch;
  return category === 'all' || category === item.storeCategory;
}

const searchedText = ({ title, subtitle, description, badgeText, subCategory }: StoreCatalogItem) =>
  [title, subtitle, description, badgeText, subCategory].join(' ').toLowerCase();

/** What the page shows. The spotlight is counted, but isn't in the grid. */
export function browse(items: StoreCatalogItem[], savedIds: string[], { search, category, sort }: StoreView) {
  const query = search.trim().toLowerCase();
  const results = (category === 'all' && !query ? withoutMaternity(items) : items)
    .filter((item) => isIn(category, item, savedIds) && searchedText(item).includes(query))
    .sort((a, b) => ORDERS[sort](a, b) || items.indexOf(a) - items.indexOf(b));
  const isFrontPage = category === 'all' && sort === 'recommended' && !query;
  const spotlight = isFrontPage && results.length >= FEWEST_FOR_SPOTLIGHT ? results[0] : undefined;
  return { count: results.length, spotlight, grid: spotlight ? results.slice(1) : results };
}

/** Its own category first, filled up with the others. */
export function similarTo(open: StoreCatalogItem, items: StoreCatalogItem[]): StoreCatalogItem[] {
  const others = (open.pregnancyOnly ? items : withoutMaternity(items)).filter(({ id }) => id !== open.id);
  const isKin = (item: StoreCatalogItem) => item.storeCategory === open.storeCategory;
  return [...others.filter(isKin), ...others.filter((item) => !isKin(item))].slice(0, MAX_SIMILAR);
}

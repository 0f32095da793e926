import { buildStoreCatalog, type StoreCatalogItem } from '@/partner/gifts/storeCatalog';
import { browse, categoryChips, type StoreView, similarTo } from './browsing';
import { needsOf } from './productTexts';

const CURATED = buildStoreCatalog();
const product = (id: string, more: Partial<StoreCatalogItem>) =>
  ({
    ...CURATED[0],
    id,
    title: id,
    description: '',
    badgeText: '',
    subCategory: '',
    storeCategory: 'hygiene',
    fitScore: 5,
    popularityScore: 1,
    pregnancyOnly: false,
    ...more,
  }) as StoreCatalogItem;

const ITEMS = [
  product('pads', { priceMin: 300, priceMax: 0 }),
  product('tea', { priceMin: 200, priceMax: 900, storeCategory: 'teas_treats', popularityScore: 9 }),
  product('wrap', { priceMin: 300, priceMax: 500, subCategory: 'heat_therapy', isRecommendedMatch: true, fitScore: 1 }),
  product('unpriced', { priceMin: Number.MAX_SAFE_INTEGER, priceMax: 0 }),
];
const FRONT: StoreView = { search: '', category: 'all', sort: 'recommended' };
const ids = (items: StoreCatalogItem[]) => items.map(({ id }) => id).join(' ');

it.each<[Partial<StoreView>, string | undefined, string]>([
  [{ search: '  ' }, 'wrap', 'tea pads unpriced'],
  [{ sort: 'popular' }, undefined, 'tea pads wrap unpriced'],
  [{ sort: 'price_low' }, undefined, 'tea pads wrap unpriced'],
  [{ sort: 'price_high' }, undefined, 'unpriced tea wrap pads'],
  [{ search: ' Therapy' }, undefined, 'wrap'],
  [{ category: 'hygiene' }, undefined, 'wrap pads unpriced'],
  [{ category: 'best_fit' }, undefined, 'wrap'],
  [{ category: 'saved' }, undefined, 'tea'],
])('the view %j has the spotlight %s and the grid "%s"', (view, spotlight, grid) => {
  const shown = browse(ITEMS, ['gone', 'tea'], { ...FRONT, ...view });
  expect([shown.spotlight?.id, ids(shown.grid)]).toEqual([spotlight, grid]);
});

it('has a spotlight from three results on, and counts it', () => {
  expect(browse(ITEMS.slice(0, 2), [], FRONT)).toMatchObject({ count: 2, spotlight: undefined });
  expect(browse(ITEMS.slice(0, 3), [], FRONT)).toMatchObject({ count: 3, spotlight: { id: 'wrap' } });
});

it('offers chips for what is in stock, and counts saved products that have vanished', () => {
  expect(categoryChips(ITEMS, ['gone', 'tea'])).toEqual([
    { key: 'all' },
    { key: 'best_fit', count: 1 },
    { key: 'teas_treats' },
    { key: 'hygiene' },
    { key: 'saved', count: 2 },
  ]);
  expect(categoryChips([], []).map(({ key }) => key)).toEqual(['all', 'saved']);
});

it('suggests the own category first, and six at most', () => {
  expect(ids(similarTo(product('pads', {}), ITEMS))).toBe('wrap unpriced tea');
  expect(similarTo(product('pads', {}), CURATED)).toHaveLength(6);
});

it('names six different needs, and none for moods alone', () => {
  const targetMoods = ['cramps', 'stressed', 'sad', 'calm', 'happy'];
  const item = product('wrap', { targetPhases: ['pms'], targetSymptoms: ['cramps', 'pelvic__pain'], targetMoods });
  expect(needsOf(item, 'en')).toEqual([
    'PMS Care',
    'Cramps',
    'Pelvic Pain',
    'Stressed',
    'Emotional Comfort',
    'Calm & Rest',
  ]);
  expect(needsOf({ ...item, targetPhases: [], targetSymptoms: [] }, 'en')).toEqual([]);
});

it.each([
  [false, { pregnancyMode: false }],
  [true, { pregnancyMode: true, currentTrimester: 2 as const }],
])('shows maternity products unasked only in a pregnancy: %s', (isPregnant, payload) => {
  const items = buildStoreCatalog({ payload });
  const hasMaternity = (shown: StoreCatalogItem[]) => shown.some(({ pregnancyOnly }) => pregnancyOnly);
  expect(browse(items, [], FRONT).spotlight?.pregnancyOnly).toBe(isPregnant);
  expect(hasMaternity(browse(items, [], FRONT).grid)).toBe(isPregnant);
  expect(hasMaternity(similarTo(product('pads', {}), items))).toBe(isPregnant);
  expect(hasMaternity(browse(items, [], { ...FRONT, category: 'mother_care' }).grid)).toBe(true);
  expect(hasMaternity(browse(items, [], { ...FRONT, search: 'pillow' }).grid)).toBe(true);
});

import { fakeSystem } from '@test/device/system';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { apiService } from '@/api/apiService';
import type { SponsoredListing } from '@/api/endpoints/listings';
import { AMAZON_ASSOCIATE_TAG } from '@/base/config';
import { StorageService } from '@/storage/storageService';
import type { ReceivedPayload } from '../payload';
import { ensureAmazonAffiliateUrl } from './affiliateLink';
import { mergeCatalogCandidates } from './candidates';
import { normalizeNeedToken } from './needs';
import { PartnerGiftService } from './partnerGiftService';
import { recommendPartnerGifts } from './recommendations';
import { buildStoreCatalog } from './storeCatalog';

const CRAMPS: ReceivedPayload = {
  isPeriodActive: true,
  daysUntilPeriod: 24,
  symptomsToday: ['Cramps'],
  moodToday: 'Tired',
};
const NAUSEA: ReceivedPayload = { pregnancyMode: true, currentTrimester: 1, symptomsToday: ['Nausea'] };
const TAG = `tag=${AMAZON_ASSOCIATE_TAG}`;

const listing = (fields: Partial<SponsoredListing> = {}): SponsoredListing => ({
  id: 1,
  type: 'partner_gift',
  is_active: true,
  cta_url: 'https://shop.example/1',
  ...fields,
});

const scores = (gifts: { id: string; fitScore: number }[]) =>
  gifts.map(({ id, fitScore }) => `${id.replace('curated_', '')} ${fitScore}`).join(', ');

it.each([
  [' Abdominal_Cramps ', 'cramps'],
  ['पीठ दर्द', 'backache'],
  ['Back Pain', 'backache'],
  ['Mood  Swings', 'mood_swings'],
  ['constructor', 'constructor'],
])('reads the need %j as %s', (label, token) => {
  expect(normalizeNeedToken(label)).toBe(token);
});

it.each([
  ['https://www.amazon.in/s?TAG=other&k=tea&%6Fpenid.x=1&serial=2', `https://www.amazon.in/s?${TAG}&k=tea`],
  ['https://www.amazon.in/s?tag=&%zz=1&myPasskey=2', `https://www.amazon.in/s?%zz=1&${TAG}`],
  ['HTTP://Amazon.in#top?x', `HTTP://Amazon.in/?${TAG}#top?x`],
  [' https://amzn.to/x?tag=other ', 'https://amzn.to/x?tag=other'],
  ['https://shop.example/amazon.in?serial=1', 'https://shop.example/amazon.in?serial=1'],
  ['tel:112', ''],
])('opens %j as %j', (link, opened) => {
  expect(ensureAmazonAffiliateUrl(link)).toBe(opened);
  expect(ensureAmazonAffiliateUrl(opened)).toBe(opened);
});

it('lets no unfit or repeated listing in, nor displace a curated gift', () => {
  const unfit = [{ id: 1 }, { type: 'doctor' }, { is_active: false }, { cta_url: 'tel:1' }, JSON.parse('{"title":7}')];
  const merged = mergeCatalogCandidates([
    listing({ title: 'Warm Bottle (2 pcs)' }),
    ...unfit.map((fields) => listing({ id: 2, sub_category: 'heat_therapy', ...fields })),
  ]);
  expect(merged.slice(0, 2)).toMatchObject([{ subCategory: 'warm_bottle_2_pcs_' }, { id: 'curated_heat_pad' }]);
});

it.each<[Parameters<typeof recommendPartnerGifts>[0], string, string?]>([
  [
    { payload: CRAMPS, limit: 4 },
    'heat_pad 84, organic_pads 64, chamomile_tea 63, dark_chocolate 63',
    'Matches cramps need',
  ],
  [
    { payload: CRAMPS, permissions: { share_symptoms: false } },
    'heat_pad 61, ginger_tea 60',
    'Best for period comfort',
  ],
  [
    { payload: { ...CRAMPS, symptomsToday: ['Cramps', 'ऐंठन'] }, limit: 1, language: 'hi' },
    'heat_pad 98',
    'ऐंठन में राहत के अनुरूप',
  ],
  [
    { payload: { phaseKey: 'luteal', daysUntilPeriod: 2 }, limit: 9 },
    'dark_chocolate 53, heat_pad 50',
    'Great for pre-period care',
  ],
  [{ payload: { phaseKey: 'follicular', daysUntilPeriod: 15 } }, '', undefined],
  [{ payload: NAUSEA, limit: 9 }, 'ginger_tea 64, maternity_pillow 49', 'Gentle on stomach & nausea'],
  [{ payload: { pregnancyMode: true } }, 'maternity_pillow 49, belly_butter 48', 'Pregnancy comfort fit'],
  [
    {
      payload: CRAMPS,
      dismissedState: { ids: ['curated_heat_pad'], subCategoryCounts: { period_hygiene: 2, chamomile_tea: 1 } },
    },
    'chamomile_tea 63, dark_chocolate 63',
    'Matches cramps need',
  ],
  [
    {
      payload: { pregnancyMode: true },
      // 42 + 7, level with the pillow, whose priority is higher.
      backendItems: [1, 2].map((id) =>
        listing({ id, title: 'Robe', pregnancy_only: true, views_count: 100, clicks_count: 10 }),
      ),
    },
    'backend_1 49, maternity_pillow 49',
    'Pregnancy comfort fit',
  ],
])('picks gifts, case %#', (request, picked, reason) => {
  const picks = recommendPartnerGifts(request);
  expect([scores(picks), picks[0]?.fitReason]).toEqual([picked, reason]);
});

describe('the store', () => {
  it('leaves out what could harm her and keeps what merely doesn’t fit', () => {
    const items = buildStoreCatalog({ payload: NAUSEA });
    expect(scores(items)).toBe(
      'ginger_tea 64, maternity_pillow 49, sleep_mask 41, hydration_sipper 40, belly_butter 6, cooling_migraine_cap 5',
    );
    expect(items.filter(({ fitReason }) => fitReason)).toEqual(items.slice(0, 2));
  });

  it('ranks by popularity only while it knows no cycle', () => {
    const backendItems = [listing({ views_count: 300, clicks_count: 10, target_phases: ['Luteal'] })];
    expect(buildStoreCatalog({ backendItems })[0]).toMatchObject({ popularityScore: 76, fitScore: 35 });
    expect(buildStoreCatalog({ backendItems, payload: CRAMPS }).at(-1)).toMatchObject({ id: 'backend_1', fitScore: 3 });
  });

  it.each([
    [
      { title: 'Bath Salts', price_display: '₹2,699 - ₹1,499' },
      { storeCategory: 'sleep_spa', priceMin: 1499, priceMax: 2699 },
    ],
    [
      { title: 'Bath Salts', type: 'wellness_product' },
      { storeCategory: 'hygiene', priceMin: 2 ** 53 - 1, priceMax: 0 },
    ],
    [{ sub_category: 'constructor' }, { storeCategory: 'period_relief', iconName: 'gift-outline' }],
  ])('shelves %j', (fields, expected) => {
    expect(buildStoreCatalog({ backendItems: [listing(fields)] }).find(({ backendId }) => backendId)).toMatchObject(
      expected,
    );
  });
});

describe('the service, offline', () => {
  beforeEach(() => {
    globalThis.fetch = jest.fn().mockRejectedValue(new TypeError('Network request failed'));
  });

  it('picks nothing and asks nothing without a payload, and remembers a dismissal', async () => {
    expect(await PartnerGiftService.getRecommendedGifts({ payload: null })).toEqual([]);
    expect(fetch).not.toHaveBeenCalled();
    await PartnerGiftService.dismissGift({ id: 'curated_heat_pad', subCategory: 'heat_therapy' });
    expect(scores(await PartnerGiftService.getRecommendedGifts({ payload: CRAMPS, limit: 1 }))).toBe('organic_pads 64');
  });

  it('scores the store by her own cycle, and in partner mode by what was shared', async () => {
    expect(await PartnerGiftService.getStoreCatalog()).toMatchObject({
      isPartnerMode: false,
      hasPersonalizedContext: true,
    });
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'partner' });
    expect(await PartnerGiftService.getStoreCatalog()).toMatchObject({
      isPartnerMode: true,
      hasPersonalizedContext: false,
    });
    const shared_payload = { ...CRAMPS, phaseKey: 'menstrual', lastUpdated: new Date().toISOString() };
    await StorageService.savePartnerCycleData({ shared_payload, permissions: { share_symptoms: false } });
    expect(scores((await PartnerGiftService.getStoreCatalog()).items)).toMatch(/^heat_pad 61/);
  });

  it('opens web links only, without waiting for the click report', async () => {
    const report = jest.spyOn(apiService, 'trackSponsoredClick').mockReturnValue(new Promise(() => {}));
    expect(await PartnerGiftService.openGift({ affiliateUrl: 'mailto:a@example.org', backendId: 1 })).toBe(false);
    expect(await PartnerGiftService.openGift({ affiliateUrl: 'https://amazon.in', backendId: 2 })).toBe(true);
    expect(fakeSystem.openedLinks).toEqual([`https://amazon.in/?${TAG}`]);
    expect(report.mock.calls).toEqual([[2]]);
  });
});

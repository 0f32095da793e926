import { isRecord } from '@/base/guards';
import type { Bilingual } from '@/base/text';
import type { RewardCatalogItem } from './types';

/** Items from this id up are built into the app, and the server has never heard of them. */
export const FIRST_BUILT_IN_ITEM_ID = 900_000;

type BuiltInReward = Omit<RewardCatalogItem, 'title' | 'description'> & Record<'title' | 'description', Bilingual>;

const BUILT_IN_REWARDS: BuiltInReward[] = [
  {
    id: 900101,
    sku: 'MC-PET-CROWN',
    title: { en: 'Vurur Companion Golden Halo Gift', hi: 'वुरुर पालतू का सुनहरा मुकुट' },
    description: {
      en: 'Boost companion bond with +120 XP, +50 affection, and sparkle celebration.',
      hi: 'पालतू से रिश्ता और गहरा करें: +120 XP, +50 स्नेह और चमचमाता जश्न।',
    },
    category: 'in_app_gift',
    token_cost: 15,
    stock_remaining: null,
    max_per_user: null,
    requires_fulfillment: false,
    fulfillment_type: 'in_app_entitlement',
  },
  {
    id: 900102,
    sku: 'MC-THEME-PRO',
    title: { en: '30 Days Pro Themes & Sanctuary', hi: '30 दिन की प्रो थीम और सुकून' },
    description: {
      en: 'Curated pastel palette glow & sanctuary atmosphere themes for 30 days.',
      hi: '30 दिनों के लिए चुनिंदा पेस्टल रंगों और सुकून भरे माहौल वाली थीम।',
    },
    category: 'premium_feature',
    token_cost: 25,
    stock_remaining: null,
    max_per_user: 12,
    requires_fulfillment: false,
    fulfillment_type: 'in_app_entitlement',
  },
  {
    id: 900103,
    sku: 'MC-SERENE-14D',
    title: { en: '14-Day Serene Sanctuary Pack', hi: '14 दिन का सुकून पैक' },
    description: {
      en: 'Unlock serene ambiance, companion care treats, and mindfulness audio pack for 14 days.',
      hi: '14 दिनों के लिए शांत माहौल, पालतू की ट्रीट और माइंडफुलनेस ऑडियो पैक पाएं।',
    },
    category: 'in_app_gift',
    token_cost: 30,
    stock_remaining: null,
    max_per_user: 6,
    requires_fulfillment: false,
    fulfillment_type: 'in_app_entitlement',
  },
  {
    id: 900104,
    sku: 'MC-REPORT-PACK',
    title: { en: 'Wellness Summary Gift Voucher', hi: 'वेलनेस सारांश गिफ्ट वाउचर' },
    description: {
      en: 'Generates an instant shareable voucher & +150 wellness companion XP.',
      hi: 'तुरंत शेयर करने लायक वाउचर और पालतू के लिए +150 वेलनेस XP।',
    },
    category: 'self_care_experience',
    token_cost: 20,
    stock_remaining: null,
    max_per_user: null,
    requires_fulfillment: false,
    fulfillment_type: 'digital_voucher',
  },
];

/** Shown when the server offers nothing. */
export const REWARD_CATALOG_FALLBACK: RewardCatalogItem[] = BUILT_IN_REWARDS.map((reward) => ({
  ...reward,
  title: reward.title.en,
  description: reward.description.en,
}));

export const UNNAMED_REWARD: Bilingual = { en: 'Miravel Reward', hi: 'मिरावेल रिवॉर्ड' };

const OUR_TEXTS = [UNNAMED_REWARD, ...BUILT_IN_REWARDS.flatMap(({ title, description }) => [title, description])];

/** Our server stocks the same rewards, and an order repeats the title, so each is known by its English text. */
const HINDI_TEXTS = new Map(OUR_TEXTS.map(({ en, hi }) => [en, hi]));

/** Any other text of the server comes in one language and stays as it is. */
export const rewardTextInHindi = (text: string): string => HINDI_TEXTS.get(text) ?? text;

/** A number, also one written as text. Nothing else counts, though `Number` would make 0 of null and "". */
export function numberOrNull(value: unknown): number | null {
  const number = typeof value === 'string' && value.trim() ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : null;
}

const textOr = (value: unknown, fallback: string) => (typeof value === 'string' && value ? value : fallback);

/** Null for an item without an id or a price: it could not be redeemed, or would pass for a free one. */
export function sanitizeCatalogItem(item: unknown): RewardCatalogItem | null {
  if (!isRecord(item)) return null;
  const id = numberOrNull(item.id);
  const cost = numberOrNull(item.token_cost);
  if (id === null || cost === null || cost < 0) return null;
  return {
    id,
    sku: textOr(item.sku, ''),
    title: textOr(item.title, UNNAMED_REWARD.en),
    description: textOr(item.description, ''),
    category: textOr(item.category, 'in_app_gift'),
    token_cost: cost,
    stock_remaining: numberOrNull(item.stock_remaining),
    max_per_user: numberOrNull(item.max_per_user),
    requires_fulfillment: Boolean(item.requires_fulfillment),
    fulfillment_type: textOr(item.fulfillment_type, 'in_app_entitlement'),
  };
}

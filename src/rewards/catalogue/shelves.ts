import { REWARD_CATALOG_FALLBACK } from '../rewardCatalog';
import type { RewardCatalogItem, RewardRedemption } from '../types';

export const ALL_CATEGORIES = 'all';

export const REWARD_CATEGORIES = [
  { key: ALL_CATEGORIES, en: 'All', hi: 'सभी' },
  { key: 'premium_feature', en: 'Premium', hi: 'प्रीमियम' },
  { key: 'in_app_gift', en: 'Gifts', hi: 'गिफ्ट्स' },
  { key: 'subscription_discount', en: 'Discounts', hi: 'छूट' },
  { key: 'self_care_experience', en: 'Self-Care', hi: 'सेल्फ-केयर' },
];

const SHOWN_REDEMPTIONS = 5;

export function rewardsIn(category: string, serverItems: RewardCatalogItem[]): RewardCatalogItem[] {
  const items = serverItems.length > 0 ? serverItems : REWARD_CATALOG_FALLBACK;
  return items.filter((item) => category === ALL_CATEGORIES || item.category === category);
}

export function latestRedemptions(local: RewardRedemption[], server: RewardRedemption[]): RewardRedemption[] {
  return [...local, ...server]
    .filter(({ id, status }, at, all) => status !== 'cancelled' && all.findIndex((other) => other.id === id) === at)
    .slice(0, SHOWN_REDEMPTIONS);
}

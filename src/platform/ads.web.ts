import type { Ads } from './ads';

export const ads: Ads = {
  hasNativeModule: () => false,
  load: () => null,
};

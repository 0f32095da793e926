export type PriceRange = { min: number; max: number };

/** Without a price the range is the one that sorts last, by lowest and by highest price alike. */
export function parsePriceRange(priceText?: string | null): PriceRange {
  const prices = String(priceText ?? '')
    .replaceAll(',', '')
    .match(/\d+/g)
    ?.map(Number);
  return prices ? { min: Math.min(...prices), max: Math.max(...prices) } : { min: Number.MAX_SAFE_INTEGER, max: 0 };
}

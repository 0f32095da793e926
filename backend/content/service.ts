import { HttpError } from '../core/errors';
import { readSeed } from '../core/seed';
import type { Context } from '../core/subject';
import { Content } from './schema';

const isActive = (entry: { is_active: boolean }) => entry.is_active;

/** What the operator publishes to everyone. It is read from the content file when the server starts. */
export function createContentService({ db, settings, now }: Context) {
  const content = readSeed(settings.contentFile, Content);
  const listings = content.sponsored.filter(isActive);

  return {
    activePopup: () => content.popups.find(isActive) ?? null,

    broadcasts: () => content.broadcasts.filter((one) => isActive(one) && new Date(one.published_at) <= now()),

    partners: () => content.partners.filter(isActive),

    ads: () => content.ads.filter((ad) => ad.active),

    async listings(type: string | undefined) {
      const counts = await db.rows<{ listing_id: number; clicks: number }>`SELECT * FROM listing_clicks`;
      const clicksById = new Map(counts.map(({ listing_id, clicks }) => [listing_id, clicks]));
      return listings
        .filter((listing) => !type || listing.type === type)
        .map((listing) => ({ ...listing, clicks_count: clicksById.get(listing.id) ?? 0 }));
    },

    async countClick(listingId: number) {
      if (!listings.some(({ id }) => id === listingId)) throw new HttpError(404, 'There is no such listing.');
      await db.run`
        INSERT INTO listing_clicks (listing_id, clicks) VALUES (${listingId}, 1)
        ON CONFLICT (listing_id) DO UPDATE SET clicks = listing_clicks.clicks + 1`;
    },
  };
}

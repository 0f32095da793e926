import { apiService } from '@/api/apiService';
import type { ActivePopup } from '@/api/endpoints/listings';
import { utcDayOf } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { keyValueStore } from '@/platform/keyValueStore';
import { SERVICE_KEYS } from '@/storage/keys';
import { writeText } from '@/storage/records';

const DISMISSAL_KEY = SERVICE_KEYS.DISMISSED_POPUP;

/** The popup's id with today's date in UTC. Only the latest dismissal is remembered. */
const dismissalOf = ({ id }: ActivePopup) => `${id}_${utcDayOf(new Date())}`;

export const PromotionService = {
  /** The backend's announcement, unless it was dismissed today. Any failure shows nothing. */
  async getPopupToShow(): Promise<ActivePopup | null> {
    try {
      const popup = await apiService.getActivePopup();
      if (popup?.is_active !== true) return null;
      return (await keyValueStore.getItem(DISMISSAL_KEY)) === dismissalOf(popup) ? null : popup;
    } catch {
      return null;
    }
  },

  /** A dismissal that can't be stored only means that the popup comes once more. */
  dismissForToday: (popup: ActivePopup): Promise<void> =>
    writeText(DISMISSAL_KEY, dismissalOf(popup)).catch(ignoreFailure),
};

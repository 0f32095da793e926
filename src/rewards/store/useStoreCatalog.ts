import { useState } from 'react';
import { useLoad } from '@/api/useLoad';
import { ignoreFailure } from '@/base/failures';
import { createTaskQueue } from '@/base/taskQueue';
import { useLanguage } from '@/i18n/LanguageProvider';
import { PartnerGiftService, type StoreCatalog } from '@/partner/gifts/partnerGiftService';
import { endTapRun } from '@/ui/controls/tapRun';
import { useTimer } from '@/ui/lifecycle/clock';
import { useToday } from '@/ui/lifecycle/useToday';

const SERVER_PATIENCE_MS = 1200;

/** The products and the saved list. While the server keeps her waiting, the curated products stand in. */
export function useStoreCatalog() {
  const { language } = useLanguage();
  const today = useToday();
  const [savedIds, setSavedIds] = useState<string[]>([]);
  const [curated, setCurated] = useState<StoreCatalog>();
  const [inTurn] = useState(createTaskQueue);

  async function fetchCatalog(options: { forceFresh?: boolean; curatedOnly?: boolean }) {
    const fetched = await PartnerGiftService.getStoreCatalog({ language, ...options });
    // The catalogue's own list is as old as the request, and would undo a heart tapped since.
    setSavedIds(await inTurn(PartnerGiftService.getFavoriteIds));
    return fetched;
  }

  const load = useLoad((forceFresh) => fetchCatalog({ forceFresh }), `${language} ${today}`);
  useTimer(
    () => fetchCatalog({ curatedOnly: true }).then(setCurated, ignoreFailure),
    load.isLoading ? SERVER_PATIENCE_MS : null,
  );
  const catalog = load.value ?? curated;

  return {
    items: catalog?.items ?? [],
    isPartnerMode: catalog?.isPartnerMode ?? false,
    isLoading: load.isLoading && !catalog,
    savedIds,
    reload: load.reload,
    /** Tells whether the product is saved now. */
    async toggleSaved(id: string): Promise<boolean> {
      endTapRun();
      const ids = await inTurn(() => PartnerGiftService.toggleFavorite(id));
      setSavedIds(ids);
      return ids.includes(id);
    },
  };
}

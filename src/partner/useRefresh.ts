import { messageOf } from '@/api/apiError';
import { useLanguage } from '@/i18n/LanguageProvider';
import { resolveAppMode } from '@/storage/profile';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import type { Toast } from '@/ui/overlays/useToast';
import { PartnerService } from './partnerService';
import type { PartnerState } from './usePartnerState';
import { SIGN_IN_FOR_UPDATES } from './wording';

/** A partner screen's refresh, by button or pull: it asks the server past every cache, and says how that went. */
export function useRefresh(toast: Toast, stored: PartnerState['stored']) {
  const { pick, language } = useLanguage();
  const [isRefreshing, runRefresh] = useOneAtATime();

  async function refresh() {
    if (stored?.isSignedIn === false) return toast.info(SIGN_IN_FOR_UPDATES[language]);
    try {
      await PartnerService.refreshPartnerState();
      // A tracker could take it for her own cycle, which only "Sync" sends.
      const isFollowing = resolveAppMode(stored?.profile) === 'partner';
      if (isFollowing) toast.success(pick('Partner updates synced', 'पार्टनर अपडेट सिंक हो गया'));
    } catch (failure) {
      toast.error(messageOf(failure) || pick('Sync failed', 'सिंक नहीं हो सका'));
    }
  }
  return { isRefreshing, handleRefresh: () => runRefresh(refresh) };
}

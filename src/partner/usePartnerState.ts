import { useEffect, useEffectEvent, useState } from 'react';
import { apiService } from '@/api/apiService';
import { ignoreFailure } from '@/base/failures';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import { useStoreLoad } from '@/storage/useStoreReload';
import { useToday } from '@/ui/lifecycle/useToday';
import { describeLinks } from './links';
import { PartnerService } from './partnerService';
import { shownCycle } from './shownCycle';

async function readStored() {
  const [profile, token, account, lists, status] = await Promise.all([
    StorageService.getProfile(),
    apiService.getToken().catch(ignoreFailure),
    StorageService.getCloudUser(),
    StorageService.getPartnerCache(),
    StorageService.getPartnerCycleData(),
  ]);
  return { profile, isSignedIn: Boolean(token), account, lists, status };
}

export const inspectLinks = (forceFresh: boolean) => PartnerService.autoConnectOrInspectPartnerState({ forceFresh });

export const checkStatus = (isForced = false) => PartnerService.fetchPartnerStatusWithHashCheck(isForced);

/**
 * What the partner screens show. It follows the store, so that a link that has ended leaves every open screen,
 * whoever found out. `ask` brings the store up to date, at the opening and after a sign-in, and never rejects.
 */
export function usePartnerState(ask: (isForced: boolean) => Promise<unknown>) {
  const { language } = useLanguage();
  const today = useToday();
  const { value: stored, reload } = useStoreLoad(readStored);
  const [hasAsked, setAsked] = useState(false);
  const isSignedIn = stored?.isSignedIn;

  const askAtOpening = useEffectEvent(() =>
    ask(false)
      .then(reload)
      .then(() => setAsked(true)),
  );
  useEffect(() => {
    if (isSignedIn) void askAtOpening();
  }, [isSignedIn]);

  const links = describeLinks(stored?.lists ?? null);
  const status = stored?.status;
  const isLoading = !stored || (stored.isSignedIn && !hasAsked && !status);
  const shown = shownCycle(status, today, language);
  return {
    /** Undefined until the store has been read. */
    stored,
    /** There is no cycle to show yet, and the server may still bring one. */
    isLoading,
    links,
    /** The server hasn't listed them since the sign-in, so that one may stand which this phone doesn't know. */
    areLinksUnchecked: !isLoading && stored.isSignedIn && !stored.lists,
    shown,
    trackerName: status?.tracker_name || links.activeConnection?.tracker_name || shown?.sent.trackerName,
    async loadFresh() {
      PartnerService.invalidateSyncCooldowns();
      await ask(true);
      await reload();
    },
  };
}

export type PartnerState = ReturnType<typeof usePartnerState>;

import { useEffect } from 'react';
import { ignoreFailure } from '@/base/failures';
import { links } from '@/platform/links';
import { WidgetSyncService } from '@/reminders/widgetSyncService';
import { extractReferralCodeFromUrl, savePendingReferralCode } from '@/rewards/referralCode';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import { followLink, isFileAddress } from './linkRules';
import { type Move, navigate } from './navigation';

export async function handleUrl(link: string | null, move: Move): Promise<void> {
  if (!link) return;
  void WidgetSyncService.checkAndSyncPendingActions();
  const referralCode = isFileAddress(link) ? null : extractReferralCodeFromUrl(link);
  if (referralCode) await savePendingReferralCode(referralCode);

  // The launch link may come before the navigator has learnt the mode.
  const profile = await StorageService.getProfile();
  const appMode = resolveAppMode(profile);
  if (!referralCode) move((from) => followLink(profile ? { ...from, appMode } : from, link));
  else if (profile?.onboarded && appMode !== 'partner') move((from) => navigate(from, 'ReferralCentre'));
}

/** Handles the link that started the app, and every later one. */
export function useIncomingLinks(move: Move): void {
  useEffect(() => {
    links
      .getLaunchLink()
      .then((link) => handleUrl(link, move))
      .catch(ignoreFailure);
    return links.subscribe((link) => handleUrl(link, move).catch(ignoreFailure));
  }, [move]);
}

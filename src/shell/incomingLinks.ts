/*
 * Turns links from outside into navigation steps. The hook passes the launch link and later ones
 * to handleUrl, which stores a referral code or looks for a matching screen, then hands back a
 * step that the hook runs directly or after asking about open forms.
 */
import { useEffect, useEffectEvent } from 'react';
import { ignoreFailure } from '@/base/failures';
import { links } from '@/platform/links';
import { WidgetSyncService } from '@/reminders/widgetSyncService';
import { extractReferralCodeFromUrl, savePendingReferralCode } from '@/rewards/referralCode';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import { leaveForms } from '@/ui/lifecycle/useLeaving';
import { followLink, isFileAddress } from './linkRules';
import { activeRouteOf, type Move, type Navigation, navigate } from './navigation';

export async function handleUrl(link: string | null, move: Move): Promise<void> {
  if (!link) return;
  void WidgetSyncService.checkAndSyncPendingActions();
  // A file address is never searched for a code, so a backup always goes on to the link rules.
  const referralCode = isFileAddress(link) ? null : extractReferralCodeFromUrl(link);
  if (referralCode) await savePendingReferralCode(referralCode);

  // The launch link may come before the navigator has learnt the mode.
  const profile = await StorageService.getProfile();
  const appMode = resolveAppMode(profile);
  // An unread profile leaves the current mode alone.
  if (!referralCode) move((from) => followLink(profile ? { ...from, appMode } : from, link));
  else if (profile?.onboarded && appMode !== 'partner') move((from) => navigate(from, 'ReferralCentre'));
}

/** Handles the link that started the app, and every later one. None takes her from a form with unsaved entries unasked. */
export function useIncomingLinks(navigation: Navigation, move: Move): void {
  // An effect event sees the latest navigation although the effect runs once. The step is tried
  // out first, so it must be pure.
  const follow = useEffectEvent<Move>((step) => {
    const staysHere = activeRouteOf(step(navigation)) === activeRouteOf(navigation);
    if (staysHere) move(step);
    else leaveForms(() => move(step));
  });

  useEffect(() => {
    const handle = (link: string | null) => handleUrl(link, (step) => follow(step)).catch(ignoreFailure);
    links.getLaunchLink().then(handle, ignoreFailure);
    return links.subscribe(handle);
  }, []);
}

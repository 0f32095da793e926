/*
 * Joins both sides of partner sharing on one page: the links she has given out, and the cycle this
 * account follows. usePartnerState supplies the stored data, and the hooks for disconnecting,
 * tracking and accepting act on it and are given loadFresh to read it again. Their results go down
 * to the cards as props, so the dialogs and sheets at the end share state with the cards that open
 * them. Without a signed-in account the page shows a sign-in card or a placeholder instead.
 */
import { Heart, Users } from 'lucide-react-native';
import { useEffect, useState } from 'react';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { resolveAppMode } from '@/storage/profile';
import { useResponsiveLayout } from '@/theme/responsive';
import { useLeaving } from '@/ui/lifecycle/useLeaving';
import { usePoll } from '@/ui/lifecycle/usePoll';
import { DiscardDialog } from '@/ui/overlays/DiscardDialog';
import { useSheetBackHandler } from '@/ui/overlays/useSheetBackHandler';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { SettingsSegmentedTabs } from '@/ui/page/SettingsPieces';
import { PartnerService } from '../partnerService';
import { Placeholder, UncheckedLinks } from '../pieces';
import { checkStatus, inspectLinks, usePartnerState } from '../usePartnerState';
import { useRefresh } from '../useRefresh';
import { YOUR_PARTNER } from '../wording';
import { CodeCard, InvitationCard } from './invitationCards';
import { NoCycleCard, SharedCycleCard } from './SharedCycleCard';
import { SignInCard } from './SignInCard';
import { DisconnectSheet, InvitationSentSheet } from './sheets';
import { RemainingLinks, TrackerSection } from './TrackerSection';
import { useAcceptance, useDisconnect } from './useLinkActions';
import { useTrackerActions } from './useTrackerActions';

/**
 * One minute between status checks.
 */
const POLL_MS = 60_000;
/**
 * One inner list per placeholder card, one class string per grey bar in it.
 */
const PLACEHOLDER = [
  ['h-5 w-1/2', 'h-3', 'h-3 w-11/12', 'h-3 w-3/4'],
  ['h-14 rounded-2xl', 'h-16 rounded-2xl'],
];

type Tab = 'my_partners' | 'partner_view';

/** Both sides of sharing: whom she lets see her cycle, and whose cycle this account follows. */
export function PartnerSharingScreen({
  onBack,
  onNavigate,
}: Partial<Pick<ScreenNavigationProps, 'onBack' | 'onNavigate'>>) {
  const { t, pick, language } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const toast = useToast();
  const { stored, isLoading, links, areLinksUnchecked, shown, trackerName, loadFresh } = usePartnerState(inspectLinks);
  const [tab, setTab] = useState<Tab>('my_partners');
  const disconnect = useDisconnect(toast, loadFresh);
  // A link that disconnect.stands rejects drops out here, and so out of the tab's count, the cards
  // and the links the tracker works with. This has to come before useTrackerActions, which takes
  // the filtered list.
  const outgoing = links.outgoing.filter(disconnect.stands);
  // Only the first accepted incoming link that still stands is followed; further ones get no card.
  const followed = links.acceptedIncoming.find(disconnect.stands);
  const tracker = useTrackerActions(outgoing, toast, loadFresh);
  // Accepting an invitation or a code moves her to the side where the followed cycle appears.
  const acceptance = useAcceptance(toast, loadFresh, () => setTab('partner_view'));

  // The page's back button and the system back both go through leave, so neither can skip the
  // question about unsent changes. Its second result feeds the DiscardDialog below.
  const [leave, discarding] = useLeaving(tracker.hasUnsent, () => onBack?.());
  useSheetBackHandler(true, leave);

  // Each load brings somebody who only follows to that side, unless she is writing an invitation.
  const [seen, setSeen] = useState(stored);
  // State is set during render, which React allows for a component's own state: it renders again
  // at once, before the children show the old tab. The comparison with seen is what ends the loop,
  // so setSeen must run whenever the block is entered. Comparing by identity means that a new
  // stored object counts as a load.
  if (stored !== seen) {
    setSeen(stored);
    // Uses the unfiltered outgoing list. Example: no outgoing links and one pending invitation
    // give true and open the partner tab; a single outgoing link makes it false, whatever has come
    // in.
    const onlyFollows = links.outgoing.length === 0 && (links.connected || links.pendingIncoming.length > 0);
    if (onlyFollows && !tracker.form.isOpen) setTab('partner_view');
  }

  const { handleRefresh } = useRefresh(toast, stored);
  usePoll(checkStatus, POLL_MS);
  // The void makes the effect return undefined, since React would take any other return value for
  // a cleanup function. It runs on mount and again when the language changes.
  useEffect(() => void PartnerService.autoSyncIfChanged(language), [language]);

  const page = { title: t('partner.title'), onBack: leave, toast };
  // Must stay below all the hooks, as they have to run in the same order on every render. A reload
  // with lists already stored passes through and keeps the page visible; only a first load shows
  // the placeholder.
  if (!stored?.isSignedIn || (isLoading && !stored.lists)) {
    return (
      <Page {...page}>{isLoading ? <Placeholder cards={PLACEHOLDER} /> : <SignInCard onNavigate={onNavigate} />}</Page>
    );
  }

  // In this mode the tabs are hidden and the partner side is shown whatever tab holds. Her own
  // remaining links then follow at the bottom.
  const isPartnerMode = resolveAppMode(stored.profile) === 'partner';
  const tabs = (
    <SettingsSegmentedTabs<Tab>
      activeTab={tab}
      onSelect={setTab}
      tabs={[
        {
          key: 'my_partners',
          icon: isSmallPhone ? undefined : Heart,
          label: pick('My Partners', 'मेरे साथी'),
          count: outgoing.length,
        },
        {
          key: 'partner_view',
          icon: isSmallPhone ? undefined : Users,
          label: pick("Partner's Cycle", 'साथी का चक्र'),
          count: links.pendingIncoming.length,
          hasDot: Boolean(followed && shown),
          tone: 'success',
        },
      ]}
    />
  );
  // Undefined when nobody is followed, so it also decides between SharedCycleCard and NoCycleCard.
  // The latter waits until the links have been checked, because an unchecked empty list does not
  // prove that there is no link.
  const endFollowing = followed && (() => disconnect.ask(followed.id, trackerName || YOUR_PARTNER[language]));

  return (
    <>
      <Page {...page} header={isPartnerMode ? undefined : tabs} onRefresh={handleRefresh}>
        {areLinksUnchecked && <UncheckedLinks onRetry={loadFresh} />}
        {links.pendingIncoming.filter(disconnect.stands).map((link) => (
          <InvitationCard
            key={link.id}
            link={link}
            ownEmail={stored.account?.email}
            acceptance={acceptance}
            onDecline={disconnect.askToDecline}
          />
        ))}
        {tab === 'my_partners' && !isPartnerMode ? (
          <TrackerSection
            links={outgoing}
            isUnchecked={areLinksUnchecked}
            isPregnancyPrivate={stored.profile?.isPregnancyPrivate}
            actions={tracker}
            onDisconnect={disconnect.ask}
          />
        ) : (
          <>
            <CodeCard acceptance={acceptance} />
            {endFollowing && <SharedCycleCard shown={shown} name={trackerName} onDisconnect={endFollowing} />}
            {!endFollowing && !areLinksUnchecked && <NoCycleCard />}
          </>
        )}
        {isPartnerMode && outgoing.length > 0 && <RemainingLinks links={outgoing} onDisconnect={disconnect.ask} />}
      </Page>
      <DiscardDialog
        {...discarding}
        description={
          tracker.switches.hasUnsentOff
            ? pick(
                'What you turned off is still on for your partner. Stay and tap "Sync" to apply it.',
                'आपने जो बंद किया है, वह आपके साथी के लिए अब भी चालू है। उसे लागू करने के लिए यहीं रहें और "सिंक" दबाएँ।',
              )
            : pick('Your invitation has not been sent yet.', 'आपका निमंत्रण अभी भेजा नहीं गया है।')
        }
      />
      <InvitationSentSheet email={tracker.invitedEmail} onClose={tracker.closeInvited} />
      <DisconnectSheet target={disconnect.target} onClose={disconnect.close} onConfirm={disconnect.confirm} />
    </>
  );
}

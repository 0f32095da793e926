/*
 * Renders the home screen of partner mode and chooses what to show for the present state of the
 * link. `usePartnerState` supplies the stored data, the links and the cycle that may be shown; the
 * header and `Body` both draw on it and share one refresh handler and one busy flag. `Body`
 * returns a single view, testing from loading and signed out through to live data. The pet card
 * and the banner follow below, whichever view that is.
 */
import { RefreshCw, ShieldCheck, UserCheck } from 'lucide-react-native';
import { useEffect } from 'react';
import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import { fetchBroadcasts } from '@/api/broadcasts';
import { ignoreFailure } from '@/base/failures';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { PetDashboardCard } from '@/pet/PetDashboardCard';
import { Button } from '@/ui/controls/Button';
import { usePoll } from '@/ui/lifecycle/usePoll';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { Placeholder, PromptCard, UncheckedLinks } from '../pieces';
import { checkStatus, inspectLinks, type PartnerState, usePartnerState } from '../usePartnerState';
import { useRefresh } from '../useRefresh';
import { AWAITING_HER_SYNC, herPart, SIGN_IN_FOR_UPDATES, YOUR_PARTNER } from '../wording';
import { ConnectCard } from './ConnectCard';
import { LiveView } from './LiveView';
import { PartnerHeader } from './PartnerHeader';

/**
 * Interval for `usePoll`: 20 seconds, so about three status checks a minute while it runs.
 */
const POLL_MS = 20_000;
/**
 * Class names for the loading cards, one inner list a card: a circle with two centred lines, then
 * three bars of different widths. It sits outside the component, so each render passes the same
 * array.
 */
const PLACEHOLDER = [
  ['h-44 w-44 self-center rounded-full', 'w-1/2 self-center', 'w-1/3 self-center'],
  ['h-5 w-2/5', 'h-3', 'h-3 w-4/5'],
];

type Navigate = Pick<ScreenNavigationProps, 'onNavigate'>;

/** The home of partner mode: her day, as far as she shares it, and what helps. */
export function PartnerDashboardScreen({ onNavigate, onOpenSidebar }: Navigate & { onOpenSidebar?: () => void }) {
  const { pick } = useLanguage();
  const toast = useToast();
  const state = usePartnerState(inspectLinks);
  const { isRefreshing, handleRefresh } = useRefresh(toast, state.stored);
  // Undefined while nothing is stored. The header then goes from nickname to name to a general
  // word; because it uses `||`, an empty nickname is passed over as well.
  const profile = state.stored?.profile;

  usePoll(checkStatus, POLL_MS);
  // The empty dependency list keeps this to mounting, not later renders. `void` makes the effect
  // return undefined, since React would take a returned promise for a cleanup function. A failed
  // fetch ends in `ignoreFailure`, so the screen goes on without it.
  useEffect(() => void fetchBroadcasts().catch(ignoreFailure), []);

  return (
    <Page toast={toast} className="gap-3.5 pt-2" onRefresh={handleRefresh}>
      <PartnerHeader
        name={profile?.nickname || profile?.name || pick('Partner', 'साथी')}
        isConnected={state.links.connected}
        isRefreshing={isRefreshing}
        onRefresh={handleRefresh}
        onNavigate={onNavigate}
        onOpenSidebar={onOpenSidebar}
      />
      <Body state={state} isRefreshing={isRefreshing} onRefresh={handleRefresh} onNavigate={onNavigate} />
      <Animated3DEntrance delay={320} distance={16}>
        <PetDashboardCard
          onOpenCompanion={() => onNavigate('PetCompanion')}
          onSelectCompanion={() => onNavigate('PetSelection')}
        />
      </Animated3DEntrance>
      <AdMobBannerCard compact />
    </Page>
  );
}

type BodyProps = Navigate & { state: PartnerState; isRefreshing: boolean; onRefresh: () => void };

/**
 * The order of the early returns matters. `links.connected` is read only after `areLinksUnchecked`
 * is ruled out, so a user whose links are still unchecked gets a retry and not the card that asks
 * to connect.
 */
function Body({ state, isRefreshing, onRefresh, onNavigate }: BodyProps) {
  const { pick, language } = useLanguage();
  const { stored, links, shown, loadFresh: loadPartnerHome } = state;
  const name = state.trackerName || YOUR_PARTNER[language];

  if (state.isLoading) return <Placeholder cards={PLACEHOLDER} />;
  // Nothing stored counts as signed out. Past this point `stored` is known to exist, which is why
  // `stored.status` below needs no `?.` on `stored`.
  if (!stored?.isSignedIn) {
    return (
      <PromptCard
        icon={ShieldCheck}
        title={SIGN_IN_FOR_UPDATES[language]}
        message={pick(
          'Sign in with the email invited by your partner for live cycle updates.',
          'अपनी साथी के आमंत्रण से जुड़ने के लिए साइन-इन करें।',
        )}
      >
        <Button
          size="lg"
          label={pick('Sign In & Connect', 'साइन इन / खाता बनाएँ')}
          onPress={() => onNavigate('ProfileSecurity')}
        />
      </PromptCard>
    );
  }
  if (state.areLinksUnchecked) return <UncheckedLinks onRetry={loadPartnerHome} />;
  if (!links.connected) return <ConnectCard invitations={links.pendingIncoming} reload={loadPartnerHome} />;
  if (shown) {
    // The relationship in the stored status wins over the one on the active link; an empty one
    // falls through too. `herPart` gives the wording in both languages, and the next line picks
    // one.
    const relationship = herPart(stored.status?.relationship || links.activeConnection?.relationship);
    return <LiveView shown={shown} name={name} relationship={relationship[language]} onNavigate={onNavigate} />;
  }
  // Reached when the link stands but there is no cycle to show yet. The button runs the same
  // refresh as the header, so `isRefreshing` marks both as busy.
  return (
    <PromptCard
      icon={UserCheck}
      tone="success"
      title={pick(`Connected with ${name}`, `${name} से जुड़ा हुआ`)}
      message={AWAITING_HER_SYNC[language]}
    >
      <Button
        size="lg"
        variant="secondary"
        icon={RefreshCw}
        label={pick('Check for Updates', 'अभी रिफ्रेश करें')}
        busy={isRefreshing}
        onPress={() => onRefresh()}
      />
    </PromptCard>
  );
}

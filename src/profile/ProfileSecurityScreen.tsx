/*
 * Puts three tabs under one page: profile, leaderboard and security, together with the sheets for
 * editing and signing out. The shown profile, the standing and the toast are held here and passed
 * down, so the tabs and the edit sheet work on the same data. Tabs report wishes upward, such as
 * opening the editor or another tab, and the state here answers them. The profile and leaderboard
 * tabs are unmounted when left, while the security tab is just hidden.
 */
import { LogOut, ShieldCheck, Trophy, User } from 'lucide-react-native';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { SignOutSheet } from '@/account/signOut/SignOutSheet';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { StreakService } from '@/games/streakService';
import { useLanguage } from '@/i18n/LanguageProvider';
import { SecurityTab } from '@/security/settings/SecurityTab';
import { useResponsiveLayout } from '@/theme/responsive';
import { Touchable } from '@/ui/controls/Touchable';
import { useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import type { ScrollViewHandle } from '@/ui/page/ScrollView';
import { SettingsSegmentedTabs } from '@/ui/page/SettingsPieces';
import { Label } from '@/ui/text/Label';
import { EditProfileSheet } from './EditProfileSheet';
import { LeaderboardTabView } from './leaderboard/LeaderboardTabView';
import { useStanding } from './leaderboard/useStanding';
import { ProfileTab } from './ProfileTab';
import { useShownProfile } from './useShownProfile';

/**
 * `as const` keeps the keys as literal types, from which `Tab` is built. The same keys are the
 * values `initialTab` is matched against.
 */
const TABS = [
  { key: 'profile', icon: User, en: 'Profile', hi: 'प्रोफ़ाइल' },
  { key: 'leaderboard', icon: Trophy, en: 'Leaderboard', hi: 'रैंकिंग' },
  { key: 'security', icon: ShieldCheck, en: 'Security', hi: 'सुरक्षा' },
] as const;

/** Below it an icon would cut the longest name short. */
const WIDTH_FOR_TAB_ICONS = { en: 440, hi: 360 };
/** Below it a third of the bar is too little for "Leaderboard" in large text. */
const WIDTH_FOR_EQUAL_TABS = 390;

type Tab = (typeof TABS)[number]['key'];
type ScreenProps = Pick<ScreenNavigationProps, 'onBack' | 'initialTab'> & { onLogout?: () => void };

export function ProfileSecurityScreen({ onBack, initialTab, onLogout }: ScreenProps) {
  const { pick, language } = useLanguage();
  const { width } = useResponsiveLayout();
  const toast = useToast();
  const [tab, setTab] = useActiveTab(initialTab);
  const profile = useShownProfile();
  // The flag tells the hook whether the leaderboard is the tab in view; the profile tab uses the
  // same standing for its streak figures.
  const standing = useStanding(tab === 'leaderboard');
  const scrollRef = useRef<ScrollViewHandle>(null);
  const [isSigningOut, setSigningOut] = useState(false);
  // Each opening is a new sheet, which starts from the shown values.
  const [editor, setEditor] = useState({ opening: 0, isOpen: false });
  // The number is the sheet's React key: going from 0 to 1 mounts a new sheet, which drops the
  // values and messages of the last one.
  const openEditor = () => setEditor({ opening: editor.opening + 1, isOpen: true });

  function closeEditor() {
    // The number stays, so the same sheet is told to hide instead of being replaced. The update
    // builds on the held state because the sheet may call this after waiting for a write, from an
    // older render.
    setEditor((held) => ({ ...held, isOpen: false }));
    // The others' board learns of a new nickname with her figures.
    if (tab === 'leaderboard') void standing.loadLeaderboard();
  }

  // Success is judged by identity, not by content: a board with equal figures is still a new
  // object, whereas the same object after loading means that no answer came. The cached board must
  // therefore be read before loading starts.
  async function syncBoard() {
    const before = StreakService.getCachedLeaderboard();
    await standing.loadLeaderboard();
    // Each answer of the server brings a new board.
    if (StreakService.getCachedLeaderboard() === before) toast.error(pick('Sync failed.', 'सिंक विफल रहा।'));
  }

  // Once opened, the security tab stays mounted, with what she has typed.
  const [wasSecurityShown, setSecurityShown] = useState(false);
  // Setting state while rendering makes React render again before the children, so the tab appears
  // without an empty step between. The second condition ends the loop. Until the first visit the
  // tab isn't mounted at all.
  if (tab === 'security' && !wasSecurityShown) setSecurityShown(true);

  // At a width of 380 in English, the icons go, as 380 is below 440, and the leaderboard tab gets
  // a share of 1.5. In Hindi the same width keeps the icons, as the limit is 360, and the shares
  // stay equal.
  const tabs = TABS.map(({ key, icon, ...name }) => ({
    key,
    label: name[language],
    icon: width < WIDTH_FOR_TAB_ICONS[language] ? undefined : icon,
    share: key === 'leaderboard' && language === 'en' && width < WIDTH_FOR_EQUAL_TABS ? 1.5 : undefined,
  }));

  // The edit sheet is mounted once there is a profile to show, because it freezes its starting
  // values on mounting. Changing the name from the leaderboard opens this same sheet over that
  // tab.
  return (
    <Page
      title={pick('Profile & Sync', 'प्रोफ़ाइल व सिंक')}
      onBack={onBack}
      rightSlot={<LogoutPill onPress={() => setSigningOut(true)} />}
      header={<SettingsSegmentedTabs filled tabs={tabs} activeTab={tab} onSelect={setTab} />}
      toast={toast}
      scrollRef={scrollRef}
    >
      {tab === 'profile' && (
        <ProfileTab
          profile={profile}
          standing={standing}
          toast={toast}
          onEdit={openEditor}
          onOpenLeaderboard={() => setTab('leaderboard')}
          onScrollToEnd={() => scrollRef.current?.scrollToEnd()}
        />
      )}
      {tab === 'leaderboard' && (
        <Animated3DEntrance delay={40} distance={14}>
          <LeaderboardTabView
            leaderboard={standing.leaderboard}
            streakState={standing.streakState}
            loading={standing.isLoading}
            isSignedIn={profile.shown?.isCloudConnected}
            onRefresh={syncBoard}
            onGoToLogin={() => setTab('profile')}
            onChangeName={openEditor}
          />
        </Animated3DEntrance>
      )}
      {wasSecurityShown && (
        <View className="gap-4" style={{ display: tab === 'security' ? 'flex' : 'none' }}>
          <SecurityTab toast={toast} />
        </View>
      )}
      {profile.shown && (
        <EditProfileSheet
          key={editor.opening}
          visible={editor.isOpen}
          shown={profile.shown}
          toast={toast}
          onClose={closeEditor}
        />
      )}
      <SignOutSheet
        visible={isSigningOut}
        onClose={() => setSigningOut(false)}
        title={pick('Log Out?', 'लॉगआउट करें?')}
        description={pick(
          'You will be signed out and redirected to the welcome login screen. Cloud backups stay safe.',
          'लॉगआउट के बाद लॉगिन स्क्रीन खुलेगी। क्लाउड बैकअप सुरक्षित रहेगा।',
        )}
        confirmLabel={pick('Log Out', 'लॉगआउट')}
        onSignedOut={onLogout}
      />
    </Page>
  );
}

/** Follows `initialTab` when that changes, as it does between the screen's two routes. */
function useActiveTab(initialTab: string | undefined) {
  // A missing or unknown name leads to the profile tab.
  const given = TABS.find(({ key }) => key === initialTab)?.key ?? 'profile';
  const [state, setState] = useState<{ given: Tab; tab: Tab }>({ given, tab: given });
  // The tab is stored with the `initialTab` it was chosen under. If she came in by 'profile' and
  // picked 'security', further renders with 'profile' leave her choice alone; once the prop turns
  // to 'leaderboard' the two differ, and the new one wins. Storing the new value in the same step
  // keeps this from repeating.
  if (state.given !== given) setState({ given, tab: given });
  return [state.tab, (tab: Tab) => setState({ given, tab })] as const;
}

/**
 * Pressing it merely opens the sign-out sheet. The label is also set for screen readers, so the
 * button keeps its name when a small phone shows the icon alone.
 */
function LogoutPill({ onPress }: { onPress: () => void }) {
  const { pick } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const { soft, border, text } = useTone('destructive');
  const label = pick('Logout', 'लॉगआउट');
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={4}
      className="h-10 min-w-10 flex-row items-center justify-center gap-1.5 rounded-full border px-3"
      style={{ backgroundColor: soft, borderColor: border }}
      onPress={onPress}
    >
      <LogOut size={15} color={text} />
      {/* On a small phone the word would cut the title short. */}
      {!isSmallPhone && (
        <Label className="text-xs font-bold" style={{ color: text }}>
          {label}
        </Label>
      )}
    </Touchable>
  );
}

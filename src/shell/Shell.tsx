import { Heart } from 'lucide-react-native';
import { useDeferredValue, useEffect, useState } from 'react';
import { Keyboard, View } from 'react-native';
import type { RouteName } from '@/base/routeNames';
import { HeadStart } from '@/dashboard/headStart';
import { useLanguage } from '@/i18n/LanguageProvider';
import { backKey } from '@/platform/backKey';
import type { UserProfile } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '@/ui/look/cn';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { FestivalSkyOverlay } from '@/ui/sky/FestivalSkyOverlay';
import { ActiveScreen } from './ActiveScreen';
import { AppShell } from './AppShell';
import { LogSheet } from './LogSheet';
import {
  activeRouteOf,
  goBack,
  isSubScreen,
  type Move,
  type Navigation,
  navigate,
  openDailyLog,
  openGame,
  showChosenPet,
} from './navigation';
import { PromotionalPopupModal } from './PromotionalPopupModal';
import { ClaySidebar } from './sideMenu/ClaySidebar';

type ShellProps = {
  navigation: Navigation;
  move: Move;
  profile: UserProfile;
  /** The lock's window lies above: as a mere cover while she is away, or locked. */
  isCovered: boolean;
  isLocked?: boolean;
  onLogout: () => void;
};

/** The active screen in its frame, and the overlays above it. */
export function Shell({ navigation, move, profile, isCovered, isLocked = false, onLogout }: ShellProps) {
  const { appMode, sidebarOpen } = navigation;
  const route = activeRouteOf(navigation);
  const [isKeyboardVisible, setKeyboardVisible] = useKeyboardVisible();
  // The overlays start closed, so the screen doesn't wait for them.
  const hasOverlays = useDeferredValue(true, false);
  const set = (flags: Partial<Navigation>) => move((from) => ({ ...from, ...flags }));

  // It serves the first screen alone, also when a link has made that another one than the home.
  useEffect(() => HeadStart.drop(), []);

  function onNavigate(wanted: RouteName) {
    setKeyboardVisible(false);
    move((from) => navigate(from, wanted));
  }

  return (
    <View
      aria-hidden={isCovered}
      pointerEvents={isCovered ? 'none' : 'auto'}
      className={cn('flex-1', isCovered && 'opacity-0 web:invisible')}
    >
      <AppShell
        activeTab={route}
        onTabChange={onNavigate}
        isSubScreen={isSubScreen(route, appMode)}
        sidebarOpen={sidebarOpen}
        isKeyboardVisible={isKeyboardVisible}
        appMode={appMode}
      >
        {/* An open diary must not wait behind the lock: it asks for its own password again. */}
        {!(isLocked && route === 'SecretDiary') && (
          <ActiveScreen
            route={route}
            appMode={appMode}
            onNavigate={onNavigate}
            onBack={() => move(goBack)}
            onOpenSidebar={() => set({ sidebarOpen: true })}
            onOpenGame={(gameId) => move((from) => openGame(from, gameId))}
            onSelectComplete={() => move(showChosenPet)}
            onOpenDailyLog={(day) => move((from) => openDailyLog(from, day))}
            onLogout={onLogout}
            gameId={navigation.gameId}
            logDay={navigation.logDay}
            incomingBackupUri={navigation.incomingBackupUri}
            onBackupRestored={() => set({ incomingBackupUri: undefined })}
            initialTab={route === 'Leaderboard' ? 'leaderboard' : undefined}
          />
        )}
        {hasOverlays && (
          <>
            {!isLocked && <PromotionalPopupModal />}
            <LogSheet visible={navigation.logSheetOpen} onClose={() => set({ logSheetOpen: false })} />
            <ClaySidebar
              isOpen={sidebarOpen}
              onClose={() => set({ sidebarOpen: false })}
              activeTab={route}
              onNavigate={onNavigate}
              profile={profile}
            />
            <ExitDialog visible={navigation.exitDialogOpen} onClose={() => set({ exitDialogOpen: false })} />
            {!isCovered && <FestivalSky />}
          </>
        )}
      </AppShell>
    </View>
  );
}

function useKeyboardVisible() {
  const [isVisible, setVisible] = useState(false);
  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', () => setVisible(true));
    const hidden = Keyboard.addListener('keyboardDidHide', () => setVisible(false));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);
  return [isVisible, setVisible] as const;
}

function ExitDialog({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { t } = useLanguage();
  const { primary } = useTheme().colors;
  return (
    <MiravelDialog
      visible={visible}
      onClose={onClose}
      icon={<Heart size={28} color={primary} fill={primary} />}
      title={t('alerts.exitTitle')}
      description={t('alerts.exitDesc')}
      cancelLabel={t('alerts.cancel')}
      confirmLabel={t('alerts.exitConfirm')}
      onConfirm={() => {
        onClose();
        backKey.exitApp();
      }}
    />
  );
}

function FestivalSky() {
  const { festivalEffectsEnabled, festivalAnimationType, themeMode } = useTheme();
  const snowsAnyway = festivalAnimationType === 'none' && themeMode === 'christmas';
  const type = snowsAnyway ? 'snow_skyshoot' : festivalAnimationType;
  return <FestivalSkyOverlay enabled={festivalEffectsEnabled && type !== 'none'} animationType={type} />;
}

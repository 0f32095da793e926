import { useDeferredValue, useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { type DateKey, todayKey } from '@/base/dates';
import type { RouteName } from '@/base/routeNames';
import { HeadStart } from '@/dashboard/headStart';
import type { UserProfile } from '@/storage/types';
import { useLazyPart } from '@/ui/lifecycle/lazyPart';
import { cn } from '@/ui/look/cn';
import { ActiveScreen } from './ActiveScreen';
import { AppShell } from './AppShell';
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
import { SHELL_OVERLAYS } from './routes';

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
  const Overlays = useOverlays(navigation);
  const set = (flags: Partial<Navigation>) => move((from) => ({ ...from, ...flags }));

  // It serves the first screen alone, also when a link has made that another one than the home.
  useEffect(() => HeadStart.drop(), []);

  function onNavigate(wanted: RouteName) {
    setKeyboardVisible(false);
    move((from) => navigate(from, wanted));
  }

  /** Today isn't kept as a chosen day: she may come back from its log on the next one. */
  function onOpenDailyLog(day: DateKey) {
    move((from) => openDailyLog(from, day === todayKey() ? undefined : day));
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
            onOpenDailyLog={onOpenDailyLog}
            onLogout={onLogout}
            gameId={navigation.gameId}
            logDay={navigation.logDay}
            incomingBackupUri={navigation.incomingBackupUri}
            onBackupRestored={() => set({ incomingBackupUri: undefined })}
            initialTab={route === 'Leaderboard' ? 'leaderboard' : undefined}
          />
        )}
        {Overlays && (
          <Overlays
            navigation={navigation}
            profile={profile}
            isCovered={isCovered}
            isLocked={isLocked}
            set={set}
            onNavigate={onNavigate}
          />
        )}
      </AppShell>
    </View>
  );
}

/** They start closed, so the first screen waits neither for their code nor for their drawing. */
function useOverlays(navigation: Navigation) {
  const isScreenDrawn = useDeferredValue(true, false);
  const { Component, retry } = useLazyPart(SHELL_OVERLAYS, isScreenDrawn);
  const tryAgain = useEffectEvent(() => retry?.());
  // biome-ignore lint/correctness/useExhaustiveDependencies: after a failed fetch, each of her moves is the next try
  useEffect(() => tryAgain(), [navigation]);
  return isScreenDrawn ? Component : undefined;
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

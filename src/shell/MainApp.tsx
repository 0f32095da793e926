/*
 * Combines the stored profile, the app lock, the theme and the language into the choice of what is
 * on screen, and holds the navigation state that the shell, the back key and incoming links change
 * through move. While one of the four is still unread the splash stands. After that a profile
 * without onboarding leads to the first run, and an onboarded one to the shell, covered while the
 * lock is shut or the app is away.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StatusBar, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { apiService } from '@/api/apiService';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useBackKey } from '@/platform/backKey';
import { laterCode } from '@/platform/laterCode';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import { useTheme } from '@/theme/ThemeProvider';
import { setAppTypographyLanguage } from '@/theme/typography';
import { useLazyPart } from '@/ui/lifecycle/lazyPart';
import { useBackgroundServices } from './backgroundServices';
import { useIncomingLinks } from './incomingLinks';
import { LockWindow } from './LockWindow';
import { enterShell, homeOf, leaveShell, navigate, pressBackKey, START } from './navigation';
import { ONBOARDING, screenFor } from './routes';
import { Shell } from './Shell';
import { Splash } from './Splash';
import { useAppLock } from './useAppLock';
import { useStoredProfile } from './useStoredProfile';
import { useWorkbench } from './workbench';

const FETCH_AHEAD_DELAY_MS = 1200;

/** Decides what fills the window: the splash, the first run, or the shell with the lock above it. */
export function MainApp() {
  const isThemeReady = useTheme().isReady;
  const isLanguageReady = useLanguage().isReady;
  const [navigation, move] = useState(START);
  const lock = useAppLock();
  // Runs with the profile that was read. An onboarded one enters the shell in its own mode;
  // anything else leaves the shell and calls unlock, since the lock covers only an onboarded
  // profile.
  const { profile, hasFailed, checkOnboarded, forget } = useStoredProfile((read) => {
    if (read?.language) setAppTypographyLanguage(read.language);
    if (read?.onboarded) return move((from) => enterShell(from, resolveAppMode(read)));
    move(leaveShell);
    lock.unlock();
  });

  const isOnboarded = Boolean(profile?.onboarded);
  const isStarted = profile !== undefined && lock.status !== 'unknown' && isThemeReady && isLanguageReady;
  const isFirstRun = isStarted && !isOnboarded;
  // 'unknown' and 'unreadable' count as locked too, so a lock whose state can't be told keeps the
  // records covered.
  const isLocked = lock.status !== 'open';
  const isShut = isLocked || lock.isAway;
  const isCovered = isOnboarded && isShut;
  const home = useLazyPart(screenFor(homeOf(navigation.appMode), navigation.appMode), isOnboarded);

  // A locked start draws no records at all; a later lock leaves the shell as it is, with whatever was being typed.
  const [wasShellShown, setShellShown] = useState(false);
  // The first showing needs an uncovered window and a loaded home screen. From then on
  // wasShellShown carries it: when a lock makes isCovered true, the shell stays mounted beneath
  // the lock window. Only losing isStarted or isOnboarded drops it.
  const isShellShown = isStarted && isOnboarded && (wasShellShown || (!isCovered && home.Component !== undefined));
  // Setting state during render makes React render again at once; without the comparison that
  // would loop.
  if (isShellShown !== wasShellShown) setShellShown(isShellShown);

  function resetSession() {
    forget();
    move(START);
  }
  // The hook is registered once, yet the effect event runs the resetSession of the latest render.
  const onSessionReset = useEffectEvent(resetSession);
  useEffect(() => apiService.registerSessionResetHook(() => onSessionReset()), []);

  useEffect(() => {
    if (!isStarted) return;
    const timer = setTimeout(laterCode.fetchAhead, FETCH_AHEAD_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isStarted]);

  // Registered before any screen or overlay exists, so all of those are asked first.
  useBackKey(() => {
    if (!isShellShown || isCovered) return false;
    move(pressBackKey);
    return true;
  });
  useBackgroundServices(isOnboarded && navigation.appMode === 'partner', isShut);
  useIncomingLinks(navigation, move);
  useWorkbench((route) => move((from) => navigate(from, route)), isStarted);

  /** The notice reaches everything that reads the profile: this component, the theme and the language. */
  function readAgain() {
    StorageService.notifyListeners();
    lock.checkAndLock();
  }

  // Hooks go above this return: one below it would be skipped during the first run and break
  // React's fixed hook order.
  if (isFirstRun) return <FirstRun onComplete={checkOnboarded} />;
  // Before the start is complete the splash can retry a failed read; afterwards it retries the
  // loading of the home screen.
  const retryStart = hasFailed ? readAgain : undefined;
  return (
    <>
      {isShellShown && profile ? (
        <Shell
          navigation={navigation}
          move={move}
          profile={profile}
          isCovered={isCovered}
          isLocked={isLocked}
          onLogout={resetSession}
        />
      ) : (
        <Splash onRetry={isStarted ? home.retry : retryStart} />
      )}
      {isStarted && isCovered && (
        <LockWindow
          isLocked={isLocked}
          onUnlocked={lock.unlock}
          onRetry={lock.status === 'unreadable' ? lock.checkAndLock : undefined}
        />
      )}
    </>
  );
}

function FirstRun({ onComplete }: { onComplete: () => void }) {
  const { colors, themeMode } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const { Component: OnboardingScreen, retry } = useLazyPart(ONBOARDING);
  if (!OnboardingScreen) return <Splash onRetry={retry} />;

  // Compares the mode itself, not the theme's isDark: every mode other than 'dark' gets the white
  // page with dark status bar text.
  const isDark = themeMode === 'dark';
  const backgroundColor = isDark ? colors.background : '#FFFFFF';
  return (
    <View className="flex-1" style={{ backgroundColor, paddingTop: top, paddingBottom: bottom }}>
      <StatusBar barStyle={isDark ? 'light-content' : 'dark-content'} backgroundColor={backgroundColor} />
      <OnboardingScreen onComplete={onComplete} />
    </View>
  );
}

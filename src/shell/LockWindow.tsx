import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { backKey } from '@/platform/backKey';
import { useTheme } from '@/theme/ThemeProvider';
import { useLazyPart } from '@/ui/lifecycle/lazyPart';
import { Window } from '@/ui/overlays/Window';
import { setWindowsCovered } from '@/ui/overlays/windows';
import { APP_LOCK } from './routes';
import { Splash } from './Splash';

type LockWindowProps = {
  /** False while it only covers the app, from her leaving until the return has been decided. */
  isLocked: boolean;
  onUnlocked: () => void;
  /** Given while the lock's record can't be read; no PIN could be checked then. */
  onRetry?: () => void;
};

/** Lies above everything, open sheets and popups included, and lets nothing open above it. */
export function LockWindow({ isLocked, onUnlocked, onRetry }: LockWindowProps) {
  const { colors } = useTheme();
  const { Component: AppLockScreen, retry } = useLazyPart(APP_LOCK);

  useLayoutEffect(() => {
    setWindowsCovered(true);
    return () => setWindowsCovered(false);
  }, []);

  return (
    <Window topmost onRequestClose={backKey.exitApp}>
      <View className="flex-1" style={{ backgroundColor: colors.background }}>
        {!isLocked && <Splash background={colors.background} />}
        {isLocked &&
          (AppLockScreen && !onRetry ? (
            <AppLockScreen onUnlocked={onUnlocked} />
          ) : (
            <Splash onRetry={onRetry ?? retry} />
          ))}
      </View>
    </Window>
  );
}

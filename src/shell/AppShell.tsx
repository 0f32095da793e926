/*
 * Lays out a screen in one column, with the content above the bottom bar. The bar's props pass
 * through untouched, and the bottom inset is paid in one place at a time: by the content on a
 * sub-screen, by the bar on a tab screen.
 */
import type { ReactNode } from 'react';
import { StatusBar, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '@/theme/ThemeProvider';
import { ClayBottomNav, type ClayBottomNavProps } from './ClayBottomNav';

type AppShellProps = ClayBottomNavProps & {
  isSubScreen: boolean;
  /**
   * Either of these two flags set to true removes the bar on a tab screen; left out, both count as
   * false.
   */
  sidebarOpen?: boolean;
  isKeyboardVisible?: boolean;
  children: ReactNode;
};

/** The frame around every screen: status bar, safe areas and, on tab screens, the bottom bar. */
export function AppShell({ isSubScreen, sidebarOpen, isKeyboardVisible, children, ...bar }: AppShellProps) {
  const { colors, isDark } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View className="flex-1 overflow-hidden" style={{ backgroundColor: colors.background }}>
      <StatusBar translucent barStyle={isDark ? 'light-content' : 'dark-content'} backgroundColor={colors.background} />
      <View
        className="min-h-0 flex-1 overflow-hidden"
        style={{ paddingTop: top, paddingBottom: isSubScreen ? bottom : 0 }}
      >
        {children}
      </View>
      {!isSubScreen && !sidebarOpen && !isKeyboardVisible && <ClayBottomNav {...bar} />}
    </View>
  );
}

import { colorScheme, vars } from 'nativewind';
import { type ReactNode, useLayoutEffect } from 'react';
import { Platform, type StyleProp, View, type ViewStyle } from 'react-native';
import type { ThemeMode } from '@/theme/themes';
import { resolveThemeVars, type ThemeVars } from '@/theme/themeVars';

type UIKitProviderProps = {
  mode?: 'light' | 'dark' | 'system';
  themeMode?: ThemeMode;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** In a browser a modal is a portal beside the app's element: only the page is above both. */
function setOnPage(variables: ThemeVars): void {
  for (const [name, value] of Object.entries(variables)) {
    document.documentElement.style.setProperty(name, value);
  }
}

/** Gives the colour classes ("bg-card") and the "dark:" prefix of everything inside their meaning. */
export function UIKitProvider({ mode = 'system', themeMode, style, children }: UIKitProviderProps) {
  const variables = resolveThemeVars(themeMode, mode);

  useLayoutEffect(() => {
    colorScheme.set(mode);
  }, [mode]);

  useLayoutEffect(() => {
    if (Platform.OS === 'web') setOnPage(variables);
  }, [variables]);

  return (
    <View className="h-full w-full flex-1" style={[vars(variables), style]}>
      {children}
    </View>
  );
}

import { colorScheme, cssInterop, vars } from 'nativewind';
import { type ReactNode, useLayoutEffect } from 'react';
import { Platform, type StyleProp, View, type ViewProps, type ViewStyle } from 'react-native';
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
    // biome-ignore lint/style/noRestrictedGlobals: only in a browser
    document.documentElement.style.setProperty(name, value);
  }
}

/** `vars` is only understood by a component of NativeWind's own. */
const Frame = cssInterop((props: ViewProps) => <View {...props} />, { className: 'style' });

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
    <Frame className="h-full w-full flex-1" style={[vars(variables), style]}>
      {children}
    </Frame>
  );
}

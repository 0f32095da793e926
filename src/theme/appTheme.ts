import {
  getSemanticColors,
  getThemeColors,
  isDarkTheme,
  type SemanticColors,
  type ThemeColors,
  type ThemeMode,
  themeRadius,
  themeSpacing,
} from '@/theme/themes';
import { type TextPresets, themeTypography } from '@/theme/typography';

export type AppTheme = {
  mode: ThemeMode;
  isDark: boolean;
  colors: ThemeColors;
  spacing: typeof themeSpacing;
  borderRadius: typeof themeRadius;
  /** Follows the language at each read. Components take `useTypography().presets`, which redraws. */
  typography: TextPresets;
  semantics: SemanticColors;
};

export function createTheme(mode: ThemeMode): AppTheme {
  return {
    mode,
    isDark: isDarkTheme(mode),
    colors: getThemeColors(mode),
    spacing: themeSpacing,
    borderRadius: themeRadius,
    typography: themeTypography,
    semantics: getSemanticColors(mode),
  };
}

export const defaultTheme = createTheme('pink');

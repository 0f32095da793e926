// The style sheet's build reads this file too, and knows no "@/".
import { MiravelThemes, themeRadius, themeSpacing } from './themes';

/**
 * Prefixes each step so that the app's tokens have names of their own: { lg: 16 } becomes {
 * 'miravel-lg': 16 }.
 */
function toTokens(scale: Record<string, number>): Record<string, number> {
  return Object.fromEntries(Object.entries(scale).map(([step, size]) => [`miravel-${step}`, size]));
}

/**
 * The colour tokens below are fixed copies taken at load, and do not change with the active theme:
 * miravelPinkPrimary is #C21453 in the dark theme too. Colours that should follow the theme come
 * from the variables in themeVars. Christmas has no tokens here.
 */
const { pink, light, dark, purple, lavender } = MiravelThemes;

/** The app's own tokens, usable in class names: "p-miravel-lg", "bg-miravelIosGreen". */
export const uiKitConfig = {
  tokens: {
    space: toTokens(themeSpacing),
    radii: toTokens(themeRadius),
    colors: {
      miravelPinkPrimary: pink.primary,
      miravelPinkLight: pink.primaryLight,
      miravelPinkDark: pink.primaryDark,
      miravelPinkBg: pink.background,
      miravelLightPrimary: light.primary,
      miravelLightBg: light.background,
      miravelDarkPrimary: dark.primary,
      miravelDarkBg: dark.background,
      miravelDarkCard: dark.card,
      miravelDarkBorder: dark.border,
      miravelPurplePrimary: purple.primary,
      miravelPurpleBg: purple.background,
      miravelLavenderPrimary: lavender.primary,
      miravelLavenderBg: lavender.background,
      miravelIosSeparator: '#E5E5EA',
      miravelIosSeparatorDark: '#38383A',
      miravelIosGreen: '#34C759',
      miravelIosRed: '#FF3B30',
      miravelIosBlue: '#007AFF',
    },
  },
};

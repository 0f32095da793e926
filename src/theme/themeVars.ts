// The style sheet's build reads this file too, and knows no "@/".
import { isThemeMode, type ThemeMode } from './themes';

// Values are bare RGB channels, so that a class can add an opacity: "bg-primary/10".
const LIGHT_BASE = {
  '--card': '255 255 255',
  '--card-foreground': '17 24 39',
  '--secondary': '241 243 245',
  '--secondary-foreground': '17 24 39',
  '--background': '255 255 255',
  '--popover': '255 255 255',
  '--popover-foreground': '17 24 39',
  '--muted': '241 243 245',
  '--muted-foreground': '107 114 128',
  '--destructive': '220 38 38',
  '--destructive-foreground': '255 255 255',
  '--foreground': '17 24 39',
  '--border': '229 231 235',
  '--input': '229 231 235',
  '--indicator-info': '30 64 175',
  '--indicator-error': '220 38 38',
  '--info-surface': '239 246 255',
  '--info-border': '219 234 254',
  '--info-foreground': '30 64 175',
};

/**
 * The type holds both bases to the same names, so a variable added to the light one must get a
 * dark value too.
 */
const DARK_BASE: typeof LIGHT_BASE = {
  '--card': '28 28 30',
  '--card-foreground': '255 255 255',
  '--secondary': '44 44 46',
  '--secondary-foreground': '255 255 255',
  '--background': '0 0 0',
  '--popover': '28 28 30',
  '--popover-foreground': '255 255 255',
  '--muted': '44 44 46',
  '--muted-foreground': '142 142 147',
  '--destructive': '255 69 58',
  '--destructive-foreground': '255 255 255',
  '--foreground': '255 255 255',
  '--border': '56 56 58',
  '--input': '56 56 58',
  '--indicator-info': '147 197 253',
  '--indicator-error': '255 69 58',
  '--info-surface': '30 41 59',
  '--info-border': '51 65 85',
  '--info-foreground': '147 197 253',
};

/**
 * Channels go in without "rgb()" or commas, as in the bases. One primary colour fills four
 * variables and one tint fills two, so a theme cannot get a ring or an accent text that differs
 * from its primary unless it overrides them afterwards.
 */
function brand(primary: string, softTint: string) {
  return {
    '--primary': primary,
    '--primary-foreground': '255 255 255',
    '--ring': primary,
    '--accent': softTint,
    '--accent-foreground': primary,
    '--indicator-primary': primary,
    '--brand-soft': softTint,
  };
}

export type ThemeVars = typeof LIGHT_BASE & ReturnType<typeof brand>;

/**
 * The order of the spreads matters: a later entry wins, so a theme's own lines must follow the
 * base and the brand. Christmas starts from the dark base and keeps its popover, '28 28 30', while
 * its card becomes '19 38 63'. Primary, background, card and border repeat the hex colours of
 * MiravelThemes, so change both together: '194 20 83' is #C21453.
 */
export const MIRAVEL_THEME_VARS: Record<ThemeMode, ThemeVars> = {
  pink: { ...LIGHT_BASE, ...brand('194 20 83', '252 235 241') },
  light: {
    ...LIGHT_BASE,
    ...brand('255 149 0', '255 243 224'),
    '--background': '242 242 247',
    '--border': '229 229 234',
  },
  dark: { ...DARK_BASE, ...brand('217 70 239', '46 26 53') },
  purple: {
    ...LIGHT_BASE,
    ...brand('175 82 222', '244 234 250'),
    '--background': '243 241 246',
    '--border': '228 223 236',
  },
  lavender: {
    ...LIGHT_BASE,
    ...brand('139 92 246', '243 232 255'),
    '--background': '248 247 252',
    '--border': '229 223 238',
  },
  christmas: {
    ...DARK_BASE,
    ...brand('225 29 72', '43 22 40'),
    '--card': '19 38 63',
    '--card-foreground': '248 250 252',
    '--secondary': '27 51 82',
    '--background': '11 25 44',
    '--muted': '27 51 82',
    '--foreground': '248 250 252',
    '--border': '45 74 110',
    '--input': '45 74 110',
  },
};

/**
 * A known theme wins over the device's colour scheme, which decides only for an unknown or absent
 * one: "dark" gives the dark theme, anything else pink. The result is the shared table entry
 * itself, not a copy, so callers must not change it.
 */
export function resolveThemeVars(themeMode: string | undefined, colorScheme?: string): ThemeVars {
  if (isThemeMode(themeMode)) return MIRAVEL_THEME_VARS[themeMode];
  return colorScheme === 'dark' ? MIRAVEL_THEME_VARS.dark : MIRAVEL_THEME_VARS.pink;
}

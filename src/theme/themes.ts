// The style sheet's build reads this file too, so it imports nothing but types.
import type { ThemeMode } from '@/storage/types';

/**
 * A type-only export leaves no import behind at run time, so a build that cannot resolve "@/" can
 * still load the theme colours.
 */
export type { ThemeMode };

export type ThemeColors = {
  primary: string;
  primaryLight: string;
  primaryDark: string;
  background: string;
  card: string;
  cardSecondary: string;
  inputBg: string;
  border: string;
  textPrimary: string;
  textSecondary: string;
  textMuted: string;
  badgeBg: string;
  badgeText: string;
  shadow: string;
};

/**
 * The keys are also the run-time list of valid themes, which isThemeMode consults. The table must
 * stand above the constants that read it while the module loads, such as the accents and
 * themeSemantics. A new theme needs its variables in themeVars too, and a place in isDarkTheme if
 * it is dark.
 */
export const MiravelThemes: Record<ThemeMode, ThemeColors> = {
  pink: {
    primary: '#C21453',
    primaryLight: '#FDF2F5',
    primaryDark: '#9F1239',
    background: '#FFFFFF',
    card: '#FFFFFF',
    cardSecondary: '#F8F5F7',
    inputBg: '#F9FAFB',
    border: '#E5E7EB',
    textPrimary: '#1C1C1E',
    textSecondary: '#636366',
    textMuted: '#8E8E93',
    badgeBg: '#FDF2F5',
    badgeText: '#C21453',
    shadow: '#000000',
  },
  light: {
    primary: '#FF9500',
    primaryLight: '#FFF3E0',
    primaryDark: '#C96A00',
    background: '#F2F2F7',
    card: '#FFFFFF',
    cardSecondary: '#F9F9FB',
    inputBg: '#EFEFF4',
    border: '#E5E5EA',
    textPrimary: '#1C1C1E',
    textSecondary: '#636366',
    textMuted: '#8E8E93',
    badgeBg: '#FFF4E5',
    badgeText: '#C96A00',
    shadow: '#000000',
  },
  dark: {
    primary: '#D946EF',
    primaryLight: '#2E1A35',
    primaryDark: '#A21CAF',
    background: '#000000',
    card: '#1C1C1E',
    cardSecondary: '#2C2C2E',
    inputBg: '#2C2C2E',
    border: '#38383A',
    textPrimary: '#FFFFFF',
    textSecondary: '#EBEBF5',
    textMuted: '#8E8E93',
    badgeBg: '#2E1A35',
    badgeText: '#E879F9',
    shadow: '#000000',
  },
  purple: {
    primary: '#AF52DE',
    primaryLight: '#F4EAFA',
    primaryDark: '#8944AB',
    background: '#F3F1F6',
    card: '#FFFFFF',
    cardSecondary: '#F8F6FB',
    inputBg: '#EFEBF4',
    border: '#E4DFEC',
    textPrimary: '#1C1C1E',
    textSecondary: '#636366',
    textMuted: '#8E8E93',
    badgeBg: '#F4EAFA',
    badgeText: '#8944AB',
    shadow: '#000000',
  },
  lavender: {
    primary: '#8B5CF6',
    primaryLight: '#F5F3FF',
    primaryDark: '#6D28D9',
    background: '#F8F7FC',
    card: '#FFFFFF',
    cardSecondary: '#F3F0F9',
    inputBg: '#EFEBF6',
    border: '#E5DFEE',
    textPrimary: '#1C1C1E',
    textSecondary: '#636366',
    textMuted: '#8E8E93',
    badgeBg: '#F3E8FF',
    badgeText: '#7C3AED',
    shadow: '#000000',
  },
  christmas: {
    primary: '#E11D48',
    primaryLight: '#2B1628',
    primaryDark: '#BE123C',
    background: '#0B192C',
    card: '#13263F',
    cardSecondary: '#1B3352',
    inputBg: '#1B3352',
    border: '#2D4A6E',
    textPrimary: '#F8FAFC',
    textSecondary: '#CBD5E1',
    textMuted: '#94A3B8',
    badgeBg: '#2B1628',
    badgeText: '#FBBF24',
    shadow: '#000000',
  },
};

/**
 * uiKitConfig turns these steps into class-name tokens, so renaming one changes the class names:
 * `lg` is the 16 behind "p-miravel-lg".
 */
export const themeSpacing = { xs: 4, sm: 8, md: 12, lg: 16, xl: 20, xxl: 24, xxxl: 32 };
export const themeRadius = { xs: 6, sm: 8, md: 10, lg: 12, xl: 14, hero: 16, full: 9999 };

/** Own keys only: ids come from backups, and "constructor" must not find a function. */
export function isThemeMode(id: PropertyKey | undefined): id is ThemeMode {
  // The accent proxy passes on whatever key is read, symbols included, hence PropertyKey.
  return id !== undefined && Object.hasOwn(MiravelThemes, id);
}

/**
 * Kept by hand. A dark theme missing here would get the light status colours on its dark surfaces.
 * Unknown ids count as light, which agrees with their pink colours.
 */
export function isDarkTheme(mode: string): boolean {
  return mode === 'dark' || mode === 'christmas';
}

/** A profile may hold any text as its theme: an unknown id keeps its name and looks pink. */
export function getThemeColors(mode: string): ThemeColors {
  return MiravelThemes[isThemeMode(mode) ? mode : 'pink'];
}

/** The accent colour of each theme. Any other key answers with pink's. */
export const MIRAVEL_ACCENT_HEX: Record<ThemeMode, string> & Record<string, string> = new Proxy(
  {
    pink: MiravelThemes.pink.primary,
    light: MiravelThemes.light.primary,
    dark: MiravelThemes.dark.primary,
    purple: MiravelThemes.purple.primary,
    lavender: MiravelThemes.lavender.primary,
    christmas: MiravelThemes.christmas.primary,
  },
  { get: (accents, id) => accents[isThemeMode(id) ? id : 'pink'] },
);

const LIGHT_STATUS_COLORS = {
  destructive: '#E11D48',
  destructiveLight: '#FFF1F2',
  destructiveBorder: '#FECDD3',
  success: '#059669',
  successLight: '#ECFDF5',
  successBorder: '#A7F3D0',
  warning: '#B45309',
  warningLight: '#FFFBEB',
  warningBorder: '#FDE68A',
  info: '#0369A1',
  infoLight: '#F0F9FF',
  infoBorder: '#BAE6FD',
  purple: '#7C3AED',
  purpleLight: '#F5F3FF',
  purpleBorder: '#DDD6FE',
};

/**
 * The backgrounds and outlines are translucent, so one set suits both the black theme and the blue
 * Christmas one. hexWithAlpha leaves such values as they are: successLight keeps its 0.18 whatever
 * opacity is asked for.
 */
const DARK_STATUS_COLORS: typeof LIGHT_STATUS_COLORS = {
  destructive: '#FB7185',
  destructiveLight: 'rgba(244, 63, 94, 0.18)',
  destructiveBorder: 'rgba(251, 113, 133, 0.36)',
  success: '#34D399',
  successLight: 'rgba(16, 185, 129, 0.18)',
  successBorder: 'rgba(52, 211, 153, 0.34)',
  warning: '#FBBF24',
  warningLight: 'rgba(245, 158, 11, 0.18)',
  warningBorder: 'rgba(251, 191, 36, 0.34)',
  info: '#38BDF8',
  infoLight: 'rgba(14, 165, 233, 0.18)',
  infoBorder: 'rgba(56, 189, 248, 0.34)',
  purple: '#C084FC',
  purpleLight: 'rgba(168, 85, 247, 0.20)',
  purpleBorder: 'rgba(192, 132, 252, 0.36)',
};

/** In each family: the strong colour, its tinted background ("Light") and that one's outline. */
export type SemanticColors = typeof LIGHT_STATUS_COLORS &
  Record<'neutral' | 'neutralLight' | 'neutralBorder' | 'onPrimary', string>;

/**
 * Status colours depend only on light or dark, while the neutrals come from the theme itself.
 * Christmas therefore shares its success green with dark but has its own #1B3352 as neutralLight.
 * Each call builds a new object.
 */
export function getSemanticColors(mode: string): SemanticColors {
  const colors = getThemeColors(mode);
  return {
    ...(isDarkTheme(mode) ? DARK_STATUS_COLORS : LIGHT_STATUS_COLORS),
    neutral: colors.textSecondary,
    neutralLight: colors.cardSecondary,
    neutralBorder: colors.border,
    onPrimary: '#FFFFFF',
  };
}

/**
 * Computed once, while the module loads, and fixed to pink: it does not follow the active theme.
 * It has to stay below the status colours, which cannot be read before their own lines have run.
 */
export const themeSemantics = getSemanticColors('pink');

export type PhaseColorSet = Record<'stroke' | 'track' | 'softBg' | 'border' | 'text', string>;
export type CyclePhasePalette = Record<'period' | 'ovulation' | 'pms', PhaseColorSet>;

/**
 * Each track is its stroke at low opacity: #E11D48 is 225, 29, 72. Change the two together.
 */
const LIGHT_PHASE_PALETTE: CyclePhasePalette = {
  period: {
    stroke: '#E11D48',
    track: 'rgba(225, 29, 72, 0.14)',
    softBg: '#FFE4E6',
    border: '#FECDD3',
    text: '#BE123C',
  },
  ovulation: {
    stroke: '#F59E0B',
    track: 'rgba(245, 158, 11, 0.16)',
    softBg: '#FEF3C7',
    border: '#FDE68A',
    text: '#B45309',
  },
  pms: {
    stroke: '#7C3AED',
    track: 'rgba(124, 58, 237, 0.14)',
    softBg: '#F5F3FF',
    border: '#DDD6FE',
    text: '#6D28D9',
  },
};

/**
 * Here the borders too are the stroke's colour made translucent, and the soft backgrounds let the
 * surface show through, where the light palette has solid ones.
 */
const DARK_PHASE_PALETTE: CyclePhasePalette = {
  period: {
    stroke: '#FB7185',
    track: 'rgba(251, 113, 133, 0.20)',
    softBg: 'rgba(244, 63, 94, 0.16)',
    border: 'rgba(251, 113, 133, 0.36)',
    text: '#FDA4AF',
  },
  ovulation: {
    stroke: '#FBBF24',
    track: 'rgba(251, 191, 36, 0.20)',
    softBg: 'rgba(245, 158, 11, 0.16)',
    border: 'rgba(251, 191, 36, 0.36)',
    text: '#FDE68A',
  },
  pms: {
    stroke: '#A78BFA',
    track: 'rgba(167, 139, 250, 0.20)',
    softBg: 'rgba(139, 92, 246, 0.18)',
    border: 'rgba(167, 139, 250, 0.36)',
    text: '#C4B5FD',
  },
};

/**
 * Takes the answer of isDarkTheme, not a theme's name. Both palettes are shared constants, so a
 * change to the result would reach every other user of it.
 */
export function getCyclePhasePalette(isDark: boolean): CyclePhasePalette {
  return isDark ? DARK_PHASE_PALETTE : LIGHT_PHASE_PALETTE;
}

/** A tint of a hex colour, whose own opacity is replaced. Any other notation comes back as it is. */
export function hexWithAlpha(color: string | null | undefined, opacity: number): string {
  if (typeof color !== 'string' || color === '') return 'transparent';

  const trimmed = color.trim();
  // Only the length is tested here, with "." for any character. '#12345' has none of the three
  // lengths, so `digits` stays empty and the check below turns it away.
  const digits = /^#(.{3}|.{6}|.{8})$/.exec(trimmed)?.[1] ?? '';
  // Short notation doubles each digit, 'abc' to 'aabbcc'. Of eight digits the first six stay,
  // which drops the colour's own opacity: 'C2145380' becomes 'C21453'.
  const rgb = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits.slice(0, 6);
  // One check serves all three lengths, since each has been brought to six characters by now. It
  // also keeps parseInt from yielding NaN, or from reading '1G' as 1.
  if (!/^[0-9a-f]{6}$/i.test(rgb)) return trimmed;

  // 'C21453' is read in pairs: C2 is 194, 14 is 20 and 53 is 83.
  const channels = [0, 2, 4].map((start) => Number.parseInt(rgb.slice(start, start + 2), 16));
  return `rgba(${channels.join(', ')}, ${Math.min(1, Math.max(0, opacity))})`;
}

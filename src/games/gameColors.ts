import { useTheme } from '@/theme/ThemeProvider';

export const AMBER = '#F59E0B';
export const GOLD = '#D97706';
export const SKY = '#0284C7';
export const MISS_RED = '#EF4444';

const WHITE_SHARE = 0.45;

function lighten(color: string): string {
  const channels = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  return `#${channels.map((value) => Math.round(value + (255 - value) * WHITE_SHARE).toString(16)).join('')}`;
}

export function useGameColors() {
  const { isDark } = useTheme();
  return {
    /** The one of two that suits the theme. */
    shade: <T>(light: T, dark: T): T => (isDark ? dark : light),
    /** The games' own "#RRGGBB" colours are made for white cards; on dark ones they need lightening to be read. */
    ink: (color: string) => (isDark ? lighten(color) : color),
  };
}

import { useTheme } from '@/theme/ThemeProvider';
import { legible } from '@/ui/look/legible';

export const AMBER = '#F59E0B';
export const GOLD = '#D97706';
export const SKY = '#0284C7';
export const MISS_RED = '#EF4444';

export function useGameColors() {
  const { isDark } = useTheme();
  return {
    /** The one of two that suits the theme. */
    shade: <T>(light: T, dark: T): T => (isDark ? dark : light),
    /** The games' own "#RRGGBB" colours are made for white cards; on dark ones they need lightening to be read. */
    ink: (color: string) => (isDark ? legible(color, isDark) : color),
  };
}

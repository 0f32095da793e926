import { useTheme } from '@/theme/ThemeProvider';
import { type CyclePhasePalette, getCyclePhasePalette } from '@/theme/themes';

/** The phase colours of the calendar and the logs. The christmas theme, dark elsewhere, takes the light ones here. */
export function useLogPalette(): CyclePhasePalette {
  return getCyclePhasePalette(useTheme().themeMode === 'dark');
}

export const WATER_COLOR = '#0284C7';

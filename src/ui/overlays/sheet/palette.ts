import { useTheme } from '@/theme/ThemeProvider';

const PALETTES = {
  usual: {
    backdrop: 'rgba(74, 29, 44, 0.42)',
    handle: '#E5E7EB',
    tile: '#FFE4E6',
    button: '#F3F4F6',
    error: '#FFF1F2',
  },
  dark: { backdrop: 'rgba(0, 0, 0, 0.65)', handle: '#4B5563', tile: '#3D1C2A', button: '#2D2232', error: '#3D171E' },
};

/** The bottom sheet's own colours. `onButton` has to be dark wherever `button` is light, in the christmas theme too. */
export function useSheetPalette() {
  const { themeMode, isDark, colors } = useTheme();
  if (themeMode === 'dark') return { ...PALETTES.dark, onButton: colors.textPrimary, closeIcon: colors.textPrimary };
  return { ...PALETTES.usual, onButton: '#4B5563', closeIcon: isDark ? '#4B5563' : colors.textPrimary };
}

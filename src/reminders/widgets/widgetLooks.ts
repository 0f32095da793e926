/*
 * Lists the colour palettes and the layouts that a widget can have, and derives their types from
 * the lists, so that adding or removing an entry changes the types with it. The order counts in
 * both: the first palette is the fallback for an unknown theme, and the first style is the one the
 * preview opens with.
 */
import type { WidgetThemeId } from '@/storage/types';

/**
 * The satisfies clause checks each id against WidgetThemeId while "as const" keeps the literal
 * values. It does not notice a theme id that has no palette here; such a theme would get the
 * fallback colours.
 */
export const WIDGET_PALETTES = [
  {
    id: 'rose',
    name: 'Rose Velvet',
    nameHi: 'रोज़ वेल्वेट',
    cardBg: '#FFF1F2',
    cardBorder: '#FECDD3',
    textColor: '#881337',
    subtextColor: '#9F1239',
    accentColor: '#E11D48',
    chipBg: '#FFE4E6',
    chipText: '#9F1239',
  },
  {
    id: 'lavender',
    name: 'Lavender Dream',
    nameHi: 'लैवेंडर ड्रीम',
    cardBg: '#FAF5FF',
    cardBorder: '#E9D5FF',
    textColor: '#581C87',
    subtextColor: '#7E22CE',
    accentColor: '#9333EA',
    chipBg: '#F3E8FF',
    chipText: '#7E22CE',
  },
  {
    id: 'mint',
    name: 'Fresh Mint',
    nameHi: 'फ्रेश मिंट',
    cardBg: '#ECFDF5',
    cardBorder: '#A7F3D0',
    textColor: '#065F46',
    subtextColor: '#059669',
    accentColor: '#0D9488',
    chipBg: '#D1FAE5',
    chipText: '#047857',
  },
  {
    id: 'dark',
    name: 'Midnight Dark',
    nameHi: 'मिडनाइट डार्क',
    cardBg: '#18181B',
    cardBorder: '#27272A',
    textColor: '#F472B6',
    subtextColor: '#E4E4E7',
    accentColor: '#FB7185',
    chipBg: '#27272A',
    chipText: '#FDA4AF',
  },
  {
    id: 'peach',
    name: 'Sunset Peach',
    nameHi: 'सनसेट पीच',
    cardBg: '#FFF7ED',
    cardBorder: '#FED7AA',
    textColor: '#9A3412',
    subtextColor: '#EA580C',
    accentColor: '#F97316',
    chipBg: '#FFEDD5',
    chipText: '#C2410C',
  },
  {
    id: 'sage',
    name: 'Zen Sage',
    nameHi: 'ज़ेन सेज',
    cardBg: '#F0FDF4',
    cardBorder: '#BBF7D0',
    textColor: '#166534',
    subtextColor: '#15803D',
    accentColor: '#16A34A',
    chipBg: '#DCFCE7',
    chipText: '#15803D',
  },
] as const satisfies readonly ({ id: WidgetThemeId } & Record<string, string>)[];

export type WidgetPalette = (typeof WIDGET_PALETTES)[number];

/**
 * Accepts any string, so a theme that matches no entry still gets a full set of colours: 'blue'
 * finds nothing and gives the 'rose' palette.
 */
export const paletteOf = (theme: string): WidgetPalette =>
  WIDGET_PALETTES.find(({ id }) => id === theme) ?? WIDGET_PALETTES[0];

/** Sizes are in the launcher's cells, columns by rows. */
export const WIDGET_STYLES = [
  { id: 'cycle', title: 'Cycle Ring', size: '4×2' },
  { id: 'digital', title: 'Digital Clock', size: '4×2' },
  { id: 'analog', title: 'Analog Clock', size: '3×3' },
  { id: 'mini', title: 'Mini Glance', size: '2×2' },
  { id: 'bar', title: 'Horizon Bar', size: '4×1' },
] as const;

export type WidgetStyle = (typeof WIDGET_STYLES)[number];

import { useSyncExternalStore } from 'react';
import { Platform, type TextStyle } from 'react-native';
import { createListeners } from '@/base/listeners';

export type FontWeightName = 'regular' | 'medium' | 'semibold' | 'bold' | 'extrabold';

export type FontStyle = Pick<TextStyle, 'fontFamily' | 'fontWeight' | 'includeFontPadding' | 'letterSpacing'>;

/** Each weight of the typeface is a family of its own, so an English style sets no weight. */
export const APP_FONTS = {
  regular: 'PlusJakartaSans_400Regular',
  medium: 'PlusJakartaSans_500Medium',
  semibold: 'PlusJakartaSans_600SemiBold',
  bold: 'PlusJakartaSans_700Bold',
  extrabold: 'PlusJakartaSans_800ExtraBold',
} as const satisfies Record<FontWeightName, string>;

const SYSTEM_WEIGHTS = {
  regular: '400',
  medium: '500',
  semibold: '600',
  bold: '700',
  extrabold: '800',
} as const satisfies Record<FontWeightName, string>;

const WEIGHT_NAMES = new Map<string, FontWeightName>([
  ['500', 'medium'],
  ['600', 'semibold'],
  ['700', 'bold'],
  ['bold', 'bold'],
  ['800', 'extrabold'],
  ['900', 'extrabold'],
]);

/** The height of a line of Devanagari with its vowel signs above and below, in font sizes. */
const DEVANAGARI_LINE_HEIGHT = 1.4;

let isHindiActive = false;
let fontsLoaded = false;
const listeners = createListeners();

export function setAppTypographyLanguage(language: string): void {
  if (isHindiActive === (language === 'hi')) return;
  isHindiActive = language === 'hi';
  listeners.notify();
}

export function isHindiTypographyActive(): boolean {
  return isHindiActive;
}

export function markAppFontsLoaded(loaded: boolean): void {
  fontsLoaded = loaded;
}

export function areAppFontsLoaded(): boolean {
  return fontsLoaded;
}

function fontStyleFor(isHindi: boolean, weight: FontWeightName): FontStyle {
  if (isHindi) {
    return { fontWeight: SYSTEM_WEIGHTS[weight], includeFontPadding: true, letterSpacing: 0 };
  }
  // Without a fallback a browser sets the text in a serif until the typeface has arrived.
  const fallback = Platform.OS === 'web' ? ', System' : '';
  return { fontFamily: APP_FONTS[weight] + fallback };
}

function presetsFor(isHindi: boolean) {
  const preset = (fontSize: number, lineHeight: number, letterSpacing: number, weight: FontWeightName) => ({
    fontSize,
    // A browser has no font padding, and would cut the vowel signs off a shortened line.
    lineHeight:
      isHindi && Platform.OS === 'web'
        ? Math.max(lineHeight, Math.ceil(fontSize * DEVANAGARI_LINE_HEIGHT))
        : lineHeight,
    letterSpacing,
    ...fontStyleFor(isHindi, weight),
  });

  return {
    h1: preset(28, 34, -0.4, 'extrabold'),
    h2: preset(22, 28, -0.25, 'bold'),
    h3: preset(18, 24, -0.15, 'bold'),
    sectionHeader: {
      fontSize: 12,
      letterSpacing: 1.1,
      textTransform: 'uppercase' as const,
      ...fontStyleFor(isHindi, 'bold'),
    },
    settingTitle: preset(15, 20, 0, 'semibold'),
    settingDesc: preset(12, 17, 0, 'medium'),
    body: preset(14, 20, 0, 'medium'),
    bodyBold: preset(14, 20, 0, 'bold'),
    caption: preset(11, 15, 0, 'semibold'),
  };
}

export type TextPresets = ReturnType<typeof presetsFor>;

/** The name of a weight as a style writes it: "700" and "bold" are `bold`. */
export function toWeightName(weight: string | number | undefined): FontWeightName {
  return WEIGHT_NAMES.get(String(weight)) ?? 'regular';
}

/** For code outside components. Inside one, take `font` from `useTypography`. */
export function getFontStyle(weight: FontWeightName = 'regular'): FontStyle {
  return fontStyleFor(isHindiActive, weight);
}

export function mapWeightToFontStyle(weight: string | number | undefined): FontStyle {
  return getFontStyle(toWeightName(weight));
}

export function getThemeTypography(): TextPresets {
  return presetsFor(isHindiActive);
}

/** A live view of the presets: one read after a change of language carries the new font. */
export const themeTypography: TextPresets = new Proxy(getThemeTypography(), {
  get: (_, name) => Reflect.get(getThemeTypography(), name),
});

export type Typography = {
  isHindi: boolean;
  font: (weight?: FontWeightName) => FontStyle;
  presets: TextPresets;
};

function typographyFor(isHindi: boolean): Typography {
  return {
    isHindi,
    font: (weight = 'regular') => fontStyleFor(isHindi, weight),
    presets: presetsFor(isHindi),
  };
}

const ENGLISH = typographyFor(false);
const HINDI = typographyFor(true);

/**
 * The fonts in force, for components. The React compiler calls `getFontStyle()` once and keeps
 * the answer for as long as the component is mounted; this hook redraws it with the language.
 */
export function useTypography(): Typography {
  return useSyncExternalStore(listeners.subscribe, isHindiTypographyActive) ? HINDI : ENGLISH;
}

/*
 * Checks how the chosen language decides the font style, through the preset view, the plain
 * functions and the hook. The language is shared module state, so each test starts from English
 * and switches it as needed.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { defaultTheme } from '@/theme/appTheme';
import {
  getFontStyle,
  getThemeTypography,
  mapWeightToFontStyle,
  setAppTypographyLanguage,
  useTypography,
} from '@/theme/typography';

beforeEach(() => setAppTypographyLanguage('en'));

// Hindi's spacing of 0 replaces the preset's -0.4, and no fontFamily is set. French shows that
// every language but "hi" gets the typeface.
it('builds a preset anew at each read, in the font of the language', () => {
  setAppTypographyLanguage('hi');
  expect(defaultTheme.typography.h1).toEqual({
    fontSize: 28,
    lineHeight: 34,
    letterSpacing: 0,
    fontWeight: '800',
    includeFontPadding: true,
  });

  setAppTypographyLanguage('fr');
  expect(defaultTheme.typography.h1).toEqual({
    fontSize: 28,
    lineHeight: 34,
    letterSpacing: -0.4,
    fontFamily: 'PlusJakartaSans_800ExtraBold',
  });
});

// Numbers and strings are both accepted. 900 shares the heaviest family, and the unlisted 300
// falls back to regular.
it.each([
  ['900', 'PlusJakartaSans_800ExtraBold'],
  ['bold', 'PlusJakartaSans_700Bold'],
  [600, 'PlusJakartaSans_600SemiBold'],
  ['300', 'PlusJakartaSans_400Regular'],
])('sets the weight %j in %s', (weight, fontFamily) => {
  expect(mapWeightToFontStyle(weight)).toEqual({ fontFamily });
});

it('redraws a mounted component when the language changes', () => {
  const { result } = renderHook(() => useTypography().font('bold'));
  expect(result.current).toEqual({ fontFamily: 'PlusJakartaSans_700Bold' });

  // `act` lets the render caused by the change finish before the result is read.
  act(() => setAppTypographyLanguage('hi'));
  expect(result.current).toEqual({ fontWeight: '700', includeFontPadding: true, letterSpacing: 0 });
});

it('in a browser, names a fallback font and makes room for Devanagari', () => {
  jest.replaceProperty(Platform, 'OS', 'web');
  expect(getFontStyle().fontFamily).toBe('PlusJakartaSans_400Regular, System');

  setAppTypographyLanguage('hi');
  // 28 × 1.4 is 39.2, rounded up to 40, which exceeds the preset's 34.
  expect(getThemeTypography().h1.lineHeight).toBe(40);
});

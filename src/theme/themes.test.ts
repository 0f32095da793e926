/*
 * Holds the two descriptions of a theme, hex colours for styles and channels for classes, to the
 * same answers. Unknown theme names are covered as well as known ones, along with the parsing of
 * colours that get an opacity.
 */
import { createTheme } from '@/theme/appTheme';
import { hexWithAlpha, MIRAVEL_ACCENT_HEX, MiravelThemes, type ThemeMode, themeSemantics } from '@/theme/themes';
import { MIRAVEL_THEME_VARS, resolveThemeVars } from '@/theme/themeVars';

// Opacities outside 0 to 1 are clamped. Text that is no hex colour comes back trimmed, with the
// opacity ignored.
it.each([
  ['#C21453', 0.16, 'rgba(194, 20, 83, 0.16)'],
  ['#abc', 0.5, 'rgba(170, 187, 204, 0.5)'],
  ['#C2145380', 0.3, 'rgba(194, 20, 83, 0.3)'], // its own opacity is replaced
  [' #FFFFFF ', 1.4, 'rgba(255, 255, 255, 1)'],
  ['#000000', -0.2, 'rgba(0, 0, 0, 0)'],
  [' rgba(1, 2, 3, 0.4) ', 0.5, 'rgba(1, 2, 3, 0.4)'],
  ['#12345', 0.5, '#12345'],
  ['#12G456', 0.5, '#12G456'],
  ['', 0.5, 'transparent'],
  [undefined, 0.5, 'transparent'],
])('hexWithAlpha of %j at %d is %s', (color, opacity, tint) => {
  expect(hexWithAlpha(color, opacity)).toBe(tint);
});

it('gives a dark theme the dark status colours and its own neutrals', () => {
  expect(createTheme('christmas')).toMatchObject({
    isDark: true,
    semantics: { success: '#34D399', neutralLight: '#1B3352' },
  });
});

// "constructor" and "__proto__" exist on every plain object, so a bare lookup would find something
// that is no theme.
it.each(['ocean', 'constructor', '__proto__'])('the unknown theme "%s" keeps its name and looks pink', (id) => {
  expect(createTheme(id as ThemeMode)).toMatchObject({
    mode: id,
    isDark: false,
    colors: MiravelThemes.pink,
    semantics: themeSemantics,
  });
  expect(MIRAVEL_ACCENT_HEX[id]).toBe('#C21453');
  // `toBe` asks for the very same object, not merely equal values.
  expect(resolveThemeVars(id, 'light')).toBe(MIRAVEL_THEME_VARS.pink);
  expect(resolveThemeVars(id, 'dark')).toBe(MIRAVEL_THEME_VARS.dark);
});

// '194 20 83' becomes 'rgba(194, 20, 83, 1)', the form in which hexWithAlpha writes #C21453.
it.each(Object.entries(MiravelThemes))('classes and styles paint the same surfaces in %s', (mode, colors) => {
  const variables = resolveThemeVars(mode);
  for (const role of ['primary', 'background', 'card', 'border'] as const) {
    expect(`rgba(${variables[`--${role}`].replaceAll(' ', ', ')}, 1)`).toBe(hexWithAlpha(colors[role], 1));
  }
});

const { MIRAVEL_THEME_VARS } = require('./src/theme/themeVars');
const { uiKitConfig } = require('./src/theme/uiKitConfig');

const { space, radii, colors } = uiKitConfig.tokens;

/** "bg-card" reads the variable "--card", which `UIKitProvider` sets for the theme in force. */
const colorRoles = Object.fromEntries(
  Object.keys(MIRAVEL_THEME_VARS.pink).map((name) => [name.slice(2), `rgb(var(${name}) / <alpha-value>)`]),
);

const inPixels = (scale) => Object.fromEntries(Object.entries(scale).map(([name, size]) => [name, `${size}px`]));

const IS_WEB = (process.env.NATIVEWIND_OS ?? 'web') === 'web';

// The preset's small shadow is a hard, dark line under every card.
const SMALL_SHADOW = '0px 1px 4px rgba(0, 0, 0, 0.06)';

function baseStyles({ addBase, addUtilities }) {
  // What is drawn outside the provider has the default theme's colours.
  addBase({ ':root': MIRAVEL_THEME_VARS.pink });

  // A browser has no font padding, and would cut Devanagari's vowel signs off these tight lines.
  if (IS_WEB) {
    addBase({ ':lang(hi) :is(.text-3xl, .text-4xl, .leading-tight)': { lineHeight: '1.4' } });
    // The same of what she types in any language; a text area has room above its first line.
    addBase({ ':root input': { lineHeight: '1.4' } });
    // As Android does for `textBreakStrategy`: no word of a heading stands alone on its last line.
    addBase({ ':is(h1, h2, h3, h4, h5, h6)': { textWrap: 'balance' } });
    // The capture of a view finds a font's baseline with a hidden image; as a block, it would push every text down.
    addBase({ 'body > div[style*="visibility: hidden"] > img': { display: 'inline' } });
  }

  // On Android the preset makes it an elevation, which is invisible in so light a colour and lifts a card above toasts.
  if (!IS_WEB) addUtilities({ '.shadow-sm': { '-rn-box-shadow': `"${SMALL_SHADOW}"` } });
}

/** @type {import('tailwindcss').Config} */
module.exports = {
  content: ['./src/**/*.{ts,tsx}'],
  presets: [require('nativewind/preset')],
  darkMode: 'class',
  theme: {
    extend: {
      colors: { ...colors, ...colorRoles },
      spacing: inPixels(space),
      borderRadius: inPixels(radii),
      fontSize: { '2xs': ['10px', '14px'] },
      boxShadow: IS_WEB ? { sm: SMALL_SHADOW } : { sm: undefined, none: undefined },
      // The preset asks Android for "mono", a family that it doesn't have.
      fontFamily: IS_WEB ? {} : { mono: 'monospace' },
    },
  },
  plugins: [baseStyles],
};

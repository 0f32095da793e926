/*
 * Checks the layout figures on both sides of each width limit, and the rounding and clamping of
 * scaled sizes, by calling the plain function without a mounted component.
 */
import { getResponsiveMetrics } from '@/theme/responsive';

// Width 0 falls back to 375, hence a ring of 225. At 320 the ring would be 179, and the lower
// limit lifts it to 184.
it.each([
  [0, { width: 375, isCompact: true, pageHorizontalPadding: 20, ringSize: 225 }],
  [320, { isSmallPhone: true, cardPadding: 14, ringSize: 184 }],
  [359, { pageHorizontalPadding: 14, ringSize: 201 }],
  [360, { pageHorizontalPadding: 20, cardPadding: 18, ringSize: 216 }],
  [385, { isCompact: false }],
  [599, { gridColumns: 2 }],
  [600, { gridColumns: 3 }],
  [719, { isTablet: false, contentMaxWidth: 719, pageHorizontalPadding: 20 }],
  [720, { isTablet: true, contentMaxWidth: 640, pageHorizontalPadding: 28, ringSize: 248 }],
])('lays out a window %d wide', (width, expected) => {
  expect(getResponsiveMetrics(width, 800)).toMatchObject(expected);
});

// 320 / 375 is 0.853, held at 0.86 for sizes.
it.each([
  [320, 86, 15],
  [412, 110, 17],
  [1200, 118, 17], // held at the upper limits
])('at width %d a size of 100 is %d and a font of 16 is %d', (width, size, fontSize) => {
  const { s, fs } = getResponsiveMetrics(width, 800);
  expect([s(100), fs(16)]).toEqual([size, fontSize]);
});

/*
 * Turns the window's width into one set of layout figures: size class, paddings, ring, columns and
 * two scaling functions. The hook only reads the window and hands it to a plain function, which
 * settles the width first and derives everything else from that. Sizes follow the width within
 * limits, and fonts follow it by only a part of the change.
 */
import { PixelRatio, useWindowDimensions } from 'react-native';
import { clamp } from '@/base/rounding';

/** How far the phone's font-size setting may enlarge an ordinary text. */
export const DEFAULT_MAX_FONT_MULTIPLIER = 1.25;
/** The same for texts in tight places: tiles, badges, chips, tab labels. */
export const COMPACT_MAX_FONT_MULTIPLIER = 1.18;

/** The width for which the layout was drawn. */
const BASE_WIDTH = 375;

/**
 * ringShare is a share of the window's width, before the ring is held between 184 and 248.
 */
const SIZE_CLASSES = {
  smallPhone: { pagePadding: 14, cardPadding: 14, ringShare: 0.56 },
  phone: { pagePadding: 20, cardPadding: 18, ringShare: 0.6 },
  tablet: { pagePadding: 28, cardPadding: 18, ringShare: 0.42 },
};

export type ResponsiveMetrics = {
  width: number;
  height: number;
  isSmallPhone: boolean;
  isCompact: boolean;
  isTablet: boolean;
  contentMaxWidth: number;
  pageHorizontalPadding: number;
  cardPadding: number;
  ringSize: number;
  gridColumns: number;
  fontScale: number;
  /** A size scaled with the width. */
  s: (size: number) => number;
  /** A font size scaled gently with the width. */
  fs: (size: number) => number;
};

export function clampScale(width: number, min = 0.86, max = 1.18): number {
  return clamp(width / BASE_WIDTH, min, max);
}

export function scaleSize(size: number, width: number): number {
  return Math.round(size * clampScale(width));
}

/**
 * Applies only `factor` of the change: 16 at width 412 would grow to 17.58, and with 0.35 it
 * becomes 16.55, rounded to 17.
 */
export function moderateScale(size: number, width: number, factor = 0.4): number {
  const fullScale = size * clampScale(width, 0.88, 1.16);
  return Math.round(size + (fullScale - size) * factor);
}

export function getResponsiveMetrics(windowWidth: number | undefined, height: number): ResponsiveMetrics {
  // Undefined, zero, negative and NaN widths all become 375, so no later figure is computed from
  // them.
  const width = typeof windowWidth === 'number' && windowWidth > 0 ? windowWidth : BASE_WIDTH;
  const isSmallPhone = width < 360;
  const isTablet = width >= 720;
  const sizes = SIZE_CLASSES[isSmallPhone ? 'smallPhone' : isTablet ? 'tablet' : 'phone'];

  // The limits are independent of each other: 360 to 384 is compact but no small phone, and 600 to
  // 719 has three columns without being a tablet. From 720 on, the ring's share is at least 302,
  // so it stays at 248.
  return {
    width,
    height,
    isSmallPhone,
    isCompact: width < 385,
    isTablet,
    contentMaxWidth: isTablet ? 640 : width,
    pageHorizontalPadding: sizes.pagePadding,
    cardPadding: sizes.cardPadding,
    ringSize: Math.round(clamp(width * sizes.ringShare, 184, 248)),
    gridColumns: width >= 600 ? 3 : 2,
    fontScale: PixelRatio.getFontScale(),
    s: (size) => scaleSize(size, width),
    fs: (size) => moderateScale(size, width, 0.35),
  };
}

export function useResponsiveLayout(): ResponsiveMetrics {
  // A resize renders the component again, with a new object and new `s` and `fs` functions.
  const { width, height } = useWindowDimensions();
  return getResponsiveMetrics(width, height);
}

/*
 * Turns an arena width and a pace mode into a fixed list of orbs, and finds the orb at a point of
 * that arena. Nothing is random: size, place, colours and delay all follow from the orb's id,
 * which is also its index in the icon list and its cell in the grid. Drawing and hit testing can
 * therefore share one list.
 */
import type { ImageSourcePropType } from 'react-native';
import { clamp } from '@/base/rounding';
import type { GlyphName } from '@/ui/display/glyphs';
import { FLOWER_CARD_IMAGES as FLOWERS, INTERACTIVE_GAME_ASSETS as OBJECTS } from '../gameArt';
import type { BubblePaceMode } from './bubbleRules';

export type BubbleOrb = {
  id: number;
  iconName: GlyphName;
  iconColor: string;
  /** Shown in place of the icon. */
  artSource?: ImageSourcePropType;
  isBonus: boolean;
  leftPx: number;
  topPx: number;
  size: number;
  colorScheme: { border: string; tintBg: string };
  floatDelayMs: number;
};

export const ARENA_HEIGHT = 380;

/**
 * Kept free on each side before the grid is divided into cells.
 */
const INSET = 12;
const COLUMNS = 4;
const ROWS = 3;
/**
 * Orb ids, so they must stay below the number of icons.
 */
const BONUS_ORBS = [1, 6, 10];

export const ORB_ICONS: { iconName: GlyphName; iconColor: string }[] = [
  { iconName: 'flower-tulip', iconColor: '#DB2777' },
  { iconName: 'cards-heart', iconColor: '#E11D48' },
  { iconName: 'flower', iconColor: '#D97706' },
  { iconName: 'sprout', iconColor: '#059669' },
  { iconName: 'butterfly', iconColor: '#7C3AED' },
  { iconName: 'water', iconColor: '#0284C7' },
  { iconName: 'leaf', iconColor: '#16A34A' },
  { iconName: 'shimmer', iconColor: '#F59E0B' },
  { iconName: 'clover', iconColor: '#10B981' },
  { iconName: 'brightness-5', iconColor: '#EA580C' },
  { iconName: 'spa', iconColor: '#9333EA' },
  { iconName: 'flower-outline', iconColor: '#EC4899' },
];

export const ORB_COLOR_SCHEMES = [
  { border: '#F472B6', tintBg: 'rgba(251, 207, 232, 0.28)' },
  { border: '#A78BFA', tintBg: 'rgba(221, 214, 254, 0.28)' },
  { border: '#38BDF8', tintBg: 'rgba(186, 230, 253, 0.28)' },
  { border: '#34D399', tintBg: 'rgba(167, 243, 208, 0.28)' },
  { border: '#FBBF24', tintBg: 'rgba(253, 230, 138, 0.32)' },
] as const;

export const BOTANICAL_ORB_ART = [
  OBJECTS.lotus,
  OBJECTS.star,
  OBJECTS.heart,
  FLOWERS.rose,
  FLOWERS.sunflower,
  FLOWERS.daisy,
  FLOWERS.lavender,
  FLOWERS.orchid,
];

function artOf(id: number, paceMode: BubblePaceMode) {
  // Eight pictures serve twelve orbs, so orb 8 starts again with the first.
  if (paceMode === 'botanical') return BOTANICAL_ORB_ART[id % BOTANICAL_ORB_ART.length];
  if (!BONUS_ORBS.includes(id)) return undefined;
  // Orb 1 gets the heart, orbs 6 and 10 the star.
  return id % 2 === 0 ? OBJECTS.star : OBJECTS.heart;
}

/** An orb to each cell of a grid, each a little off its cell's middle. One width always gives the same picture. */
export function buildOrbLayout(arenaWidth: number, paceMode: BubblePaceMode): BubbleOrb[] {
  const cellWidth = Math.floor((arenaWidth - 2 * INSET) / COLUMNS);
  const cellHeight = Math.floor((ARENA_HEIGHT - 2 * INSET) / ROWS);
  // The narrower side of a cell decides, within 48 to 64: cells of 83 by 118 give floor(64.74) =
  // 64.
  const baseSize = clamp(Math.floor(Math.min(cellWidth, cellHeight) * 0.78), 48, 64);

  // The icons set the number of orbs, so their count has to match COLUMNS × ROWS.
  return ORB_ICONS.map((icon, id) => {
    // Sizes run through three steps, 3 below the base, the base and 3 above.
    const size = baseSize + ((id % 3) - 1) * 3;
    // Places the orb at a percentage of the cell's spare room. For orb 5 in a cell 83 wide, 204 %
    // 100 is 4, and 4% of the spare 16 rounds to 1.
    const offset = (cell: number, scatter: number) => Math.round(((cell - size) * (scatter % 100)) / 100);
    return {
      id,
      ...icon,
      artSource: artOf(id, paceMode),
      isBonus: BONUS_ORBS.includes(id),
      leftPx: INSET + (id % COLUMNS) * cellWidth + offset(cellWidth, 37 * id + 19),
      topPx: INSET + Math.floor(id / COLUMNS) * cellHeight + offset(cellHeight, 53 * id + 29),
      size,
      colorScheme: ORB_COLOR_SCHEMES[id % ORB_COLOR_SCHEMES.length] ?? ORB_COLOR_SCHEMES[0],
      floatDelayMs: (id % 6) * 240,
    };
  });
}

/**
 * Tests the square around the orb, edges included, so a touch at a corner outside the circle
 * counts too.
 */
export const orbAt = (orbs: BubbleOrb[], x: number, y: number) =>
  orbs.find(({ leftPx, topPx, size }) => x >= leftPx && x <= leftPx + size && y >= topPx && y <= topPx + size);

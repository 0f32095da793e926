import { clamp } from '@/base/rounding';
import { glassesOf } from '@/storage/water';

export const TILE_HEIGHT = 140;

/** How far below the tile's top the surface lies: a ripple along the bottom when empty, up to the brim at the goal. */
export const SURFACE_DEPTH = { empty: 126, full: 4 };

/** In whole tenths first: `toFixed` alone would round 1.15 down. */
const litres = (ml: number) => (Math.round(ml / 100) / 10).toFixed(1);

export function waterFigures(waterMl: number, goalMl: number) {
  const level = clamp(waterMl / goalMl || 0, 0, 1);
  return {
    level,
    percent: clamp(Math.round((100 * waterMl) / goalMl) || 0, 0, 100),
    glasses: glassesOf(waterMl),
    litres: litres(waterMl),
    goalLitres: litres(goalMl),
  };
}

/** The tilt that a reading asks for, or null when it is too close to the last one to be more than a trembling hand. */
export function nextTilt(x: number, lastTilt: number): number | null {
  const tilt = clamp(-14 * x, -16, 16);
  return Math.abs(tilt - lastTilt) > 1.2 ? tilt : null;
}

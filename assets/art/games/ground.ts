/*
 * Supplies the backdrops and surface effects that the flowers and lanterns share: a radial ground,
 * a ground with three blurred leaf sprays, sparkles and water rings. The results depend only on
 * the arguments, and callers put the grounds first in their lists because they fill the tile.
 */
import { soft } from '../kit/light';
import { COLOURS } from '../kit/palette';
import { along, oval, PETAL, type Placement, place, SPARKLE, strand } from '../kit/paths';
import { backdrop, type Drawing, fill, radial, stroke } from '../kit/svg';

/** The quiet ground of a tile, lightest behind the subject's upper left. */
export const ground = (light: string, deep: string): Drawing => backdrop(radial([-130, -170], 860, [light, deep]));

function sprayOfLeaves(placement: Placement): string[] {
  const spine = '0,0 -30,-200 40,-380';
  // Leaves alternate sides and shrink towards the tip: the first is turned -48 + 2.8 = -45.2 at
  // scale 1.6, while the last ends the stem at 20 and scale 1.2.
  const leaves = [0.2, 0.36, 0.52, 0.68, 0.84, 1].map((t, i) =>
    place(PETAL, {
      at: along(spine, t),
      rotate: t === 1 ? 20 : (i % 2 ? 48 : -48) + t * 14,
      scale: 1.7 - t * 0.5,
      scaleX: 0.7,
    }),
  );
  return [strand(spine, [12, 6]), ...leaves].map((path) => place(path, placement));
}

/** A flower's ground: foliage out of focus, tone on tone. */
export const garden = (light: string, deep: string): Drawing => [
  ground(light, deep),
  soft(sprayOfLeaves({ at: [-510, -60], rotate: 14 }), deep, 4, 0.3),
  soft(sprayOfLeaves({ at: [500, 540], rotate: -18, scaleX: -1 }), light, 4, 0.3),
  soft(sprayOfLeaves({ at: [560, -470], rotate: -112, scale: 0.7 }), light, 5, 0.26),
];

export type Spot = [x: number, y: number, size: number];

/**
 * `size` is a percentage of SPARKLE's own size, so 56 becomes a scale of 0.56.
 */
export const sparkles = (spots: Spot[], colour: string = COLOURS.white, opacity = 0.9) =>
  fill(
    spots.map(([x, y, size]) => place(SPARKLE, { at: [x, y], scale: size / 100 })),
    colour,
    opacity,
  );

/** Rings on still water, seen from the bank. */
export const ripples = (x: number, y: number, radii: number[]) =>
  radii.map((radius, i) => stroke(oval([x, y], radius, radius * 0.36), COLOURS.white, 8, 0.42 / (i + 1)));

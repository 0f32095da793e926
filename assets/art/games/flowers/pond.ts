/*
 * Draws two water flowers, a lotus and a lily, as lists of vector layers painted back to front:
 * ground, ripples, pads, then the bloom. Each bloom is built around its own 0,0 and then moved and
 * scaled as a group, so its inner coordinates are not tile coordinates. Petals are blades 100
 * units long, which the placements enlarge. The order of entries decides what overlaps what.
 */
import { soft } from '../../kit/light';
import { MATERIALS, type Material } from '../../kit/palette';
import { oval, PETAL, type Placement, place, polar, strand, symmetric } from '../../kit/paths';
import { type Drawing, fill, move } from '../../kit/svg';
import { around, type Blade, blade, DARK_LEAF, florets, solid, stamens, THREE_VEINS, times, whorl } from '../botany';
import { ground, ripples } from '../ground';

const { pink, gold, leaf, sky } = MATERIALS;

/**
 * The root is at 0,0 and the tip at 0,-100, so a scale of 2.8 gives a petal 280 long. The lanterns
 * spread this blade too, so a new outline changes them as well.
 */
export const LOTUS_PETAL: Blade = {
  shape: symmetric('M 0,-100 C 8,-86 32,-72 32,-42 C 32,-18 16,-2 0,0'),
  material: pink,
  tones: ['#FFF6E4', '#FFEDF1', '#FFBBD0', '#F5649A'],
  veins: THREE_VEINS,
};
const FAR_PETAL: Blade = { ...LOTUS_PETAL, tones: ['#E9508A', '#F272A3', '#FFC2D6', '#F777A6'] };
const CUPPED_PETAL: Blade = {
  ...LOTUS_PETAL,
  shape: 'M 0,0 C -22,-20 -16,-52 2,-72 C 10,-82 14,-90 15,-100 C 34,-80 48,-52 38,-26 C 32,-10 18,0 0,0 Z',
  veins: ['2,-6 16,-44 16,-82', '6,-5 32,-34 27,-68'],
};

/** Stands on 0,0. */
export function lotusBloom(): Drawing {
  // `side` flips both the angle and the width, giving a true mirror image. CUPPED_PETAL is
  // lopsided, so turning it without the flip would make both petals of a pair curl the same way.
  const pair = (kind: Blade, angle: number, scale: number) =>
    [-1, 1].map((side) => blade(kind, { rotate: side * angle, scale, scaleX: side }));
  // Eleven angles in steps of 17, from -85 through 0 to 85, make an even fan.
  const anthers = times(11, (i) => polar([0, -230], 118, i * 17 - 85));
  return [
    pair(FAR_PETAL, 27, 5),
    blade(FAR_PETAL, { scale: 5.5, scaleX: 0.8 }),
    stamens([0, -180], anthers, 13, gold.light),
    solid(oval([0, -272], 78, 44), gold, {
      inside: fill(
        florets(14, 70).map(([x, y]) => oval([x, y * 0.5 - 274], 6, 4.5)),
        gold.line,
        0.7,
      ),
    }),
    pair(CUPPED_PETAL, 78, 4.2),
    pair(CUPPED_PETAL, 46, 4.5),
    pair(CUPPED_PETAL, 17, 3.9),
    blade(LOTUS_PETAL, { at: [0, 10], scale: 2.8, scaleX: 1.35 }),
  ];
}

const PAD =
  'M 0,0 C 10,30 26,60 46,88 C 30,98 10,101 -10,99 C -62,94 -100,52 -100,0 C -100,-56 -56,-100 0,-100 C 56,-100 100,-56 100,0 C 100,24 92,46 76,64 C 54,40 26,16 0,0';

/** A floating leaf; `scaleX` widens it, as the view from the bank does. */
export function lilyPad(placement: Placement, material: Material = leaf): Drawing {
  // The end points are placed before the strand is made, so the rib widths 12 and 3 are not
  // stretched by `scaleX`. A length of 88 stops short of the rim at 100.
  const ribs = around(12, 18).map((angle) => strand(place(`0,0 ${polar([0, 0], 88, angle)}`, placement), [12, 3]));
  const inside = [soft(place(oval([6, 6], 62), placement), DARK_LEAF.line, 30, 0.4), fill(ribs, material.light, 0.5)];
  return solid(place(PAD, placement), material, { inside, shadow: 0.5 });
}

export const lotus = (): Drawing => [
  ground('#35B3B8', '#0C6478'),
  ripples(0, 300, [470, 580]),
  lilyPad({ at: [-130, 270], scale: 1.25, scaleX: -2.3 }),
  lilyPad({ at: [190, 280], scale: 0.95, scaleX: 2.4 }),
  move({ at: [0, 150], scale: 1.03 }, lotusBloom()),
];

const LILY_PETAL: Blade = {
  shape: symmetric('M 0,-100 C 7,-88 18,-74 17,-52 C 16,-30 10,-10 0,0'),
  material: { ...sky, shade: '#C3CDF5', light: '#FFFFFF' },
  tones: ['#5E9BEA', '#93C4F8', '#DDEEFF', '#FFFFFF', '#FFFFFF'],
  veins: ['0,-20 0,-50 0,-80'],
  lineWidth: 6,
};

/** A star seen from above at a slant: the near petals are foreshortened. */
export function waterLilyBloom(): Drawing {
  const star = (angles: number[], y: number, size: number) =>
    angles.map((rotate) => {
      const slant = Math.cos((rotate * Math.PI) / 180);
      // A petal at 0 shrinks to 0.88, one at 90 keeps its length and one at 180 drops to 0.64. The
      // width factor 1 / sqrt(0.64) = 1.25 then wins back part of the lost breadth.
      const shortened = slant > 0 ? 1 - 0.12 * slant : 1 + 0.36 * slant;
      return blade(LILY_PETAL, { at: [0, y], rotate, scale: size * shortened, scaleX: 1 / Math.sqrt(shortened) });
    });
  const crown: Blade = { shape: place(PETAL, { scaleX: 0.4 }), material: gold, lineWidth: 4, shadow: 0, depth: 5 };
  return [
    star([0, -32, 32, -62, 62, -90, 90, -120, 120, -158, 158], 0, 3.9),
    star([-16, 16, -47, 47, -77, 77, -106, 106, -140, 140, 180], -14, 3),
    whorl(crown, [0, -20, 20, -40, 40, -62, 62, -84, 84], { at: [0, -10], scale: 1.5 }),
    whorl(crown, [-12, 12, -38, 38, -66, 66], { at: [0, 6], scale: 1 }),
  ];
}

export const lily = (): Drawing => [
  ground('#59BDF2', '#1A63B8'),
  ripples(0, 150, [560, 680]),
  lilyPad({ at: [-400, -350], scale: 1.1, scaleX: 1.7 }, DARK_LEAF),
  lilyPad({ at: [400, -270], scale: 0.7, scaleX: -1.7 }, DARK_LEAF),
  lilyPad({ at: [0, 160], scale: 2.5, scaleX: 1.74 }),
  move({ at: [-6, 24], scale: 1.05 }, waterLilyBloom()),
];

/*
 * Paints five pictures of meadow flowers: sunflower, daisy, lavender, clover and poppy. Petal
 * constants describe one blade standing on 0,0, and whorl sets copies of it around a centre with
 * slight, repeatable unevenness. Each scene paints from back to front, with the garden first, so
 * stems can run on beneath the blooms. Seeds and the daisy's dots come from florets, which spreads
 * points evenly over a disc.
 */
import { soft } from '../../kit/light';
import { COLOURS, MATERIALS, type Material } from '../../kit/palette';
import { along, frill, oval, PETAL, type Point, place, polar, strand, symmetric } from '../../kit/paths';
import { backdrop, type Drawing, fill, move, radial, stroke } from '../../kit/svg';
import {
  around,
  type Blade,
  blade,
  DARK_LEAF,
  FAN_VEINS,
  florets,
  ORIGIN,
  ruffled,
  SLIM_PETAL,
  SWORD_LEAF,
  solid,
  stamens,
  stem,
  TOOTHED_LEAF,
  whorl,
  wobble,
} from '../botany';
import { garden } from '../ground';

const { gold, orange, cocoa, snow, leaf, violet, lilac, pink } = MATERIALS;

const RAY: Blade = {
  shape: 'M 0,0 C -10,-30 -17,-56 -13,-72 C -10,-86 -2,-92 2,-101 C 8,-90 15,-82 15,-66 C 15,-46 8,-24 0,0 Z',
  material: gold,
  tones: [orange.base, orange.base, '#FFAE2B', '#FFD23F', '#FFE680'],
  veins: ['-3,-44 -5,-64 -2,-84', '4,-44 6,-60 6,-76'],
  lineWidth: 6,
  depth: 9,
};

export function sunflower(): Drawing {
  // Seeds grow from a radius of 4 to almost 10 towards the rim. The last one lies about 170 from
  // the centre, so its edge comes to just under 180, the radius of the disc. A larger spread or
  // seed would cross the rim.
  const seeds = florets(130, 170).map((at, i) => oval(at, 4 + i / 22));
  // Florets are numbered from the centre outwards, so the first 48 form the dark heart, about 103
  // units in radius, and the others the lighter ring.
  const disc = [
    backdrop(radial(ORIGIN, 180, ['#4A2628', '#5E3433', cocoa.base, '#7A4430'])),
    fill(seeds.slice(0, 48), cocoa.light, 0.7),
    fill(seeds.slice(48), '#E9A04A', 0.9),
  ];
  // The back ring starts at 12 degrees, half the 24 between two rays, so its rays show in the gaps
  // of the front ring. Its scale of 4 lets the tips look out beyond those at 3.8.
  return [
    garden('#C4EAFF', '#4FA9EC'),
    stem('0,300 10,420 0,540', 40, DARK_LEAF),
    [-1, 1].map((side) => blade(TOOTHED_LEAF, { at: [side * 30, 450], rotate: side * 72, scale: 3.8 })),
    move({ at: [0, -44] }, [
      whorl({ ...RAY, tones: [orange.line, orange.base, '#FFBE3A'] }, around(15, 12), { scale: 4 }),
      whorl(RAY, around(15), { scale: 3.8 }),
      solid(oval(ORIGIN, 180), cocoa, { inside: disc, depth: 22 }),
    ]),
  ];
}

const DAISY_PETAL: Blade = {
  shape: SLIM_PETAL,
  material: { ...snow, shade: '#E3DAEE', line: '#8C93B0' },
  veins: ['0,-24 0,-50 0,-76'],
  lineWidth: 5,
  depth: 8,
  shadow: 0.25,
};

/**
 * The second set of seven petals is turned by 25.7 degrees, half of 360 / 7, to fill the gaps of
 * the first. The dots are spread around 0,0 and then placed at `at`, reaching about 25 * scale,
 * inside the centre's 28 * scale.
 */
export function daisyBloom(at: Point, scale: number): Drawing {
  const dots = florets(26, 23 * scale).map((dot) => place(oval(dot, 1.9 * scale), { at }));
  return [
    whorl(DAISY_PETAL, [...around(7), ...around(7, 25.7)], { at, scale, scaleX: 0.94 }),
    solid(oval(at, 28 * scale), gold, { depth: 6 * scale, inside: fill(dots, orange.base, 0.7), lineWidth: 6 }),
  ];
}

export const daisy = (): Drawing => [
  garden('#9ADB7E', '#2E9A5C'),
  stem('-70,0 -110,300 -20,540', 24, DARK_LEAF),
  stem('250,250 150,380 110,540', 18, DARK_LEAF),
  blade(TOOTHED_LEAF, { at: [-60, 450], rotate: -58, scale: 2.9, scaleX: 0.6 }),
  daisyBloom([250, 236], 1.65),
  daisyBloom([-70, -90], 3.25),
];

/** A slim spike whose whorls of florets stand further apart towards the foot. */
function sprig(spine: string, lean: number): Drawing {
  const floret = (material: Material): Blade => ({
    shape: SLIM_PETAL,
    material,
    lineWidth: 4.5,
    depth: 7,
    shadow: 0.15,
  });
  const pale = { ...lilac, base: '#BFA0FB', line: violet.line };
  // A spine has to start at the tip of the spike, because t = 0 is the top whorl. The steps
  // between the values of t grow from 0.055 to 0.105 towards the foot.
  return [
    stem(spine, 11),
    [0, 0.055, 0.115, 0.185, 0.265, 0.355, 0.46].map((t, i) => {
      const at = along(spine, t);
      // The lean fades as t grows, so the lower whorls stand more upright, and wobble adds up to 8
      // degrees either way.
      const heading = lean * (1 - t) + 8 * wobble(i + lean);
      // Florets start at half size, are largest at about 0.84 near a third of the way down, and
      // shrink a little again.
      const scale = 0.5 + 0.34 * Math.sin(t * 4.6);
      // The outer pair opens from 44 degrees at the tip to about 72 at the lowest whorl. The pale
      // florets go on top, set back 8 units by the negative radius, and the tip gets a single one.
      return [
        whorl(floret(violet), [heading - 44 - t * 60, heading + 44 + t * 60], { at, scale, scaleX: 1.6 }),
        whorl(floret(pale), i ? [heading - 20, heading + 22] : [heading], {
          at: polar(at, -8, heading),
          scale,
          scaleX: 1.5,
        }),
      ];
    }),
  ];
}

/**
 * Loop and tail are both drawn to the right of the knot at 0,0, and a scaleX of -1 supplies the
 * left ones. The knot is painted last and covers their joints.
 */
const BOW_LOOP = 'M 0,0 C 40,-60 130,-80 146,-30 C 158,24 70,40 0,0 Z';
const BOW_TAIL = 'M 0,0 C 50,20 90,60 116,116 L 76,106 L 62,142 C 50,90 30,44 0,0 Z';

export function lavender(): Drawing {
  const knot: Point = [0, 270];
  return [
    garden('#FFFAF0', '#E6D5F7'),
    [-1, 1].map((side) => blade(SWORD_LEAF, { at: knot, rotate: side * 58, scale: 3, scaleX: side * 0.7 })),
    sprig('-310,-220 -70,70 56,440', -40),
    sprig('316,-190 70,80 -56,440', 42),
    sprig('-110,-380 -10,-20 16,460', -16),
    sprig('130,-360 10,-10 -18,456', 19),
    [BOW_TAIL, BOW_LOOP].map((shape) =>
      [-1, 1].map((scaleX) => solid(place(shape, { at: knot, scaleX }), pink, { depth: 10, shadow: 0.2 })),
    ),
    solid(oval(knot, 30, 34), pink, { depth: 9 }),
  ];
}

const CLOVER_LEAF: Blade = {
  shape: symmetric('M 0,-84 C 10,-108 52,-106 52,-72 C 52,-44 16,-20 0,0'),
  material: { ...leaf, line: '#1B6B45' },
  tones: ['#1E8450', '#2FA35E', '#4FC274', '#63CE7C'],
  // Two light strokes follow the lobes and a dark one marks the midrib, tapering from 12 to 4
  // towards the notch.
  marks: (here) => [
    soft(strand(here('-36,-52 -14,-50 0,-64'), [4, 30, 22]), '#E3FAD5', 4, 0.8),
    soft(strand(here('36,-52 14,-50 0,-64'), [4, 30, 22]), '#E3FAD5', 4, 0.8),
    fill(strand(here('0,0 0,-84'), [12, 4]), '#1B6B45', 0.55),
  ],
};

export const clover = (): Drawing => [
  garden('#FBFDDC', '#C3E58F'),
  stem('0,-40 -30,300 50,540', 28, DARK_LEAF),
  whorl(CLOVER_LEAF, around(4, -38), { at: [0, -44], scale: 3.9, scaleX: 0.84 }),
];

const SCARLET: Material = { base: '#F5402C', shade: '#DA94A0', light: '#FFA585', line: '#A3151C' };
/**
 * The frill is applied after mirroring, so the ruffle runs on around the whole edge instead of
 * repeating on both halves. The waves stay within 1.5 * 2.4 = 3.6 units.
 */
const POPPY_PETAL: Blade = {
  shape: frill(symmetric('M 0,-100 C 44,-102 84,-84 80,-54 C 74,-26 30,-6 0,0'), ruffled(44, 2.4)),
  material: SCARLET,
  tones: ['#A3151C', '#D4211F', SCARLET.base, '#FF7045'],
  veins: [...FAN_VEINS, '-10,-10 -34,-34 -58,-56', '10,-10 34,-34 58,-56'],
  // Marks come after tones and veins, so this dark patch also hides the lower ends of the veins.
  marks: (here) => soft(here(oval([0, -14], 32, 28)), COLOURS.ink, 8, 0.95),
};

/**
 * Two pairs of opposite petals cross at right angles, the larger pair behind. The stamens start
 * from the centre, but their beads lie 84 or 106 out, clear of the seed head of radius 48 that is
 * painted over the threads. The star's rays stop at 38, within that head.
 */
export function poppy(): Drawing {
  const star = around(8).map((angle) => `M 0,0 L ${polar(ORIGIN, 38, angle)}`);
  const anthers = around(20).map((angle, i) => polar(ORIGIN, i % 2 ? 84 : 106, angle));
  return [
    garden('#FFF8E0', '#EBD596'),
    stem('60,100 20,340 70,540', 22),
    stem('-90,560 -150,330 -170,120 -370,110 -340,260', 16),
    blade({ shape: PETAL, material: SCARLET }, { at: [-340, 250], rotate: 176, scale: 1.4 }),
    whorl({ shape: PETAL, material: leaf, lineWidth: 6 }, [196, 158], { at: [-342, 222], scale: 1.25, scaleX: 0.7 }),
    blade(TOOTHED_LEAF, { at: [54, 470], rotate: 58, scale: 3, scaleX: 0.55 }),
    move({ at: [50, -90] }, [
      whorl(POPPY_PETAL, [-76, 104], { scale: 3.4 }),
      whorl(POPPY_PETAL, [14, 194], { scale: 2.9, scaleX: 0.94 }),
      stamens(ORIGIN, anthers, 8, COLOURS.ink, { ...gold, line: COLOURS.ink }),
      solid(oval(ORIGIN, 48), { ...leaf, base: '#A9D9A0' }, { depth: 10, inside: stroke(star, leaf.line, 7) }),
    ]),
  ];
}

/*
 * Draws three flowers whose parts differ in kind: a hibiscus with a long stamen column, an orchid
 * with a coloured lip and an iris with upright and hanging petals. Petal shapes and colours are
 * constants, and the frilled outlines are computed once when the module loads. The exported
 * functions place them over a garden ground, back to front. Parts that meet, such as stem and bud
 * or column and pollen, are mostly matched by hand-set coordinates, so moving one means moving the
 * other.
 */
import { soft } from '../../kit/light';
import { MATERIALS, type Material } from '../../kit/palette';
import { frill, oval, PETAL, type Point, place, polar, ROUND_PETAL, strand, symmetric } from '../../kit/paths';
import { backdrop, type Drawing, fill, move, radial } from '../../kit/svg';
import {
  around,
  type Blade,
  blade,
  DARK_LEAF,
  FAN_VEINS,
  florets,
  GLOSSY_LEAF,
  ruffled,
  SWORD_LEAF,
  solid,
  stamens,
  stem,
  THREE_VEINS,
  TOOTHED_LEAF,
  whorl,
} from '../botany';
import { garden } from '../ground';

const { rose, gold, blush, leaf, lilac } = MATERIALS;

const HIBISCUS_PETAL: Blade = {
  shape: frill(
    'M 0,0 C -10,-20 -38,-42 -36,-68 C -34,-90 -10,-102 10,-100 C 32,-96 46,-80 42,-60 C 38,-38 14,-22 0,0',
    ruffled(30, 1.5),
  ),
  material: { ...rose, line: '#AD1252' },
  tones: ['#6E0A38', '#D81B60', '#F7477F', '#FF7FA3'],
  veins: FAN_VEINS,
  veinColour: '#FFB3C8',
  // Four dark streaks fan out from the petal's root. Each is first turned about 0,0 in the petal's
  // own space and only then carried to the tile by `here`; the other way round, it would swing
  // about the tile's centre and leave the petal.
  marks: (here) =>
    fill(
      [-24, -8, 8, 24].map((rotate) => strand(here(place('0,0 0,-42', { rotate })), [14, 26, 1])),
      '#7A0B3C',
      0.9,
    ),
};

export function hibiscus(): Drawing {
  // Shared by the end of the column and the five pads around it; inside the template string the
  // pair turns into "290,-310". The pollen centre at 206,-236 and the stamens' root at 190,-220
  // are separate numbers and do not follow when this point moves.
  const tip: Point = [290, -310];
  const pollen = florets(13, 62).map(([x, y]): Point => [206 + x, -236 + y]);
  return [
    garden('#C8F7F0', '#4CC6CF'),
    whorl(TOOTHED_LEAF, [108, 146], { at: [70, 130], scale: 3.7, scaleX: 0.85 }),
    whorl(HIBISCUS_PETAL, around(5, 4), { at: [-44, 20], scale: 3.9 }),
    solid(strand(`-44,20 70,-170 ${tip}`, [42, 26, 18]), blush, { depth: 8, lineWidth: 6, shadow: 0.6 }),
    stamens([190, -220], pollen, 13, gold.light),
    stamens(
      tip,
      around(5).map((angle) => polar(tip, 30, angle)),
      16,
      rose.base,
      rose,
    ),
  ];
}

const MAUVE: Material = { base: '#D69BF7', shade: '#CDAAE8', light: '#FBF0FF', line: '#8236B8' };
const LIP: Material = { base: '#C81E78', shade: '#C48AB8', light: '#FF8CC4', line: '#7D0F4C' };
const SEPAL: Blade = {
  shape: symmetric('M 0,-100 C 16,-94 31,-76 30,-54 C 28,-30 14,-10 0,0'),
  material: MAUVE,
  tones: ['#FFFFFF', '#E2B1FA', '#B866EC'],
  veins: THREE_VEINS,
};
const WING: Blade = {
  shape: 'M 0,0 C -14,-14 -54,-30 -56,-60 C -56,-88 -22,-102 4,-100 C 34,-98 50,-80 46,-56 C 42,-32 12,-16 0,0 Z',
  material: MAUVE,
  tones: ['#FFFFFF', '#FBEBFF', '#E2B1FA', '#C47CF2'],
  veins: FAN_VEINS,
  veinColour: '#A845D8',
};
/**
 * The base for the orchid's side lobes, its lower lip and the pale piece over the centre. That
 * last one sets `tones: undefined` after the spread, because the yellow and magenta tones would
 * otherwise carry over.
 */
const LOBE: Blade = {
  shape: ROUND_PETAL,
  material: LIP,
  tones: ['#FFD84A', '#FFC53A', '#E8408C', LIP.base],
  lineWidth: 5,
  depth: 8,
};
/**
 * Drawn upwards from its root like the other petals; the orchid turns it by 180 degrees so that it
 * hangs.
 */
const LOWER_LIP = frill(
  'M 0,0 C -14,-10 -20,-34 -30,-48 C -58,-66 -44,-104 0,-100 C 44,-104 58,-66 30,-48 C 20,-34 14,-10 0,0',
  ruffled(26, 2.2),
);

/**
 * The open flower is one group, tilted by -6 degrees around its own 0,0. The stem, buds and leaf
 * lie outside that group in tile coordinates, and the bud at 346,-346 is set to cover the stem's
 * end at 360,-340.
 */
export const orchid = (): Drawing => [
  garden('#5A4A9E', '#261A55'),
  stem('-400,540 -380,100 -100,-520 360,-340', 18),
  blade(
    { ...SEPAL, shape: PETAL, veins: ['0,0 6,-50 0,-96'] },
    { at: [220, -374], rotate: 150, scale: 1.2, scaleX: 1.15 },
  ),
  blade({ shape: PETAL, material: leaf }, { at: [346, -346], rotate: 124, scale: 0.85, scaleX: 1.1 }),
  blade(GLOSSY_LEAF, { at: [-390, 520], rotate: 74, scale: 3.8, scaleX: 0.7 }),
  move({ at: [0, 10], rotate: -6 }, [
    whorl(SEPAL, [0, -144, 144], { scale: 3.85, scaleX: 0.9 }),
    [-1, 1].map((side) => blade(WING, { rotate: side * 76, scale: 4, scaleX: side * 0.8 })),
    soft(oval([0, 10], 110), '#D6359A', 30, 0.5),
    whorl(LOBE, [-112, 112], { at: [0, 14], scale: 1.25, scaleX: 0.8 }),
    blade({ ...LOBE, shape: LOWER_LIP, veins: THREE_VEINS }, { at: [0, 10], rotate: 180, scale: 2.15 }),
    blade(
      { ...LOBE, material: { ...MAUVE, base: MAUVE.light }, tones: undefined },
      { at: [0, 36], scale: 0.8, scaleX: 0.9 },
    ),
  ]),
];

const INDIGO: Material = { base: '#4F63E8', shade: '#A5A2E0', light: '#BCD0FF', line: '#2B2A94' };
const STANDARD: Blade = {
  shape: frill(
    'M 0,0 C -8,-20 -32,-40 -30,-66 C -28,-86 -12,-96 0,-100 C 12,-96 28,-86 30,-66 C 32,-40 8,-20 0,0',
    ruffled(17, 0.8),
  ),
  material: INDIGO,
  tones: ['#5256DC', '#7C95FA', '#B4CBFF'],
  veins: THREE_VEINS,
};
/** The markings of a hanging petal: a yellow blaze, and veins beside it. */
const fall = ([spine = '', ...veins]: string[]) => [
  backdrop(radial([0, 0], 390, ['#8FA6FF', '#5F72F0', '#3C3FC8'])),
  fill(
    veins.map((vein) => strand(vein, [4, 12, 1])),
    INDIGO.light,
    0.55,
  ),
  soft(strand(spine, [30, 130, 10]), '#FFFFFF', 9, 0.9),
  soft(strand(spine, [22, 66, 2]), '#FFC928', 2),
];
/**
 * Drawn for the right side only; the left one is the same path with `scaleX` -1. Its marking lines
 * have to be mirrored by the same factor before they go to `fall`, or they would miss the petal.
 * `fall` takes the first line as the blaze, a blurred white band under a narrower yellow one, and
 * the rest as veins.
 */
const SIDE_FALL = frill(
  'M 0,0 C 60,-70 170,-120 270,-80 C 370,-40 400,80 356,190 C 270,190 200,130 176,60 C 150,10 70,0 0,0',
  ruffled(60, 2.4),
);
const FRONT_FALL = frill(
  'M 0,-10 C 40,30 140,100 136,200 C 130,280 50,316 0,346 C -50,316 -130,280 -136,200 C -140,100 -40,30 0,-10',
  ruffled(60, 2.4),
);

/**
 * The upright petals go behind, the side falls next, then the front fall over their roots. Three
 * small vein-free uprights come last and hide the point where all the petals meet.
 */
export const iris = (): Drawing => [
  garden('#FBF8FF', lilac.base),
  [-1, 1].map((side) =>
    blade(
      { ...SWORD_LEAF, material: DARK_LEAF },
      { at: [side * 20, 560], rotate: side * 36, scale: 4.3, scaleX: side },
    ),
  ),
  stem('0,100 6,300 0,540', 38),
  move({ at: [0, -14] }, [
    whorl(STANDARD, [-33, 33], { scale: 3.6, scaleX: 0.85 }),
    blade(STANDARD, { scale: 4.3 }),
    [-1, 1].map((scaleX) =>
      solid(place(SIDE_FALL, { scaleX }), INDIGO, {
        depth: 20,
        inside: fall(
          ['30,-14 190,-90 290,50', '120,-50 320,-80 350,120', '140,-30 230,20 300,150'].map((spine) =>
            place(spine, { scaleX }),
          ),
        ),
      }),
    ),
    solid(FRONT_FALL, INDIGO, {
      depth: 20,
      inside: fall(['0,10 0,110 0,220', '-10,70 -90,170 -66,268', '10,70 90,170 66,268']),
    }),
    whorl({ ...STANDARD, veins: [], lineWidth: 5 }, [-68, 68, 0], { at: [0, 16], scale: 1.2 }),
  ]),
];

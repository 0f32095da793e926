/*
 * Paints four pictures of flowers that grow on branches or among large leaves: cherry, magnolia,
 * jasmine and plumeria. Each kind of petal is a constant that stands on 0,0 and reaches about 100
 * units up, and the scene functions turn, scale and repeat it through blade and whorl. A scene
 * lists its background first and its main blossoms towards the end, because later entries cover
 * earlier ones.
 */
import { soft } from '../../kit/light';
import { MATERIALS } from '../../kit/palette';
import { oval, PETAL, type Point, place, polar, strand, symmetric } from '../../kit/paths';
import { type Drawing, fill, move } from '../../kit/svg';
import { around, BARK, type Blade, blade, GLOSSY_LEAF, LEAF, solid, stamens, stem, whorl } from '../botany';
import { garden, sparkles } from '../ground';

const { blush, pink, rose, gold, snow, cream } = MATERIALS;

/**
 * Hands all the spines to a single solid call, so the boughs are shaped and shaded as one piece.
 * The two numbers are the widths at the start and the end of a spine, which makes its direction
 * matter.
 */
const branch = (spines: [spine: string, from: number, to: number][]) =>
  solid(
    spines.map(([spine, from, to]) => strand(spine, [from, to])),
    BARK,
    { depth: 11 },
  );

/**
 * The half outline starts on the axis at y = -86 but climbs to -101 at x = 14. Mirrored, this
 * leaves the notch in the petal's tip.
 */
export const CHERRY_PETAL: Blade = {
  shape: symmetric('M 0,-86 C 4,-92 8,-98 14,-101 C 34,-90 42,-72 38,-52 C 34,-30 14,-10 0,0'),
  material: blush,
  tones: ['#F0568A', '#FFBCD0', '#FFE6EE', blush.light],
  lineWidth: 6,
};

export function cherryBlossom(at: Point, scale: number, turn = 0): Drawing {
  // Ten anthers stand 36 degrees apart and five petals 72, both from the same `turn`. The long
  // ones, at 40, therefore point along the petals and the short ones, at 28, between them.
  const anthers = around(10, turn).map((angle, i) => polar(at, scale * (i % 2 ? 28 : 40), angle));
  return [
    whorl(CHERRY_PETAL, around(5, turn), { at, scale }),
    stamens(at, anthers, 4 * scale, rose.base),
    fill(oval(at, 9 * scale), '#D62D63'),
  ];
}

/**
 * The three pairs of small petals sit close to the branch ends. Dividing x by 7 makes them lean
 * outwards: at x = 311 they point to about 30 and 54 degrees, on the left at x = -248 to about -49
 * and -25.
 */
export const cherry = (): Drawing => [
  garden('#C3D4FF', '#7488E6'),
  branch([
    ['-540,380 -200,260 60,-40 330,-330', 64, 18],
    ['-190,200 60,260 200,200 370,130', 34, 14],
    ['-100,110 -220,-80 -250,-290', 30, 14],
  ]),
  [polar([0, 0], 440, 45), polar([0, 0], 372, 112), polar([0, 0], 370, -42)].map((at) =>
    whorl(
      { shape: PETAL, material: pink, tones: [rose.base, pink.base, blush.base], lineWidth: 5 },
      [at[0] / 7 - 14, at[0] / 7 + 10],
      { at, scale: 0.95 },
    ),
  ),
  blade(CHERRY_PETAL, { at: [-150, 400], rotate: 60, scale: 0.9 }),
  cherryBlossom([200, -190], 1.65, 20),
  cherryBlossom([190, 236], 1.5, -10),
  cherryBlossom([-120, -10], 2.45, -8),
];

const TEPAL: Blade = {
  shape: 'M 0,0 C -20,-14 -30,-44 -22,-70 C -18,-86 -6,-96 6,-101 C 20,-88 28,-68 26,-46 C 24,-24 14,-8 0,0 Z',
  material: { ...cream, shade: '#EBCBD6', line: '#B36A8A' },
  tones: ['#B8286E', '#EC8CB4', '#FFE9EE', '#FFFCF6', '#FFFFFF'],
  veins: ['0,-4 0,-40 3,-72'],
  veinColour: '#E07BA8',
};

/**
 * Keeps the colours of TEPAL and replaces outline and veins, so the overrides have to follow the
 * spread.
 */
const FALLING_TEPAL: Blade = {
  ...TEPAL,
  shape: 'M 0,0 C -18,-16 -28,-46 -18,-70 C -10,-90 12,-100 34,-94 C 24,-82 22,-66 22,-48 C 22,-26 14,-8 0,0 Z',
  veins: ['0,-4 -6,-50 8,-80'],
};

/**
 * The flower opens at 30,180, where the second bough ends. Its largest petals, at scale 5.5, are
 * painted first as the lining, then the falling ones, then the two in front, and last the husks
 * that cover the foot.
 */
export function magnolia(): Drawing {
  const at: Point = [30, 180];
  // The empty list is needed, since the spread would otherwise bring in the veins of TEPAL.
  const lining = { ...TEPAL, tones: ['#E9B7B4', '#F6D9CE', '#FFF6EA'], veins: [] };
  const husk: Blade = { shape: PETAL, material: { ...BARK, base: '#B79A6E' }, lineWidth: 6 };
  return [
    garden('#3DB48C', '#0B5E52'),
    branch([
      ['-540,440 -250,330 100,420 540,290', 62, 34],
      ['-50,380 20,320 30,180', 44, 40],
      ['-250,380 -320,330 -330,260', 30, 24],
    ]),
    blade(LEAF, { at: [190, 376], rotate: 112, scale: 2.1, scaleX: 0.8 }),
    blade(
      { ...TEPAL, tones: ['#B8286E', '#EC8CB4', '#FFE9EE'] },
      { at: [-330, 280], rotate: -20, scale: 2.1, scaleX: 0.85 },
    ),
    whorl(husk, [-50, 14], { at: [-328, 286], scale: 0.8 }),
    whorl(lining, [-24, 6, 34], { at, scale: 5.5, scaleX: 0.66 }),
    blade(FALLING_TEPAL, { at, rotate: 62, scale: 4.3 }),
    blade(FALLING_TEPAL, { at, rotate: -44, scale: 4.7, scaleX: -1 }),
    blade(TEPAL, { at, rotate: 20, scale: 4.5, scaleX: 0.8 }),
    blade(TEPAL, { at, rotate: -10, scale: 4.2, scaleX: -0.85 }),
    whorl(husk, [-64, 70], { at: [30, 206], scale: 0.9 }),
  ];
}

const JASMINE_PETAL: Blade = {
  shape: 'M 0,0 C -12,-20 -28,-44 -22,-68 C -18,-84 -6,-92 6,-102 C 18,-86 26,-72 24,-54 C 22,-34 10,-18 0,0 Z',
  material: { ...snow, shade: '#D6D8F5', line: '#8A93C8' },
  tones: ['#E9F2B8', '#FFFFFF', '#FFFFFF', '#FFFFFF'],
  veins: ['0,-16 -2,-44 2,-72'],
  lineWidth: 5,
};

export function jasmine(): Drawing {
  // A shadow of 0 makes solid leave out the thrown shadow, so the centre does not darken the pale
  // petals around it.
  const star = (at: Point, scale: number, turn: number) => [
    soft(oval(at, scale * 90), '#BBD4FF', 40, 0.3),
    whorl(JASMINE_PETAL, around(6, turn), { at, scale, scaleX: 0.86 }),
    solid(oval(at, 10 * scale), gold, { depth: 6, lineWidth: 4, shadow: 0 }),
  ];
  // Narrowed in the shape itself, which leaves the scaleX of a placement free.
  const bud: Blade = {
    ...JASMINE_PETAL,
    shape: place(PETAL, { scaleX: 0.6 }),
    tones: [pink.base, blush.base, '#FFFFFF'],
    veins: [],
  };
  // Each bud stands 50 units from the fork while its stalk runs to 70, so the bud, painted second,
  // hides the stalk's end. A point inside a template string turns into "x,y", the form that spines
  // use.
  return [
    garden('#3A4FA3', '#111C4A'),
    sparkles(
      [
        [-340, -320, 34],
        [390, 40, 22],
        [-90, -410, 18],
      ],
      gold.light,
    ),
    stem('-260,540 -140,200 60,0 250,-270', 16),
    stem('-160,290 0,280 190,200', 13),
    whorl(LEAF, [-74, 118], { at: [-176, 330], scale: 2.3, scaleX: 0.8 }),
    whorl(GLOSSY_LEAF, [-28, 92], { at: [110, -90], scale: 2.6, scaleX: 0.8 }),
    [-14, 84, 34].map((rotate) => [
      stem(`236,-250 ${polar([236, -250], 70, rotate)}`, 10),
      blade(bud, { at: polar([236, -250], 50, rotate), rotate, scale: 1.25 }),
    ]),
    star([200, 190], 1.85, 14),
    star([-130, -70], 2.5, -8),
  ];
}

const PLUMERIA_PETAL: Blade = {
  shape: 'M 0,0 C -14,-18 -30,-44 -24,-70 C -19,-92 2,-103 20,-100 C 44,-88 54,-62 42,-38 C 34,-20 16,-8 0,0 Z',
  material: { ...cream, shade: '#F2D8CE', line: '#C9805E' },
  tones: ['#F58A12', '#FFCB33', '#FFF0A6', '#FFFFFF', '#FFFFFF'],
  // These paths use the petal's own coordinates and go through `here`, so they turn and scale
  // along with it.
  marks: (here) => [
    soft(strand(here('4,-6 -16,-40 -18,-80 14,-97'), [2, 20, 20, 2]), '#E9A070', 5, 0.55),
    fill(here('M 0,0 C -14,-18 -34,-44 -28,-70 C -22,-92 0,-103 18,-100 C -20,-86 -18,-46 0,0 Z'), '#FFFFFF'),
  ],
};

/**
 * The whorl is built around 0,0 and then moved, so the glow in the middle must repeat the same
 * -24,-24 to cover the point where the petals meet.
 */
export function plumeria(): Drawing {
  return [
    garden('#FFAE8C', '#EE5F63'),
    whorl(GLOSSY_LEAF, [108, 142], { at: [50, 80], scale: 3.9, scaleX: 0.66 }),
    move({ at: [-24, -24] }, whorl(PLUMERIA_PETAL, around(5, -14), { scale: 3.9 })),
    soft(oval([-24, -24], 22), '#D9660A', 8, 0.9),
  ];
}

/*
 * Draws five flowers built from rings of petals: rose, peony, marigold, dahlia and camellia. Wide
 * outer rings are painted first and smaller ones over them, so the order of entries is the
 * overlap. The rose, peony, marigold and camellia heads come from their own functions, centred
 * near 0,0, and the exported tile sets them over a garden ground and foliage. Ring angles are
 * chosen so that petals show in the gaps of the ring behind, and a change to one ring usually
 * calls for a look at its neighbours.
 */
import { soft } from '../../kit/light';
import { MATERIALS, type Material } from '../../kit/palette';
import { along, frill, oval, PETAL, type Point, place, polar, strand, symmetric } from '../../kit/paths';
import { type Drawing, fill, move, stroke } from '../../kit/svg';
import {
  around,
  type Blade,
  blade,
  DARK_LEAF,
  FAN_VEINS,
  florets,
  GLOSSY_LEAF,
  LEAF,
  ORIGIN,
  ruffled,
  solid,
  stamens,
  stem,
  TOOTHED_LEAF,
  times,
  wash,
  whorl,
  wobble,
} from '../botany';
import { garden } from '../ground';

const { rose: crimson, pink, blush, gold, orange, leaf } = MATERIALS;

const ROSE_PETAL: Blade = {
  shape:
    'M 0,0 C -24,-12 -50,-34 -48,-60 C -47,-72 -36,-76 -30,-84 C -22,-95 -8,-94 2,-104 C 10,-94 28,-96 36,-84 C 42,-76 50,-72 50,-58 C 50,-32 24,-12 0,0 Z',
  material: crimson,
  tones: ['#7A0A2E', '#7A0A2E', '#A50F38', '#E11D48', '#FF6482'],
};
/** The furled heart, back to front: outline, and where its wash begins and ends. */
const ROSE_FOLDS: [shape: string, top: number, bottom: number][] = [
  ['M -196,-130 C -204,-226 -100,-284 -14,-262 C 76,-296 200,-230 192,-120 C 180,60 -180,60 -196,-130 Z', -280, -130],
  ['M -134,-140 C -134,-206 -40,-232 20,-216 C 90,-222 142,-180 132,-130 C 120,20 -120,20 -134,-140 Z', -226, -120],
  ['M -76,-146 C -70,-194 70,-196 80,-148 C 80,-30 -70,-30 -76,-146 Z', -170, -40],
  ['M 138,-152 C 90,-96 0,-104 -70,-56 C -60,40 130,40 138,-152 Z', -140, 10],
  ['M -140,-160 C -90,-104 20,-104 90,-36 C 40,60 -140,20 -140,-160 Z', -140, 20],
  ['M 210,-140 C 150,-56 20,-60 -80,20 C -80,120 -20,160 30,156 C 160,140 200,0 210,-140 Z', -90, 200],
  ['M -214,-140 C -130,-66 20,-50 110,60 C 110,130 40,166 -20,160 C -150,140 -190,0 -214,-140 Z', -70, 230],
];
/**
 * The second lip repeats the upper edge of the last fold, from -214,-140 to 110,60, and the first
 * starts at the same corner, 210,-140, as the fold before it. Reshape a fold and its lip must
 * follow, or the pale rim parts from the edge.
 */
const ROSE_LIPS = [
  'M 210,-140 C 160,-66 90,-60 20,-32 C 60,-10 110,-8 160,-2 C 196,-40 222,-90 210,-140 Z',
  'M -214,-140 C -130,-66 20,-50 110,60 C 40,24 -40,34 -110,22 C -170,-16 -222,-70 -214,-140 Z',
];

/**
 * Two rings of four petals form the backing, then the folds close in front of them, each with a
 * wash over its own height. The curl stroke has to come after the folds, which would otherwise
 * cover it, and the lips go on last.
 */
export const roseBloom = (): Drawing => [
  whorl(ROSE_PETAL, [-34, 38, -106, 110], { at: [0, -30], scale: 3.7 }),
  whorl(ROSE_PETAL, [-72, 76, -150, 146], { at: [0, -30], scale: 3.05, scaleX: 1.1 }),
  ROSE_FOLDS.map(([shape, top, bottom]) =>
    solid(shape, crimson, { depth: 12, inside: wash(top, bottom, ['#FF6482', '#DC1A46', '#850B31']) }),
  ),
  stroke(
    'M 4,-150 C -26,-140 -42,-162 -10,-168 C 30,-174 58,-154 36,-136 C 14,-120 -44,-124 -72,-148',
    crimson.line,
    9,
  ),
  ROSE_LIPS.map((lip) => solid(lip, { ...crimson, base: '#FA6485' }, { depth: 10 })),
];

export const rose = (): Drawing => [
  garden('#FFF3F1', '#FBBFCB'),
  stem('20,200 40,380 10,540', 32, DARK_LEAF),
  blade(TOOTHED_LEAF, { at: [20, 390], rotate: -84, scale: 3.5, scaleX: 0.85 }),
  blade(TOOTHED_LEAF, { at: [30, 330], rotate: 92, scale: 3.3, scaleX: 0.85 }),
  move({ at: [0, -40], rotate: -7, scale: 1.04 }, roseBloom()),
];

const PEONY_PETAL: Blade = {
  shape: symmetric('M 0,-94 C 4,-103 20,-104 25,-93 C 36,-99 48,-88 45,-77 C 55,-72 55,-58 50,-46 C 42,-22 22,-2 0,0'),
  material: { ...blush, line: '#BC4585' },
  tones: ['#C92F7F', '#E85CA2', '#FA9CC8', '#FFE3F0'],
  veins: FAN_VEINS,
  lineWidth: 6,
};
/**
 * Same outline as the large petals, but without veins and with a thinner line, for the small
 * scales of the inner rings.
 */
const PEONY_TUFT: Blade = { ...PEONY_PETAL, veins: [], lineWidth: 5 };
const PEONY_CUP = frill(
  'M 0,0 C -40,4 -62,-30 -58,-66 C -56,-90 -44,-104 -28,-100 C -10,-92 -4,-76 12,-66 C 30,-56 44,-44 40,-24 C 36,-8 18,0 0,0',
  ruffled(30, 1.6),
);

/** A bowl of broad petals around a ruffled heart with golden stamens. */
function peonyBloom(): Drawing {
  // The tall lobe of PEONY_CUP is on its left, and these veins follow it in place of the fan. The
  // pair below is drawn with `scaleX: -side`, so the right-hand cup is the mirrored one and both
  // tall lobes point outwards.
  const cup = {
    ...PEONY_PETAL,
    shape: PEONY_CUP,
    veins: ['-6,-6 -40,-30 -38,-76', '0,-8 -14,-36 -16,-66', '6,-8 14,-26 12,-48'],
  };
  // Halving y flattens the round cluster into an ellipse, and 84 lifts it: a floret at y 60 lands
  // at -54. The petals painted after the stamens cover the lower part of the heart.
  const anthers = florets(24, 100).map(([x, y]): Point => [x, y * 0.5 - 84]);
  return [
    whorl(PEONY_PETAL, [-88, 88], { at: [0, 50], scale: 4, scaleX: 0.7 }),
    whorl(PEONY_PETAL, [-126, 126, 180], { at: [0, 110], scale: 2.4, scaleX: 1.15 }),
    whorl(PEONY_PETAL, [-54, 54, -19, 19], { at: [0, 10], scale: 3.7, scaleX: 0.72 }),
    whorl(PEONY_TUFT, [-74, 74, -38, 38, 0], { at: [0, -10], scale: 2.7, scaleX: 0.72 }),
    whorl(PEONY_TUFT, [-88, 88, -54, 54, -18, 18], { at: [0, -30], scale: 1.8, scaleX: 0.66 }),
    stamens([0, 20], anthers, 12, gold.base),
    whorl(PEONY_TUFT, [-44, 44, -15, 15], { at: [0, 150], scale: 2.05, scaleX: 0.66 }),
    [-1, 1].map((side) => blade(cup, { at: [side * 90, 240], rotate: side * 16, scale: 2.8, scaleX: -side })),
    blade(PEONY_PETAL, { at: [0, 262], scale: 1.9, scaleX: 1.4 }),
  ];
}

/**
 * In each leaf group the middle angle, 130, comes last so that this leaf lies over its two
 * neighbours.
 */
export const peony = (): Drawing => [
  garden('#7189BA', '#2F3F6B'),
  [-1, 1].map((side) =>
    whorl(LEAF, [side * 98, side * 162, side * 130], { at: [side * 170, 200], scale: 2.6, scaleX: 0.66 }),
  ),
  move({ at: [0, -40], rotate: 6, scale: 1.02 }, peonyBloom()),
];

/**
 * `heading` is not worked out from `spine`, so the two must be changed together. Leaflets stand in
 * pairs 52 degrees either side of it: a heading of -56 gives -108 and -4. The single end leaflet
 * sits at 0.94 of the spine and covers the stem's tip.
 */
function frond(spine: string, heading: number): Drawing {
  const leaflet: Blade = { shape: place(PETAL, { scaleX: 0.55 }), material: leaf, lineWidth: 5, shadow: 0 };
  return [
    stem(spine, 10),
    [0.36, 0.58, 0.8].map((t) => whorl(leaflet, [heading - 52, heading + 52], { at: along(spine, t), scale: 1.05 })),
    blade(leaflet, { at: along(spine, 0.94), rotate: heading, scale: 1.1 }),
  ];
}

/** A dome of crimped florets, deep orange at the rim and yellow at the crown. */
function pompom(): Drawing {
  const shape = symmetric('M 0,-94 C 6,-106 24,-106 28,-90 C 42,-98 58,-84 50,-68 C 42,-44 20,-10 0,0');
  // Listed from rim to crown, since each tier must be painted over the one outside it. Going
  // inwards the rings shrink, climb and carry fewer petals, which is what makes the flat shapes
  // read as a dome.
  const tiers = [
    { count: 17, y: -8, radius: 320, tones: ['#B23A08', '#E8600C', '#FF9420'] },
    { count: 13, y: -20, radius: 268, tones: ['#B23A08', '#F07410', '#FFA826'] },
    { count: 11, y: -40, radius: 212, tones: ['#C8480A', '#FA8A18', '#FFBC34'] },
    { count: 9, y: -56, radius: 156, tones: ['#D9580A', '#FF9F22', '#FFD04A'] },
    { count: 6, y: -68, radius: 102, tones: ['#E06A0C', '#FFB02E', '#FFE066'] },
  ];
  return [
    fill(oval([0, -6], 270, 236), '#B84408'),
    tiers.map(({ count, y, radius, tones }, tier) =>
      around(count, tier * 17).map((rotate) => {
        // `radius` is roughly where the tips land: the rim petals are rooted at 320 - 112 = 208
        // and are about 113 long at scale 1.2. The crown gives 102 - 112 = -10, so its roots cross
        // just past the centre and leave no hole. Below, `rise * 0.8` flattens the ring, and the
        // factor on the wobble grows from 4 at the rim to 28 at the crown, so inner petals are
        // turned more unevenly.
        const [x, rise] = polar(ORIGIN, radius - 112, rotate);
        const kind = { shape, material: orange, tones, lineWidth: 5, depth: 6 };
        return blade(kind, {
          at: [x, y + rise * 0.8],
          rotate: rotate + (4 + tier * 6) * wobble(rotate),
          scale: 1.2 - tier * 0.04 + 0.1 * wobble(rotate * 3),
        });
      }),
    ),
    whorl({ shape, material: orange, tones: [orange.base, '#FFE88A'], lineWidth: 4 }, around(4, 20), {
      at: [0, -72],
      scale: 0.5,
    }),
  ];
}

/**
 * The green cup hides the top of the stem, which starts at y 300 while the cup reaches down to
 * 310. The pompom comes last and covers the cup's flat upper edge.
 */
export const marigold = (): Drawing => [
  garden('#9A63D6', '#46217F'),
  frond('0,470 -160,400 -340,270', -56),
  frond('0,470 160,410 340,280', 58),
  stem('0,300 6,420 0,540', 32),
  solid(place(symmetric('M 0,0 C 40,0 90,0 100,0 C 90,90 56,150 0,160'), { at: [0, 150] }), leaf),
  move({ at: [0, -90], scale: 1.06 }, pompom()),
];

const MAGENTA: Material = { base: '#E94FC0', shade: '#D69AD2', light: '#FFC9F1', line: '#951A7C' };
const QUILL: Blade = {
  shape: symmetric('M 0,-100 C 8,-95 15,-84 15,-68 C 15,-44 8,-14 0,0'),
  material: MAGENTA,
  tones: ['#951A7C', '#A81E8A', '#D63AB0', '#F77FD6', '#FFE3F7'],
  // A soft crease from the middle of the quill towards its tip. Only the points pass through
  // `here`; the widths 40, 34 and 4 are fixed, so the crease fills more of a small quill than of a
  // large one.
  marks: (here) => soft(strand(here('0,-50 0,-88'), [40, 34, 4]), MAGENTA.line, 4, 0.35),
  lineWidth: 5.5,
  depth: 8,
};

/**
 * Fourteen petals stand about 25.7 degrees apart, so a shift of 12.86 per ring is half a step and
 * puts each ring over the gaps of the one before. As the rings shrink, `scaleX` grows from 1 to
 * 1.28 to keep the short quills from looking thin.
 */
export const dahlia = (): Drawing => [
  garden('#FFF0C9', '#F9C078'),
  whorl(TOOTHED_LEAF, [136, 224], { at: [0, 60], scale: 5.2, scaleX: 0.6 }),
  [4.2, 3.5, 2.8, 2.05, 1.4].map((scale, i) => whorl(QUILL, around(14, i * 12.86), { scale, scaleX: 1 + i * 0.07 })),
  whorl(QUILL, around(9), { scale: 0.85, scaleX: 1.7 }),
  solid(oval(ORIGIN, 26), gold, { depth: 8, lineWidth: 5 }),
];

const CAMELLIA_PETAL: Blade = {
  shape: symmetric('M 0,-96 C 10,-104 50,-98 52,-64 C 52,-36 20,-10 0,0'),
  material: { ...pink, line: '#C8435C', light: '#FFE9E6' },
  tones: ['#B82848', '#CE3554', '#F0667C', '#FD9CA2', '#FFD9D2'],
};

/**
 * Rings of seven, six and five petals close in on an orange disc of radius 66. Fourteen stamens at
 * steps of 25.7 degrees make almost a full turn (359.8) just outside that disc, and nine more fill
 * its middle.
 */
export const camelliaBloom = (): Drawing => [
  whorl(CAMELLIA_PETAL, around(7, 8), { scale: 3.2, scaleX: 0.86 }),
  whorl(CAMELLIA_PETAL, around(6, 36), { scale: 2.45, scaleX: 0.94 }),
  whorl(CAMELLIA_PETAL, around(5, 6), { scale: 1.7 }),
  fill(oval(ORIGIN, 66), orange.base),
  stamens(ORIGIN, [...times(14, (i) => polar(ORIGIN, 74, i * 25.7)), ...florets(9, 52)], 13, gold.light),
];

/**
 * The two leaf pairs sit at opposite corners, turned about half a circle from each other. The
 * bloom needs no move, as it is already centred on 0,0.
 */
export const camellia = (): Drawing => [
  garden('#F2FBEA', '#ABDDC0'),
  whorl(GLOSSY_LEAF, [-62, -24], { at: [-120, -130], scale: 3.3, scaleX: 0.95 }),
  whorl(GLOSSY_LEAF, [116, 156], { at: [120, 130], scale: 3.3, scaleX: 0.95 }),
  camelliaBloom(),
];

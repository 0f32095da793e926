/*
 * Draws a bellflower, with two bells hanging from a branched stem, and a tulip. Both are lists
 * painted back to front over a garden ground. `bell` builds one flower wherever its placement
 * says, while the tulip's head is drawn around 0,0 and tilted as a group.
 */
import { MATERIALS, type Material } from '../../kit/palette';
import { PETAL, type Placement, place, strand, symmetric } from '../../kit/paths';
import { backdrop, type Drawing, fill, move, radial } from '../../kit/svg';
import { type Blade, blade, gleam, LEAF, ORIGIN, SWORD_LEAF, solid, stem, wash, whorl } from '../botany';
import { garden } from '../ground';

const { gold, leaf, blush, rose } = MATERIALS;

const BLUEBELL: Material = { base: '#7F86F5', shade: '#B0A6E6', light: '#DADDFF', line: '#4338B0' };
/** Hangs from 0,0. */
const BELL = symmetric(
  'M 0,0 C 50,0 78,36 80,96 C 82,146 92,176 130,204 C 100,220 66,212 46,190 C 36,214 18,230 0,244',
);

/**
 * The dark far rim comes first, then the clapper, then the bell itself, so the clapper shows only
 * where it hangs below the mouth.
 */
function bell(placement: Placement): Drawing {
  const here = (path: string) => place(path, placement);
  // Outlines get the whole placement through `here`, but the gradient and sepals need the separate
  // values, hence the defaults. At scale 1.5 the gradient reaches 240 * 1.5 = 360. A `scaleX` in
  // the placement would change the outlines but not these parts.
  const { at = ORIGIN, rotate = 0, scale = 1 } = placement;
  const ribs = ['0,20 0,120 0,220', '-20,20 -52,90 -46,186', '20,20 52,90 46,186'];
  const inside = [
    backdrop(radial(at, 240 * scale, ['#C9CCFF', BLUEBELL.base, '#6A66E8'])),
    fill(
      ribs.map((rib) => strand(here(rib), [2, 10, 4])),
      BLUEBELL.line,
      0.4,
    ),
    gleam(here('-34,34 -62,70 -60,130'), 14, 0.55),
  ];
  const sepal: Blade = { shape: PETAL, material: leaf, lineWidth: 5 };
  return [
    solid(here(symmetric('M 0,170 C 40,170 80,170 100,190 C 96,214 88,232 78,246 C 50,240 20,230 0,220')), {
      ...BLUEBELL,
      base: '#544BC9',
    }),
    solid(strand(here('14,180 26,262'), [10, 14, 26]), gold, { lineWidth: 5, depth: 6 }),
    solid(here(BELL), BLUEBELL, { inside, depth: 20 }),
    whorl(sepal, [rotate + 122, rotate + 238, rotate + 180], { at, scale: scale * 0.6, scaleX: 0.7 }),
  ];
}

/**
 * The bells hang from 190,-266 and -80,-60, slightly above the stem ends at 190,-260 and -80,-50,
 * so each covers the end of its stem.
 */
export const bellflower = (): Drawing => [
  garden('#FFF1E4', '#FBBFA4'),
  blade(SWORD_LEAF, { at: [-250, 540], rotate: 34, scale: 3.9 }),
  stem('-250,540 -400,-100 -300,-560 190,-440 190,-260', 20),
  stem('-298,-20 -230,-180 -90,-170 -80,-50', 15),
  blade(LEAF, { at: [-240, -270], rotate: -40, scale: 1.8, scaleX: 0.7 }),
  bell({ at: [190, -266], rotate: -14, scale: 1.3 }),
  bell({ at: [-80, -60], rotate: -4, scale: 1.5 }),
];

/**
 * Back petal first. The index matters: `tulip` gives the wash and flames only to entries after the
 * first, and the back petal stays plain.
 */
const TULIP_PETALS = [
  'M 0,-400 C 70,-350 130,-280 130,-150 L -130,-150 C -130,-280 -70,-350 0,-400 Z',
  'M 196,-366 C 212,-280 250,-190 226,-70 C 206,40 110,100 0,100 C -70,0 -20,-270 196,-366 Z',
  'M -196,-366 C -50,-320 70,-190 84,-50 C 90,30 60,90 0,102 C -110,100 -206,40 -226,-70 C -250,-190 -212,-280 -196,-366 Z',
];

export function tulip(): Drawing {
  const flames = [
    '-20,80 -170,-40 -160,-270',
    '0,80 -80,-60 -110,-230',
    '16,70 20,-50 -40,-180',
    '60,80 190,-40 166,-270',
  ];
  // The wash runs from -380 to 110, just beyond the front petals' span of -366 to 102, so both
  // share one continuous gradient.
  const inside = [
    wash(-380, 110, ['#F4436C', '#FB6585', '#FD8FA0', '#FFE2A8']),
    fill(
      flames.map((flame) => strand(flame, [8, 22, 1])),
      blush.light,
      0.4,
    ),
  ];
  return [
    garden('#FFFBD9', '#FBDB6E'),
    stem('0,60 20,300 0,540', 40),
    [-1, 1].map((side) =>
      blade({ ...SWORD_LEAF, depth: 18 }, { at: [0, 540], rotate: side * 30, scale: 5.6, scaleX: side * 1.15 }),
    ),
    move(
      { at: [6, -10], rotate: 4 },
      TULIP_PETALS.map((shape, i) =>
        solid(shape, { ...rose, base: '#D92E5C' }, { depth: 24, inside: i > 0 && inside }),
      ),
    ),
  ];
}

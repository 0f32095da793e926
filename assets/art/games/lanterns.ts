/*
 * Draws one lantern in two states, lit and unlit. Both go through `lantern`, which fixes the
 * outlines and the paint order, while a Look supplies the materials, the globe's contents, the
 * petal and how far the cup opens. The lit version adds a bright background, rays and sparkles
 * behind it; the unlit one has a dark ground and a half-closed cup.
 */
import { soft } from '../kit/light';
import { COLOURS, MATERIALS, type Material } from '../kit/palette';
import { bothSides, oval, place, polar, strand, symmetric } from '../kit/paths';
import { backdrop, type Drawing, fill, linear, radial, stroke } from '../kit/svg';
import { around, type Blade, gleam, solid, whorl } from './botany';
import { LOTUS_PETAL } from './flowers/pond';
import { ground, sparkles } from './ground';

const { gold, orange } = MATERIALS;

const GLOBE = symmetric('M 0,-270 C 130,-270 240,-180 240,-40 C 240,100 130,200 0,200');
const RIBS = ['M 30,-270 C 110,-180 110,100 30,200', 'M 70,-270 C 220,-170 220,100 70,200'].flatMap(bothSides);
const CAP = symmetric('M 0,-344 C 50,-344 60,-300 128,-272 C 140,-262 134,-244 118,-242 C 80,-236 40,-234 0,-234');
const TASSEL = symmetric('M 0,290 C 30,290 40,360 52,426 C 36,436 16,438 0,438');
const FLAME = 'M 6,-180 C 16,-120 76,-84 72,-20 C 68,30 32,52 0,52 C -40,52 -72,24 -72,-22 C -70,-84 -14,-116 6,-180 Z';

/**
 * `spread` is the step between petals: 40 puts them at 80, 40 and 0 degrees to each side, 24 at
 * 48, 24 and 0. `inside` is painted over the globe's ribs, so opaque contents hide them.
 */
type Look = { metal: Material; globe: Material; inside: Drawing; petal: Blade; spread: number };

/** A hanging globe in a cup of petals, which open by `spread` degrees each. */
function lantern({ metal, globe, inside, petal, spread }: Look): Drawing {
  // The threads fan out to twice their spacing, from x -10 to -20 for example, and stop at 426,
  // above the tassel's hem at 438.
  const threads = [-20, 0, 20].map((x) => `M ${x / 2},340 L ${x},426`);
  return [
    stroke('M 0,-520 L 0,-400', metal.line, 14),
    stroke(oval([0, -368], 36), metal.line, 26),
    stroke(oval([0, -368], 36), metal.base, 12),
    solid(TASSEL, petal.material, { inside: stroke(threads, petal.material.line, 6, 0.6), depth: 10 }),
    solid(GLOBE, globe, { depth: 20, lineWidth: 9, shadow: 0, inside: [stroke(RIBS, globe.line, 7, 0.35), inside] }),
    solid(CAP, metal, { depth: 12, lineWidth: 9 }),
    whorl({ ...petal, lineWidth: 9 }, [-2 * spread, 2 * spread], { at: [0, 240], scale: 3.5, scaleX: 0.75 }),
    whorl({ ...petal, lineWidth: 9 }, [-spread, spread], { at: [0, 250], scale: 2.8, scaleX: 0.9 }),
    whorl({ ...petal, lineWidth: 9 }, [0], { at: [0, 260], scale: 2.05, scaleX: 1.2 }),
    solid(oval([0, 274], 40, 30), metal, { depth: 9 }),
  ];
}

export function lanternOn(): Drawing {
  // Twelve rays start from 0,-40, the centre of the background glow as well, and widen from 10 to
  // 190. Move both together.
  const rays = around(12, 15).map((angle) => strand(`0,-40 ${polar([0, -40], 760, angle)}`, [10, 190]));
  // The glow is opaque white in the middle and turns partly transparent outwards, so the ribs show
  // only towards the globe's edge. The inner flame ends at 52 * 0.52 + 10, about 37, within the
  // outer one's base at 52.
  const inside = [
    backdrop(radial([0, -50], 260, ['#FFFFFF', '#FFFBDCEE', '#FFE27ACC', '#FFB83DAA'])),
    fill(FLAME, linear([0, -180], [0, 50], ['#FF6F3C', '#FFB52E'])),
    fill(place(FLAME, { at: [0, 10], scale: 0.52 }), gold.light),
  ];
  return [
    backdrop(radial([0, -40], 720, [COLOURS.white, '#FFF3B8', '#FFCB78', '#FB8C8C'])),
    soft(rays, COLOURS.white, 12, 0.22),
    sparkles([
      [340, -300, 56],
      [-370, -130, 40],
      [320, 350, 38],
      [-300, 360, 28],
    ]),
    lantern({
      metal: { ...gold, line: orange.line },
      globe: { ...gold, shade: '#FFDFA8', line: orange.line },
      inside,
      petal: { ...LOTUS_PETAL, tones: ['#FFE9C4', '#FFB0C8', '#F2508C'] },
      spread: 40,
    }),
  ];
}

export function lanternOff(): Drawing {
  const moonstone: Material = { base: '#58629F', shade: '#A5A2CE', light: '#9AA6DE', line: '#191C42' };
  const inside = [
    soft(oval([-60, -100], 130, 110), '#8696D6', 50, 0.55),
    gleam('-190,-50 -180,-160 -100,-204', 20, 0.35),
  ];
  // Keeps the lotus outline and veins but replaces the pink material as well as the tones, so line
  // and shading match the unlit globe.
  const petal = { ...LOTUS_PETAL, material: moonstone, tones: ['#37376E', '#555496', '#7671B4'] };
  return [
    ground('#2B2D5E', '#12132E'),
    lantern({ metal: { ...moonstone, base: '#7276AE' }, globe: moonstone, inside, petal, spread: 24 }),
  ];
}

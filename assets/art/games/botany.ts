import { form, soft } from '../kit/light';
import { COLOURS, MATERIALS, type Material } from '../kit/palette';
import { frill, oval, type Placement, type Point, place, polar, strand, symmetric } from '../kit/paths';
import { backdrop, type Drawing, fill, linear, radial, type Shape, stroke } from '../kit/svg';

const { leaf, gold, cocoa } = MATERIALS;

export const ORIGIN: Point = [0, 0];
export const DARK_LEAF: Material = { ...leaf, base: '#2F9470', light: '#8FDDB0', line: '#1B5A4B' };
export const BARK: Material = { ...cocoa, base: '#96604F' };

/** The same small unevenness on every run, from -1 to 1. */
export const wobble = (seed: number) => Math.sin(seed * 12.9898 + 4.1);

export const times = <T>(count: number, make: (index: number) => T) => Array.from({ length: count }, (_, i) => make(i));

/** Evenly spaced angles, starting at `first`. */
export const around = (count: number, first = 0) => times(count, (i) => first + (360 * i) / count);

/** Waves for `frill`: a soft ruffle and a leaf's teeth. */
export const ruffled = (length: number, depth: number) => (distance: number) =>
  depth * (Math.sin((distance / length) * 6.28) + 0.5 * Math.sin((distance / length) * 3.7 + 1));
const toothed = (distance: number) => 2.4 * Math.abs(((distance / 5.5) % 2) - 1);

type Finish = { inside?: Drawing; depth?: number; lineWidth?: number; shadow?: number };

/** A solid with the shadow that it throws on its neighbours, tinted by its own colour. */
export function solid(shape: Shape, material: Material, finish: Finish = {}): Drawing {
  const { inside, depth = 16, lineWidth = 7, shadow = 0.44 } = finish;
  const fallen = [shape].flat().map((path) => place(path, { at: [8, 13] }));
  return [shadow > 0 && soft(fallen, material.line, 14, shadow), form(shape, material, { depth, lineWidth, inside })];
}

/** A kind of petal or leaf. It stands on 0,0 and reaches 100 units up. */
export type Blade = Omit<Finish, 'inside'> & {
  shape: string;
  material: Material;
  /** From the foot to the tip. */
  tones?: string[];
  veins?: string[];
  veinColour?: string;
  marks?: (here: (path: string) => string) => Drawing;
};

export function blade(kind: Blade, placement: Placement): Drawing {
  const { shape, material, tones, veins = [], veinColour = material.line, marks } = kind;
  const { at = ORIGIN, scale = 1 } = placement;
  const here = (path: string) => place(path, placement);
  const brushed = veins.map((vein) => strand(here(vein), [5, 11, 1]));
  const inside = [
    tones && backdrop(radial(at, 100 * scale, tones)),
    fill(brushed, veinColour, kind.veinColour ? 0.6 : 0.3),
    marks?.(here),
  ];
  return solid(here(shape), material, { depth: 4 + scale * 3, ...kind, inside });
}

/** Blades around one point, none quite like its neighbour. */
export const whorl = (kind: Blade, angles: number[], { at, scale = 1, scaleX }: Placement) =>
  angles.map((angle) =>
    blade(kind, { at, scaleX, rotate: angle + 2 * wobble(angle), scale: scale * (1 + 0.03 * wobble(angle + scale)) }),
  );

export const THREE_VEINS = ['0,-8 0,-44 0,-78', '-3,-10 -18,-40 -14,-68', '3,-10 18,-40 14,-68'];
export const FAN_VEINS = [-30, -15, 0, 15, 30].map((rotate, i) =>
  place('0,-14 2,-44 0,-72', { rotate, scale: i % 2 ? 1.12 : 0.94 }),
);

/** One half of a leaf turns from the light, and its tip towards it. */
const folded = (here: (path: string) => string) => [
  soft(here(oval([-6, -84], 26, 34)), '#D9F5A0', 16, 0.4),
  fill(here('M 0,0 Q -4,-50 6,-102 L 50,-102 L 50,0 Z'), DARK_LEAF.line, 0.2),
];

const LEAF_SHAPE = 'M 0,0 C -30,-8 -40,-50 -14,-78 C -8,-86 0,-92 6,-102 C 14,-84 32,-68 31,-42 C 30,-20 18,-6 0,0';
export const LEAF: Blade = {
  shape: LEAF_SHAPE,
  marks: folded,
  material: leaf,
  veinColour: leaf.light,
  veins: [
    '0,0 -4,-50 4,-90',
    ...[-22, -42, -60].flatMap((y) => [`-1,${y} -12,${y - 6} -19,${y - 18}`, `-1,${y} 12,${y - 6} 20,${y - 17}`]),
  ],
};
export const GLOSSY_LEAF: Blade = { ...LEAF, material: DARK_LEAF, veinColour: DARK_LEAF.light };
export const TOOTHED_LEAF: Blade = { ...GLOSSY_LEAF, shape: frill(LEAF_SHAPE, toothed) };
export const SWORD_LEAF: Blade = {
  shape: 'M -4,0 C -16,-36 -10,-74 12,-100 C 8,-70 18,-36 4,0 Z',
  material: leaf,
  veinColour: leaf.light,
  veins: ['0,0 -3,-50 6,-86'],
  marks: folded,
  depth: 12,
};
export const SLIM_PETAL = symmetric('M 0,-100 C 9,-100 15,-88 15,-70 C 15,-44 8,-16 0,0');

export const stem = (spine: string, width = 26, material: Material = leaf) =>
  solid(strand(spine, [width, width * 1.15]), material, { depth: 8, lineWidth: 6, shadow: 0.2 });

/** Filaments from one point to each of `tips`, with a bead of pollen on every one. */
export function stamens(from: Point, tips: Point[], size: number, filament: string, pollen: Material = gold): Drawing {
  const threads = tips.map((tip) => `M ${from} L ${tip}`);
  const beads = tips.map((tip) => oval(tip, size));
  const glints = tips.map(([x, y]) => oval([x - size * 0.3, y - size * 0.3], size * 0.36));
  return [
    stroke(threads, filament, size * 0.55),
    stroke(beads, pollen.line, 6),
    fill(beads, pollen.base),
    fill(glints, pollen.light),
  ];
}

/** Florets packed as a flower packs them, each turned from the last by the golden angle. */
export const florets = (count: number, radius: number) =>
  times(count, (i) => polar(ORIGIN, radius * Math.sqrt((i + 0.5) / count), i * 137.508));

/** Paint that runs from the top of a piece to its bottom. */
export const wash = (top: number, bottom: number, tones: string[]) => backdrop(linear([0, top], [0, bottom], tones));

export const gleam = (spine: string, width = 22, opacity = 0.7) =>
  soft(strand(spine, [width * 0.3, width * 1.6, width * 0.2]), COLOURS.white, 3, opacity);

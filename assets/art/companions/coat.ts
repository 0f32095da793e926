import { emerge, form } from '../kit/light';
import { LINE_WIDTH, type Material } from '../kit/palette';
import { type Point, place, strand } from '../kit/paths';
import { type Drawing, fill, type Picture, type Shape, stroke } from '../kit/svg';

const TUFT =
  'M -46,24 C -52,-4 -46,-28 -32,-46 C -29,-36 -24,-29 -18,-24 C -16,-48 -2,-68 20,-78 C 14,-60 16,-44 22,-30 C 30,-38 40,-42 52,-42 C 42,-24 48,0 44,24 Z';

/** Three locks of fur, to be joined to an outline; a negative size sweeps them the other way. */
export const tuft = (at: Point, rotate: number, size = 1) =>
  place(TUFT, { at, rotate, scale: Math.abs(size), scaleX: Math.sign(size) });

/** Strokes of the brush that show how the fur lies. */
export const hairs = (spines: string[], colour: string, opacity = 0.45) =>
  fill(
    spines.map((spine) => strand(spine, [1, 10, 1])),
    colour,
    opacity,
  );

export function toes(at: Point, { line }: Material, rotate = 0): Drawing {
  const clefts = 'M -16,0 C -19,-8 -19,-16 -16,-24 M 16,0 C 19,-8 19,-16 16,-24';
  return stroke(place(clefts, { at, rotate }), line, LINE_WIDTH * 0.85, 0.85);
}

/** A leg or an arm, whose outline melts into the body between the two points of `joint`. */
export const limb = (shape: Shape, coat: Material, joint: [Point, Point], inside?: Drawing) =>
  emerge(...joint, form(shape, coat, { depth: 18, inside }));

/** A round tail, fluffy all around. */
export const PUFF =
  'M -8,-62 C 6,-76 30,-72 38,-54 C 60,-56 74,-36 66,-16 C 82,-2 78,24 58,32 C 58,54 36,68 16,60 C 0,76 -26,70 -34,52 C -58,52 -72,30 -62,10 C -76,-8 -68,-32 -48,-36 C -46,-56 -26,-68 -8,-62 Z';

export const posePictures = (name: string, poses: Record<string, () => Drawing>): Picture[] =>
  Object.entries(poses).map(([pose, draw]) => ({
    file: `mascots/${name}/${name}_${pose}_1024.png`,
    size: 1024,
    maxKb: 150,
    draw,
  }));

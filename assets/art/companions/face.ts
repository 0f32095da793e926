/*
 * Draws the faces that the companions share. What stays the same for one companion comes in as
 * features, and what changes with the pose as an expression. Eyes are drawn around their own 0,0
 * and then set on both sides of the head, while nose and mouth are a separate drawing that the
 * caller places. A turned head is made by moving and narrowing these same parts, not by other
 * shapes.
 */
import { soft } from '../kit/light';
import { COLOURS, MATERIALS } from '../kit/palette';
import { bothSides, oval, type Point, place, strand, symmetric } from '../kit/paths';
import { clip, type Drawing, fill, linear, move, stroke } from '../kit/svg';

/**
 * The state of a single eye. A wink needs two different eyes, so it exists only in the expression
 * and is resolved before an eye is drawn.
 */
type EyeState = 'open' | 'smiling' | 'asleep';

export type Expression = {
  eyes: EyeState | 'wink';
  laughing?: boolean;
  /** Three-quarter view, looking to the left. */
  turned?: boolean;
};

/** What makes a face one companion's own, in the coordinates of her head. */
export type Features = {
  /** The eye on the right of the picture. */
  eye: Point;
  /**
   * Scales the brow and the cheek as well, since they are moved together with the eye.
   */
  eyeScale: number;
  iris: [dark: string, middle: string, bright: string];
  brow: string;
};

const { ink, white, cheek } = COLOURS;
const OPENING = 'M -47,16 C -51,-24 -29,-54 2,-54 C 32,-54 53,-28 51,6 C 50,34 30,51 2,51 C -24,51 -44,39 -47,16 Z';
/**
 * Drawn for the eye on the right, with the lashes pointing outwards; the other eye gets them
 * mirrored.
 */
const LASHES: Record<EyeState, string[]> = {
  open: [
    'M -47,14 C -56,-28 -32,-63 2,-63 C 34,-63 58,-38 55,-4 C 54,4 52,10 50,14 C 50,-24 30,-48 2,-48 C -26,-48 -47,-24 -47,14 Z',
    strand('48,-20 60,-18 72,-30', [14, 9, 2]),
    strand('36,-42 48,-42 58,-54', [11, 7, 2]),
  ],
  smiling: [strand('-44,22 -28,-28 32,-30 50,20', [5, 18, 18, 7]), strand('40,4 54,6 66,-4', [10, 7, 2])],
  asleep: [
    strand('-46,10 -26,46 30,46 52,4', [4, 15, 17, 7]),
    strand('44,15 56,22 68,18', [9, 6, 2]),
    strand('31,28 40,39 52,41', [8, 5, 2]),
  ],
};

/** `side` mirrors the lids only: both eyes catch the light at their upper left. */
function eye(state: EyeState, side: number, { iris }: Features, gaze: number): Drawing {
  const sided = (path: string) => place(path, { scaleX: side });
  const lashes = fill(LASHES[state].map(sided), ink);
  // A closed eye is nothing but its lash line, so the ball and its lights are skipped.
  if (state !== 'open') return lashes;
  const ball = [
    fill(oval([0, 0], 46, 54), iris[0]),
    fill(oval([0, 0], 42, 48), linear([0, -30], [0, 48], iris)),
    soft(oval([3, 35], 24, 9), white, 5, 0.45),
    fill(oval([0, -5], 26, 32), ink),
  ];
  // The ball is clipped to the opening, but the lights are painted after the lashes and stay
  // whole. `side * 4` draws both irises towards the nose: -4 on the right, 4 on the left, before
  // the gaze is added.
  return [
    fill(sided(OPENING), white),
    clip(sided(OPENING), [move({ at: [gaze - side * 4, 0] }, ball), soft(oval([0, -54], 60, 24), ink, 6, 0.35)]),
    lashes,
    fill(oval([gaze - 15 - side * 3, -21], 15, 13, -35), white),
    fill(oval([gaze + 18 - side * 3, 17], 6), white, 0.9),
  ];
}

/** Eyes, brows and cheeks. A turned head carries them round to the left and narrows the far side. */
export function eyesAndCheeks(features: Features, { eyes, turned }: Expression): Drawing {
  const [x, y] = features.eye;
  return [-1, 1].map((side) => {
    const far = turned && side < 0;
    // With an eye at x = 102, the pair moves from -102 and 102 to about -145 and 31, so the middle
    // of the face shifts to the left.
    const turnedX = far ? -x * 1.42 : x * 0.3;
    const winking = side > 0 ? 'smiling' : 'open';
    return move({ at: [turned ? turnedX : x * side, y], scale: features.eyeScale, scaleX: far ? 0.72 : 1 }, [
      soft(oval([side * (far ? 34 : 42), 72], 42, 25), cheek, 11, 0.6),
      fill(place(strand('-14,-94 6,-101 26,-86', [8, 11, 3]), { scaleX: side }), features.brow),
      eye(eyes === 'wink' ? winking : eyes, side, features, turned ? -4 : 0),
    ]);
  });
}

const NOSE = symmetric('M 0,-11 C 10,-11 20,-10 20,-3 C 20,4 7,14 0,14');
const OPEN_MOUTH = symmetric('M 0,27 C 6,38 18,41 29,38 C 28,62 16,76 0,76');

/** Nose and mouth, with the nose at 0,0. */
export function snout({ laughing }: Expression, noseColour: string, noseScale = 1): Drawing {
  const lip = MATERIALS.cocoa.line;
  // The open mouth comes first, because the line of the lips must run over its upper edge.
  // `noseScale` enlarges the nose alone and leaves the mouth as it is.
  return [
    laughing && [
      fill(OPEN_MOUTH, MATERIALS.rose.line),
      clip(OPEN_MOUTH, fill(oval([0, 72], 24, 21), MATERIALS.pink.base)),
      stroke(OPEN_MOUTH, lip, 4),
    ],
    stroke(['M 0,10 L 0,25', ...bothSides('M 0,25 C 6,42 32,44 42,26')], lip, 5),
    move({ scale: noseScale }, [fill(NOSE, noseColour), soft(oval([-6, -5], 8, 3.5), white, 1.2, 0.7)]),
  ];
}

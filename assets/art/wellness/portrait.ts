import { castShadow, form, soft } from '../kit/light';
import { COLOURS, MATERIALS } from '../kit/palette';
import { bothSides, oval, place, ROUND_PETAL, strand, symmetric } from '../kit/paths';
import { clip, type Drawing, fill, move, type Picture, stroke } from '../kit/svg';

const { fawn, rose, gold, snow, cocoa } = MATERIALS;
const HAIR = { base: '#54304F', shade: '#B894B8', light: '#96628C', line: COLOURS.ink };
const SKIN = { ...fawn, base: '#F0BB90' };
/** She is shown at 80 points. */
const LINE = { lineWidth: 8 };

// Drawn around the middle of her face.
const MANE =
  'M 0,-300 C 150,-312 262,-206 262,-40 C 262,60 312,130 300,226 C 292,300 226,352 130,350 L -140,350 C -236,348 -300,296 -302,214 C -304,124 -260,60 -260,-40 C -260,-200 -150,-306 0,-300 Z';
const FACE = symmetric('M 0,-220 C 110,-220 186,-140 186,-14 C 186,110 92,212 0,212');
const FRINGE = [
  'M 34,-262 C -110,-290 -232,-180 -222,0 C -220,40 -206,70 -186,92 C -190,50 -184,10 -172,-24 C -80,-50 6,-104 40,-190 Z',
  'M 30,-262 C 150,-272 232,-160 222,0 C 220,40 206,70 186,92 C 190,44 184,0 170,-36 C 110,-66 60,-116 36,-190 Z',
];
const SHEEN = [
  strand('-30,-226 -120,-206 -176,-110', [3, 20, 3]),
  strand('-20,-182 -64,-130 -128,-96', [2, 11, 2]),
  strand('86,-212 146,-180 174,-112', [2, 13, 2]),
];
const NECK = symmetric('M 0,130 C 30,130 60,130 70,130 C 66,250 76,290 190,322 C 190,420 100,470 0,470');
const BLOUSE = symmetric('M 0,424 C 70,424 128,376 142,304 C 250,322 340,366 362,600 C 240,600 120,600 0,600');
const NECKLINE = 'M -142,310 C -128,382 -70,428 0,428 C 70,428 128,382 142,310';

const BROW = strand('44,-42 88,-66 134,-36', [10, 15, 4]);
const LASHES = [strand('42,16 62,54 114,54 140,14', [5, 19, 20, 8]), strand('128,28 144,36 160,28', [11, 8, 2])];
const LIPS = symmetric('M 0,136 C 12,126 28,134 50,126 C 40,154 22,166 0,166');

const features = (): Drawing => [
  soft(bothSides(oval([112, 92], 46, 30)), COLOURS.cheek, 14, 0.7),
  fill(bothSides(BROW), HAIR.base),
  fill(LASHES.flatMap(bothSides), COLOURS.ink),
  fill(strand('-18,88 0,104 18,88', [4, 11, 4]), cocoa.base, 0.8),
  fill(LIPS, rose.base),
  fill(strand('-54,124 0,166 54,124', [4, 9, 4]), rose.line),
];

function blossom(): Drawing {
  const at = [196, -160] as const;
  const petals = [10, 82, 154, 226, 298].map((rotate) => place(ROUND_PETAL, { at, rotate, scale: 0.96 }));
  return [
    castShadow(petals, 14, 0.4),
    petals.map((petal) => form(petal, snow, { depth: 10, lineWidth: 5 })),
    form(oval(at, 24), gold, { depth: 7, lineWidth: 4 }),
  ];
}

const tilted = (drawing: Drawing) => move({ at: [496, 436], rotate: -5, scale: 1.06 }, drawing);

/** A woman at rest, eyes closed. The disc behind her is the screen's, in the colour of its theme. */
export const PORTRAIT: Picture = {
  file: 'wellness/portrait.png',
  size: 320,
  maxKb: 40,
  draw: () =>
    clip(oval([500, 500], 500), [
      tilted(form(MANE, HAIR, { depth: 36, ...LINE })),
      move({ at: [504, 450] }, [
        form(NECK, SKIN, { ...LINE, inside: castShadow(FACE, 36, 0.45) }),
        form(BLOUSE, rose, { depth: 30, ...LINE, inside: stroke(NECKLINE, gold.base, 40) }),
      ]),
      tilted([
        form(FACE, SKIN, { depth: 18, ...LINE, inside: [castShadow(FRINGE, 16, 0.35), features()] }),
        bothSides(oval([186, 122], 20, 24)).map((earring) => form(earring, gold, { depth: 7, lineWidth: 4 })),
        fill(FRINGE, HAIR.base),
        fill(SHEEN, HAIR.light, 0.75),
        blossom(),
      ]),
    ]),
};

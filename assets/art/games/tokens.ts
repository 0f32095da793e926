/*
 * Draws a set of bold emblems, one per function, on a coloured ground. The usual path is to write
 * an outline, collect its surface markings in `inside`, and hand both to `solid` with a material.
 * Materials are often copied with a changed `base`, which keeps their shade and light tones. Parts
 * that repeat, such as segments, crystals and grains, are defined once around a foot at 0,0 and
 * then placed several times.
 */
import { COLOURS, MATERIALS } from '../kit/palette';
import { along, oval, PETAL, type Placement, place, polar, strand, symmetric } from '../kit/paths';
import { type Drawing, fill, move, stroke } from '../kit/svg';
import { around, BARK, type Blade, blade, gleam, LEAF, ORIGIN, solid, stem, times, wash, whorl } from './botany';
import { ground, sparkles } from './ground';

const { rose, orange, cream, violet, lilac, sky, gold } = MATERIALS;
/**
 * Spread this first and put overrides after it, as in `{ ...BOLD, depth: 44 }`; in the other order
 * the shared depth would win.
 */
const BOLD = { depth: 30, lineWidth: 9 };

/** A drop. */
export function iron(): Drawing {
  const drop = symmetric('M 0,-410 C 70,-270 280,-90 280,110 C 280,280 150,390 0,390');
  return [
    ground('#FFF5F5', '#FFC6CE'),
    solid(drop, { ...rose, base: '#E11D48' }, { ...BOLD, depth: 44, inside: gleam('-110,-130 -220,20 -190,170', 44) }),
  ];
}

/** A slice of orange. */
export function vitc(): Drawing {
  // Without outline or shadow, so that the cream disc alone separates the segments.
  const segment: Blade = {
    shape: symmetric('M 0,-100 C 12,-100 30,-98 30,-86 C 24,-64 8,-22 0,0'),
    material: orange,
    tones: ['#FFCB66', '#FF8A1E'],
    veins: ['-4,-34 -12,-60 -14,-80', '6,-44 12,-60 13,-76'],
    veinColour: orange.light,
    lineWidth: 0,
    shadow: 0,
  };
  // The rings nest: orange to 360, cream to 316, segments to 26 + 2.68 * 100 = 294. Using the same
  // angle for position and rotation points each foot at the centre, and nine of them stand 40
  // degrees apart.
  return [
    ground('#FFF8EC', '#FFD9A8'),
    whorl(LEAF, [28, 62], { at: [150, -170], scale: 3 }),
    solid(oval(ORIGIN, 360), { ...orange, base: '#FB8420' }, { ...BOLD, depth: 14 }),
    fill(oval(ORIGIN, 316), cream.base),
    around(9).map((rotate) => blade(segment, { at: polar(ORIGIN, 26, rotate), rotate, scale: 2.68 })),
  ];
}

/**
 * The foot is at 0,0, so `at` sets where a crystal stands: scale 7.5 at y 340 puts its tip at
 * -410.
 */
function crystal(placement: Placement): Drawing {
  // Outline and facets go through the same placement and stay aligned. Since points are moved
  // rather than the drawing, tilted crystals keep the common light direction and line width.
  const here = (path: string) => place(path, placement);
  const inside = [
    fill(here('M 0,-100 L -24,-74 L -16,0 L -6,0 L -9,-70 Z'), lilac.base),
    fill(here('M 0,-100 L 24,-74 L 16,0 L 7,0 L 10,-70 Z'), violet.line, 0.5),
    fill(here('M 0,-100 L -9,-70 L 10,-70 Z'), lilac.light, 0.85),
  ];
  return solid(here('M 0,-100 L 24,-74 L 16,0 L -16,0 L -24,-74 Z'), violet, { ...BOLD, depth: 8, inside });
}

/** A cluster of crystals. */
export const magnesium = (): Drawing => [
  ground('#5B36B5', '#271463'),
  crystal({ at: [-70, 300], rotate: -32, scale: 4.9 }),
  crystal({ at: [70, 300], rotate: 32, scale: 5.3 }),
  crystal({ at: [0, 340], scale: 7.5, scaleX: 0.85 }),
  sparkles([
    [250, -280, 60],
    [-270, -250, 40],
  ]),
];

/** A fish. */
export function omega3(): Drawing {
  // `fin.line` also outlines the body and draws the scales, so changing it recolours the whole
  // fish's linework.
  const fin = { ...sky, base: '#3E9BE0', line: '#1D5C99' };
  const body = 'M -400,10 C -320,-200 20,-250 250,0 C 40,240 -310,210 -400,10 Z';
  // Pairs fill three columns of two: `i` 3 gives column 1 and the lower row, at -10,34.
  const scales = times(6, (i) =>
    place('M 0,-36 Q 40,0 0,36', { at: [-90 + Math.floor(i / 2) * 80, (i % 2) * 84 - 50] }),
  );
  const inside = [
    wash(-170, 170, ['#5DB6F0', sky.base, '#FFFFFF']),
    stroke([...scales, 'M -190,-130 Q -120,0 -190,130', 'M -390,30 Q -350,56 -320,40'], fin.line, 9, 0.55),
    fill(oval([-272, -30], 28), COLOURS.ink),
    fill(oval([-281, -40], 10), COLOURS.white),
  ];
  // Tail and fins come before the body, which covers the places where they join.
  return [
    ground('#1F8FD6', '#0A4A8C'),
    solid(
      'M 190,0 C 250,-110 330,-170 410,-180 C 390,-100 370,-40 340,0 C 370,40 390,100 410,180 C 330,170 250,110 190,0 Z',
      fin,
    ),
    solid(
      [
        'M -170,-150 C -110,-260 0,-290 90,-270 C 70,-210 80,-160 110,-100 Z',
        'M -100,150 C -70,230 0,260 60,250 C 40,200 40,170 60,120 Z',
      ],
      fin,
    ),
    solid(body, { ...sky, line: fin.line }, { ...BOLD, inside }),
    stroke([oval([-330, -220], 26), oval([-260, -310], 36)], COLOURS.white, 9, 0.7),
  ];
}

/** A banana. */
export function potassium(): Drawing {
  const fruit =
    'M 196,-380 L 270,-366 C 260,-320 262,-280 290,-240 C 400,-20 260,330 -90,340 C -220,340 -330,290 -380,210 L -366,160 C -100,180 170,60 190,-240 C 204,-280 204,-330 196,-380 Z';
  // The brown ovals are larger than the ends they colour; being cut to the fruit, they leave just
  // its two tips brown.
  const inside = [
    stroke('M 240,-250 C 300,60 20,330 -366,190', gold.line, 9, 0.5),
    fill([oval([236, -384], 70, 44), oval([-384, 184], 44, 60)], BARK.base),
    gleam('190,-60 100,140 -120,196', 20),
  ];
  return [
    ground('#3CC493', '#067A58'),
    move({ at: [-10, 0] }, solid(fruit, { ...gold, base: '#FFDE55' }, { ...BOLD, inside })),
  ];
}

/** An ear of wheat. */
export function b6(): Drawing {
  const spine = '0,-230 0,100 0,480';
  const grain: Blade = {
    shape: PETAL,
    material: { ...gold, base: '#FFDC85', line: '#8F4F10' },
    veins: ['0,-16 0,-70'],
    lineWidth: 8,
  };
  // The ear is built upright and then turned as a whole, so the positions inside ignore the 32
  // degrees.
  return [
    ground('#C9781E', '#7A3C12'),
    move({ rotate: 32 }, [
      stem(spine, 24, gold),
      blade(grain, { at: [0, -210], scale: 2, scaleX: 0.75 }),
      times(4, (i) => {
        // Steps down the stem at 0.1, 0.29, 0.48 and 0.67 of the curve, from about y -163 to 235.
        // Going downwards lets a lower pair of grains cover the feet of the pair above.
        const at = along(spine, 0.1 + i * 0.19);
        // At 340 long the awns outreach the grains, which rise 210, and they are painted first so
        // that only their ends stick out.
        const awns = [-1, 1].map((side) => strand(`${at} ${polar(at, 340, side * 36)}`, [16, 4]));
        return [fill(awns, gold.light), whorl(grain, [-40, 40], { at, scale: 2.1, scaleX: 0.72 })];
      }),
    ]),
  ];
}

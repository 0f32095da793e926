/*
 * Draws the app's mark around 0,0, in full colour or as a white silhouette. Both use the same
 * outlines, so a change to a petal or to the moon reaches each of them. Shapes are painted from
 * back to front: moon, petals, heart. Placing the mark in a picture is a separate, last step.
 */
import { castShadow, form, soft } from '../kit/light';
import { COLOURS, MATERIALS } from '../kit/palette';
import { flip, HEART, oval, place, polar, symmetric } from '../kit/paths';
import { backdrop, type Drawing, fill, linear, mask, move, radial, stroke } from '../kit/svg';

const { white, berry } = COLOURS;
const { blush, pink, gold, rose } = MATERIALS;

/** The mark: a lotus with a heart at its centre, resting in the moon of the month. Drawn around 0,0. */
const MOON =
  'M -322,-134 C -414,96 -250,356 0,356 C 250,356 414,96 322,-134 C 366,90 212,272 0,272 C -212,272 -366,90 -322,-134 Z';
const FRONT_PETAL = symmetric('M 0,-232 C 34,-164 122,-92 122,22 C 122,108 56,172 0,196');
const INNER_PETAL = 'M 0,196 C -30,50 60,-110 206,-150 C 250,0 190,180 0,196 Z';
const OUTER_PETAL = 'M 0,196 C 30,60 170,-16 290,4 C 268,140 140,236 0,196 Z';
const CENTRE = place(HEART, { at: [0, 30], scale: 0.62 });
/**
 * Angle 0 points straight up, so the discs arch over the petals. The middle one spans y = -371 to
 * -309, clear of the front petal's tip at -232.
 */
const PHASES = (
  [
    [-50, 16],
    [-27, 23],
    [0, 31],
    [27, 23],
    [50, 16],
  ] as const
).map(([angle, size]) => oval(polar([0, 0], 340, angle), size));

/**
 * Back to front: later petals cover earlier ones, and the silhouette cuts its gaps in this same
 * order.
 */
const PETALS = [
  { shapes: [flip(OUTER_PETAL), OUTER_PETAL], colours: [blush.base, pink.base] },
  { shapes: [flip(INNER_PETAL), INNER_PETAL], colours: [blush.light, '#FDB0C6'] },
  { shapes: [FRONT_PETAL], colours: [white, white, blush.base] },
];

export function emblem(withPhases = true): Drawing {
  const moonlight = linear([-300, -100], [260, 340], [gold.light, '#FFDF8E', '#F9B949']);
  return [
    castShadow(MOON, 14, 0.4),
    fill(withPhases ? [MOON, ...PHASES] : MOON, moonlight),
    PETALS.map(({ shapes, colours }) =>
      shapes.map((shape) => [
        soft(place(shape, { at: [5, 8] }), rose.line, 11, 0.42),
        form(shape, blush, { lineWidth: 0, depth: 16, inside: backdrop(linear([0, -160], [0, 210], colours)) }),
      ]),
    ),
    fill(CENTRE, linear([-40, -40], [40, 100], ['#FB6F92', berry])),
    soft(oval([-34, 4], 14, 8, -40), white, 2, 0.7),
  ];
}

/** The mark in white alone, its petals parted by gaps: the system tints it. */
export function silhouette(): Drawing {
  // The black stroke reaches 20 units beyond the petal's edge, and the white fill wins back the
  // inside. That leaves a gap where the petal crosses a shape painted before it.
  const petals = PETALS.flatMap(({ shapes }) => shapes).map((shape) => [
    stroke(shape, '#000000', 40),
    fill(shape, white),
  ]);
  return mask([fill([MOON, ...PHASES], white), petals, fill(CENTRE, '#000000')], backdrop(white));
}

export const sky = (colours: string[]) => backdrop(radial([230, 130], 1080, colours));
export const ROSE_SKY = sky(['#FA7A9E', '#D9285F', '#8E1659']);

export const centred = (scale: number, drawing: Drawing) => move({ at: [500, 500], scale }, drawing);

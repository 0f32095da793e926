import { castShadow, form, soft } from '../kit/light';
import { COLOURS, MATERIALS } from '../kit/palette';
import { flip, oval, place, polar, symmetric } from '../kit/paths';
import { backdrop, type Drawing, fill, linear, mask, move, radial, stroke } from '../kit/svg';

const { white, berry } = COLOURS;
const { blush, pink, gold, rose } = MATERIALS;

/** The mark: a lotus with a drop at its heart, resting in the moon of the month. Drawn around 0,0. */
const MOON =
  'M -322,-150 C -420,70 -270,356 0,356 C 270,356 420,70 322,-150 C 366,60 226,262 0,262 C -226,262 -366,60 -322,-150 Z';
const HEART_PETAL = symmetric('M 0,-232 C 34,-164 122,-92 122,22 C 122,108 56,172 0,196');
const INNER_PETAL = 'M 0,196 C -20,60 60,-96 212,-134 C 262,20 190,184 0,196 Z';
const OUTER_PETAL = 'M 0,196 C 50,80 170,16 286,34 C 250,160 130,232 0,196 Z';
const DROP = symmetric('M 0,-66 C 16,-28 52,4 52,46 C 52,78 28,100 0,100');
const PHASES = (
  [
    [-48, 13],
    [-25, 20],
    [0, 28],
    [25, 20],
    [48, 13],
  ] as const
).map(([angle, size]) => oval(polar([0, 0], 336, angle), size));

const PETALS = [
  { shapes: [flip(OUTER_PETAL), OUTER_PETAL], colours: [blush.base, pink.base] },
  { shapes: [flip(INNER_PETAL), INNER_PETAL], colours: [blush.light, '#FDB0C6'] },
  { shapes: [HEART_PETAL], colours: [white, white, blush.base] },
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
    fill(DROP, linear([-40, -40], [40, 100], ['#FB6F92', berry])),
    soft(oval([-22, 40], 9, 20, 12), white, 2, 0.7),
  ];
}

/** The mark in white alone, its petals parted by gaps: the system tints it. */
export function silhouette(): Drawing {
  const petals = PETALS.flatMap(({ shapes }) => shapes).map((shape) => [
    stroke(shape, '#000000', 40),
    fill(shape, white),
  ]);
  return mask([fill([MOON, ...PHASES], white), petals, fill(DROP, '#000000')], backdrop(white));
}

export const sky = (colours: string[]) => backdrop(radial([230, 130], 1080, colours));
export const ROSE_SKY = sky(['#FA7A9E', '#D9285F', '#8E1659']);

export const centred = (scale: number, drawing: Drawing) => move({ at: [500, 500], scale }, drawing);

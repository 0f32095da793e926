/*
 * Composes the brand pictures: the round logo, its two seasonal versions, and the icons for
 * launcher, browser and notifications. Each one lays the shared mark over a sky, or leaves it
 * bare, in coordinates whose middle is 500,500. Lists run from back to front, so the order of the
 * entries decides what hides what. The table at the end ties each drawing to its file, its size
 * and its limit in kilobytes.
 */
import { castShadow, form, soft } from '../kit/light';
import { COLOURS, MATERIALS } from '../kit/palette';
import { oval, type Point, place, polar, SPARKLE, strand, symmetric } from '../kit/paths';
import { clip, type Drawing, fill, linear, move, type Picture, stroke } from '../kit/svg';
import { centred, emblem, ROSE_SKY, silhouette, sky } from './emblem';

const { white, night, dusk, plum } = COLOURS;
const { snow, rose, leaf, gold, pink, lilac } = MATERIALS;

/** Screens show the logo bare and in round frames, so everything stays inside the disc. */
const disc = (drawing: Drawing) => clip(oval([500, 500], 498), drawing);
/**
 * At 1.1 the top disc of the mark ends 371 * 1.1 = 408 units above the middle, within the radius
 * of 498.
 */
const logo = () => disc([ROSE_SKY, centred(1.1, emblem())]);

const HOLLY = symmetric(
  'M 0,-150 C 6,-128 20,-116 40,-116 C 32,-96 38,-80 54,-70 C 38,-58 34,-44 40,-26 C 20,-26 8,-16 0,0',
);

/**
 * The leaves turn about their base at 0,0, and the berries come last to cover the place where they
 * meet.
 */
function holly(at: Point): Drawing {
  const berries = [oval([-24, -6], 27), oval([24, -8], 27), oval([0, 28], 27)];
  return move({ at }, [
    [-88, 88].map((rotate) => [
      form(place(HOLLY, { rotate, scale: 1.15 }), leaf, { depth: 14 }),
      stroke(place('M 0,-20 L 0,-140', { rotate }), leaf.light, 5),
    ]),
    berries.map((berry) => form(berry, rose, { depth: 12 })),
  ]);
}

function winterHat(): Drawing {
  const cap =
    'M -96,0 C -84,-100 -20,-176 62,-166 C 130,-158 170,-100 176,-46 C 150,-70 122,-86 92,-88 C 98,-60 100,-30 96,0 Z';
  // The brim is painted after the cap and hides its open lower edge. The bobble shares the brim's
  // outline and sits on the cap's drooping tip near 176,-46.
  const brim = strand('-92,8 0,-22 94,8', [66, 72, 66]);
  return move({ at: [512, 290], rotate: 8 }, [
    castShadow(brim, 14, 0.4),
    form(cap, rose, { lineWidth: 0 }),
    form([brim, oval([178, -36], 38)], snow, { depth: 18, lineWidth: 0 }),
  ]);
}

function christmasLogo(): Drawing {
  const flakes = [
    [170, 250, 15],
    [262, 150, 11],
    [330, 252, 13],
    [410, 80, 12],
    [740, 130, 11],
    [812, 244, 14],
    [60, 460, 12],
    [944, 470, 12],
    [90, 640, 9],
    [910, 650, 10],
  ] as const;
  const drift = 'M 0,800 C 180,760 300,880 500,870 C 700,860 820,770 1000,810 L 1000,1000 L 0,1000 Z';
  // The mark goes without its row of discs, since the middle one would stand at y = 500 - 340 *
  // 1.1 = 126, just where the hat rises. The disc also trims the drift, which is drawn out to the
  // corners.
  return disc([
    sky(['#35A583', '#106B58', '#0A3B3F']),
    fill(
      flakes.map(([x, y, size]) => oval([x, y], size)),
      white,
      0.9,
    ),
    fill(drift, linear([0, 820], [0, 1000], ['#EAF6FC', '#8FC3E0'])),
    centred(1.1, emblem(false)),
    winterHat(),
    holly([500, 836]),
  ]);
}

function firework(at: Point, radius: number, colour: string): Drawing {
  const angles = Array.from({ length: 12 }, (_, i) => i * 30);
  // A ray is drawn for a radius of 100 and scaled: with radius 122 it runs from 32 to 98 units.
  // The white dots then sit at 122, turned by 15 degrees so that they fall between the rays.
  const ray = (angle: number) => place(strand('0,-26 0,-80', [2, 12]), { at, rotate: angle, scale: radius / 100 });
  return [
    soft(oval(at, radius * 0.14), colour, radius * 0.08),
    fill(angles.map(ray), colour),
    fill(
      angles.map((angle) => oval(polar(at, radius, angle + 15), radius * 0.05)),
      white,
    ),
  ];
}

function newYearLogo(): Drawing {
  const stars = [
    [84, 480, 0.3],
    [918, 490, 0.3],
    [160, 740, 0.2],
    [838, 750, 0.2],
    [500, 944, 0.22],
  ] as const;
  return disc([
    sky([plum, dusk, night]),
    firework([304, 208], 122, gold.base),
    firework([696, 206], 116, pink.base),
    firework([500, 150], 62, lilac.base),
    fill(
      stars.map(([x, y, scale]) => place(SPARKLE, { at: [x, y], scale })),
      gold.light,
    ),
    centred(1.1, emblem(false)),
  ]);
}

export const BRAND: Picture[] = [
  { file: 'logo.png', size: 420, maxKb: 40, draw: logo },
  { file: 'logo_christmas.png', size: 420, maxKb: 50, draw: christmasLogo },
  { file: 'logo_newyear.png', size: 420, maxKb: 50, draw: newYearLogo },
  { file: 'splash.png', size: 560, maxKb: 70, draw: logo },
  { file: 'favicon.png', size: 64, maxKb: 6, draw: logo },
  { file: 'icon.png', size: 1024, maxKb: 200, draw: () => [ROSE_SKY, centred(1.08, emblem())] },
  // A launcher may cut away all but the middle 61 % of the adaptive layers.
  { file: 'adaptive-icon-foreground.png', size: 432, maxKb: 40, draw: () => centred(0.73, emblem()) },
  { file: 'adaptive-icon-background.png', size: 432, maxKb: 60, draw: () => ROSE_SKY },
  { file: 'adaptive-icon-monochrome.png', size: 432, maxKb: 10, draw: () => centred(0.73, silhouette()) },
  { file: 'notification-icon.png', size: 96, maxKb: 4, draw: () => centred(1.28, silhouette()) },
];

import { castShadow, emerge, form, soft } from '../kit/light';
import { MATERIALS, type Material } from '../kit/palette';
import {
  bothSides,
  oval,
  PETAL,
  type Placement,
  type Point,
  place,
  polar,
  ROUND_PETAL,
  strand,
  symmetric,
} from '../kit/paths';
import { type Drawing, fill, linear, move, radial } from '../kit/svg';
import { hairs, limb, posePictures, tuft } from './coat';
import { type Expression, eyesAndCheeks, type Features, snout } from './face';

const { fawn, cream, cocoa, blush, pink, gold, leaf } = MATERIALS;
const FAR_SIDE = { ...fawn, base: '#CF9069', light: fawn.base };
const SADDLE = '#C97F55';
const FEATURES: Features = { eye: [92, 14], eyeScale: 0.94, iris: ['#3E2024', '#7E4428', '#E8AE62'], brow: '#A8674A' };

const SKULL = symmetric(
  'M 0,-168 C 90,-168 158,-126 178,-50 C 184,-26 188,-6 194,12 C 198,24 206,34 216,40 C 211,47 204,51 197,52 C 198,61 200,68 204,74 C 196,80 188,82 180,82 C 160,118 116,136 76,152 C 52,164 30,174 0,174',
);
const TURNED_SKULL =
  'M 0,-168 C 96,-168 162,-124 180,-50 C 186,-26 188,-6 192,12 C 196,24 202,34 212,40 C 207,47 200,51 193,52 C 194,61 196,68 200,74 C 192,80 184,82 176,82 C 144,140 50,166 -50,168 C -120,170 -186,152 -204,112 C -214,88 -204,68 -188,54 C -176,42 -176,20 -176,-10 C -174,-104 -106,-168 0,-168 Z';
/** Stands on 0,0 and points up. */
const EAR = 'M -30,20 C -84,-40 -84,-150 -8,-236 C -2,-242 5,-242 10,-235 C 78,-150 82,-44 30,20 Z';
const INNER_EAR =
  'M -20,-22 C -52,-66 -48,-140 1,-198 C 46,-140 50,-68 20,-22 C 22,-38 20,-52 15,-64 C 12,-56 9,-51 5,-48 C 5,-64 2,-78 -5,-90 C -7,-72 -11,-58 -14,-50 C -18,-54 -21,-58 -23,-63 C -25,-48 -24,-34 -20,-22 Z';

function ear(placement: Placement): Drawing {
  const here = (path: string) => place(path, placement);
  const inside = [
    soft(here(oval([0, -250], 70, 60)), cocoa.base, 16, 0.7),
    soft(here(place(PETAL, { at: [0, 6], scale: 2.2, scaleX: 0.76 })), cream.base, 3),
    fill(here(INNER_EAR), radial(placement.at ?? [0, 0], 200, ['#E9738B', '#F7A3AE', blush.base])),
  ];
  return form(here(EAR), fawn, { depth: 16, inside });
}

function blossom(at: Point, scale: number, material: Material): Drawing {
  const angles = [10, 82, 154, 226, 298];
  const inside = soft(oval(at, 40 * scale), pink.base, 14 * scale);
  return [
    angles.map((rotate) =>
      form(place(ROUND_PETAL, { at, rotate, scale, scaleX: 1.15 }), material, {
        depth: 12 * scale,
        inside,
        lineWidth: 3.5,
      }),
    ),
    form(oval(at, 19 * scale), gold, { depth: 8 * scale, lineWidth: 3 }),
    fill(
      angles.map((angle) => oval(polar(at, 40 * scale, angle), 6 * scale)),
      gold.light,
    ),
  ];
}

const SPRIG = [
  [-96, 30].map((rotate) =>
    form(place(PETAL, { rotate, scale: 1.02, scaleX: 0.8 }), leaf, { depth: 10, lineWidth: 3.5 }),
  ),
  blossom([-36, 54], 0.33, { ...blush, base: blush.light }),
  blossom([56, -28], 0.3, pink),
  blossom([0, 0], 0.56, blush),
];

type Dapple = [x: number, y: number, size: number];
const dapples = (spots: Dapple[]) =>
  soft(
    spots.map(([x, y, size]) => oval([x, y], size, size * 0.76, x * 7)),
    cream.base,
    1.2,
    0.95,
  );

/** `perk` raises the ears, in degrees. */
function head(placement: Placement, expression: Expression, perk = 0): Drawing {
  const { turned } = expression;
  const middle = turned ? -78 : 0;
  const eyePatches = turned ? [oval([30, 16], 68, 72), oval([-134, 16], 48, 70)] : bothSides(oval([94, 16], 66, 72));
  const inside = [
    soft(
      strand(`${middle / 3},-190 ${middle * 0.6},-80 ${middle * 0.8},30 ${middle * 1.6},66`, [240, 90, 30, 44]),
      SADDLE,
      16,
      0.85,
    ),
    soft(eyePatches, cream.base, 9, 0.75),
    soft(place(MUZZLE, { at: [middle * 1.5, 0], scaleX: turned ? 1.3 : 1 }), cream.base, 7),
    move(
      { at: [middle * 0.6, 0] },
      dapples([
        [0, -108, 13],
        [-30, -84, 9],
        [30, -84, 9],
        [0, -66, 7],
      ]),
    ),
    eyesAndCheeks(FEATURES, expression),
  ];
  return move(placement, [
    ear({ at: [turned ? -96 : -132, -96], rotate: perk - (turned ? 38 : 54), scaleX: turned ? 0.8 : 1 }),
    ear({ at: [126, -96], rotate: 54 - perk }),
    form([turned ? TURNED_SKULL : SKULL, tuft([middle / 3, -152], 14, 0.8)], fawn, { depth: 28, inside }),
    move(
      { at: turned ? [-146, 86] : [0, 88], scale: 0.84, rotate: turned ? 4 : 0 },
      snout(expression, cocoa.line, 1.6),
    ),
    move({ at: [turned ? -104 : -122, -126] }, SPRIG),
  ]);
}

const MUZZLE = symmetric('M 0,62 C 40,58 60,74 110,72 C 150,70 190,56 230,50 C 220,160 100,210 0,210');
const TAIL =
  'M -26,20 C -52,-20 -36,-84 22,-122 C 22,-110 25,-102 30,-96 C 36,-102 42,-106 50,-108 C 66,-50 52,0 10,30 Z';

function tail(placement: Placement): Drawing {
  const inside = soft(place(oval([52, -40], 42, 96), placement), cream.base, 5);
  return form(place(TAIL, placement), fawn, { depth: 12, inside });
}

/** The pale throat, under the shadow of the chin. */
function bib(placement: Placement): Drawing {
  const fur =
    'M -66,-50 C -84,10 -76,56 -56,86 C -52,78 -47,73 -42,70 C -36,100 -20,126 2,142 C 22,124 36,98 40,70 C 46,74 51,79 54,86 C 76,54 82,8 66,-50 Z';
  return move(placement, [
    soft(fur, cream.base, 1.5),
    hairs(['-20,36 -20,58 -10,80', '22,30 24,48 18,68'], cream.line, 0.35),
    castShadow(oval([0, -40], 150, 44), 18, 0.3),
  ]);
}

const hoof = (at: Point, rotate = 0) =>
  move({ at, rotate }, [
    soft(oval([0, -44], 56, 30), cream.base, 12, 0.75),
    fill('M -60,-28 Q 0,-48 60,-28 L 60,30 L -60,30 Z', linear([-30, -40], [30, 0], [cocoa.base, cocoa.line])),
    hairs(['-4,-22 -6,-8 -4,8'], cocoa.light, 0.8),
  ]);

/** Legs stand on 0,0. */
const FORELEG =
  'M -52,-250 C -50,-190 -30,-150 -29,-112 C -30,-90 -24,-70 -25,-48 C -30,-34 -36,-18 -35,-6 C -30,3 26,3 31,-6 C 32,-20 28,-36 25,-48 C 25,-76 32,-96 33,-116 C 38,-160 56,-200 56,-250 Z';
const HIND_LEG =
  'M -100,-280 C -116,-210 -76,-160 -30,-124 C -18,-104 -24,-72 -26,-48 C -30,-34 -36,-18 -35,-6 C -30,3 26,3 31,-6 C 32,-20 28,-36 26,-48 C 28,-76 44,-104 42,-128 C 40,-146 34,-156 40,-180 C 50,-214 52,-250 40,-280 Z';

function leg(shape: string, at: Point, rotate = 0, coat: Material = fawn): Drawing {
  const joint: [Point, Point] = [polar(at, 240, rotate), polar(at, 176, rotate)];
  return limb(place(shape, { at, rotate }), coat, joint, hoof(at, rotate));
}

const TORSO =
  'M 440,560 C 436,620 404,660 410,724 C 416,790 470,822 550,822 C 610,824 650,812 700,806 C 770,800 812,760 806,706 C 800,648 744,628 680,636 C 630,642 606,620 602,560 Z';
const BACK = [
  soft(oval([720, 640], 140, 62), SADDLE, 20, 0.9),
  dapples([
    [636, 676, 13],
    [684, 664, 15],
    [734, 668, 14],
    [772, 696, 12],
    [664, 712, 11],
    [712, 704, 13],
    [748, 732, 10],
    [614, 716, 8],
  ]),
];

function torso(): Drawing {
  const inside = [soft(oval([600, 836], 110, 36), cream.base, 10), BACK, bib({ at: [488, 630], rotate: 6 })];
  return [tail({ at: [790, 672], rotate: 26 }), form(TORSO, fawn, { depth: 26, inside })];
}

function side(): Drawing {
  return [
    leg(HIND_LEG, [690, 946], 8, FAR_SIDE),
    leg(FORELEG, [548, 946], -8, FAR_SIDE),
    torso(),
    leg(HIND_LEG, [776, 956], -2),
    leg(FORELEG, [462, 956], 4),
    head({ at: [522, 432], rotate: 4 }, { eyes: 'open', turned: true }, 8),
  ];
}

function prancing(): Drawing {
  const raised = [strand('480,730 420,740 356,752', [104, 70, 58]), strand('356,752 344,800 372,850', [58, 48, 62])];
  return [
    leg(HIND_LEG, [694, 940], 4, FAR_SIDE),
    form(raised, fawn, { depth: 14, inside: hoof([384, 876], -26) }),
    move({ at: [-78, 72], rotate: -7 }, torso()),
    leg(HIND_LEG, [856, 890], -26),
    leg(FORELEG, [520, 958], 0),
    head({ at: [522, 428], rotate: -6 }, { eyes: 'smiling', laughing: true }, 12),
  ];
}

function front(): Drawing {
  const chest = symmetric('M 0,550 C 40,550 76,556 84,600 C 92,650 116,690 114,750 C 112,810 60,836 0,836');
  const rump = symmetric('M 0,640 C 90,640 160,680 160,756 C 160,810 100,830 0,830');
  const spots = dapples([
    [128, 716, 11],
    [142, 756, 9],
    [-128, 716, 11],
    [-142, 756, 9],
  ]);
  return [
    move({ at: [522, 0] }, [
      tail({ at: [130, 704], rotate: 38 }),
      leg(FORELEG, [-126, 936], 5, FAR_SIDE),
      leg(FORELEG, [126, 936], -5, FAR_SIDE),
      form(rump, FAR_SIDE, { inside: spots }),
      form(chest, fawn, { inside: soft(oval([0, 800], 30, 70), cream.base, 12) }),
      leg(FORELEG, [-52, 958], -1),
      leg(FORELEG, [52, 958], 1),
      emerge([0, 570], [0, 590], bib({ at: [0, 636], scaleX: 0.92 })),
    ]),
    head({ at: [526, 430], rotate: 2 }, { eyes: 'open' }, 6),
  ];
}

function resting(): Drawing {
  const body =
    'M 436,560 C 430,630 376,690 378,780 C 380,860 440,900 540,902 L 740,902 C 830,898 866,840 854,774 C 840,696 760,664 680,672 C 630,676 608,630 604,560 Z';
  const haunch = 'M 650,830 C 650,760 720,730 780,748 C 870,780 870,890 780,904 C 710,912 650,890 650,830 Z';
  const inside = [move({ at: [20, 44] }, BACK), bib({ at: [490, 646], rotate: 8, scale: 1.15 })];
  return [
    tail({ at: [836, 756], rotate: 30 }),
    form(strand('440,830 340,840 300,880 250,884', [96, 66, 52, 58]), FAR_SIDE, {
      depth: 14,
      inside: hoof([222, 886], 88),
    }),
    form(body, fawn, { depth: 34, inside }),
    limb(
      haunch,
      fawn,
      [
        [790, 750],
        [730, 830],
      ],
      dapples([
        [790, 812, 12],
        [748, 826, 9],
      ]),
    ),
    limb(
      strand('810,884 740,906 650,902', [60, 52, 58]),
      fawn,
      [
        [820, 880],
        [760, 890],
      ],
      hoof([622, 902], 90),
    ),
    limb(
      [strand('520,800 470,860 404,884', [120, 86, 70]), strand('404,888 470,908 544,904', [66, 50, 58])],
      fawn,
      [
        [510, 790],
        [480, 850],
      ],
      [hoof([572, 904], -90), hairs(['424,878 460,880 500,874'], fawn.line, 0.9)],
    ),
    head({ at: [520, 434], rotate: -5 }, { eyes: 'asleep' }, -6),
  ];
}

export const ROSIE = posePictures('rosie', { isolated: resting, front, standing: prancing, side });

/*
 * Draws the dappled companion with hooves in four poses. Heads, legs, tail and blossoms are built
 * around their own origins, while the bodies are written in picture coordinates. A pose stacks
 * them from back to front: the far legs lie behind the body, and the head comes last. Markings are
 * handed to `form` along with an outline, so where an outline is moved or turned, its markings
 * must be given the same placement.
 */
import { emerge, form, soft } from '../kit/light';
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
/**
 * For limbs on the side away from the viewer: fawn with a darker base, and with the usual base as
 * its light tone, so that they recede behind the near ones.
 */
const FAR_SIDE = { ...fawn, base: '#CF9069', light: fawn.base };
const SADDLE = '#C97F55';
const FEATURES: Features = { eye: [98, 22], eyeScale: 0.98, iris: ['#3E2024', '#7E4428', '#E8AE62'], brow: '#A8674A' };

const SKULL = symmetric(
  'M 0,-168 C 98,-168 170,-126 190,-50 C 196,-26 200,-6 207,12 C 213,28 216,44 214,62 C 211,59 208,57 205,56 C 204,74 198,88 188,100 C 187,97 186,94 184,92 C 160,130 116,148 76,160 C 52,168 30,176 0,176',
);
const TURNED_SKULL =
  'M 0,-168 C 102,-168 172,-124 190,-50 C 196,-26 199,-6 204,12 C 209,28 212,44 210,62 C 207,59 204,57 201,56 C 200,74 194,88 184,100 C 183,97 182,94 180,92 C 144,152 50,176 -44,172 C -90,170 -128,160 -152,138 C -180,116 -200,86 -199,54 C -198,32 -192,16 -191,-10 C -186,-106 -114,-168 0,-168 Z';
/** Stands on 0,0 and points up. */
const EAR = 'M -30,20 C -94,-36 -92,-156 -14,-226 C -4,-235 6,-235 15,-225 C 86,-154 90,-42 30,20 Z';
/**
 * The jagged lower edge lets the cream beneath it show as tufts of fur.
 */
const INNER_EAR =
  'M -20,-22 C -58,-66 -52,-140 1,-190 C 50,-140 56,-68 20,-22 C 22,-38 20,-52 15,-64 C 12,-56 9,-51 5,-48 C 5,-64 2,-78 -5,-90 C -7,-72 -11,-58 -14,-50 C -18,-54 -21,-58 -23,-63 C -25,-48 -24,-34 -20,-22 Z';

function ear(placement: Placement): Drawing {
  const here = (path: string) => place(path, placement);
  // The gradient isn't placed by `here`, so its centre has to be the root of the ear in the head's
  // coordinates. That is `at`, or 0,0 for a placement without one.
  const inside = [
    soft(here(oval([0, -250], 70, 60)), cocoa.base, 16, 0.7),
    soft(here(place(PETAL, { at: [0, 6], scale: 2.14, scaleX: 0.84 })), cream.base, 3),
    fill(here(INNER_EAR), radial(placement.at ?? [0, 0], 200, ['#E9738B', '#F7A3AE', blush.base])),
  ];
  return form(here(EAR), fawn, { depth: 16, inside });
}

function blossom(at: Point, scale: number, material: Material): Drawing {
  const angles = [10, 82, 154, 226, 298];
  // Blur and depth are multiplied by `scale` too, since each shape is scaled on its own and not
  // the finished blossom. Line widths stay fixed, so small blossoms keep a visible outline.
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

/**
 * Built once, when the module loads, and reused by each head. The largest blossom is last and
 * covers the ends of the leaves and the edges of the smaller ones.
 */
const SPRIG = [
  [-96, 30].map((rotate) =>
    form(place(PETAL, { rotate, scale: 1.02, scaleX: 0.8 }), leaf, { depth: 10, lineWidth: 3.5 }),
  ),
  blossom([-36, 54], 0.33, { ...blush, base: blush.light }),
  blossom([56, -28], 0.3, pink),
  blossom([0, 0], 0.56, blush),
];

type Dapple = [x: number, y: number, size: number];
/**
 * The tilt comes from the position, so the spots look scattered but are the same at every run: one
 * at x = 636 turns by 4452 degrees, which equals 132. Moving a spot sideways therefore turns it as
 * well.
 */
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
  // The x about which the face is arranged. In a turned head the muzzle goes further, to -94, and
  // the spots on the brow less far, to -47.
  const middle = turned ? -78 : 0;
  // The patches must sit around the eyes, whose places are worked out elsewhere. From x = 98, a
  // turned head gets eyes at about -139 and 29, hence the patches at -142 and 32. Moving the eyes
  // means moving these too.
  const eyePatches = turned ? [oval([32, 26], 68, 70), oval([-142, 26], 48, 68)] : bothSides(oval([100, 26], 68, 70));
  const inside = [
    soft(
      strand(`${middle / 3},-190 ${middle * 0.6},-80 ${middle * 0.8},30 ${middle * 1.3},76`, [240, 90, 30, 44]),
      SADDLE,
      16,
      0.85,
    ),
    soft(eyePatches, cream.base, 9, 0.75),
    soft(place(MUZZLE, { at: [middle * 1.2, 8], scaleX: turned ? 1.4 : 1 }), cream.base, 7),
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
  // The ears come first, so that the skull hides their roots. A perk of 12 brings them from 54 to
  // 42 degrees off the vertical, and -6 lets them sink to 60. The sprig is last and lies over the
  // root of the left ear.
  return move(placement, [
    ear({ at: [turned ? -110 : -142, -96], rotate: perk - (turned ? 46 : 54), scaleX: turned ? 0.8 : 1 }),
    ear({ at: [136, -96], rotate: 54 - perk }),
    form([turned ? TURNED_SKULL : SKULL, tuft([middle / 3, -152], 14, 0.8)], fawn, { depth: 28, inside }),
    move({ at: turned ? [-92, 96] : [0, 92], scale: 0.8, rotate: turned ? 4 : 0 }, snout(expression, cocoa.line, 1.45)),
    move({ at: [turned ? -124 : -136, -134] }, SPRIG),
  ]);
}

/**
 * Read only when a head is drawn, by which time the module has loaded, so it may stand below its
 * user.
 */
const MUZZLE = symmetric('M 0,62 C 40,58 60,74 110,72 C 150,70 190,56 230,50 C 220,160 100,210 0,210');
const TAIL =
  'M -26,24 C -56,-14 -44,-74 14,-110 C 20,-113 25,-111 27,-104 C 31,-92 38,-82 44,-70 C 46,-74 47,-78 47,-83 C 66,-40 52,4 10,30 Z';

function tail(placement: Placement): Drawing {
  // Placed just like the tail, so the pale edge follows it when it turns.
  const inside = soft(place(oval([52, -40], 42, 96), placement), cream.base, 5);
  return form(place(TAIL, placement), fawn, { depth: 12, inside });
}

/** The pale throat, under the shadow of the chin. */
function bib(placement: Placement): Drawing {
  const fur =
    'M -66,-50 C -84,10 -76,56 -56,86 C -52,78 -47,73 -42,70 C -36,100 -20,126 2,142 C 22,124 36,98 40,70 C 46,74 51,79 54,86 C 76,54 82,8 66,-50 Z';
  // The shadow of the chin is painted last, so that it darkens the fur and the hairs alike.
  return move(placement, [
    soft(fur, cream.base, 1.5),
    hairs(['-20,36 -20,58 -10,80', '22,30 24,48 18,68'], cream.line, 0.35),
    soft(oval([14, -56], 150, 52), '#C9705E', 12, 0.4),
  ]);
}

/**
 * Drawn wider than the ankle, from -50 to 50, and meant to be passed as `inside`, where the
 * outline of the leg trims it.
 */
const hoof = (at: Point, rotate = 0) =>
  move({ at, rotate }, [
    soft(oval([0, -46], 44, 30), cream.base, 12, 0.75),
    fill('M -50,-34 Q -6,-40 50,-18 L 50,30 L -50,30 Z', linear([-30, -40], [30, 0], [cocoa.base, cocoa.line])),
    hairs(['-8,-22 -12,-10 -14,6'], cocoa.light, 0.8),
  ]);

/** Legs stand on 0,0 and face left. Both kinds end in the same slim ankle and pointed hoof. */
const FOOT = 'C -22,-32 -31,-18 -33,-6 C -30,4 10,4 19,-2 C 24,-14 25,-32 21,-48';
/**
 * `FOOT` is a piece from the middle of a path: it has to be entered at -17,-46, and it leaves off
 * at 21,-48. A leg that arrives elsewhere would get a bent ankle.
 */
const FORELEG = `M -50,-250 C -46,-198 -26,-166 -25,-132 C -27,-116 -22,-104 -19,-94 C -15,-76 -14,-60 -17,-46 ${FOOT} C 17,-68 17,-92 21,-116 C 26,-160 54,-198 54,-250 Z`;
const HIND_LEG = `M -108,-276 C -120,-208 -72,-160 -14,-126 C -6,-104 -12,-70 -17,-46 ${FOOT} C 23,-72 32,-98 39,-120 C 44,-138 27,-148 24,-168 C 21,-198 42,-232 26,-280 Z`;
/** The part below the knee, for a leg that is bent. */
const CANNON = `M -22,-122 C -18,-96 -13,-70 -17,-46 ${FOOT} C 17,-70 18,-96 22,-122 C 20,-148 -20,-148 -22,-122 Z`;

function leg(shape: string, at: Point, rotate = 0, coat: Material = fawn, scaleX = 1): Drawing {
  // Points 244 and 184 units up the leg from the ground, along its own slant, between which it
  // melts into the body. A leg at [636, 926] without a turn fades between y = 682 and y = 742.
  const joint: [Point, Point] = [polar(at, 244, rotate), polar(at, 184, rotate)];
  // The hoof gets the leg's turn and mirroring, or it would slip out of the foot.
  const inside = move({ at, rotate, scaleX }, hoof([0, 0]));
  return emerge(...joint, form(place(shape, { at, rotate, scaleX }), coat, { depth: 11, inside }));
}

const TORSO =
  'M 440,560 C 436,620 408,660 414,716 C 420,776 480,808 550,806 C 610,804 650,788 700,778 C 770,770 808,744 803,698 C 796,644 744,624 680,635 C 630,642 606,620 602,560 Z';
/**
 * Made while the module loads, so it has to stay below `SADDLE` and `dapples`, which are constants
 * and can't be used before their lines have run.
 */
const BACK = [
  soft(oval([720, 640], 140, 62), SADDLE, 20, 0.9),
  dapples([
    [636, 676, 13],
    [684, 664, 15],
    [734, 662, 13],
    [772, 684, 10],
    [662, 706, 10],
    [708, 696, 11],
    [610, 706, 8],
  ]),
];

/** The body with its near hind leg, which swings back by `kick` degrees about the hip. */
function torso(kick = 0): Drawing {
  // The hip stays at 748,712 and the foot is found from it, 246 units away. Without a kick it
  // stands near 774,957; a kick of 10 takes it back and up to about 816,948. Leg and hoof then
  // turn by the same -kick, which keeps the thigh on the hip.
  const foot = polar([748, 712], 246, 174 - kick);
  const inside = [
    soft(oval([590, 818], 96, 34), cream.base, 10),
    BACK,
    bib({ at: [488, 630], rotate: 6, scale: 0.94 }),
    hairs(['690,782 660,750 666,712'], fawn.line, 0.9),
    hoof(foot, -kick),
  ];
  // Body and leg share one outline, so no line crosses the thigh; the hairs inside only hint at
  // it.
  const outline = [TORSO, place(HIND_LEG, { at: foot, rotate: -kick })];
  return [tail({ at: [790, 672], rotate: 26 }), form(outline, fawn, { depth: 14, inside })];
}

function side(): Drawing {
  // The near hind leg is part of the torso. The near foreleg stands 12 units lower than the far
  // pair, which puts it closer to the viewer.
  return [
    leg(HIND_LEG, [672, 944], 14, FAR_SIDE),
    leg(FORELEG, [566, 944], -13, FAR_SIDE),
    torso(),
    leg(FORELEG, [444, 956], 9),
    head({ at: [522, 432], rotate: 4 }, { eyes: 'open', turned: true }, 8),
  ];
}

function prancing(): Drawing {
  // The lifted foreleg is a tapering upper part joined to the piece below the knee. Its hoof is
  // given the same point and turn as that piece, and the three must change together.
  const raised = [strand('490,750 430,742 366,764', [104, 56, 46]), place(CANNON, { at: [408, 876], rotate: -20 })];
  // The torso turns about 0,0, far outside the body, so it also needs the shift of [-78, 78]: the
  // hip at 748,712 ends up near 751,694. The raised leg is painted before it, so that the chest
  // covers its upper end.
  return [
    leg(HIND_LEG, [686, 944], 8, FAR_SIDE),
    form(raised, fawn, { depth: 11, inside: hoof([408, 876], -20) }),
    move({ at: [-78, 78], rotate: -7 }, torso(10)),
    leg(FORELEG, [520, 958], 2),
    head({ at: [522, 428], rotate: -6 }, { eyes: 'smiling', laughing: true }, 12),
  ];
}

/** The body turns a little away, so that all four legs stand free. */
function front(): Drawing {
  // Centred on x = 0 with y as in the picture, then moved to x = 522 together with the forelegs.
  const chest = symmetric('M 0,550 C 40,550 76,556 84,600 C 90,650 108,676 106,722 C 102,784 56,814 0,814');
  const rump = 'M 540,640 C 620,630 722,630 729,716 C 730,770 680,796 600,800 L 540,800 Z';
  // The hoof must stay at the point where the near hind leg is placed, 700,940, since the two are
  // positioned separately.
  const hindquarters = [
    soft(oval([670, 650], 80, 44), SADDLE, 16, 0.9),
    dapples([
      [654, 676, 12],
      [690, 696, 10],
      [660, 716, 9],
    ]),
    hoof([700, 940]),
  ];
  return [
    tail({ at: [706, 690], rotate: 30 }),
    leg(HIND_LEG, [636, 926], 0, FAR_SIDE),
    form([rump, place(HIND_LEG, { at: [700, 940], scale: 0.92, scaleX: 0.92 })], fawn, {
      depth: 14,
      inside: hindquarters,
    }),
    move({ at: [522, 0] }, [
      form(chest, fawn, { inside: bib({ at: [0, 618], scale: 0.8 }) }),
      leg(FORELEG, [-76, 956], 4),
      leg(FORELEG, [46, 960], 2),
    ]),
    head({ at: [526, 430], rotate: 2 }, { eyes: 'open' }, 6),
  ];
}

function resting(): Drawing {
  const body =
    'M 436,560 C 430,630 372,680 372,764 C 372,840 430,880 530,884 C 600,888 680,888 740,884 C 826,876 862,820 850,756 C 836,682 760,650 680,658 C 630,662 608,626 604,560 Z';
  // Kept as values because the outline and the hoof each need them. At nearly a right angle the
  // lower leg lies flat along the ground.
  const tucked: Placement = { at: [536, 880], rotate: -86, scaleX: -1 };
  const hind: Placement = { at: [630, 882], rotate: 86 };
  // Upper leg, bent knee and lower leg overlap and are drawn as one outline, so the fold shows no
  // seams.
  const foldedForeleg = [
    strand('510,756 450,800 390,856', [124, 92, 68]),
    strand('390,858 410,872 440,873', [66, 48, 40]),
    place(CANNON, tucked),
  ];
  const hindFoot = [strand('780,800 790,872 744,873', [84, 60, 44]), place(CANNON, hind)];
  // The same back as on the standing body, shifted to fit this lower one.
  const inside = [
    move({ at: [24, 30] }, BACK),
    bib({ at: [484, 640], rotate: 8, scale: 1.05 }),
    hairs(['690,850 640,790 690,744 750,756'], fawn.line, 0.8),
  ];
  // The far foreleg goes behind the body. The two near limbs follow it, each melting into the
  // flank between its pair of points, and the sleeping head lets its ears droop.
  return [
    tail({ at: [832, 738], rotate: 30 }),
    form(strand('450,760 390,790 346,836', [120, 90, 66]), FAR_SIDE, { depth: 12 }),
    form(body, fawn, { depth: 30, inside }),
    limb(
      hindFoot,
      fawn,
      [
        [770, 820],
        [760, 852],
      ],
      move(hind, hoof([0, 0])),
    ),
    limb(
      foldedForeleg,
      fawn,
      [
        [490, 770],
        [470, 820],
      ],
      move(tucked, hoof([0, 0])),
    ),
    head({ at: [520, 434], rotate: -5 }, { eyes: 'asleep' }, -6),
  ];
}

/**
 * The keys name the files, not the functions: `prancing` is written to
 * mascots/rosie/rosie_standing_1024.png and `resting` to the isolated picture.
 */
export const ROSIE = posePictures('rosie', { isolated: resting, front, standing: prancing, side });

/*
 * Draws a white-furred animal with pink markings in five poses. Each pose function supplies its
 * own body outlines and calls shared helpers for the head, the paws and other parts, which are
 * drawn around an origin of their own and then placed on the canvas. The returned lists are in
 * painting order, so a later entry covers an earlier one. The four upright poses begin with the
 * tail and end with ruff and head, while the curled one starts from the body and lays a wrap of
 * fur across it.
 */
import { castShadow, form, soft } from '../kit/light';
import { MATERIALS } from '../kit/palette';
import {
  along,
  bothSides,
  HEART,
  oval,
  type Placement,
  type Point,
  place,
  polar,
  strand,
  symmetric,
} from '../kit/paths';
import { type Drawing, fill, linear, move } from '../kit/svg';
import { hairs, limb, posePictures, toes, tuft } from './coat';
import { type Expression, eyesAndCheeks, type Features, snout } from './face';

const { snow, blush, pink } = MATERIALS;
/**
 * Differs from snow in its base colour alone, so the two far legs of the side pose recede while
 * their outline still matches the rest of the coat.
 */
const FAR_SIDE = { ...snow, base: '#EEE0EF' };
const MARKING = '#F6C3D3';
const FEATURES: Features = { eye: [104, 26], eyeScale: 1.04, iris: ['#3F1F5C', '#7C45B8', '#D5A8F7'], brow: '#DCC0D8' };

/**
 * Gives the right half only. It starts and ends on x = 0, and both ends must stay there for the
 * mirrored half to meet it.
 */
const SKULL = symmetric(
  'M 0,-182 C 70,-182 140,-165 185,-115 C 215,-80 226,-40 234,-4 C 239,18 250,36 266,46 C 260,52 252,55 243,55 C 247,72 247,90 242,106 C 238,101 234,98 229,96 C 226,114 217,130 203,141 C 202,137 201,133 199,130 C 158,170 82,186 0,186',
);
/**
 * Written out in full and closed, because the two cheeks of a turned head differ: the right one
 * reaches x = 256, the left one x = -242.
 */
const TURNED_SKULL =
  'M -10,-182 C 70,-184 140,-165 183,-115 C 210,-82 220,-40 226,-4 C 231,18 240,36 256,46 C 250,52 242,55 233,55 C 237,72 237,90 232,106 C 228,101 224,98 219,96 C 216,114 207,130 193,141 C 192,137 191,133 189,130 C 140,174 50,188 -40,184 C -104,181 -164,164 -198,130 C -200,133 -201,137 -202,140 C -220,122 -228,100 -226,78 C -232,76 -238,72 -242,66 C -222,54 -212,30 -211,-4 C -210,-110 -130,-180 -10,-182 Z';
/**
 * Drawn for the right side of the head. INNER_EAR shares these coordinates and gets the same
 * placement, so a change to one outline has to be checked against the other.
 */
const EAR = 'M 52,-150 C 92,-220 152,-276 200,-292 C 218,-297 227,-288 231,-270 C 244,-210 238,-130 200,-40 Z';
const INNER_EAR =
  'M 108,-168 C 134,-208 166,-240 194,-252 C 203,-256 207,-251 209,-241 C 215,-198 212,-152 198,-108 C 192,-120 184,-128 174,-133 C 182,-142 186,-151 187,-161 C 175,-153 163,-150 151,-152 C 160,-162 164,-174 164,-187 C 148,-173 128,-167 108,-168 Z';
const WHISKERS = ['188,70 240,54 300,58', '190,90 240,86 296,104'];

/**
 * Builds everything around the middle of the face and applies the placement once, at the end.
 * Skull, tuft and ears go to form as one list of shapes. The whiskers stay out of its inside
 * details and are painted afterwards, since they reach x = 300, beyond the cheek at 266.
 */
function head(placement: Placement, expression: Expression): Drawing {
  const { turned } = expression;
  // A turned head mirrors and narrows one ear and shifts the other. The ear point at x = 200 lands
  // at 200 * -0.86 + 8 = -164 on the left and at 200 - 28 = 172 on the right, instead of at 200 on
  // both sides.
  const ears: Placement[] = turned ? [{ at: [8, 4], scaleX: -0.86 }, { at: [-28, -6] }] : [{ scaleX: -1 }, {}];
  // The sideways shift of the face when turned. Each feature takes its own share, which gives the
  // head its roundness: the tuft moves by -24, the heart by about -61 and the snout by about -79.
  // Facing front, they all stay at 0.
  const middle = turned ? -72 : 0;
  const outline = [
    turned ? TURNED_SKULL : SKULL,
    tuft([middle / 3, -164], 8, 0.8),
    ...ears.map((ear) => place(EAR, ear)),
  ];
  const whiskers = turned
    ? WHISKERS.flatMap((one) => [place(one, { at: [-70, 14] }), place(one, { at: [-30, 14], scaleX: -0.86 })])
    : WHISKERS.flatMap(bothSides);
  // The ears are coloured through the same placements that shaped the outline, so the tinted tips
  // and the inner ears follow any change to that list.
  const inside = [
    ears.map((ear) => [
      soft(place(oval([216, -290], 70, 70), ear), MARKING, 22, 0.8),
      fill(place(INNER_EAR, ear), linear([0, -250], [0, -110], [blush.base, pink.base])),
    ]),
    fill(place(HEART, { at: [middle * 0.85, -92], scale: 0.23 }), MARKING),
    eyesAndCheeks(FEATURES, expression),
    move({ at: [middle * 1.1, 74] }, snout(expression, '#EE7F9C', 0.95)),
  ];
  return move(placement, [form(outline, snow, { depth: 34, inside }), hairs(whiskers, snow.line, 0.8)]);
}

/**
 * The root lies around 0,0 and the tip near 205,-314. A placement therefore names the spot where
 * the tail joins the body, and its rotation swings the tail about that joint.
 */
const TAIL =
  'M -30,26 C 50,54 132,34 178,-24 C 208,-58 226,-100 226,-146 C 222,-140 217,-135 212,-132 C 220,-170 212,-200 204,-228 C 196,-258 200,-282 214,-304 C 217,-310 212,-315 205,-314 C 172,-310 142,-296 120,-272 C 120,-280 121,-287 124,-294 C 86,-262 72,-220 82,-172 C 77,-175 73,-179 69,-184 C 72,-160 84,-140 86,-120 C 88,-74 50,-46 -30,-56 Z';

/**
 * Places every path by itself through `here`, where head and ruff move a finished drawing. A new
 * detail has to pass through `here` too, or it stays behind at the origin.
 */
function tail(placement: Placement): Drawing {
  const here = (path: string) => place(path, placement);
  const inside = [
    soft(here(oval([165, -290], 100, 95)), MARKING, 28),
    hairs(['150,-250 134,-210 150,-160', '176,-130 176,-90 150,-50'].map(here), snow.line, 0.3),
  ];
  return form(here(TAIL), snow, { inside });
}

const RUFF =
  'M -106,-50 C -134,-14 -142,26 -130,62 C -124,54 -117,49 -110,46 C -110,76 -94,102 -68,114 C -68,105 -66,97 -62,91 C -50,120 -26,140 6,146 C 2,138 1,130 2,123 C 28,122 50,108 62,88 C 66,95 68,103 68,112 C 94,98 108,74 108,46 C 115,49 122,54 128,62 C 140,26 134,-14 106,-50 Z';

/** The bib of long fur, with the shadow of the chin on it. */
function ruff(placement: Placement): Drawing {
  // The shadow's oval is centred above the ruff and reaches down to -70 + 72 = 2, so it darkens
  // just the upper part, under the chin.
  const inside = [
    castShadow(oval([-20, -70], 150, 72), 22, 0.22),
    hairs(['-44,40 -44,62 -34,84', '36,40 38,62 30,84'], snow.line, 0.3),
  ];
  return move(placement, form(RUFF, snow, { depth: 12, inside }));
}

function pawPads(at: Point, rotate: number): Drawing {
  // Angle 0 points up, so the middle bean sits at 0,-25 and its neighbours at about 24 to either
  // side and 11 lower. Each is also turned by its own angle, to fan out around the pad.
  const beans = [-50, 0, 50].map((angle) => oval(polar([0, 6], 31, angle), 9.5, 12, angle));
  const pad = symmetric('M 0,-6 C 12,-6 26,12 22,22 C 18,30 8,25 0,25');
  return move({ at, rotate }, fill([pad, ...beans], pink.base));
}

/**
 * The sole rests on 0,0, so the placement is the point where the paw meets the ground. The top
 * edge is a plain straight cut at y = -270, meant to lie under parts painted later.
 */
const FORELEG =
  'M -58,-270 C -58,-180 -48,-110 -44,-62 C -60,-30 -46,0 0,0 C 44,0 58,-26 46,-60 C 52,-120 70,-190 68,-270 Z';
const HIND_PAW = 'M -62,-16 C -64,-48 -30,-62 6,-60 C 46,-58 68,-40 66,-18 C 64,4 -60,8 -62,-16 Z';

/**
 * The two points passed to limb start near the shoulder and step down the leg. They are worked out
 * from the paw's position, so they travel with it. A scaleX of -1 mirrors the leg on the spot.
 */
function foreleg([x, y]: Point, scaleX = 1): Drawing {
  return [
    limb(place(FORELEG, { at: [x, y], scaleX }), snow, [
      [x, y - 250],
      [x, y - 170],
    ]),
    toes([x, y], snow),
  ];
}

const hindPaw = (at: Point) => [form(place(HIND_PAW, { at }), snow, { depth: 14 }), toes(at, snow)];

/** A raised foreleg: a tapering arm that ends in a round paw, its pads towards us. */
function raisedPaw(spine: string, rotate: number): Drawing {
  // The spine must run from the body to the paw, because its last point becomes the paw's centre.
  // The oval is wider than the arm's final width, 112 against 84, which makes the paw stand out as
  // a round end.
  const paw = along(spine, 1);
  const shape = [strand(spine, [112, 92, 80, 84]), oval(paw, 56, 58, rotate)];
  return limb(shape, snow, [along(spine, 0), along(spine, 0.2)], pawPads(paw, rotate));
}

/**
 * The far haunch comes before the body, which hides its inner edge, and the near haunch comes
 * after it. There is one foreleg on the ground, as the other is the raised paw.
 */
function sitting(): Drawing {
  const body =
    'M 456,510 C 424,580 428,660 424,740 C 420,840 470,908 560,912 L 690,918 C 780,914 806,850 792,784 C 780,724 742,690 716,640 C 690,600 680,550 656,510 Z';
  const haunch = 'M 650,810 C 660,756 706,716 752,730 C 816,760 822,870 756,912 C 704,936 650,896 650,810 Z';
  const farHaunch = 'M 460,712 C 390,720 340,780 346,846 C 350,896 390,918 470,916 C 500,916 530,914 560,910 Z';
  const belly = soft(oval([516, 806], 60, 76), blush.base, 20, 0.5);
  return [
    tail({ at: [748, 868], rotate: -4, scale: 0.98 }),
    form(farHaunch, snow, { inside: castShadow(oval([460, 820], 50, 100), 16, 0.2) }),
    form(body, snow, { depth: 32, inside: belly }),
    hindPaw([388, 932]),
    limb(haunch, snow, [
      [790, 690],
      [720, 790],
    ]),
    hindPaw([742, 934]),
    foreleg([610, 944]),
    raisedPaw('490,660 410,700 340,680 312,612', -20),
    ruff({ at: [558, 572], rotate: -2 }),
    head({ at: [524, 372], rotate: -6 }, { eyes: 'open', laughing: true }),
  ];
}

function front(): Drawing {
  // Shifts x only: inside the move, x is counted from the body's axis and y is already a canvas
  // height. The hind paws at -164 and 164 thus land at 382 and 710. Tail and head sit outside the
  // move and use canvas coordinates for both.
  const at: Point = [546, 0];
  const torso = symmetric('M 0,500 C 60,500 96,510 110,550 C 128,600 134,660 130,700 C 122,800 90,904 0,904');
  const haunches = bothSides('M 90,670 C 170,690 224,762 218,838 C 214,892 180,918 90,916 Z');
  return [
    tail({ at: [392, 872], scaleX: -1, rotate: -4 }),
    move({ at }, [
      form(haunches, snow, {
        depth: 30,
        inside: castShadow(torso, 16),
      }),
      hindPaw([-164, 930]),
      hindPaw([164, 930]),
      form(torso, snow, { depth: 30, inside: castShadow(oval([-10, 850], 50, 100), 20, 0.2) }),
      foreleg([-62, 944], -1),
      foreleg([62, 944]),
      ruff({ at: [4, 576] }),
    ]),
    head({ at: [530, 372], rotate: -1 }, { eyes: 'open' }),
  ];
}

function standing(): Drawing {
  // This outline includes the leg that the animal stands on, with its foot at y = 944. That is why
  // a bare toes call follows the body, with no paw of its own.
  const body =
    'M 456,510 C 440,600 404,680 410,770 C 414,820 446,856 474,884 C 440,896 434,942 484,944 L 526,944 C 566,942 570,904 570,866 C 660,864 716,820 712,746 C 708,670 680,600 664,510 Z';
  const inside = [
    soft(oval([552, 756], 80, 76), blush.base, 24, 0.45),
    hairs(['514,850 540,866 578,865'], snow.line, 0.8),
  ];
  // The other hind leg, kicked out with its sole towards us. The pads repeat the oval's centre and
  // its turn of 24, so the three must be changed together.
  const kick = [strand('630,780 690,836 744,826', [136, 112, 88]), oval([756, 808], 56, 68, 24)];
  return [
    tail({ at: [430, 806], scaleX: -1, rotate: -40, scale: 0.9 }),
    form(body, snow, { depth: 26, inside }),
    toes([494, 944], snow),
    limb(
      kick,
      snow,
      [
        [636, 780],
        [690, 812],
      ],
      pawPads([757, 808], 24),
    ),
    raisedPaw('630,640 720,660 786,620 812,552', 18),
    raisedPaw('490,640 420,680 350,660 308,604', -36),
    ruff({ at: [560, 568], scale: 0.96 }),
    head({ at: [528, 368], rotate: -4 }, { eyes: 'wink', laughing: true }),
  ];
}

function side(): Drawing {
  // Both near legs are part of this outline and end at y = 942, where the two toes calls add their
  // detail.
  const body =
    'M 456,510 C 410,590 410,690 456,760 C 474,800 484,850 482,884 C 442,894 438,942 488,942 L 516,942 C 554,942 562,900 568,860 C 571,840 574,826 578,814 C 614,822 652,818 686,806 C 702,832 734,848 756,858 L 756,884 C 716,894 712,942 760,942 L 786,942 C 822,942 834,900 838,856 C 840,826 824,812 830,770 C 842,676 806,610 724,600 C 686,596 668,570 660,510 Z';
  const inside = hairs(['578,814 586,780 580,744', '686,806 664,770 676,724'], snow.line, 0.9);
  // The foot's oval is centred 31 above `at` with a half-height of 33, so the sole ends just below
  // that point, and toes takes the same turn. Both far legs are painted before the body, which
  // covers their upper ends.
  const farPaw = (spine: string, at: Point, rotate: number) => [
    form([strand(spine, [116, 84, 68]), place(oval([0, -31], 50, 33), { at, rotate })], FAR_SIDE, { depth: 14 }),
    toes(at, snow, rotate),
  ];
  return [
    tail({ at: [776, 672], rotate: -14, scale: 0.9 }),
    farPaw('700,770 684,840 660,886', [646, 930], 0),
    farPaw('490,720 430,790 394,862', [364, 906], 22),
    form(body, snow, { depth: 34, inside }),
    toes([486, 942], snow),
    toes([758, 942], snow),
    ruff({ at: [538, 576], rotate: 8, scale: 0.96 }),
    head({ at: [516, 372], rotate: 3 }, { eyes: 'open', turned: true }),
  ];
}

function curled(): Drawing {
  const body =
    'M 300,560 C 380,420 560,366 700,404 C 836,442 900,556 888,670 C 870,790 740,826 560,822 C 400,820 250,760 300,560 Z';
  // Lies over the body and is painted before the front paws and the head, so these rest on top of
  // it.
  const wrap =
    'M 882,590 C 912,700 872,808 770,852 C 720,874 664,884 612,880 C 619,876 625,871 629,866 C 580,874 536,864 504,842 C 511,842 518,841 524,838 C 490,828 466,808 454,784 C 451,778 455,773 461,773 C 500,774 526,752 570,744 C 600,738 626,742 650,744 C 645,739 641,734 639,728 C 730,748 812,720 822,600 Z';
  const inside = [
    castShadow(oval([390, 590], 240, 190), 30, 0.2),
    castShadow(oval([690, 740], 130, 24, -12), 24, 0.2),
    hairs(['680,700 640,590 730,510 806,552'], snow.line, 0.7),
    hairs(['640,450 680,450 716,470', '690,436 730,442 760,464'], snow.line, 0.3),
  ];
  const paws: Point[] = [
    [252, 796],
    [380, 808],
  ];
  // Lifts the finished pose by 70. The coordinates inside are from before the lift: the lower paw
  // ends at 808 + 46 = 854 there and at 784 on the canvas.
  return move({ at: [0, -70] }, [
    form(body, snow, { depth: 44, inside }),
    limb(
      wrap,
      snow,
      [
        [850, 600],
        [850, 690],
      ],
      soft(oval([470, 810], 120, 100), MARKING, 30),
    ),
    hairs(['560,806 620,826 690,816', '740,800 790,786 826,750'], snow.line, 0.3),
    paws.map(([x, y]) => [form(oval([x, y], 68, 46), snow, { depth: 14 }), toes([x, y + 46], snow)]),
    head({ at: [366, 600], rotate: -10 }, { eyes: 'asleep' }),
  ]);
}

/**
 * The pose functions are handed over uncalled. The sitting pose is the one filed under `isolated`.
 */
export const ZIRU = posePictures('ziru', { isolated: sitting, front, standing, side, curled_sleeping: curled });

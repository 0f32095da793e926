import { castShadow, form, soft } from '../kit/light';
import { MATERIALS } from '../kit/palette';
import { bothSides, HEART, oval, type Placement, type Point, place, polar, strand, symmetric } from '../kit/paths';
import { type Drawing, fill, linear, move } from '../kit/svg';
import { hairs, limb, posePictures, toes, tuft } from './coat';
import { type Expression, eyesAndCheeks, type Features, snout } from './face';

const { snow, blush, pink } = MATERIALS;
const FAR_SIDE = { ...snow, base: '#EEE0EF' };
const MARKING = '#F6C3D3';
const FEATURES: Features = { eye: [104, 26], eyeScale: 1.04, iris: ['#3F1F5C', '#7C45B8', '#D5A8F7'], brow: '#DCC0D8' };

const SKULL = symmetric(
  'M 0,-182 C 70,-182 140,-165 185,-115 C 215,-80 226,-40 234,-4 C 239,18 250,36 266,46 C 260,52 252,55 243,55 C 247,72 247,90 242,106 C 238,101 234,98 229,96 C 226,114 217,130 203,141 C 202,137 201,133 199,130 C 158,170 82,186 0,186',
);
const TURNED_SKULL =
  'M -10,-182 C 70,-184 140,-165 183,-115 C 210,-82 220,-40 226,-4 C 231,18 240,36 256,46 C 250,52 242,55 233,55 C 237,72 237,90 232,106 C 228,101 224,98 219,96 C 216,114 207,130 193,141 C 192,137 191,133 189,130 C 140,174 50,188 -40,184 C -104,181 -164,164 -198,130 C -200,133 -201,137 -202,140 C -220,122 -228,100 -226,78 C -232,76 -238,72 -242,66 C -222,54 -212,30 -211,-4 C -210,-110 -130,-180 -10,-182 Z';
const EAR = 'M 52,-150 C 92,-220 152,-276 200,-292 C 218,-297 227,-288 231,-270 C 244,-210 238,-130 200,-40 Z';
const INNER_EAR =
  'M 108,-168 C 134,-208 166,-240 194,-252 C 203,-256 207,-251 209,-241 C 215,-198 212,-152 198,-108 C 192,-120 184,-128 174,-133 C 182,-142 186,-151 187,-161 C 175,-153 163,-150 151,-152 C 160,-162 164,-174 164,-187 C 148,-173 128,-167 108,-168 Z';
const WHISKERS = ['188,70 240,54 300,58', '190,90 240,86 296,104'];

function head(placement: Placement, expression: Expression): Drawing {
  const { turned } = expression;
  const ears: Placement[] = turned ? [{ at: [8, 4], scaleX: -0.86 }, { at: [-28, -6] }] : [{ scaleX: -1 }, {}];
  const middle = turned ? -72 : 0;
  const outline = [
    turned ? TURNED_SKULL : SKULL,
    tuft([middle / 3, -164], 8, 0.8),
    ...ears.map((ear) => place(EAR, ear)),
  ];
  const whiskers = turned
    ? WHISKERS.flatMap((one) => [place(one, { at: [-70, 14] }), place(one, { at: [-30, 14], scaleX: -0.86 })])
    : WHISKERS.flatMap(bothSides);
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

const TAIL =
  'M -30,26 C 50,54 132,34 178,-24 C 208,-58 226,-100 226,-146 C 222,-140 217,-135 212,-132 C 220,-170 212,-200 204,-228 C 196,-258 200,-282 214,-304 C 217,-310 212,-315 205,-314 C 172,-310 142,-296 120,-272 C 120,-280 121,-287 124,-294 C 86,-262 72,-220 82,-172 C 77,-175 73,-179 69,-184 C 72,-160 84,-140 86,-120 C 88,-74 50,-46 -30,-56 Z';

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
  const inside = [
    castShadow(oval([-20, -70], 150, 72), 22, 0.22),
    hairs(['-44,40 -44,62 -34,84', '36,40 38,62 30,84'], snow.line, 0.3),
  ];
  return move(placement, form(RUFF, snow, { depth: 12, inside }));
}

function pawPads(at: Point, rotate: number): Drawing {
  const beans = [-50, 0, 50].map((angle) => oval(polar([0, 6], 31, angle), 9.5, 12, angle));
  const pad = symmetric('M 0,-6 C 12,-6 26,12 22,22 C 18,30 8,25 0,25');
  return move({ at, rotate }, fill([pad, ...beans], pink.base));
}

const FORELEG =
  'M -58,-270 C -58,-180 -48,-110 -44,-62 C -60,-30 -46,0 0,0 C 44,0 58,-26 46,-60 C 52,-120 70,-190 68,-270 Z';
const HIND_PAW = 'M -62,-16 C -64,-48 -30,-62 6,-60 C 46,-58 68,-40 66,-18 C 64,4 -60,8 -62,-16 Z';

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

function sitting(): Drawing {
  const body =
    'M 450,510 C 410,590 408,680 440,760 C 452,820 450,880 490,918 L 690,922 C 780,918 810,850 796,784 C 784,724 742,690 716,640 C 690,600 680,550 656,510 Z';
  const haunch = 'M 640,800 C 644,736 700,706 748,726 C 812,756 820,870 752,912 C 700,936 636,890 640,800 Z';
  const wave = strand('480,690 400,720 352,668 340,606', [104, 92, 84, 100]);
  return [
    tail({ at: [742, 868], rotate: -6, scale: 0.98 }),
    hindPaw([478, 926]),
    form(body, snow, { depth: 40, inside: castShadow(oval([560, 880], 70, 90), 20) }),
    limb(haunch, snow, [
      [790, 700],
      [720, 790],
    ]),
    hindPaw([708, 936]),
    foreleg([580, 944]),
    limb(
      wave,
      snow,
      [
        [490, 690],
        [430, 690],
      ],
      pawPads([341, 610], -10),
    ),
    ruff({ at: [558, 572], rotate: -2 }),
    head({ at: [524, 372], rotate: -6 }, { eyes: 'open', laughing: true }),
  ];
}

function front(): Drawing {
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
  const body =
    'M 456,510 C 436,600 400,680 408,770 C 412,820 440,856 464,884 C 432,896 424,942 474,944 L 516,944 C 556,942 558,900 556,862 C 576,862 596,858 614,850 C 634,872 660,886 684,892 C 690,926 726,934 752,906 C 776,880 790,846 772,826 C 758,812 738,816 724,824 C 712,806 712,780 712,756 C 710,670 684,600 664,510 Z';
  const inside = [
    soft(oval([556, 756], 80, 76), blush.base, 24, 0.45),
    hairs(['500,846 526,862 566,862', '606,854 630,844 648,826'], snow.line, 0.8),
  ];
  return [
    tail({ at: [430, 796], scaleX: -1, rotate: -32, scale: 0.9 }),

    form([body, strand('640,640 730,644 790,594 808,530', [110, 92, 84, 100])], snow, {
      depth: 26,
      inside: [inside, pawPads([807, 534], 16)],
    }),
    toes([484, 944], snow),
    toes([764, 892], snow, -54),
    limb(
      strand('490,640 420,670 360,652 318,604', [110, 92, 84, 100]),
      snow,
      [
        [490, 640],
        [440, 650],
      ],
      pawPads([322, 608], -40),
    ),
    ruff({ at: [560, 568], scale: 0.96 }),
    head({ at: [528, 368], rotate: -4 }, { eyes: 'wink', laughing: true }),
  ];
}

function side(): Drawing {
  const body =
    'M 456,510 C 410,590 410,690 456,760 C 470,800 474,850 470,882 C 428,892 422,942 474,942 L 506,942 C 546,942 556,900 562,860 C 565,840 568,824 572,812 C 610,820 650,816 684,804 C 700,830 730,846 748,856 L 746,884 C 706,894 702,942 750,942 L 780,942 C 816,942 832,890 836,842 C 838,820 826,806 830,780 C 852,680 810,610 724,600 C 686,596 668,570 660,510 Z';
  const inside = hairs(['572,812 582,780 578,744', '684,804 664,770 676,724'], snow.line, 0.9);
  return [
    tail({ at: [776, 672], rotate: -14, scale: 0.9 }),
    form(strand('720,760 690,850 664,900 640,898', [120, 80, 70, 80]), FAR_SIDE),
    form(strand('500,700 420,720 372,760 376,822', [110, 86, 76, 88]), FAR_SIDE),
    toes([378, 864], snow),
    form(body, snow, { depth: 34, inside }),
    toes([470, 942], snow),
    toes([748, 942], snow),
    ruff({ at: [538, 576], rotate: 8, scale: 0.96 }),
    head({ at: [516, 372], rotate: 3 }, { eyes: 'open', turned: true }),
  ];
}

function curled(): Drawing {
  const body =
    'M 300,560 C 380,420 560,366 700,404 C 836,442 900,556 888,670 C 870,790 740,826 560,822 C 400,820 250,760 300,560 Z';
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

export const ZIRU = posePictures('ziru', { isolated: sitting, front, standing, side, curled_sleeping: curled });

import { castShadow, emerge, form, soft } from '../kit/light';
import { MATERIALS } from '../kit/palette';
import {
  bothSides,
  flip,
  HEART,
  oval,
  type Placement,
  type Point,
  place,
  polar,
  strand,
  symmetric,
} from '../kit/paths';
import { clip, type Drawing, fill, linear, move } from '../kit/svg';
import { hairs, limb, posePictures, toes, tuft } from './coat';
import { type Expression, eyesAndCheeks, type Features, snout } from './face';

const { snow, blush, pink } = MATERIALS;
const FAR_SIDE = { ...snow, base: '#EEE0EF' };
const MARKING = '#F6C3D3';
const FEATURES: Features = { eye: [104, 26], eyeScale: 1.04, iris: ['#3F1F5C', '#7C45B8', '#D5A8F7'], brow: '#DCC0D8' };

const SKULL = symmetric(
  'M 0,-182 C 70,-182 140,-165 185,-115 C 215,-80 226,-40 234,-4 C 240,16 252,30 268,38 C 262,48 254,52 244,54 C 248,68 255,77 264,84 C 254,94 240,97 228,96 C 228,106 229,113 232,120 C 220,126 208,126 197,125 C 155,168 80,186 0,186',
);
const TURNED_SKULL =
  'M -10,-182 C 70,-184 140,-165 183,-115 C 210,-82 220,-40 226,-4 C 232,16 244,30 258,38 C 252,48 244,52 234,54 C 238,68 244,77 252,84 C 242,94 228,97 216,96 C 216,106 217,113 220,120 C 208,126 196,126 185,125 C 140,170 50,188 -40,184 C -110,181 -176,160 -208,124 C -218,122 -228,118 -236,110 C -230,104 -227,98 -226,92 C -234,86 -240,78 -243,68 C -222,56 -212,30 -211,-4 C -210,-110 -130,-180 -10,-182 Z';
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
  'M -30,26 C 50,54 140,32 180,-36 C 190,-36 200,-40 208,-48 C 203,-54 200,-60 200,-66 C 212,-90 218,-116 216,-142 C 224,-146 230,-153 234,-162 C 226,-166 218,-172 214,-180 C 206,-226 192,-256 206,-296 C 209,-305 202,-311 193,-309 C 178,-306 166,-300 155,-292 C 153,-300 154,-308 157,-316 C 100,-292 76,-236 88,-178 C 82,-178 75,-180 69,-184 C 72,-166 82,-152 92,-142 C 96,-80 60,-44 -30,-56 Z';

function tail(placement: Placement): Drawing {
  const here = (path: string) => place(path, placement);
  const inside = [
    soft(here(oval([165, -290], 100, 95)), MARKING, 28),
    hairs(['150,-250 134,-210 150,-160', '176,-130 176,-90 150,-50'].map(here), snow.line, 0.3),
  ];
  return form(here(TAIL), snow, { inside });
}

const RUFF =
  'M -112,-50 C -134,0 -126,44 -104,76 C -98,66 -92,60 -85,57 C -80,88 -64,112 -42,126 C -41,116 -38,108 -33,102 C -24,124 -12,140 4,150 C 16,136 26,120 30,102 C 37,108 41,116 43,124 C 66,108 80,84 84,56 C 92,60 98,67 102,75 C 126,42 134,0 112,-50 Z';

/** The bib of long fur, with the shadow of the chin on it. */
function ruff(placement: Placement): Drawing {
  const inside = [
    castShadow(oval([-10, -40], 150, 46), 20),
    hairs(['-44,40 -44,62 -34,84', '36,40 38,62 30,84'], snow.line, 0.3),
  ];
  const bib = [castShadow(RUFF, 10, 0.16), form(RUFF, snow, { depth: 14, inside, lineWidth: 4 })];
  return move(placement, emerge([0, -50], [0, -20], bib));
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
    'M 450,510 C 410,590 408,680 440,760 C 452,820 450,880 490,918 L 690,922 C 780,918 810,850 796,784 C 784,724 742,690 716,640 C 696,600 690,550 664,510 Z';
  const haunch = 'M 640,800 C 644,736 700,706 748,726 C 812,756 820,870 752,912 C 700,936 636,890 640,800 Z';
  const wave = strand('480,690 400,720 352,668 340,606', [104, 92, 84, 100]);
  return [
    tail({ at: [742, 868], rotate: -6, scale: 0.98 }),
    hindPaw([478, 926]),
    form([body, tuft([712, 668], 120, 0.55)], snow, { depth: 40, inside: castShadow(oval([560, 880], 70, 90), 20) }),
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
    ruff({ at: [556, 574], rotate: 3 }),
    head({ at: [524, 372], rotate: -6 }, { eyes: 'open', laughing: true }),
  ];
}

function front(): Drawing {
  const at: Point = [546, 0];
  const torso = symmetric('M 0,500 C 60,500 100,510 116,550 C 140,610 142,680 146,760 C 148,860 110,914 0,914');
  const haunches = bothSides('M 90,670 C 170,690 224,762 218,838 C 214,892 180,918 90,916 Z');
  return [
    tail({ at: [392, 872], scaleX: -1, rotate: -4 }),
    move({ at }, [
      form([...haunches, tuft([190, 770], 130, 0.5), flip(tuft([190, 770], 130, 0.5))], snow, {
        depth: 30,
        inside: castShadow(torso, 16),
      }),
      hindPaw([-164, 930]),
      hindPaw([164, 930]),
      form(torso, snow, { depth: 30, inside: castShadow(oval([-10, 850], 50, 100), 20, 0.35) }),
      foreleg([-62, 944], -1),
      foreleg([62, 944]),
      ruff({ at: [4, 576] }),
    ]),
    head({ at: [530, 372], rotate: -1 }, { eyes: 'open' }),
  ];
}

function standing(): Drawing {
  const body =
    'M 456,510 C 430,600 392,690 400,780 C 404,830 430,860 452,884 C 420,896 410,940 462,944 L 510,944 C 548,942 548,900 546,868 C 570,870 592,866 612,858 C 636,884 668,900 700,896 C 744,888 752,846 722,800 C 732,700 692,600 664,510 Z';
  const inside = [
    soft(oval([552, 760], 84, 80), blush.base, 22, 0.55),
    hairs(['470,820 500,856 546,868', '612,858 640,846 660,822'], snow.line, 0.8),
  ];
  const kick = oval([708, 858], 56, 66, 28);
  return [
    tail({ at: [420, 816], scaleX: -1, rotate: -20, scale: 0.9 }),
    form([body, tuft([416, 730], 225, -0.5)], snow, { depth: 40, inside }),
    toes([474, 944], snow),
    form(kick, snow, { depth: 14, inside: pawPads([708, 856], 28) }),
    limb(
      strand('640,630 730,640 790,590 808,526', [110, 92, 84, 100]),
      snow,
      [
        [640, 630],
        [705, 620],
      ],
      pawPads([807, 530], 16),
    ),
    limb(
      strand('480,630 420,660 360,646 318,600', [110, 92, 84, 100]),
      snow,
      [
        [480, 630],
        [420, 640],
      ],
      pawPads([322, 604], -40),
    ),
    ruff({ at: [560, 572], scale: 0.92 }),
    head({ at: [528, 368], rotate: -4 }, { eyes: 'wink', laughing: true }),
  ];
}

function side(): Drawing {
  const body =
    'M 456,510 C 410,590 410,690 456,760 C 470,800 474,850 470,882 C 428,892 422,942 474,942 L 506,942 C 546,942 556,900 562,860 C 565,840 568,824 572,812 C 610,820 650,816 684,804 C 700,830 730,846 748,856 L 746,884 C 706,894 702,942 750,942 L 780,942 C 816,942 832,890 836,842 C 838,820 826,806 830,780 C 852,680 810,610 724,600 C 686,596 668,570 660,510 Z';
  const inside = hairs(['572,812 582,780 578,744', '684,804 664,770 676,724'], snow.line, 0.9);
  return [
    tail({ at: [790, 660], rotate: -28, scale: 0.95 }),
    form(strand('720,760 690,850 664,900 640,898', [120, 80, 70, 80]), FAR_SIDE),
    form(strand('500,700 420,720 372,760 376,822', [110, 86, 76, 88]), FAR_SIDE),
    toes([378, 864], snow),
    form([body, tuft([626, 794], 165, 0.5)], snow, { depth: 34, inside }),
    toes([470, 942], snow),
    toes([748, 942], snow),
    ruff({ at: [520, 576], rotate: 10, scale: 0.92 }),
    head({ at: [516, 372], rotate: 3 }, { eyes: 'open', turned: true }),
  ];
}

function curled(): Drawing {
  const body =
    'M 300,560 C 380,400 560,340 710,390 C 850,438 912,570 884,690 C 860,790 740,826 560,822 C 400,820 250,760 300,560 Z';
  const wrap =
    'M 868,600 C 930,680 916,790 826,842 C 828,850 833,857 840,862 C 820,868 800,866 784,862 C 730,882 670,888 616,884 C 612,892 612,899 614,906 C 596,902 580,892 570,880 C 510,870 464,846 440,806 C 452,806 462,804 470,800 C 462,790 458,780 457,768 C 500,744 560,748 620,752 C 616,744 615,736 617,728 C 634,742 652,748 672,748 C 760,740 820,700 810,610 Z';
  const inside = [
    castShadow(oval([390, 590], 240, 190), 30),
    castShadow(place(wrap, { at: [-14, -30] }), 18),
    hairs(['680,690 650,590 730,520 800,548'], snow.line, 0.7),
  ];
  const paws: Point[] = [
    [250, 790],
    [380, 804],
  ];
  return move({ at: [0, -70] }, [
    form([body, tuft([700, 404], 70, 0.6)], snow, { depth: 50, inside }),
    paws.map(([x, y]) => [form(oval([x, y], 68, 46), snow, { depth: 14 }), toes([x, y + 46], snow)]),
    head({ at: [366, 606], rotate: -10 }, { eyes: 'asleep' }),
    limb(
      wrap,
      snow,
      [
        [850, 610],
        [850, 700],
      ],
      clip(wrap, soft(oval([470, 810], 120, 100), MARKING, 30)),
    ),
    hairs(['560,812 620,832 690,822', '740,806 790,792 826,756'], snow.line, 0.3),
  ]);
}

export const ZIRU = posePictures('ziru', { isolated: sitting, front, standing, side, curled_sleeping: curled });

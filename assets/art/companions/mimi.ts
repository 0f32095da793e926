import { castShadow, form, soft } from '../kit/light';
import { COLOURS, MATERIALS } from '../kit/palette';
import {
  bothSides,
  HEART,
  oval,
  PETAL,
  type Placement,
  type Point,
  place,
  polar,
  strand,
  symmetric,
} from '../kit/paths';
import { type Drawing, fill, linear, move, stroke } from '../kit/svg';
import { hairs, limb, PUFF, posePictures, toes, tuft } from './coat';
import { type Expression, eyesAndCheeks, type Features, snout } from './face';

const { cream, apricot, blush, pink, rose } = MATERIALS;
const { white } = COLOURS;
const FEATURES: Features = { eye: [94, 18], eyeScale: 0.92, iris: ['#4F1A34', '#A23657', '#F7A0A8'], brow: '#E2B09C' };

const SKULL = symmetric(
  'M 0,-178 C 84,-178 146,-136 168,-62 C 178,-28 190,-6 204,20 C 212,36 220,48 232,56 C 228,63 222,67 216,69 C 218,80 221,88 226,95 C 218,101 210,103 202,103 C 174,156 90,176 0,176',
);
const TURNED_SKULL =
  'M 0,-178 C 100,-178 170,-120 190,-30 C 214,60 190,130 110,160 C 40,184 -70,182 -134,156 C -186,134 -212,96 -204,56 C -200,34 -184,16 -180,-20 C -170,-112 -106,-178 0,-178 Z';
/** Hangs from 0,0 on the right of the head. */
const EAR =
  'M -34,-10 C 10,-44 78,-16 116,50 C 156,120 196,220 190,300 C 189,318 186,332 180,346 C 184,352 189,356 194,359 C 184,366 174,368 165,368 C 140,398 96,400 68,366 C 32,322 34,240 30,170 C 27,108 10,50 -34,-10 Z';
const INNER_EAR = 'M 44,100 C 80,150 124,250 116,326 C 112,358 88,360 72,334 C 48,290 50,190 44,100 Z';

function ear(placement: Placement): Drawing {
  const here = (path: string) => place(path, placement);
  const inside = [
    soft(here(oval([150, 380], 110, 110)), '#F09B8E', 34, 0.6),
    soft(here(INNER_EAR), '#F79BAA', 3, 0.85),
    hairs(['44,84 96,160 126,250 122,320'].map(here), apricot.line, 0.6),
    hairs(['100,90 124,130 136,170', '146,210 158,244 158,276'].map(here), apricot.light, 0.8),
  ];
  return form(here(EAR), apricot, { inside });
}

/** `lift` swings the left and the right ear outwards, in degrees. */
function head(placement: Placement, expression: Expression, lift: Point = [0, 0]): Drawing {
  const { turned } = expression;
  const left = { at: [turned ? -60 : -108, -140], scaleX: -1, rotate: lift[0] } as const;
  const right = { at: [turned ? 72 : 108, -142], rotate: -lift[1] } as const;
  const middle = turned ? -70 : 0;
  const inside = [
    soft(oval([middle, 104], 88, 60), white, 14, 0.95),
    soft(strand(`${middle / 2},-150 ${middle},-50 ${middle},60`, [30, 40, 70]), white, 12, 0.9),
    castShadow(place(EAR, { ...right, at: [right.at[0] - 16, -146] }), 12, 0.16),
    !turned && castShadow(place(EAR, left), 14, 0.16),
    eyesAndCheeks(FEATURES, expression),
    move({ at: [middle * 1.08, 64], scale: 0.9 }, [
      !expression.laughing && [fill(TEETH, white), stroke([TEETH, 'M 0,30 L 0,55'], cream.line, 3)],
      snout(expression, '#E9738B'),
    ]),
  ];
  const skull = form([turned ? TURNED_SKULL : SKULL, tuft([middle / 3, -162], -10, -0.8)], cream, {
    depth: 32,
    inside,
  });
  return move(placement, turned ? [ear(left), skull, ear(right)] : [skull, ear(left), ear(right)]);
}

const TEETH = symmetric('M 0,27 C 4,34 9,37 15,38 C 16,54 14,56 0,56');

function lotusHeart(placement: Placement): Drawing {
  const petals = [-78, 78, -46, 46].map((rotate) =>
    form(place(PETAL, { at: [0, 84], rotate, scale: Math.abs(rotate) > 60 ? 1.4 : 1.65 }), blush, {
      depth: 14,
      lineWidth: 4.5,
    }),
  );
  const emblem = [-64, 64, -32, 32, 0].map((rotate) => place(PETAL, { at: [0, 34], rotate, scale: 0.56, scaleX: 0.7 }));
  const inside = [
    fill(HEART, linear([-60, -80], [40, 90], [pink.base, rose.base])),
    emblem.map((petal) => [fill(petal, blush.light), stroke(petal, pink.base, 3)]),
    soft(oval([-62, -44], 20, 11, -40), white, 2, 0.8),
  ];
  return move(placement, [castShadow(HEART, 16), petals, form(HEART, rose, { depth: 18, inside, lineWidth: 4.5 })]);
}

const FOOT = symmetric('M 0,-98 C 44,-98 68,-62 66,-16 C 64,34 44,80 0,80');

/** A hind foot that shows its sole. */
function sole(at: Point, rotate: number): Drawing {
  const pads = [oval([0, 22], 30, 38), ...[-36, 0, 36].map((angle) => oval(polar([0, 0], 56, angle), 12, 16, angle))];
  const inside = move({ at, rotate }, fill(pads, '#F9AAB4'));
  return form(place(FOOT, { at, rotate }), cream, { depth: 18, inside });
}

const PEAR = symmetric('M 0,440 C 60,440 104,456 120,510 C 138,570 196,650 204,760 C 210,870 130,916 0,916');
const CHIN_SHADOW = castShadow(oval([-14, 440], 150, 64), 22);
const BELLY = soft(oval([-4, 740], 124, 150), white, 18, 0.9);

const puffTail = (at: Point) => form(place(PUFF, { at }), { ...cream, base: white }, { depth: 20 });

function hugging(heartY: number, tilt: number): Drawing {
  const arms = bothSides(strand('112,-96 176,-50 150,16 92,10', [84, 84, 74, 74]));
  return move({ at: [0, heartY], rotate: tilt }, [
    lotusHeart({}),
    arms.map((arm) =>
      limb(arm, cream, [
        [0, -110],
        [0, -50],
      ]),
    ),
    toes([56, 8], cream, 96),
    toes([-56, 8], cream, -96),
  ]);
}

function seated(expression: Expression, tilt: number, lift: Point): Drawing {
  const haunches = bothSides(oval([140, 816], 96, 98));
  return [
    puffTail([772, 800]),
    move({ at: [516, 0] }, [
      form([PEAR, ...haunches], cream, { depth: 42, inside: [BELLY, CHIN_SHADOW] }),
      hugging(tilt > 0 ? 648 : 664, -tilt),
      sole([-158, 856], -26),
      sole([158, 856], 26),
    ]),
    head({ at: [504, 316], rotate: tilt }, expression, lift),
  ];
}

const FLAT_FOOT = 'M -70,-50 C -30,-76 60,-70 92,-40 C 112,-18 96,0 64,0 L -50,0 C -84,0 -92,-30 -70,-50 Z';

function front(): Drawing {
  const inside = [BELLY, CHIN_SHADOW, hairs(['-30,800 -24,822 -10,836', '14,806 18,822 10,842'], cream.line, 0.35)];
  return [
    puffTail([722, 810]),
    move({ at: [514, 0] }, [
      [-1, 1].map((scaleX) => [
        form(place(FLAT_FOOT, { at: [scaleX * 112, 948], scaleX }), cream, { depth: 14 }),
        toes([scaleX * 160, 948], cream),
      ]),
      form(place(PEAR, { scaleX: 0.92, at: [0, -10] }), cream, { depth: 42, inside }),
      hugging(640, 0),
    ]),
    head({ at: [504, 314] }, { eyes: 'open', laughing: true }, [30, 38]),
  ];
}

function side(): Drawing {
  const body =
    'M 420,450 C 380,530 372,620 390,710 C 396,800 420,900 520,916 L 680,918 C 790,906 822,810 800,720 C 776,620 680,560 630,450 Z';
  const haunch = 'M 540,820 C 536,730 610,684 686,700 C 800,730 820,880 700,914 C 620,930 544,900 540,820 Z';
  const inside = [soft(oval([410, 720], 80, 170), white, 20, 0.9), move({ at: [510, 0] }, CHIN_SHADOW)];
  return [
    puffTail([830, 826]),
    form(place(FLAT_FOOT, { at: [452, 932], scaleX: -1 }), apricot, { depth: 14 }),
    form([body, tuft([766, 670], 115, 0.55)], cream, { depth: 44, inside }),
    limb(haunch, cream, [
      [760, 700],
      [660, 790],
    ]),
    form(place(FLAT_FOOT, { at: [600, 944], scaleX: -1.25 }), cream, { depth: 14 }),
    toes([520, 944], cream),
    lotusHeart({ at: [376, 630], rotate: -12, scale: 0.92 }),
    limb(strand('560,570 540,660 490,676 444,660', [100, 90, 76, 74]), cream, [
      [560, 570],
      [530, 630],
    ]),
    toes([409, 650], cream, 105),
    head({ at: [500, 318], rotate: -5 }, { eyes: 'asleep', turned: true }, [4, 4]),
  ];
}

export const MIMI = posePictures('mimi', {
  isolated: () => seated({ eyes: 'smiling', laughing: true }, 6, [10, 16]),
  open_eyes: () => seated({ eyes: 'open' }, -3, [0, 0]),
  front,
  side,
});

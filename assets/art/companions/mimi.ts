/*
 * Draws the companion with the long, hanging ears in four poses. Each part is built around a handy
 * origin of its own and then moved, turned or mirrored into place. A pose is a list of layers from
 * back to front, beginning with the tail and ending with the head, which covers the neck. Drawing
 * starts only when a picture's `draw` is called, so loading the module just prepares the fixed
 * shapes.
 */
import { castShadow, emerge, form, soft } from '../kit/light';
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
/**
 * The eye is the one on the right; its partner is placed at the mirrored x.
 */
const FEATURES: Features = { eye: [102, 30], eyeScale: 0.98, iris: ['#4F1A34', '#A23657', '#F7A0A8'], brow: '#E2B09C' };

/**
 * The right half only. Where the line steps back, near 236,80 and 210,128, it forms points of fur
 * on the cheek.
 */
const SKULL = symmetric(
  'M 0,-178 C 96,-178 168,-132 192,-54 C 200,-26 210,-4 222,18 C 232,38 238,58 236,80 C 233,77 230,75 227,74 C 228,94 222,112 210,128 C 209,124 207,120 205,118 C 172,170 92,190 0,190',
);
/**
 * Written out in full, because a head in three-quarter view has no mirror line.
 */
const TURNED_SKULL =
  'M 0,-178 C 110,-178 186,-120 206,-30 C 230,64 204,138 120,170 C 44,198 -76,196 -146,168 C -202,144 -228,104 -218,62 C -213,38 -200,20 -196,-16 C -186,-112 -116,-178 0,-178 Z';
/** Hangs from 0,0 on the right of the head. */
const EAR =
  'M -40,0 C -10,-40 56,-34 104,14 C 160,70 212,180 218,272 C 222,344 188,396 140,394 C 84,392 56,330 50,250 C 44,160 30,70 -40,0 Z';
/**
 * In the same coordinates as the ear itself, so that one placement fits both.
 */
const INNER_EAR =
  'M 56,60 C 116,110 172,220 172,296 C 172,340 154,360 134,356 C 100,350 84,300 78,240 C 72,170 66,110 56,60 Z';

function ear(placement: Placement, showsInside = true): Drawing {
  const here = (path: string) => place(path, placement);
  // Everything inside is placed piece by piece with the ear's own placement. Without `showsInside`
  // the pink lining is left out, while the shade near the tip and the hairs remain.
  const inside = [
    soft(here(oval([160, 400], 110, 110)), '#F09B8E', 34, 0.5),
    showsInside && [soft(here(INNER_EAR), '#FBA9B8', 2), soft(here(oval([84, 150], 26, 90, -12)), '#E9738B', 16, 0.5)],
    hairs(['96,40 130,76 148,120', '176,190 192,226 196,262'].map(here), apricot.light, 0.8),
  ];
  return form(here(EAR), apricot, { depth: 20, inside });
}

/** `lift` swings the left and the right ear outwards, in degrees. */
function head(placement: Placement, expression: Expression, lift: Point = [0, 0]): Drawing {
  const { turned } = expression;
  // The ears hang, so a positive turn carries this one to the left, and the other needs the
  // opposite sign: a lift of [16, 24] spreads them by 16 and 24 degrees.
  const left = ear({ at: [turned ? -76 : -116, -140], scaleX: -1, rotate: lift[0] });
  const right = { at: [turned ? 92 : 116, turned ? -132 : -140], rotate: -lift[1] } as const;
  // The x about which the face is arranged. Other parts follow it by their own share, which gives
  // depth: in a turned head the nose goes to -79 and the tuft only to -24.
  const middle = turned ? -72 : 0;
  const inside = [
    soft(turned ? [oval([130, -150], 110, 80, 30)] : bothSides(oval([160, -140], 90, 66, 40)), apricot.base, 20, 0.9),
    soft(oval([middle, 116], 88, 60), white, 14, 0.95),
    soft(strand(`${middle / 2},-150 ${middle},-50 ${middle},60`, [40, 50, 80]), white, 18, 0.8),
    eyesAndCheeks(FEATURES, expression),
    move({ at: [middle * 1.1, 76], scale: 0.9 }, [
      expression.eyes === 'open' && !expression.laughing && [fill(TEETH, white), stroke(TEETH, cream.line, 3.5)],
      snout(expression, '#E9738B'),
    ]),
  ];
  const outline = [turned ? TURNED_SKULL : SKULL, tuft([middle / 3, -162], -10, -0.8)];
  const skull = form(outline, cream, { depth: 30, inside });
  // Seen from the side, the near ear hangs over the cheek and turns its back to us.
  const nearEar = emerge([50, -140], [84, -128], ear(right, false));
  // In a turned head the right ear is drawn twice: whole behind the skull, then again in front
  // with its root fading out, so that no edge shows where it grows from the head.
  return move(placement, turned ? [left, ear(right), skull, nearEar] : [left, ear(right), skull]);
}

/**
 * Shown only with open eyes and a closed mouth. The snout is painted after the teeth, so the lips
 * cross their upper edge.
 */
const TEETH = symmetric('M 0,27 C 4,34 8,37 13,38 C 14,50 12,53 0,53');

function lotusHeart(placement: Placement): Drawing {
  // The outer pair, beyond 60 degrees, is smaller. All four petals spring from 0,104 and are
  // painted before the heart, which hides where they meet.
  const petals = [-56, 56, -82, 82].map((rotate) =>
    form(place(PETAL, { at: [0, 104], rotate, scale: Math.abs(rotate) > 60 ? 1.16 : 1.62, scaleX: 0.8 }), blush, {
      depth: 14,
      lineWidth: 4.5,
    }),
  );
  // From the outside in, so that the upright petal ends up on top.
  const emblem = [-64, 64, -32, 32, 0].map((rotate) => place(PETAL, { at: [0, 34], rotate, scale: 0.56, scaleX: 0.7 }));
  const inside = [
    fill(HEART, linear([-60, -80], [40, 90], [pink.base, rose.base])),
    emblem.map((petal) => [fill(petal, blush.light), stroke(petal, pink.base, 3)]),
    soft(oval([-62, -44], 20, 11, -40), white, 2, 0.8),
  ];
  return move(placement, [petals, form(HEART, rose, { depth: 18, inside, lineWidth: 4.5 })]);
}

const FOOT = symmetric('M 0,-98 C 44,-98 68,-62 66,-16 C 64,34 44,80 0,80');

/** A hind foot that shows its sole. */
function sole(at: Point, rotate: number): Drawing {
  // One large pad and three small ones on an arc of radius 56, each turned by its own angle so
  // that it points away from the middle.
  const pads = [oval([0, 22], 30, 38), ...[-36, 0, 36].map((angle) => oval(polar([0, 0], 56, angle), 12, 16, angle))];
  // The pads need the same `at` and `rotate` as the outline, which is placed separately; a change
  // to only one would push them off the foot.
  const inside = move({ at, rotate }, fill(pads, '#F9AAB4'));
  return form(place(FOOT, { at, rotate }), cream, { depth: 18, inside });
}

/**
 * Here x is measured from the body's middle, but y is already the height in the picture. Poses
 * therefore move the body by x alone, as in [516, 0]. The shadow of the chin and the belly follow
 * the same rule.
 */
const PEAR = symmetric('M 0,440 C 60,440 106,456 126,506 C 160,560 204,640 212,740 C 220,850 140,892 0,892');
const CHIN_SHADOW = castShadow(oval([-14, 440], 160, 76), 22, 0.2);
const BELLY = soft(oval([-4, 740], 124, 150), white, 18, 0.9);

const puffTail = (at: Point) => form(place(PUFF, { at }), { ...cream, base: white }, { depth: 20 });

function hugging(heartY: number, tilt: number): Drawing {
  const arm =
    'M 112,-104 C 136,-104 160,-66 164,-34 C 168,6 136,32 98,30 C 70,28 54,12 56,-8 C 58,-30 80,-40 104,-38 C 114,-38 118,-44 116,-56 Z';
  // The arms come after the heart so that the paws lie on it, and only the heart tilts. Both joint
  // points have x = 0, so one pair serves an arm and its mirror image.
  return move({ at: [0, heartY] }, [
    castShadow(oval([0, 30], 120, 76), 18, 0.18),
    lotusHeart({ rotate: tilt }),
    bothSides(arm).map((shape) =>
      limb(shape, cream, [
        [0, -84],
        [0, -46],
      ]),
    ),
    toes([57, -6], cream, 94),
    toes([-57, -6], cream, -94),
  ]);
}

function seated(expression: Expression, tilt: number, lift: Point): Drawing {
  // Joined to the body in one outline, so no line separates the hips from the belly.
  const haunches = bothSides(oval([150, 796], 92, 92));
  // The heart leans against the head: a tilt of 6 turns the head by 6 degrees and the heart by -6.
  // The soles come after it because they are nearest to the viewer.
  return [
    puffTail([778, 770]),
    move({ at: [516, 0] }, [
      form([PEAR, ...haunches], cream, { depth: 42, inside: [BELLY, CHIN_SHADOW] }),
      hugging(652, -tilt),
      sole([-166, 836], -26),
      sole([166, 836], 26),
    ]),
    head({ at: [506, 302], rotate: tilt }, expression, lift),
  ];
}

/**
 * Stands on y = 0 with the toes to the right; a negative `scaleX` turns them to the left.
 */
const FLAT_FOOT = 'M -70,-50 C -30,-76 60,-70 92,-40 C 112,-18 96,0 64,0 L -50,0 C -84,0 -92,-30 -70,-50 Z';

function front(): Drawing {
  // Legs and feet belong to this outline, which is why the toes are added as bare strokes at 160
  // on either side.
  const body = symmetric(
    'M 0,440 C 60,440 106,456 126,506 C 160,560 198,640 202,730 C 204,800 180,846 158,872 C 200,876 222,900 214,922 C 208,938 180,940 150,940 C 120,940 90,940 72,938 C 44,934 40,904 44,880 C 30,882 14,883 0,883',
  );
  const inside = [
    soft(oval([-4, 730], 116, 124), white, 18, 0.9),
    CHIN_SHADOW,
    hairs(bothSides('30,882 66,878 96,860'), cream.line, 0.8),
  ];
  return [
    puffTail([730, 790]),
    move({ at: [514, 0] }, [
      form(body, cream, { depth: 30, inside }),
      toes([-160, 940], cream),
      toes([160, 940], cream),
      hugging(648, 0),
    ]),
    head({ at: [506, 300] }, { eyes: 'open', laughing: true }, [16, 24]),
  ];
}

function side(): Drawing {
  const body =
    'M 420,450 C 376,530 356,620 372,710 C 382,810 420,886 520,896 L 680,898 C 780,890 816,810 798,720 C 778,620 690,560 630,450 Z';
  const inside = [
    soft(oval([400, 720], 80, 170), white, 20, 0.9),
    move({ at: [510, 0] }, CHIN_SHADOW),
    castShadow(oval([540, 810], 22, 70, 14), 20, 0.16),
    hairs(['580,870 530,780 610,690 700,716'], cream.line, 0.9),
  ];
  // The far foot has a darker base and goes behind the body, the near one in front. Both paws
  // follow the heart so that they hold it, and the near arm melts into the shoulder.
  return [
    puffTail([826, 806]),
    form(place(FLAT_FOOT, { at: [452, 916], scaleX: -1 }), { ...cream, base: '#FBE0CE' }, { depth: 14 }),
    form(body, cream, { depth: 40, inside }),
    form(place(FLAT_FOOT, { at: [600, 924], scaleX: -1.2 }), cream, { depth: 14 }),
    toes([524, 924], cream),
    lotusHeart({ at: [384, 664], rotate: -12, scale: 0.92 }),
    form(oval([298, 684], 30, 35, -24), cream, { depth: 10 }),
    toes([326, 674], cream, -112),
    limb(strand('570,590 556,676 510,690 470,672', [100, 90, 76, 74]), cream, [
      [570, 590],
      [540, 650],
    ]),
    toes([436, 658], cream, 112),
    head({ at: [500, 304], rotate: -5 }, { eyes: 'asleep', turned: true }, [2, 0]),
  ];
}

/**
 * The keys become part of the file names, such as mascots/mimi/mimi_open_eyes_1024.png, so
 * renaming one renames its picture.
 */
export const MIMI = posePictures('mimi', {
  isolated: () => seated({ eyes: 'smiling', laughing: true }, 6, [0, 12]),
  open_eyes: () => seated({ eyes: 'open' }, -3, [2, -2]),
  front,
  side,
});

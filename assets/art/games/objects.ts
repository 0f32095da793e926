/*
 * Builds layered vector drawings of single objects, each returned as a nested list that is painted
 * from first entry to last, so backgrounds come first and highlights or sparkles last. Coordinates
 * are centred on 0,0 with y growing downwards. Outlines are made as path strings by `symmetric`,
 * `place` and `polar`, and then given colour and light by `solid`, `fill` and `stroke`. The
 * functions keep no state between calls; the palette and the pebble outline are the constants they
 * share.
 */
import { silhouette } from '../brand/emblem';
import { soft } from '../kit/light';
import { COLOURS, MATERIALS, type Material } from '../kit/palette';
import { HEART, oval, type Point, place, polar, SPARKLE, strand, symmetric } from '../kit/paths';
import { backdrop, clip, type Drawing, fill, linear, mask, move, radial, stroke } from '../kit/svg';
import { around, blade, gleam, LEAF, ORIGIN, solid, times, whorl } from './botany';
import { cherryBlossom } from './flowers/boughs';
import { LOTUS_PETAL } from './flowers/pond';
import { ground, ripples, sparkles } from './ground';

const { gold, rose, pink, lilac, sky, leaf, orange, violet } = MATERIALS;
const { white } = COLOURS;

/** Flat gold on berry, so that a card lying face down is never taken for a flower. */
export function cardBack(): Drawing {
  const gilt = linear([-400, -400], [400, 400], [gold.light, '#FFD98A', '#EDA94A']);
  // Diagonal pairs cross at y 0, at x from -1020 to 1020 in steps of 170. The range runs past the
  // card because a line centred outside still cuts a corner: the one at x -850 ends at -350,500.
  const lattice = times(13, (i) => i * 170 - 1020).flatMap((x) => [
    `M ${x - 500},-500 L ${x + 500},500`,
    `M ${x + 500},-500 L ${x - 500},500`,
  ]);
  // Right half only, from x 0 at the top to x 0 at the bottom, as `symmetric` requires. The
  // corners curve inwards, which leaves room for the sparkles.
  const frame = symmetric(
    'M 0,-404 C 100,-404 200,-404 310,-404 C 310,-350 350,-310 404,-310 C 404,-100 404,100 404,310 C 350,310 310,350 310,404 C 200,404 100,404 0,404',
  );
  // At 548 along a diagonal, a sparkle sits about 387 out on both axes, beyond the scooped corner
  // of the frame.
  const corners = around(4, 45).map((angle) => place(SPARKLE, { at: polar(ORIGIN, 548, angle), scale: 0.4 }));
  // The emblem at the end is a stencil: its scale applies to the mask alone, so the gilt showing
  // through keeps the same diagonal gradient as the frame.
  return [
    backdrop(radial([-200, -260], 1000, ['#E4588C', '#B02568', '#7A1A62'])),
    clip(frame, stroke(lattice, white, 6, 0.13)),
    stroke(frame, gilt, 12),
    fill(corners, gilt),
    fill(oval(ORIGIN, 276), radial([-100, -120], 460, ['#B82C70', '#7A1A62'])),
    stroke(oval(ORIGIN, 276), gilt, 9),
    fill(
      around(28).map((angle) => oval(polar(ORIGIN, 312, angle), 8)),
      gilt,
    ),
    mask(move({ scale: 0.58 }, silhouette()), backdrop(gilt)),
  ];
}

/** Seen from above, because the breathing garden turns it round and round. */
export const lotusEmblem = (): Drawing => [
  ground('#FFFBF2', '#DCC8FB'),
  whorl(LEAF, around(8, 22.5), { scale: 4.7, scaleX: 0.8 }),
  whorl(LOTUS_PETAL, around(8), { scale: 4.75, scaleX: 0.85 }),
  whorl(LOTUS_PETAL, around(8, 22.5), { scale: 3.9, scaleX: 0.9 }),
  whorl(LOTUS_PETAL, around(8), { scale: 2.8 }),
  solid(oval(ORIGIN, 84), gold, {
    inside: fill(
      [ORIGIN, ...around(7).map((angle) => polar(ORIGIN, 46, angle))].map((seed) => oval(seed, 9)),
      gold.line,
      0.6,
    ),
  }),
];

/** Fills the whole circle; the middle is quiet, because the game lays an emblem on it. */
export const bubble = (): Drawing => [
  backdrop(radial([-90, -110], 660, [white, '#FBF1FF', '#EBD9FD', '#BFA2F3'])),
  soft(strand('-440,60 -400,400 -40,450', [40, 200, 40]), '#7FDCF5', 40, 0.85),
  soft(strand('60,-450 400,-400 450,-20', [40, 200, 40]), '#FF9CC6', 40, 0.85),
  soft(strand('420,110 360,350 110,420', [20, 130, 20]), '#FFE9AE', 24, 0.95),
  backdrop(radial(ORIGIN, 505, [...times(9, () => '#9163F000'), '#9163F088'])),
  gleam('-400,-110 -350,-340 -130,-394', 62, 0.95),
  gleam('400,150 340,330 170,394', 22, 0.8),
  soft(oval([-412, -20], 22, 30), white, 3),
  sparkles([[290, -270, 56]]),
];

export function star(): Drawing {
  const centre: Point = [0, 26];
  // Taking 6 degrees off here tilts outline and facets together; an angle written without this
  // helper would miss the tilt.
  const at = (distance: number, angle: number) => polar(centre, distance, angle - 6);
  // An arm runs from the valley at `a - 36`, which is where the previous path segment must end,
  // over a rounded tip to the valley at `a + 36`. The outline therefore has to start at -36, and
  // the fifth arm, at 288, closes it at 324, the same direction.
  const arms = around(5).map(
    (a) =>
      `C ${at(270, a - 22)} ${at(350, a - 11)} ${at(394, a - 6)} C ${at(422, a - 3)} ${at(422, a + 3)} ${at(394, a + 6)} C ${at(350, a + 11)} ${at(270, a + 22)} ${at(228, a + 36)}`,
  );
  // Triangles from the centre to a tip and a neighbouring valley; the sign of `turn` picks the
  // side. Their radii, 430 and 300, overshoot the outline on purpose, since `inside` is cut to it.
  const facets = (turn: number) => around(5).map((a) => `M ${centre} L ${at(430, a)} L ${at(300, a + turn)} Z`);
  const inside = [
    fill(facets(36), orange.base, 0.34),
    fill(facets(-36), gold.light, 0.3),
    gleam('-60,-150 -56,-230 -34,-290', 24),
  ];
  return [
    ground('#9D78F2', '#4B2AA6'),
    soft(oval(centre, 330), gold.light, 70, 0.5),
    solid(`M ${at(228, -36)} ${arms.join(' ')} Z`, gold, { depth: 30, lineWidth: 10, inside }),
    sparkles([
      [250, -290, 62],
      [-300, -250, 38],
      [30, 390, 36],
    ]),
  ];
}

export function heart(): Drawing {
  const inside = [
    backdrop(radial([-130, -140], 560, ['#FF86A5', '#F0416F', '#CF1F5A'])),
    gleam('-290,-70 -290,-220 -150,-216', 46, 0.85),
    gleam('270,20 210,150 100,230', 18, 0.35),
  ];
  return [
    ground('#FFF6F4', '#FDBDD0'),
    solid(place(HEART, { at: [0, 6], scale: 3.7 }), rose, { depth: 40, lineWidth: 10, inside }),
    sparkles([
      [290, -250, 84],
      [-300, 250, 48],
    ]),
  ];
}

export function wheelDial(): Drawing {
  const colours = [pink, gold, leaf, sky, lilac, orange, rose, violet];
  // Wedge `i` is centred on `i * 45` degrees, so the first spans -22.5 to 22.5 and lies under the
  // pointer. Eight colours fill the circle exactly; another count needs another angle. The radius
  // of 600 runs past the 360 disc that trims it.
  const wedges = colours.map(({ base }, i) => {
    const wedge = `M 0,0 L ${polar(ORIGIN, 600, i * 45 - 22.5)} L ${polar(ORIGIN, 600, i * 45 + 22.5)} Z`;
    return [fill(wedge, base), stroke(wedge, white, 10), sparkles([[...polar(ORIGIN, 250, i * 45), 42]])];
  });
  // The tip points down to y -310, across the gold rim and into the top wedge, so it has to be
  // painted last.
  const pointer = symmetric('M 0,-470 C 40,-470 58,-440 50,-410 C 42,-380 14,-340 0,-310');
  return [
    ground('#FBF4FF', lilac.base),
    solid(oval(ORIGIN, 420), gold, { lineWidth: 9 }),
    solid(oval(ORIGIN, 360), gold, { inside: wedges, depth: 22, shadow: 0 }),
    fill(
      around(16).map((angle) => oval(polar(ORIGIN, 392, angle), 13)),
      white,
    ),
    cherryBlossom(ORIGIN, 1.3),
    solid(pointer, rose),
  ];
}

const PEBBLE = 'M -100,6 C -100,-26 -50,-42 6,-40 C 60,-38 102,-22 100,6 C 98,32 50,40 -4,40 C -56,40 -100,34 -100,6 Z';

export function zenStone(): Drawing {
  const stone = (base: string): Material => ({ base, shade: '#B4A8CE', light: '#F3EDFF', line: '#565080' });
  // Listed from bottom to top, because later stones cover earlier ones. Positions follow from the
  // pebble's half height of 40: the lowest stone reaches up to 220 - 128 = 92 and the next down to
  // 30 + 96 = 126, so they overlap and no gap shows.
  const stack: [at: Point, scale: number, rotate: number, colour: string][] = [
    [[0, 220], 3.2, 0, '#8C89B5'],
    [[-14, 30], 2.4, -4, '#B4AED3'],
    [[14, -116], 1.75, 5, '#E4D6E4'],
    [[-4, -222], 1.15, -5, '#A29CC6'],
  ];
  return [
    ground('#F0FCF4', '#93D5C8'),
    ripples(0, 280, [390, 480]),
    stack.map(([at, scale, rotate, colour]) =>
      solid(place(PEBBLE, { at, scale, rotate }), stone(colour), { depth: 9 * scale, lineWidth: 9 }),
    ),
    blade(LEAF, { at: [220, 220], rotate: 36, scale: 2 }),
    cherryBlossom([220, 240], 1.15),
  ];
}

/*
 * Composes landscapes from whole flowers, leaves and bubbles, painted from the sky forwards.
 * Outline helpers supply hills, moons and vines, while finished blooms are shrunk and placed with
 * `move`. Scattered positions are computed from the index, so no random source is involved. The
 * star list is built once on loading and shared by three scenes.
 */
import { soft } from '../kit/light';
import { COLOURS, MATERIALS } from '../kit/palette';
import { along, oval, type Point, place, polar } from '../kit/paths';
import { backdrop, clip, type Drawing, fill, mask, move, stroke } from '../kit/svg';
import { around, BARK, blade, GLOSSY_LEAF, LEAF, ORIGIN, stem, times, wash, whorl, wobble } from './botany';
import { CHERRY_PETAL, cherryBlossom } from './flowers/boughs';
import { daisyBloom } from './flowers/meadow';
import { lilyPad, lotusBloom, waterLilyBloom } from './flowers/pond';
import { camelliaBloom, roseBloom } from './flowers/rosettes';
import { ripples, type Spot, sparkles } from './ground';
import { bubble } from './objects';

// Scenes show faintly through a light or a dark card: middle tones, large shapes, a calm centre.

const { gold, orange } = MATERIALS;
const { white } = COLOURS;

/**
 * Runs 20 units past the picture on both sides, so that no edge of a hill shows.
 */
const HILLS =
  'M -520,60 C -400,-60 -300,-70 -170,20 C -60,90 40,-20 170,-50 C 300,-80 400,10 520,40 L 520,520 L -520,520 Z';
/**
 * Later ridges lie 90 lower and cover the earlier ones: a `top` of 130 with three colours gives
 * 130, 220 and 310. Odd ridges are mirrored and widened, so the repeated outline is less obvious.
 */
const hills = (colours: string[], top: number) =>
  colours.map((colour, i) => fill(place(HILLS, { at: [0, top + i * 90], scaleX: i % 2 ? -1.3 : 1 }), colour));

/**
 * Multiplying and taking the remainder scatters the stars the same way on every run. Star 3 lands
 * at x 197 - 470 = -273 and y 39 - 470 = -431; y never passes 9, which keeps the stars in the
 * upper part.
 */
const STARS = times(22, (i): Spot => [((i * 379) % 940) - 470, ((i * 173) % 480) - 470, 13 + 7 * wobble(i)]);

/**
 * The black disc cuts the white one in the stencil, so the sky shows through the dark part.
 * `shadowAt` counts in radii: 0 hides the moon, 2 or -2 leaves it full, and a positive value
 * leaves the left side lit.
 */
const moon = (at: Point, radius: number, shadowAt: number, colour: string = gold.light) =>
  mask(
    [fill(oval(at, radius), white), fill(oval([at[0] + shadowAt * radius, at[1]], radius), '#000000')],
    backdrop(colour),
  );

/**
 * Passed straight to `map`, which also hands over an index, so a second parameter here would
 * receive that number.
 */
const vine = (spine: string) => [
  stem(spine, 8),
  times(7, (i) => blade(LEAF, { at: along(spine, (i + 1) / 7), rotate: i % 2 ? 130 : 230, scale: 0.85, scaleX: 0.8 })),
];

export function bubbles(): Drawing {
  // The third number is a radius.
  const orbs: Spot[] = [
    [-360, -330, 120],
    [330, -370, 76],
    [400, -90, 110],
    [-130, -420, 40],
    [-410, 30, 56],
    [120, -200, 46],
    [-150, -90, 30],
    [150, 90, 34],
  ];
  // A bubble is drawn 500 units in radius, so a size of 120 means a scale of 0.24. The clip is
  // needed because `bubble` starts with a backdrop that would otherwise paint a rectangle over the
  // sky.
  return [
    wash(-500, 500, ['#F7A8D0', '#A98BF0', '#4FAEE0']),
    orbs.map(([x, y, size]) => move({ at: [x, y], scale: size / 500 }, clip(oval(ORIGIN, 500), bubble()))),
    ripples(-280, 400, [260, 380, 520]),
    lilyPad({ at: [320, 420], scale: 0.7, scaleX: 2.4 }),
    lilyPad({ at: [-290, 420], scale: 0.7, scaleX: 2.8 }),
    move({ at: [-290, 410], scale: 0.44 }, lotusBloom()),
    sparkles([
      [0, -330, 28],
      [260, 190, 24],
      [-260, -130, 20],
    ]),
  ];
}

export const flowerMatch = (): Drawing => [
  wash(-500, 500, ['#9AD4F5', '#FBC9DC', '#FFD9B0']),
  hills(['#A5DBB4', '#6FC398', '#3FA37E'], 130),
  ['-440,-520 -470,-300 -420,-60', '-290,-520 -270,-420 -300,-260', '440,-520 470,-300 430,-20'].map(vine),
  stem('540,-400 300,-470 140,-440', 20, BARK),
  cherryBlossom([330, -420], 0.85),
  cherryBlossom([150, -440], 0.62, 30),
  [-1, 1].map((side) =>
    whorl(GLOSSY_LEAF, [side * -8, side * -48, side * -88], { at: [side * 400, 420], scale: 2.7, scaleX: 0.8 }),
  ),
  move({ at: [-380, 390], scale: 0.44 }, roseBloom()),
  move({ at: [380, 390], scale: 0.46 }, camelliaBloom()),
  daisyBloom([-130, 460], 0.85),
  daisyBloom([120, 470], 0.7),
];

export const memoryBloom = (): Drawing => [
  wash(-500, 200, ['#5B49B8', '#A67BE0', '#F9B4CE']),
  sparkles(STARS),
  moon([300, -320], 110, -0.5),
  hills(['#8A68CC', '#6552B0'], 30),
  fill('M -520,190 L 520,190 L 520,520 L -520,520 Z', '#5C93DC'),
  ripples(0, 380, [200, 340, 500]),
  [-1, 1].map((side) => lilyPad({ at: [side * 330, 410], scale: 0.8, scaleX: side * 2.4 })),
  move({ at: [-330, 400], scale: 0.42 }, lotusBloom()),
  move({ at: [330, 380], scale: 0.4 }, waterLilyBloom()),
  times(4, (i) =>
    blade(CHERRY_PETAL, { at: [-430 + i * 90, -360 + 110 * wobble(i) + i * 50], rotate: i * 70, scale: 0.5 }),
  ),
];

/**
 * The three glowing discs share a centre at 0.4 opacity, so light builds up inwards: about 40, 64
 * and then 78 percent cover. Hills and water come later and hide their lower edge.
 */
export const breathing = (): Drawing => [
  wash(-500, 160, ['#9DB8F7', '#F9C2DA', '#FFE3B0']),
  [300, 220, 140].map((radius) => soft(oval([0, -40], radius), gold.light, 4, 0.4)),
  hills(['#C4A4E6', '#9A86D8'], 20),
  fill('M -520,190 L 520,190 L 520,520 L -520,520 Z', '#7CC4DE'),
  ripples(0, 350, [220, 340, 470]),
  move({ at: [0, 350], scale: 0.44 }, lotusBloom()),
];

export function lanternMatrix(): Drawing {
  const paper = 'M -44,50 C -80,-20 -70,-80 0,-80 C 70,-80 80,-20 44,50 C 20,62 -20,62 -44,50 Z';
  // Here the third number is a scale, not a size.
  const flight: Spot[] = [
    [-300, -200, 1.3],
    [40, -330, 0.8],
    [300, -120, 1.1],
    [-60, -20, 0.6],
    [400, -380, 0.5],
    [-410, 60, 0.5],
  ];
  // The glow comes before the paper so that it shows only around it. The tilt is derived from `x`,
  // which keeps it the same on every run.
  return [
    wash(-500, 400, ['#1F2560', '#5B3FA8', '#E884A8']),
    sparkles(STARS),
    hills(['#5A3C9A', '#352A72'], 250),
    flight.map(([x, y, scale]) =>
      move({ at: [x, y], scale, rotate: 6 * wobble(x) }, [
        soft(oval(ORIGIN, 100), orange.light, 36, 0.5),
        clip(paper, wash(-80, 60, [orange.base, gold.base, gold.light])),
        fill(oval([0, 50], 38, 9), white),
      ]),
    ),
  ];
}

export const cycle2048 = (): Drawing => [
  wash(-500, 500, ['#4A3AA0', '#9A5CC8', '#F58FB0']),
  sparkles(STARS),
  hills(['#B568B8', '#7E4AA6'], 300),
  stroke(oval(ORIGIN, 250), gold.light, 4, 0.6),
  around(8).map((angle, i) => {
    const at = polar(ORIGIN, 340, angle);
    // Clockwise from a full moon at the top, the lit left side shrinks to nothing at the bottom,
    // then the right side grows back. The half-clear disc beneath keeps the dark part visible. The
    // list must match the eight angles, as a missing entry falls back to 0, an unlit moon.
    return [fill(oval(at, 56), COLOURS.dusk, 0.5), moon(at, 56, [2, 1.4, 0.9, 0.45, 0, -0.45, -0.9, -1.4][i] ?? 0)];
  }),
  move({ at: [0, 110], scale: 0.46 }, lotusBloom()),
];

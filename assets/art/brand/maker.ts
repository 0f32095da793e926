/*
 * Draws the maker's logo: a sprout of three leaves, followed by the lettering as one stroked set
 * of paths. Both are placed directly in the picture's coordinates, and a single gradient runs
 * across all the letters, so moving them means moving its ends too.
 */
import { castShadow, form } from '../kit/light';
import { MATERIALS } from '../kit/palette';
import { oval, PETAL, place } from '../kit/paths';
import { type Drawing, linear, type Picture, stroke } from '../kit/svg';

const { violet, rose, gold } = MATERIALS;

/** "tamrel" in one round pen: the small letters stand between y = 88 and y = 176. */
const LETTERS = [
  'M 296,52 L 296,146 C 296,168 310,178 332,174 M 276,90 L 330,90',
  oval([406, 132], 44),
  'M 450,88 L 450,176',
  'M 498,176 L 498,88 M 498,124 C 498,76 566,76 566,124 L 566,176 M 566,124 C 566,76 634,76 634,124 L 634,176',
  'M 682,176 L 682,88 M 682,132 C 682,102 704,86 732,88',
  'M 764,132 L 850,132 C 850,74 762,72 762,132 C 762,176 814,188 842,162',
  'M 896,44 L 896,150 C 896,168 904,176 920,176',
];

function sprout(): Drawing {
  const leaves = [
    { rotate: -52, scale: 1.25, material: rose },
    { rotate: 52, scale: 1.25, material: gold },
    { rotate: 0, scale: 1.8, material: violet },
  ];
  // The leaves share their base at 130,204, and the upright one is last, so that it lies in front.
  // `material` is split off because the rest is handed to `place` as it is.
  return leaves.map(({ material, ...placement }) => {
    const leaf = place(PETAL, { at: [130, 204], ...placement });
    return [castShadow(leaf, 5), form(leaf, material, { depth: 12, lineWidth: 3.5 })];
  });
}

export const MAKER_LOGO: Picture = {
  file: 'maker_logo.png',
  size: [660, 156],
  maxKb: 30,
  // Mid-tones, which read on a white card and on a dark one.
  draw: () => [sprout(), stroke(LETTERS, linear([270, 0], [930, 0], [violet.base, rose.base]), 20)],
};

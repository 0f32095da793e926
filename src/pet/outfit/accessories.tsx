import { Fragment } from 'react';
import { Path } from 'react-native-svg';
import { isOwnKey } from '@/base/guards';
import { ContactShadow, Drawing, Form, Stroke } from './drawing';
import { around, blade, blossom, oval, type Point, polar } from './outlines';

export type ItemProps = { id: string };

const BOWS = {
  bow_sakura_ribbon: { main: '#F472B6', shade: '#DB2777', gem: '#FFF1F2' },
  bow_lavender_velvet: { main: '#A855F7', shade: '#7E22CE', gem: '#F3E8FF' },
  bow_starlight_gold: { main: '#F59E0B', shade: '#B45309', gem: '#FEF3C7' },
};
const LEFT_LOOP = 'M38 29C30 17 17 10 12 16C8 22 9 35 14 40C20 44 31 38 38 32Z';
const RIGHT_LOOP = 'M42 29C50 17 63 10 68 16C72 22 71 35 66 40C60 44 49 38 42 32Z';
const TAILS = 'M35 33Q28 41 24 51L30 49.5L33 54Q38 45 40 35ZM45 33Q52 41 56 51L50 49.5L47 54Q42 45 40 35Z';
const KNOT = oval([40, 30], 6.8);

export function Bow({ id }: ItemProps) {
  const { main, shade, gem } = BOWS[isOwnKey(BOWS, id) ? id : 'bow_sakura_ribbon'];
  return (
    <Drawing width={80} height={60}>
      <ContactShadow d={LEFT_LOOP + RIGHT_LOOP + TAILS} />
      <Form d={TAILS} color={main} line={shade} />
      <Path d={TAILS} fill={shade} opacity={0.35} />
      <Form d={LEFT_LOOP} color={main} line={shade} />
      <Form d={RIGHT_LOOP} color={main} line={shade} />
      <Path
        d="M35 28Q27 22 21 25Q26 27 27 30Q24 32 22 35Q29 36 35 32ZM45 28Q53 22 59 25Q54 27 53 30Q56 32 58 35Q51 36 45 32Z"
        fill={shade}
        opacity={0.45}
      />
      <Stroke d="M13.5 25Q13.5 18 18 17.5M52 22Q57 17.5 62 16.5" color="#FFFFFF" width={1.6} opacity={0.65} />
      <ContactShadow d={KNOT} />
      <Form d={KNOT} color={gem} line={shade} />
      <Path d={oval([37.8, 27.6], 1.8)} fill="#FFFFFF" />
    </Drawing>
  );
}

const SCARVES = {
  scarf_rose_lotus: { main: '#E11D48', shade: '#9F1239', accent: '#FFE4E6' },
  scarf_mint_breeze: { main: '#10B981', shade: '#047857', accent: '#ECFDF5' },
  scarf_twilight_plum: { main: '#7C3AED', shade: '#5B21B6', accent: '#EDE9FE' },
};
const WRAP = 'M16 22Q55 43 94 22C100 25 99 34 93 39Q55 63 17 39C11 34 10 25 16 22Z';
const HANGING_END = 'M60 42L74 39Q80 50 82 61Q73 67 63 65Q63 53 60 42Z';
const SCARF_DOTS = oval([34, 38], 2.4) + oval([55, 42.5], 3.2) + oval([76, 38], 2.4);

export function Scarf({ id }: ItemProps) {
  const { main, shade, accent } = SCARVES[isOwnKey(SCARVES, id) ? id : 'scarf_rose_lotus'];
  return (
    <Drawing width={110} height={70}>
      <ContactShadow d={WRAP + HANGING_END} />
      <Form d={HANGING_END} color={main} line={shade} />
      <Path d="M60 42L74 39L79 51Q70 55 62.5 55Z" fill={shade} opacity={0.35} />
      <Stroke d="M64.5 61Q72 62 79.5 57.5" color={accent} width={1.4} opacity={0.9} />
      <Form d={WRAP} color={main} line={shade} />
      <Stroke d="M16 32Q23 40 35 44.5M94 31Q88 39 79 43" color={shade} opacity={0.5} />
      <Stroke d="M18 26.5Q29 32.5 42 34.8" color="#FFFFFF" width={1.5} opacity={0.5} />
      <Path d={SCARF_DOTS} fill={accent} />
    </Drawing>
  );
}

/** Outlines, from the back to the front. */
type Blossom = { petals: string[]; seams?: string; middle: string };

/** Seen from the front, with round petals. */
function rosette(at: Point, petals: number): Blossom {
  const seam = (turn: number) => `M${polar(at, 4, turn + 180 / petals)}L${polar(at, 7, turn + 180 / petals)}`;
  return { petals: [blossom(at, 12.5, petals)], seams: around(petals, seam), middle: oval(at, 4) };
}

/** Seen from the side: a cup of pointed petals. */
function lotus([x, y]: Point): Blossom {
  const foot: Point = [x, y + 9];
  const pair = (length: number, degrees: number) => blade(foot, length, -degrees) + blade(foot, length, degrees);
  return { petals: [pair(19, 68), pair(23, 34)], middle: blade(foot, 26, 0) };
}

const GREEN = { leaf: '#34D399', leafLine: '#2B7A62' };
const CROWNS = {
  crown_daisy_meadow: {
    flower: '#FBBF24',
    center: '#FFFFFF',
    line: '#C2801A',
    draw: (at: Point) => rosette(at, 8),
    ...GREEN,
  },
  crown_cherry_blossom: {
    flower: '#FB7185',
    center: '#FFE4E6',
    line: '#C2476F',
    draw: (at: Point) => rosette(at, 5),
    ...GREEN,
  },
  crown_lotus_serenity: {
    flower: '#F59E0B',
    center: '#FFFBEB',
    line: '#B45309',
    draw: lotus,
    leaf: '#FDE68A',
    leafLine: '#C2801A',
  },
};
const VINE = 'M16 40Q60 22 104 40';
const BLOSSOMS: Point[] = [
  [28, 33],
  [92, 33],
  [60, 26],
];
const LEAVES = [
  blade([20, 38], 14, 238),
  blade([100, 38], 14, 122),
  blade([48, 31], 13, -40),
  blade([72, 31], 13, 40),
  blade([47, 32], 11, 215),
  blade([73, 32], 11, 145),
].join('');

export function FlowerCrown({ id }: ItemProps) {
  const { flower, center, line, draw, leaf, leafLine } = CROWNS[isOwnKey(CROWNS, id) ? id : 'crown_daisy_meadow'];
  const flowers = BLOSSOMS.map(draw);
  return (
    <Drawing width={120} height={60}>
      <ContactShadow d={LEAVES + flowers.flatMap(({ petals }) => petals).join('')} />
      <Stroke d={VINE} color={leafLine} width={4.6} />
      <Stroke d={VINE} color={leaf} width={2.6} />
      <Form d={LEAVES} color={leaf} line={leafLine} fine />
      {flowers.map(({ petals, seams, middle }) => (
        <Fragment key={middle}>
          {petals.map((outline) => (
            <Form key={outline} d={outline} color={flower} line={line} fine />
          ))}
          {seams ? <Stroke d={seams} color={line} width={0.8} opacity={0.7} /> : null}
          <Form d={middle} color={center} line={line} fine />
        </Fragment>
      ))}
    </Drawing>
  );
}

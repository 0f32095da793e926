/*
 * Draws one seasonal accessory, looked up by its id, as an SVG picture in a 70 by 70 box. The
 * longer or repeated outlines are constants made once at load, while the pictures are built on
 * each render. Order within a picture is depth, because SVG paints later elements over earlier
 * ones: glows and shadows come before the solid parts they belong to. Forms read their light from
 * the Drawing around them, so the pictures belong inside one.
 */
import type { ReactNode } from 'react';
import { Path } from 'react-native-svg';
import { isOwnKey } from '@/base/guards';
import type { ItemProps } from './accessories';
import { ContactShadow, Drawing, Form, Stroke } from './drawing';
import { around, oval, type Point, polar, star } from './outlines';

const UPPER_LEFT_WING = 'M33 34C31 21 21 11 14 14C8 18 11 34 20 37Q27 39 33 34Z';
/**
 * Mirrors the left wing about x = 34, so every x here is 68 minus its partner: 33 becomes 35, 8
 * becomes 60. A change to one wing needs the same change in the other.
 */
const UPPER_RIGHT_WING = 'M35 34C37 21 47 11 54 14C60 18 57 34 48 37Q41 39 35 34Z';
const LOWER_WINGS = 'M33 36C23 35 16 43 19 51C23 58 32 51 33 36ZM35 36C45 35 52 43 49 51C45 58 36 51 35 36Z';

/** Five toothed lobes and a stalk: with even points it would be a star. */
const MAPLE =
  'M35 9L39.5 18L43.5 16L42 29L49 22L50.5 26L59 24.5L56 33L59.5 35.5L48 44L50 49L36 47.5H34L20 49L22 44L10.5 35.5L14 33L11 24.5L19.5 26L21 22L28 29L26.5 16L30.5 18Z';

const MIDDLE: Point = [35, 35];
/**
 * Each of the six turns, 60 degrees apart, adds an arm 23 long and a V whose point sits on the arm
 * at 14.5 and whose ends reach 20.5. At turn 0 the arm ends at "35.0 12.0" and the V's point is
 * "35.0 20.5".
 */
const SNOWFLAKE = around(6, (turn) => {
  const twig = (side: number) => polar(MIDDLE, 20.5, turn + side);
  return `M35 35L${polar(MIDDLE, 23, turn)}M${twig(-16)}L${polar(MIDDLE, 14.5, turn)}L${twig(16)}`;
});

const BOWL = 'M15 40Q35 36 55 40C53 50 45 55 35 55C25 55 17 50 15 40Z';

/**
 * With satisfies the table keeps its exact keys, so the own-key check below can narrow a plain id
 * to one of them.
 */
const CHARMS = {
  seasonal_spring_butterflies: () => (
    <>
      <ContactShadow d={UPPER_LEFT_WING + UPPER_RIGHT_WING + LOWER_WINGS} />
      <Form d={LOWER_WINGS} color="#FBCFE8" line="#C2476F" fine />
      <Form d={UPPER_LEFT_WING} color="#F472B6" line="#C2476F" fine />
      <Form d={UPPER_RIGHT_WING} color="#EC4899" line="#C2476F" fine />
      <Path d={oval([19, 23], 3, 4.2, -30) + oval([49, 23], 3, 4.2, 30)} fill="#FFFFFF" opacity={0.7} />
      <Stroke d="M34 26Q33 19 29.5 16M34 26Q35 19 38.5 16" color="#831843" />
      <Form d={oval([34, 36], 2.2, 11)} color="#831843" line="#831843" fine />
    </>
  ),
  seasonal_autumn_leaves: () => (
    <>
      <ContactShadow d={MAPLE} />
      <Stroke d="M35 46Q35 54 32 60" color="#9A3412" width={2.2} />
      <Form d={MAPLE} color="#EA580C" line="#9A3412" fine />
      <Stroke d="M35 47V18M35 44L52 30M35 44L18 30M35 45.5H44M35 45.5H26" color="#9A3412" opacity={0.65} />
    </>
  ),
  // The same snowflake is stroked twice: the 2.1 line over the 4.2 one leaves a darker rim of
  // about 1 unit on each side.
  seasonal_winter_earmuffs: () => (
    <>
      <Path d={oval(MIDDLE, 22)} fill="#BAE6FD" opacity={0.22} />
      <Stroke d={SNOWFLAKE} color="#0284C7" width={4.2} />
      <Stroke d={SNOWFLAKE} color="#E0F2FE" width={2.1} />
      <Form d={star(MIDDLE, 8.5, 6, 6)} color="#BAE6FD" line="#0284C7" fine />
    </>
  ),
  seasonal_festive_diya: () => (
    <>
      <Path d={oval([35, 28], 17)} fill="#FBBF24" opacity={0.12} />
      <Path d={oval([35, 28], 12)} fill="#FBBF24" opacity={0.16} />
      <ContactShadow d={BOWL} />
      <Form d={BOWL} color="#D97706" line="#92400E" fine />
      <Path d={oval([35, 40.6], 16, 1.8)} fill="#92400E" opacity={0.7} />
      <Path d={oval([26, 47], 1.3) + oval([35, 49], 1.6) + oval([44, 47], 1.3)} fill="#FEF3C7" />
      <Form
        d="M35 14C39 22 43 27 42 33Q40.5 40 35 40Q29.5 40 28 33C27 27 33 22 35 14Z"
        color="#FBBF24"
        line="#D97706"
        fine
      />
      <Path d="M35 25C37 29 39 32 38 35Q35 40 32 35C31 32 33 29 35 25Z" fill="#FEF3C7" />
    </>
  ),
} satisfies Record<string, () => ReactNode>;

export function SeasonalCharm({ id }: ItemProps) {
  if (!isOwnKey(CHARMS, id)) return null;
  return (
    <Drawing width={70} height={70}>
      {CHARMS[id]()}
    </Drawing>
  );
}

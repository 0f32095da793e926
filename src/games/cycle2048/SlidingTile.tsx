/*
 * Draws one 2048 tile and animates it from changes in its props alone. The board gives it a target
 * place and a value; the place drives two sliding axes, the value a scale. Position and scale are
 * separate motion values, so a tile can slide and pop at once. With reduced motion it jumps to its
 * place at full size.
 */
import { memo, useEffect } from 'react';
import { Animated, Easing, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { hexWithAlpha } from '@/theme/themes';
import { useAccent } from '@/theme/useAccent';
import { timeTo, useMotionValue } from '@/ui/motion/motion';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { Label } from '@/ui/text/Label';
import { useCue } from '../play/useCue';
import { CYCLE_2048_TIERS } from '../puzzles/cycle2048Story';

export const TILE_RADIUS = 14;

const SLIDE_MS = 110;
const EASE_OUT = { easing: Easing.out(Easing.quad) };

type SlidingTileProps = { value: number; x: number; y: number; size: number; isAbsorbed: boolean };

/** Grows in, slides to each new place and pops when it doubles. A new move takes over from wherever it is. */
export const SlidingTile = memo(function SlidingTile({ value, x, y, size, isAbsorbed }: SlidingTileProps) {
  const isCalm = useReducedMotion();
  // The first place is the starting value, so a new tile appears there and does not slide in from
  // the corner.
  const translateX = useMotionValue(x);
  const translateY = useMotionValue(y);
  // At full size from the start when motion is reduced, since 0 would flash an empty cell.
  const scale = useMotionValue(isCalm ? 1 : 0);

  // Waits 55 ms, half a slide, so that the moving tiles are well on their way before a new one
  // grows.
  useEffect(() => timeTo(scale, 1, 150, { ...EASE_OUT, delay: SLIDE_MS / 2 }).start(), [scale]);

  const slide = (axis: Animated.Value, to: number) =>
    isCalm ? axis.setValue(to) : timeTo(axis, to, SLIDE_MS, EASE_OUT).start();
  // Each axis has its own cue, and a sideways move leaves the vertical one alone.
  useCue(x, () => slide(translateX, x));
  useCue(y, () => slide(translateY, y));
  useCue(value, (before) => {
    // A value drops when a merge is undone, and that gets no pop.
    if (isCalm || value < before) return;
    Animated.sequence([
      timeTo(scale, 1.16, SLIDE_MS, { easing: Easing.quad }),
      timeTo(scale, 1, 120, EASE_OUT),
    ]).start();
  });

  return (
    <Animated.View
      style={{
        position: 'absolute',
        zIndex: isAbsorbed ? 0 : 1,
        transform: [{ translateX }, { translateY }, { scale }],
      }}
    >
      <TileFace value={value} size={size} />
    </Animated.View>
  );
});

/**
 * Keeps longer numbers inside the tile: up to 64 at 20, 128 to 512 at 17, and from 1024 at 15.
 */
const numberSize = (value: number) => (value < 128 ? 20 : value < 1024 ? 17 : 15);

function TileFace({ value, size }: { value: number; size: number }) {
  const { pick } = useLanguage();
  const { accent } = useAccent();
  // Undefined for a value without a tier, which is then drawn as a white number on the accent
  // colour with no name below.
  const tier = CYCLE_2048_TIERS[value];
  const color = tier?.textHex ?? '#FFFFFF';
  return (
    <View
      className="items-center justify-center border border-b-[3px]"
      style={{
        width: size,
        height: size,
        borderRadius: TILE_RADIUS,
        backgroundColor: tier?.bgHex ?? accent,
        // The palest tier has the board's own colour.
        borderColor: hexWithAlpha(color, 0.22),
      }}
    >
      <Label numberOfLines={1} className="font-extrabold leading-6" style={{ color, fontSize: numberSize(value) }}>
        {value}
      </Label>
      {tier && (
        <Label numberOfLines={1} className="text-[9px] font-bold leading-[14px]" style={{ color }}>
          {pick(tier.labelEn, tier.labelHi)}
        </Label>
      )}
    </View>
  );
}

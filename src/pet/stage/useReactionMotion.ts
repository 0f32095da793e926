import { useEffect, useRef } from 'react';
import { Animated, Easing } from 'react-native';
import { springTo, timeTo, useMotionValue } from '@/ui/motion/motion';
import { useMayMove } from '@/ui/motion/useMayMove';
import type { PetTouchKind } from '../types';

type Body = Record<'scale' | 'lift' | 'tilt', Animated.Value>;
type Phase = Animated.CompositeAnimation[];

const MOVES: Record<PetTouchKind, (body: Body) => [out: Phase, back: Phase]> = {
  special: ({ scale, lift, tilt }) => [
    [springTo(scale, 1.11, { friction: 5 }), timeTo(lift, -12, 160), timeTo(tilt, 1, 240)],
    [springTo(scale, 1, { friction: 6 }), timeTo(lift, 0, 240), timeTo(tilt, 0, 240)],
  ],
  affectionate: ({ scale, lift, tilt }) => [
    [timeTo(scale, 1.07, 220, { easing: Easing.out(Easing.quad) }), timeTo(tilt, -0.4, 220)],
    [springTo(scale, 1, { friction: 7 }), timeTo(tilt, 0, 280), timeTo(lift, 0, 280)],
  ],
  playful: ({ scale, lift, tilt }) => [
    [timeTo(lift, -9, 130), timeTo(tilt, 0.45, 130)],
    [springTo(lift, 0, { friction: 6 }), timeTo(tilt, 0, 180), timeTo(scale, 1, 180)],
  ],
  happy: ({ scale, lift, tilt }) => [
    [springTo(scale, 1.06, { friction: 5 })],
    [springTo(scale, 1, { friction: 7 }), timeTo(lift, 0, 180), timeTo(tilt, 0, 180)],
  ],
};

/**
 * Her answer to a touch. A move takes over from wherever the one before stands, so each brings all three numbers home:
 * otherwise a pat in mid-hop would leave her hanging askew.
 */
export function useReactionMotion() {
  const scale = useMotionValue(1);
  const lift = useMotionValue(0);
  const tilt = useMotionValue(0);
  const mayMove = useMayMove();
  const move = useRef<Animated.CompositeAnimation>(undefined);

  useEffect(() => {
    if (!mayMove) return;
    return () => {
      scale.setValue(1);
      lift.setValue(0);
      tilt.setValue(0);
    };
  }, [mayMove, scale, lift, tilt]);

  function triggerReactionAnimation(kind: PetTouchKind) {
    if (!mayMove) return;
    move.current?.stop();
    move.current = Animated.sequence(MOVES[kind]({ scale, lift, tilt }).map((phase) => Animated.parallel(phase)));
    move.current.start();
  }

  const rotate = tilt.interpolate({ inputRange: [-1, 1], outputRange: ['-7deg', '7deg'] });
  return { motion: { transform: [{ translateY: lift }, { scale }, { rotate }] }, triggerReactionAnimation };
}

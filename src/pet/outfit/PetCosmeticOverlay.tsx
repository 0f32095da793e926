import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { timeTo, useMotionValue } from '@/ui/motion/motion';
import { useMayMove } from '@/ui/motion/useMayMove';
import type { PetAccessoryAnchor, PetPose, PetSpec } from '../petCatalog';
import type { PetEquippedCosmetics } from '../wardrobe';
import { Bow, FlowerCrown, Scarf } from './accessories';
import { BurstShapes } from './BurstShapes';
import { SeasonalCharm } from './charms';
import { type AccessorySlot, fittedAnchor } from './fitting';

const BURST_MS = 1850;

/** From the lowest to the topmost. */
const LAYERS = [
  { slot: 'scarf', Item: Scarf },
  { slot: 'crown', Item: FlowerCrown },
  { slot: 'bow', Item: Bow },
  { slot: 'seasonal', Item: SeasonalCharm },
] as const;

type PetCosmeticOverlayProps = {
  petSpec: PetSpec;
  stageSize: number;
  equippedCosmetics: PetEquippedCosmetics;
  pose: PetPose;
  /** Each new value plays the burst; 0 is no celebration yet. */
  celebrationBurstKey?: number;
};

/** What she wears, and the burst of a celebration. It covers the square of her picture. */
export function PetCosmeticOverlay(props: PetCosmeticOverlayProps) {
  const { petSpec, stageSize, equippedCosmetics, pose, celebrationBurstKey = 0 } = props;
  const wears = (slot: AccessorySlot) =>
    pose !== 'sleeping' && Boolean(equippedCosmetics[slot]) && equippedCosmetics[slot] !== `${slot}_none`;

  return (
    <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
      {LAYERS.filter(({ slot }) => wears(slot)).map(({ slot, Item }) => (
        <AnchorWrapper key={slot} stageSize={stageSize} anchor={fittedAnchor(petSpec, slot, pose, wears('crown'))}>
          <Item id={equippedCosmetics[slot]} />
        </AnchorWrapper>
      ))}
      {celebrationBurstKey !== 0 && (
        <Burst burstKey={celebrationBurstKey} stageSize={stageSize} effectId={equippedCosmetics.effect} />
      )}
    </View>
  );
}

type AnchorWrapperProps = { stageSize: number; anchor: PetAccessoryAnchor; children?: ReactNode };

export function AnchorWrapper({ stageSize, anchor, children }: AnchorWrapperProps) {
  const side = stageSize * anchor.scale;
  const box = {
    left: stageSize * anchor.x - side / 2,
    top: stageSize * anchor.y - side / 2,
    width: side,
    height: side,
    transform: [{ rotate: `${anchor.rotationDeg}deg` }],
  };
  return <View style={[{ position: 'absolute' }, box]}>{children}</View>;
}

function Burst({ burstKey, stageSize, effectId }: { burstKey: number; stageSize: number; effectId: string }) {
  const progress = useMotionValue(0);
  const mayMove = useMayMove();

  const play = useEffectEvent(() => {
    if (!mayMove) return;
    progress.setValue(0);
    timeTo(progress, 1, BURST_MS, { easing: Easing.out(Easing.cubic), isInteraction: false }).start();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key is a new burst
  useEffect(() => play(), [burstKey]);
  // Setting the value ends a burst that is under way.
  useEffect(() => (mayMove ? () => progress.setValue(1) : undefined), [mayMove, progress]);

  const along = (inputRange: number[], outputRange: number[]) => progress.interpolate({ inputRange, outputRange });
  const motion = {
    opacity: along([0, 0.15, 0.78, 1], [0, 1, 0.9, 0]),
    transform: [
      { translateY: along([0, 1], [0.14 * stageSize, -0.24 * stageSize]) },
      { scale: along([0, 0.4, 1], [0.75, 1.08, 1]) },
    ],
  };
  return (
    <Animated.View style={[StyleSheet.absoluteFill, motion]}>
      <BurstShapes effectId={effectId} />
    </Animated.View>
  );
}

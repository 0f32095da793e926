import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { BurstMotion } from '@/ui/motion/BurstMotion';
import type { PetAccessoryAnchor, PetPose, PetSpec } from '../petCatalog';
import type { PetEquippedCosmetics } from '../wardrobe';
import { Bow, FlowerCrown, Scarf } from './accessories';
import { BurstShapes } from './BurstShapes';
import { SeasonalCharm } from './charms';
import { type AccessorySlot, fittedAnchor } from './fitting';

// biome-ignore format: a list of points reads best on one line
const BURST = { durationMs: 1850, curve: 'cubic', opacity: [[0, 0], [0.15, 1], [0.78, 0.9], [1, 0]], scale: [[0, 0.75], [0.4, 1.08], [1, 1]] } as const;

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
        <BurstMotion
          {...BURST}
          cue={celebrationBurstKey}
          from={[0, 0.14 * stageSize]}
          to={[0, -0.24 * stageSize]}
          style={StyleSheet.absoluteFill}
        >
          <BurstShapes effectId={equippedCosmetics.effect} />
        </BurstMotion>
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

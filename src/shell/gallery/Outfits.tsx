/*
 * Lays out a fitting room of pets in outfits drawn from the cosmetic catalogue. Chips at the top
 * set the pet and the side length, and both reach every Fitting below through the shared look
 * object. One group of rows takes each preview pose with each outfit, and a second shows
 * backgrounds and effects in light and dark, in the pet's default pose. Fitting fills up a partial
 * outfit with the defaults and stacks the layers.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { BurstShapes } from '@/pet/outfit/BurstShapes';
import { PetCosmeticOverlay } from '@/pet/outfit/PetCosmeticOverlay';
import { PetPortrait } from '@/pet/PetPortrait';
import { PET_CATALOG, PET_LIST, type PetPose, type PetSpec } from '@/pet/petCatalog';
import { PetBackgroundStage } from '@/pet/stage/PetBackgroundStage';
import {
  COSMETIC_CATALOG,
  DEFAULT_EQUIPPED_COSMETICS,
  type PetCosmeticCategory,
  type PetEquippedCosmetics,
} from '@/pet/wardrobe';
import { Chip } from '@/ui/controls/Chip';
import { Specimen } from './Specimen';

/**
 * Names only the slots that matter to a sample; Fitting supplies the rest.
 */
type Outfit = Partial<PetEquippedCosmetics>;

/**
 * Entries flagged isDefaultNone are dropped, since they would add a sample with nothing on in that
 * slot.
 */
const itemsOf = (slot: PetCosmeticCategory) =>
  COSMETIC_CATALOG.filter(({ category, isDefaultNone }) => category === slot && !isDefaultNone).map(({ id }) => id);

/**
 * The initial side below must be one of these, or no size chip starts out selected.
 */
const SIDES = [176, 248];
/**
 * The first outfit fills four slots at once, to show how the pieces sit together; the others wear
 * a single item each. The joined ids serve as React keys, so two outfits must not hold the same
 * items.
 */
const OUTFITS: Outfit[] = [
  {
    bow: 'bow_lavender_velvet',
    scarf: 'scarf_mint_breeze',
    crown: 'crown_cherry_blossom',
    seasonal: 'seasonal_autumn_leaves',
  },
  ...(['bow', 'scarf', 'crown', 'seasonal'] as const).flatMap((slot) => itemsOf(slot).map((id) => ({ [slot]: id }))),
];

/** Every companion in every pose with everything she can wear, for judging the fit. */
export function Outfits() {
  // Holds the spec object itself, and the chips compare by identity, so a chip lights up only for
  // the very object stored here.
  const [pet, setPet] = useState(PET_CATALOG.ziru);
  const [side, setSide] = useState(176);
  // The pose rows pass their own pose after spreading this, which overrides the default one; the
  // background rows keep it.
  const look = { pet, side, pose: pet.defaultPose };

  return (
    <>
      <Specimen name="Companion and size" inRow>
        {PET_LIST.map((one) => (
          <Chip key={one.id} size="sm" label={one.name} selected={one === pet} onPress={() => setPet(one)} />
        ))}
        {SIDES.map((one) => (
          <Chip key={one} size="sm" label={String(one)} selected={one === side} onPress={() => setSide(one)} />
        ))}
      </Specimen>
      {pet.previewPoses.map(({ pose }) => (
        <Specimen key={pose} name={pose} inRow>
          {OUTFITS.map((outfit) => (
            <Fitting key={Object.values(outfit).join()} {...look} pose={pose} outfit={outfit} />
          ))}
        </Specimen>
      ))}
      {[false, true].map((isDark) => (
        <Specimen key={String(isDark)} name={`Backgrounds and bursts, ${isDark ? 'dark' : 'light'}`} inRow>
          {itemsOf('background').map((background) => (
            <Fitting key={background} {...look} isDark={isDark} outfit={{ background }} />
          ))}
          {itemsOf('effect').map((effect) => (
            <Fitting key={effect} {...look} isDark={isDark} outfit={{}}>
              <BurstShapes effectId={effect} />
            </Fitting>
          ))}
        </Specimen>
      ))}
    </>
  );
}

/**
 * Only the background stage receives isDark. The children are laid over the whole pet, as the
 * bursts are.
 */
type FittingProps = {
  pet: PetSpec;
  pose: PetPose;
  side: number;
  outfit: Outfit;
  isDark?: boolean;
  children?: ReactNode;
};

function Fitting({ pet, pose, side, outfit, isDark, children }: FittingProps) {
  // The outfit is spread last so that its slots win. An empty outfit therefore gives the plain
  // defaults.
  const worn = { ...DEFAULT_EQUIPPED_COSMETICS, ...outfit };
  return (
    <View className="overflow-hidden rounded-2xl">
      <PetBackgroundStage themeId={worn.background} accentColor={pet.palette.primary} isDark={isDark} />
      <PetPortrait petId={pet.id} pose={pose} size={side} />
      <PetCosmeticOverlay petSpec={pet} stageSize={side} equippedCosmetics={worn} pose={pose} />
      <View className="absolute inset-0">{children}</View>
    </View>
  );
}

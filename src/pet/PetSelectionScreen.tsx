/*
 * Lets the user preview each companion and confirm one as their own. The page shows a skeleton
 * while the pet record loads and mounts the selection only afterwards, because the selection takes
 * its starting pet from that record once. From then on taps, cards and pose chips change only a
 * local preview; the stored record is touched solely by the confirm button. Its outcome goes back
 * up through two callbacks, one finishing the screen and one showing an error toast.
 */
import { Heart, Sparkles } from 'lucide-react-native';
import { useState } from 'react';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { Notice } from '@/ui/display/Notice';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { Haptics } from '@/ui/motion/haptics';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { SidewaysRow } from '@/ui/page/SidewaysRow';
import { touchKindOf } from './actions';
import { usePetCompanion } from './PetCompanionProvider';
import { PET_CATALOG, PET_LIST, type PetPose, type PetSpec } from './petCatalog';
import { Bio, PickerCard } from './selection/cards';
import { previewReaction } from './selection/previewReaction';
import { PetInteractiveStage } from './stage/PetInteractiveStage';
import { StageSkeleton } from './stage/StageSkeleton';
import type { PetReaction, PetTouchZone } from './types';
import { usePetWords } from './usePetWords';
import { DEFAULT_EQUIPPED_COSMETICS } from './wardrobe';

export function PetSelectionScreen({
  onBack,
  onSelectComplete,
}: Pick<ScreenNavigationProps, 'onBack' | 'onSelectComplete'>) {
  const { pick, t } = useLanguage();
  const { isTablet } = useResponsiveLayout();
  const { isLoading } = usePetCompanion();
  const toast = useToast();
  return (
    <Page
      title={pick('Choose Companion', 'अपना पालतू चुनें')}
      onBack={onBack}
      toast={toast}
      className="pt-3"
      bottomSpace={isTablet ? 48 : 36}
    >
      {isLoading ? (
        <StageSkeleton />
      ) : (
        <Selection onChosen={() => onSelectComplete?.()} onFailure={() => toast.error(t('errors.notSaved'))} />
      )}
    </Page>
  );
}

/**
 * Pet, pose and reaction sit in one value so that they change together. Without a reaction the
 * chosen pose shows; with one, the reaction's pose covers it while the chosen pose is kept
 * underneath.
 */
type Preview = { pet: PetSpec; pose: PetPose; reaction?: PetReaction };

/**
 * Leaves the reaction out, so switching pets drops the answer the previous pet gave.
 */
const firstLookAt = (pet: PetSpec): Preview => ({ pet, pose: pet.defaultPose });

function Selection({ onChosen, onFailure }: { onChosen: () => void; onFailure: () => void }) {
  const { pick } = useLanguage();
  const { petState, activePetSpec: current, selectPet } = usePetCompanion();
  // The initialiser runs only on the first render, so a later change of the active companion does
  // not move the preview. Someone without a companion starts on ziru.
  const [{ pet, pose, reaction }, setPreview] = useState(() => firstLookAt(current ?? PET_CATALOG.ziru));
  const [isBusy, run] = useOneAtATime();
  const { name } = usePetWords(pet);

  // Uses the same touch rules as a real touch, but puts the reaction only into the preview, so no
  // XP, counter or daily limit changes here. Tapping a pose chip later sets a preview without a
  // reaction and so ends it.
  function handlePreviewTap(zone: PetTouchZone, tapCount: number, isLongPress: boolean) {
    Haptics.softTick();
    setPreview({ pet, pose, reaction: previewReaction(pet, touchKindOf(zone, tapCount, isLongPress)) });
  }

  // Both handlers go to one `then`, so `onFailure` hears only about a failed save, not about an
  // error thrown by `onChosen`. On failure the preview stays as it was and the user can try again.
  const handleConfirmSelection = () => run(() => selectPet(pet.id).then(onChosen, onFailure));

  // The pets are compared by reference here and in the cards, so the active companion must be the
  // same object as its entry in the pet list. An equal copy would be offered as a switch.
  function confirmLabel() {
    if (!current) return pick(`Choose ${name}`, `${name} को चुनें`);
    if (current === pet) return pick(`Continue with ${name}`, `${name} के साथ आगे बढ़ें`);
    return pick(`Switch Companion to ${name}`, `${name} को अपना पालतू बनाएं`);
  }

  return (
    <>
      <Animated3DEntrance className="flex-row gap-2.5">
        {PET_LIST.map((one) => (
          <PickerCard
            key={one.id}
            pet={one}
            isCurrent={one === current}
            isPreviewed={one === pet}
            onPress={() => one !== pet && setPreview(firstLookAt(one))}
          />
        ))}
      </Animated3DEntrance>
      <Animated3DEntrance delay={45}>
        <PetInteractiveStage
          petSpec={pet}
          emotionalState="happy"
          equippedCosmetics={current ? petState.equippedCosmetics : DEFAULT_EQUIPPED_COSMETICS}
          lastReaction={reaction}
          poseOverride={reaction?.pose ?? pose}
          onTouchInteract={handlePreviewTap}
        />
      </Animated3DEntrance>
      <Animated3DEntrance delay={80}>
        <SidewaysRow key={pet.id}>
          {pet.previewPoses.map((choice) => (
            <Chip
              key={choice.pose}
              size="sm"
              label={pick(choice.labelEn, choice.labelHi)}
              tone={pet.palette.primary}
              selected={!reaction && choice.pose === pose}
              onPress={() => setPreview({ pet, pose: choice.pose })}
            />
          ))}
        </SidewaysRow>
      </Animated3DEntrance>
      <Animated3DEntrance delay={110}>
        <Bio pet={pet} isCurrent={pet === current} />
      </Animated3DEntrance>
      {current && (
        <Animated3DEntrance delay={140}>
          <Notice
            tone="success"
            icon={Heart}
            message={pick(
              `Your Level ${petState.level}, ${petState.xp} XP, and all unlocked cosmetics carry over safely.`,
              `आपका स्तर ${petState.level}, ${petState.xp} XP और अनलॉक हुई सारी चीज़ें सुरक्षित रहेंगी।`,
            )}
          />
        </Animated3DEntrance>
      )}
      <Animated3DEntrance delay={170}>
        <Button
          label={confirmLabel()}
          icon={Sparkles}
          size="lg"
          haptic="none"
          busy={isBusy}
          busyLabel={confirmLabel()}
          onPress={handleConfirmSelection}
        />
      </Animated3DEntrance>
    </>
  );
}

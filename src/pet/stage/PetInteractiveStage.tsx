import { useState } from 'react';
import { Animated, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { EndlessMotion } from '@/ui/motion/EndlessMotion';
import { OWN_LAYER } from '@/ui/motion/motion';
import { FittedLine } from '@/ui/text/FittedLine';
import { touchKindOf } from '../actions';
import { PetCosmeticOverlay } from '../outfit/PetCosmeticOverlay';
import { PetPortrait } from '../PetPortrait';
import type { PetEmotionalState, PetPose, PetSpec } from '../petCatalog';
import { getPetPoseSource } from '../petPoses';
import type { PetReaction, PetTouchZone } from '../types';
import { usePetWords } from '../usePetWords';
import type { PetEquippedCosmetics } from '../wardrobe';
import { PetBackgroundStage } from './PetBackgroundStage';
import { TopStrip } from './TopStrip';
import { type TouchListener, TouchZones } from './TouchZones';
import { useReactionMotion } from './useReactionMotion';
import { HEADROOM, useStageSize } from './useStageSize';

const HALF_BREATH_MS = 1850;
/** Curled up, she is drawn in the middle of her picture. This share of its side brings her down to the floor. */
const SLEEPING_DROP = 0.12;

type PetInteractiveStageProps = {
  petSpec: PetSpec;
  emotionalState: PetEmotionalState;
  equippedCosmetics: PetEquippedCosmetics;
  lastReaction?: PetReaction | null;
  poseOverride?: PetPose;
  /** Hears of every gesture, once she has begun to move. The stage itself changes no data. */
  onTouchInteract: TouchListener;
};

/** The scene in which she lives, breathes and answers a touch. */
export function PetInteractiveStage(props: PetInteractiveStageProps) {
  const { petSpec, emotionalState, equippedCosmetics, lastReaction, poseOverride, onTouchInteract } = props;
  const { colors, isDark } = useTheme();
  const { side, height } = useStageSize();
  const { motion, triggerReactionAnimation } = useReactionMotion();
  const [burstKey, burst] = useBursts(lastReaction);
  const color = petSpec.palette.primary;
  const pose = poseOverride ?? lastReaction?.pose ?? petSpec.emotionPoseMap[emotionalState] ?? petSpec.defaultPose;

  function touch(zone: PetTouchZone, tapCount: number, isLongPress: boolean) {
    const kind = touchKindOf(zone, tapCount, isLongPress);
    triggerReactionAnimation(kind);
    if (kind === 'special' || kind === 'affectionate') burst();
    onTouchInteract(zone, tapCount, isLongPress);
  }

  return (
    <View
      className="items-center justify-center overflow-hidden rounded-3xl border px-3 py-2.5 web:select-none"
      style={{ minHeight: height, borderColor: colors.border }}
    >
      <PetBackgroundStage themeId={equippedCosmetics.background} accentColor={color} isDark={isDark} />
      <View style={{ marginTop: HEADROOM, width: side, height: side }}>
        <EndlessMotion swings durationMs={HALF_BREATH_MS} translateY={[0, -3]} scale={[1, 1.028]}>
          <Animated.View style={[OWN_LAYER, motion]}>
            <Poses petSpec={petSpec} pose={pose} side={side} />
            <PetCosmeticOverlay
              petSpec={petSpec}
              stageSize={side}
              equippedCosmetics={equippedCosmetics}
              pose={pose}
              celebrationBurstKey={burstKey}
            />
          </Animated.View>
        </EndlessMotion>
        <TouchZones petSpec={petSpec} onTouch={touch} />
      </View>
      <Hint />
      <TopStrip reaction={lastReaction} mood={emotionalState} color={color} />
    </View>
  );
}

/** Counts the bursts: those that `burst` asks for, and one for each festive reaction that arrives. */
function useBursts(reaction: PetReaction | null | undefined) {
  const [count, setCount] = useState(0);
  const [counted, setCounted] = useState<string>();
  const isFestive = reaction?.reactionType === 'celebrating' || reaction?.reactionType === 'special';
  const occasion = isFestive ? `${reaction.reactionType} ${reaction.id}` : undefined;
  const burst = () => setCount((before) => before + 1);

  if (occasion !== counted) {
    setCounted(occasion);
    if (occasion) burst();
  }
  return [count, burst] as const;
}

/** All her drawings lie here, one of them shown: a picture that loaded at the change of pose would blink. */
function Poses({ petSpec, pose, side }: { petSpec: PetSpec; pose: PetPose; side: number }) {
  const { fullName } = usePetWords(petSpec);
  const shown = getPetPoseSource(petSpec.id, pose);
  return (
    <View accessible accessibilityRole="image" accessibilityLabel={fullName} style={{ width: side, height: side }}>
      {petSpec.previewPoses.map(({ pose: drawn }) => (
        <PetPortrait
          key={`${petSpec.id} ${drawn}`}
          petId={petSpec.id}
          pose={drawn}
          size={side}
          fadeDuration={0}
          style={{
            position: 'absolute',
            top: drawn === 'sleeping' ? SLEEPING_DROP * side : 0,
            opacity: getPetPoseSource(petSpec.id, drawn) === shown ? 1 : 0,
          }}
        />
      ))}
    </View>
  );
}

function Hint() {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { hintLines } = useStageSize();
  return (
    <FittedLine
      numberOfLines={hintLines}
      className="mt-1 w-full shrink-0 text-center text-[11px] font-medium leading-4 web:text-balance"
      textBreakStrategy="balanced"
      style={{ color: colors.textSecondary }}
    >
      {pick('Tap head • Tap body • Hold for hug • 3x tap for magic', 'सिर या पीठ छुएं • दबाकर झप्पी • 3 टैप पर जादू')}
    </FittedLine>
  );
}

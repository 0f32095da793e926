import { useEffect } from 'react';
import { Animated, Easing, View } from 'react-native';
import { formatClock } from '@/base/timeFormats';
import { useLanguage } from '@/i18n/LanguageProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Chip } from '@/ui/controls/Chip';
import { RingGauge } from '@/ui/display/RingGauge';
import { useClock, useSeconds } from '@/ui/lifecycle/clock';
import { useKeepAwake } from '@/ui/lifecycle/useKeepAwake';
import { timeTo } from '@/ui/motion/motion';
import { useMayMove } from '@/ui/motion/useMayMove';
import { Caption } from '@/ui/text/Caption';
import { Label } from '@/ui/text/Label';
import { PetPortrait } from '../PetPortrait';
import { usePetWords } from '../usePetWords';
import { type ExerciseProps, FinishButton, PORTRAIT_SIZE, Prompt } from './exercise';
import { useActivityLook } from './useActivityLook';

/** Counts while she looks, and keeps the screen on until the goal. */
function useExerciseTime(goalSeconds = Number.POSITIVE_INFINITY) {
  const clock = useClock();
  const seconds = useSeconds(clock);
  const isReached = seconds >= goalSeconds;
  const wakesOnTouch = useKeepAwake(!isReached);
  return { seconds, isReached, restart: clock.reset, wakesOnTouch };
}

const REST_SECONDS = 8;

export function Rest(props: ExerciseProps) {
  const { activity, pet } = props;
  const { pick } = useLanguage();
  const { seconds, isReached } = useExerciseTime(REST_SECONDS);
  return (
    <>
      <PetPortrait petId={pet.id} pose={pet.emotionPoseMap.sleepy} size={PORTRAIT_SIZE} />
      <Prompt isQuiet={!isReached}>
        {isReached
          ? pick('Rested & cozy — ready whenever you are', 'आराम हो गया — जब आप चाहें, तैयार')
          : pick(`Cozy nap pause: ${seconds}s / ${REST_SECONDS}s`, `छोटी सी झपकी: ${seconds} / ${REST_SECONDS} सेकंड`)}
      </Prompt>
      <Caption className="text-center">
        {pick(
          `Quietly resting restores up to +${activity.energyDelta}% companion energy.`,
          `शांति से आराम करने पर पालतू की ऊर्जा +${activity.energyDelta}% तक लौटती है।`,
        )}
      </Caption>
      <FinishButton {...props} label={pick('Finish Resting', 'आराम पूरा करें')} payload={{ durationSeconds: seconds }} />
    </>
  );
}

const MEDITATION_MINUTES = [1, 3, 5];
const MIN_MEDITATION_SECONDS = 15;

type MeditationProps = ExerciseProps & { minutes: number; onChooseMinutes: (minutes: number) => void };

export function Meditation({ minutes, onChooseMinutes, ...props }: MeditationProps) {
  const { activity, pet } = props;
  const { pick } = useLanguage();
  const { name } = usePetWords(pet);
  const { ground, ink } = useActivityLook(activity);
  const length = minutes * 60;
  const { seconds, isReached, restart } = useExerciseTime(length);
  const left = Math.max(0, length - seconds);
  const caption = pick('Quiet Pause', 'शांत विराम');

  function choose(chosen: number) {
    onChooseMinutes(chosen);
    restart();
  }

  return (
    <>
      <View className="flex-row gap-2">
        {MEDITATION_MINUTES.map((choice) => (
          <Chip
            key={choice}
            label={pick(`${choice} min`, `${choice} मिनट`)}
            tone={activity.accentColor}
            selected={choice === minutes}
            onPress={() => choose(choice)}
          />
        ))}
      </View>
      <View role="timer" className="rounded-full" style={{ backgroundColor: ground }}>
        <RingGauge
          size={156}
          stroke={6}
          share={left / length}
          trackColor={hexWithAlpha(activity.accentColor, 0.18)}
          colors={[activity.accentColor, activity.accentColor]}
          label={`${formatClock(left)}, ${caption}`}
        >
          <Label className="text-center text-3xl font-extrabold" style={{ color: ink, fontVariant: ['tabular-nums'] }}>
            {formatClock(left)}
          </Label>
          <Caption className="text-center font-semibold">{caption}</Caption>
        </RingGauge>
      </View>
      <Caption className="text-center">
        {pick(
          `${name} sits peacefully beside you. Wrap up whenever you feel ready.`,
          `${name} आपके पास शांति से बैठी है। जब मन हो, तब पूरा करें।`,
        )}
      </Caption>
      <FinishButton
        {...props}
        label={isReached ? pick('Complete Meditation', 'ध्यान पूरा करें') : pick('Complete Mindfully', 'सहजता से पूरा करें')}
        payload={{ durationSeconds: Math.max(MIN_MEDITATION_SECONDS, seconds) }}
      />
    </>
  );
}

const BREATH_SECONDS = 12;
const BREATH_GOAL = 3;
const BREATH_MOVE_MS = 950;
const INHALE = { en: 'Inhale Gently (4s)', hi: 'धीरे से सांस लें (4 सेकंड)', scale: 1.18, easing: Easing.out(Easing.quad) };
const HOLD = { ...INHALE, en: 'Soft Hold (2s)', hi: 'हल्के से रोकें (2 सेकंड)' };
const EXHALE = { en: 'Slow Exhale (6s)', hi: 'धीरे-धीरे छोड़ें (6 सेकंड)', scale: 0.84, easing: Easing.inOut(Easing.sin) };

function breathPhaseAt(seconds: number) {
  const intoBreath = seconds % BREATH_SECONDS;
  if (intoBreath < 4) return INHALE;
  return intoBreath < 6 ? HOLD : EXHALE;
}

export function Breathing({ breathScale, ...props }: ExerciseProps & { breathScale: Animated.Value }) {
  const { activity, pet } = props;
  const { pick } = useLanguage();
  const { ground } = useActivityLook(activity);
  const { seconds, wakesOnTouch } = useExerciseTime();
  const mayMove = useMayMove();
  const { en, hi, scale, easing } = breathPhaseAt(seconds);
  const cycles = `${Math.floor(seconds / BREATH_SECONDS)}/${BREATH_GOAL}`;

  useEffect(() => {
    if (!mayMove) return;
    const breath = timeTo(breathScale, scale, BREATH_MOVE_MS, { easing, isInteraction: false });
    breath.start();
    return () => breath.stop();
  }, [breathScale, scale, easing, mayMove]);

  return (
    <View className="w-full items-center gap-3" {...wakesOnTouch}>
      <Animated.View style={{ marginVertical: 12, transform: [{ scale: breathScale }] }}>
        <View
          className="h-[126px] w-[126px] items-center justify-center rounded-full border-[3px]"
          style={{ borderColor: activity.accentColor, backgroundColor: ground }}
        >
          <PetPortrait petId={pet.id} pose={pet.defaultPose} size={94} />
        </View>
      </Animated.View>
      <Prompt>{pick(en, hi)}</Prompt>
      <Caption className="text-center">
        {pick(
          `Cycles completed: ${cycles} • Finish anytime at your own pace`,
          `पूरे चक्र: ${cycles} • अपनी गति से, जब चाहें पूरा करें`,
        )}
      </Caption>
      <FinishButton
        {...props}
        label={pick('Complete Breathing Session', 'श्वास अभ्यास पूरा करें')}
        payload={{ durationSeconds: Math.max(BREATH_SECONDS, seconds) }}
      />
    </View>
  );
}

import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { startOfDay } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Badge } from '@/ui/display/Badge';
import { useToday } from '@/ui/lifecycle/useToday';
import { useMotionValue } from '@/ui/motion/motion';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import { Caption } from '@/ui/text/Caption';
import { getActivityDailyUsage, MIN_ENERGY_TO_PLAY } from '../actions';
import { DEFAULT_INTENTION_ID, PET_ACTIVITY_BY_ID, type PetActivity, type PetActivityId } from '../activities';
import type { PetSpec } from '../petCatalog';
import type { PetActivityPayload, PetState } from '../types';
import type { ExerciseProps } from './exercise';
import { CheckIn, Cuddle, RestSuggestion, SparkleCatch } from './tapExercises';
import { Breathing, Meditation, Rest } from './timedExercises';
import { useActivityLook } from './useActivityLook';

type PetActivityModalProps = {
  visible: boolean;
  activityId?: PetActivityId | null;
  petSpec: PetSpec;
  petState: PetState;
  onClose: () => void;
  /** The sheet has slid out of sight. */
  onGone?: () => void;
  onSwitchActivity: (id: PetActivityId) => void;
  /** The sheet grants nothing itself. It waits for this, and stays open when it rejects. */
  onComplete: (id: PetActivityId, payload?: PetActivityPayload) => Promise<unknown>;
};

/** The sheet in which the two of them do one of the six activities. */
export function PetActivityModal({ visible, activityId, ...rest }: PetActivityModalProps) {
  const wanted = activityId ? PET_ACTIVITY_BY_ID[activityId] : undefined;
  // The last one stays, so that its sheet can slide away.
  const [activity, setActivity] = useState(wanted);
  if (wanted && wanted !== activity) setActivity(wanted);
  return activity ? <ActivitySheet {...rest} activity={activity} isOpen={visible && wanted !== undefined} /> : null;
}

type ActivitySheetProps = Omit<PetActivityModalProps, 'visible' | 'activityId'> & {
  activity: PetActivity;
  isOpen: boolean;
};

function ActivitySheet({
  activity,
  isOpen,
  petSpec,
  petState,
  onClose,
  onGone,
  onSwitchActivity,
  onComplete,
}: ActivitySheetProps) {
  const { pick, t } = useLanguage();
  const today = startOfDay(useToday());
  const { icon, ground, ink } = useActivityLook(activity);
  const [minutes, setMinutes] = useState(1);
  const breathScale = useMotionValue(0.85);
  const [hasFailed, setFailed] = useState(false);
  // The completion changes the pet before the sheet closes; she shouldn't see its body turn into another.
  const [stateAtFinish, setStateAtFinish] = useState<PetState | null>(null);
  const shown = stateAtFinish ?? petState;
  const isBusy = stateAtFinish !== null;
  const isRewarded = getActivityDailyUsage(shown, activity.id, today).remaining > 0;
  const lastIntention = shown.lastCheckInIntention || DEFAULT_INTENTION_ID;
  if (hasFailed && !isOpen) setFailed(false);

  function handleFinish(payload?: PetActivityPayload) {
    if (isBusy) return;
    setStateAtFinish(petState);
    setFailed(false);
    onComplete(activity.id, payload)
      .then(onClose, () => setFailed(true))
      .finally(() => setStateAtFinish(null));
  }

  const exercise: ExerciseProps = { activity, pet: petSpec, isRewarded, isBusy, onFinish: handleFinish };
  const bodies: Record<PetActivityId, ReactNode> = {
    give_affection: <Cuddle {...exercise} />,
    play_together:
      shown.energy < MIN_ENERGY_TO_PLAY ? (
        <RestSuggestion pet={petSpec} onRest={() => onSwitchActivity('rest_together')} />
      ) : (
        <SparkleCatch {...exercise} />
      ),
    rest_together: <Rest {...exercise} />,
    meditation: <Meditation {...exercise} minutes={minutes} onChooseMinutes={setMinutes} />,
    breathing: <Breathing {...exercise} breathScale={breathScale} />,
    wellness_checkin: <CheckIn key={lastIntention} {...exercise} lastIntention={lastIntention} />,
  };
  const { xpReward, affectionReward } = activity;
  const reward = isRewarded
    ? pick(`+${xpReward} XP • +${affectionReward} Affection`, `+${xpReward} XP • +${affectionReward} स्नेह`)
    : pick('Daily rewards collected — free play anytime', 'आज के इनाम मिल चुके — जब चाहें खेलें');

  return (
    <SheetFrame
      visible={isOpen}
      onClose={onClose}
      onGone={onGone}
      title={pick(activity.titleEn, activity.titleHi)}
      subtitle={pick(activity.descEn, activity.descHi)}
      icon={icon}
      iconBg={ground}
      tone={ink}
      busy={isBusy}
      errorMessage={hasFailed ? t('errors.notSaved') : null}
      maxHeightShare={0.88}
    >
      <View className="items-center gap-3">
        <Badge label={reward} tone={isRewarded ? ink : 'neutral'} />
        {bodies[activity.id]}
        <Caption className="text-center text-[11px] leading-4">
          {pick(
            'Completely optional — no streak loss, timers never penalize pausing.',
            'पूरी तरह आपकी मर्ज़ी — न स्ट्रीक टूटती है, न रुकने पर कोई नुकसान।',
          )}
        </Caption>
      </View>
    </SheetFrame>
  );
}

import { CircleCheck, Heart, Moon, Sparkles } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { EndlessMotion } from '@/ui/motion/EndlessMotion';
import { Caption } from '@/ui/text/Caption';
import { CHECKIN_INTENTIONS, PET_ACTIVITY_BY_ID } from '../activities';
import { PetPortrait } from '../PetPortrait';
import type { PetSpec } from '../petCatalog';
import { usePetWords } from '../usePetWords';
import { type ExerciseProps, FinishButton, PORTRAIT_SIZE, Prompt } from './exercise';
import { useActivityLook } from './useActivityLook';

const CUDDLES = 3;

export function Cuddle(props: ExerciseProps) {
  const { activity, pet, isRewarded } = props;
  const { pick } = useLanguage();
  const { name } = usePetWords(pet);
  const [cuddles, setCuddles] = useState(0);
  const isLoved = cuddles >= CUDDLES;
  const complete = pick('Complete', 'पूरा करें');
  const color = activity.accentColor;

  return (
    <>
      <PetPortrait petId={pet.id} pose={pet.emotionPoseMap.affectionate} size={PORTRAIT_SIZE} />
      <Prompt>
        {isLoved
          ? pick(`${name} feels so loved and comforted!`, `${name} को ढेर सारा प्यार और सुकून मिला!`)
          : pick(
              `Tap the heart to share gentle cuddles (${cuddles}/${CUDDLES})`,
              `दुलार देने के लिए दिल पर टैप करें (${cuddles}/${CUDDLES})`,
            )}
      </Prompt>
      {isLoved ? (
        <FinishButton {...props} label={isRewarded ? `${complete} (+${activity.xpReward} XP)` : complete} />
      ) : (
        <Button
          label={pick('Send Gentle Cuddle', 'प्यार भरा दुलार भेजें')}
          icon={Heart}
          size="lg"
          tone={color}
          haptic="light"
          className="mt-1 w-full"
          onPress={() => setCuddles(cuddles + 1)}
        />
      )}
    </>
  );
}

const SPARKLE_PLACES = [
  { left: '16%', top: '24%' },
  { left: '62%', top: '18%' },
  { left: '38%', top: '54%' },
] as const;

export function SparkleCatch(props: ExerciseProps) {
  const { activity, pet } = props;
  const { pick } = useLanguage();
  const { ground } = useActivityLook(activity);
  const [catches, setCatches] = useState(0);
  const place = SPARKLE_PLACES[catches];
  const all = SPARKLE_PLACES.length;

  return (
    <>
      <View className="h-[170px] w-full items-center justify-center rounded-3xl" style={{ backgroundColor: ground }}>
        <PetPortrait petId={pet.id} pose={pet.emotionPoseMap.playful} size={PORTRAIT_SIZE} />
        {place && (
          <Touchable
            accessibilityLabel={pick('Catch floating sparkle', 'तैरता सितारा पकड़ें')}
            haptic="softTick"
            className="absolute h-11 w-11 items-center justify-center rounded-full"
            style={[place, { backgroundColor: '#FFFFFF', boxShadow: '0 2px 12px rgba(124, 58, 237, 0.4)' }]}
            onPress={() => setCatches(catches + 1)}
          >
            <EndlessMotion swings durationMs={700} scale={[0.9, 1.12]}>
              <Sparkles size={22} color={activity.accentColor} />
            </EndlessMotion>
          </Touchable>
        )}
      </View>
      <Prompt>
        {place
          ? pick(
              `Catch ${all} gentle sparkles together (${catches}/${all})`,
              `साथ मिलकर ${all} सितारे पकड़ें (${catches}/${all})`,
            )
          : pick('Playtime complete — such joyful sparkles!', 'खेल पूरा हुआ — कितने प्यारे सितारे!')}
      </Prompt>
      {!place && <FinishButton {...props} label={pick('Collect Playtime Joy', 'खेल की खुशी पाएं')} />}
    </>
  );
}

/** Stands in for the game while she is too tired to play. */
export function RestSuggestion({ pet, onRest }: { pet: PetSpec; onRest: () => void }) {
  const { pick } = useLanguage();
  const { name } = usePetWords(pet);
  return (
    <>
      <PetPortrait petId={pet.id} pose="sleeping" size={PORTRAIT_SIZE} />
      <Prompt>{pick(`${name} is feeling cozy & sleepy right now`, `${name} को अभी मीठी नींद आ रही है`)}</Prompt>
      <Caption className="text-center">
        {pick(
          'Share a peaceful rest together first so she feels refreshed.',
          'पहले साथ में थोड़ा आराम करें, ताकि वह तरोताज़ा हो जाए।',
        )}
      </Caption>
      <Button
        label={pick('Rest Together Instead', 'पहले साथ आराम करें')}
        icon={Moon}
        size="lg"
        tone={PET_ACTIVITY_BY_ID.rest_together.accentColor}
        className="mt-1 w-full"
        onPress={onRest}
      />
    </>
  );
}

export function CheckIn({ lastIntention, ...props }: ExerciseProps & { lastIntention: string }) {
  const { activity, pet, isRewarded } = props;
  const { pick } = useLanguage();
  const [intention, setIntention] = useState(lastIntention);

  return (
    <>
      <PetPortrait petId={pet.id} pose={pet.emotionPoseMap.calm} size={96} />
      <Prompt>
        {isRewarded
          ? pick('Choose one gentle intention for today:', 'आज के लिए एक कोमल संकल्प चुनें:')
          : pick("Today's gentle check-in is complete!", 'आज का चेक-इन पूरा हो गया!')}
      </Prompt>
      <View className="w-full flex-row flex-wrap justify-center gap-2">
        {CHECKIN_INTENTIONS.map(({ id, labelEn, labelHi }) => (
          <Chip
            key={id}
            size="sm"
            label={pick(labelEn, labelHi)}
            tone={activity.accentColor}
            selected={id === intention}
            onPress={() => setIntention(id)}
          />
        ))}
      </View>
      {isRewarded ? (
        <FinishButton
          {...props}
          label={pick('Save Gentle Check-in', 'चेक-इन सहेजें')}
          payload={{ intentionTag: intention }}
        />
      ) : (
        <Badge label={pick('Completed for today', 'आज के लिए पूरा हुआ')} icon={CircleCheck} tone="success" />
      )}
    </>
  );
}

/*
 * Leads from the recovery answer to a new PIN and then unlocks the app. Each step is submitted
 * through `useForm`, which runs one save at a time and keeps the reason for a refusal, while
 * `LockService` checks the answer and stores the PIN. Records that come back go to the parent
 * through `onRecord`, and from them the parent works out the countdown that bars further answers.
 * The steps only move forward; the parent starts over by mounting the sheet under a new key.
 */
import { Check, KeyRound, ShieldCheck } from 'lucide-react-native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { AppLockState } from '@/storage/types';
import { Field } from '@/ui/controls/Field';
import { Notice } from '@/ui/display/Notice';
import { Haptics } from '@/ui/motion/haptics';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import { PinFields } from '../forms/PinFields';
import { ANSWER_FIELD, QuestionBox } from '../forms/pieces';
import { type Refusal, useForm } from '../forms/useForm';
import { PIN_LENGTH, STORE_TROUBLE } from './lockRules';
import { LockService } from './lockService';

/**
 * Leaves the success notice on screen for a moment before the sheet and the lock go away.
 */
const UNLOCK_DELAY_MS = 900;
/**
 * The texts for `shortPin` spell out the 4, so they have to change together with `PIN_LENGTH`.
 */
const REFUSALS = {
  noAnswer: { en: 'Please enter your answer.', hi: 'कृपया उत्तर दर्ज करें।' },
  wrongAnswer: { en: 'Incorrect security answer.', hi: 'सुरक्षा उत्तर गलत है।' },
  shortPin: { en: 'New PIN must be 4 digits.', hi: 'नया पिन 4 अंकों का होना चाहिए।' },
  differentPins: { en: 'PINs do not match.', hi: 'पिन मेल नहीं खा रहे हैं।' },
};

type ResetPinSheetProps = {
  visible: boolean;
  question: string;
  /** Set while a lockout runs; no answer is taken then. */
  countdown?: Bilingual;
  onRecord: (lock: AppLockState) => void;
  onClose: () => void;
  onUnlocked: () => void;
};

export function ResetPinSheet({ visible, question, countdown, onRecord, onClose, onUnlocked }: ResetPinSheetProps) {
  const { pick } = useLanguage();
  const { height } = useWindowDimensions();
  const [step, setStep] = useState<'verify' | 'new_pin' | 'done'>('verify');
  const { values, refusal, type, ...form } = useForm({ answer: '', pin: '', confirmation: '' });

  async function handleVerifyResetAnswer(): Promise<Refusal> {
    // A blank answer is refused before the service sees it, so it costs no attempt.
    if (!values.answer.trim()) return REFUSALS.noAnswer;
    const { outcome, lock } = await LockService.checkRecoveryAnswer(values.answer);
    // Comes before the outcome is looked at, because a wrong answer also raises the count and may
    // start the lockout that the parent must show.
    onRecord(lock);
    // Covers "barred" as well; the countdown made from the record then takes the place of this
    // text.
    if (outcome !== 'right') return REFUSALS.wrongAnswer;
    Haptics.success();
    setStep('new_pin');
  }

  async function handleSaveNewPin(): Promise<Refusal> {
    // Length comes before equality, so "12" with "13" is refused as too short and not as
    // different.
    if (values.pin.length !== PIN_LENGTH) return REFUSALS.shortPin;
    if (values.confirmation !== values.pin) return REFUSALS.differentPins;
    // If the store rejects, the lines below don't run: the step stays and the typed PIN can be
    // submitted again.
    onRecord(await LockService.resetPin(values.pin));
    Haptics.success();
    setStep('done');
  }

  const isVerifying = step === 'verify';
  // Only the answer step can be barred. Once the right answer is in, choosing the PIN is no longer
  // a guess.
  const barredBy = isVerifying ? countdown : undefined;

  function submit() {
    const takeStep = isVerifying ? handleVerifyResetAnswer : handleSaveNewPin;
    // The keyboard's submit key calls this too, past the disabled button, so the countdown is
    // checked here again. The inner `catch` turns a failed store into a visible message; left to
    // `useForm`, the failure would end without a refusal to show.
    if (!barredBy) void form.submit(() => takeStep().catch(() => STORE_TROUBLE));
  }

  // The parent passes new callbacks on each render. As dependencies of the effect below they would
  // restart the delay each time; an effect event just reads the latest ones.
  const finish = useEffectEvent(() => {
    onClose();
    onUnlocked();
  });
  useEffect(() => {
    if (step !== 'done') return;
    const timer = setTimeout(() => finish(), UNLOCK_DELAY_MS);
    // Also runs on unmounting. If the app is left within the 900 ms, the parent changes the key
    // and the pending unlock is dropped.
    return () => clearTimeout(timer);
  }, [step]);

  // A running countdown hides the last refusal, which would otherwise still say that the answer
  // was wrong.
  const error = barredBy ?? refusal;
  return (
    <SheetFrame
      visible={visible}
      onClose={onClose}
      icon={KeyRound}
      title={pick('Reset App Lock PIN', 'पिन रीसेट करें')}
      subtitle={
        isVerifying
          ? pick('Identity verification required', 'पहचान सत्यापन आवश्यक है')
          : pick('Set a new 4-digit security PIN', 'नया 4-अंकीय पिन सेट करें')
      }
      maxBodyHeight={Math.round(height * 0.52)}
      errorMessage={error && pick(error.en, error.hi)}
      confirmLabel={isVerifying ? pick('Verify', 'सत्यापित करें') : pick('Save PIN', 'पिन सहेजें')}
      confirmIcon={Check}
      confirmHaptic="none"
      confirmDisabled={Boolean(barredBy)}
      onConfirm={step === 'done' ? undefined : submit}
      busy={form.isBusy}
    >
      {isVerifying && (
        <>
          <QuestionBox label={pick('Security Question', 'सुरक्षा प्रश्न')} question={question} />
          <Field
            label={pick('Your Answer', 'आपका उत्तर')}
            placeholder={pick('Type your answer...', 'यहाँ उत्तर लिखें...')}
            {...ANSWER_FIELD}
            value={values.answer}
            onChangeText={(answer) => type({ answer })}
            onSubmitEditing={submit}
          />
        </>
      )}
      {step === 'new_pin' && (
        <PinFields
          labels={{
            pin: pick('New 4-Digit PIN', 'नया 4-अंकीय पिन'),
            confirmation: pick('Confirm New PIN', 'नए पिन की पुष्टि करें'),
          }}
          typed={values}
          onType={type}
          onSubmit={submit}
        />
      )}
      {step === 'done' && (
        <Notice
          tone="success"
          icon={ShieldCheck}
          message={pick('PIN reset successfully!', 'पिन सफलतापूर्वक रीसेट हो गया!')}
        />
      )}
    </SheetFrame>
  );
}

import { KeyRound } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import { FieldInput } from '../forms/FieldInput';
import { ANSWER_FIELD, Caution, QuestionBox } from '../forms/pieces';
import { type Refusal, useForm } from '../forms/useForm';
import type { Saving } from '../settings/SecurityCard';
import { NewPasswordFields } from './NewPasswordFields';
import { checkNewPassword, REFUSALS } from './passwordRules';
import { PasswordService } from './passwordService';
import { useRecoveryAnswer } from './useRecoveryAnswer';

const NO_ANSWER = { en: 'Enter your answer', hi: 'सुरक्षा उत्तर दर्ज करें' };
const NOTES_STAY_SHUT = {
  en: "This answer can't recover your notes. After the reset, your old notes will need the old password.",
  hi: 'इस उत्तर से आपके नोट्स वापस नहीं मिल सकते। रीसेट के बाद पुराने नोट्स के लिए पुराना पासवर्ड चाहिए होगा।',
};

type ResetPasswordSheetProps = Saving & { visible: boolean; question: string; onClose: () => void };

export function ResetPasswordSheet({ visible, question, toast, onSaved, onClose }: ResetPasswordSheetProps) {
  const { pick, language } = useLanguage();
  const { values, refusal, type, ...form } = useForm({ answer: '', password: '', confirmation: '' });
  const { isRight, countdown } = useRecoveryAnswer();
  const isWarned = refusal === NOTES_STAY_SHUT;

  async function handleResetPasswordViaQuestion(mayShutNotes: boolean): Promise<Refusal> {
    const { answer, password } = values;
    const refused = answer.trim() ? checkNewPassword(values) : NO_ANSWER;
    if (refused) return refused;
    if (!(await isRight(answer))) return REFUSALS.wrongAnswer;
    if (!mayShutNotes && !(await PasswordService.doesResetKeepNotes(answer))) return NOTES_STAY_SHUT;
    if (!(await PasswordService.resetPassword(answer, password))) return REFUSALS.wrongAnswer;
    await onSaved();
    onClose();
    form.clear();
    toast.success(pick('Password reset', 'पासवर्ड रीसेट हो गया'));
  }

  const reset = (mayShutNotes = false) =>
    form.submit(
      () => handleResetPasswordViaQuestion(mayShutNotes),
      () => toast.error(pick('Failed to reset password', 'पासवर्ड रीसेट विफल रहा')),
    );

  return (
    <SheetFrame
      visible={visible}
      onClose={() => {
        type({});
        onClose();
      }}
      icon={KeyRound}
      title={pick('Reset Password', 'पासवर्ड रीसेट करें')}
      errorMessage={(countdown ?? (isWarned ? undefined : refusal))?.[language]}
      footer={
        isWarned && (
          <Caution
            message={NOTES_STAY_SHUT[language]}
            goOnLabel={pick('Reset anyway', 'फिर भी रीसेट करें')}
            onGoOn={() => reset(true)}
          />
        )
      }
      confirmLabel={pick('Reset', 'रीसेट करें')}
      confirmIcon={KeyRound}
      confirmDisabled={Boolean(countdown) || isWarned}
      busy={form.isBusy}
      onConfirm={reset}
    >
      <QuestionBox label={pick('Question', 'प्रश्न')} question={question} />
      <FieldInput
        {...ANSWER_FIELD}
        label={pick('Your Answer', 'आपका उत्तर')}
        placeholder={pick('Enter answer', 'उत्तर दर्ज करें')}
        value={values.answer}
        onChangeText={(answer) => type({ answer })}
      />
      <NewPasswordFields typed={values} onType={type} onSubmit={reset} />
    </SheetFrame>
  );
}

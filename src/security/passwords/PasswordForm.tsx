import { Lock } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { SecuritySettings } from '@/storage/types';
import { Button } from '@/ui/controls/Button';
import { Notice } from '@/ui/display/Notice';
import type { Toast } from '@/ui/overlays/useToast';
import { FieldInput } from '../forms/FieldInput';
import { ANSWER_FIELD, Caution } from '../forms/pieces';
import { type Refusal, useForm } from '../forms/useForm';
import { NewPasswordFields } from './NewPasswordFields';
import { REFUSALS, savedQuestionOf, validatePasswordForm } from './passwordRules';
import { PasswordService } from './passwordService';
import { useRecoveryAnswer } from './useRecoveryAnswer';

const ANSWER_MISSING = {
  en: 'Enter your recovery answer too. Without it, that answer can reset this password but recovers no notes.',
  hi: 'अपना सुरक्षा उत्तर भी दर्ज करें। इसके बिना उस उत्तर से पासवर्ड तो रीसेट होगा, पर नोट्स वापस नहीं मिलेंगे।',
};

type PasswordFormProps = { settings: SecuritySettings; toast: Toast; onSaved: (password: string) => unknown };

/** Sets the diary password, or changes it. */
export function PasswordForm({ settings, toast, onSaved }: PasswordFormProps) {
  const { pick, language } = useLanguage();
  const { values, refusal, type, ...form } = useForm({ current: '', password: '', confirmation: '', answer: '' });
  const recovery = useRecoveryAnswer();
  const isPasswordSet = Boolean(settings.passwordHash);
  // Later passwords find the answer sealed under the one before.
  const question = isPasswordSet ? undefined : savedQuestionOf(settings);

  async function handleSetOrUpdatePassword(mayLackAnswer: boolean): Promise<Refusal> {
    const refused = validatePasswordForm(values, isPasswordSet);
    if (refused) return refused;
    const answer = question ? values.answer.trim() : '';
    if (question && !answer && !mayLackAnswer) return ANSWER_MISSING;
    if (answer && !(await recovery.isRight(answer))) return REFUSALS.wrongAnswer;
    if (!(await PasswordService.setPassword(values.password, { current: values.current, answer }))) {
      return REFUSALS.wrongCurrent;
    }
    await onSaved(values.password);
    form.clear();
    toast.success(
      isPasswordSet ? pick('Password updated', 'पासवर्ड अपडेट हो गया') : pick('Password set', 'पासवर्ड सेट हो गया'),
    );
  }

  const save = (mayLackAnswer = false) =>
    form.submit(
      () => handleSetOrUpdatePassword(mayLackAnswer),
      () => toast.error(pick('Failed to update password', 'पासवर्ड सहेजने में त्रुटि')),
    );

  return (
    <>
      {isPasswordSet && (
        <FieldInput
          isPassword
          label={pick('Current Password', 'वर्तमान पासवर्ड')}
          placeholder={pick('Current password', 'वर्तमान पासवर्ड')}
          value={values.current}
          onChangeText={(current) => type({ current })}
        />
      )}
      <NewPasswordFields typed={values} onType={type} onSubmit={save} />
      {question && (
        <FieldInput
          {...ANSWER_FIELD}
          label={question}
          placeholder={pick('Your recovery answer', 'आपका सुरक्षा उत्तर')}
          hint={pick('So that this answer can recover your notes.', 'ताकि इस उत्तर से आपके नोट्स वापस मिल सकें।')}
          value={values.answer}
          error={recovery.countdown?.[language]}
          onChangeText={(answer) => type({ answer })}
        />
      )}
      {refusal === ANSWER_MISSING ? (
        <Caution
          message={refusal[language]}
          goOnLabel={pick('Go on without it', 'इसके बिना आगे बढ़ें')}
          onGoOn={() => save(true)}
        />
      ) : (
        refusal && <Notice tone="destructive" message={refusal[language]} />
      )}
      <Button
        label={isPasswordSet ? pick('Update Password', 'पासवर्ड अपडेट करें') : pick('Set Password', 'पासवर्ड सेट करें')}
        icon={Lock}
        size="lg"
        haptic="medium"
        busy={form.isBusy}
        onPress={() => save()}
      />
    </>
  );
}

import { MessageCircleQuestionMark, ShieldCheck } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { SecuritySettings } from '@/storage/types';
import { Button } from '@/ui/controls/Button';
import { FieldInput } from '../forms/FieldInput';
import { ANSWER_FIELD, Caution } from '../forms/pieces';
import { type Refusal, useForm } from '../forms/useForm';
import { ForgottenPassword } from '../passwords/ForgottenPassword';
import { REFUSALS, SECURITY_QUESTIONS, savedQuestionOf } from '../passwords/passwordRules';
import { PasswordService } from '../passwords/passwordService';
import { QuestionChoice } from './QuestionChoice';
import { CardHead, type Saving, SecurityCard } from './SecurityCard';

const NO_ANSWER = { en: 'Please enter an answer', hi: 'उत्तर दर्ज करें' };
const PASSWORD_MISSING = {
  en: 'Enter your diary password too. Without it, this answer can reset the password but recovers no notes.',
  hi: 'अपना डायरी पासवर्ड भी दर्ज करें। इसके बिना इस उत्तर से पासवर्ड तो रीसेट होगा, पर नोट्स वापस नहीं मिलेंगे।',
};

export function RecoveryQuestionCard({ settings, toast, onSaved }: Saving & { settings: SecuritySettings }) {
  const { pick, language } = useLanguage();
  const { values, refusal, type, ...form } = useForm({ chosenQuestion: '', answer: '', password: '' });
  const isPasswordSet = Boolean(settings.passwordHash);
  const savedQuestion = savedQuestionOf(settings);
  const question = values.chosenQuestion || settings.securityQuestion || SECURITY_QUESTIONS[1];
  const shownIf = (kind: Refusal) => (refusal === kind ? refusal?.[language] : undefined);

  async function handleSaveSecurityQuestion(mayLackPassword: boolean): Promise<Refusal> {
    if (!values.answer.trim()) return NO_ANSWER;
    if (isPasswordSet && !values.password && !mayLackPassword) return PASSWORD_MISSING;
    const password = (isPasswordSet && values.password) || undefined;
    if (!(await PasswordService.saveQuestion(question, values.answer, password))) return REFUSALS.wrongCurrent;
    await onSaved();
    form.clear();
    toast.success(pick('Recovery question saved', 'सुरक्षा प्रश्न सहेजा गया'));
  }

  const save = (mayLackPassword = false) =>
    form.submit(
      () => handleSaveSecurityQuestion(mayLackPassword),
      () => toast.error(pick('Failed to save question', 'सुरक्षा प्रश्न सहेजने में विफल')),
    );

  return (
    <SecurityCard delay={100}>
      <CardHead
        icon={MessageCircleQuestionMark}
        title={pick('Recovery Question', 'सुरक्षा प्रश्न')}
        line={pick('Whoever knows this answer can open your diary.', 'जिसे यह उत्तर पता है, वह आपकी डायरी खोल सकता है।')}
        isOn={question === savedQuestion}
        badge={pick('Saved', 'सहेजा गया')}
      />
      <QuestionChoice question={question} onChoose={(chosenQuestion) => type({ chosenQuestion })} />
      <FieldInput
        {...ANSWER_FIELD}
        label={pick('Answer', 'उत्तर')}
        placeholder={pick('Enter answer', 'गोपनीय उत्तर')}
        value={values.answer}
        error={shownIf(NO_ANSWER)}
        // An answer belongs to the question that stood above it, whatever a sync brings meanwhile.
        onChangeText={(answer) => type({ answer, chosenQuestion: question })}
      />
      {isPasswordSet && (
        <FieldInput
          isPassword
          label={pick('Diary Password', 'डायरी पासवर्ड')}
          placeholder={pick('Current password', 'वर्तमान पासवर्ड')}
          value={values.password}
          error={shownIf(REFUSALS.wrongCurrent)}
          onChangeText={(password) => type({ password })}
          onSubmitEditing={() => save()}
        />
      )}
      {refusal === PASSWORD_MISSING && (
        <Caution
          message={refusal[language]}
          goOnLabel={pick('Go on without it', 'इसके बिना आगे बढ़ें')}
          onGoOn={() => save(true)}
        />
      )}
      <Button
        label={pick('Save Question', 'प्रश्न सहेजें')}
        icon={ShieldCheck}
        variant="outline"
        size="lg"
        haptic="medium"
        busy={form.isBusy}
        onPress={() => save()}
      />
      {isPasswordSet && savedQuestion && <ForgottenPassword question={savedQuestion} toast={toast} onSaved={onSaved} />}
    </SecurityCard>
  );
}

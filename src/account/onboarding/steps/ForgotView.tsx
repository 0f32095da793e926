/*
 * Asks for the email to which a password reset code should go. handleForgotSendCode checks the
 * address and, once the request is accepted, moves the flow to verify_otp with isReset set. The
 * way back only switches authTab to 'login', so the address remains in the form.
 */
import { useLanguage } from '@/i18n/LanguageProvider';
import { useOnboarding } from '../flow';
import { BackLink, StepButton } from '../parts/buttons';
import { Fields } from '../parts/Fields';
import { StepIntro } from '../parts/texts';
import { handleForgotSendCode } from '../signIn';

export function ForgotView() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();
  // Runs from the keyboard as well as from the button, with the same check of the address.
  const sendCode = () => handleForgotSendCode(flow);
  return (
    <>
      <BackLink
        label={pick('Back to Sign In', 'लॉगिन पर वापस जाएं')}
        onPress={() => flow.change({ authTab: 'login' })}
      />
      <StepIntro
        title={pick('Reset Password', 'पासवर्ड रीसेट करें')}
        text={pick(
          'Enter your registered email and we will send you a 6-digit reset code.',
          'अपना पंजीकृत ईमेल दर्ज करें और हम आपको 6-अंकीय रीसेट कोड भेजेंगे।',
        )}
      />
      <Fields fieldIds={['forgot-email']} onSubmit={sendCode} />
      <StepButton
        label={pick('Send Reset Code', 'रीसेट कोड भेजें')}
        busyLabel={pick('Sending...', 'भेज रहे हैं...')}
        busy={form.authBusy}
        className="mt-1"
        onPress={sendCode}
      />
    </>
  );
}

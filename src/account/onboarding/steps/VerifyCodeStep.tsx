/*
 * Takes the emailed code that completes a registration or a password reset. form.isReset tells the
 * two apart: it changes the text here and what a resend sends, while the check itself is the same
 * for both. Every keystroke goes to form.otpCode, from which handleVerifyOtp reads the code. The
 * offline way is missing in partner mode, as on the entry step.
 */
import { RefreshCw } from 'lucide-react-native';
import { View } from 'react-native';
import { CODE_SENDER_EMAIL } from '@/base/config';
import { useLanguage } from '@/i18n/LanguageProvider';
import { CodeInput } from '../../entry/CodeInput';
import { useOnboarding } from '../flow';
import { BackLink, OfflineButton, StepButton } from '../parts/buttons';
import { focusTracking } from '../parts/Fields';
import { Caption, SetUpCaption, StepIntro } from '../parts/texts';
import { handleResendOtp, handleVerifyOtp } from '../signIn';

export function VerifyCodeStep() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();
  // Used by the keyboard's submit and the button; typing only stores the code and does not send
  // it.
  const verify = () => handleVerifyOtp(flow);
  const placeholder = pick('Enter 6-digit code', '6-अंकीय कोड दर्ज करें');
  // For a reset the text says "If", because it must not reveal whether the address has an account.
  // Change Email is closed only during isSettingUp, so she can still leave while a plain request
  // is pending, whereas Resend waits for authBusy to end. Going back changes the step but leaves
  // authTab as it was.
  return (
    <>
      <BackLink
        label={pick('Change Email', 'ईमेल बदलें')}
        disabled={form.isSettingUp}
        onPress={() => flow.change({ step: 'auth' })}
      />
      <StepIntro
        title={pick('Enter Verification Code', 'सत्यापन कोड दर्ज करें')}
        text={
          form.isReset
            ? pick(
                `If ${form.email} has an account, a 6-digit code is on its way from ${CODE_SENDER_EMAIL}`,
                `अगर ${form.email} का खाता है, तो उस पर 6-अंकीय कोड भेजा जा रहा है।`,
              )
            : pick(
                `A 6-digit code was sent to ${form.email} from ${CODE_SENDER_EMAIL}`,
                `${form.email} पर 6-अंकीय सत्यापन कोड भेजा गया है।`,
              )
        }
      />
      <CodeInput
        {...focusTracking(flow, 'otp')}
        testID="otp"
        accessibilityLabel={placeholder}
        placeholder={placeholder}
        value={form.otpCode}
        onChangeText={(otpCode) => flow.change({ otpCode })}
        onSubmitEditing={verify}
      />
      <View className="gap-2">
        <StepButton label={pick('Verify & Continue', 'सत्यापित करें')} busy={form.authBusy} onPress={verify} />
        <SetUpCaption />
        <StepButton
          variant="ghost"
          icon={RefreshCw}
          label={pick('Resend Code', 'कोड दोबारा भेजें')}
          disabled={form.authBusy}
          onPress={() => handleResendOtp(flow)}
        />
      </View>
      {form.selectedAppMode !== 'partner' && (
        <View className="gap-2">
          <OfflineButton />
          <Caption>{pick('Use offline privately', 'निजी रूप से ऑफ़लाइन उपयोग करें')}</Caption>
        </View>
      )}
    </>
  );
}

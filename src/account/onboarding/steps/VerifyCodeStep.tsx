import { RefreshCw } from 'lucide-react-native';
import { TextInput, View } from 'react-native';
import { CODE_SENDER_EMAIL } from '@/base/config';
import { useLanguage } from '@/i18n/LanguageProvider';
import { DEFAULT_MAX_FONT_MULTIPLIER } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useTypography } from '@/theme/typography';
import { CODE_LENGTH } from '../entryRules';
import { useOnboarding } from '../flow';
import { BackLink, OfflineButton, StepButton } from '../parts/buttons';
import { focusTracking } from '../parts/Fields';
import { Caption, SetUpCaption, StepIntro } from '../parts/texts';
import { handleResendOtp, handleVerifyOtp } from '../signIn';

export function VerifyCodeStep() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();
  const verify = () => handleVerifyOtp(flow);
  return (
    <>
      <BackLink
        label={pick('Change Email', 'ईमेल बदलें')}
        disabled={form.isSettingUp}
        onPress={() => flow.change({ step: 'auth' })}
      />
      <StepIntro
        title={pick('Enter Verification Code', 'सत्यापन कोड दर्ज करें')}
        text={pick(
          `A 6-digit code was sent to ${form.email} from ${CODE_SENDER_EMAIL}`,
          `${form.email} पर 6-अंकीय सत्यापन कोड भेजा गया है।`,
        )}
      />
      <CodeInput onSubmit={verify} />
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

function CodeInput({ onSubmit }: { onSubmit: () => void }) {
  const { form, flow } = useOnboarding();
  const { colors } = useTheme();
  const { font } = useTypography();
  const { pick } = useLanguage();
  const isFocused = form.focusedFieldId === 'otp';
  const placeholder = pick('Enter 6-digit code', '6-अंकीय कोड दर्ज करें');
  return (
    <TextInput
      {...focusTracking(flow, 'otp')}
      testID="otp"
      accessibilityLabel={placeholder}
      placeholder={placeholder}
      placeholderTextColor={colors.textMuted}
      cursorColor={colors.primary}
      keyboardType="number-pad"
      autoComplete="one-time-code"
      maxLength={CODE_LENGTH}
      maxFontSizeMultiplier={DEFAULT_MAX_FONT_MULTIPLIER}
      value={form.otpCode}
      onChangeText={(otpCode) => flow.change({ otpCode })}
      onSubmitEditing={onSubmit}
      className="h-[62px] w-full rounded-2xl border-[1.5px] text-center web:outline-none"
      style={[
        form.otpCode ? { ...font('extrabold'), fontSize: 26, letterSpacing: 10 } : { ...font('medium'), fontSize: 15 },
        {
          color: colors.primary,
          backgroundColor: isFocused ? colors.card : colors.inputBg,
          borderColor: isFocused ? colors.primary : colors.border,
        },
      ]}
    />
  );
}

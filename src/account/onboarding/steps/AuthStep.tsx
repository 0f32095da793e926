/*
 * Shows the entry step, where she signs in or creates an account. Tabs writes form.authTab, and
 * AuthStep picks the view from it; both views hand the whole flow to a handler in signIn, which
 * checks the fields and sends the request. With selectedAppMode set to partner, the login view
 * gains an invite field and the offline way disappears.
 */
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { Divider } from '@/ui/display/Divider';
import { Label } from '@/ui/text/Label';
import { useOnboarding } from '../flow';
import { OfflineButton, StepButton } from '../parts/buttons';
import { Fields } from '../parts/Fields';
import { Caption, SetUpCaption } from '../parts/texts';
import { handleAuthLogin, handleAuthRegister } from '../signIn';

/**
 * The ids are the very values stored in form.authTab. That field can also hold 'forgot', which has
 * no tab and is set by the link in LoginView.
 */
const TABS = [
  { id: 'login', en: 'Sign In', hi: 'लॉगिन' },
  { id: 'register', en: 'Create Account', hi: 'नया खाता' },
] as const;

/**
 * Every authTab other than 'register' falls to LoginView, so a new value would need a branch of
 * its own.
 */
export function AuthStep() {
  const { form } = useOnboarding();
  const { pick } = useLanguage();
  return (
    <>
      <Tabs />
      {form.authTab === 'register' ? <RegisterView /> : <LoginView />}
      <SetUpCaption />
      {form.selectedAppMode !== 'partner' && (
        <View className="-mt-1 gap-3">
          <View className="flex-row items-center gap-3">
            <Divider className="flex-1" />
            <Caption>{pick('or', 'या')}</Caption>
            <Divider className="flex-1" />
          </View>
          <OfflineButton />
        </View>
      )}
    </>
  );
}

/**
 * The tabs are disabled during authBusy, so she cannot swap the form while its request is under
 * way. hitSlop widens the touch area by 4 above and 4 below without changing the layout.
 */
function Tabs() {
  const { form, flow } = useOnboarding();
  const { colors, isDark } = useTheme();
  const { pick } = useLanguage();
  const idleInk = isDark ? '#9CA3AF' : '#6B7280';
  return (
    <View
      accessibilityRole="tablist"
      className="flex-row rounded-full p-1"
      style={{ backgroundColor: isDark ? colors.card : colors.cardSecondary }}
    >
      {TABS.map(({ id, en, hi }) => {
        // With authTab at 'forgot' neither id matches, and no tab is highlighted.
        const isSelected = id === form.authTab;
        return (
          <Touchable
            key={id}
            accessibilityRole="tab"
            aria-selected={isSelected}
            disabled={form.authBusy}
            hitSlop={{ top: 4, bottom: 4 }}
            className="min-h-10 flex-1 items-center justify-center rounded-full"
            style={isSelected && { backgroundColor: colors.primary }}
            onPress={() => flow.change({ authTab: id })}
          >
            <Label
              bold
              className="text-center text-[13px] leading-5"
              style={{ color: isSelected ? '#FFFFFF' : idleInk }}
            >
              {pick(en, hi)}
            </Label>
          </Touchable>
        );
      })}
    </View>
  );
}

function LoginView() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();
  const isPartner = form.selectedAppMode === 'partner';
  // Shared by the keyboard's submit and the button, so both go through the same checks.
  const signIn = () => handleAuthLogin(flow);
  // Sits inside the password row through rightActions. It changes authTab alone, so an email
  // already typed stays in the form.
  const forgotLink = (
    <Button
      variant="link"
      size="sm"
      label={pick('Forgot?', 'भूल गए?')}
      accessibilityLabel="Forgot Password"
      className="-my-2 pl-3"
      disabled={form.authBusy}
      onPress={() => flow.change({ authTab: 'forgot' })}
    />
  );

  // The button stays busy through both phases, the sign-in (authBusy) and the linking to a partner
  // (partnerBusy). busyLabel is passed only in the second, which leaves StepButton to its own
  // wording in the first.
  return (
    <>
      <Fields
        fieldIds={isPartner ? ['login-email', 'login-password', 'login-invite'] : ['login-email', 'login-password']}
        rightActions={{ 'login-password': forgotLink }}
        onSubmit={signIn}
      />
      <StepButton
        label={isPartner ? pick('Sign In as Partner', 'पार्टनर मोड में लॉगिन करें') : pick('Sign In', 'लॉगिन करें')}
        {...(form.partnerBusy && { busyLabel: pick('Connecting Partner...', 'पार्टनर से जुड़ रहे हैं...') })}
        busy={form.authBusy || form.partnerBusy}
        className="mt-1"
        onPress={signIn}
      />
    </>
  );
}

/**
 * The button speaks of a code because an accepted registration does not sign her in yet:
 * handleAuthRegister moves the flow to verify_otp, and the code finishes the job.
 */
function RegisterView() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();
  const register = () => handleAuthRegister(flow);
  return (
    <>
      <Fields
        fieldIds={['register-name', 'register-email', 'register-password', 'register-referral']}
        onSubmit={register}
      />
      <StepButton
        label={pick('Send Verification Code', 'सत्यापन कोड भेजें')}
        busyLabel={pick('Creating Account...', 'खाता बनाया जा रहा है...')}
        busy={form.authBusy}
        className="mt-1"
        onPress={register}
      />
    </>
  );
}

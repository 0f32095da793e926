/*
 * Draws the first run as one scrolling column, whose content follows from the step, tab and page
 * number held in the form. The form and the flow come from a single hook and reach the steps
 * through context, since the steps are rendered without props. A change made through the flow
 * redraws this screen, which works out the view again and swaps the step. The scroll helper gets
 * the same view together with the focused field.
 */
import type { ComponentType } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { clamp } from '@/base/rounding';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { KeyboardAvoidingView } from '@/ui/page/KeyboardAvoidingView';
import { ScrollView } from '@/ui/page/ScrollView';
import { useHandedOverSignIn } from './afterSignIn';
import { OnboardingContext, useNewOnboarding } from './flow';
import type { OnboardingForm, OnboardingStep } from './form';
import { Header } from './parts/Header';
import { PageProgress } from './parts/PageProgress';
import { PartnerWay } from './parts/PartnerWay';
import { useReferralPrefill } from './referral';
import { AboutYouPage } from './steps/AboutYouPage';
import { AuthStep } from './steps/AuthStep';
import { CyclePage } from './steps/CyclePage';
import { ForgotView } from './steps/ForgotView';
import { PartnerConnectStep } from './steps/PartnerConnectStep';
import { PartnerPromptStep } from './steps/PartnerPromptStep';
import { RestoreFailedStep } from './steps/RestoreFailedStep';
import { ThemePage } from './steps/ThemePage';
import { VerifyCodeStep } from './steps/VerifyCodeStep';
import { useScrollFollowing } from './useScrollFollowing';

/**
 * The questionnaire has no view of its own, because its three pages stand in for it. The forgotten
 * password is a tab of the form's 'auth' step, yet counts as a view here.
 */
type ViewName = Exclude<OnboardingStep, 'questionnaire'> | 'forgot' | OnboardingForm['questionStep'];

/**
 * A key is required for each view name, so a new step or question page doesn't compile until it
 * has a component here.
 */
const VIEWS: Record<ViewName, ComponentType> = {
  auth: AuthStep,
  forgot: ForgotView,
  verify_otp: VerifyCodeStep,
  restore_failed: RestoreFailedStep,
  partner_connect: PartnerConnectStep,
  partner_prompt: PartnerPromptStep,
  1: AboutYouPage,
  2: CyclePage,
  3: ThemePage,
};

/** The questionnaire is this high where the window allows, so that header and buttons stay put from page to page. */
const STEADY_HEIGHT = 760;

/**
 * The tab counts only while the step is 'auth'. With the tab still at 'forgot', step 'verify_otp'
 * gives 'verify_otp'.
 */
function viewOf({ step, authTab, questionStep }: OnboardingForm): ViewName {
  // This return also narrows the step for the line below, which could not return 'questionnaire'
  // as a view name. Page 2 gives 2, and so CyclePage.
  if (step === 'questionnaire') return questionStep;
  return step === 'auth' && authTab === 'forgot' ? 'forgot' : step;
}

/** The first run: an account or three pages of questions, and at the end of either the first profile. */
export function OnboardingScreen({ onComplete }: { onComplete: () => void }) {
  // The form is held above the steps, so a step that is unmounted loses nothing that it has put
  // there.
  const onboarding = useNewOnboarding(onComplete);
  const { form, flow } = onboarding;
  const { colors, isDark } = useTheme();
  const insets = useSafeAreaInsets();
  const { contentMaxWidth, pageHorizontalPadding, height } = useResponsiveLayout();
  const view = viewOf(form);
  const { scrollRef, columnRef, revealFocusedField } = useScrollFollowing(view, form.focusedFieldId);
  useReferralPrefill(flow);
  // The flow stays the same object between renders, so a change of the form doesn't renew this
  // subscription.
  useHandedOverSignIn(flow);

  // JSX takes a lowercase tag for a built-in element, so the constant needs its capital.
  const CurrentView = VIEWS[view];
  // A top inset of 47 gives 61, and no inset gives the least value, 28.
  const paddingTop = Math.max(28, insets.top + 14);
  const paddingBottom = Math.max(32, insets.bottom + 16);
  const paddingHorizontal = Math.max(20, pageHorizontalPadding);
  const isQuestionnaire = form.step === 'questionnaire';
  // A height of 800 with insets of 47 and 34 has paddings of 61 and 50, which leaves 608. The
  // questionnaire then takes 608 as its minimum instead of 760.
  const freeHeight = height - insets.top - insets.bottom - paddingTop - paddingBottom;
  const column = {
    maxWidth: clamp(contentMaxWidth - 2 * pageHorizontalPadding, 300, 460),
    minHeight: isQuestionnaire ? Math.min(STEADY_HEIGHT, freeHeight) : 0,
  };

  // The key mounts the step afresh when the view changes, which replays the entrance and drops the
  // step's local state. On Android, React Native may remove a view that only does layout, so the
  // column is marked as not collapsable to keep its ref measurable.
  return (
    <OnboardingContext value={onboarding}>
      <KeyboardAvoidingView style={{ flex: 1, backgroundColor: isDark ? colors.background : colors.card }}>
        <ScrollView
          ref={scrollRef}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{
            flexGrow: 1,
            justifyContent: 'center',
            paddingTop,
            paddingBottom,
            paddingHorizontal,
          }}
          onContentSizeChange={revealFocusedField}
        >
          <View ref={columnRef} collapsable={false} className="w-full gap-5 self-center" style={column}>
            <Header isWelcome={view === 'auth' && form.authTab === 'login'} />
            {isQuestionnaire && <PageProgress page={form.questionStep} />}
            {isQuestionnaire && form.selectedAppMode === 'partner' && <PartnerWay />}
            <Animated3DEntrance key={view} duration={260} distance={10} containerStyle={{ flexGrow: 1, gap: 16 }}>
              <CurrentView />
            </Animated3DEntrance>
          </View>
        </ScrollView>
      </KeyboardAvoidingView>
    </OnboardingContext>
  );
}

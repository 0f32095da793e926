import { cleanEmail } from '@/api/accountEmail';
import type { AuthReply } from '@/api/accountSession';
import { isNetworkError, messageOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { runServerAction } from '@/api/runServerAction';
import { CODE_SENDER_EMAIL } from '@/base/config';
import { ignoreFailure } from '@/base/failures';
import { OTHER_ACCOUNT } from '../signOut/texts';
import { handleAuthSuccess } from './afterSignIn';
import {
  checkCode,
  checkEmail,
  checkRegistration,
  checkSignIn,
  oneTimeCodeIn,
  type Refusal,
  type TextPair,
} from './entryRules';
import type { Flow } from './flow';
import { claimReferral } from './referral';

const ERROR: TextPair = ['Error', 'त्रुटि'];

type Submission = {
  refusal?: Refusal;
  send: () => Promise<AuthReply>;
  onAccepted: (reply: AuthReply) => unknown;
  failureTitle: TextPair;
  /** For a failure without a message of its own. */
  failureMessage: string;
  offersOffline?: boolean;
  /** A sign-in erases the records of another account. The first run meets them when their profile is damaged. */
  asksBeforeErasing?: boolean;
};

/** Without login means signed out: a reload may have left her in the first run with a session. */
export function continueOffline(flow: Flow): void {
  if (flow.form.isSettingUp) return;
  flow.offlineChoices += 1;
  flow.change({ step: 'questionnaire', questionStep: 1, authUser: undefined, partnerState: undefined });
  apiService.goOnWithoutAccount().catch(ignoreFailure);
}

function offerOffline(flow: Flow): void {
  const { popup, pick } = flow;
  popup.confirm(
    pick('Connection Error', 'कनेक्शन त्रुटि'),
    pick(
      'Unable to reach the server. Would you like to continue in offline mode?',
      'सर्वर से संपर्क नहीं हो सका। क्या ऑफ़लाइन मोड में जारी रखें?',
    ),
    () => continueOffline(flow),
    undefined,
    pick('Continue Offline', 'ऑफ़लाइन जारी रखें'),
    pick('Try Again', 'पुनः प्रयास करें'),
  );
}

function askBeforeErasing({ popup, i18n }: Flow, formerOwner: string, onAgreed: () => void): void {
  const { language, pick } = i18n;
  const { title, warning, confirm } = OTHER_ACCOUNT;
  popup.confirm(
    title[language],
    warning(formerOwner)[language],
    onAgreed,
    undefined,
    confirm[language],
    pick('Cancel', 'रद्द करें'),
  );
}

async function submit(flow: Flow, submission: Submission): Promise<void> {
  const { refusal, send, onAccepted, failureTitle, failureMessage, offersOffline } = submission;
  const { popup, pick } = flow;
  if (refusal) return popup.alert(pick(...refusal.title), pick(...refusal.message), 'warning');

  // On a poor line she may stop waiting and go on without an account; a late answer must not pull her back.
  const { offlineChoices } = flow;
  const isAwaited = () => flow.offlineChoices === offlineChoices;
  try {
    await flow.whileBusy('authBusy', async () => {
      const formerOwner = submission.asksBeforeErasing && (await apiService.findOtherOwner(flow.form.email));
      if (!isAwaited()) return;
      if (formerOwner)
        return askBeforeErasing(flow, formerOwner, () => submit(flow, { ...submission, asksBeforeErasing: false }));
      const reply = await runServerAction(send);
      if (isAwaited()) await onAccepted(reply);
    });
  } catch (failure) {
    if (!isAwaited()) return;
    if (offersOffline && isNetworkError(failure)) offerOffline(flow);
    else popup.alert(pick(...failureTitle), messageOf(failure) || failureMessage, 'error');
  }
}

function tellCodeSent({ popup, pick }: Flow, title: TextPair, message: TextPair): void {
  popup.show({ type: 'info', title: pick(...title), message: pick(...message) });
}

/** A code for the address that was registered here has just confirmed a new account. */
function enterByCode(flow: Flow, email: string, { user }: AuthReply): Promise<void> {
  if (flow.form.unconfirmedEmail === cleanEmail(email)) {
    flow.change({ unconfirmedEmail: undefined });
    claimReferral(flow.form.referralCode);
  }
  return handleAuthSuccess(flow, user);
}

export function handleAuthLogin(flow: Flow): Promise<void> {
  const { email, password } = flow.form;
  const code = oneTimeCodeIn(password);
  return submit(flow, {
    refusal: checkSignIn(flow.form),
    send: () => apiService.login(email.trim(), code ?? password),
    onAccepted: (reply) => (code ? enterByCode(flow, email, reply) : handleAuthSuccess(flow, reply.user)),
    failureTitle: ['Login Failed', 'लॉगिन विफल'],
    failureMessage: flow.pick('Invalid credentials or expired OTP code.', 'ईमेल या पासवर्ड अमान्य है।'),
    asksBeforeErasing: true,
    offersOffline: true,
  });
}

export function handleAuthRegister(flow: Flow): Promise<void> {
  const { registerName, email, password } = flow.form;
  return submit(flow, {
    refusal: checkRegistration(flow.form),
    send: () => apiService.register(registerName.trim(), email.trim(), password),
    onAccepted() {
      flow.change({ step: 'verify_otp', email, unconfirmedEmail: cleanEmail(email) });
      tellCodeSent(
        flow,
        ['Verification Code Sent', 'सत्यापन कोड भेजा गया'],
        [
          `A 6-digit verification code was emailed to ${email} from ${CODE_SENDER_EMAIL}.`,
          `${email} पर 6-अंकीय सत्यापन कोड भेजा गया है।`,
        ],
      );
    },
    failureTitle: ['Registration Error', 'पंजीकरण त्रुटि'],
    failureMessage: 'Failed to create account.',
    offersOffline: true,
  });
}

export function handleForgotSendCode(flow: Flow): Promise<void> {
  const { email } = flow.form;
  return submit(flow, {
    refusal: checkEmail(flow.form),
    send: () => apiService.forgotPassword(email.trim()),
    onAccepted() {
      flow.change({ step: 'verify_otp', email, unconfirmedEmail: undefined });
      tellCodeSent(
        flow,
        ['Reset Code Sent', 'रीसेट कोड भेजा गया'],
        [`A 6-digit password reset code was emailed to ${email}.`, `${email} पर 6-अंकीय पासवर्ड रीसेट कोड भेजा गया है।`],
      );
    },
    failureTitle: ERROR,
    failureMessage: 'Failed to send reset code.',
  });
}

export function handleVerifyOtp(flow: Flow): Promise<void> {
  const { email, otpCode, password, unconfirmedEmail } = flow.form;
  return submit(flow, {
    refusal: checkCode(flow.form),
    send: () => apiService.verifyOtp(email.trim(), otpCode.trim(), unconfirmedEmail ? password : undefined),
    onAccepted: (reply) => enterByCode(flow, email, reply),
    failureTitle: ['Verification Failed', 'सत्यापन विफल'],
    failureMessage: 'Incorrect or expired code.',
    asksBeforeErasing: true,
  });
}

export function handleResendOtp(flow: Flow): Promise<void> {
  return submit(flow, {
    send: () => apiService.resendOtp(flow.form.email.trim()),
    onAccepted: () =>
      tellCodeSent(
        flow,
        ['OTP Resent', 'OTP पुनः भेजा गया'],
        ['A fresh 6-digit OTP code has been sent.', 'नया सत्यापन कोड भेज दिया गया है।'],
      ),
    failureTitle: ERROR,
    failureMessage: 'Could not resend OTP.',
  });
}

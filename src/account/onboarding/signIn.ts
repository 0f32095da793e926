/*
 * Runs the requests of the sign-in screens: login, registration, reset code, code check and
 * resend. Each exported handler reads flow.form once and describes its request to submit, which
 * either shows a refusal or sends the request and reports a failure in a popup. Registration and
 * reset lead to the verify_otp step; the code check there, like a login, passes its reply through
 * enter to handleAuthSuccess. All of them depend on flow.offlineChoices, a counter by which
 * continueOffline cuts off requests still under way.
 */
import type { AuthReply } from '@/api/accountSession';
import { isNetworkError, messageOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { runServerAction } from '@/api/runServerAction';
import { CODE_SENDER_EMAIL } from '@/base/config';
import { ignoreFailure } from '@/base/failures';
import { RewardService } from '@/rewards/rewardService';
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

/**
 * What submit needs to run one request. The refusal is worked out before submit is called, whereas
 * send is a function, so that nothing leaves the phone while a refusal stands.
 */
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
  // While isSettingUp is set, the step and the session must not change under the work in progress.
  if (flow.form.isSettingUp) return;
  // Every submit compares this count with the one it started with: a request begun at 0 is no
  // longer awaited once this reads 1.
  flow.offlineChoices += 1;
  flow.change({ step: 'questionnaire', questionStep: 1, authUser: undefined, partnerState: undefined });
  // Not awaited, so the questionnaire opens at once, even on a dead line.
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

/**
 * The request goes out only through onAgreed; opening the dialog sends nothing.
 */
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
  // Reads the flow's present count at each call, so it has to be asked again after every await.
  const isAwaited = () => flow.offlineChoices === offlineChoices;
  try {
    await flow.whileBusy('authBusy', async () => {
      // The lookup runs only for submissions that ask for it, and before send, because a login
      // that has gone through could no longer be held back by a question.
      const formerOwner = submission.asksBeforeErasing && (await apiService.findOtherOwner(flow.form.email));
      if (!isAwaited()) return;
      // This run ends with the dialog open and does not wait for her answer. Agreeing starts
      // submit afresh with asksBeforeErasing off, so the second run skips the lookup instead of
      // asking again, and takes a new copy of offlineChoices.
      if (formerOwner)
        return askBeforeErasing(flow, formerOwner, () => submit(flow, { ...submission, asksBeforeErasing: false }));
      const reply = await runServerAction(send);
      // Awaited so that authBusy lasts until the reply has been dealt with, and so that a failure
      // in there reaches the catch below as well.
      if (isAwaited()) await onAccepted(reply);
    });
  } catch (failure) {
    if (!isAwaited()) return;
    // Only a network failure leads to the offline offer; a rejected password, for instance, gets
    // the alert even when offersOffline is set.
    if (offersOffline && isNetworkError(failure)) offerOffline(flow);
    else popup.alert(pick(...failureTitle), messageOf(failure) || failureMessage, 'error');
  }
}

function tellCodeSent({ popup, pick }: Flow, title: TextPair, message: TextPair): void {
  popup.show({ type: 'info', title: pick(...title), message: pick(...message) });
}

/** Only her mailbox learns whether an address has an account. */
const tellResetAsked = (flow: Flow) =>
  tellCodeSent(
    flow,
    ['Check Your Email', 'अपना ईमेल देखें'],
    [
      'If this email has an account, a 6-digit code is on its way.',
      'अगर इस ईमेल का खाता है, तो 6-अंकीय कोड भेजा जा रहा है।',
    ],
  );

/**
 * The referral is claimed for new accounts only, and its outcome is not waited for before she is
 * let in.
 */
function enter(flow: Flow, { user, is_new_account }: AuthReply): Promise<void> {
  if (is_new_account) claimReferral(flow.form.referralCode);
  return handleAuthSuccess(flow, user, is_new_account);
}

export function handleAuthLogin(flow: Flow): Promise<void> {
  const { email, password } = flow.form;
  // The password field also accepts a one-time code. If one is found it is sent in place of the
  // password; otherwise the password goes out exactly as typed.
  const code = oneTimeCodeIn(password);
  return submit(flow, {
    refusal: checkSignIn(flow.form),
    send: () => apiService.login(email.trim(), code ?? password),
    onAccepted: (reply) => enter(flow, reply),
    failureTitle: ['Login Failed', 'लॉगिन विफल'],
    failureMessage: flow.pick('Invalid credentials or expired OTP code.', 'ईमेल या पासवर्ड अमान्य है।'),
    asksBeforeErasing: true,
    offersOffline: true,
  });
}

export function handleAuthRegister(flow: Flow): Promise<void> {
  const { registerName, email, password, referralCode } = flow.form;
  return submit(flow, {
    refusal: checkRegistration(flow.form),
    async send() {
      // Like the password, it has to outlive the app while she reads the letter.
      await RewardService.savePendingReferralCode(referralCode).catch(ignoreFailure);
      // Name and email are trimmed, but the password is not, since spaces may belong to it.
      return apiService.register(registerName.trim(), email.trim(), password);
    },
    onAccepted() {
      // The reply is not used to sign her in; that waits for the code. isReset decides what the
      // next step says and what a resend sends.
      flow.change({ step: 'verify_otp', email, isReset: false });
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
      flow.change({ step: 'verify_otp', email, isReset: true });
      tellResetAsked(flow);
    },
    failureTitle: ERROR,
    failureMessage: 'Failed to send reset code.',
  });
}

export function handleVerifyOtp(flow: Flow): Promise<void> {
  const { email, otpCode } = flow.form;
  return submit(flow, {
    refusal: checkCode(flow.form),
    send: () => apiService.verifyOtp(email.trim(), otpCode.trim()),
    onAccepted: (reply) => enter(flow, reply),
    failureTitle: ['Verification Failed', 'सत्यापन विफल'],
    failureMessage: 'Incorrect or expired code.',
    asksBeforeErasing: true,
  });
}

export function handleResendOtp(flow: Flow): Promise<void> {
  const { email, password, isReset } = flow.form;
  return submit(flow, {
    // A registration sends its password again with the resend, while a reset leaves it out. There
    // is no refusal here, so the request always goes ahead.
    send: () => apiService.resendOtp(email.trim(), isReset ? undefined : password),
    onAccepted: () =>
      isReset
        ? tellResetAsked(flow)
        : tellCodeSent(
            flow,
            ['OTP Resent', 'OTP पुनः भेजा गया'],
            ['A fresh 6-digit OTP code has been sent.', 'नया सत्यापन कोड भेज दिया गया है।'],
          ),
    failureTitle: ERROR,
    failureMessage: 'Could not resend OTP.',
  });
}

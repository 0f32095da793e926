import { useEffect, useEffectEvent, useState } from 'react';
import { cleanEmail } from '@/api/accountEmail';
import type { AuthReply } from '@/api/accountSession';
import { messageOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { runServerAction } from '@/api/runServerAction';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { Registration } from '@/storage/secrets';
import { useIsMounted } from '@/ui/lifecycle/useIsMounted';
import { Haptics } from '@/ui/motion/haptics';
import { showGlobalPopup } from '@/ui/overlays/CustomPopupProvider';
import type { CloudAccount } from '../cloud/useCloudAccount';
import { CloudSyncService } from '../cloudSyncService';
import { handOverSignIn } from '../entry/handOver';
import { restoreAccount, tellPinCame } from '../entry/restoreAccount';
import { type FormMode, type FormTexts, NO_TEXTS, refusalOf, VIEWS } from './formTable';
import type { FormsHost, RestoreStatus, SignInMode } from './hosts';

type FormState = FormTexts & {
  mode: FormMode;
  showsPasswords: boolean;
  info: string;
  error: string;
  /** Whose records a sign-in would erase, while she is asked about it. */
  formerOwner?: string;
  /** The address for which she has agreed to that. */
  agreedEmail?: string;
};

export type AccountFormsState = ReturnType<typeof useAccountForms>;

/** The host holds this, since it puts the forms away as soon as the account is stored, before a sign-in has ended. */
export function useAccountForms(host: FormsHost, account: CloudAccount) {
  const { language, pick, t } = useLanguage();
  const isMounted = useIsMounted();
  const [form, setForm] = useState<FormState>({
    ...NO_TEXTS,
    mode: host.tabs[0],
    showsPasswords: false,
    info: '',
    error: '',
  });
  const change = (fields: Partial<FormState>) => setForm((held) => ({ ...held, ...fields }));
  const { name, password, code, newPassword, mode } = form;
  const email = form.email.trim();
  const codeSentTo = (address: string) => pick(`6-digit code sent to ${address}`, `6-अंकीय कोड ${address} पर भेजा गया`);

  const askForCode = useEffectEvent((awaited?: Registration) => {
    if (!awaited || form.email) return;
    // The password too, since the stored one lapses before she may ask for another code.
    change({ mode: 'otp', email: awaited.email, password: awaited.password, info: codeSentTo(awaited.email) });
  });
  // Android may have ended the app while she read the letter with her code.
  useEffect(() => void apiService.findAwaitedCode().then((awaited) => askForCode(awaited)), []);

  /** Waits for the upload only where the welcome speaks of it. */
  async function welcomeTo(way: SignInMode, status: RestoreStatus, upload: Promise<void>): Promise<Bilingual> {
    const { restored, synced, plain } = host.welcomes[way];
    if (status === 'restored') return restored;
    if (!synced || status === 'error') return plain;
    await upload;
    return (await CloudSyncService.getSyncState()).status === 'synced' ? synced : plain;
  }

  async function enter(way: SignInMode, send: () => Promise<AuthReply>) {
    const { user, is_new_account } = await runServerAction(send);
    change({ mode: host.isReduced && way === 'otp' ? 'register' : 'login', password: '', code: '', newPassword: '' });
    const { status, reason, hasOnboardedProfile, bringsPin } = await restoreAccount(user, is_new_account);
    const isBackInFirstRun = !isMounted() && status !== 'skipped' && !hasOnboardedProfile;
    if (isBackInFirstRun) handOverSignIn({ user, restoreFailure: reason });
    account.noteOutcome(reason);
    const [ending] = await Promise.allSettled([host.afterRestore?.(user, status)]);
    const upload = CloudSyncService.sendOwedUpload();
    const welcome = (await welcomeTo(way, status, upload))[language];

    account.onAccountSynced?.();
    if (ending.status === 'rejected') account.onShowToast(t('errors.notSaved'), 'error');
    else if (isMounted()) account.onShowToast(welcome, 'success');
    // A change of account takes the screen away, and its toast with it.
    else showGlobalPopup({ type: 'success', title: welcome, message: email });
    if (bringsPin) tellPinCame(language);
    await upload;
  }

  async function handleRegister() {
    const reply = await runServerAction(() =>
      apiService.register(host.isReduced ? name : name.trim(), email, password),
    );
    const info = reply.message || codeSentTo(email);
    // The code belongs to what was sent, whatever she has typed since.
    change({ mode: 'otp', info, email, code: host.isReduced ? code : '' });
    account.onShowToast(pick('OTP sent to your email.', 'OTP ईमेल पर भेजा गया।'), 'info');
  }

  async function handleRequestPasswordReset() {
    const reply = await runServerAction(() => apiService.forgotPassword(email));
    const info = reply.message || pick(`Reset code sent to ${email}`, `रीसेट कोड ${email} पर भेजा गया`);
    change({ mode: 'reset_otp', info, email, code: '', newPassword: '' });
  }

  const handleLogin = () => enter('login', () => apiService.login(email, password));
  const handleVerifyOtp = () => enter('otp', () => apiService.verifyOtp(email, code));
  const handleConfirmResetPassword = () => enter('reset_otp', () => apiService.resetPassword(email, code, newPassword));

  const operation = {
    login: handleLogin,
    register: handleRegister,
    otp: handleVerifyOtp,
    forgot: handleRequestPasswordReset,
    reset_otp: handleConfirmResetPassword,
  }[mode];

  const request = (send: () => Promise<void>, fallback: Bilingual) =>
    account.run('form', () =>
      send().catch((failure) => {
        Haptics.error();
        change({ error: messageOf(failure) || fallback[language] });
      }),
    );

  async function askOrSend() {
    const formerOwner = await apiService.findOtherOwner(email);
    if (formerOwner && form.agreedEmail !== cleanEmail(email)) change({ formerOwner });
    else await operation();
  }

  function submit() {
    const refusal = refusalOf(mode, form);
    change({ error: refusal?.[language] ?? '' });
    if (refusal) Haptics.warning();
    else void request(askOrSend, VIEWS[mode].failure);
  }

  function agreeToErase() {
    change({ formerOwner: undefined, agreedEmail: cleanEmail(email) });
    void request(operation, VIEWS[mode].failure);
  }

  const handleResendOtp = () =>
    request(
      async () => {
        await runServerAction(() => apiService.resendOtp(email, password));
        account.onShowToast(pick('Fresh OTP sent.', 'नया OTP भेजा गया।'), 'info');
      },
      { en: 'Could not resend OTP.', hi: 'OTP पुनः नहीं भेजा जा सका।' },
    );

  return { host, form, isBusy: account.isBusy, change, submit, agreeToErase, handleResendOtp };
}

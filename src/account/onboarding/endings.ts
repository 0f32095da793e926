// The ways in which the first run ends. Once an onboarded profile is stored the screen is gone, and the rest runs on.

import { agreesToSharePregnancy } from '@/partner/pregnancyNotice';
import { withPeriod } from '@/storage/periodLogs';
import { StorageService } from '@/storage/storageService';
import type { AppMode, CloudUser, PeriodLog } from '@/storage/types';
import { Haptics } from '@/ui/motion/haptics';
import { PIN_CAME } from '../entry/restoreAccount';
import { profileFromAccount, profileFromAnswers } from './firstProfile';
import type { Flow } from './flow';
import type { OnboardingForm } from './form';

export type Account = CloudUser | null | undefined;
type Write = () => Promise<unknown>;

export function offerAnotherSave({ popup, pick }: Flow, tryAgain: () => void): void {
  popup.show({
    type: 'error',
    title: pick('Not Saved', 'सहेजा नहीं गया'),
    message: pick(
      'Your details could not be saved on this phone. Check that it has some free space, then try again.',
      'आपकी जानकारी इस फ़ोन पर सहेजी नहीं जा सकी। फ़ोन में खाली जगह जांचें और फिर से कोशिश करें।',
    ),
    confirmText: pick('Try again', 'फिर से कोशिश करें'),
    onConfirm: tryAgain,
  });
}

/** Another try goes on from the write that failed. */
async function saveAndComplete(flow: Flow, writes: Write[]): Promise<void> {
  for (const [index, write] of writes.entries()) {
    try {
      await write();
    } catch {
      return offerAnotherSave(flow, () =>
        flow.whileBusy('finishBusy', () => saveAndComplete(flow, writes.slice(index))),
      );
    }
  }
  flow.setThemeMode(flow.form.themeChoice);
  Haptics.celebrate();
  flow.onComplete();
}

/** Named after the first attempt: a later one replaces it instead of adding a second. */
const lastPeriodOf = ({ lastPeriodStartInput: startDate }: OnboardingForm, createdAt: string): PeriodLog => ({
  id: String(Date.parse(createdAt)),
  startDate,
});

/** The profile counts as onboarded only once its period is stored, so that a kill in between loses no answer. */
async function writesOfAnswers({ form, i18n }: Flow): Promise<Write[]> {
  const profile = profileFromAnswers(form, i18n.language, new Date());
  const earlier = await StorageService.getProfile();
  const brokeOff = earlier?.onboarded ? undefined : earlier?.createdAt;
  const createdAt = brokeOff || new Date().toISOString();
  const period = lastPeriodOf(form, createdAt);
  if (profile.appMode !== 'period' || !period.startDate) {
    const save = () => StorageService.saveProfile(profile);
    // The attempt that broke off may have stored a period that she has taken back since.
    return brokeOff ? [() => StorageService.deletePeriodLog(period.id), save] : [save];
  }
  return [
    () => StorageService.saveProfile({ ...profile, createdAt, onboarded: false }),
    () => StorageService.addOrUpdatePeriodLog(period),
    () => StorageService.updateProfile((stored) => ({ ...stored, onboarded: true }), profile),
  ];
}

/** The end of the questionnaire. */
export async function handleFinish(flow: Flow): Promise<void> {
  if (!flow.form.nameInput.trim()) return flow.popup.alert('Required', 'Please enter your name.', 'warning');
  await flow.whileBusy('finishBusy', async () => {
    if (flow.form.selectedAppMode === 'mother' && !(await agreesToSharePregnancy(flow.i18n.language))) return;
    await saveAndComplete(flow, await writesOfAnswers(flow));
  });
}

export async function persistProfileForMode(flow: Flow, user: Account, appMode: AppMode, onboarded: boolean) {
  const periods = await StorageService.getPeriodLogs();
  const signedIn = {
    user,
    form: flow.form,
    appMode,
    onboarded,
    language: flow.i18n.language,
    now: new Date(),
    periods,
  };
  const fresh = profileFromAccount(signedIn, {});
  return StorageService.updateProfile((stored) => profileFromAccount(signedIn, stored), fresh);
}

/** For an account that has brought none: the one that she told the questionnaire of, before she went back. */
export async function keepAnsweredPeriod(flow: Flow, user: Account): Promise<void> {
  if (!flow.form.lastPeriodStartInput) return;
  const { createdAt } = await persistProfileForMode(flow, user, 'period', false);
  const period = lastPeriodOf(flow.form, createdAt);
  await StorageService.updatePeriodLogs((logs) =>
    logs.every(({ id }) => id === period.id) ? withPeriod(logs, period) : logs,
  );
}

/** The end of every road with an account, but for a restored backup. Rejects when the profile can't be stored. */
export async function finalizeOnboarding(flow: Flow, user: Account, appMode: AppMode, message?: string): Promise<void> {
  if (flow.hasEnded) return;
  flow.hasEnded = true;
  const { name } = await persistProfileForMode(flow, user, appMode, true).catch((failure) => {
    flow.hasEnded = false;
    throw failure;
  });
  flow.setThemeMode(flow.form.themeChoice);
  Haptics.celebrate();
  flow.popup.show({
    type: 'success',
    title: flow.pick('Welcome!', 'स्वागत है!'),
    message: message || flow.pick(`Welcome to ZididevOved, ${name}!`, `नमस्ते ${name}, मिरावेल केयर में आपका स्वागत है!`),
    onConfirm: flow.onComplete,
  });
}

/** The app takes on the backup's theme and its language, unless she has just chosen one. */
export async function welcomeBack(flow: Flow, user: Account, bringsPin: boolean): Promise<void> {
  const profile = await StorageService.getProfile();
  const { hasChosenLanguage } = flow.form;
  const language = (!hasChosenLanguage && profile?.language) || flow.i18n.language;
  if (profile?.theme) flow.setThemeMode(profile.theme);
  // This also stores it with the profile.
  if (hasChosenLanguage || language !== flow.i18n.language) flow.i18n.setLanguage(language);

  const name = profile?.nickname || profile?.name || user?.name;
  const texts =
    language === 'hi'
      ? {
          title: 'डेटा रीस्टोर हो गया!',
          message: `वापसी पर स्वागत है ${name || 'मिरावेल उपयोगकर्ता'}! आपका सारा स्वास्थ्य और चक्र डेटा इस डिवाइस पर सुरक्षित रीस्टोर हो गया है।`,
        }
      : {
          title: 'Encrypted Backup Restored',
          message: `Welcome back ${name || 'Miravel'}! Your encrypted cycle history, logs, and settings have been restored.`,
        };
  Haptics.celebrate();
  const message = bringsPin ? `${texts.message} ${PIN_CAME[language]}` : texts.message;
  flow.popup.show({ type: 'success', title: texts.title, message, onConfirm: flow.onComplete });
}

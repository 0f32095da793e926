/*
 * Builds the profile that the first run stores, either from the answers alone or from an account
 * laid over what is stored already. Both ways share the limits for lengths and take the current
 * time as an argument. Nothing here touches storage, so the account's way can run inside a storage
 * update.
 */
import { type DateKey, toDateKey } from '@/base/dates';
import { wholeNumberIn } from '@/base/text';
import { dueDateAfter, dueDateOnEntering } from '@/prediction/dueDate';
import { DEFAULT_CYCLE_DAYS, DEFAULT_PERIOD_DAYS } from '@/storage/defaultLengths';
import type { AppLanguage, AppMode, CloudUser, PeriodLog, UserProfile } from '@/storage/types';
import type { OnboardingForm } from './form';

const LONGEST_LENGTH_DAYS = 100;

function lengthIn(text: string, fallback: number): number {
  // A number out of range is not clamped: 101 gives the fallback, not 100.
  const days = wholeNumberIn(text);
  return days >= 1 && days <= LONGEST_LENGTH_DAYS ? days : fallback;
}

/** Left at its default, a field says nothing. */
function enteredLength(text: string, usual: number, stored: number | undefined): number {
  // With a default of 28 and a stored 31, the texts '28' and '101' both keep 31, while '30' gives
  // 30.
  const days = lengthIn(text, usual);
  return days === usual ? stored || usual : days;
}

export function ageOn(today: DateKey, birthDate: DateKey): number {
  // Month and day compare correctly as text because they are padded with zeros. On 2026-05-14 a
  // birthday of 05-15 is still ahead, so 1998 gives 28 - 1 = 27.
  const isBirthdayAhead = today.slice(5) < birthDate.slice(5);
  return wholeNumberIn(today) - wholeNumberIn(birthDate) - (isBirthdayAhead ? 1 : 0);
}

/** Without an account nobody's cycle can be followed, so the partner's choice makes a period profile too. */
export function profileFromAnswers(form: OnboardingForm, language: AppLanguage, now: Date): UserProfile {
  const isMother = form.selectedAppMode === 'mother';
  // This is the local day, whereas the creation time below is written in UTC and may show the day
  // before.
  const today = toDateKey(now);
  return {
    id: 'user',
    name: form.nameInput.trim(),
    nickname: form.nicknameInput.trim() || undefined,
    birthDate: form.birthDateInput,
    avgCycleLength: lengthIn(form.cycleLengthInput, DEFAULT_CYCLE_DAYS),
    avgPeriodLength: lengthIn(form.periodLengthInput, DEFAULT_PERIOD_DAYS),
    appMode: isMother ? 'mother' : 'period',
    isPregnancyMode: isMother,
    pregnancyDueDate: isMother ? dueDateAfter(form.lastPeriodStartInput, today) : undefined,
    theme: form.themeChoice,
    language,
    onboarded: true,
    createdAt: now.toISOString(),
  };
}

export type SignedIn = {
  user: CloudUser | null | undefined;
  form: OnboardingForm;
  /**
   * This may differ from the mode selected in the form, and it is the one that counts for the
   * profile.
   */
  appMode: AppMode;
  onboarded: boolean;
  language: AppLanguage;
  now: Date;
  periods: PeriodLog[];
};

export function nameOf({ user, form }: SignedIn, stored: Partial<UserProfile>): string {
  // Blank strings must fall through to the next source, which ?? would not let them do.
  return (
    user?.name?.trim() ||
    form.registerName.trim() ||
    form.nameInput.trim() ||
    stored.name ||
    form.email.split('@')[0] ||
    'User'
  );
}

/** She may have filled in some of the questionnaire before she went back to the account. */
export function profileFromAccount(signedIn: SignedIn, stored: Partial<UserProfile>): UserProfile {
  const { form, appMode, onboarded, language, now, periods } = signedIn;
  const today = toDateKey(now);
  const isMother = appMode === 'mother';
  // The stored fields are spread first, so that those not named below survive. The stored creation
  // time has to stay: the id of the answered period is derived from it, and a new one would add a
  // second log on another attempt.
  return {
    ...stored,
    id: 'user',
    name: nameOf(signedIn, stored),
    nickname: form.nicknameInput.trim() || stored.nickname || undefined,
    birthDate: form.birthDateInput || stored.birthDate || '',
    avgCycleLength: enteredLength(form.cycleLengthInput, DEFAULT_CYCLE_DAYS, stored.avgCycleLength),
    avgPeriodLength: enteredLength(form.periodLengthInput, DEFAULT_PERIOD_DAYS, stored.avgPeriodLength),
    appMode,
    isPregnancyMode: isMother,
    pregnancyDueDate: isMother
      ? (dueDateOnEntering(stored, periods, today) ?? dueDateAfter(form.lastPeriodStartInput, today))
      : stored.pregnancyDueDate,
    theme: form.themeChoice,
    language,
    onboarded,
    createdAt: stored.createdAt || now.toISOString(),
  };
}

import { addDays, type DateKey, toDateKey } from '@/base/dates';
import { wholeNumberIn } from '@/base/text';
import { dueDateAfter, dueDateOnEntering } from '@/prediction/dueDate';
import { DEFAULT_CYCLE_DAYS, DEFAULT_PERIOD_DAYS } from '@/storage/defaultLengths';
import type { AppLanguage, AppMode, CloudUser, PeriodLog, UserProfile } from '@/storage/types';
import type { OnboardingForm } from './form';

const LONGEST_LENGTH_DAYS = 100;
/** Without a last period the due date starts 24 weeks ahead, and the settings correct it. */
const DAYS_TO_DUE_DATE = 168;

function dueDateFrom({ lastPeriodStartInput }: OnboardingForm, today: DateKey): DateKey {
  return dueDateAfter(lastPeriodStartInput, today) ?? addDays(today, DAYS_TO_DUE_DATE);
}

function lengthIn(text: string, fallback: number): number {
  const days = wholeNumberIn(text);
  return days >= 1 && days <= LONGEST_LENGTH_DAYS ? days : fallback;
}

export function ageOn(today: DateKey, birthDate: DateKey): number {
  const isBirthdayAhead = today.slice(5) < birthDate.slice(5);
  return wholeNumberIn(today) - wholeNumberIn(birthDate) - (isBirthdayAhead ? 1 : 0);
}

/** Without an account nobody's cycle can be followed, so the partner's choice makes a period profile too. */
export function profileFromAnswers(form: OnboardingForm, language: AppLanguage, now: Date): UserProfile {
  const isMother = form.selectedAppMode === 'mother';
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
    pregnancyDueDate: isMother ? dueDateFrom(form, today) : undefined,
    theme: form.themeChoice,
    language,
    onboarded: true,
    createdAt: now.toISOString(),
  };
}

export type SignedIn = {
  user: CloudUser | null | undefined;
  form: OnboardingForm;
  appMode: AppMode;
  onboarded: boolean;
  language: AppLanguage;
  now: Date;
  periods: PeriodLog[];
};

export function displayNameOf({ user, form }: SignedIn, stored: Partial<UserProfile>): string {
  return user?.name || form.registerName.trim() || stored.name || form.email.split('@')[0] || 'User';
}

export function profileFromAccount(signedIn: SignedIn, stored: Partial<UserProfile>): UserProfile {
  const { user, form, appMode, onboarded, language, now, periods } = signedIn;
  const today = toDateKey(now);
  const isMother = appMode === 'mother';
  return {
    ...stored,
    id: 'user',
    name: user?.name?.trim() || form.registerName.trim() || displayNameOf(signedIn, stored),
    nickname: user?.name ? undefined : stored.nickname || undefined,
    birthDate: stored.birthDate || '',
    avgCycleLength: stored.avgCycleLength || DEFAULT_CYCLE_DAYS,
    avgPeriodLength: stored.avgPeriodLength || DEFAULT_PERIOD_DAYS,
    appMode,
    isPregnancyMode: isMother,
    pregnancyDueDate: isMother
      ? (dueDateOnEntering(stored, periods, today) ?? dueDateFrom(form, today))
      : stored.pregnancyDueDate,
    theme: form.themeChoice,
    language,
    onboarded,
    createdAt: stored.createdAt || now.toISOString(),
  };
}

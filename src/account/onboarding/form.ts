import type { SyncFailure } from '@/api/vault/syncFailure';
import type { DateKey } from '@/base/dates';
import type { PartnerConnectionState } from '@/partner/partnerService';
import { DEFAULT_CYCLE_DAYS, DEFAULT_PERIOD_DAYS } from '@/storage/defaultLengths';
import type { AppMode, CloudUser, ThemeMode } from '@/storage/types';

export type OnboardingStep =
  'auth' | 'verify_otp' | 'restore_failed' | 'questionnaire' | 'partner_connect' | 'partner_prompt';

/** What is typed into a text field. */
export type FormTexts = {
  email: string;
  password: string;
  registerName: string;
  referralCode: string;
  otpCode: string;
  partnerInviteCode: string;
  nameInput: string;
  nicknameInput: string;
  cycleLengthInput: string;
  periodLengthInput: string;
};

/** One record for all steps, so that going back and forth keeps whatever was typed. */
export type OnboardingForm = FormTexts & {
  step: OnboardingStep;
  authTab: 'login' | 'register' | 'forgot';
  questionStep: 1 | 2 | 3;
  selectedAppMode: AppMode;
  /** Both are empty until she picks a day. */
  birthDateInput: DateKey;
  lastPeriodStartInput: DateKey;
  themeChoice: ThemeMode;
  hasChosenLanguage: boolean;
  showPassword: boolean;
  focusedFieldId?: string;

  authBusy: boolean;
  /** The part of `authBusy` after the server has let her in: there is no turning back from it. */
  isSettingUp: boolean;
  partnerBusy: boolean;
  finishBusy: boolean;

  /** The code step waits for a letter that goes out only if the address has an account. */
  isReset: boolean;
  authUser?: CloudUser | null;
  restoreFailure?: SyncFailure;
  partnerState?: PartnerConnectionState;
};

export const initialForm = (): OnboardingForm => ({
  step: 'auth',
  authTab: 'login',
  questionStep: 1,
  selectedAppMode: 'period',
  email: '',
  password: '',
  registerName: '',
  referralCode: '',
  otpCode: '',
  partnerInviteCode: '',
  nameInput: '',
  nicknameInput: '',
  birthDateInput: '',
  cycleLengthInput: String(DEFAULT_CYCLE_DAYS),
  periodLengthInput: String(DEFAULT_PERIOD_DAYS),
  lastPeriodStartInput: '',
  themeChoice: 'pink',
  hasChosenLanguage: false,
  showPassword: false,
  isReset: false,
  authBusy: false,
  isSettingUp: false,
  partnerBusy: false,
  finishBusy: false,
});

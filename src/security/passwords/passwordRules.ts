import type { Bilingual } from '@/base/text';
import type { SecuritySettings } from '@/storage/types';

export const SHORTEST_PASSWORD = 4;

/** Stored as they stand here, and so shown in English in both languages. */
export const SECURITY_QUESTIONS = [
  'What was the name of your first pet?',
  'In what city were you born?',
  'What is your mother’s maiden name?',
  'What was your primary school name?',
  'What is your favorite book or movie?',
] as const;

export const REFUSALS = {
  noCurrent: { en: 'Current password required', hi: 'वर्तमान पासवर्ड दर्ज करें' },
  wrongCurrent: { en: 'Current password is incorrect', hi: 'वर्तमान पासवर्ड गलत है' },
  tooShort: { en: 'Minimum 4 characters required', hi: 'न्यूनतम 4 अक्षर दर्ज करें' },
  different: { en: 'Passwords do not match', hi: 'पासवर्ड मेल नहीं खाते' },
  wrongAnswer: { en: 'Security answer is incorrect', hi: 'सुरक्षा उत्तर गलत है' },
};

export type NewPassword = { password: string; confirmation: string };

export function checkNewPassword({ password, confirmation }: NewPassword): Bilingual | undefined {
  if (password.length < SHORTEST_PASSWORD) return REFUSALS.tooShort;
  return password === confirmation ? undefined : REFUSALS.different;
}

export function validatePasswordForm(typed: NewPassword & { current: string }, isPasswordSet: boolean) {
  return isPasswordSet && !typed.current ? REFUSALS.noCurrent : checkNewPassword(typed);
}

/** A question without its answer counts as none. */
export const savedQuestionOf = ({ securityQuestion, securityAnswerHash }: SecuritySettings): string | undefined =>
  (securityAnswerHash && securityQuestion) || undefined;

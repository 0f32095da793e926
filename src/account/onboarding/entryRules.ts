/*
 * Checks the typed account fields and answers with a title and message in English and Hindi, or
 * with undefined when there is nothing to refuse. The checks share one signature and one table of
 * refusals. A separate helper finds a six-digit code in the password field.
 */
import { isLongEnoughPassword, isWholeCode, looksLikeEmail } from '../entry/checks';
import type { FormTexts } from './form';

export type TextPair = readonly [en: string, hi: string];
export type Refusal = { title: TextPair; message: TextPair };

/**
 * Using satisfies checks the shape of the entries but keeps their exact keys, so a misspelt
 * refusal doesn't compile.
 */
const REFUSALS = {
  credentials: {
    title: ['Missing Information', 'आवश्यक फ़ील्ड'],
    message: ['Please enter your email and password or One-Time Passcode.', 'कृपया अपना ईमेल और पासवर्ड/OTP दर्ज करें।'],
  },
  name: {
    title: ['Name Required', 'नाम आवश्यक है'],
    message: ['Please enter your full name.', 'कृपया अपना नाम दर्ज करें।'],
  },
  email: {
    title: ['Invalid Email', 'अमान्य ईमेल'],
    message: ['Please enter a valid email address.', 'कृपया एक वैध ईमेल पता दर्ज करें।'],
  },
  password: {
    title: ['Short Password', 'कमजोर पासवर्ड'],
    message: ['Password must be at least 6 characters.', 'पासवर्ड कम से कम 6 अक्षरों का होना चाहिए।'],
  },
  code: {
    title: ['Invalid Code', 'अमान्य कोड'],
    message: ['Please enter the 6-digit OTP.', 'कृपया 6-अंकीय OTP कोड दर्ज करें।'],
  },
} satisfies Record<string, Refusal>;

type Rule = (texts: FormTexts) => Refusal | undefined;

/**
 * Length is not checked here: a password of spaces is refused, a short one is not.
 */
export const checkSignIn: Rule = ({ email, password }) =>
  email.trim() && password.trim() ? undefined : REFUSALS.credentials;

export const checkEmail: Rule = ({ email }) => (looksLikeEmail(email) ? undefined : REFUSALS.email);

export const checkRegistration: Rule = (texts) => {
  // One refusal is given at a time, in the order name, email, password. A blank name hides a bad
  // email until it is filled in.
  if (!texts.registerName.trim()) return REFUSALS.name;
  return checkEmail(texts) ?? (isLongEnoughPassword(texts.password) ? undefined : REFUSALS.password);
};

export const checkCode: Rule = ({ otpCode }) => (isWholeCode(otpCode) ? undefined : REFUSALS.code);

/** The one-time code that was typed or pasted in place of a password, if it is one. */
export const oneTimeCodeIn = (password: string): string | undefined => /^\d{6}$/.exec(password.trim())?.[0];

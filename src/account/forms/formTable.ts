import { Lock, Mail, User } from 'lucide-react-native';
import type { TextInputProps } from 'react-native';
import type { Bilingual } from '@/base/text';
import type { IconComponent } from '@/ui/display/Icon';
import { isLongEnoughPassword, isWholeCode, looksLikeEmail } from '../entry/checks';
import { ENTRIES } from '../entry/typing';

export type FormMode = 'login' | 'register' | 'otp' | 'forgot' | 'reset_otp';

export const NO_TEXTS = { name: '', email: '', password: '', code: '', newPassword: '' };
export type FormTexts = typeof NO_TEXTS;

export type FieldSpec = {
  boundTo: keyof FormTexts;
  label: Bilingual;
  placeholder: Bilingual;
  icon?: IconComponent;
  isPassword?: boolean;
  /** A link at the end of the label's row, where the host has something for it to do. */
  rightLabel?: Bilingual;
  entry?: TextInputProps;
};

type ViewSpec = {
  fields: FieldSpec[];
  /** In order: the first that fails is told. */
  checks: (Bilingual & { holds: (texts: FormTexts) => boolean })[];
  /** For a failed request without a message of its own. */
  failure: Bilingual;
};

const EMAIL: FieldSpec = {
  boundTo: 'email',
  label: { en: 'Email', hi: 'ईमेल पता' },
  placeholder: { en: 'you@example.com', hi: 'you@example.com' },
  icon: Mail,
  entry: ENTRIES.email,
};

const PASSWORD: FieldSpec = {
  boundTo: 'password',
  label: { en: 'Password', hi: 'पासवर्ड' },
  placeholder: { en: 'Enter password', hi: 'पासवर्ड दर्ज करें' },
  icon: Lock,
  isPassword: true,
  entry: ENTRIES.password,
};

const hasEmail = ({ email }: FormTexts) => looksLikeEmail(email);
const hasCode = ({ code }: FormTexts) => isWholeCode(code);

export const VIEWS: Record<FormMode, ViewSpec> = {
  login: {
    fields: [EMAIL, { ...PASSWORD, rightLabel: { en: 'Forgot password?', hi: 'पासवर्ड भूल गए?' } }],
    checks: [
      {
        holds: ({ email, password }) => Boolean(email.trim() && password),
        en: 'Enter email and password.',
        hi: 'ईमेल और पासवर्ड दर्ज करें।',
      },
    ],
    failure: { en: 'Invalid credentials.', hi: 'लॉगिन विफल रहा।' },
  },
  register: {
    fields: [
      {
        boundTo: 'name',
        label: { en: 'Full Name', hi: 'पूरा नाम' },
        placeholder: { en: 'Enter name', hi: 'अपना नाम दर्ज करें' },
        icon: User,
        entry: ENTRIES.name,
      },
      EMAIL,
      { ...PASSWORD, entry: ENTRIES.newPassword },
    ],
    checks: [
      { holds: ({ name }) => Boolean(name.trim()), en: 'Please enter your name.', hi: 'अपना नाम दर्ज करें।' },
      { holds: hasEmail, en: 'Please enter a valid email.', hi: 'सही ईमेल पता दर्ज करें।' },
      {
        holds: ({ password }) => isLongEnoughPassword(password),
        en: 'Password must be at least 6 characters.',
        hi: 'पासवर्ड कम से कम 6 अक्षरों का हो।',
      },
    ],
    failure: { en: 'Registration failed.', hi: 'पंजीकरण विफल रहा।' },
  },
  otp: {
    fields: [
      {
        boundTo: 'code',
        label: { en: '6-Digit OTP Code', hi: '6-अंकीय OTP कोड' },
        placeholder: { en: 'Enter 6-digit code', hi: '6 अंक दर्ज करें' },
      },
    ],
    checks: [{ holds: hasCode, en: 'Enter the 6-digit OTP code.', hi: '6-अंकीय OTP दर्ज करें।' }],
    failure: { en: 'Invalid or expired OTP.', hi: 'OTP अमान्य है।' },
  },
  forgot: {
    fields: [{ ...EMAIL, label: { en: 'Account Email', hi: 'ईमेल पता' } }],
    checks: [{ holds: hasEmail, en: 'Enter your account email.', hi: 'सही ईमेल पता दर्ज करें।' }],
    failure: { en: 'Could not send reset code.', hi: 'OTP नहीं भेजा जा सका।' },
  },
  reset_otp: {
    fields: [
      { boundTo: 'code', label: { en: '6-Digit Code', hi: '6-अंकीय OTP' }, placeholder: { en: '000000', hi: '000000' } },
      {
        ...PASSWORD,
        boundTo: 'newPassword',
        label: { en: 'New Password', hi: 'नया पासवर्ड' },
        placeholder: { en: 'Min 6 characters', hi: 'न्यूनतम 6 अक्षर' },
        entry: ENTRIES.newPassword,
      },
    ],
    checks: [
      { holds: hasCode, en: 'Enter the 6-digit code.', hi: '6-अंकीय कोड दर्ज करें।' },
      {
        holds: ({ newPassword }) => isLongEnoughPassword(newPassword),
        en: 'New password must be 6+ chars.',
        hi: 'नया पासवर्ड कम से कम 6 अक्षरों का हो।',
      },
    ],
    failure: { en: 'Reset failed.', hi: 'पासवर्ड रीसेट विफल।' },
  },
};

export const refusalOf = (mode: FormMode, texts: FormTexts): Bilingual | undefined =>
  VIEWS[mode].checks.find(({ holds }) => !holds(texts));

import { Gift, Link, Lock, Mail, User } from 'lucide-react-native';
import type { TextInputProps } from 'react-native';
import type { IconComponent } from '@/ui/display/Icon';
import { ENTRIES } from '../../entry/typing';
import type { TextPair } from '../entryRules';
import type { FormTexts } from '../form';

export type FieldSpec = {
  boundTo: keyof FormTexts;
  label: TextPair;
  /** The label ends in the value as typed. */
  repeatsValue?: boolean;
  placeholder?: TextPair;
  required?: boolean;
  icon?: IconComponent;
  entry?: TextInputProps;
};

const EMAIL = {
  boundTo: 'email',
  label: ['Email', 'ईमेल'],
  placeholder: ['Enter your email', 'अपना ईमेल दर्ज करें'],
  required: true,
  icon: Mail,
  entry: ENTRIES.email,
} satisfies FieldSpec;

const PASSWORD = { boundTo: 'password', required: true, icon: Lock } as const;
const CODE_ENTRY: TextInputProps = { autoCapitalize: 'characters', autoCorrect: false, maxLength: 12 };
const LENGTH = { repeatsValue: true, entry: { keyboardType: 'numeric', selectTextOnFocus: true } } as const;

const INVITE_CODE = {
  boundTo: 'partnerInviteCode',
  placeholder: ['Enter partner invite code', 'पार्टनर आमंत्रण कोड दर्ज करें'],
  icon: Link,
  entry: CODE_ENTRY,
} as const;

export const FIELDS = {
  'forgot-email': { ...EMAIL, placeholder: ['Enter your registered email', 'अपना पंजीकृत ईमेल दर्ज करें'] },
  'login-email': EMAIL,
  'login-password': {
    ...PASSWORD,
    label: ['Password or OTP', 'पासवर्ड या OTP'],
    placeholder: ['Enter password or 6-digit OTP', 'पासवर्ड या 6-अंकीय OTP दर्ज करें'],
    entry: ENTRIES.password,
  },
  'login-invite': { ...INVITE_CODE, label: ['Partner Invite Code (Optional)', 'पार्टनर आमंत्रण कोड (वैकल्पिक)'] },
  'register-name': {
    boundTo: 'registerName',
    label: ['Full Name', 'पूरा नाम'],
    placeholder: ['Enter your full name', 'अपना पूरा नाम दर्ज करें'],
    required: true,
    icon: User,
    entry: ENTRIES.name,
  },
  'register-email': EMAIL,
  'register-password': {
    ...PASSWORD,
    label: ['Password (6+ chars)', 'पासवर्ड (6+ अक्षर)'],
    placeholder: ['Enter password', 'पासवर्ड दर्ज करें'],
    entry: ENTRIES.newPassword,
  },
  'register-referral': {
    boundTo: 'referralCode',
    label: ['Referral Code (Optional)', 'रेफ़रल कोड (वैकल्पिक)'],
    placeholder: ['K7M2QX4P', 'K7M2QX4P'],
    icon: Gift,
    entry: CODE_ENTRY,
  },
  'partner-connect-code': { ...INVITE_CODE, label: ['Partner Invite Code', 'पार्टनर आमंत्रण कोड'] },
  'q-name': {
    boundTo: 'nameInput',
    label: ['Name', 'नाम'],
    placeholder: ['Enter your name', 'अपना नाम दर्ज करें'],
    required: true,
    icon: User,
    entry: ENTRIES.name,
  },
  'q-nickname': {
    boundTo: 'nicknameInput',
    label: ['Nickname (Optional)', 'निकनेम (वैकल्पिक)'],
    placeholder: ['Enter nickname', 'निकनेम दर्ज करें'],
    entry: { autoCapitalize: 'words' },
  },
  'q-cycle-len': {
    ...LENGTH,
    boundTo: 'cycleLengthInput',
    label: ['Average Cycle Length (Days): ', 'औसत चक्र की लंबाई (दिन): '],
  },
  'q-period-len': {
    ...LENGTH,
    boundTo: 'periodLengthInput',
    label: ['Average Period Length (Days): ', 'पीरियड कितने दिन रहता है (दिन): '],
  },
} satisfies Record<string, FieldSpec>;

export type FieldId = keyof typeof FIELDS;

import { oweUpload } from '@/api/vault/uploadHold';
import type { Bilingual } from '@/base/text';
import { StreakService } from '@/games/streakService';
import { StorageService } from '@/storage/storageService';
import type { CloudUser } from '@/storage/types';
import { CloudSyncService, type EmailLoginRestoreResult } from '../cloudSyncService';
import type { FormMode } from './formTable';

export type RestoreStatus = EmailLoginRestoreResult['status'];
type Welcome = Record<'restored' | 'plain', Bilingual> & { synced?: Bilingual };

export type SignInMode = 'login' | 'otp' | 'reset_otp';

/** How the forms differ between the places that show them. */
export type FormsHost = {
  /** The forms open on the first. */
  tabs: readonly ['login', 'register'] | readonly ['register', 'login'];
  /** No password reset, and the tabs stay above the code in place of a link back. */
  isReduced: boolean;
  buttons: Record<FormMode, Bilingual>;
  welcomes: Record<SignInMode, Welcome>;
  afterRestore?: (user: CloudUser | null | undefined, status: RestoreStatus) => Promise<void>;
};

/** Takes the account's name, unless a backup has brought her own, and checks her in, which also sends her figures. */
export async function syncProfileAndStatsAfterAuth(user: CloudUser | null | undefined, status: RestoreStatus) {
  // On a phone that has synced, a new name would count as her change and replace the backup's.
  const hasOwnName =
    status === 'restored' || (status === 'error' && (await CloudSyncService.getSyncState()).status !== 'never');
  let hasChanged = false;
  await StorageService.updateProfile((profile) => {
    const picked = user?.name?.trim() || profile.name || user?.email?.split('@')[0] || 'Miravel';
    const name = (hasOwnName && profile.name) || picked;
    hasChanged = name !== profile.name || !profile.onboarded;
    return hasChanged ? { ...profile, name, onboarded: true } : profile;
  });
  if (hasChanged) await oweUpload();
  await StreakService.recordDailyCheckIn('app_open');
}

const SIGNED_IN = {
  restored: { en: 'Signed in & encrypted backup restored!', hi: 'लॉगिन और एन्क्रिप्टेड बैकअप रीस्टोर हो गया!' },
  plain: { en: 'Signed in!', hi: 'क्लाउड से जुड़ गए!' },
};
const VERIFIED_AND_RESTORED_HI = 'खाता सत्यापित और एन्क्रिप्टेड डेटा रीस्टोर हो गया!';
const PASSWORD_UPDATED = { en: 'Password updated & signed in!', hi: 'पासवर्ड बदला गया और लॉगिन सफल!' };

export const PROFILE_FORMS: FormsHost = {
  tabs: ['login', 'register'],
  isReduced: false,
  buttons: {
    login: { en: 'Log In & Sync', hi: 'लॉगिन करें' },
    register: { en: 'Create Account & Send OTP', hi: 'खाता बनाएँ व OTP भेजें' },
    otp: { en: 'Verify & Sync', hi: 'सत्यापित करें' },
    forgot: { en: 'Send Reset Code', hi: 'रीसेट OTP भेजें' },
    reset_otp: { en: 'Reset & Sign In', hi: 'पासवर्ड रीसेट व लॉगिन करें' },
  },
  welcomes: {
    login: { ...SIGNED_IN, synced: { en: 'Signed in & synced!', hi: 'क्लाउड प्रोफ़ाइल से जुड़ गए!' } },
    otp: {
      restored: { en: 'Verified & encrypted backup restored!', hi: VERIFIED_AND_RESTORED_HI },
      plain: { en: 'Account verified & linked to your profile!', hi: 'खाता सत्यापित और प्रोफ़ाइल से जुड़ गया!' },
    },
    reset_otp: { restored: PASSWORD_UPDATED, plain: PASSWORD_UPDATED },
  },
  afterRestore: syncProfileAndStatsAfterAuth,
};

export const CLOUD_SYNC_FORMS: FormsHost = {
  tabs: ['register', 'login'],
  isReduced: true,
  buttons: {
    ...PROFILE_FORMS.buttons,
    login: { en: 'Log In', hi: 'लॉगिन करें' },
    register: { en: 'Create Account', hi: 'खाता बनाएँ' },
    otp: { en: 'Verify & Activate', hi: 'सत्यापित करें' },
  },
  welcomes: {
    ...PROFILE_FORMS.welcomes,
    login: SIGNED_IN,
    otp: {
      restored: { en: 'Verified & encrypted cloud data restored!', hi: VERIFIED_AND_RESTORED_HI },
      plain: { en: 'Account verified!', hi: 'खाता सत्यापित हो गया!' },
    },
  },
};

import { noteFailedRestore } from '@/api/vault/uploadHold';
import { ignoreFailure } from '@/base/failures';
import type { Bilingual } from '@/base/text';
import { findPartner, revealsPregnancy } from '@/partner/pregnancyNotice';
import { petCompanionService } from '@/pet/petCompanionService';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, CloudUser } from '@/storage/types';
import { showGlobalPopup } from '@/ui/overlays/CustomPopupProvider';
import { CloudSyncService, type EmailLoginRestoreResult } from '../cloudSyncService';

type RestoredAccount = EmailLoginRestoreResult & {
  /** The app lock now asks for the PIN of the backup. Whoever has forgotten it can still set another. */
  bringsPin: boolean;
};

export const PIN_CAME: Bilingual = {
  en: 'The app now asks for the PIN from your backup. If you have forgotten it, set a new one under Profile › Security before you leave the app.',
  hi: 'अब ऐप आपके बैकअप वाला पिन माँगेगा। अगर वह याद न हो, तो ऐप छोड़ने से पहले प्रोफ़ाइल › सुरक्षा में नया पिन सेट करें।',
};

export function tellPinCame(language: AppLanguage): void {
  const title = language === 'hi' ? 'ऐप लॉक चालू है' : 'App Lock is on';
  showGlobalPopup({ type: 'info', title, message: PIN_CAME[language] });
}

async function readPin(): Promise<string | undefined> {
  const { enabled, pinHash } = await StorageService.getAppLock();
  return enabled ? pinHash : undefined;
}

/** Without an account nobody could see her pregnancy, so she hasn't been asked whether a partner may. */
async function askAboutPregnancy(): Promise<void> {
  const profile = await StorageService.getProfile();
  const isAsked = profile?.isPregnancyPrivate && (await findPartner()) !== 'none';
  if (isAsked) await revealsPregnancy(profile.language ?? 'en');
}

/** Brings her backup to the phone, and tells whether its PIN has come along. Never rejects. */
export async function restoreBackup(user?: CloudUser | null, isNewAccount = false): Promise<RestoredAccount> {
  const pinBefore = await readPin();
  const result = await CloudSyncService.restoreOnEmailLogin(user, { isNewAccount, leavesUpload: true });
  const pin = await readPin();
  return { ...result, bringsPin: pin !== undefined && pin !== pinBefore };
}

/** What follows every sign-in, but for the upload: the caller ends with `sendOwedUpload`. Never rejects. */
export async function restoreAccount(user?: CloudUser | null, isNewAccount = false): Promise<RestoredAccount> {
  if (user) await askAboutPregnancy().catch(ignoreFailure);
  const restored = await restoreBackup(user, isNewAccount);
  // In the first run she may go on without her backup. Elsewhere the next start tries again: a full phone may have room.
  const isFirstRun = !restored.hasOnboardedProfile;
  if (restored.status === 'error' && isFirstRun) await noteFailedRestore().catch(ignoreFailure);
  // The pet isn't in the vault, and would otherwise be missing until the next start.
  petCompanionService.pullAndMerge().catch(ignoreFailure);
  return restored;
}

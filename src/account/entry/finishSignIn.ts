import { signedInUserOf } from '@/api/accountSession';
import { apiService } from '@/api/apiService';
import { isRestoreCutOff, putOffRestore } from '@/api/vault/uploadHold';
import { StorageService } from '@/storage/storageService';
import { CloudSyncService } from '../cloudSyncService';
import { restoreBackup, tellPinCame } from './restoreAccount';

/** Does what a sign-in still owes because the app was closed, or the line was lost. */
export async function finishSignIn(): Promise<void> {
  // The phone may have stored no more of the account than its token.
  const user = signedInUserOf(await apiService.resolveSessionUser());
  if (!user) return;
  const profile = await StorageService.getProfile();
  // In the first run she signs in once more. Nothing is asked here: a partner sees no pregnancy without her yes.
  if (profile?.onboarded && (await isRestoreCutOff())) {
    const { reason, bringsPin } = await restoreBackup(user);
    // What is wrong with the line or the server will pass.
    if (reason === 'offline' || reason === 'server') putOffRestore();
    if (bringsPin) tellPinCame(profile.language ?? 'en');
  }
  await CloudSyncService.sendOwedUpload();
}

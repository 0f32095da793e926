import { ignoreFailure } from '@/base/failures';
import { petCompanionService } from '@/pet/petCompanionService';
import type { CloudUser } from '@/storage/types';
import { CloudSyncService, type EmailLoginRestoreResult } from '../cloudSyncService';

/** What follows every sign-in. Never rejects. */
export async function restoreAccount(user?: CloudUser | null): Promise<EmailLoginRestoreResult> {
  const result = await CloudSyncService.restoreOnEmailLogin(user);
  // The pet isn't in the vault, and would otherwise be missing until the next start.
  petCompanionService.pullAndMerge().catch(ignoreFailure);
  return result;
}

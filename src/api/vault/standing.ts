// What the server last said of the account's vault. It stands apart from the sync memory: forgetting that would
// undo her corrections at the next merge, and a session that has merely run out is no reason to.

import { ignoreFailure } from '@/base/failures';
import { SERVICE_KEYS, STORAGE_KEYS } from '@/storage/keys';
import { notifyListeners } from '@/storage/notices';
import { changeRecords, type StoreTurn } from '@/storage/records';

const KEY = SERVICE_KEYS.VAULT_STANDING;

/** "doubted": the server has refused the session, or handed out something that is no backup. */
export type VaultStanding = 'none' | 'held' | 'doubted';

export async function readVaultStanding(turn: StoreTurn): Promise<VaultStanding> {
  const noted = await turn.readText(KEY);
  if (noted === 'none' || noted === 'held' || noted === 'doubted') return noted;
  return (await turn.readText(STORAGE_KEYS.LAST_SYNC_AT)) ? 'held' : 'none';
}

/** Never rejects. A vault that was never shared can't come into doubt. */
export function noteVaultStanding(standing: VaultStanding): Promise<void> {
  return changeRecords(async (turn) => {
    const known = await readVaultStanding(turn);
    if (known === 'none' && standing !== 'held') return;
    await turn.writeText(KEY, standing);
    if (known !== standing) notifyListeners();
  }).catch(ignoreFailure);
}

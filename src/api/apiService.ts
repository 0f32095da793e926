import { createTaskQueue } from '@/base/taskQueue';
import { AccountSession } from './accountSession';
import { statusOf } from './apiError';
import { leaderboardEndpoints } from './endpoints/leaderboard';
import { listingEndpoints } from './endpoints/listings';
import { notificationEndpoints } from './endpoints/notifications';
import { partnerSharingEndpoints } from './endpoints/partnerSharing';
import { petEndpoints } from './endpoints/pet';
import { supportEndpoints } from './endpoints/support';
import { loadVault } from './vault/loadVault';
import { SessionEndedError } from './vault/sessionGuard';
import type { VaultPullOptions, VaultPushOptions } from './vault/types';

export { PRODUCTION_API_BASE_URL as PRODUCTION_API_URL } from '@/base/config';

type Vault = Awaited<ReturnType<typeof loadVault>>;

/** A passphrase given to these operations is one more key to try; the app itself gives none. */
export class ApiService extends AccountSession {
  /** Pushes and pulls take turns: each starts from the vault that the one before it has left the phone with. */
  private inPushOrder = createTaskQueue();

  resolvePassphraseCandidates(passphrase?: string) {
    return this.withVault((vault) => vault.resolvePassphraseCandidates(this, passphrase));
  }

  /** Seals the phone's records and uploads them. Rejects with `UploadOnHoldError` while a restore is owed. */
  pushVault(passphrase?: string, options: VaultPushOptions = {}) {
    return this.withVault((vault, isSameSession) =>
      this.inPushOrder(() => vault.pushVault(this, passphrase, options, isSameSession)),
    );
  }

  previewVaultRestore(passphrase?: string, options?: Pick<VaultPullOptions, 'silent'>) {
    return this.withVault((vault) => vault.previewVaultRestore(this, passphrase, options));
  }

  pullVault(passphrase?: string, options: VaultPullOptions = {}) {
    return this.withVault((vault, isSameSession) =>
      this.inPushOrder(() => vault.pullVault(this, passphrase, options, isSameSession)),
    );
  }

  protected override leaveSession(): void {
    super.leaveSession();
    // A sync that hangs must not hold up the next account's.
    this.inPushOrder = createTaskQueue();
  }

  private async withVault<T>(operation: (vault: Vault, isSameSession: () => boolean) => Promise<T>): Promise<T> {
    const isSameSession = this.rememberSession();
    const vault = await loadVault();
    if (!isSameSession()) throw new SessionEndedError();
    try {
      return await operation(vault, isSameSession);
    } catch (failure) {
      if (statusOf(failure) === 401 && isSameSession()) await this.dropSessionIfRevoked();
      throw failure;
    }
  }
}

const client = new ApiService();

/** The app's one client of its backend. */
export const apiService = Object.assign(client, {
  ...listingEndpoints(client),
  ...notificationEndpoints(client),
  ...supportEndpoints(client),
  ...petEndpoints(client),
  ...partnerSharingEndpoints(client),
  ...leaderboardEndpoints(client),
});

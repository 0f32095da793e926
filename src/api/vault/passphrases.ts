import { StorageService } from '@/storage/storageService';
import type { AccountSession } from '../accountSession';
import { runServerAction } from '../runServerAction';
import { buildAccountVaultPassphrase, buildLegacyVaultPassphrase } from './envelope';
import type { VaultPassphraseCandidates } from './types';

export const KEY_UNAVAILABLE = 'Authentication key unavailable for encrypted vault push.';

async function learnAccount(api: AccountSession, toSeal: boolean) {
  const [user, secret] = await Promise.all([StorageService.getCloudUser(), StorageService.getVaultSecret()]);
  const stored = { email: user?.email, secret };
  if (stored.email && stored.secret) return stored;
  try {
    const me = await runServerAction(() => api.me(), KEY_UNAVAILABLE);
    return { email: me.user?.email || stored.email, secret: me.vault_secret || stored.secret };
  } catch (failure) {
    // Sealed without a secret that the account does have, the vault would open on no other phone.
    if (toSeal && stored.email) throw failure;
    return stored;
  }
}

export async function resolvePassphraseCandidates(
  api: AccountSession,
  explicitPassphrase = '',
  { toSeal = false } = {},
): Promise<VaultPassphraseCandidates> {
  const { email, secret } = await learnAccount(api, toSeal);
  const account = email ? buildAccountVaultPassphrase(email, secret) : '';
  const legacy = email ? buildLegacyVaultPassphrase(email) : '';
  const primary = (account || explicitPassphrase).trim();
  return { primary, fallbacks: [...new Set([primary, explicitPassphrase, legacy])].filter(Boolean) };
}

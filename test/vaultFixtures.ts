import { apiService } from '@/api/apiService';
import { buildAccountVaultPassphrase, encryptVaultPayload } from '@/api/vault/envelope';
import { StorageService } from '@/storage/storageService';
import type { FakeReply } from './fakeServer';

export const PUSH = 'POST /sync/vault/push';
export const PULL = 'GET /sync/vault/pull';
export const ASHA = { id: 1, name: 'Asha', email: 'asha@example.org' };
/** The answer to a pull when no key opens the vault. */
export const SPOILED = { body: { vault: { encrypted_vault_blob: 'AAAA' } } };

const SECRET = 'her-secret';

/** Leaves the phone as a sign-in does. */
export async function signInAsAsha() {
  await apiService.setToken('token');
  await StorageService.saveVaultSecret(SECRET);
  await StorageService.saveCloudUser(ASHA);
}

/** The bundle as the server hands it out. */
export async function sealedVault(bundle: object, passphrase: string) {
  const sealed = await encryptVaultPayload(JSON.stringify(bundle), passphrase);
  return {
    encrypted_vault_blob: sealed.ciphertext,
    key_salt: sealed.keySalt,
    initialization_vector: sealed.iv,
    auth_tag: sealed.authTag,
    algorithm: sealed.algorithm,
    synced_at: '2024-06-01T00:00:00.000Z',
  };
}

/** The answer to a pull when Asha's vault holds this bundle. */
export async function vaultHolding(bundle: object): Promise<FakeReply> {
  const vault = await sealedVault(bundle, buildAccountVaultPassphrase(ASHA.email, SECRET));
  return { body: { vault, vault_secret: SECRET } };
}

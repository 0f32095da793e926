import { VAULT_ACCOUNT_SUFFIX, VAULT_LEGACY_SUFFIX } from '@/base/config';
import { inAppLanguage } from '@/i18n/inAppLanguage';
import { cryptoInSlices, equalInConstantTime, randomBytes } from '@/platform/crypto';
import { bytesToHex, hexToBytes } from '@/platform/encodings';
import { thenPause } from '@/platform/slices';
import { cleanEmail } from '../accountEmail';
import { bundleContentText } from './diff';
import { cachedKeyPair, type VaultKeyPair } from './keyCache';

export const VAULT_ALGORITHM_V2 = 'MIRAVEL-AES256-CBC-HMAC-V2';

/** Part of the stored format: with another count no existing vault would open. */
const PBKDF2_ROUNDS = 2000;
const KEY_BYTES = 32;

/** The ciphertext is Base64; IV, salt, tag and checksum are lower-case hex. */
export type VaultEnvelope = {
  ciphertext: string;
  iv: string;
  keySalt: string;
  authTag: string;
  algorithm: string;
  checksum: string;
};

/** An envelope of the older form may hold nothing but its ciphertext. */
type StoredEnvelope = Pick<VaultEnvelope, 'ciphertext'> & { [Field in keyof VaultEnvelope]?: string | null };

export function buildAccountVaultPassphrase(email: string, vaultSecret?: string | null): string {
  return `${cleanEmail(email)}:${vaultSecret?.trim() ?? ''}:${VAULT_ACCOUNT_SUFFIX}`;
}

/** Opens older vaults; nothing is sealed with it. */
export function buildLegacyVaultPassphrase(email: string): string {
  return `${cleanEmail(email)}_${VAULT_LEGACY_SUFFIX}`;
}

export async function computeBundleContentHash(bundle: unknown): Promise<string> {
  return cryptoInSlices.sha256Hex(await thenPause(() => bundleContentText(bundle)));
}

export function deriveKeyPair(passphrase: string, keySalt: string): Promise<VaultKeyPair> {
  return cachedKeyPair(`${passphrase}::${keySalt}`, async () => {
    const wholeHexBytes = keySalt.slice(0, keySalt.length - (keySalt.length % 2));
    const salt = /^[0-9a-f]+$/i.test(keySalt) ? hexToBytes(wholeHexBytes) : keySalt;
    const keys = await cryptoInSlices.pbkdf2Sha256(passphrase, salt, PBKDF2_ROUNDS, 2 * KEY_BYTES);
    return { encKey: keys.slice(0, KEY_BYTES), macKey: keys.slice(KEY_BYTES) };
  });
}

const randomBlockHex = () => bytesToHex(randomBytes(16));

const tagOf = (macKey: Uint8Array, iv: string, ciphertext: string) =>
  cryptoInSlices.hmacSha256Hex(macKey, `${iv}:${ciphertext}`);

export async function encryptVaultPayload(
  plaintext: string,
  passphrase: string,
  keySalt = randomBlockHex(),
): Promise<VaultEnvelope> {
  const iv = randomBlockHex();
  const { encKey, macKey } = await deriveKeyPair(passphrase, keySalt);
  const ciphertext = await cryptoInSlices.encryptAesCbc(plaintext, encKey, hexToBytes(iv));
  const authTag = await tagOf(macKey, iv, ciphertext);
  const checksum = await cryptoInSlices.sha256Hex(ciphertext);
  return { ciphertext, iv, keySalt, authTag, algorithm: VAULT_ALGORITHM_V2, checksum };
}

/** Gives the plaintext, or an empty text when this key doesn't fit. */
type Attempt = () => Promise<string>;

function attemptsToOpen(envelope: StoredEnvelope, candidates: string[]): Attempt[] {
  const { ciphertext, iv, keySalt, authTag, algorithm } = envelope;
  // No fallback from here: the older form has no tag, and would accept what this one has just refused.
  if (algorithm === VAULT_ALGORITHM_V2 && iv && keySalt && authTag) {
    return candidates.map((passphrase) => async () => {
      const { encKey, macKey } = await deriveKeyPair(passphrase, keySalt);
      const isAuthentic = equalInConstantTime(await tagOf(macKey, iv, ciphertext), authTag);
      return isAuthentic ? cryptoInSlices.decryptAesCbc(ciphertext, encKey, hexToBytes(iv)) : '';
    });
  }
  return candidates
    .flatMap((candidate) => [candidate + (keySalt ?? ''), candidate])
    .map((passphrase) => async () => {
      const text = await cryptoInSlices.decryptWithPassphrase(ciphertext, passphrase);
      // Without a tag, looking like JSON is the only sign of the right key.
      return /^\s*[{[]/.test(text) ? text : '';
    });
}

export async function decryptVaultPayload(envelope: StoredEnvelope, passphrases: string[]): Promise<string> {
  const candidates = new Set(passphrases.map((passphrase) => passphrase.trim()).filter(Boolean));
  for (const attempt of attemptsToOpen(envelope, [...candidates])) {
    const plaintext = await attempt().catch(() => '');
    if (plaintext) return plaintext;
  }
  const message = inAppLanguage({
    en: 'Unable to decrypt cloud vault with this account key.',
    hi: 'आपका क्लाउड बैकअप इस खाते की कुंजी से नहीं खुला।',
  });
  throw new Error(message);
}

import { createDecipheriv, createHash, createHmac, pbkdf2Sync } from 'node:crypto';
import { encryptWithPassphrase } from '@/platform/crypto';
import {
  buildAccountVaultPassphrase,
  buildLegacyVaultPassphrase,
  computeBundleContentHash,
  decryptVaultPayload,
  encryptVaultPayload,
  VAULT_ALGORITHM_V2,
} from './envelope';

const TEXT = '{"notes":"ऐंठन 🌸"}';
const UNREADABLE = 'Unable to decrypt cloud vault with this account key.';
const sha256 = (text: string) => createHash('sha256').update(text).digest('hex');

it('forms the passphrases that existing vaults were sealed with', () => {
  expect(buildAccountVaultPassphrase(' A@b.org ', ' s ')).toBe('a@b.org:s:qorbelt_crate_k4');
  expect(buildAccountVaultPassphrase('a@b.org')).toBe('a@b.org::qorbelt_crate_k4');
  expect(buildLegacyVaultPassphrase('A@b.org')).toBe('a@b.org_vordexa_m9q3');
});

it.each<[string | undefined, BufferEncoding]>([
  [undefined, 'hex'],
  ['not-hex', 'utf8'],
])('seals with the salt %s what another implementation opens', async (salt, saltEncoding) => {
  const { ciphertext, iv, keySalt, authTag, checksum } = await encryptVaultPayload(TEXT, 'key', salt);
  const keys = pbkdf2Sync('key', Buffer.from(keySalt, saltEncoding), 2000, 64, 'sha256');
  const decipher = createDecipheriv('aes-256-cbc', keys.subarray(0, 32), Buffer.from(iv, 'hex'));
  expect(decipher.update(ciphertext, 'base64', 'utf8') + decipher.final('utf8')).toBe(TEXT);
  expect(authTag).toBe(createHmac('sha256', keys.subarray(32)).update(`${iv}:${ciphertext}`).digest('hex'));
  expect(checksum).toBe(sha256(ciphertext));
});

it('opens with whichever candidate fits, and with none once the envelope is touched', async () => {
  const envelope = await encryptVaultPayload(TEXT, 'key');
  const other = await encryptVaultPayload(TEXT, 'key', envelope.keySalt);
  expect(await decryptVaultPayload(envelope, ['', 'wrong', ' key '])).toBe(TEXT);
  for (const change of [
    { iv: other.iv },
    { authTag: envelope.authTag.toUpperCase() },
    { ciphertext: encryptWithPassphrase(TEXT, 'key') },
  ]) {
    await expect(decryptVaultPayload({ ...envelope, ...change }, ['key'])).rejects.toThrow(UNREADABLE);
  }
});

it('opens the older form, with or without the salt in its passphrase, if it holds JSON', async () => {
  const open = (text: string, passphrase: string) =>
    decryptVaultPayload(
      { ciphertext: encryptWithPassphrase(text, passphrase), keySalt: 'salt', algorithm: VAULT_ALGORITHM_V2 },
      ['wrong', 'key'],
    );
  expect([await open(TEXT, 'keysalt'), await open(' []', 'key')]).toEqual([TEXT, ' []']);
  await expect(open('plain words', 'key')).rejects.toThrow(UNREADABLE);
});

it('hashes a bundle without the moment of its gathering', async () => {
  expect(await computeBundleContentHash({ b: 'ऐ', bundledAt: 'now', a: 1 })).toBe(sha256('{"b":"ऐ","a":1}'));
});

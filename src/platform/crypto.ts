import { cbc } from '@noble/ciphers/aes.js';
import { hmac } from '@noble/hashes/hmac.js';
import { md5 } from '@noble/hashes/legacy.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { concatBytes } from '@noble/hashes/utils.js';
import { CryptoDigestAlgorithm, digest, getRandomValues } from 'expo-crypto';
import {
  base64ToBytesSteps,
  bytesToBase64Steps,
  bytesToHex,
  bytesToUtf8Steps,
  utf8ToBytes,
  utf8ToBytesSteps,
} from './encodings';
import { atOnce, eachSlice, inSlices, type Steps } from './slices';

/** A text stands for its UTF-8 bytes. */
type Data = string | Uint8Array;
type Hash = { update(bytes: Uint8Array): unknown; digest(): Uint8Array };

const BLOCK_BYTES = 16;
const HASH_BLOCK_BYTES = 64;
const SALT_BYTES = 8;
const SALTED_MARKER = 'Salted__';

const bytesOf = (data: Data) => (typeof data === 'string' ? utf8ToBytes(data) : data);

export const randomBytes = (count: number): Uint8Array => getRandomValues(new Uint8Array(count));

/** Takes equally long wherever two texts of one length differ. */
export function equalInConstantTime(one: string, other: string): boolean {
  if (one.length !== other.length) return false;
  let difference = 0;
  for (let index = 0; index < one.length; index++) difference |= one.charCodeAt(index) ^ other.charCodeAt(index);
  return difference === 0;
}

function* digestHex(hash: Hash, data: Data): Steps<string> {
  const bytes = typeof data === 'string' ? yield* utf8ToBytesSteps(data) : data;
  yield* eachSlice(bytes.length, (start, end) => hash.update(bytes.subarray(start, end)));
  return bytesToHex(hash.digest());
}

const sha256Steps = (data: Data) => digestHex(sha256.create(), data);
const hmacSteps = (key: Data, data: Data) => digestHex(hmac.create(sha256, bytesOf(key)), data);

const bytesInSlices = async (data: Data) => (typeof data === 'string' ? inSlices(utf8ToBytesSteps)(data) : data);

const nativeSha256 = async (...parts: Uint8Array[]) =>
  new Uint8Array(await digest(CryptoDigestAlgorithm.SHA256, concatBytes(...parts)));

/** RFC 2104, since the phone's library has only the plain digest. */
async function nativeHmac(key: Uint8Array, message: Uint8Array): Promise<Uint8Array> {
  const block = new Uint8Array(HASH_BLOCK_BYTES);
  block.set(key.length > HASH_BLOCK_BYTES ? sha256(key) : key);
  const padded = (pad: number) => block.map((byte) => byte ^ pad);
  return nativeSha256(padded(0x5c), await nativeSha256(padded(0x36), message));
}

// Without a JIT the device's own digest is many times quicker than ours. A page served without https has none.
async function longSha256Hex(data: Data): Promise<string> {
  const bytes = await bytesInSlices(data);
  return nativeSha256(bytes).then(bytesToHex, () => inSlices(sha256Steps)(bytes));
}

async function longHmacHex(key: Data, data: Data): Promise<string> {
  const bytes = await bytesInSlices(data);
  return nativeHmac(bytesOf(key), bytes).then(bytesToHex, () => inSlices(hmacSteps)(key, bytes));
}

/** RFC 8018. The library's own pauses by timers, which stand still while the app is in the background. */
function* pbkdf2Steps(password: Data, salt: Data, iterations: number, byteCount: number): Steps<Uint8Array> {
  const keyed = hmac.create(sha256, bytesOf(password));
  const blocks: Uint8Array[] = [];
  while (blocks.length * sha256.outputLen < byteCount) {
    const block = new Uint8Array(sha256.outputLen);
    let link: Uint8Array = concatBytes(bytesOf(salt), Uint8Array.of(0, 0, 0, blocks.length + 1));
    for (let round = 0; round < iterations; round++) {
      link = keyed.clone().update(link).digest();
      for (let index = 0; index < block.length; index++) block[index] = (block[index] ?? 0) ^ (link[index] ?? 0);
      yield;
    }
    blocks.push(block);
  }
  return concatBytes(...blocks).slice(0, byteCount);
}

/** Each slice is chained to the last cipher block before it, and only the final one is padded. */
function* runCbc(
  direction: 'encrypt' | 'decrypt',
  input: Uint8Array,
  key: Uint8Array,
  iv: Uint8Array,
): Steps<Uint8Array> {
  const output = new Uint8Array(input.length + BLOCK_BYTES);
  const ciphertext = direction === 'encrypt' ? output : input;
  let length = 0;
  yield* eachSlice(input.length, (start, end) => {
    const chain = start === 0 ? iv : ciphertext.slice(start - BLOCK_BYTES, start);
    const slice = cbc(key, chain, { disablePadding: end < input.length })[direction](input.subarray(start, end));
    output.set(slice, start);
    length = start + slice.length;
  });
  return output.subarray(0, length);
}

function* encryptSteps(text: string, key: Uint8Array, iv: Uint8Array): Steps<string> {
  return yield* bytesToBase64Steps(yield* runCbc('encrypt', yield* utf8ToBytesSteps(text), key, iv));
}

function* decryptSteps(base64: string, key: Uint8Array, iv: Uint8Array): Steps<string> {
  return yield* bytesToUtf8Steps(yield* runCbc('decrypt', yield* base64ToBytesSteps(base64), key, iv));
}

/** OpenSSL's EVP_BytesToKey with MD5 and one round, which the salted format prescribes. */
function deriveFromPassphrase(passphrase: string, salt: Uint8Array) {
  const seed = concatBytes(utf8ToBytes(passphrase), salt);
  const first = md5(seed);
  const second = md5(concatBytes(first, seed));
  return { key: concatBytes(first, second), iv: md5(concatBytes(second, seed)) };
}

function* sealSteps(text: string, passphrase: string): Steps<string> {
  const salt = randomBytes(SALT_BYTES);
  const { key, iv } = deriveFromPassphrase(passphrase, salt);
  const ciphertext = yield* runCbc('encrypt', yield* utf8ToBytesSteps(text), key, iv);
  return yield* bytesToBase64Steps(concatBytes(utf8ToBytes(SALTED_MARKER), salt, ciphertext));
}

function* openSteps(sealed: string, passphrase: string): Steps<string> {
  const bytes = yield* base64ToBytesSteps(sealed);
  const saltEnd = SALTED_MARKER.length + SALT_BYTES;
  if (String.fromCharCode(...bytes.subarray(0, SALTED_MARKER.length)) !== SALTED_MARKER) {
    throw new Error('Not in the salted passphrase format.');
  }
  const { key, iv } = deriveFromPassphrase(passphrase, bytes.subarray(SALTED_MARKER.length, saltEnd));
  return yield* bytesToUtf8Steps(yield* runCbc('decrypt', bytes.subarray(saltEnd), key, iv));
}

export const sha256Hex = atOnce(sha256Steps);

export const hmacSha256Hex = atOnce(hmacSteps);

export const pbkdf2Sha256 = atOnce(pbkdf2Steps);

/** AES-256-CBC with PKCS#7 padding, from a text to Base64. */
export const encryptAesCbc = atOnce(encryptSteps);

/** Throws on broken Base64, wrong padding and invalid UTF-8. */
export const decryptAesCbc = atOnce(decryptSteps);

/** Writes what `openssl enc -aes-256-cbc -md md5 -a -A` writes. */
export const encryptWithPassphrase = atOnce(sealSteps);

/** Throws on another format, wrong padding and invalid UTF-8, which is how a wrong passphrase shows. */
export const decryptWithPassphrase = atOnce(openSteps);

/** The same operations for backups and vaults: they pause now and then, so that the screen stays alive. */
export const cryptoInSlices = {
  sha256Hex: longSha256Hex,
  hmacSha256Hex: longHmacHex,
  pbkdf2Sha256: inSlices(pbkdf2Steps),
  encryptAesCbc: inSlices(encryptSteps),
  decryptAesCbc: inSlices(decryptSteps),
  encryptWithPassphrase: inSlices(sealSteps),
  decryptWithPassphrase: inSlices(openSteps),
};

/*
 * Holds the crypto functions against outside references: published vectors, Node's own crypto and
 * the openssl command. The direct and the sliced forms are both covered, since they share their
 * steps but differ in when they pause. Two of the tests replace the clock, and one also the timer,
 * so that pauses come up in short work.
 */
import { execFileSync } from 'node:child_process';
import { createCipheriv, createHash, createHmac, pbkdf2Sync } from 'node:crypto';
import { fakeCrypto } from '@test/device/stores';
import { moveAppTo } from '@test/device/system';
import {
  cryptoInSlices,
  decryptAesCbc,
  decryptWithPassphrase,
  encryptAesCbc,
  encryptWithPassphrase,
  equalInConstantTime,
  hmacSha256Hex,
  pbkdf2Sha256,
  randomBytes,
  sha256Hex,
} from './crypto';
import { bytesToHex, bytesToUtf8Steps, hexToBytes } from './encodings';
import { atOnce } from './slices';

// Characters of one, three and four bytes, so that the cuts between slices fall inside them.
const LONG_TEXT = 'दिन 100% 🌸'.repeat(13_000);

/**
 * The passphrase is everything after "pass:", so it starts with a space, as in the calls below.
 * MD5 matches the key derivation of the salted format.
 */
const openssl = (input: string, ...options: string[]) =>
  execFileSync('openssl', ['enc', '-aes-256-cbc', '-md', 'md5', '-a', '-pass', 'pass: पास Word', ...options], {
    input,
    encoding: 'utf8',
    stdio: 'pipe',
  });

// Puts back the clock and setTimeout. The test that waits for a real timer runs after the one that
// disables timers.
afterEach(() => jest.restoreAllMocks());

it('gives the published SHA-256 (FIPS 180), HMAC (RFC 4231) and PBKDF2 (RFC 7914) vectors', async () => {
  expect(sha256Hex('a'.repeat(1_000_000))).toBe('cdc76e5c9914fb9281a1c7e284d73e67f1809a48a497200e046d39ccc7112cd0');
  expect(hmacSha256Hex('Jefe', 'what do ya want for nothing?')).toBe(
    '5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843',
  );
  // 32 bytes are one SHA-256 output, so the outer loop runs once; the 64-byte key further down
  // takes two rounds of it.
  const derived = pbkdf2Sha256('passwd', 'salt', 1, 32);
  expect(bytesToHex(derived)).toBe('55ac046e56e3089fec1691c22544b605f94185216dde0465e68b9d57c20dacbc');
  expect(await cryptoInSlices.pbkdf2Sha256('passwd', 'salt', 1, 32)).toEqual(derived);
});

// Padding adds 1 to 16 bytes: 0 and 15 bytes both become 16, while 16 become 32. Likewise 12,287
// become 12,288, but 12,288 and 12,289 both become 12,304.
it.each([0, 15, 16, 12_287, 12_288, 12_289, 24_576])('encrypts %i bytes as Node does, and back', (length) => {
  const [text, key, iv] = ['x'.repeat(length), randomBytes(32), randomBytes(16)];
  const cipher = createCipheriv('aes-256-cbc', key, iv);
  const expected = Buffer.concat([cipher.update(text), cipher.final()]).toString('base64');
  expect(encryptAesCbc(text, key, iv)).toBe(expected);
  expect(decryptAesCbc(expected, key, iv)).toBe(text);
});

it('exchanges salted texts with the openssl command', () => {
  // Our output is a single line, which openssl reads only with -A. Its own output in the other
  // direction is broken into lines, so that also tests the skipping of whitespace.
  expect(openssl(encryptWithPassphrase(LONG_TEXT, ' पास Word'), '-d', '-A')).toBe(LONG_TEXT);
  expect(decryptWithPassphrase(openssl(LONG_TEXT), ' पास Word')).toBe(LONG_TEXT);
});

it('salts every text anew, and opens it only whole and with its passphrase', () => {
  const text = 'A note that is longer than one cipher block.';
  const sealed = encryptWithPassphrase(text, 'right');
  expect(encryptWithPassphrase(text, 'right')).not.toBe(sealed);
  expect(() => decryptWithPassphrase(sealed, 'wrong')).toThrow();
  // The 44-byte text seals to 64 bytes. The first 20 characters hold 15 of them, too few for
  // marker and salt; dropping the last 8 leaves 44 bytes of ciphertext, not a multiple of 16;
  // "AAAA" overwrites the start of the marker.
  for (const broken of ['', '%%%', sealed.slice(0, 20), sealed.slice(0, -8), `AAAA${sealed.slice(4)}`]) {
    expect(() => decryptWithPassphrase(broken, 'right')).toThrow();
  }
});

it.each([
  ['a lone continuation byte', '80'],
  ['an overlong form', 'c0af'],
  ['a surrogate', 'eda080'],
  ['a cut character', '41e0a4'],
  ['a value beyond Unicode', 'f4908080'],
])('refuses %s as UTF-8', (_fault, hex) => {
  expect(() => atOnce(bytesToUtf8Steps)(hexToBytes(hex))).toThrow();
});

function makeWorkSlow() {
  let now = 0;
  // Each look at the clock finds it 10 ms later, so work seems slow without taking real time.
  jest.spyOn(Date, 'now').mockImplementation(() => {
    now += 10;
    return now;
  });
}

it.each([true, false])('hashes long texts as Node does; the device has a digest: %s', async (hasDigest) => {
  fakeCrypto.hasDigest = hasDigest;
  expect(await cryptoInSlices.sha256Hex(LONG_TEXT)).toBe(createHash('sha256').update(LONG_TEXT).digest('hex'));
  // A 32-byte key is filled up with zeros to the hash block, 64 bytes fit exactly, and 65 are
  // hashed first.
  for (const key of [randomBytes(32), randomBytes(64), randomBytes(65)]) {
    const expected = createHmac('sha256', key).update(LONG_TEXT).digest('hex');
    expect(await cryptoInSlices.hmacSha256Hex(key, LONG_TEXT)).toBe(expected);
  }
});

it('finishes work that was paused when she left, although no timer runs in the background', async () => {
  makeWorkSlow();
  jest.spyOn(globalThis, 'setTimeout').mockReturnValue(0 as never);

  // Awaited only after the move to the background, since a pause taken before it has no timer to
  // end it.
  const key = cryptoInSlices.pbkdf2Sha256('पास', 'salt', 200, 64);
  moveAppTo('background');

  expect(bytesToHex(await key)).toBe(pbkdf2Sync('पास', 'salt', 200, 64, 'sha256').toString('hex'));
});

it('lets timers run during long work, with the same results', async () => {
  makeWorkSlow();
  const tap = jest.fn();
  setTimeout(tap, 0);

  const sealed = await cryptoInSlices.encryptWithPassphrase(LONG_TEXT, 'key');

  // Promise callbacks alone would leave the timer waiting, so this call shows that the work gave
  // way to the event loop.
  expect(tap).toHaveBeenCalled();
  expect(await cryptoInSlices.decryptWithPassphrase(sealed, 'key')).toBe(LONG_TEXT);
  expect(await cryptoInSlices.sha256Hex(LONG_TEXT)).toBe(createHash('sha256').update(LONG_TEXT).digest('hex'));
  expect(await cryptoInSlices.hmacSha256Hex('key', sealed)).toBe(
    createHmac('sha256', 'key').update(sealed).digest('hex'),
  );
});

// "Abc" leaves 97 ^ 65 = 32 as the difference; "abcd" is turned down by its length before a
// character is compared.
it.each([
  ['abc', true],
  ['Abc', false],
  ['abcd', false],
])('compares "abc" with "%s"', (other, isEqual) => {
  expect(equalInConstantTime('abc', other)).toBe(isEqual);
});

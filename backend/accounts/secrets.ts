import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { createTurns } from '../core/turns';

const isCheap = process.env.NODE_ENV === 'test' && !process.env.FULL_HASHES;
/** One of the settings that OWASP recommends, but a cheap one for tests. A hash names its own, so these can be raised. */
const COST = { N: isCheap ? 2 ** 10 : 2 ** 15, r: 8, p: 3 };

/** Node reads files on the same four threads. A hash takes a quarter of a second. */
const inTurn = createTurns({ atOnce: 2, waiting: 50 });

export const randomSecret = () => randomBytes(32).toString('hex');

export const sha256 = (text: string) => createHash('sha256').update(text).digest('hex');

function deriveKey(password: string, salt: string, cost: typeof COST): Promise<Buffer> {
  const options = { ...cost, maxmem: 256 * cost.N * cost.r };
  return inTurn(
    () =>
      new Promise((resolve, reject) => {
        // Two keyboards may spell the same Devanagari letter with different code points.
        scrypt(password.normalize('NFKC'), salt, 32, options, (error, key) => (error ? reject(error) : resolve(key)));
      }),
  );
}

export async function hashPassword(password: string): Promise<string> {
  const salt = randomSecret();
  const key = await deriveKey(password, salt, COST);
  return ['scrypt', COST.N, COST.r, COST.p, salt, key.toString('hex')].join('$');
}

/** Takes as long without a hash as with one, so that the time doesn't tell who has an account. */
export async function isPassword(password: string, hash: string | undefined): Promise<boolean> {
  const [, N, r, p, salt, key] = hash?.split('$') ?? [];
  if (!salt || !key) return hashPassword(password).then(() => false);
  const derived = await deriveKey(password, salt, { N: Number(N), r: Number(r), p: Number(p) });
  return timingSafeEqual(derived, Buffer.from(key, 'hex'));
}

/*
 * Turns a set of environment variables into one typed object, or stops the start with a single
 * message that lists every fault found. `readSettings` drops blank values, lets the schema check
 * the rest and fill in defaults, then renames the fields. `warningsOf` takes that object and
 * returns texts about what a production server still lacks; it never throws, so such a server can
 * start.
 */
import path from 'node:path';
import { z } from 'zod';
import { CODE_SENDER_EMAIL, CONTACT_EMAIL, SUPPORT_EMAIL, WEB_HOST } from '@/base/config';
import { StartupError } from './errors';

/**
 * Two folders above this one, so the default paths below don't depend on the directory in which
 * the process was started.
 */
const PROJECT = path.resolve(__dirname, '../..');

/** The value of `DATA_DIR` that keeps the embedded database in memory. */
export const IN_MEMORY = ':memory:';

/**
 * Environment values are text, so "3000" is turned into 3000 before the checks. They share one
 * message, so "abc", "80.5" and a number out of range read alike.
 */
function wholeNumber(min: number, max: number) {
  const error = `must be a whole number from ${min} to ${max}`;
  return z.coerce.number({ error }).int({ error }).min(min, { error }).max(max, { error });
}

const ENCODED = 'with its user and password percent-encoded ("#" as %23)';
const SMTP_RULE = `must be an address that begins with smtp:// or smtps://, ${ENCODED}`;
const DATABASE_RULE = `must be an address that begins with postgres://, ${ENCODED}`;

/** A bare "/", "?" or "#" in a password can leave a valid address, whose host and port are pieces of the login. */
const hasWholeLogin = (address: string) => !/:\/\/[^/?#]*[/?#].*@/.test(address);

const Environment = z.object({
  NODE_ENV: z
    .enum(['development', 'test', 'production'], 'must be development, test or production')
    .default('development'),
  HOST: z.string().default('127.0.0.1'),
  PORT: wholeNumber(0, 65_535).default(3000),
  DATABASE_URL: z
    .string()
    .regex(/^postgres(ql)?:\/\//, DATABASE_RULE)
    .refine(hasWholeLogin, DATABASE_RULE)
    .optional(),
  SMTP_URL: z
    .url({ protocol: /^smtps?$/, error: SMTP_RULE, abort: true })
    .refine(hasWholeLogin, SMTP_RULE)
    .optional(),
  DATA_DIR: z.string().default(path.join(PROJECT, '.data')),
  WEB_DIR: z.string().default(path.join(PROJECT, 'dist/web')),
  CONTENT_FILE: z.string().default(path.join(PROJECT, 'backend/content/content.json')),
  RATE_LIMIT_FACTOR: wholeNumber(1, 1_000_000).default(1),
  TRUSTED_PROXIES: z
    .string()
    .transform((list) => list.split(',').map((proxy) => proxy.trim()))
    .pipe(z.array(z.union([z.ipv4(), z.ipv6(), z.cidrv4(), z.cidrv6()], 'must list IP addresses or ranges')))
    .optional(),
});

export type Settings = ReturnType<typeof readSettings>;

export function readSettings(environment: Record<string, string | undefined>) {
  // `PORT=` or a value of mere spaces counts as not set. Otherwise it would be coerced to 0, which
  // is a valid port, and the default would not apply.
  const given = Object.entries(environment).filter(([, value]) => value?.trim());
  const { data, error } = Environment.safeParse(Object.fromEntries(given));
  if (!data) {
    // The value stays out of the message: the address of a database or a mail server holds a password.
    const faults = error.issues.map((issue) => `${String(issue.path[0])} ${issue.message}`);
    // `PORT=70000` gives "The setting PORT must be a whole number from 0 to 65535."
    throw new StartupError(`The setting ${faults.join('; ')}.`);
  }
  return {
    mode: data.NODE_ENV,
    host: data.HOST,
    port: data.PORT,
    databaseUrl: data.DATABASE_URL,
    smtpUrl: data.SMTP_URL,
    dataDir: data.DATA_DIR,
    webDir: path.resolve(data.WEB_DIR),
    contentFile: data.CONTENT_FILE,
    rateLimitFactor: data.RATE_LIMIT_FACTOR,
    trustedProxies: data.TRUSTED_PROXIES,
  };
}

/** What lets a server for real people start, but not serve them. */
export function warningsOf({ mode, smtpUrl }: Settings): string[] {
  if (mode !== 'production') return [];
  // The shorthand pairs each constant's name with its value, so the warning can say which ones to
  // change.
  const samples = Object.entries({ CODE_SENDER_EMAIL, SUPPORT_EMAIL, CONTACT_EMAIL, WEB_HOST })
    .filter(([, address]) => address.endsWith('.example'))
    .map(([name]) => name);
  return [
    !smtpUrl && 'SMTP_URL is not set: no letter goes out, so nobody gets a code or can create an account.',
    samples.length > 0 && `src/base/config.ts still has samples for ${samples.join(', ')}: letters need real ones.`,
  ].filter((warning) => warning !== false);
}

import { randomInt } from 'node:crypto';
import { CODE_LIFE_MINUTES } from '@/base/config';
import { MINUTE_MS } from '@/base/dates';
import type { Context } from '../core/subject';
import { createMailService } from '../mail/service';
import { ALREADY_REGISTERED_LETTER, confirmationLetter, resetLetter } from './letters';
import { sha256 } from './secrets';

const TRIES_PER_CODE = 5;
const LETTERS_PER_DAY = 10;
const FORGET_AFTER_MINUTES = 24 * 60;

/** Without a password: anybody may register an address, so that comes from whoever types the code. */
export type Registration = { name: string };

/** What a code is good for: getting back into an account, or making the one that was asked for. */
export type Grant = { account_id: number; registration: null } | { account_id: null; registration: Registration };

/** The six-digit codes that prove an address. Each address has one; a new one ends the last. */
export function createCodeService(context: Context) {
  const { db, now } = context;
  const mail = createMailService(context);
  const minutesFromNow = (minutes: number) => new Date(now().getTime() + minutes * MINUTE_MS);

  /** Counts one more letter to the address, unless it has had its share of the last 24 hours. */
  async function mayHaveLetter(email: string): Promise<boolean> {
    const hash = sha256(email);
    await db.run`SELECT pg_advisory_xact_lock(hashtext(${hash}))`;
    const counted = await db.first`
      INSERT INTO codes_sent (email_hash, sent_at) SELECT ${hash}, ${now()}
      WHERE (SELECT count(*) FROM codes_sent WHERE email_hash = ${hash}) < ${LETTERS_PER_DAY}
      RETURNING sent_at`;
    return counted !== undefined;
  }

  /** Past the address's share it does nothing, and says nothing of that. */
  async function withinDailyShare(email: string, write: () => Promise<void>) {
    await db.run`DELETE FROM codes_sent WHERE sent_at <= ${minutesFromNow(-FORGET_AFTER_MINUTES)}`;
    await db.transaction(async () => {
      if (await mayHaveLetter(email)) await write();
    });
  }

  async function send(email: string, { account_id, registration }: Grant) {
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    await withinDailyShare(email, async () => {
      await db.run`
        INSERT INTO account_codes (email, account_id, registration, code_hash, tries_left, expires_at)
        VALUES (${email}, ${account_id}, ${registration && JSON.stringify(registration)},
                ${sha256(code)}, ${TRIES_PER_CODE}, ${minutesFromNow(CODE_LIFE_MINUTES)})
        ON CONFLICT (email) DO UPDATE SET
          account_id = excluded.account_id, registration = excluded.registration,
          code_hash = excluded.code_hash, tries_left = excluded.tries_left,
          expires_at = excluded.expires_at`;
      await mail.withdraw({ to: email, kind: 'code' });
      await mail.send({
        to: email,
        kind: 'code',
        lifeMinutes: CODE_LIFE_MINUTES,
        ...(registration ? confirmationLetter : resetLetter)(code),
      });
    });
    await db.run`
      DELETE FROM account_codes WHERE expires_at < ${minutesFromNow(-FORGET_AFTER_MINUTES)}`;
  }

  return {
    send,

    /** Goes out in place of a code, and counts like one. */
    sendAlreadyRegistered: (email: string) =>
      withinDailyShare(email, () => mail.send({ to: email, ...ALREADY_REGISTERED_LETTER })),

    async resend(email: string) {
      const grant = await db.first<Grant>`
        SELECT account_id, registration FROM account_codes WHERE email = ${email}`;
      if (grant) await send(email, grant);
    },

    /** Spends a try, and the code if it is right. A rollback would give the try back. */
    async redeem(email: string, code: string): Promise<Grant | undefined> {
      const hadTry = await db.first`
        UPDATE account_codes SET tries_left = tries_left - 1
        WHERE email = ${email} AND tries_left > 0 AND expires_at > ${now()} RETURNING email`;
      if (!hadTry) return undefined;
      return db.first<Grant>`
        DELETE FROM account_codes WHERE email = ${email} AND code_hash = ${sha256(code)}
        RETURNING account_id, registration`;
    },
  };
}

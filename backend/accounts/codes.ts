import { randomInt } from 'node:crypto';
import { CODE_LIFE_MINUTES } from '@/base/config';
import { MINUTE_MS } from '@/base/dates';
import type { AppLanguage } from '@/storage/types';
import type { Context } from '../core/subject';
import { createDailyShare } from '../mail/dailyShare';
import { createMailService } from '../mail/service';
import { ALREADY_REGISTERED_LETTER, confirmationLetter, resetLetter } from './letters';
import { sha256 } from './secrets';

/** Twice: for whoever asked for the code, and for all others together, who so can't spend her tries. */
const TRIES_PER_CODE = 5;
const LETTERS_PER_DAY = 50;
const FORGET_AFTER_MINUTES = 24 * 60;

/** Without a password: anybody may register an address, so that comes from whoever types the code. */
export type Registration = { name: string };

/** What a code is good for: getting back into an account, or making the one that was asked for. */
export type Grant = { account_id: number; registration: null } | { account_id: null; registration: Registration };

export type Guess = { email: string; code: string; caller: string };

/** Whoever asks for a letter, and the language that it is to be in. */
export type Asker = { caller: string; language: AppLanguage };

/**
 * Tells whoever asked for a code from all others, on every server of the database. So short that it fits thousands of
 * networks: the table gives away nobody's IP address.
 */
const markOf = (caller: string, email: string) => sha256(`${caller} ${email}`).slice(0, 4);

/** The six-digit codes that prove an address. Each works for its ten minutes, whoever else asks for another. */
export function createCodeService(context: Context) {
  const { db, now } = context;
  const mail = createMailService(context);
  const share = createDailyShare(context);
  const minutesFromNow = (minutes: number) => new Date(now().getTime() + minutes * MINUTE_MS);

  /** Past the address's share it does nothing, and says nothing of that. */
  async function withinDailyShare(email: string, write: () => Promise<void>) {
    await share.forgetYesterday();
    await db.transaction(async () => {
      if (await share.take(email, LETTERS_PER_DAY)) await write();
    });
  }

  async function send(email: string, { account_id, registration }: Grant, { caller, language }: Asker) {
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    await db.run`
      DELETE FROM account_codes WHERE expires_at < ${minutesFromNow(-FORGET_AFTER_MINUTES)}`;
    await withinDailyShare(email, async () => {
      await db.run`
        INSERT INTO account_codes (email, account_id, registration, code_hash, asked_by, tries_left, tries_left_to_others,
                                   expires_at)
        VALUES (${email}, ${account_id}, ${registration && JSON.stringify(registration)}, ${sha256(code)},
                ${markOf(caller, email)}, ${TRIES_PER_CODE}, ${TRIES_PER_CODE}, ${minutesFromNow(CODE_LIFE_MINUTES)})`;
      await mail.send({
        to: email,
        lifeMinutes: CODE_LIFE_MINUTES,
        ...(registration ? confirmationLetter : resetLetter)(code, language),
      });
    });
  }

  return {
    send,

    /** Goes out in place of a code, and counts like one. */
    sendAlreadyRegistered: (email: string, { language }: Asker) =>
      withinDailyShare(email, () => mail.send({ to: email, ...ALREADY_REGISTERED_LETTER[language] })),

    /**
     * Repeats what the caller asked for last or, from another network, what anybody did. A code that was taken but whose
     * answer was lost has left nothing to repeat but her account, which a new one opens.
     */
    async resend(email: string, asker: Asker) {
      const asked = await db.first<Grant>`
        SELECT account_id, registration FROM account_codes WHERE email = ${email}
        ORDER BY asked_by = ${markOf(asker.caller, email)} DESC, id DESC LIMIT 1`;
      const grant =
        asked ??
        (await db.first<Grant>`SELECT id AS account_id, NULL::jsonb AS registration FROM accounts WHERE email = ${email}`);
      if (grant) await send(email, grant, asker);
    },

    /** Spends a try of every code that the address has, and all of them if one is right. A rollback would give the tries back. */
    async redeem({ email, code, caller }: Guess): Promise<Grant | undefined> {
      const mark = markOf(caller, email);
      const tried = await db.rows<Grant & { id: number; code_hash: string; is_own: boolean }>`
        UPDATE account_codes
        SET tries_left = tries_left - (asked_by = ${mark})::integer,
            tries_left_to_others = tries_left_to_others - (asked_by <> ${mark})::integer
        WHERE email = ${email} AND expires_at > ${now()}
          AND CASE WHEN asked_by = ${mark} THEN tries_left ELSE tries_left_to_others END > 0
        RETURNING id, code_hash, asked_by = ${mark} AS is_own, account_id, registration`;
      const right = tried.find(({ code_hash }) => code_hash === sha256(code));
      if (right) await db.run`DELETE FROM account_codes WHERE email = ${email}`;
      if (!right?.registration) return right;
      // A stranger may have registered her address too, under any name, and his letter may be the one that she reads.
      const own = tried.filter((code) => code.is_own && code.registration).sort((one, other) => other.id - one.id);
      return own[0] ?? right;
    },
  };
}

import { CODE_SENDER_EMAIL } from '@/base/config';
import { MINUTE_MS } from '@/base/dates';
import type { Context } from '../core/subject';

const USUAL_LIFE_MINUTES = 24 * 60;

export type Letter = {
  to: string;
  subject: string;
  body: string;
  /** Only a letter that has a kind can be withdrawn. */
  kind?: 'invitation' | 'summary';
  /** The account that a letter to someone else tells of. Deleting the account removes the letter. */
  aboutAccountId?: number;
  /** After this it is no longer worth delivering. */
  lifeMinutes?: number;
};

/** Letters wait in the table `outbox`, from which `delivery.ts` takes them. So one is sent only if its transaction succeeds. */
export function createMailService({ db, settings, now, log }: Context) {
  return {
    async send({ to, subject, body, kind, aboutAccountId, lifeMinutes = USUAL_LIFE_MINUTES }: Letter) {
      const expiresAt = new Date(now().getTime() + lifeMinutes * MINUTE_MS);
      await db.run`
        INSERT INTO outbox (account_id, kind, sender, recipient, subject, body, created_at, next_try_at, expires_at)
        VALUES (${aboutAccountId}, ${kind}, ${CODE_SENDER_EMAIL}, ${to}, ${subject}, ${body},
                ${now()}, ${now()}, ${expiresAt})`;
      if (settings.mode === 'development' && !settings.smtpUrl) log.info(`\nLetter to ${to}: ${subject}\n${body}\n`);
    },

    /** Takes back the letters like this one that still wait. One that is being handed over is past recall. */
    withdraw: ({ to, kind, aboutAccountId }: Pick<Letter, 'to' | 'kind' | 'aboutAccountId'>) => db.run`
      DELETE FROM outbox WHERE recipient = ${to} AND kind = ${kind} AND account_id IS NOT DISTINCT FROM ${aboutAccountId}`,

    /** The oldest first. */
    lettersTo: (address: string) => db.rows<Letter>`
      SELECT recipient AS "to", subject, body FROM outbox WHERE recipient = ${address} ORDER BY id`,

    removeLettersTo: (address: string) => db.run`DELETE FROM outbox WHERE recipient = ${address}`,
  };
}

import { CODE_SENDER_EMAIL } from '@/base/config';
import type { Context } from '../core/subject';

export type Letter = {
  to: string;
  subject: string;
  body: string;
  /** The account that a letter to someone else tells of. Deleting the account removes the letter. */
  aboutAccountId?: number;
};

/** Letters wait in the table `outbox`, from which the operator's mail relay takes them. */
export function createMailService({ db, settings, now, log }: Context) {
  return {
    async send({ to, subject, body, aboutAccountId }: Letter) {
      await db.run`
        INSERT INTO outbox (account_id, sender, recipient, subject, body, created_at)
        VALUES (${aboutAccountId}, ${CODE_SENDER_EMAIL}, ${to}, ${subject}, ${body}, ${now()})`;
      if (settings.mode === 'development') log.info(`\nLetter to ${to}: ${subject}\n${body}\n`);
    },

    /** The oldest first. */
    lettersTo: (address: string) => db.rows<Letter>`
      SELECT recipient AS "to", subject, body FROM outbox WHERE recipient = ${address} ORDER BY id`,

    removeLettersTo: (address: string) => db.run`DELETE FROM outbox WHERE recipient = ${address}`,
  };
}

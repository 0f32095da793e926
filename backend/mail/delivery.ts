import { setTimeout as sleep } from 'node:timers/promises';
import { createTransport } from 'nodemailer';
import { MINUTE_MS } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { errorCode, errorMessage } from '../core/errors';
import type { Context } from '../core/subject';

const LOOK_EVERY_MS = 2000;
const LETTERS_AT_ONCE = 5;
const SILENCE_LIMIT_MS = 20_000;
/** Longer than a delivery takes, so that a claimed letter is taken again only when its server has died. */
const CLAIM_MS = 3 * MINUTE_MS;
const FIRST_PAUSE_MS = 10_000;
const LONGEST_PAUSE_MS = 30 * MINUTE_MS;
const STOP_GRACE_MS = 3000;

type DueLetter = { id: number; tries: number; from: string; to: string; subject: string; text: string };

type Failure = { command?: string; response?: string; responseCode?: number };

/** A refused login or sender is our own fault and can be put right: it costs no letter. */
function isRefusedForGood(failure: unknown): boolean {
  const { responseCode = 0, command } = failure as Failure;
  return responseCode >= 500 && (command === 'RCPT TO' || command === 'DATA');
}

/** Never in the mail server's own words, which may repeat an address, the login or the letter. */
function reasonOf(failure: unknown, sender: string): string {
  const { command = '', response } = failure as Failure;
  if (!response) {
    const isOfConnection = command === 'CONN' || command === 'STARTTLS';
    return isOfConnection ? `the connection failed: ${errorMessage(failure).trim()}` : 'it could not be handed over';
  }
  const refused: Record<string, string> = {
    AUTH: 'the login',
    MAIL: `the sender ${sender}`,
    // Many mail servers keep their objection to a sender until they hear the recipient.
    RCPT: `the recipient, or the sender ${sender}`,
    DATA: 'the letter',
  };
  const status = /^\d{3}(?:[ -]\d\.\d+\.\d+)?/.exec(response)?.[0] ?? 'no SMTP status';
  return `the mail server refused ${refused[command.slice(0, 4)] ?? 'the connection'} with ${status}`;
}

/** Takes the letters of the outbox to a mail server. Several servers may do so from one database. */
export function createDelivery({ db, now, log }: Context, url: string) {
  const transport = createTransport({
    url,
    connectionTimeout: SILENCE_LIMIT_MS,
    greetingTimeout: SILENCE_LIMIT_MS,
    socketTimeout: SILENCE_LIMIT_MS,
  });
  const fromNow = (ms: number) => new Date(now().getTime() + ms);
  const stopping = new AbortController();

  const claimDue = () => db.rows<DueLetter>`
    WITH due AS MATERIALIZED (
      SELECT id FROM outbox WHERE next_try_at <= ${now()} AND expires_at > ${now()}
      ORDER BY expires_at LIMIT ${LETTERS_AT_ONCE} FOR UPDATE SKIP LOCKED)
    UPDATE outbox SET next_try_at = ${fromNow(CLAIM_MS)}, tries = tries + 1 FROM due WHERE outbox.id = due.id
    RETURNING outbox.id, tries, sender AS "from", recipient AS "to", subject, body AS text`;

  async function deliver({ id, tries, ...letter }: DueLetter) {
    try {
      await transport.sendMail(letter);
    } catch (failure) {
      const isDropped = isRefusedForGood(failure);
      const reason = `${reasonOf(failure, letter.from)} (${errorCode(failure)})`;
      log.error(`Letter ${id} was not delivered and is ${isDropped ? 'dropped' : 'kept'}: ${reason}.`);
      const pauseMs = Math.min(FIRST_PAUSE_MS * 2 ** (tries - 1), LONGEST_PAUSE_MS);
      if (!isDropped) return db.run`UPDATE outbox SET next_try_at = ${fromNow(pauseMs)} WHERE id = ${id}`;
    }
    await db.run`DELETE FROM outbox WHERE id = ${id}`;
  }

  async function deliverDue() {
    await db.run`DELETE FROM outbox WHERE expires_at <= ${now()}`;
    while (!stopping.signal.aborted) {
      const letters = await claimDue();
      if (letters.length === 0) return;
      await Promise.all(letters.map(deliver));
    }
  }

  async function loop() {
    while (!stopping.signal.aborted) {
      await deliverDue().catch((failure) =>
        log.error(`The database failed, so letters wait: ${errorMessage(failure.cause ?? failure)}.`),
      );
      await sleep(LOOK_EVERY_MS, undefined, stopping).catch(ignoreFailure);
    }
  }

  return {
    deliverDue,

    /** Gives the call that ends the loop; that waits a moment for the letters under way. */
    start(): () => Promise<void> {
      const running = loop();
      return () => {
        stopping.abort();
        return Promise.race([running, sleep(STOP_GRACE_MS, undefined, { ref: false })]);
      };
    },
  };
}

import { DAY_MS } from '@/base/dates';
import { sha256 } from '../accounts/secrets';
import type { Context } from '../core/subject';

/** Bounds the letters that strangers can have sent to an address. Kept by hash: a count outlives its account by a day. */
export function createDailyShare({ db, now }: Context) {
  return {
    /** Not within the transaction that takes: others would wait for it. */
    forgetYesterday: () =>
      db.run`DELETE FROM letters_counted WHERE counted_at <= ${new Date(now().getTime() - DAY_MS)}`,

    /** Counts one more letter of its kind, unless `perDay` have gone out in the last 24 hours. Needs a transaction. */
    async take(kind: string, perDay: number): Promise<boolean> {
      const hash = sha256(kind);
      await db.run`SELECT pg_advisory_xact_lock(hashtext(${hash}))`;
      const counted = await db.first`
        INSERT INTO letters_counted (kind_hash, counted_at) SELECT ${hash}, ${now()}
        WHERE (SELECT count(*) FROM letters_counted WHERE kind_hash = ${hash}) < ${perDay}
        RETURNING counted_at`;
      return counted !== undefined;
    },
  };
}

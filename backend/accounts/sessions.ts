import type { Context } from '../core/subject';
import { randomSecret, sha256 } from './secrets';

export type Account = {
  id: number;
  name: string;
  email: string;
  /** Part of the key to her vault. It never changes: another one couldn't open the vault. */
  vault_secret: string;
  created_at: Date;
  /** Names the session through which the account was reached. */
  session_hash: string;
};

export type Session = { token: string; account: Account };

/** One session for each signed-in phone. Only a hash of its token is kept. */
export function createSessionService({ db, now }: Context) {
  function accountOf(token: string) {
    return db.first<Account>`
      SELECT id, name, email, vault_secret, accounts.created_at, token_hash AS session_hash
      FROM sessions JOIN accounts ON accounts.id = account_id WHERE token_hash = ${sha256(token)}`;
  }

  return {
    accountOf,

    async start(accountId: number): Promise<Session> {
      const token = randomSecret();
      await db.run`
        INSERT INTO sessions (token_hash, account_id, created_at)
        VALUES (${sha256(token)}, ${accountId}, ${now()})`;
      const account = await accountOf(token);
      if (!account) throw new Error('The session ended as it began.');
      return { token, account };
    },

    end: (sessionHash: string) => db.run`DELETE FROM sessions WHERE token_hash = ${sessionHash}`,

    endAll: (accountId: number) => db.run`DELETE FROM sessions WHERE account_id = ${accountId}`,
  };
}

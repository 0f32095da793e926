import { HttpError } from '../core/errors';
import type { Context } from '../core/subject';

/** What the phone sealed. The server keeps it as it came and gives it back whole. */
export type Envelope = {
  encrypted_vault_blob: string;
  initialization_vector: string;
  key_salt: string;
  algorithm?: string;
};

/** In place of a sync time: the user chose to replace whatever is there. */
const ANY_VAULT = '*';

export function createVaultService({ db, now }: Context) {
  return {
    async sizeOf(accountId: number): Promise<number> {
      const vault = await db.first<{ bytes: number }>`
        SELECT pg_column_size(envelope) AS bytes FROM vaults WHERE account_id = ${accountId}`;
      return vault?.bytes ?? 0;
    },

    async pull(accountId: number) {
      const vault = await db.first<{ envelope: Envelope; synced_at: Date }>`
        SELECT envelope, synced_at FROM vaults WHERE account_id = ${accountId}`;
      if (!vault) throw new HttpError(404, 'No cloud backup found on your account.');
      return { ...vault.envelope, synced_at: vault.synced_at };
    },

    /**
     * Replaces the vault only if the phone has seen it, which it shows by naming its sync time. A
     * phone that names none has never synced, so it may only make the account's first vault.
     * Gives the new sync time, which is later than the last even within one millisecond.
     */
    async push(accountId: number, envelope: Envelope, lastSeen: string | undefined): Promise<Date> {
      const lastSeenAt = new Date(lastSeen ?? Number.NaN);
      const stored = await db.first<{ synced_at: Date }>`
        INSERT INTO vaults (account_id, envelope, synced_at)
        VALUES (${accountId}, ${JSON.stringify(envelope)}, ${now()})
        ON CONFLICT (account_id) DO UPDATE SET
          envelope = excluded.envelope,
          synced_at = greatest(excluded.synced_at, vaults.synced_at + interval '1 millisecond')
        WHERE ${lastSeen === ANY_VAULT}
          OR extract(epoch FROM vaults.synced_at) * 1000 = ${lastSeenAt.getTime() || null}
        RETURNING synced_at`;
      if (!stored) {
        throw new HttpError(412, 'Your cloud backup has changed since this phone last synced.');
      }
      return stored.synced_at;
    },
  };
}

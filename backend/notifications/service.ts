import { HttpError } from '../core/errors';
import type { Context } from '../core/subject';

const INBOX_SIZE = 50;

export type Notification = {
  /** Picks the icon: "partner_invite", "partner_connected", "reminder", "update" or "promotion". */
  type: string;
  title: string;
  body: string;
  /** A web address, or a screen such as "miravel://PartnerSharing". */
  action_url?: string;
  action_text?: string;
};

type PushRegistration = { push_token: string; platform: string; app_version: string; marketing_opt_in: boolean };

export function createNotificationService({ db, now }: Context) {
  return {
    /** Puts an entry into an account's inbox; other subjects call this. It goes with the account that it tells of. */
    notify: (
      accountId: number,
      { type, title, body, action_url, action_text }: Notification,
      aboutAccountId?: number,
    ) => db.run`
      INSERT INTO notifications (account_id, about_account_id, type, title, body, action_url, action_text, created_at)
      VALUES (${accountId}, ${aboutAccountId}, ${type}, ${title}, ${body}, ${action_url}, ${action_text}, ${now()})`,

    /** Takes back what an account was told of another. */
    withdraw: (accountId: number, type: string, aboutAccountId: number) => db.run`
      DELETE FROM notifications
      WHERE account_id = ${accountId} AND type = ${type} AND about_account_id = ${aboutAccountId}`,

    inbox: (accountId: number) => db.rows<Notification & { id: number; is_read: boolean; created_at: Date }>`
      SELECT id, type, title, body, action_url, action_text, is_read, created_at
      FROM notifications WHERE account_id = ${accountId} ORDER BY id DESC LIMIT ${INBOX_SIZE}`,

    async markRead(accountId: number, id: number) {
      const marked = await db.first`
        UPDATE notifications SET is_read = true WHERE account_id = ${accountId} AND id = ${id} RETURNING id`;
      if (!marked) throw new HttpError(404, 'There is no such notification.');
    },

    markAllRead: (accountId: number) => db.run`
      UPDATE notifications SET is_read = true WHERE account_id = ${accountId} AND NOT is_read`,

    /** A session has one push token, and a push token belongs to the session that named it last. */
    registerPushToken(sessionHash: string, { push_token, platform, app_version, marketing_opt_in }: PushRegistration) {
      return db.transaction(async () => {
        await db.run`DELETE FROM push_tokens WHERE session_hash = ${sessionHash} OR push_token = ${push_token}`;
        await db.run`
          INSERT INTO push_tokens (session_hash, push_token, platform, app_version, marketing_opt_in, updated_at)
          VALUES (${sessionHash}, ${push_token}, ${platform}, ${app_version}, ${marketing_opt_in}, ${now()})
          ON CONFLICT DO NOTHING`;
      });
    },
  };
}

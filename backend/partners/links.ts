import type { ReceivedPayload } from '@/partner/payload';
import { filterPayload } from '@/partner/permissions';
import type { AppLanguage } from '@/storage/types';
import type { Account } from '../accounts/sessions';
import { HttpError } from '../core/errors';
import { plainName } from '../core/plainName';
import { randomCode } from '../core/randomCode';
import type { Context } from '../core/subject';
import { createDailyShare } from '../mail/dailyShare';
import { createMailService, type Letter } from '../mail/service';
import { createNotificationService } from '../notifications/service';
import { invitationLetter } from './letters';
import type { Acceptance, Invitation, Permissions, SharedPayload } from './schema';

export type Link = {
  id: number;
  tracker_id: number;
  tracker_name: string;
  partner_id: number | null;
  partner_email: string;
  partner_name: string | null;
  relationship: string;
  invite_code: string;
  permissions: Permissions;
  auto_email_updates: boolean;
  shared_payload: SharedPayload | null;
  mode_changed_at: Date;
  last_synced_at: Date | null;
};

/** An address's, and those among them that one account may send. */
const INVITATIONS_PER_DAY = { toAddress: 5, fromOne: 2 };
const CODE_LENGTH = 8;

const OPEN_SHARING_SCREEN = { action_url: 'miravel://PartnerSharing', action_text: 'Open Partner Sharing' };
const INVITED = { type: 'partner_invite', title: 'Partner invitation', ...OPEN_SHARING_SCREEN };
const CONNECTED = { type: 'partner_connected', title: 'Partner connected', ...OPEN_SHARING_SCREEN };

export const isAccepted = (link: Link) => link.partner_id !== null;

/** All of a payload that may go through a link with these switches. */
export const sharedPart = (payload: SharedPayload | ReceivedPayload, permissions: Permissions) =>
  filterPayload(payload as ReceivedPayload, permissions);

/** What the outbox knows a link's letters by. */
export const envelopeOf = (link: Link, kind: Letter['kind']) => ({
  to: link.partner_email,
  aboutAccountId: link.tracker_id,
  kind,
});

/** The same answer whether a link doesn't exist or is somebody else's. */
export const noSuchLink = () => new HttpError(404, 'There is no such partner link.');

/** A link as both its parties may see it: never with the cycle. */
export function toConnection(link: Link) {
  // Until he has accepted, a stranger may have written it.
  const tracker_name = isAccepted(link) ? link.tracker_name : plainName(link.tracker_name);
  return {
    id: link.id,
    status: isAccepted(link) ? 'accepted' : 'pending',
    invite_code: isAccepted(link) ? undefined : link.invite_code,
    partner_email: link.partner_email,
    partner_name: link.partner_name ?? undefined,
    relationship: link.relationship,
    tracker_name,
    permissions: link.permissions,
    auto_email_updates: link.auto_email_updates,
    last_synced_at: link.last_synced_at ?? undefined,
    user: { name: tracker_name },
  };
}

function invitationMeant(
  { received, incoming }: Record<'received' | 'incoming', Link[]>,
  { invite_code, partner_sharing_id }: Acceptance,
): Link | undefined {
  if (invite_code !== undefined) return received.find((link) => link.invite_code === invite_code);
  if (partner_sharing_id !== undefined) return incoming.find(({ id }) => id === partner_sharing_id);
  const pending = incoming.filter((link) => !isAccepted(link));
  return pending.length === 1 ? pending[0] : undefined;
}

export function createLinkService(context: Context) {
  const { db, now } = context;
  const mail = createMailService(context);
  const notifications = createNotificationService(context);
  const share = createDailyShare(context);

  /** The links that an account is a party of, the oldest first. Every request finds its link among these. */
  async function linksOf({ id, email }: Account) {
    const links = await db.rows<Link & { is_declined: boolean }>`
      SELECT partner_links.*, accounts.name AS tracker_name, declined_trackers.account_id IS NOT NULL AS is_declined
      FROM partner_links JOIN accounts ON accounts.id = partner_links.tracker_id
      LEFT JOIN declined_trackers
        ON declined_trackers.tracker_id = partner_links.tracker_id AND declined_trackers.account_id = ${id}
      WHERE partner_links.tracker_id = ${id} OR partner_id = ${id} OR (partner_id IS NULL AND partner_email = ${email})
      ORDER BY partner_links.id`;
    const received = links.filter((link) => link.tracker_id !== id);
    return {
      all: links,
      outgoing: links.filter((link) => link.tracker_id === id),
      /** With those that she need not see again: from someone whom she has declined. */
      received,
      incoming: received.filter((link) => isAccepted(link) || !link.is_declined),
    };
  }

  const ownerOf = (email: string) => db.first<{ id: number }>`SELECT id FROM accounts WHERE email = ${email}`;

  /** Inviting an address again renews its invitation and keeps the code, which may have been passed on. */
  function saveInvitation(tracker: Account, invitation: Invitation) {
    const { partner_email, partner_name, relationship, permissions, shared_payload, mode_changed_at } = invitation;
    const payload = shared_payload && JSON.stringify(sharedPart(shared_payload, permissions));
    return db.first<Link>`
      INSERT INTO partner_links (tracker_id, partner_email, partner_name, relationship, invite_code, permissions,
                                 auto_email_updates, shared_payload, mode_changed_at, last_synced_at, created_at)
      VALUES (${tracker.id}, ${partner_email}, ${partner_name}, ${relationship}, ${randomCode(CODE_LENGTH)},
              ${JSON.stringify(permissions)}, ${invitation.auto_email_updates}, ${payload}, ${mode_changed_at},
              ${payload && now()}, ${now()})
      ON CONFLICT (tracker_id, partner_email) DO UPDATE
      SET partner_name = excluded.partner_name, relationship = excluded.relationship,
          permissions = excluded.permissions, auto_email_updates = excluded.auto_email_updates,
          shared_payload = excluded.shared_payload, last_synced_at = excluded.last_synced_at,
          mode_changed_at = greatest(partner_links.mode_changed_at, excluded.mode_changed_at)
      WHERE partner_links.partner_id IS NULL
      RETURNING *, ${tracker.name}::text AS tracker_name`;
  }

  /** Within the address's share, and never from someone whom its owner has declined. */
  async function mayHear(invited: { id: number } | undefined, { partner_email, tracker_id }: Link): Promise<boolean> {
    const declined =
      invited &&
      (await db.first`
        SELECT 1 FROM declined_trackers WHERE account_id = ${invited.id} AND tracker_id = ${tracker_id}`);
    const { fromOne, toAddress } = INVITATIONS_PER_DAY;
    return (
      !declined &&
      (await share.take(`invitations of ${tracker_id} to ${partner_email}`, fromOne)) &&
      (await share.take(`invitations to ${partner_email}`, toAddress))
    );
  }

  return {
    linksOf,

    /** The inviter isn't told whether anybody hears of it: he can always pass the code on himself. */
    async invite(tracker: Account, invitation: Invitation, language: AppLanguage): Promise<Link> {
      const to = invitation.partner_email;
      if (to === tracker.email) throw new HttpError(422, 'You cannot invite your own email address.');
      await share.forgetYesterday();
      return db.transaction(async () => {
        const link = await saveInvitation(tracker, invitation);
        if (!link) throw new HttpError(409, 'This partner is already connected with you.');
        const invited = await ownerOf(to);
        if (!(await mayHear(invited, link))) return link;

        const letter = invitationLetter(tracker.name, link.invite_code, language);
        await mail.send({ ...envelopeOf(link, 'invitation'), ...letter });
        if (invited) {
          const body = `${plainName(tracker.name)} has invited you to connect.`;
          await notifications.notify(invited.id, { ...INVITED, body }, tracker.id);
        }
        return link;
      });
    },

    /** Accepted once more, as after a lost answer, it gives the same link and changes nothing. */
    accept(partner: Account, acceptance: Acceptance): Promise<Link> {
      return db.transaction(async () => {
        const findMeant = async () => invitationMeant(await linksOf(partner), acceptance);
        const invitation = await findMeant();
        const accepted =
          invitation &&
          (await db.first<Omit<Link, 'tracker_name'>>`
            UPDATE partner_links SET partner_id = ${partner.id}
            WHERE id = ${invitation.id} AND partner_id IS NULL RETURNING *`);
        if (!accepted) {
          const earlier = await findMeant();
          if (earlier && isAccepted(earlier)) return earlier;
          throw new HttpError(404, 'No such invitation is open for your email address. Please check the code.');
        }
        await db.run`
          DELETE FROM declined_trackers WHERE account_id = ${partner.id} AND tracker_id = ${accepted.tracker_id}`;
        await notifications.withdraw(partner.id, INVITED.type, accepted.tracker_id);
        const body = `${accepted.partner_name || plainName(partner.name)} has accepted your invitation.`;
        await notifications.notify(accepted.tracker_id, { ...CONNECTED, body }, partner.id);
        return { ...invitation, ...accepted };
      });
    },

    /**
     * Either party may end a link. Whoever was invited and hasn't accepted declines the inviter instead, who isn't told:
     * his invitation stays as if nobody had answered.
     */
    async revoke(account: Account, linkId: number): Promise<void> {
      const link = (await linksOf(account)).all.find(({ id }) => id === linkId);
      if (!link) throw noSuchLink();
      const isDeclined = link.tracker_id !== account.id && !isAccepted(link);
      await db.transaction(async () => {
        if (isDeclined) {
          await db.run`
            INSERT INTO declined_trackers (account_id, tracker_id) VALUES (${account.id}, ${link.tracker_id})
            ON CONFLICT DO NOTHING`;
        } else {
          await db.run`DELETE FROM partner_links WHERE id = ${linkId}`;
        }
        await mail.withdraw(envelopeOf(link, 'invitation'));
        await mail.withdraw(envelopeOf(link, 'summary'));
        const partner = await ownerOf(link.partner_email);
        if (!partner) return;
        await notifications.withdraw(partner.id, INVITED.type, link.tracker_id);
        // A new phone of hers would show it, and she believe that he is back.
        if (!isDeclined) await notifications.withdraw(link.tracker_id, CONNECTED.type, partner.id);
      });
    },
  };
}

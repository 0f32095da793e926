import { utcDayOf } from '@/base/dates';
import type { ReceivedPayload } from '@/partner/payload';
import type { AppLanguage } from '@/storage/types';
import { sha256 } from '../accounts/secrets';
import type { Account } from '../accounts/sessions';
import { HttpError } from '../core/errors';
import type { Context } from '../core/subject';
import { createDailyShare } from '../mail/dailyShare';
import { createMailService } from '../mail/service';
import { isChangeOfPhase, languageOf, summaryLetter } from './letters';
import { createLinkService, envelopeOf, isAccepted, type Link, noSuchLink, sharedPart, toConnection } from './links';
import type { Push, SharedPayload, Summary } from './schema';

/** Automatic ones, through one link. Two phones that disagree, or a script, could change her phase all day. */
const SUMMARIES_PER_DAY = 5;

function closesSwitch(link: Link, push: Push): boolean {
  const were: Record<string, boolean> = { ...link.permissions, auto_email_updates: link.auto_email_updates };
  const named = Object.entries({ ...push.permissions, auto_email_updates: push.auto_email_updates });
  return named.some(([name, isOn]) => isOn === false && were[name] !== false);
}

/**
 * Its phone has missed that a pregnancy began or ended. It would take that back, or count on from an older period than he
 * does, and call her late after a loss. Whatever else it tells he goes on hearing, since the phone that knew may be lost.
 */
function isOutdated({ shared_payload: kept, mode_changed_at: told }: Link, cycle: SharedPayload, known: Date): boolean {
  if (known >= told) return false;
  if (Boolean(cycle.pregnancyMode) !== Boolean(kept?.pregnancyMode)) return true;
  const countedFrom = kept?.lastPeriodStartDate ?? utcDayOf(told);
  return !cycle.pregnancyMode && (cycle.lastPeriodStartDate ?? '') < countedFrom;
}

/** The kept cycle in its place would tell of the day on which her other phone last sent it. */
const missesMode = () => new HttpError(409, 'Your partner knows of a change of mode that this phone has missed.');

/** Passes a tracker's cycle on to her partners, in the app and by letter. */
export function createRelayService(context: Context) {
  const { db, now } = context;
  const mail = createMailService(context);
  const share = createDailyShare(context);
  const { linksOf } = createLinkService(context);

  /** Locked, or a request from her second phone could write back, or mail past, a switch that this one turns off. */
  const lockLinksOf = (tracker: Account) => db.rows<Link>`
    SELECT *, ${tracker.name}::text AS tracker_name FROM partner_links
    WHERE tracker_id = ${tracker.id} ORDER BY id FOR UPDATE`;

  const sendSummary = (link: Link, payload: ReceivedPayload, language: AppLanguage) =>
    mail.send({ ...envelopeOf(link, 'summary'), ...summaryLetter(link.tracker_name, payload, language) });

  async function pushThrough(link: Link, push: Push) {
    const permissions = { ...link.permissions, ...push.permissions };
    const wantsLetters = push.auto_email_updates ?? link.auto_email_updates;
    const { shared_payload: sent, mode_changed_at: known } = push;
    const payload = sent && !isOutdated(link, sent, known) ? sent : undefined;
    const before = link.shared_payload && sharedPart(link.shared_payload, permissions);
    const after = payload ? sharedPart(payload, permissions) : before;
    await db.run`
      UPDATE partner_links
      SET shared_payload = ${after && JSON.stringify(after)}, permissions = ${JSON.stringify(permissions)},
          mode_changed_at = greatest(mode_changed_at, ${payload ? known : null}::timestamptz),
          auto_email_updates = ${wantsLetters}, last_synced_at = ${payload ? now() : link.last_synced_at}
      WHERE id = ${link.id}`;

    const changesMode = Boolean(before?.pregnancyMode) !== Boolean(after?.pregnancyMode);
    if (changesMode || closesSwitch(link, push)) await mail.withdraw(envelopeOf(link, 'summary'));
    const isLetterDue = isAccepted(link) && wantsLetters && before && after && isChangeOfPhase(before, after);
    if (isLetterDue && (await share.take(`summaries through ${link.id}`, SUMMARIES_PER_DAY))) {
      await sendSummary(link, after, languageOf(payload ?? after));
    }
  }

  return {
    async push(tracker: Account, push: Push) {
      await share.forgetYesterday();
      return db.transaction(async () => {
        const links = await lockLinksOf(tracker);
        for (const link of links) await pushThrough(link, push);
        const { shared_payload: sent, mode_changed_at: known } = push;
        const missed = links
          .filter((link) => sent && isOutdated(link, sent, known))
          .map((link) => link.mode_changed_at);
        return {
          payload_hash: sha256(JSON.stringify(push)),
          synced_partners_count: links.filter(isAccepted).length,
          missed_change_at: missed.sort((a, b) => Number(b) - Number(a))[0],
        };
      });
    },

    /** Without an id, of the first link through which the account views somebody. */
    async status(account: Account, linkId: number | undefined, lastHash: string | undefined) {
      const { all, incoming } = await linksOf(account);
      const link = (linkId ? all.filter(({ id }) => id === linkId) : incoming).find(isAccepted);
      if (!link) throw noSuchLink();

      const { id, permissions, relationship, last_synced_at, shared_payload } = link;
      // Of the filtered payload: a hash of the whole would let the partner try out what is hidden.
      const payload_hash = sha256(JSON.stringify([id, shared_payload, permissions]));
      if (payload_hash === lastHash) return { not_modified: true, payload_hash };
      return {
        not_modified: false,
        partner_sharing: toConnection(link),
        tracker_name: shared_payload?.trackerName || link.tracker_name,
        shared_payload,
        payload_hash,
        permissions,
        last_synced_at,
        relationship,
      };
    },

    emailSummary(tracker: Account, summary: Summary): Promise<void> {
      const { cycle_data, target_email } = summary;
      return db.transaction(async () => {
        const accepted = (await lockLinksOf(tracker)).filter(isAccepted);
        const links = accepted.filter((link) => !target_email || link.partner_email === target_email);
        if (links.length === 0) {
          throw new HttpError(422, 'A summary goes only to a partner who has accepted your invitation.');
        }
        for (const link of links) {
          if (isOutdated(link, cycle_data, summary.mode_changed_at)) throw missesMode();
          await sendSummary(link, sharedPart(cycle_data, link.permissions), languageOf(cycle_data));
        }
      });
    },
  };
}

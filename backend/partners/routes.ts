import type { FastifyRequest } from 'fastify';
import { z } from 'zod';
import { signedIn } from '../accounts/signedIn';
import { languageFor } from '../core/hindi';
import { IdPath, parse, textField } from '../core/input';
import { requestLimit } from '../core/limits';
import { ok } from '../core/replies';
import type { Subject } from '../core/subject';
import { inEvenTime } from '../mail/evenTime';
import { createLinkService, toConnection } from './links';
import { migrations } from './migrations';
import { createRelayService } from './relay';
import { Acceptance, Invitation, Push, Summary } from './schema';

const StatusQuery = z.object({ last_hash: textField(200).optional() });

export const partners: Subject = {
  name: 'partners',
  migrations,
  routes(api, context) {
    const links = createLinkService(context);
    const relay = createRelayService(context);
    const limited = (max: number, minutes: number) => ({
      preHandler: requestLimit(api, context, { max, minutes, per: (request) => signedIn(request).id }),
    });

    api.get('/partner-sharing', async (request) => {
      const account = signedIn(request);
      const { outgoing, incoming } = await links.linksOf(account);
      const user = { id: account.id, name: account.name, email: account.email };
      return ok({ data: { outgoing: outgoing.map(toConnection), incoming: incoming.map(toConnection), user } });
    });

    // Whoever owns a domain has many accounts, each with ten invitations to strangers.
    const perCaller = requestLimit(api, context, { max: 100, minutes: 60 });
    const invites = { preHandler: [limited(10, 60).preHandler, perCaller] };
    api.post('/partner-sharing/invite', invites, async (request) => {
      const language = languageFor(request);
      const invitation = parse(Invitation, request.body);
      const link = toConnection(await inEvenTime(links.invite(signedIn(request), invitation, language)));
      const data = { invite_code: link.invite_code, email_sent: true, partner_sharing: link };
      return ok({ message: 'Your invitation is open. You can also pass on its code.', data });
    });

    api.post('/partner-sharing/accept', limited(10, 15), async (request) => {
      const link = await links.accept(signedIn(request), parse(Acceptance, request.body));
      return ok({ message: 'You are now connected.', data: { partner_sharing: toConnection(link) } });
    });

    api.post('/partner-sharing/sync-cycle', limited(120, 1), async (request) =>
      ok({ data: await relay.push(signedIn(request), parse(Push, request.body)) }),
    );

    api.get('/partner-sharing/cycle-status/:id?', async (request) => {
      const account = signedIn(request);
      const { id } = parse(IdPath.partial(), request.params);
      return ok({ data: await relay.status(account, id, parse(StatusQuery, request.query).last_hash) });
    });

    api.post('/partner-sharing/email-summary', limited(10, 60), async (request) => {
      await relay.emailSummary(signedIn(request), parse(Summary, request.body));
      return ok({ message: 'The summary is on its way.' });
    });

    async function revoke(request: FastifyRequest) {
      await links.revoke(signedIn(request), parse(IdPath, request.params).id);
      return ok({ message: 'The link has ended.' });
    }
    api.delete('/partner-sharing/:id', revoke);
    api.post('/partner-sharing/:id/revoke', revoke);
  },
};

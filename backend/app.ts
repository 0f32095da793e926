import rateLimit from '@fastify/rate-limit';
import fastify, { type FastifyInstance } from 'fastify';
import { API_PATH } from '@/base/config';
import { MINUTE_MS } from '@/base/dates';
import { recogniseAccounts } from './accounts/signedIn';
import { answerInHerLanguage } from './core/hindi';
import { acceptJson } from './core/json';
import { requestLimit } from './core/limits';
import { hearOut, notFound, ok, replyToErrors } from './core/replies';
import { boundBodies } from './core/room';
import type { Context } from './core/subject';
import { serveWebBuild, setBrowserRules } from './core/web';
import { migrate } from './database/migrate';
import { SUBJECTS } from './subjects';

/** For every route that doesn't name a `bodyLimit` of its own. */
const MAX_BODY_BYTES = 256 * 1024;

async function serveApi(api: FastifyInstance, context: Context) {
  await api.register(rateLimit, { global: false });
  api.addHook('onRequest', async (_request, reply) => {
    reply.header('Cache-Control', 'no-store');
  });
  answerInHerLanguage(api);
  // Generous, because a mobile carrier puts many phones behind one address.
  api.addHook('onRequest', requestLimit(api, context, { max: 600, minutes: 1 }));
  recogniseAccounts(api, context);
  acceptJson(api);

  api.get('/health', async () => {
    await context.db.run`SELECT 1`;
    return ok();
  });
  for (const subject of SUBJECTS) subject.routes(api, context);
  api.all('/*', notFound);
}

/** The whole server on an up-to-date database, ready to listen. */
export async function createApp(context: Context): Promise<FastifyInstance> {
  const { settings } = context;
  await migrate(context, SUBJECTS);

  const app = fastify({
    bodyLimit: MAX_BODY_BYTES,
    // Silence ends a connection soon. But a backup may take long to arrive over a slow one.
    connectionTimeout: 2 * MINUTE_MS,
    requestTimeout: 60 * MINUTE_MS,
    trustProxy: settings.trustedProxies,
  });
  // In this order: an answer lies in memory too while it waits for the rest of a body.
  boundBodies(app);
  hearOut(app);
  replyToErrors(app, context);
  await setBrowserRules(app, settings);
  await app.register((api) => serveApi(api, context), { prefix: API_PATH });
  await app.register((web) => serveWebBuild(web, settings));
  await app.ready();
  return app;
}

import type { FastifyInstance, FastifyRequest } from 'fastify';
import { HttpError } from '../core/errors';
import type { Context } from '../core/subject';
import { type Account, createSessionService } from './sessions';

declare module 'fastify' {
  interface FastifyRequest {
    /** Whose token came with the request, if a valid one did. */
    account: Account | undefined;
  }
}

function bearerToken(request: FastifyRequest): string | undefined {
  return request.headers.authorization?.match(/^Bearer (\S+)$/i)?.[1];
}

export function recogniseAccounts(api: FastifyInstance, context: Context) {
  const sessions = createSessionService(context);
  api.decorateRequest('account');
  api.addHook('onRequest', async (request) => {
    const token = bearerToken(request);
    if (token) request.account = await sessions.accountOf(token);
  });
}

/** The caller's account. Without one the request ends here with 401. */
export function signedIn(request: FastifyRequest): Account {
  if (!request.account) throw new HttpError(401, 'Please sign in to continue.');
  return request.account;
}

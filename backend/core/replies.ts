import { finished } from 'node:stream/promises';
import type { FastifyInstance } from 'fastify';
import { ignoreFailure } from '@/base/failures';
import { errorCode, HttpError, serverBusy } from './errors';
import { UNSTORABLE_CHARACTER } from './input';
import type { Context } from './subject';

/** The reply to a request that succeeded: `message`, `data` or fields of the endpoint's own. */
export function ok<Fields extends object>(fields?: Fields) {
  return { success: true, ...fields };
}

/** PostgreSQL's codes for text it can't hold, which is the sender's fault and not ours. */
const UNSTORABLE_TEXT = ['22021', '22P02', '22P05'];

/** And for a full disk, and a database that is read-only for now. */
const UNWRITABLE = ['53100', '25006'];

function asRefusal(error: unknown): HttpError | undefined {
  if (error instanceof HttpError) return error;
  const code = errorCode(error) ?? '';
  if (UNSTORABLE_TEXT.includes(code)) return new HttpError(422, UNSTORABLE_CHARACTER);
  if (UNWRITABLE.includes(code)) return serverBusy(error);
  const status = error instanceof Error && 'statusCode' in error ? Number(error.statusCode) : 500;
  if (status === 413) return new HttpError(413, 'The request is too large.');
  return status < 500 ? new HttpError(status, 'The request could not be read.') : undefined;
}

/** Gives every failure the same form: `success` false, a `message` and perhaps `errors`. */
export function replyToErrors(app: FastifyInstance, { log }: Context) {
  app.setErrorHandler((error, request, reply) => {
    const refusal = asRefusal(error);
    if (!refusal || refusal.cause) {
      const fault = refusal?.cause ?? error;
      // The stack alone: a database error also carries the values of its statement.
      const trace = fault instanceof Error ? fault.stack : 'no error was given';
      log.error(`${request.method} ${request.routeOptions.url} failed: ${trace}`);
    }
    const { status, message, details } =
      refusal ?? new HttpError(500, 'Something went wrong on our side. Please try again.');
    if (details.retryAfterSeconds) reply.header('Retry-After', details.retryAfterSeconds);
    return reply.code(status).send({ success: false, message, errors: details.errors });
  });
}

/**
 * Answers a request only once its body is in, also one that nobody wants; it may take as long as any other. Hung up on
 * in the middle of it, a proxy takes the server for dead and sends nobody there, and a phone never sees the answer.
 */
export function hearOut(app: FastifyInstance) {
  app.addHook('onSend', async ({ raw }) => {
    if (!raw.complete) await finished(raw.resume()).catch(ignoreFailure);
  });
}

export function notFound(): never {
  throw new HttpError(404, 'There is nothing at this address.');
}

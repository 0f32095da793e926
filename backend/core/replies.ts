import type { FastifyInstance } from 'fastify';
import { errorCode, HttpError } from './errors';
import { UNSTORABLE_CHARACTER } from './input';
import type { Context } from './subject';

/** The reply to a request that succeeded: `message`, `data` or fields of the endpoint's own. */
export function ok<Fields extends object>(fields?: Fields) {
  return { success: true, ...fields };
}

/** PostgreSQL's codes for text it can't hold, which is the sender's fault and not ours. */
const UNSTORABLE_TEXT = ['22021', '22P02', '22P05'];

function asRefusal(error: unknown): HttpError | undefined {
  if (error instanceof HttpError) return error;
  if (UNSTORABLE_TEXT.includes(errorCode(error) ?? '')) {
    return new HttpError(422, UNSTORABLE_CHARACTER);
  }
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

export function notFound(): never {
  throw new HttpError(404, 'There is nothing at this address.');
}

import { randomInt } from 'node:crypto';

/** Something the operator has to put right. Its message is the one line the server stops with. */
export class StartupError extends Error {}

type Details = { errors?: Record<string, string[]>; retryAfterSeconds?: number };

/** A refusal whose message is fit to be shown in the app. Any other error becomes a bare 500. */
export class HttpError extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly details: Details = {},
    options?: ErrorOptions,
  ) {
    super(message, options);
  }
}

/**
 * There is no room for the request now, and nothing of it has been done: the app sends it again by itself. A `cause`
 * is a fault of ours, for the log.
 */
export function serverBusy(cause?: unknown): HttpError {
  // Not all at the same moment.
  const details = { retryAfterSeconds: randomInt(2, 10) };
  return new HttpError(503, 'Our server is busy. Please try again in a moment.', details, { cause });
}

/** The code of a system, Fastify or PostgreSQL error, such as "EADDRINUSE" or "23505". */
export function errorCode(error: unknown): string | undefined {
  return error instanceof Error && 'code' in error ? String(error.code) : undefined;
}

export function errorMessage(error: unknown): string {
  return (error instanceof Error && error.message) || errorCode(error) || String(error);
}

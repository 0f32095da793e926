/** Something the operator has to put right. Its message is the one line the server stops with. */
export class StartupError extends Error {}

type Details = { errors?: Record<string, string[]>; retryAfterSeconds?: number };

/** A refusal whose message is fit to be shown in the app. Any other error becomes a bare 500. */
export class HttpError extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly details: Details = {},
  ) {
    super(message);
  }
}

/** The code of a system, Fastify or PostgreSQL error, such as "EADDRINUSE" or "23505". */
export function errorCode(error: unknown): string | undefined {
  return error instanceof Error && 'code' in error ? String(error.code) : undefined;
}

export function errorMessage(error: unknown): string {
  return (error instanceof Error && error.message) || errorCode(error) || String(error);
}

/** For work that the app can do without. */
export function ignoreFailure(): undefined {}

/**
 * For the phone's own services, whose messages are written for programmers. Without one, each screen says in its own
 * words what it couldn't do.
 */
export function withoutWords(cause: unknown): never {
  throw new Error('', { cause });
}

/** For caches: the app goes on with what it holds in memory. */
export function logFailure(prefix: string): (error: unknown) => void {
  return (error) => console.error(prefix, error);
}

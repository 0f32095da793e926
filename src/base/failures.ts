/** For work that the app can do without. */
export function ignoreFailure(): undefined {}

/** For caches: the app goes on with what it holds in memory. */
export function logFailure(prefix: string): (error: unknown) => void {
  return (error) => console.error(prefix, error);
}

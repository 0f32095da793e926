/** A whole number from 0 up to, but without, `bound`. */
export const randomBelow = (bound: number): number => Math.floor(Math.random() * bound);

/** Digits and lower-case letters for ids. Guessable, so never for a secret. */
export function randomBase36(length: number): string {
  return Array.from({ length }, () => randomBelow(36).toString(36)).join('');
}

/** Digits and lower-case letters for ids. Guessable, so never for a secret. */
export function randomBase36(length: number): string {
  return Array.from({ length }, () => Math.floor(Math.random() * 36).toString(36)).join('');
}

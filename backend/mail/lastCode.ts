/** For tests: the six-digit code that someone who got these letters would type. */
export function lastCodeIn(letters: { body: string }[]): string {
  const code = letters.flatMap(({ body }) => body.match(/(?<=Your code is |आपका कोड )\d{6}/) ?? []).at(-1);
  if (!code) throw new Error('No code was sent to this address.');
  return code;
}

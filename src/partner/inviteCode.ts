/** An invite code as it is sent; nothing for a text that is too short to be one. */
export function inviteCodeIn(text: string, shortest = 6): string | undefined {
  const code = text.trim().toUpperCase();
  return code.length >= shortest ? code : undefined;
}

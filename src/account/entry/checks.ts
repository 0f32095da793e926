// What every account form asks of its fields. Each form has its own words for a refusal.

export const CODE_LENGTH = 6;
const SHORTEST_PASSWORD = 6;

export const looksLikeEmail = (text: string): boolean => text.includes('@');

/** Blanks count: a password is sent as it was typed. */
export const isLongEnoughPassword = (password: string): boolean => password.length >= SHORTEST_PASSWORD;

export const isWholeCode = (code: string): boolean => code.trim().length === CODE_LENGTH;

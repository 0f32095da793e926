export type Wording = { en: string; hi: string };

export const ANONYMOUS_USER: Wording = { en: 'Miravel User', hi: 'मिरावेल उपयोगकर्ता' };

/** The lines that apply, as an English and a Hindi list that are paired by position. */
export function pairedLists(lines: (Wording | false | undefined)[]): { en: string[]; hi: string[] } {
  const applying = lines.flatMap((line) => line || []);
  return { en: applying.map(({ en }) => en), hi: applying.map(({ hi }) => hi) };
}

import type { Bilingual } from '@/base/text';

export const ANONYMOUS_USER: Bilingual = { en: 'Miravel User', hi: 'मिरावेल उपयोगकर्ता' };

/** The lines that apply, as an English and a Hindi list that are paired by position. */
export function pairedLists(lines: (Bilingual | false | undefined)[]): { en: string[]; hi: string[] } {
  const applying = lines.flatMap((line) => line || []);
  return { en: applying.map(({ en }) => en), hi: applying.map(({ hi }) => hi) };
}

import type { Bilingual } from '@/base/text';

export const ANONYMOUS_USER: Bilingual = { en: 'Miravel User', hi: 'मिरावेल उपयोगकर्ता' };

export const PREGNANCY: Bilingual = { en: 'Pregnancy', hi: 'गर्भावस्था' };

/** The lines that apply, as an English and a Hindi list that are paired by position. */
export function pairedLists(lines: (Bilingual | false | undefined)[]): { en: string[]; hi: string[] } {
  const applying = lines.flatMap((line) => line || []);
  return { en: applying.map(({ en }) => en), hi: applying.map(({ hi }) => hi) };
}

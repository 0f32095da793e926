/** The first character, whole: an emoji takes two UTF-16 units, and half of one shows as a broken box. */
export const firstCharacter = (text: string): string => Array.from(text)[0] ?? '';

/** The first letters of the first and the last word; "M" for a blank name. */
export function initialsOf(name: string): string {
  const [first, ...others] = name.split(/\s+/).filter(Boolean);
  return first ? (firstCharacter(first) + firstCharacter(others.at(-1) ?? '')).toUpperCase() : 'M';
}

export const padTwo = (value: number): string => String(value).padStart(2, '0');

/** "1 glass", "2 glasses". English only: the Hindi nouns that are counted here don't change. */
export const countOf = (count: number, one: string, many = `${one}s`): string => `${count} ${count === 1 ? one : many}`;

export const dayCount = (days: number): string => countOf(days, 'day');

/** The number that a stored text begins with; 0 when it begins with none. */
export const wholeNumberIn = (text: string | null | undefined): number => Number.parseInt(text ?? '', 10) || 0;

/** A Hindi keyboard may write 54 as "५४". */
export const withLatinDigits = (text: string): string =>
  text.replace(/[०-९]/g, (digit) => String(digit.charCodeAt(0) - '०'.charCodeAt(0)));

/** One text in both languages. */
export type Bilingual = { en: string; hi: string };

/** For a field from outside that should be a text; anything else counts as the empty one. */
export const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

/** "pelvic_pain" as "Pelvic Pain". */
export const titleOfKey = (key: string): string =>
  key
    .split('_')
    .filter(Boolean)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');

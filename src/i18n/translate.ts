import { en, type TranslationKey } from '@/i18n/en';
import { hi } from '@/i18n/hi';

export type TranslationParams = Record<string, string | number>;

export const translations = { en, hi };

function entryOf(table: Record<string, string>, key: string): string | undefined {
  return Object.hasOwn(table, key) ? table[key] : undefined;
}

/** Never fails: a text that Hindi lacks is English, and an unknown key shows its last segment. */
export function translate(
  language: string,
  key: TranslationKey | (string & {}),
  params: TranslationParams = {},
): string {
  const table = language === 'hi' ? translations.hi : translations.en;
  const lastSegment = key.slice(key.lastIndexOf('.') + 1);
  let text = entryOf(table, key) || entryOf(translations.en, key) || lastSegment || key;

  // Cut and joined, because `replace` would read a "$&" in the value as a pattern.
  for (const [name, value] of Object.entries(params)) {
    text = text
      .split(`{{${name}}}`)
      .flatMap((piece) => piece.split(`{${name}}`))
      .join(String(value));
  }
  return text;
}

/*
 * Prepares the top cards of the information pages, one for the app itself and one for legal texts,
 * on a shared emblem. Both hooks return plain props in the current language and draw nothing.
 * longDate supplies the legal pages with dates in both languages, so the choice of language can
 * wait until a hook runs.
 */
import type { ImageSourcePropType } from 'react-native';
import { APP_VERSION } from '@/base/config';
import { type DateKey, formatDate } from '@/base/dates';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { HeroCardProps } from '@/ui/page/SettingsPieces';

/**
 * The bundler finds assets by reading the source, so this path has to stay a literal string.
 */
const LOGO: ImageSourcePropType = require('../../../assets/logo.png');
/**
 * The const assertion keeps 'circle' and 'text' as literal types; widened to string, they might
 * not fit the card's props when spread.
 */
const EMBLEM = { logoSource: LOGO, logoShape: 'circle', badgeStyle: 'text' } as const;

/**
 * Formats a day in both languages at once without needing a hook, so it can also be used for
 * constants at module level. '2026-01-01' gives '1 January 2026' in English.
 */
export const longDate = (day: DateKey): Bilingual => ({
  en: formatDate(day, 'd MMMM yyyy'),
  hi: formatDate(day, 'd MMMM yyyy', 'hi'),
});

export function useAppHero(): HeroCardProps {
  const { pick } = useLanguage();
  return {
    ...EMBLEM,
    title: 'Miravel Care',
    subtitle: pick('Private Health Companion', 'प्राइवेट हेल्थ कंपेनियन'),
    badgeText: pick(`VERSION ${APP_VERSION} · STABLE`, `संस्करण ${APP_VERSION} · स्थिर`),
  };
}

export function useLegalHero(title: string, effective: Bilingual, body: Bilingual): HeroCardProps {
  const { pick, language } = useLanguage();
  // Only the English date is put in capitals, to match its label, as in 'EFFECTIVE: 1 JANUARY
  // 2026'. Devanagari has no upper case, so the Hindi one is used as it is.
  const badgeText = pick(`EFFECTIVE: ${effective.en.toUpperCase()}`, `प्रभावी: ${effective.hi}`);
  return { ...EMBLEM, title, badgeText, body: body[language] };
}

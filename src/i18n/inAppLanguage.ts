import type { Bilingual } from '@/base/text';
import { isHindiTypographyActive } from '@/theme/typography';

/** For messages of the app's own, made where no hook is at hand. */
export const inAppLanguage = ({ en, hi }: Bilingual): string => (isHindiTypographyActive() ? hi : en);

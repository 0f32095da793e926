import type { Bilingual } from '@/base/text';

/** It names the code, so that she can write it down. */
export const copyRefused = (code: string): Bilingual => ({
  en: `Couldn't copy the code: ${code}`,
  hi: `कोड कॉपी नहीं हो सका: ${code}`,
});

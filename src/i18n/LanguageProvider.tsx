import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { ignoreFailure } from '@/base/failures';
import type { TranslationKey } from '@/i18n/en';
import { type TranslationParams, translate } from '@/i18n/translate';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage } from '@/storage/types';
import { createChoiceGuard } from '@/theme/choiceGuard';
import { setAppTypographyLanguage } from '@/theme/typography';

export type LanguageContextValue = {
  language: AppLanguage;
  isHi: boolean;
  setLanguage: (language: AppLanguage) => void;
  t: (key: TranslationKey, params?: TranslationParams) => string;
  /** The one of an English and Hindi pair that is in force. */
  pick: <T>(en: T, hi: T) => T;
  /** False until the stored language has been read. The splash waits for it. */
  isReady: boolean;
};

function textsIn(language: AppLanguage): Omit<LanguageContextValue, 'setLanguage' | 'isReady'> {
  const isHi = language === 'hi';
  return {
    language,
    isHi,
    t: (key, params) => translate(language, key, params),
    pick: (en, hi) => (isHi ? hi : en),
  };
}

const LanguageContext = createContext<LanguageContextValue>({
  ...textsIn('en'),
  setLanguage: () => {},
  isReady: true,
});

/** Tells a browser which voice and which fonts the page needs. */
function setPageLanguage(language: AppLanguage): void {
  // biome-ignore lint/style/noRestrictedGlobals: only in a browser
  if (Platform.OS === 'web') document.documentElement.lang = language;
}

export function LanguageProvider({ children }: { children?: ReactNode }) {
  const [language, setShownLanguage] = useState<AppLanguage>('en');
  const [isReady, setIsReady] = useState(false);
  const [guard] = useState(createChoiceGuard);

  // Read once: a language that a restore brings changes the texts at the next start.
  useEffect(() => {
    // Notices only give a failed read another chance.
    const stopListening = StorageService.subscribe(read);
    async function read() {
      const stillCounts = guard.beginRead();
      const profile = await StorageService.readProfile().catch(ignoreFailure);
      if (profile !== undefined) stopListening();
      if (stillCounts() && profile?.language) {
        // A backup may hold any text here, and the screens look their tables up by it.
        setShownLanguage(profile.language === 'hi' ? 'hi' : 'en');
        setAppTypographyLanguage(profile.language);
      }
      setIsReady(true);
    }
    read();
    return stopListening;
  }, [guard]);

  useEffect(() => setPageLanguage(language), [language]);

  function setLanguage(chosen: AppLanguage) {
    setShownLanguage(chosen);
    setAppTypographyLanguage(chosen);
    guard.save(() => StorageService.updateProfile((profile) => ({ ...profile, language: chosen })));
  }

  const value = { ...textsIn(language), setLanguage, isReady };
  return <LanguageContext.Provider value={value}>{children}</LanguageContext.Provider>;
}

/** Outside a provider everything is English. */
export function useLanguage(): LanguageContextValue {
  return useContext(LanguageContext);
}

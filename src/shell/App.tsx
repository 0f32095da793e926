import { type ReactNode, useEffect, useState } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { LanguageProvider } from '@/i18n/LanguageProvider';
import { PetCompanionProvider } from '@/pet/PetCompanionProvider';
import { fonts } from '@/platform/fonts';
import { initializeAdMob } from '@/rewards/ads/adNetwork';
import { ThemeProvider, useTheme } from '@/theme/ThemeProvider';
import { markAppFontsLoaded } from '@/theme/typography';
import { UIKitProvider } from '@/theme/UIKitProvider';
import { CustomPopupProvider } from '@/ui/CustomPopupProvider';
import { MainApp } from './MainApp';
import { RootErrorBoundary } from './RootErrorBoundary';
import { Splash } from './Splash';

const LONGEST_FONT_WAIT_MS = 450;

export function App() {
  const [isWaitingForFonts, setWaitingForFonts] = useState(true);

  useEffect(() => {
    const goOn = () => setWaitingForFonts(false);
    const timer = setTimeout(goOn, LONGEST_FONT_WAIT_MS);
    fonts
      .load()
      .then(() => markAppFontsLoaded(true))
      .then(goOn, goOn);
    initializeAdMob();
    return () => clearTimeout(timer);
  }, []);

  if (isWaitingForFonts) return <Splash background="#F5F2F4" />;
  return (
    <RootErrorBoundary>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <ThemeProvider>
          <UIKitThemeBridge>
            <LanguageProvider>
              <CustomPopupProvider>
                <PetCompanionProvider>
                  <MainApp />
                </PetCompanionProvider>
              </CustomPopupProvider>
            </LanguageProvider>
          </UIKitThemeBridge>
        </ThemeProvider>
      </SafeAreaProvider>
    </RootErrorBoundary>
  );
}

export function UIKitThemeBridge({ children }: { children: ReactNode }) {
  const { isDark, themeMode } = useTheme();
  return (
    <UIKitProvider mode={isDark ? 'dark' : 'light'} themeMode={themeMode}>
      {children}
    </UIKitProvider>
  );
}

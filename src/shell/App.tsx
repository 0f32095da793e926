/*
 * Mounts the app: a splash stays up until the fonts have loaded, failed or run out of time, and
 * then the nested providers appear around the main app. The order of nesting matters, since a
 * component can read a context only from a provider above it. The error boundary is outermost, so
 * it can catch render errors from the providers too.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { initializeAdMob } from '@/ads/adNetwork';
import { LanguageProvider } from '@/i18n/LanguageProvider';
import { PetCompanionProvider } from '@/pet/PetCompanionProvider';
import { fonts } from '@/platform/fonts';
import { ThemeProvider, useTheme } from '@/theme/ThemeProvider';
import { markAppFontsLoaded } from '@/theme/typography';
import { UIKitProvider } from '@/theme/UIKitProvider';
import { CustomPopupProvider } from '@/ui/overlays/CustomPopupProvider';
import { MainApp } from './MainApp';
import { RootErrorBoundary } from './RootErrorBoundary';
import { Splash } from './Splash';

const LONGEST_FONT_WAIT_MS = 450;

/** A browser has no metrics ahead, and without any the provider draws an empty frame until it has measured. */
const UNMEASURED = { insets: { top: 0, right: 0, bottom: 0, left: 0 }, frame: { x: 0, y: 0, width: 0, height: 0 } };

export function App() {
  const [isWaitingForFonts, setWaitingForFonts] = useState(true);

  useEffect(() => {
    const goOn = () => setWaitingForFonts(false);
    // Whichever comes first ends the wait: fonts that settle after 120 ms end it then, while a
    // load that hangs ends it at 450 ms. The later call sets the same false again and changes
    // nothing.
    const timer = setTimeout(goOn, LONGEST_FONT_WAIT_MS);
    // A failed load skips markAppFontsLoaded and still goes on, as goOn handles both outcomes; a
    // load that succeeds after the timer still marks the fonts.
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
      <SafeAreaProvider initialMetrics={initialWindowMetrics ?? UNMEASURED}>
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

/**
 * Has to stand below ThemeProvider, whose theme it hands on to the UI kit's own provider.
 */
export function UIKitThemeBridge({ children }: { children: ReactNode }) {
  const { isDark, themeMode } = useTheme();
  return (
    <UIKitProvider mode={isDark ? 'dark' : 'light'} themeMode={themeMode}>
      {children}
    </UIKitProvider>
  );
}

import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { StorageService } from '@/storage/storageService';
import { type AppTheme, createTheme } from '@/theme/appTheme';
import { createChoiceGuard } from '@/theme/choiceGuard';
import { type FestivalAnimationType, FestivalService } from '@/theme/festivals';
import type { ThemeColors, ThemeMode } from '@/theme/themes';

export type ThemeContextValue = {
  themeMode: ThemeMode;
  isDark: boolean;
  colors: ThemeColors;
  theme: AppTheme;
  setThemeMode: (mode: ThemeMode) => void;
  festivalEffectsEnabled: boolean;
  setFestivalEffectsEnabled: (enabled: boolean) => void;
  festivalAnimationType: FestivalAnimationType;
  isSnowActive: boolean;
  /** False until the stored theme has been read. The splash waits for it, so pink never flashes. */
  isReady: boolean;
};

const ThemeContext = createContext<ThemeContextValue | null>(null);

/** The profile's theme: follows every change of the store, and writes a choice back. */
function useStoredTheme() {
  const [theme, setTheme] = useState(() => createTheme('pink'));
  const [isReady, setIsReady] = useState(false);
  const [guard] = useState(createChoiceGuard);

  useEffect(() => {
    async function read() {
      const stillCounts = guard.beginRead();
      const mode = (await StorageService.getProfile())?.theme;
      if (!stillCounts()) return;
      if (mode) setTheme(switchTo(mode));
      setIsReady(true);
    }
    read();
    return StorageService.subscribe(read);
  }, [guard]);

  function setThemeMode(mode: ThemeMode) {
    setTheme(switchTo(mode));
    setIsReady(true);
    guard.save(() => StorageService.updateProfile((profile) => ({ ...profile, theme: mode })));
  }

  return { theme, isReady, setThemeMode };
}

/** Keeps the record while the mode stays, so that a change notice alone repaints nothing. */
function switchTo(mode: ThemeMode) {
  return (current: AppTheme) => (current.mode === mode ? current : createTheme(mode));
}

/** Looked up at the start and at each change of theme. */
function useFestivalEffects(themeMode: ThemeMode) {
  const [enabled, setEnabled] = useState(true);
  const [animationType, setAnimationType] = useState<FestivalAnimationType>('none');
  const [guard] = useState(createChoiceGuard);

  useEffect(() => {
    let isLatest = true;
    const switchStillCounts = guard.beginRead();
    Promise.all([FestivalService.getActiveEvent(themeMode), FestivalService.areEffectsEnabled()]).then(
      ([event, storedSwitch]) => {
        if (!isLatest) return;
        if (switchStillCounts()) setEnabled(storedSwitch);
        setAnimationType(event?.animationType ?? (themeMode === 'christmas' ? 'snow_skyshoot' : 'none'));
      },
    );
    return () => {
      isLatest = false;
    };
  }, [themeMode, guard]);

  function setFestivalEffectsEnabled(flag: boolean) {
    setEnabled(flag);
    guard.save(() => FestivalService.setEffectsEnabled(flag));
  }

  return {
    festivalEffectsEnabled: enabled,
    setFestivalEffectsEnabled,
    festivalAnimationType: animationType,
    isSnowActive: enabled && (animationType === 'snow_skyshoot' || themeMode === 'christmas'),
  };
}

export function ThemeProvider({ children }: { children?: ReactNode }) {
  const { theme, isReady, setThemeMode } = useStoredTheme();
  const festivalEffects = useFestivalEffects(theme.mode);
  const value = {
    themeMode: theme.mode,
    isDark: theme.isDark,
    colors: theme.colors,
    theme,
    setThemeMode,
    ...festivalEffects,
    isReady,
  };
  return <ThemeContext.Provider value={value}>{children}</ThemeContext.Provider>;
}

export function useTheme(): ThemeContextValue {
  const value = useContext(ThemeContext);
  if (!value) throw new Error('useTheme must be used within ThemeProvider');
  return value;
}

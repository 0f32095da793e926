/*
 * Shows the last page of the questionnaire, where a tap on a theme dresses the whole app in it at
 * once. The choice is also written to form.themeChoice, which ticks the row and is applied again
 * by the cycle page if she goes back and forward. handleFinish then ends the questionnaire.
 */
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { MiravelThemes, type ThemeMode } from '@/theme/themes';
import { handleFinish } from '../endings';
import { useOnboarding } from '../flow';
import { PageButtons, StepButton } from '../parts/buttons';
import { ChoiceRow } from '../parts/ChoiceRow';
import { StepIntro } from '../parts/texts';

/**
 * The order here is the order on screen. Each mode also has to be a key of MiravelThemes, from
 * which Swatch takes its colours.
 */
const THEMES = [
  { mode: 'pink', title: 'Pink Theme' },
  { mode: 'light', title: 'Light Theme' },
  { mode: 'dark', title: 'Dark Theme' },
  { mode: 'purple', title: 'Purple Theme' },
  { mode: 'lavender', title: 'Lavender Theme' },
] as const;

export function ThemePage() {
  const { form, flow } = useOnboarding();
  const { setThemeMode } = useTheme();
  const { pick } = useLanguage();

  // Both writes are needed: the form alone would move the tick without changing the colours, and
  // the theme alone would leave the tick on the former row.
  function preview(themeChoice: ThemeMode) {
    flow.change({ themeChoice });
    setThemeMode(themeChoice);
  }

  return (
    <>
      <StepIntro title={pick('Choose Your Theme', 'अपनी पसंदीदा थीम चुनें')} />
      <View accessibilityRole="radiogroup" className="gap-2.5">
        {THEMES.map(({ mode, title }) => (
          <ChoiceRow
            key={mode}
            title={title}
            picture={<Swatch mode={mode} />}
            isChosen={mode === form.themeChoice}
            onPress={() => preview(mode)}
          />
        ))}
      </View>
      <PageButtons onBack={() => flow.change({ questionStep: 2 })}>
        <StepButton label={pick('Get Started', 'शुरू करें')} busy={form.finishBusy} onPress={() => handleFinish(flow)} />
      </PageButtons>
    </>
  );
}

/** The theme's colour on its own background. */
function Swatch({ mode }: { mode: ThemeMode }) {
  // Read from the table and not from useTheme, so each swatch keeps its own colours whichever
  // theme is active.
  const { primary, background, border } = MiravelThemes[mode];
  return (
    <View className="rounded-full border p-[5px]" style={{ backgroundColor: background, borderColor: border }}>
      <View className="h-5 w-5 rounded-full" style={{ backgroundColor: primary }} />
    </View>
  );
}

/*
 * Lets the user pick the language and the theme and turn vibration on or off, with each change
 * applied at once and no save button. Language and theme live in their providers, so a choice
 * renders this screen again in its new words or colours; the vibration switch keeps a local copy
 * next to the Haptics setting. Both lists draw their options through ChoiceRow, which makes them
 * radio buttons inside a radiogroup.
 */
import { Palette, Smartphone } from 'lucide-react-native';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { AppLanguage } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { MiravelThemes } from '@/theme/themes';
import { useAccent } from '@/theme/useAccent';
import { ToggleRow } from '@/ui/controls/ToggleRow';
import { Touchable } from '@/ui/controls/Touchable';
import { IconTile } from '@/ui/display/IconTile';
import { SelectionIndicator } from '@/ui/display/SelectionIndicator';
import { useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { Haptics } from '@/ui/motion/haptics';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { RowGroup } from '@/ui/page/RowGroup';
import { SettingsNavRow } from '@/ui/page/SettingsPieces';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { Swatches } from './appearance/Swatches';
import { APPEARANCE_THEME_OPTIONS, shortThemeName } from './appearance/themeOptions';

/**
 * The names are written in their own language and do not go through pick, so a reader can find
 * hers whatever the app is set to. The subLabel helps those who cannot read the script.
 */
export const LANGUAGE_OPTIONS: readonly { code: AppLanguage; badge: string; name: string; subLabel?: string }[] = [
  { code: 'en', badge: 'EN', name: 'English' },
  { code: 'hi', badge: 'HI', name: 'हिन्दी', subLabel: 'Hindi' },
];

/**
 * Indexed by the language just chosen, so the message appears in the new one.
 */
const LANGUAGE_CHANGED = { en: 'Language changed to English.', hi: 'भाषा बदलकर हिंदी कर दी गई है।' };

export function LanguageAppearanceScreen({ onBack, onNavigate }: Pick<ScreenNavigationProps, 'onBack' | 'onNavigate'>) {
  const { language, isHi, setLanguage, t, pick } = useLanguage();
  const { themeMode, setThemeMode, colors } = useTheme();
  const toast = useToast();
  // Seeded from Haptics on the first render and from then on changed by handleToggleHaptics, so
  // the switch can move without waiting for the setting.
  const [vibrates, setVibrates] = useState(Haptics.isEnabled);

  function chooseLanguage(code: AppLanguage) {
    setLanguage(code);
    // The pick of this render still belongs to the language before the switch, hence the lookup by
    // code.
    toast.success(LANGUAGE_CHANGED[code]);
  }

  // The order matters. The switch moves first, then the setting is awaited, and only after that
  // comes the sample pulse, so that it runs with vibration already enabled. Turning it off gives
  // no pulse. The row itself has haptic="none", which leaves this pulse as the single one.
  async function handleToggleHaptics(isOn: boolean) {
    setVibrates(isOn);
    await Haptics.setEnabled(isOn);
    if (isOn) Haptics.medium();
    toast.info(isOn ? pick('Vibration enabled', 'वाइब्रेशन चालू') : pick('Vibration disabled', 'वाइब्रेशन बंद'));
  }

  return (
    <Page title={t('settings.languageAppearance')} onBack={onBack} toast={toast} className="gap-5">
      <Animated3DEntrance delay={40} distance={14}>
        <RowGroup label={pick('Language', 'भाषा')} badgeText={language.toUpperCase()} accessibilityRole="radiogroup">
          {LANGUAGE_OPTIONS.map(({ code, badge, ...names }) => (
            <ChoiceRow
              key={code}
              {...names}
              tile={<LanguageTile badge={badge} isSelected={code === language} />}
              isSelected={code === language}
              onPress={() => chooseLanguage(code)}
            />
          ))}
        </RowGroup>
      </Animated3DEntrance>

      <Animated3DEntrance delay={110} distance={14} className="gap-3">
        <RowGroup
          label={pick('Theme', 'थीम')}
          badgeText={shortThemeName(themeMode, isHi)}
          accessibilityRole="radiogroup"
        >
          {APPEARANCE_THEME_OPTIONS.map(({ id, icon, nameEn, nameHi }) => {
            // These are the colours of the theme on offer and not of the active one, so each row
            // previews its own look. Just the ring around the swatches comes from the active
            // theme, to suit the page it stands on.
            const { primary, primaryLight, background } = MiravelThemes[id];
            return (
              <ChoiceRow
                key={id}
                name={pick(nameEn, nameHi)}
                tile={<IconTile icon={icon} tone={primary} background={primaryLight} />}
                isSelected={id === themeMode}
                onPress={() => setThemeMode(id)}
              >
                <Swatches fills={[primary, primaryLight, background]} ringColor={colors.border} />
              </ChoiceRow>
            );
          })}
        </RowGroup>
        <RowGroup>
          <SettingsNavRow icon={Palette} label={t('themeScreenTitle')} onPress={() => onNavigate('Theme')} />
        </RowGroup>
      </Animated3DEntrance>

      <Animated3DEntrance delay={180} distance={14}>
        <RowGroup label={pick('Haptics', 'हैप्टिक')}>
          <ToggleRow
            title={pick('Vibration on tap', 'टैप वाइब्रेशन')}
            icon={Smartphone}
            tone="purple"
            className="px-4 py-3"
            haptic="none"
            value={vibrates}
            onValueChange={handleToggleHaptics}
          />
        </RowGroup>
      </Animated3DEntrance>
    </Page>
  );
}

/**
 * Passes the letters to IconTile in the place of an icon, so a language row lines up with the
 * theme rows, whose tiles hold real icons.
 */
function LanguageTile({ badge, isSelected }: { badge: string; isSelected: boolean }) {
  const { colors, isDark } = useTheme();
  const { tint } = useAccent();
  const { text } = useTone();
  const letters = (
    <Label className="text-[13px] font-extrabold" style={{ color: isSelected ? text : colors.textSecondary }}>
      {badge}
    </Label>
  );
  // The share of accent colour is higher in dark mode, 0.24 against 0.14. Both are above the 0.14
  // and 0.08 that ChoiceRow lays behind a selected row, so the tile still stands out from it.
  return <IconTile icon={letters} background={isSelected ? tint(isDark ? 0.24 : 0.14) : colors.cardSecondary} />;
}

type ChoiceRowProps = {
  name: string;
  subLabel?: string;
  tile: ReactNode;
  isSelected: boolean;
  onPress: () => void;
  /**
   * Drawn between the text and the selection mark; the theme rows put their swatches here.
   */
  children?: ReactNode;
};

/**
 * One radio option. Screen readers get the name as its label and the selection through
 * aria-checked, so the colours and the mark are not the only signs of the choice. The parent
 * RowGroup must carry the radiogroup role for the options to count as one set.
 */
function ChoiceRow({ name, subLabel, tile, isSelected, onPress, children }: ChoiceRowProps) {
  const { colors, isDark } = useTheme();
  const { tint } = useAccent();
  const { text } = useTone();
  // When the row is not selected the style is false, which React Native ignores, so the row keeps
  // the background of its group.
  return (
    <Touchable
      accessibilityRole="radio"
      accessibilityLabel={name}
      aria-checked={isSelected}
      className="flex-row items-center gap-3 px-4 py-3"
      style={isSelected && { backgroundColor: tint(isDark ? 0.14 : 0.08) }}
      onPress={onPress}
    >
      {tile}
      <View className="flex-1">
        <Text
          className="text-[15px] font-bold leading-[22px]"
          style={{ color: isSelected ? text : colors.textPrimary }}
        >
          {name}
        </Text>
        {subLabel ? <Label className="text-xs leading-4 text-muted-foreground">{subLabel}</Label> : null}
      </View>
      {children}
      <SelectionIndicator isSelected={isSelected} />
    </Touchable>
  );
}

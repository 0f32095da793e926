/*
 * Lets the user choose a colour theme and switch the festive sky effects. The theme provider holds
 * the state shared by the parts: a row calls setThemeMode, and the preview card, the selected row
 * and the effects card read their values back from useTheme, so none of them passes a choice to
 * another. The preview follows the theme in force, whereas the rows take their colours from the
 * table of themes.
 */
import { Check, LayoutGrid, Palette, Snowflake, Sparkles } from 'lucide-react-native';
import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { MiravelThemes } from '@/theme/themes';
import { Button } from '@/ui/controls/Button';
import { ToggleRow } from '@/ui/controls/ToggleRow';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { IconTile } from '@/ui/display/IconTile';
import { RowLabel } from '@/ui/display/RowLabel';
import { SelectionIndicator } from '@/ui/display/SelectionIndicator';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { Haptics } from '@/ui/motion/haptics';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { Page } from '@/ui/page/Page';
import { RowGroup, SectionHeader } from '@/ui/page/RowGroup';
import { SettingsNavRow } from '@/ui/page/SettingsPieces';
import { FestivalSkyEvents } from '@/ui/sky/festivalSkyEvents';
import { Text } from '@/ui/text/Text';
import { Swatches } from './appearance/Swatches';
import { THEME_OPTIONS } from './appearance/themeOptions';

/**
 * Going back is required, but navigating onward is optional: a caller that leaves out onNavigate
 * gets the same screen without the widgets row.
 */
type ThemeScreenProps = Pick<ScreenNavigationProps, 'onBack'> & Partial<Pick<ScreenNavigationProps, 'onNavigate'>>;

/**
 * The rows sit in a radiogroup because just one theme is in force at a time, and each row
 * announces itself as a radio button within it.
 */
export function ThemeScreen({ onBack, onNavigate }: ThemeScreenProps) {
  const { t, pick } = useLanguage();
  return (
    <Page title={t('themeScreenTitle')} onBack={onBack} className="gap-5">
      <Animated3DEntrance>
        <PreviewCard />
      </Animated3DEntrance>
      <Animated3DEntrance delay={45} className="gap-2">
        <SectionHeader label={t('selectTheme')} />
        <View accessibilityRole="radiogroup" accessibilityLabel={t('selectTheme')} className="gap-2.5">
          {THEME_OPTIONS.map((option) => (
            <ThemeRow key={option.id} {...option} />
          ))}
        </View>
      </Animated3DEntrance>
      <Animated3DEntrance delay={75}>
        <EffectsCard />
      </Animated3DEntrance>
      {onNavigate && (
        <Animated3DEntrance delay={90}>
          <RowGroup>
            <SettingsNavRow
              icon={LayoutGrid}
              label={pick('Home Screen Widgets', 'होम स्क्रीन विजेट')}
              subtitle={pick('Customize home screen widget styles', 'विजेट शैलियाँ और थीम सेट करें')}
              onPress={() => onNavigate('WidgetCustomizer')}
            />
          </RowGroup>
        </Animated3DEntrance>
      )}
    </Page>
  );
}

/**
 * Draws with the colours of the theme in force, so choosing a row below recolours it at once and
 * no preview state is needed. The sample button changes nothing: its own haptic is turned off and
 * its press handler plays the medium one instead, so the press isn't felt twice.
 */
function PreviewCard() {
  const { t } = useLanguage();
  const { primary, primaryLight, badgeBg, cardSecondary, border } = useTheme().colors;
  return (
    <Card className="gap-4 rounded-3xl">
      <View className="flex-row">
        <RowLabel icon={Palette} title={t('themePreviewTitle')} subtitle={t('themePreviewDesc')} />
      </View>
      <Swatches fills={[primary, primaryLight, badgeBg, cardSecondary, border]} ringColor={border} size={32} />
      <Button label={t('sampleButton')} icon={Sparkles} size="lg" haptic="none" onPress={Haptics.medium} />
    </Card>
  );
}

/** Drawn in its own theme's colours, whatever theme is in force. */
function ThemeRow({ id, icon, labelEn, labelHi, desc, descHi }: (typeof THEME_OPTIONS)[number]) {
  const { t, pick } = useLanguage();
  const { themeMode, setThemeMode } = useTheme();
  // Looked up by the row's own id, not through useTheme, which would give every row the same
  // colours. For the same reason the texts below are coloured by style from these values rather
  // than by a class name.
  const { primary, primaryLight, card, cardSecondary, border, textPrimary, textSecondary } = MiravelThemes[id];
  // Derived from the provider's mode on each render and not kept in the row, so selecting one
  // theme deselects the previous one without any message between rows.
  const isSelected = id === themeMode;
  // Border and padding add up to the same, so that a choice moves nothing.
  const borderWidth = isSelected ? 2 : 1.5;

  // With the total fixed at 16, a selected row has a border of 2 and padding of 14, an unselected
  // one 1.5 and 14.5. The line with the swatches has a minimum height for a similar reason: its
  // right end changes between a badge and an empty indicator.
  return (
    <Touchable
      accessibilityRole="radio"
      aria-checked={isSelected}
      className="flex-row gap-3 rounded-3xl"
      style={{
        backgroundColor: card,
        borderColor: isSelected ? primary : border,
        borderWidth,
        padding: 16 - borderWidth,
      }}
      onPress={() => setThemeMode(id)}
    >
      <IconTile icon={icon} size={44} tone={primary} background={primaryLight} />
      <View className="flex-1">
        <Text className="text-[15px] font-bold leading-[22px]" style={{ color: isSelected ? primary : textPrimary }}>
          {pick(labelEn, labelHi)}
        </Text>
        <Text className="text-xs leading-[18px]" style={{ color: textSecondary }}>
          {pick(desc, descHi)}
        </Text>
        <View className="mt-1 min-h-7 flex-row items-center justify-between gap-2">
          <Swatches fills={[primary, primaryLight, cardSecondary, border]} ringColor={border} />
          {isSelected ? (
            <Badge label={t('activeThemeBadge')} icon={Check} variant="solid" tone={primary} className="shrink" />
          ) : (
            <SelectionIndicator isSelected={false} ringColor={border} />
          )}
        </View>
      </View>
    </Touchable>
  );
}

/**
 * Holds the switch for the festive effects and a button to try them. The switch is shown at all
 * times, so the effects can be turned on even when the button is hidden.
 */
function EffectsCard() {
  const { pick } = useLanguage();
  const { festivalEffectsEnabled, setFestivalEffectsEnabled, festivalAnimationType } = useTheme();
  const isCalm = useReducedMotion();
  // The button appears when three things hold: the effects are on, the current animation type
  // isn't 'none', and the user hasn't asked for reduced motion. With the switch on but the type
  // 'none', for instance, there is a switch and no button.
  const isSkyShown = festivalEffectsEnabled && festivalAnimationType !== 'none' && !isCalm;

  // Stores the new setting first and then, only when switching on, asks for one burst, so that the
  // user sees what was enabled. Switching off triggers nothing.
  function handleToggleEffects(isOn: boolean) {
    setFestivalEffectsEnabled(isOn);
    if (isOn) FestivalSkyEvents.triggerBurst();
  }

  return (
    <Card className="gap-3 rounded-3xl">
      <ToggleRow
        icon={Snowflake}
        tone="#FBBF24"
        title={pick('Festive Snow & Sky Shooting Stars', 'फेस्टिव स्नो और शूटिंग स्टार्स')}
        subtitle={pick(
          'Interactive snow & shooting-star bursts for seasonal events',
          'त्योहारों के दौरान इंटरैक्टिव बर्फ़ और आतिशबाज़ी एनीमेशन',
        )}
        className="py-0"
        value={festivalEffectsEnabled}
        onValueChange={handleToggleEffects}
      />
      {isSkyShown && (
        <Button
          label={pick('Trigger Sky Shoot Burst ✨', 'स्काई शूट प्रीव्यू देखें ✨')}
          icon={Sparkles}
          variant="outline"
          tone="accent"
          size="sm"
          onPress={() => FestivalSkyEvents.triggerBurst()}
        />
      )}
    </Card>
  );
}

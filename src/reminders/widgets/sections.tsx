/*
 * Draws the parts of the widget settings: a live preview, the palette tiles, the option switches
 * and the numbered steps for adding a widget. The previewed style is the only state held here; the
 * configuration comes from the caller. A tap on a tile or a switch hands onChoose just the field
 * that changed, and the new look appears once the caller passes the merged configuration back
 * down. The preview draws from that same configuration, so it follows each choice without any
 * wiring of its own.
 */
import { Check, Eye, EyeOff, Gauge, Lightbulb, Smartphone, Sprout } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { WidgetConfig } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { ToggleRow } from '@/ui/controls/ToggleRow';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { Dot } from '@/ui/display/Dot';
import { inkOn } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { RowGroup } from '@/ui/page/RowGroup';
import { InfoParagraph, InfoSectionCard } from '@/ui/page/SettingsPieces';
import { SidewaysRow } from '@/ui/page/SidewaysRow';
import { Label } from '@/ui/text/Label';
import { SectionTitle } from '@/ui/text/SectionTitle';
import type { PreviewFigures } from './useWidgetChoices';
import { WidgetPreview } from './WidgetPreview';
import { WIDGET_PALETTES, WIDGET_STYLES, type WidgetStyle } from './widgetLooks';

/**
 * The choice carries only the changed fields, so the receiver has to merge it over the current
 * configuration instead of replacing it.
 */
type ChoiceProps = { config: WidgetConfig; onChoose: (choice: Partial<WidgetConfig>) => void };

/**
 * The style picked here is only a layout to look at: it stays in this component, is not part of
 * the configuration, and goes back to the first style when the component is mounted anew.
 */
export function StylePreview({ config, figures }: { config: WidgetConfig; figures: PreviewFigures }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  // Holds the very object from WIDGET_STYLES, because the chips compare by identity; a copy with
  // the same id would leave no chip selected.
  const [style, setStyle] = useState<WidgetStyle>(WIDGET_STYLES[0]);

  return (
    <>
      <Animated3DEntrance>
        <SidewaysRow>
          {WIDGET_STYLES.map((one) => (
            <Chip
              key={one.id}
              label={`${one.title} · ${one.size}`}
              selected={one === style}
              onPress={() => setStyle(one)}
            />
          ))}
        </SidewaysRow>
      </Animated3DEntrance>
      <Animated3DEntrance delay={40}>
        <Card className="gap-3 rounded-3xl p-3" style={{ backgroundColor: colors.cardSecondary }}>
          <View className="flex-row items-center justify-between gap-3 pr-1">
            <Badge label={pick('Live Preview', 'लाइव पूर्वावलोकन')} icon={Eye} />
            <Label className="text-xs font-semibold text-muted-foreground">{`${style.size} Grid`}</Label>
          </View>
          <View className="min-h-44 items-center justify-center">
            <WidgetPreview styleId={style.id} config={config} figures={figures} />
          </View>
        </Card>
      </Animated3DEntrance>
    </>
  );
}

/**
 * Works as a radio group: the tile whose id equals config.theme is the checked one, so a theme
 * found in no palette leaves them all unchecked. Each tile is painted in its own palette's
 * colours, not those of the app theme, and so doubles as a sample.
 */
export function PaletteChoice({ config, onChoose }: ChoiceProps) {
  const { pick } = useLanguage();
  const heading = pick('Widget Color Palette', 'विजेट थीम चुनें');

  return (
    <View className="gap-2">
      <SectionTitle>{heading}</SectionTitle>
      <View accessibilityRole="radiogroup" accessibilityLabel={heading} className="flex-row flex-wrap gap-2">
        {WIDGET_PALETTES.map(({ id, name, nameHi, cardBg, cardBorder, textColor, accentColor }) => {
          const isChosen = id === config.theme;
          // Border and padding add up to 11 in both states, 2 + 9 when chosen and 1 + 10
          // otherwise, so the content keeps its place when the border thickens.
          const borderWidth = isChosen ? 2 : 1;
          return (
            <Touchable
              key={id}
              accessibilityRole="radio"
              aria-checked={isChosen}
              className="min-h-14 grow basis-2/5 flex-row items-center gap-2 rounded-2xl"
              style={{
                backgroundColor: cardBg,
                borderColor: isChosen ? accentColor : cardBorder,
                borderWidth,
                padding: 11 - borderWidth,
              }}
              onPress={() => onChoose({ theme: id })}
            >
              <View
                className="h-6 w-6 items-center justify-center rounded-full"
                style={isChosen && { backgroundColor: accentColor }}
              >
                {isChosen ? (
                  <Check size={14} strokeWidth={3} color={inkOn(accentColor)} />
                ) : (
                  <Dot color={accentColor} size={16} />
                )}
              </View>
              <Label className="flex-1 text-[13px] font-bold leading-5" style={{ color: textColor }}>
                {pick(name, nameHi)}
              </Label>
            </Touchable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * Each key is the name of an on/off field in WidgetConfig, and "as const" keeps it a literal so
 * that config[key] can be typed. A new row needs such a field there and texts in both languages.
 * The order here is the order on the screen.
 */
const OPTIONS = [
  {
    key: 'showProgress',
    icon: Gauge,
    title: { en: 'Cycle Progress Bar', hi: 'चक्र प्रगति बार' },
    about: { en: 'Display a progress bar for where you are in your cycle', hi: 'विजेट पर रंगीन प्रोग्रेस बार दिखाएं' },
  },
  {
    key: 'showFertility',
    icon: Sprout,
    title: { en: 'Fertility Status Badge', hi: 'फर्टिलिटी व ओव्यूलेशन बैज' },
    about: { en: 'Show fertile window & ovulation indicator on widgets', hi: 'विजेट पर उर्वर दिन व ओव्यूलेशन दिखाएं' },
  },
  {
    key: 'dailyQuoteEnabled',
    icon: Lightbulb,
    title: { en: 'Daily Wellness Tips', hi: 'दैनिक वेलनेस सुझाव' },
    about: { en: 'Sync widgets with phase-specific wellness insights', hi: 'चक्र चरण के अनुसार स्वास्थ्य सुझाव सिंक करें' },
  },
  {
    key: 'privacyMode',
    icon: EyeOff,
    title: { en: 'Widget Privacy Mode', hi: 'विजेट गोपनीयता मोड' },
    about: { en: 'Mask cycle day & period details on launcher', hi: 'होम स्क्रीन पर चक्र विवरण छिपाएं' },
  },
] as const;

/**
 * One handler serves every row by using the row's key as a computed property: switching on
 * showFertility sends { showFertility: true } and leaves the other fields alone.
 */
export function WidgetOptions({ config, onChoose }: ChoiceProps) {
  const { language, pick } = useLanguage();
  return (
    <RowGroup label={pick('Widget Options', 'विजेट सेटिंग्स')}>
      {OPTIONS.map(({ key, icon, title, about }) => (
        <ToggleRow
          key={key}
          className="px-4 py-3"
          icon={icon}
          title={title[language]}
          subtitle={about[language]}
          value={config[key]}
          onValueChange={(isOn) => onChoose({ [key]: isOn })}
        />
      ))}
    </RowGroup>
  );
}

/**
 * The numbers are added from the position when the steps are drawn, so they can be reordered
 * without renumbering. The English text doubles as the React key and must be unique. The third
 * step spells out how many styles there are and has to change along with WIDGET_STYLES.
 */
const STEPS = [
  { en: 'Long-press an empty space on your Android Home Screen.', hi: 'होम स्क्रीन पर खाली स्थान को दबाकर रखें।' },
  { en: 'Tap "Widgets" from the bottom menu.', hi: 'नीचे "Widgets" विकल्प चुनें।' },
  { en: 'Find "Miravel" and pick any of the 5 styles.', hi: '"Miravel" खोजें और विजेट चुनें।' },
  { en: 'Drag and place it on your home screen.', hi: 'खींचकर होम स्क्रीन पर रखें।' },
];

export function HowToAdd() {
  const { language, pick } = useLanguage();
  return (
    <InfoSectionCard icon={Smartphone} title={pick('How to Add to Home Screen', 'होम स्क्रीन पर कैसे जोड़ें?')}>
      {STEPS.map((step, index) => (
        <InfoParagraph key={step.en}>{`${index + 1}. ${step[language]}`}</InfoParagraph>
      ))}
    </InfoSectionCard>
  );
}

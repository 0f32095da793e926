/*
 * Draws the hub's tab bar and passes the pressed tab's key to onChoose. The active tab is held by
 * the parent, so a press changes nothing here until the new value comes back as a prop.
 */
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { cn } from '@/ui/look/cn';
import { inkOn } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';

/**
 * The order here is the order on screen, and HubTab is derived from the keys, so a new tab also
 * widens that type for its users.
 */
const TABS = [
  { key: 'games', en: 'All Games', hi: 'सभी गेम्स' },
  { key: 'stats', en: 'Stats', hi: 'सांख्यिकी' },
  { key: 'achievements', en: 'Achievements', hi: 'उपलब्धियां' },
  { key: 'history', en: 'History', hi: 'इतिहास' },
] as const;

export type HubTab = (typeof TABS)[number]['key'];

export function HubTabs({ active, onChoose }: { active: HubTab; onChoose: (tab: HubTab) => void }) {
  const { language } = useLanguage();
  const { colors } = useTheme();
  // Small phones get a smaller font, as four labels share one row and a label is cut off after one
  // line.
  const { isSmallPhone } = useResponsiveLayout();
  return (
    <View
      accessibilityRole="tablist"
      className="flex-row rounded-full border p-1"
      style={{ backgroundColor: colors.card, borderColor: colors.border }}
    >
      {TABS.map(({ key, ...names }) => (
        <Touchable
          key={key}
          accessibilityRole="tab"
          aria-selected={key === active}
          hitSlop={{ top: 4, bottom: 4 }}
          className="min-h-10 flex-auto items-center justify-center rounded-full px-1"
          style={{ backgroundColor: key === active ? colors.primary : 'transparent' }}
          onPress={() => onChoose(key)}
        >
          <Label
            numberOfLines={1}
            className={cn('text-xs font-bold leading-5', isSmallPhone && 'text-[10.5px] leading-5')}
            style={{ color: key === active ? inkOn(colors.primary) : colors.textSecondary }}
          >
            {names[language]}
          </Label>
        </Touchable>
      ))}
    </View>
  );
}

/*
 * Draws the bottom tab bar for the current app mode. tabsOf picks the routes, TABS supplies the
 * icon and translation key for each, and a press only reports the route through onTabChange. The
 * bar keeps no selection of its own: the highlight moves when the parent passes a new activeTab.
 */
import {
  Calendar,
  ChartColumn,
  HeartHandshake,
  House,
  type LucideIcon,
  Settings,
  ShoppingBag,
} from 'lucide-react-native';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { RouteName, TabRoute } from '@/base/routeNames';
import type { TranslationKey } from '@/i18n/en';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { AppMode } from '@/storage/types';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Touchable } from '@/ui/controls/Touchable';
import { cn } from '@/ui/look/cn';
import { SnowCap } from '@/ui/sky/SnowCap';
import { FittedLine } from '@/ui/text/FittedLine';
import { tabsOf } from './navigation';

/**
 * The Record type makes the compiler demand an entry for every TabRoute. In partner mode
 * partnerLabel replaces label; entries without one keep the same text in every mode.
 */
const TABS: Record<TabRoute, { icon: LucideIcon; label: TranslationKey; partnerLabel?: TranslationKey }> = {
  Dashboard: { icon: House, label: 'dashboard' },
  Calendar: { icon: Calendar, label: 'calendar' },
  Store: { icon: ShoppingBag, label: 'nav.store', partnerLabel: 'partnerMode.tabStore' },
  Reports: { icon: ChartColumn, label: 'reports' },
  Settings: { icon: Settings, label: 'settings', partnerLabel: 'partnerMode.tabSettings' },
  PartnerDashboard: { icon: House, label: 'partnerMode.tabHome' },
  PartnerCalendar: { icon: Calendar, label: 'partnerMode.tabCalendar' },
  PartnerSharing: { icon: HeartHandshake, label: 'partnerMode.tabCare' },
};

/**
 * activeTab may be any RouteName, including one with no tab in the bar; then no tab is
 * highlighted.
 */
export type ClayBottomNavProps = { activeTab: RouteName; onTabChange: (route: RouteName) => void; appMode?: AppMode };

export function ClayBottomNav({ activeTab, onTabChange, appMode = 'period' }: ClayBottomNavProps) {
  const { t } = useLanguage();
  const { colors, themeMode, isDark, isSnowActive } = useTheme();
  const { accent } = useAccent();
  const { bottom, left, right } = useSafeAreaInsets();
  const { contentMaxWidth } = useResponsiveLayout();
  const routes = tabsOf(appMode);
  const glass = isDark ? 'rgba(28, 28, 30, 0.96)' : 'rgba(255, 255, 255, 0.96)';
  // Math.max keeps at least 6 of space below the tabs: an inset of 34 gives 34, an inset of 0
  // gives 6. Sideways the larger inset goes on both sides, so 44 left and 0 right pads 44 twice
  // and the row stays centred.
  const surface = {
    backgroundColor: themeMode === 'christmas' ? colors.card : glass,
    borderColor: colors.border,
    paddingBottom: Math.max(bottom, 6),
    paddingHorizontal: Math.max(left, right),
    elevation: 8,
  };

  return (
    <View className="z-20 w-full shrink-0 overflow-hidden border-t" style={surface}>
      <SnowCap visible={isSnowActive} height={10} interactive={false} />
      <View
        role="tablist"
        className="h-[54px] w-full flex-row justify-evenly self-center px-1"
        style={{ maxWidth: contentMaxWidth }}
      >
        {routes.map((route) => {
          // The default fills in a missing partnerLabel: in partner mode Store reads
          // 'partnerMode.tabStore', while Calendar falls back to 'calendar'.
          const { icon: Icon, label, partnerLabel = label } = TABS[route];
          const text = t(appMode === 'partner' ? partnerLabel : label);
          const isSelected = route === activeTab;
          const color = isSelected ? accent : colors.textMuted;
          return (
            <Touchable
              key={route}
              accessibilityRole="tab"
              accessibilityLabel={text}
              aria-selected={isSelected}
              className="min-w-0 flex-1 items-center justify-center py-1"
              onPress={() => onTabChange(route)}
            >
              <View className="h-[26px] justify-center">
                <Icon size={22} color={color} strokeWidth={isSelected ? 2.25 : 1.75} />
              </View>
              <FittedLine
                className={cn(
                  'mt-0.5 max-w-full text-[10px] leading-[15px] tracking-tight',
                  isSelected ? 'font-bold' : 'font-medium',
                )}
                style={{ color }}
              >
                {text}
              </FittedLine>
            </Touchable>
          );
        })}
      </View>
    </View>
  );
}

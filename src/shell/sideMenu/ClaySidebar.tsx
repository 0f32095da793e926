/*
 * Fills the sliding drawer with the profile header and the menu of the current mode. The mode
 * comes from the profile through resolveAppMode, menuFor turns it into sections, and isActiveOn
 * marks the item that belongs to the current route. A press on an item or on the profile runs
 * through open, which navigates and then closes. Whether the drawer is open is the parent's state;
 * this component just reports back through onClose.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { RouteName } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { resolveAppMode } from '@/storage/profile';
import type { UserProfile } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { KEEPS_TOUCH } from '@/ui/motion/useDragGesture';
import { Drawer } from './Drawer';
import { DrawerHeader } from './DrawerHeader';
import { isActiveOn, menuFor } from './menu';
import { NavigationItem, NavigationSection } from './NavigationSection';

type NavigationDrawerProps = {
  isOpen: boolean;
  onClose: () => void;
  activeTab: RouteName;
  onNavigate: (route: RouteName) => void;
  profile?: UserProfile | null;
};

export function NavigationDrawer({ isOpen, onClose, activeTab, onNavigate, profile }: NavigationDrawerProps) {
  const { t, pick } = useLanguage();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();

  // Both callbacks run in the same press, so the new screen is already requested while the drawer
  // slides out.
  function open(route: RouteName) {
    onNavigate(route);
    onClose();
  }

  // The bottom padding clears the system's inset but never drops below 24: an inset of 0 gives 24,
  // one of 34 gives 50. A label is either a translation key for t or a pair of texts for pick,
  // told apart by its type.
  return (
    <Drawer isOpen={isOpen} onClose={onClose}>
      <DrawerHeader profile={profile} onClose={onClose} onProfilePress={() => open('ProfileSecurity')} />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={{ flexGrow: 1 }}>
        <View {...KEEPS_TOUCH} style={{ flexGrow: 1, gap: 18, padding: 14, paddingBottom: Math.max(24, bottom + 16) }}>
          {menuFor(resolveAppMode(profile)).map(({ id, title, items }) => (
            <NavigationSection key={id} title={t(title)}>
              {items.map((item) => (
                <NavigationItem
                  key={item.route}
                  label={typeof item.label === 'string' ? t(item.label) : pick(item.label.en, item.label.hi)}
                  icon={item.icon}
                  iconColor={colors.primary}
                  iconBg={colors.primaryLight}
                  isActive={isActiveOn(item, activeTab)}
                  onPress={() => open(item.route)}
                />
              ))}
            </NavigationSection>
          ))}
        </View>
      </ScrollView>
    </Drawer>
  );
}

/**
 * The same component under a second name, which is also the default export.
 */
export const ClaySidebar = NavigationDrawer;

export default ClaySidebar;
